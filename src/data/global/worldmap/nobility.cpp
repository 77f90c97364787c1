// The player's nobility and its shop.
#include "data/global/worldmap/nobility.h"

#include <algorithm>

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

NobleRankParts GlobalDatas::SplitNobleRank(const std::string& name) {
  const std::size_t gap = name.rfind(' ');
  if (gap != name.npos) return {name.substr(0, gap), name.substr(gap + 1)};
  constexpr std::size_t kChineseGrade = 6;   // bytes: two letters, without a gap before them
  const std::size_t grade = name.size() - std::min(name.size(), kChineseGrade);
  return {name.substr(0, grade), name.substr(grade)};
}

List<NobilityTier> GlobalDatas::NobilityTiers() {
  List<NobilityTier> tiers;
  for (const auto& rank : SortedBy(&StdSLGNobilityRank::Id, EveryRow<StdSLGNobilityRank>())) {
    if (int(tiers.size()) >= rank->RankType) continue;
    tiers.push_back({rank, SplitNobleRank(ToText(rank->RankDescribe)).tier});
  }
  return tiers;
}

void WarShop::AddSLGWarShop(const Ref<TGoodsInfo>& goods) { SLGWarShopDic[goods->StdShopBuyID] = goods; }
Ref<TGoodsInfo> WarShop::GetSLGWarShop(std::uint32_t id) const { return ValueAt(SLGWarShopDic, id); }
