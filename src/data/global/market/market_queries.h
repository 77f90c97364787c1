// What the market's gateway is asked for, in its own words: JSON whose keys keep their order.
#pragma once
#include <cstdint>
#include <string>

#include "data/global/market/bourse.h"
#include "data/tables/market.h"

inline namespace GlobalDatas {
enum ESortType { PriceNegative = 1, PricePositive };   // the dearest first, the cheapest first

struct GoodsSearch {   // what the browser shows
  BourseSubUIType tab = BourseSubUIType::Buy;
  std::uint32_t kind = GoodsKind::Weapon, group = 0;   // of what stacks, the group is a StackGroup
  int part = 0;                                        // one of its SmallType; 0, or less: all
  std::uint32_t item = 0;                              // one of StdItem_Stuff; 0: all, like the next three
  int shipType = 0, star = 0, properties = 0;          // properties: how many a weapon has
  int order = PricePositive;
};

constexpr int kGoodsPage = 12, kOwnGoodsPage = 9, kRecordsPage = 5;
std::string GoodsQuery(const GoodsSearch& search, int page);   // Buy and Notice
std::string SellingQuery(int page, int pageSize = kOwnGoodsPage);
std::string AuctionQuery(int page);
std::string RecordsQuery(BourseSubUIType tab, int page);                    // Buyed and Selled
std::string GoodsQuery(const std::string& goodsNo);                         // this one alone, after a bid
std::string InterestQuery(const List<std::string>& goodsNos, int action);   // OnSale, then OnceMore

namespace MarketAction {   // what the gateway is asked about
enum {
  Buyed = 1,
  OnSale = 2,
  OnceMore = 3,   // the followed goods that the first answer lacked
  Auctions = 5,
  Selled = 7
};
}

enum MarketParam {
  RefreshGap = 9,
  SellingTime = 14,
  ResaleTime = 16,
  ShownFor = 21,   // goods that came earlier before the last refresh aren't listed
  RecordsKept = 22,
  MostFollowed = 23,
  SafetyMargin = 24,   // goods that change so soon aren't listed: a purchase might come too late
  AuctionsKept = 27
};
int GetMarketParam(MarketParam param);   // times in seconds; 0: the rules lack it
}
