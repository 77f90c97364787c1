// Keeps the entries of the three shops. Screens hold them, so an update changes them in place.
#include "data/global/shops/special_shops.h"

#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_FINANCE_SHOP.h"
#include "messages/PROTO_GLOBAL_SHOP.h"
#include "messages/PROTO_SALE_SHOP.h"
#include "tables/StdGlobalShopGroup.h"

// Holds the work that the three shops share as templates over their message types, which the
// methods of each shop call with their own list. Changes look an entry up by StdIndexId, and an id
// that isn't in the list is passed over without adding anything. History goes the same way through
// AddLines, except that the lottery first decides for each line which pools get it. The auction
// also keeps the player's own bids, apart from its entries.
template <class Shop>
static void Update(const List<Ref<Shop>>& shops, const Shop& shop) {
  // The whole message is copied over the entry, BugLogList included, so the lines gathered so far
  // give way to those of the message.
  if (const auto own = FindBy(shops, &Shop::StdIndexId, shop.StdIndexId)) *own = shop;
}
template <class Shop>
static void Remove(List<Ref<Shop>>& shops, std::uint32_t id) {
  // Every entry with this id goes, and the others keep their order.
  std::erase_if(shops, [=](const Ref<Shop>& shop) { return shop->StdIndexId == id; });
}

template <class Shop, class Line>
static void AddLines(const List<Ref<Shop>>& shops, std::uint32_t id, const List<Ref<Line>>& lines, std::size_t most) {
  const auto shop = FindBy(shops, &Shop::StdIndexId, id);
  if (!shop) return;
  auto& history = shop->BugLogList;   // the newest first
  // Lines come with the oldest first and each goes to the front: a, b added to x gives b, a, x.
  for (const auto& line : lines) history.insert(history.begin(), line);
  // The surplus is cut from the back, where the oldest lines are. The check matters, as resize
  // would otherwise fill a shorter history with empty references.
  if (history.size() > most) history.resize(most);
}

void LotteryShop::UpdateLotteryShop(const Shop& shop) { Update(mList, shop); }
void LotteryShop::RemoveLotteryShop(std::uint32_t id) { Remove(mList, id); }
void LotteryShop::UpdateLotteryShopTotalCount(std::uint32_t id, const Ref<PROTO_GLOBAL_SHOP::TLotteryCount>& count) {
  if (const auto shop = FindBy(mList, &Shop::StdIndexId, id)) shop->LotteryCount = {count};
}

List<Ref<CrowdFundingShop::Shop>> CrowdFundingShop::GetFinanceOnSaleList() const {
  return AllBy(mList, &Shop::IsOnFinance, true);
}
void CrowdFundingShop::UpdateCrownFundingShop(const Shop& shop) { Update(mList, shop); }
void CrowdFundingShop::RemoveCrowdFundingShop(std::uint32_t id) { Remove(mList, id); }
void CrowdFundingShop::UpdateCrownFundingShopTotal(std::uint32_t id,
                                                   const Ref<PROTO_FINANCE_SHOP::TFinanceCount>& count) {
  // Only the count changes here, so the entry's history and other fields stay as they are.
  if (const auto shop = FindBy(mList, &Shop::StdIndexId, id)) shop->FinanceCount = count;
}

List<Ref<AuctionShop::Shop>> AuctionShop::GetSaleShopOnSaleList() const { return AllBy(mList, &Shop::isOnSale, true); }
void AuctionShop::UpdateAuctionShop(const Shop& shop) { Update(mList, shop); }
void AuctionShop::UpdateAuctionShopPrice(std::uint32_t id, std::uint32_t price) {
  if (const auto shop = FindBy(mList, &Shop::StdIndexId, id)) shop->CurPrice = price;
}

constexpr std::size_t kLottery = 100, kOthers = 50;   // lines of history
bool GlobalDatas::IsAnnounced(const PROTO_GLOBAL_SHOP::TBuyLog& line) {
  // A line without goods, or with goods that have no row, is not announced.
  const auto prize = line.Goods ? FindMetaData<StdGlobalShopGroup>(int(line.Goods->ItemId)) : Row<StdGlobalShopGroup>();
  return prize && prize->broadcast == 1;
}
void LotteryShop::AddHistory(std::uint32_t id, const List<Ref<PROTO_GLOBAL_SHOP::TBuyLog>>& lines) {
  // Lines are handed on one by one because their targets differ. With pools 1, 2 and 3 and id 2, a
  // line whose prize has broadcast 1 reaches all three, while one with broadcast 0 reaches pool 2
  // alone. Going through the lines in their order also keeps the newest in front.
  for (const auto& line : lines)
    for (const auto& shop : mList)
      if (shop->StdIndexId == id || IsAnnounced(*line))
        AddLines(mList, shop->StdIndexId, List<Ref<PROTO_GLOBAL_SHOP::TBuyLog>>{line}, kLottery);
}
void CrowdFundingShop::AddHistory(std::uint32_t id, const List<Ref<PROTO_FINANCE_SHOP::TBuyLog>>& lines) {
  AddLines(mList, id, lines, kOthers);
}
void AuctionShop::AddHistory(std::uint32_t id, const List<Ref<PROTO_SALE_SHOP::TBuyLog>>& lines) {
  AddLines(mList, id, lines, kOthers);
}
void AuctionShop::SetOwnBids(const List<Ref<PROTO_SALE_SHOP::BUYER_PRICE>>& bids) {
  // Bids are merged: a known key gets the new price, and bids that this list doesn't mention stay.
  for (const auto& bid : bids) mOwnBids[{bid->ShopId, bid->StdIndexId}] = bid->PersonPrice;
}
std::uint32_t AuctionShop::OwnBid(const Shop& sale) const {
  // Searches with find, since the subscript operator would add an entry for each sale that is
  // merely looked at, and can't be used in a const method.
  const auto bid = mOwnBids.find({sale.ShopId, sale.StdIndexId});
  return bid == mOwnBids.end() ? 0 : bid->second;
}
