// Reads suits from the rules, and compares them with what the player has.
#include "data/global/ships/paint_suits.h"

#include "core/text/enumeration.h"
#include "data/gains/AProperty.h"
#include "data/global/records.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/ShipPaintingHelp.h"
#include "data/global/ships/property_texts.h"
#include "data/global/ships/skins.h"
#include "data/global/ships/warships.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_SKIN.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdPainting.h"
#include "tables/StdPaintingSuitNew.h"
#include "tables/StdPaintingSuitNewExpend.h"
#include "tables/StdPropShow.h"
#include "tables/StdPropertyPool.h"

// Answers questions about a suit of four paints: which pieces the player keeps, what text its
// bonuses have, what a step costs and whether another paint would break it. The suit's pieces are
// read from its rule row and matched with the player's own skins, where only those without an end
// date count. Bonus texts go through one helper that combines a base and a number of levels.
// Lookups that find no row give an empty text, an unknown cost or a plain no, so callers need not
// test the tables first.
constexpr int kCommonKinds = 3;   // types of StdPainting below it: hull, flag, decal

PROTO_WARSHIP::TNewSkinSuit GetChosenShipsSuit() {
  const Ref<AWarship> ship = Datas<Warships>().SelectPlayerShip();
  const auto worn = ship ? ship->Warship->NewSkinSuit : nullptr;
  return worn ? *worn : PROTO_WARSHIP::TNewSkinSuit();
}
bool IsOwnedForEver(int paint) {
  const auto skin = Datas<Skins>().GetSkinItemByID(std::uint32_t(paint));
  return skin && skin->over_time == 0;
}
static std::array<int, 4> PiecesOf(const StdPaintingSuitNew& suit) {
  return {suit.skin1, suit.skin2, suit.skin3, suit.skin4};
}
SuitPieces GetOwnedPieces(const StdPaintingSuitNew& suit) {
  SuitPieces owned;
  for (const int piece : PiecesOf(suit)) {
    // A piece without a row in StdPainting is skipped even if the player has it, since its kind
    // would be unknown.
    const auto row = FindMetaData<StdPainting>(piece);
    if (!row || !IsOwnedForEver(piece)) continue;
    if (row->type < kCommonKinds)
      ++owned.common;
    else
      owned.hasSpecial = true;
  }
  return owned;
}

List<Row<StdPaintingSuitNew>> GetSuitsFor(std::uint32_t shipId) {
  return RowsWhere<StdPaintingSuitNew>([&](auto& suit) {
    // Whole parts are compared as numbers: "101|205" matches ship 205, but neither 20 nor 10.
    return AnyOf(Split(suit.haveshipid, "|"), [&](auto& id) { return ParseOrZero(id) == int(shipId); });
  });
}
// The number of pieces only goes into the text; whether the player has that many is for the caller
// to check.
std::string GetSuitBonus(int pieces, int properties) {
  List<std::string> gains;
  if (const auto set = ShipPaintingHelp::GetPaintProperty(properties))
    for (const auto& [place, property] : set->MProperDic)
      gains.push_back(ShipPaintingHelp::GetPaintSuitDesc(*property));
  return gains.empty() ? "" : Localise("ID_PaintCounts", pieces) + " " + Enumerate(gains);
}
static std::string PropertyText(std::uint32_t poolId, float base, float levels) {   // how often each of them counts
  const auto pool = poolId ? FindMetaData<StdPropertyPool>(int(poolId)) : Row<StdPropertyPool>();
  const auto show = pool ? FindMetaData<StdPropShow>(pool->Propid) : Row<StdPropShow>();
  if (!show) return "";
  // With BaseValue 10 and LevelValue 2, a base of 1 and 3 levels give 10 * 1 + 2 * 3 = 16 before
  // conversion. The sign is chosen afterwards, from the converted value; a negative one brings its
  // own minus.
  const float value = GameUtil::PropShownValue(pool->Propid, pool->BaseValue * base + pool->LevelValue * levels);
  return Format(value > 0 ? "{0} +{1} {2}" : "{0} {1} {2}", show->Name, value, GameUtil::PropUnit(pool->Propid));
}
std::string GetDrawnProperty(std::uint32_t poolId, std::uint32_t level) {
  // Level 1 is the base alone. The cast comes before the subtraction, so that level 0 can't wrap
  // round to a huge unsigned number.
  return PropertyText(poolId, 1, float(level) - 1);
}
std::string GetDrawnGain(std::uint32_t poolId) { return PropertyText(poolId, 0, 1); }

SuitCost::SuitCost(int id) {
  const auto row = FindMetaData<StdPaintingSuitNewExpend>(id);
  if (!row) return;
  isKnown = true;
  item = {row->expend_id, row->expend_count};
  // Without a money type the cost stays unknown, which ExpendType reads as no way to pay with
  // money.
  if (row->expend_moneytype > 0) money = Cost(row->expend_moneytype, row->expend_money_count);
}
std::uint32_t SuitCost::ExpendType() const {
  enum { Nothing, Items, Money };
  if (!isKnown) return Nothing;
  // A step that names no item counts as covered only if its count is 0 or less as well.
  const bool isInStore = item.itemId ? item.IsInStore() : item.mCount <= 0;
  // Items is also the answer when the player has too few of them and money won't do, so it is no
  // proof that the step can be paid.
  return isInStore || !money ? Items : Money;
}

bool BreaksSuit(const AWarship& ship, const StdPainting& paint) {
  const auto worn = ship.Warship->NewSkinSuit;
  const auto suit = worn && worn->StdNewSuitId ? FindMetaData<StdPaintingSuitNew>(int(worn->StdNewSuitId))
                                               : Row<StdPaintingSuitNew>();
  if (!suit || ship.FreeSkins.Contains(std::uint32_t(paint.id))) return false;
  bool takesPlace = false;
  for (const int piece : PiecesOf(*suit)) {
    // A piece of the suit itself never breaks it, even if an earlier piece of the same type has
    // already set takesPlace.
    if (piece == paint.id) return false;
    const auto row = FindMetaData<StdPainting>(piece);
    takesPlace |= row && row->type == paint.type;
  }
  // A hull, flag or decal breaks the suit as soon as it shares a type with one of its pieces. A
  // paint of another type does so only if the player owns the suit's special piece for ever.
  return takesPlace && (paint.type < kCommonKinds || GetOwnedPieces(*suit).hasSpecial);
}
