// Compares a cost with what the player has.
#include "data/global/items/cost.h"

#include "core/text/colours.h"
#include "data/global/items/storage.h"
#include "data/global/player/money.h"

// Checks a cost against what the player holds, adds costs up into one bill, and picks the storage
// entries that pay for an item. Lacking compares item by item, and HasItems and CanPay rest on its
// result. For payment, PilesOf first looks for one entry that covers the whole count and otherwise
// leaves it to FirstPilesOf.
int CostItem::Held() const { return GameUtil::GetCurrencyOrItemNum(itemId); }
std::string HeldOfNeeded(int held, int needed) { return Marked(held >= needed, Format("{0}/{1}", held, needed)); }

Cost::Cost(int kind, int amount, List<CostItem> needed)
    : currency(kind), money(amount), items(std::move(needed)), mIsKnown(true) {}
Cost::Cost(const PriceTag& price) : currency(price.currency), money(price.money), mIsKnown(price.isKnown) {
  for (const auto& [id, count] : price.items) items.push_back({id, count});
}

bool Cost::HasMoney() const { return currency == 0 || GameUtil::GetCanAffordPrice(money, currency); }
List<CostItem> Cost::Lacking() const {
  List<CostItem> lacking;
  for (const CostItem& item : items)
    if (!item.IsInStore()) lacking.push_back(item);
  return lacking;
}

static void Add(List<CostItem>& bill, const CostItem& item) {
  for (CostItem& line : bill)
    if (line.itemId == item.itemId) return void(line.mCount += item.mCount);
  bill.push_back(item);
}
void AddTo(List<CostItem>& bill, const Cost& step) {
  // Money becomes an item line here, so it merges with a line that already names that item. An
  // amount of 0 or less adds no line.
  if (step.money > 0) Add(bill, {GameUtil::GetCurrencyItemID(step.currency), step.money});
  for (const CostItem& item : step.items) Add(bill, item);
}

List<Cost::Pile> Cost::PilesOf(const CostItem& item) {
  // An id of 0 is taken to mean that no single entry holds enough.
  const std::uint32_t whole = Datas<Storage>().GetStuffServerIDByStdID(item.itemId, item.mCount);
  return whole ? List<Pile>{{whole, item.mCount}} : FirstPilesOf(item);
}
List<Cost::Pile> Cost::FirstPilesOf(const CostItem& item) {
  List<Pile> piles;
  std::uint32_t left = item.mCount;
  for (const std::uint32_t id : Datas<Storage>().GetStuffServerIDByStdID(item.itemId)) {
    // Taking 5 from entries of 3 and 4 gives piles of 3 and 2. The minimum keeps the unsigned rest
    // from wrapping below 0. If the storage holds too little, the piles add up to less than
    // needed, so HasItems has to be asked first.
    const std::uint32_t taken = std::min(left, Datas<Storage>().GetStuffCountByUID(id));
    if (taken > 0) piles.push_back({id, taken});
    left -= taken;
  }
  return piles;
}
