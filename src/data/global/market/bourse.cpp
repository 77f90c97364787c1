// Keeps the market's lists.
#include "data/global/market/bourse.h"

#include "data/global/market/BourseGoodsInfo.h"
#include "data/global/records.h"
#include "messages/PROTO_BOURSE.h"
using PROTO_BOURSE::TGoodsCD;

// Keeps a list of goods for each tab, found by goods number, along with the numbers the player
// watches and the goods that can't be sold yet. GoodsOf ties a tab to its list and its total, and
// the calls that append, count, clear and look up all go through it. A tab unknown to it yields
// null pointers, which those calls take as nothing to do. Adding a tab therefore means adding a
// case there.
void BourseGoodsList::Update(const Ref<BourseGoodsInfo>& info) { PutBy(*this, info, &BourseGoodsInfo::GooodsId); }
Ref<BourseGoodsInfo> BourseGoodsList::ByGoodsNo(const std::string& goodsNo) const {
  return FindBy(*this, &BourseGoodsInfo::GooodsId, goodsNo);
}
void BourseGoodsList::Remove(const std::string& goodsNo) { RemoveBy(*this, &BourseGoodsInfo::GooodsId, goodsNo); }
void BourseGoodsList::Remove(const List<std::string>& goodsNos) {
  for (const std::string& goodsNo : goodsNos) Remove(goodsNo);
}

namespace {
// What belongs to a tab.
struct TabGoods {
  // Pointers to members, not to objects: the same answer serves any Bourse, const or not, and is
  // applied with this->*.
  BourseGoodsList Bourse::* goods = nullptr;
  int Bourse::* total = nullptr;   // none: answers neither count nor clear it
};
}   // namespace
static TabGoods GoodsOf(BourseSubUIType tab) {
  switch (tab) {
    case BourseSubUIType::Buy:
    // Both tabs fill the same list, so clearing or counting for one changes what the other shows.
    case BourseSubUIType::Notice: return {&Bourse::BourseGoodsInfoList, &Bourse::BourseGoodsTotal};
    case BourseSubUIType::Interest: return {&Bourse::BourseInterestGoodsInfoList};
    case BourseSubUIType::Selling: return {&Bourse::BourseOnShelfedGoodsInfoList, &Bourse::BourseGoodsOnShelfedTotal};
    case BourseSubUIType::Auction: return {&Bourse::BourseAuctionGoodsInfoList, &Bourse::BourseGoodsAuctionTotal};
    case BourseSubUIType::Buyed: return {&Bourse::BourseBuyedGoodsInfoList, &Bourse::BourseGoodsBuyedTotal};
    case BourseSubUIType::Selled: return {&Bourse::BourseSelledGoodsInfoList, &Bourse::BourseGoodsSelledTotal};
    default: return {};
  }
}
void Bourse::BourseGoodsInfoAppend(const Ref<BourseGoodsInfo>& info, BourseSubUIType tab) {
  // Update replaces goods that have the same number, so an answer that repeats a listing refreshes
  // it instead of doubling it.
  if (const auto goods = GoodsOf(tab).goods) (this->*goods).Update(info);
}
void Bourse::BourseGoodsInfoTotal(int count, BourseSubUIType tab) {
  if (const auto total = GoodsOf(tab).total) this->*total = count;
}
void Bourse::BourseGoodsInfoClear(BourseSubUIType tab) {
  // Tests the total and not the list, which is what spares Interest: it has a list but no total.
  // Each tab with a total also has a list, so the pointer is valid here; a new case must keep to
  // that.
  if (const TabGoods own = GoodsOf(tab); own.total) (this->*own.goods).clear();
}
Ref<BourseGoodsInfo> Bourse::ByGoodsNo(const std::string& goodsNo, BourseSubUIType tab) const {
  const auto goods = GoodsOf(tab).goods;
  // Null has two meanings: the tab has no list, or the goods aren't in it.
  return goods ? (this->*goods).ByGoodsNo(goodsNo) : nullptr;
}

bool Bourse::CheckBourseGoodsIsInterested(const std::string& goodsNo) const {
  return BourseInterestGoodsList.Contains(goodsNo);
}
void Bourse::BourseInterestGoodsAppend(const std::string& goodsNo) {
  // Keeps each number once, in the order in which they were added.
  if (!BourseInterestGoodsList.Contains(goodsNo)) BourseInterestGoodsList.push_back(goodsNo);
}
void Bourse::BourseInterestGoodsAppend(const List<std::string>& goodsNos) {
  // Goes through the single form, so duplicates within the given list are dropped as well.
  for (const std::string& goodsNo : goodsNos) BourseInterestGoodsAppend(goodsNo);
}
void Bourse::BourseInterestGoodsRemove(const List<std::string>& goodsNos) {
  // Removes in a single pass; numbers that aren't watched are ignored.
  std::erase_if(BourseInterestGoodsList, [&](const std::string& goodsNo) { return goodsNos.Contains(goodsNo); });
}

void Bourse::BourseShelfCDGoodsListAppend(const Ref<TGoodsCD>& goods) {
  if (!BourseShelfCDGoodsList.Contains(goods)) BourseShelfCDGoodsList.push_back(goods);
}
Ref<TGoodsCD> Bourse::GetBourseShelfCDGoods(const std::string& id, std::uint32_t item) const {
  // The item must match, and then either of the two ids, compared as text: "42" with item 7 finds
  // a record of item 7 whose SID or UID is 42. The first match wins.
  for (const auto& goods : BourseShelfCDGoodsList)
    if (goods->ItemStdID == item && (ToText(goods->SID) == id || ToText(goods->UID) == id)) return goods;
  return nullptr;
}
