// The player's nobility and its shop.
#include "data/global/worldmap/nobility.h"

#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_SOCIAL_SLG_PEERAGE.h"
#include "messages/PROTO_SOCIAL_SLG_WAR.h"
#include "tables/StdSLGNobilityRank.h"
using namespace PROTO_SOCIAL_SLG_PEERAGE;
using PROTO_SOCIAL_SLG_WAR::TGoodsInfo;

Nobility::Nobility() : PeerageInfo(TPeerageInfo{.PeerageID = 1, .status = RewardStatus_NotGet}) {}

std::string GlobalDatas::GetNobleRankName(std::uint32_t rank) {
  const auto row = GetMetaData<StdSLGNobilityRank>(rank ? rank : 1);
  return row ? Format("[{0}]{1}[-]", row->NameColour, row->RankDescribe) : "";
}

List<NobilityTier> GlobalDatas::NobilityTiers() {
  List<NobilityTier> tiers;
  for (const auto& rank : SortedBy(&StdSLGNobilityRank::Id, EveryRow<StdSLGNobilityRank>())) {
    if (int(tiers.size()) >= rank->RankType) continue;
    const std::string name = ToText(rank->RankDescribe);   // "Knight I"
    tiers.push_back({rank, name.substr(0, name.rfind(' '))});
  }
  return tiers;
}

void WarShop::AddSLGWarShop(const Ref<TGoodsInfo>& goods) { SLGWarShopDic[goods->StdShopBuyID] = goods; }
Ref<TGoodsInfo> WarShop::GetSLGWarShop(std::uint32_t id) const { return ValueAt(SLGWarShopDic, id); }
