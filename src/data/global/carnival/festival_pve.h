// Battles of a festival: a tower to climb, a team that holds out, a monster. Each mode has an entry, and carries its
// own part of it.
#pragma once
#include "data/global/store.h"

namespace PROTO_FESTIVAL_PVE {
struct TFestivalPveInfo;
struct TGoods;
struct TLayer;
struct TSCM_FESTIVAL_PVE_BUY_JOIN_NUM;
struct TSCM_FESTIVAL_PVE_INFO;
struct TSCM_FESTIVAL_PVE_UPDATE;
}
namespace PROTO_TASKMANAGE {
struct TaskInfo;
}

inline namespace GlobalDatas {
struct FestivalPve : Facet {
  using TFestivalPveInfo = PROTO_FESTIVAL_PVE::TFestivalPveInfo;

  Ref<PROTO_FESTIVAL_PVE::TSCM_FESTIVAL_PVE_INFO> FestivalPveInfo;

  Ref<TFestivalPveInfo> GetClimbingTowerData() const;
  Ref<TFestivalPveInfo> GetTeamSurvivalData() const;
  Ref<TFestivalPveInfo> GetMonsterNianData() const;
  Ref<PROTO_FESTIVAL_PVE::TLayer> GetClimbingTowerData(std::uint32_t layer) const;   // a floor

  // Only what is there already is replaced.
  void SetClimbingTowerData(const Ref<TFestivalPveInfo>& data);
  void SetTeamSurvivalData(const Ref<TFestivalPveInfo>& data);
  void SetMonsterNianData(const Ref<TFestivalPveInfo>& data);
  void SetClimbingTowerData(const Ref<PROTO_FESTIVAL_PVE::TLayer>& data);
  void UpdatePveInfo(const PROTO_FESTIVAL_PVE::TSCM_FESTIVAL_PVE_UPDATE& info);
  void UpdatePveBuyJoinNum(const PROTO_FESTIVAL_PVE::TSCM_FESTIVAL_PVE_BUY_JOIN_NUM& info);

  Dict<std::uint32_t, Ref<PROTO_TASKMANAGE::TaskInfo>> FestivalPVETask;
  void UpdateFestivalPVEShop(const Ref<PROTO_FESTIVAL_PVE::TGoods>& good);   // what was bought
  const List<Ref<PROTO_FESTIVAL_PVE::TGoods>>& GetFestivalPVEShopGoods() const { return mFestivalPVEShop; }
  Ref<PROTO_FESTIVAL_PVE::TGoods> GetFestivalPVEShopGood(std::uint32_t shopStdID) const;

 private:
  Ref<TFestivalPveInfo> EntryOf(int pveType) const;
  List<Ref<PROTO_FESTIVAL_PVE::TGoods>> mFestivalPVEShop;
};
}

// For the lobby's button, and whoever else asks
bool IsFestivalBattleDue();
