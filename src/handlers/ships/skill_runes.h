// The runes of the player, and the slots of his ships' skills.
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
inline Notification<> OnReceiveSKILL_RUNES_INFO;   // any number of them, told anew
inline Notification<> OnReceiveSKILL_RUNES_INLAY, OnReceiveSKILL_RUNES_DOWN, OnReceiveSKILL_RUNES_LOCK;
inline Notification<> OnReceiveSKILL_RUNES_SOLT_STAR_UP;
inline Notification<std::uint32_t> OnReceiveSKILL_RUNES_OPEN;   // the slot of that row

// Skills go by their row in StdRunesSkill, runes by their RunesSID.
void SendSKILL_RUNES_INFO();
void SendSKILL_RUNES_INLAY(std::uint32_t skill, const std::string& rune);
void SendSKILL_RUNES_DOWN(std::uint32_t skill, const std::string& rune);
void SendSKILL_RUNES_LOCK(std::uint32_t skill, const std::string& rune, bool isLocked);
void SendSKILL_RUNES_BREAK(const List<std::string>& runes);
void SendSKILL_RUNES_SOLT_STAR_UP(std::uint32_t skill);
void SendSkillRunesOpen(std::uint32_t skill);
}
