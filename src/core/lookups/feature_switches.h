// What this edition has at all, as the rules say. What the player has unlocked so far:
// data/global/player/feature_unlocks.h.
#pragma once
#include <cstdint>
#include <string>

inline namespace GlobalDatas {
bool AuditIsOpen();   // a store looks at the client: some offers are hidden
}

namespace GameUtil {
bool IsFunctionActive(int id);     // by its id in StdFunctionSwitch
bool IsFunctionFinished(int id);   // ready for the public
bool IsDomesticArea();

bool IsUseNewTips();
// Whether badges of honour are shown in matches of that mode (MATCH_MODE), and in rooms.
bool IsShowHonorInMatchMode(int matchMode);
bool IsShowHonorInRoomMode();
bool IsShowHonorInBattleMode();

// "1.10.2" is 1102. To compare versions, use IsOlderVersion() of switches.h.
int GetVersion(const std::string& version);
}
