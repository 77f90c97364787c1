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

struct NobleRankParts {   // "Knight", and "IV" and "V"
  std::string tier;
  List<std::string> grades;   // none: the names have nothing in common, and the tier is called by the first
};
NobleRankParts SplitNobleRanks(const List<std::string>& names);   // of a tier

struct NobilityTier {
  Row<StdSLGNobilityRank> first;   // the lowest rank in it
  std::string name;                // without a grade
  List<std::string> grades;        // of its ranks, from the lowest on
};
List<NobilityTier> NobilityTiers();   // from the lowest on

struct WarShop : Facet {   // goods that were bought, by StdShopBuyID
  Dict<std::uint32_t, Ref<PROTO_SOCIAL_SLG_WAR::TGoodsInfo>> SLGWarShopDic;

  void AddSLGWarShop(const Ref<PROTO_SOCIAL_SLG_WAR::TGoodsInfo>& data);
  void RemoveSLGWarShop(std::uint32_t StdShopBuyID) { SLGWarShopDic.Remove(StdShopBuyID); }
  Ref<PROTO_SOCIAL_SLG_WAR::TGoodsInfo> GetSLGWarShop(std::uint32_t stdShopBuyID) const;
};
}
