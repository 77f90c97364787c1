// Three shops among the small games: a lottery, crowd-funding, and an auction. Their entries go by StdIndexId.
#pragma once
#include <map>

#include "data/global/store.h"

namespace PROTO_FINANCE_SHOP {
// Keeps the entries of three shops, each in a facet with the same course of calls. An Init call
// sets the list, and later calls change, remove or extend single entries of it, so they have no
// effect on an entry before the list holds it. The messages are only declared here; code that
// reads their fields must include their headers.
struct TBuyLog;
struct TFinanceCount;
struct TShopInfo;
}
namespace PROTO_GLOBAL_SHOP {
struct TBuyLog;
struct TLotteryCount;
struct TShopInfo;
}
namespace PROTO_SALE_SHOP {
struct BUYER_PRICE;
struct TBuyLog;
struct TShopInfo;
}

inline namespace GlobalDatas {
struct LotteryShop : Facet {
  using Shop = PROTO_GLOBAL_SHOP::TShopInfo;

  // This is the stored list itself, not a copy. Removing entries while walking through it would
  // invalidate the iterators.
  const List<Ref<Shop>>& GetLotteryShopList() const { return mList; }
  // Replaces all entries. A screen that holds an entry from the former list gets no more updates
  // through it, unless the new list holds the same object.
  void InitLotteryShopList(const List<Ref<Shop>>& list) { mList = list; }
  void UpdateLotteryShop(const Shop& shop);
  void RemoveLotteryShop(std::uint32_t stdIndexId);
  void UpdateLotteryShopTotalCount(std::uint32_t stdIndexId, const Ref<PROTO_GLOBAL_SHOP::TLotteryCount>& count);
  void AddHistory(std::uint32_t stdIndexId, const List<Ref<PROTO_GLOBAL_SHOP::TBuyLog>>& lines);   // the newest last

 private:
  List<Ref<Shop>> mList;
};

bool IsAnnounced(const PROTO_GLOBAL_SHOP::TBuyLog& line);   // to all who look at any of the pools

struct CrowdFundingShop : Facet {
  using Shop = PROTO_FINANCE_SHOP::TShopInfo;

  const List<Ref<Shop>>& GetFinanceShopList() const { return mList; }
  // A new list is made on each call, so one that was kept doesn't follow later changes of
  // IsOnFinance.
  List<Ref<Shop>> GetFinanceOnSaleList() const;
  void InitCrownFundingShopList(const List<Ref<Shop>>& list) { mList = list; }
  void UpdateCrownFundingShop(const Shop& shopInfo);
  void RemoveCrowdFundingShop(std::uint32_t stdId);
  void UpdateCrownFundingShopTotal(std::uint32_t stdID, const Ref<PROTO_FINANCE_SHOP::TFinanceCount>& financeCount);
  // Lines go to this entry alone, and like the lottery's they have to come with the newest last.
  void AddHistory(std::uint32_t stdID, const List<Ref<PROTO_FINANCE_SHOP::TBuyLog>>& lines);

 private:
  List<Ref<Shop>> mList;
};

struct AuctionShop : Facet {
  using Shop = PROTO_SALE_SHOP::TShopInfo;

  const List<Ref<Shop>>& GetSaleShopList() const { return mList; }
  List<Ref<Shop>> GetSaleShopOnSaleList() const;
  // Leaves mOwnBids alone, so bids outlast a new list of sales.
  void InitAuctionShopList(const List<Ref<Shop>>& list) { mList = list; }
  void UpdateAuctionShop(const Shop& shop);
  void UpdateAuctionShopPrice(std::uint32_t stdIndexId, std::uint32_t price);
  void AddHistory(std::uint32_t stdIndexId, const List<Ref<PROTO_SALE_SHOP::TBuyLog>>& lines);
  void SetOwnBids(const List<Ref<PROTO_SALE_SHOP::BUYER_PRICE>>& bids);
  std::uint32_t OwnBid(const Shop& sale) const;   // 0: none stands

 private:
  List<Ref<Shop>> mList;
  // Both ids are needed: bids under (3, 12) and (4, 12) are kept apart.
  std::map<std::pair<std::uint32_t, std::uint32_t>, std::uint32_t> mOwnBids;   // by the ShopId and StdIndexId
};
}
