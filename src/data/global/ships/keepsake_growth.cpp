// Reads the ladders of keepsakes.
#include "data/global/ships/keepsake_growth.h"

#include <algorithm>

#include "core/text/numbers.h"
#include "data/global/player/money.h"
#include "data/global/ships/property_texts.h"
#include "data/tables/queries.h"
#include "messages/PROTO_KEEPSAKE.h"
#include "tables/StdKeepsake.h"
#include "tables/StdKeepsakeDecomDrop.h"
#include "tables/StdKeepsakeProp.h"
#include "tables/StdKeepsakeRefine.h"
#include "tables/StdKeepsakeRefineConsume.h"
#include "tables/StdKeepsakeStar.h"
#include "tables/StdPropShow.h"
using PROTO_KEEPSAKE::TKeepsake;
using PROTO_KEEPSAKE::TSubProp;

// Works out what the next steps of a keepsake cost, how far refining can go, and what remains of
// broken up ones. The functions take the keepsake or property as it stands, find its rule row
// through KindOf or PropertyOf, and leave it unchanged. Levels count on through the ranks, so
// proposed targets are multiples of ten, which BillToLevel can then price step by step. Refining
// asks for a price that already allows for a replacement currency, and checks against that.
constexpr int kLevelsOfRank = 10;   // of a rank

Row<StdKeepsake> KindOf(const TKeepsake& keepsake) { return FindMetaData<StdKeepsake>(int(keepsake.KeepsakeStdID)); }
Row<StdKeepsake> KeepsakeOfShip(std::uint32_t ship) {
  // 0 stands for no ship; looked up, it would match a kind whose ShipID is 0.
  return ship ? FirstRow(&StdKeepsake::ShipID, int(ship)) : Row<StdKeepsake>();
}
List<Row<StdKeepsakeStar>> StarsOfKeepsake(int kind) { return RowsWhere(&StdKeepsakeStar::KeepsakeID, kind); }
Row<StdKeepsakeStar> StepToStar(int kind, int star) {
  for (const auto& row : StarsOfKeepsake(kind))
    if (row->UnlockStar == star) return row;
  return Row<StdKeepsakeStar>();
}

// Adds the step in two goes, because the order of the calls decides what comes first in the bill.
void AddMoneyLast(List<CostItem>& bill, const Cost& step) {
  AddTo(bill, Cost(0, 0, step.items));
  AddTo(bill, Cost(step.currency, step.money));
}

// Levels

Cost CostOfLevel(const TKeepsake& keepsake) {
  const auto kind = KindOf(keepsake);
  // The price goes by the level that is left, not the one that is reached; at MaxLevel there is no
  // next one.
  return kind && int(keepsake.Level) < kind->MaxLevel ? Cost(PriceOfKeepsakeLevel(kind->ID, int(keepsake.Level)))
                                                      : Cost();
}
List<CostItem> BillToLevel(const TKeepsake& keepsake, int target) {
  const auto kind = KindOf(keepsake);
  List<CostItem> bill;
  // A target past MaxLevel gives an empty bill, not one that stops at the limit.
  if (!kind || target > kind->MaxLevel) return bill;
  // From level 37 to 40 this pays for 37, 38 and 39; a target that is already reached costs
  // nothing.
  for (int level = std::max(int(keepsake.Level), 0); level < target; ++level)
    AddMoneyLast(bill, PriceOfKeepsakeLevel(int(keepsake.KeepsakeStdID), level));
  return bill;
}

constexpr int kLeastRank = 4;   // lower ones aren't worth a button
int FirstTarget(const TKeepsake& keepsake) {
  const auto kind = KindOf(keepsake);
  const int next = int(keepsake.Level) / kLevelsOfRank + 1;
  // Level 5 proposes 40, level 37 also 40, and level 40 proposes 50. The rank limit holds back the
  // next rank, so at the last rank the target can equal the present level; kLeastRank is applied
  // after it.
  return std::max(kLeastRank, kind ? std::min(next, kind->MaxRank) : next) * kLevelsOfRank;
}
List<int> TargetsFor(const TKeepsake& keepsake) {
  const auto kind = KindOf(keepsake);
  // A target that is only one level away isn't offered: at level 38 the lowest is 40, at 39 it is
  // already 50.
  const int lowest = std::max(kLeastRank, (int(keepsake.Level) + 1) / kLevelsOfRank + 1);
  List<int> targets;
  for (int rank = kind ? kind->MaxRank : 0; rank >= lowest; --rank) targets.push_back(rank * kLevelsOfRank);
  return targets;
}

// Ranks, stars, inheritance

Cost CostOfRank(const TKeepsake& keepsake) {
  return PriceOfKeepsakeRank(int(keepsake.KeepsakeStdID), int(keepsake.Rank));
}
// Rank 3 needs level 40 before it can rise.
int LevelForNextRank(const TKeepsake& keepsake) { return (int(keepsake.Rank) + 1) * kLevelsOfRank; }
Cost CostOfStar(const TKeepsake& keepsake) {
  return PriceOfKeepsakeStar(int(keepsake.KeepsakeStdID), int(keepsake.Star));
}

// Refining

static Row<StdKeepsakeProp> PropertyOf(const TSubProp& property) {
  return FindMetaData<StdKeepsakeProp>(int(property.PropStdID));
}
float HighestValue(const TSubProp& property) {
  const auto row = PropertyOf(property);
  // The limit in the row is for one unit of Num, so it grows with Num.
  return row ? row->StageMax3 * float(property.Num) : 0;
}
float RefinedValue(int property, float value) {
  const auto show = FindMetaData<StdPropShow>(property);
  // A missing or zero Conversion counts as 1, or the value would vanish.
  return GameUtil::Round(value * (show && show->Conversion != 0 ? show->Conversion : 1), 3, false);
}
bool IsAtHighest(const TSubProp& property) {
  const auto row = PropertyOf(property);
  // Cuts off rather than rounds, so 12.349 and 12.341 count as equal: a difference too small to
  // matter doesn't keep a property from being at its highest.
  const auto hundredths = [](float value) { return std::int64_t(double(value) * 100); };
  return row && hundredths(RefinedValue(row->PropID, float(property.Value))) ==
                    hundredths(GameUtil::PropShownValue(row->PropID, HighestValue(property)));
}
int RefineChance(const TSubProp& property) {
  const auto row = PropertyOf(property);
  const auto bands = row ? FindMetaData<StdKeepsakeRefine>(row->RefineID) : Row<StdKeepsakeRefine>();
  if (!bands) return 0;
  // Percent is a sum over Num, so 150 with a Num of 3 means 50; a Num of 0 counts as 0 and avoids
  // the division.
  const int reached = property.Num ? int(property.Percent / property.Num) : 0;
  // The three lists belong together by place, so they must be equally long.
  const auto from = GetPropertyList<int>(bands, "AtttPercentMin"), to = GetPropertyList<int>(bands, "AtttPercentMax"),
             rates = GetPropertyList<int>(bands, "ShowSuccessRate");
  // A band includes its lower end but not its upper: with 0 to 50 and 50 to 80, a value of 50
  // falls into the second. Rates are hundredths of a per cent, so 3550 gives 35; outside all bands
  // the chance is 0.
  for (std::size_t i = 0; i < from.size(); ++i)
    if (from[i] <= reached && reached < to[i]) return rates[i] / 100;
  return 0;
}

Cost CostOfRefining(const StdKeepsakeRefineConsume& row, int properties) {
  const CostItem item{row.ItemID, row.ItemNum * properties};
  // Asks for the item in the full number, so one price can change currency with the number of
  // properties: enough for one may be too little for three.
  const bool isReplaced = row.IsLackConsumeOther == 1 && !item.IsInStore();
  // The item stays in the cost even when money replaces it, so HasItems can still fail then.
  return Cost(isReplaced ? row.LackConsumeType : row.CurrencyType,
              (isReplaced ? row.LackConsumeNum : row.CurrencyNum) * properties, {item});
}
bool CanRefineOne(const StdKeepsakeRefineConsume& row) {
  const Cost one = CostOfRefining(row, 1);
  // Money must suffice in the currency just chosen; missing items are no obstacle if the row lets
  // money replace them.
  return one.HasMoney() && (one.HasItems() || row.IsLackConsumeOther == 1);
}

// Broken up

static void AddDrops(List<CostItem>& bill, int group) {
  for (const auto& drop : RowsWhere(&StdKeepsakeDecomDrop::DropGroupId, group))
    AddTo(bill, Cost(0, 0, {{drop->ItemID, drop->ItemNum}}));
}
KeepsakeRemains RemainsOf(const List<Ref<TKeepsake>>& keepsakes) {
  KeepsakeRemains remains;
  for (const auto& keepsake : keepsakes) {
    const auto kind = KindOf(*keepsake);
    // A keepsake of unknown kind adds nothing, but the others still count.
    if (!kind) continue;
    const int star = int(keepsake->Star), rank = int(keepsake->Rank);
    const CostItem fixed{NumberedColumn(kind, "DecomgetItemID", star), NumberedColumn(kind, "DecomgetItemNum", star)};
    // Stars without a gift have no item or number here and are left out.
    if (fixed.itemId > 0 && fixed.mCount > 0) AddTo(remains.sure, Cost(0, 0, {fixed}));
    // The rank picks both groups, and all keepsakes add to the same two bills; only the fixed
    // group is certain.
    AddDrops(remains.sure, NumberedColumn(kind, "FixDropID", rank));
    AddDrops(remains.possible, NumberedColumn(kind, "RandomDropID", rank));
  }
  return remains;
}
