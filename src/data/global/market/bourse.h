// The trading market: the goods on each of its tabs, as its gateway listed them, and what the player watches.
#pragma once
#include "data/global/store.h"

struct BourseGoodsInfo;

namespace PROTO_BOURSE {
struct TGoodsCD;
struct TSCM_BOURSE_INFO;
}

inline namespace GlobalDatas {
enum class BourseSubUIType { None, Buy, Notice, Interest, Sell, Selling, Auction, Buyed, Selled };   // the tabs

// Goods in the order in which they came, one for each goods number.
struct BourseGoodsList : List<Ref<BourseGoodsInfo>> {
  void Update(const Ref<BourseGoodsInfo>& info);   // takes the place of the one with its number
  Ref<BourseGoodsInfo> ByGoodsNo(const std::string& goodsNo) const;
  void Remove(const std::string& goodsNo);
  void Remove(const List<std::string>& goodsNos);
};

struct Bourse : Facet {
  Ref<PROTO_BOURSE::TSCM_BOURSE_INFO> BourseInfo;
  std::string BourseGateWayURL;   // from the server; there is no other

  BourseGoodsList BourseGoodsInfoList;            // Buy and Notice
  BourseGoodsList BourseInterestGoodsInfoList;    // Interest
  BourseGoodsList BourseOnShelfedGoodsInfoList;   // Selling: the player's own
  BourseGoodsList BourseAuctionGoodsInfoList;     // Auction
  BourseGoodsList BourseBuyedGoodsInfoList;       // Buyed
  BourseGoodsList BourseSelledGoodsInfoList;      // Selled
  // How many the gateway has, beyond those listed.
  int BourseGoodsTotal = 0, BourseGoodsOnShelfedTotal = 0, BourseGoodsAuctionTotal = 0, BourseGoodsBuyedTotal = 0,
      BourseGoodsSelledTotal = 0;

  // By tab. Those without a list of their own change nothing; Interest is never cleared by an answer, nor has it a
  // total.
  void BourseGoodsInfoAppend(const Ref<BourseGoodsInfo>& info, BourseSubUIType bourseSubUIType);
  void BourseGoodsInfoTotal(int total, BourseSubUIType bourseSubUIType);
  void BourseGoodsInfoClear(BourseSubUIType bourseSubUIType);
  Ref<BourseGoodsInfo> ByGoodsNo(const std::string& goodsNo,
                                 BourseSubUIType tab) const;   // none: it isn't listed there

  List<std::string> BourseInterestGoodsList;   // goods numbers that the player watches
  bool CheckBourseGoodsIsInterested(const std::string& goodsNo) const;
  void BourseInterestGoodsAppend(const std::string& goodsNo);
  void BourseInterestGoodsAppend(const List<std::string>& goodsNos);
  void BourseInterestGoodsRemove(const List<std::string>& goodsNos);
  void BourseInterestGoodsListClear() { BourseInterestGoodsList.clear(); }

  List<Ref<PROTO_BOURSE::TGoodsCD>> BourseShelfCDGoodsList;   // bought lately: can't be sold yet
  void BourseShelfCDGoodsListAppend(const Ref<PROTO_BOURSE::TGoodsCD>& tGoodsCD);
  // sid: the thing's own id, as text if it is a number.
  Ref<PROTO_BOURSE::TGoodsCD> GetBourseShelfCDGoods(const std::string& sid, std::uint32_t stdid) const;
};
}
