// Leaps of ships: each for its price, and most of it back when they are undone.
#include "data/tables/variable_ids.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/WARSHIP.h"
#include "tables/StdGlobalVariables.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdZoom.h"
#include "tables/StdZoomConsume.h"
#include "tools/standin/servers/topics/ships/ships.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::leaps {
using namespace PROTO_WARSHIP;

// Money stands among the items.
static void AddPrice(const StdZoom& ladder, std::uint32_t level, Bill& bill) {
  constexpr int kMoney = 1;   // item_type
  const auto prices = GetPropertyList<std::int32_t>(ladder, "Consume");
  // Levels count from 1 and the list from 0: the price of the first leap stands at index 0.
  const auto price = FindMetaData<StdZoomConsume>(prices.at(level - 1));
  const auto kinds = GetPropertyList<std::int32_t>(price, "itemid"),
             counts = GetPropertyList<std::int32_t>(price, "num");
  // A kind of 0 or less ends the list. Amounts are added to what the bill already holds, which
  // lets UndoAll sum several leaps on one bill.
  for (std::size_t i = 0; i < kinds.size() && kinds[i] > 0; ++i) {
    const auto item = FindMetaData<StdItem_Stuff>(kinds[i]);
    // For money the bill needs the currency, which the item holds in its parameter, and not the
    // item's own number.
    const bool isMoney = item && item->item_type == kMoney;
    (isMoney ? bill.money[std::uint32_t(item->item_to_xxx_param1)] : bill.items[std::uint32_t(kinds[i])]) +=
        std::uint32_t(counts[i]);
  }
}

constexpr int kGain = 1600;   // of power, by each leap
static void Leap(Room& room, const TCM_ZOOM_WARSHIP& ask) {
  const auto ship = WarshipOf(room, ask.StdWarshipID);
  const auto ladder = FindMetaData<StdZoom>(int(ask.StdWarshipID));
  if (!ship || ship->Rank == 0 || !ladder || int(ship->ZoomLv) >= ladder->LevelMax)
    return RefuseShip(room, PROTO_ERROR::eError_Warship_RankMax);
  Bill price;
  // The price is that of the level to be reached, so it is looked up before the level rises.
  AddPrice(*ladder, ship->ZoomLv + 1, price);
  if (!PayBill(room, price, RefuseShip)) return;
  ++ship->ZoomLv;
  RaisePower(room, ask.StdWarshipID, EFIGHT_CAPACITY_Warship, kGain, true);
  room.Send(SM_ZOOM_WARSHIP, {.StdWarshipID = ask.StdWarshipID, .ZoomLv = ship->ZoomLv});
}

static bool UndoAll(Room& room, TWarshipData& ship) {   // false: she can't, or has made none
  const auto ladder = FindMetaData<StdZoom>(int(ship.StdWarshipID));
  const auto rate = FindMetaData<StdGlobalVariables>(Variable::LeapRefund);
  if (!ladder || !rate || ladder->Allow <= 0 || ship.ZoomLv == 0) return false;
  const auto returned = [&](std::uint32_t count) {
    // Rounds up: at a rate of 80, 7 paid give (560 + 99) / 100 = 6 back. The product is taken in
    // 64 bits so that large amounts do not overflow.
    return std::uint32_t((std::uint64_t(count) * std::uint64_t(rate->type_int) + 99) / 100);
  };
  Bill paid;
  // The leaps are summed before anything is returned, so rounding happens once for each kind and
  // not once for each leap.
  for (std::uint32_t level = 1; level <= ship.ZoomLv; ++level) AddPrice(*ladder, level, paid);
  for (const auto& [kind, count] : paid.items) Give(room, kind, returned(count));
  for (const auto& [currency, count] : paid.money) Earn(room, currency, returned(count));
  // Needs the level as it was, so it stands before the reset: 3 leaps take away 4800. The signed
  // 64-bit factor keeps the product negative although ZoomLv is unsigned.
  RaisePower(room, ship.StdWarshipID, EFIGHT_CAPACITY_Warship, -std::int64_t(kGain) * ship.ZoomLv);
  ship.ZoomLv = 0;
  room.Send(SM_ZOOM_WARSHIP_RESET, {.StdWarshipID = ship.StdWarshipID, .ZoomLv = 0});
  return true;
}
static void Undo(Room& room, const TCM_ZOOM_WARSHIP_RESET& ask) {
  const auto ship = WarshipOf(room, ask.StdWarshipID);
  // A ship that is not his and one with nothing to undo get the same refusal.
  if (!ship || !UndoAll(room, *ship)) RefuseShip(room, PROTO_ERROR::eError_ItemStuffLack);
}

const Answers kLeaps{{CM_ZOOM_WARSHIP, Leap}, {CM_ZOOM_WARSHIP_RESET, Undo}};
}
// Opens the same undoing to other topics. The result is dropped, as a ship without leaps is simply
// left alone.
void standin::UndoLeaps(Room& room, PROTO_WARSHIP::TWarshipData& ship) { leaps::UndoAll(room, ship); }
