// The player's rank of nobility, and the war shop that it opens.
#pragma once
#include "data/global/store.h"

struct StdSLGNobilityRank;
namespace PROTO_SOCIAL_SLG_PEERAGE {
struct TPeerageInfo;
struct TRankRow;
}
namespace PROTO_SOCIAL_SLG_WAR {
struct TGoodsInfo;
}

inline namespace GlobalDatas {
struct Nobility : Facet {
  using TRankRow = PROTO_SOCIAL_SLG_PEERAGE::TRankRow;

  Ref<PROTO_SOCIAL_SLG_PEERAGE::TPeerageInfo> PeerageInfo;   // the lowest rank until the server tells
  Ref<TRankRow> SelfNobleRank;                               // the player's place in the ranking
  Dict<std::uint32_t, Ref<TRankRow>> NobleRank;              // by place

  Nobility();
};
std::string GetNobleRankName(std::uint32_t peerageId);   // coloured

struct NobleRankParts {   // "Knight" and "IV"
  std::string tier, grade;
};
NobleRankParts SplitNobleRank(const std::string& name);

struct NobilityTier {
  Row<StdSLGNobilityRank> first;   // the lowest rank in it
  std::string name;                // without a grade
};
List<NobilityTier> NobilityTiers();   // from the lowest on

struct WarShop : Facet {   // goods that were bought, by StdShopBuyID
  Dict<std::uint32_t, Ref<PROTO_SOCIAL_SLG_WAR::TGoodsInfo>> SLGWarShopDic;

  void AddSLGWarShop(const Ref<PROTO_SOCIAL_SLG_WAR::TGoodsInfo>& data);
  void RemoveSLGWarShop(std::uint32_t StdShopBuyID) { SLGWarShopDic.Remove(StdShopBuyID); }
  Ref<PROTO_SOCIAL_SLG_WAR::TGoodsInfo> GetSLGWarShop(std::uint32_t stdShopBuyID) const;
};
}
