// What the battle's screen shows in which mode.
#pragma once
#include "data/global/matches/arena.h"
#include "messages/WARSHIP.h"

inline bool IsOneOf(int mode, std::initializer_list<int> modes) {
  return std::find(modes.begin(), modes.end(), mode) != modes.end();
}
inline int BattleMode() { return Datas<Arena>().ArenaBattleMode(); }
// Both sides are shown ship by ship, with scores in place of the number of kills.
inline bool HasScores() {
  using namespace WARSHIP;
  return IsOneOf(BattleMode(), {emBattleType_Die, emBattleType_Crystal, emBattleType_ESportsSeason});
}
inline bool HasFlagRow() {
  return IsOneOf(BattleMode(), {WARSHIP::emBattleType_Die, WARSHIP::emBattleType_ESportsSeason});
}
inline bool IsCampaign() {   // against the computer, with a story: all ships are known
  return IsOneOf(BattleMode(), {WARSHIP::emBattleType_PVE, WARSHIP::emBattleType_MyCareer});
}
