// Tells the server what the player takes.
#include "battle/handlers/royale.h"

#include "messages/PROTO_ARENA_LOGIC.h"
#include "net/codec/handlers.h"
using namespace PROTO_ARENA_LOGIC;

inline namespace NetDataReceiver_Arena {
void SendGetSkillPubg(std::uint32_t bag, std::uint32_t skill) {
  Send(CM_GET_SKILL_PUBG, {.Index = bag, .skillid = skill});
}
void SendRemoveSkillPubg(std::uint32_t skill) { Send(CM_REMOVE_SKILL_PUBG, {.skillid = skill}); }
void SendRequrestPlayerSkill(std::uint32_t unit) { Send(CM_REQUREST_PALYER_SKILL, {.Index = unit}); }
}
