// What a step costs: an amount of one currency, and items. One object is shown, compared and sent:
//   const Cost cost = ShipResearchUtil::CostOfPart(*ship, part);
//   if (!cost.HasItems()) return ShowSkipShopUI(cost.Lacking());
//   OnSendToServerResearchPart(ship->StdWarshipID(), part, cost.Piles<PROTO_WARSHIP::TExpendItem>());
#pragma once
#include "data/prices/price_tag.h"
#include "engine/lang.h"

struct CostItem {
  int itemId = 0;   // of StdItem_Stuff
  int mCount = 0;   // needed, not missing

  int Held() const;
  bool IsInStore() const { return Held() >= mCount; }
};
std::string HeldOfNeeded(int held, int needed);   // "3/5", in the colour of enough or of too little
inline std::string HeldOfNeeded(const CostItem& item) { return HeldOfNeeded(item.Held(), item.mCount); }

struct Cost {
  int currency = 0, money = 0;   // ECurrencyType; 0: it takes none
  List<CostItem> items;

  Cost() = default;
  Cost(const PriceTag& price);
  explicit Cost(const Row<StdExpend>& row) : Cost(PriceIn(row)) {}   // as it stands
  Cost(int currency, int money, List<CostItem> items = {});

  explicit operator bool() const { return mIsKnown; }   // false: the rules don't know the step
  bool HasMoney() const;
  bool HasItems() const { return Lacking().empty(); }
  bool CanPay() const { return HasMoney() && HasItems(); }
  List<CostItem> Lacking() const;   // those of which the player has too few

  // The items as requests name them: by entries of the storage. What one entry holds is taken from that; else several
  // give what they have.
  template <class ExpendItem>
  List<Ref<ExpendItem>> Piles() const {
    return AsRequest<ExpendItem>(&PilesOf);
  }
  template <class ExpendItem>
  List<Ref<ExpendItem>> PilesInOrder() const {   // parts of ships take the first entries, however little they hold
    return AsRequest<ExpendItem>(&FirstPilesOf);
  }

 private:
  using Pile = std::pair<std::uint32_t, std::uint32_t>;   // ItemID, and how many of it
  static List<Pile> PilesOf(const CostItem& item);
  static List<Pile> FirstPilesOf(const CostItem& item);
  template <class ExpendItem>
  List<Ref<ExpendItem>> AsRequest(List<Pile> (*pilesOf)(const CostItem&)) const {
    List<Ref<ExpendItem>> all;
    for (const CostItem& item : items)
      for (const auto& [id, count] : pilesOf(item)) all.push_back(ExpendItem{id, count});
    return all;
  }
  bool mIsKnown = false;
};
// A bill for several steps names each item once, and money as the item that stands for it.
void AddTo(List<CostItem>& bill, const Cost& step);

// The items in numbered columns of a row: ItemsIn(zoom, "itemid", "num"). An id below `least` ends them.
template <RecordType T>
List<CostItem> ItemsIn(const T& row, const std::string& ids, const std::string& counts, int least = 0) {
  List<CostItem> items;
  for (const auto& [id, count] : PricedItems(row, ids, counts, least)) items.push_back({id, count});
  return items;
}
