// Runes for the skills of ships. A rune goes by its RunesSID, its slot by the skill; both stand in Datas<SkillRunes>().
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
inline Notification<> OnReceiveSKILL_RUNES_INFO;   // anything has changed
// What the player asked for is done, to the slot of that skill.
inline Notification<std::uint32_t> OnReceiveSKILL_RUNES_INLAY, OnReceiveSKILL_RUNES_DOWN,
    OnReceiveSKILL_RUNES_SOLT_STAR_UP, OnReceiveSKILL_RUNES_OPEN;
inline Notification<const std::string&> OnReceiveSKILL_RUNES_LOCK;   // or unlocked

void SendSKILL_RUNES_INFO();
void SendSKILL_RUNES_INLAY(std::uint32_t skill, const std::string& rune);
void SendSKILL_RUNES_DOWN(std::uint32_t skill, const std::string& rune);
void SendSKILL_RUNES_LOCK(std::uint32_t skill, const std::string& rune, bool isLock);
void SendSKILL_RUNES_BREAK(const List<std::string>& runes);
void SendSKILL_RUNES_SOLT_STAR_UP(std::uint32_t skill);
void SendSkillRunesOpen(std::uint32_t skill);
}
