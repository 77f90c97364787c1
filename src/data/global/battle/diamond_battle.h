// Diamond battles open and close by a cycle of activities.
#pragma once
#include "data/global/store.h"

namespace PROTO_DIAMOND_BATTLE {
struct TDiamondBattle;
struct TSM_DIAMOND_BATTLE_INFO;
struct TSM_DIAMOND_BATTLE_SELECT_SHIP;
}

inline namespace GlobalDatas {
struct DiamondBattle : Facet {
  List<Ref<PROTO_DIAMOND_BATTLE::TDiamondBattle>> DiamondBattleInfos;   // one for each battle, by DB_Stdid
  std::uint32_t DiamondBattleScore = 0;

  void UpdateDiamondBattleInfo(const PROTO_DIAMOND_BATTLE::TSM_DIAMOND_BATTLE_INFO& info);
  void UpdateDiamondBattleSelectShip(const PROTO_DIAMOND_BATTLE::TSM_DIAMOND_BATTLE_SELECT_SHIP& info);
  Ref<PROTO_DIAMOND_BATTLE::TDiamondBattle> GetDiamonBattleInfo(std::uint32_t id) const;
};

int GetDiamondBattleStatus(std::uint32_t id);                       // EActivityCycleStatus
std::uint32_t GetDiamondBattleTime(std::uint32_t id, int status);   // when that status comes next; 0: unknown
std::uint32_t GetDiamondBattleCurOpenedId();                        // 0: none is open
std::uint32_t GetDiamondBattleRecentOpenedId();                     // that opens next; 0: none
}

// For the lobby's button, and whoever else asks
bool IsDiamondBattleDue();
std::string DiamondBattleName();
