// Finds the rows of steps by their ids.
#include "data/prices/steps.h"

#include <climits>

#include "data/tables/have_type_ids.h"
#include "data/tables/queries.h"
#include "messages/WARSHIP.h"
#include "tables/StdAmendParts.h"
#include "tables/StdAmendPartsPlan.h"
#include "tables/StdExpend.h"
#include "tables/StdExtraPart.h"
#include "tables/StdExtraPartConsume.h"
#include "tables/StdKeepsake.h"
#include "tables/StdKeepsakeRankLevel.h"
#include "tables/StdKeepsakeStar.h"
#include "tables/StdNPWarshipPromote.h"
#include "tables/StdSkill.h"
#include "tables/StdSpecialDevice.h"
#include "tables/StdSpecialDeviceExpend.h"
#include "tables/StdWarship.h"
#include "tables/StdWeapon.h"
#include "tables/StdWeaponChange.h"
#include "tables/StdWeaponChangeExpend.h"
#include "tables/StdWeaponSuit.h"
using namespace ShipResearchUtil;
using namespace SkillLevelUpOrJinJieUtil;

// The step fills the last four digits: series 12 and step 302 give 120302. A step of 10000 or more
// would land in the next series.
static Row<StdExpend> In(int series, int step) { return FindMetaData<StdExpend>(series * 10000 + step); }

constexpr int kWholeShip = 9900;   // behind the steps of her parts
Row<StdExpend> ShipResearchUtil::GetWarshipStdExpend(const StdWarship& ship, std::uint32_t rank) {
  return In(ship.warship_expend_logic_id, kWholeShip + int(rank));
}
Row<StdExpend> ShipResearchUtil::GetPromotionStdExpend(const StdNPWarshipPromote& promotion) {
  return In(promotion.warship_expend_logic_id, kWholeShip);
}
Row<StdExpend> ShipResearchUtil::GetWarshipPartStdExpend(const StdWarship& ship, int part, std::uint32_t rank) {
  // Two digits each for part and rank: part 3 at rank 2 is step 302.
  return In(ship.base_part_expend_logic_id, part * 100 + int(rank));
}
Row<StdExpend> ShipResearchUtil::GetWarshipSubPartStdExpend(const StdExtraPart& part, std::uint32_t rank) {
  return In(part.recipe_id, int(rank));
}
Row<StdExpend> ShipResearchUtil::GetWarshipWeaponRankupStdExpend(const StdWeapon& weapon, std::uint32_t rank) {
  // One row for each rank, at 100, 200 and so on. The level doesn't come into it.
  return In(weapon.rankup_expend_logic_id, int(rank) * 100);
}
Row<StdExpend> ShipResearchUtil::GetWarshipWeaponLevelupStdExpend(const StdWeapon& weapon, std::uint32_t rank) {
  // The rank stands in both pairs of digits: rank 3 gives 303. All levels of a rank thus share one
  // price.
  return In(weapon.levelup_expend_logic_id, int(rank) * 101);
}
Row<StdExpend> SkillLevelUpOrJinJieUtil::GetSkillLevelUpStdExpend(int series, int step, std::uint32_t from) {
  // The kind of step stands before the level or rank that it starts from, so both kinds can share
  // a series.
  return In(series, step * 100 + int(from));
}

PriceTag PriceOfRank(const StdWarship& ship, int rank) {
  // The ratio 0 keeps Scale from changing the numbers, so the first rank of a bought ship costs
  // just what the row says.
  const bool isBought = rank == 0 && ship.have_type == HaveType::Bought;
  return PriceIn(GetWarshipStdExpend(ship, std::uint32_t(rank)), isBought ? 0 : ship.expend_ratio);
}
PriceTag PriceOfPromotion(const StdNPWarshipPromote& promotion) { return PriceIn(GetPromotionStdExpend(promotion)); }
PriceTag PriceOfPart(const StdWarship& ship, int part, int rank) {
  // Rows of parts can have a negative id before other items, so they are read to the end; PriceIn
  // would stop there.
  return PriceInPartsRow(GetWarshipPartStdExpend(ship, part, std::uint32_t(rank)), ship.expend_ratio);
}
PriceTag PriceOfRemould(const StdWarship& ship, const StdAmendPartsPlan& plan) {
  PriceTag price{.currency = plan.moneyType,
                 .money = plan.moneyNum,
                 .items = PricedItems(plan, "consume", "itemNum"),
                 .isKnown = true};
  // Plans have their own columns instead of a StdExpend row, so the ship's ratio is put on by
  // hand.
  price.Scale(ship.expend_ratio);
  return price;
}
PriceTag PriceOfTraining(const StdWarship& ship, const StdAmendParts& part, int level) {
  constexpr int kTraining = 1000;   // from here on in a part's series
  if (level >= part.level_max) return {};
  // With a shipIndex of 2 and level 5, the step is 2 * 100 + 5 + 1000 = 1205.
  return PriceInPartsRow(In(part.expendID, part.shipIndex * 100 + level + kTraining), ship.expend_ratio);
}
PriceTag PriceOfExtraPart(const StdExtraPart& part, int rank) {
  // At the highest quality there is no next step, and the price is unknown. Extra parts have no
  // ratio.
  return rank < part.qualitymax ? PriceInPartsRow(GetWarshipSubPartStdExpend(part, std::uint32_t(rank))) : PriceTag();
}

PriceTag PriceOfWeapon(const StdWeapon& weapon, int rank, int level, bool isAboard) {
  constexpr int kLevels = 10;   // of a rank; above the last one comes the next rank
  // Only a level of exactly kLevels asks for the next rank; any other takes the row for levels.
  const auto row = level == kLevels ? GetWarshipWeaponRankupStdExpend(weapon, std::uint32_t(rank))
                                    : GetWarshipWeaponLevelupStdExpend(weapon, std::uint32_t(rank));
  PriceTag price = PriceIn(row, isAboard ? weapon.expend_ratio : 0);
  if (row && row->moneynum < 1) price.money = 0;   // scaling never makes a price of nothing
  return price;
}

PriceTag PriceOfSkillLevel(const StdSkill& skill, int level) {
  const auto row = GetSkillLevelUpStdExpend(skill.level_up_expend, LevelUp, std::uint32_t(level));
  // Takes only the money. Items in the row are left out, and the skill's ratio isn't used.
  return row ? PriceTag{.currency = row->moneytype, .money = row->moneynum, .isKnown = true} : PriceTag();
}
PriceTag PriceOfSkillRank(const StdSkill& skill, int rank) {
  PriceTag price = PriceIn(GetSkillLevelUpStdExpend(skill.level_up_expend, RankUp, std::uint32_t(rank)));
  // The reverse of a level: only the items count. With the currency at 0, Scale leaves the money
  // at 0 and works on the items alone.
  price.currency = price.money = 0;
  price.Scale(skill.expend_ratio);
  return price;
}

PriceTag PriceOfDevice(const StdSpecialDevice& device, int rank, bool isRank) {
  using namespace WARSHIP;
  const int series = isRank ? device.rankup_expend_logic_id : device.levelup_expend_logic_id;
  // The same pattern as for weapons: in series 12, rank 3 is 120300 for a rank and 120303 for a
  // level.
  const auto row = FindMetaData<StdSpecialDeviceExpend>(series * 10000 + rank * (isRank ? 100 : 101));
  if (!row) return {};
  PriceTag price{.items = PricedItems(*row, "rankitem", "itemranknum"), .isKnown = true};
  // For any other type, currency and money stay 0, and the price is items alone.
  if (row->moneyleveltype == ECurrencyType_Diamond || row->moneyleveltype == ECurrencyType_Gold) {
    price.currency = row->moneyleveltype;
    price.money = row->monelevelynum;
  }
  return price;
}

// Columns with their number in the middle: "TransferItem{0}ID". An id below `least` ends them.
template <RecordType T>
static List<PriceTag::Item> NumberedItems(const T& row, const char* ids, const char* counts, int least = INT_MIN) {
  List<PriceTag::Item> items;
  // The record itself sets the end: the loop stops at the first number that has no column for
  // counts. The column for ids with the same number is taken for granted.
  for (int n = 1; HasProperty(T::kRecord, Format(counts, n)); ++n) {
    const int id = GetProperty(row, Format(ids, n)).template Get<std::int32_t>(),
              count = GetProperty(row, Format(counts, n)).template Get<std::int32_t>();
    // With the usual `least` no id is low enough, so empty columns are passed over and later ones
    // still count.
    if (id < least) break;
    if (id > 0 && count > 0) items.push_back({id, count});
  }
  return items;
}

PriceTag PriceOfRefit(const StdWeaponChange& rules, int locks) {
  // The locks are the last digit: 12 with 3 locks is row 123. More than 9 would run into the rows
  // of the next id.
  const auto row = FindMetaData<StdWeaponChangeExpend>(rules.Change_Expend_Logic_id * 10 + locks);
  if (!row) return {};
  return {.currency = row->ChangeCurrencyType,
          .money = row->ChangeCurrencyNum,
          .items = NumberedItems(*row, "ChangeItem{0}ID", "ChangeItem{0}Num"),
          .isKnown = true};
}
PriceTag PriceOfTransfer(const StdWeaponChange& rules) {
  return {.currency = rules.TransferCurrencyType,
          .money = rules.TransferCurrencyNum,
          .items = NumberedItems(rules, "TransferItem{0}ID", "TransferItem{0}Num"),
          .isKnown = true};
}
PriceTag PriceOfSuitRoll(const StdWeaponSuit& suit) {
  // Readers have to look at the currency first: where it is 0, money still has the number from the
  // column, which may be negative.
  return {.currency = suit.ConsumeCurrencyNum > 0 ? suit.ConsumeCurrencyType : 0,
          .money = suit.ConsumeCurrencyNum,
          .items = NumberedItems(suit, "ConsumeItem{0}ID", "ConsumeItem{0}Num"),
          .isKnown = true};
}

PriceTag PriceOfPartRoll(int consume, int locks) {
  const auto row = FindMetaData<StdExtraPartConsume>(consume);
  if (!row) return {};
  PriceTag price{.currency = row->consume_moneytype, .money = row->consume_money_count, .isKnown = true};
  // Each lock adds to the same item: 5 and 2 locks at 3 each make 11. If nothing is left to pay,
  // no item is listed.
  if (const int count = row->consume_count + locks * row->lockaddcount; count > 0)
    price.items.push_back({row->consume_id, count});
  return price;
}
PriceTag InsteadOfPartRoll(int consume, int locks) {
  const auto row = FindMetaData<StdExtraPartConsume>(consume);
  if (!row) return {};
  // The same roll paid in a currency, from other columns of the same row: 100 and 2 locks at 50
  // each make 200.
  return {.currency = row->consume_currencytype,
          .money = row->consume_currency_count + locks * row->consume_currency_addcount,
          .isKnown = true};
}

template <class Step>
static PriceTag PriceOf(const Row<Step>& step) {
  if (!step) return {};
  return {.currency = step->CurrencyNum > 0 ? step->CurrencyType : 0,
          .money = step->CurrencyNum,
          .items = PricedItems(*step, "ItemID", "ItemNum"),
          .isKnown = true};
}
PriceTag PriceOfKeepsakeLevel(int kind, int level) {
  constexpr int kLevelsOfRank = 10;
  return PriceOf(FirstRow<StdKeepsakeRankLevel>([&](const StdKeepsakeRankLevel& row) {
    // Within a rank, the row whose range has the level holds: 13 is in 11 to 20. At 0, 10 or 20
    // the rank is full, and the first row that starts above it is taken, so the rows of a kind
    // have to rise.
    const bool isNext = level % kLevelsOfRank ? row.LevelMin <= level && level <= row.LevelMax : row.LevelMin > level;
    return row.KeepsakeID == kind && isNext;
  }));
}
PriceTag PriceOfKeepsakeRank(int kind, int rank) {
  // The price stands in the row of the rank that it leads to: from rank 2 it is the row of 3. At
  // the top there is none.
  return PriceOf(FirstRow<StdKeepsakeRankLevel>(
      [&](const StdKeepsakeRankLevel& row) { return row.KeepsakeID == kind && row.Rank == rank + 1; }));
}
PriceTag PriceOfKeepsakeStar(int kind, int star) {
  return PriceOf(FirstRow<StdKeepsakeStar>(
      [&](const StdKeepsakeStar& row) { return row.KeepsakeID == kind && row.UnlockStar == star + 1; }));
}
PriceTag PriceOfInheriting(const StdKeepsake& kind) {
  // Passes 0 for `least`, so here a negative id ends the items, unlike in the other rows with such
  // columns.
  return {.currency = kind.InheritCurrencyNum > 0 ? kind.InheritCurrencyType : 0,
          .money = kind.InheritCurrencyNum,
          .items = NumberedItems(kind, "InheritItem{0}ID", "InheritItem{0}Num", 0),
          .isKnown = true};
}
