// Skills that lie on the sea in a battle of all against all.
#pragma once
#include <cstdint>

inline namespace NetDataReceiver_Arena {
void SendGetSkillPubg(std::uint32_t bag, std::uint32_t skill);   // picks one up
void SendRemoveSkillPubg(std::uint32_t skill);                   // throws it away
}
