// What he takes into battles: he may sell it, choose what comes along, and have it bought again when it runs short.
#include "core/lookups/match_modes.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ARENA_ITEM.h"
#include "tables/StdArenaItem.h"
#include "tables/StdArenaItemControl.h"
#include "tables/StdArenaItemMode.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdWarship.h"
#include "tools/standin/servers/topics/matches/aboard.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::battle_items {
using namespace PROTO_ARENA_ITEM;

// Null if he has no entry for the item. The callers change counts through what this returns, and
// so they change the kept list.
static Ref<TArenaItem> BattleItem(Room& room, std::uint32_t id) {
  for (const auto& item : room.Kept(SM_ARENA_ITEM_LIST).ArenaItems)
    if (item->ID == id) return item;
  return nullptr;
}
static void RefuseItem(Room& room) { room.Send(SM_ARENA_ITEM_ERROR, {.ErrorID = PROTO_ERROR::eError_ItemStuffLack}); }

static void Sell(Room& room, const TCM_ARENA_ITEM_SELL& ask) {
  const auto item = BattleItem(room, ask.ArenaItemID);
  const auto row = FindMetaData<StdArenaItem>(int(ask.ArenaItemID));
  const auto stuff = row ? FindMetaData<StdItem_Stuff>(row->item_id) : Row<StdItem_Stuff>();
  // An amount of 0 is refused, and so is more than the entry holds, which keeps the subtraction
  // below from wrapping. What lies in his storage can't be sold here.
  if (!item || !stuff || !stuff->can_sell || ask.Count == 0 || ask.Count > item->Num) return RefuseItem(room);
  TellCost();
  item->Num -= ask.Count;
  room.Send(SM_ARENA_ITEM_UPDATE, {.ArenaItems = {item}});
  Earn(room, std::uint32_t(stuff->currency_type), Times(std::uint32_t(stuff->price), ask.Count));
}
// Notes the number and sends the item back. Nothing is bought here.
static void Replenish(Room& room, const TCM_ARENA_ITEM_AUTO_BUY& ask) {
  const auto item = BattleItem(room, ask.ArenaItemID);
  if (!item) return RefuseItem(room);
  item->AutoBuyNum = ask.AutoBuyNum;
  room.Send(SM_ARENA_ITEM_UPDATE, {.ArenaItems = {item}});
}
// There is one choice for each mode, so the old one goes before the new one is added. AddItems
// would otherwise take both along.
static void Choose(Room& room, const TCM_ARENA_ITEM_MODE& ask) {
  if (!ask.ArenaItemMode) return RefuseItem(room);
  auto& modes = room.Kept(SM_ARENA_ITEM_MODE_LIST).ArenaItemModes;
  std::erase_if(modes, [&](auto& mode) { return mode->Mode == ask.ArenaItemMode->Mode; });
  modes.push_back(ask.ArenaItemMode);
  room.Send(SM_ARENA_ITEM_MODE_UPDATE, {.ArenaItemModes = {ask.ArenaItemMode}});
}
static void Tell(Room& room) { room.Tell(SM_ARENA_ITEM_LIST); }

static void TakeItem(Room& room, std::uint32_t skill) {   // that he has used
  const auto row = FirstRow(&StdArenaItem::skill_buffid, int(skill));
  const auto item = row ? BattleItem(room, std::uint32_t(row->id)) : nullptr;
  // The entry's own count is used up first. The storage is drawn on when there is no entry or it
  // stands at 0.
  const bool isFromStorage = !item || !item->Num;   // where those go that he buys
  if (isFromStorage && row) TakeAll(room, {{std::uint32_t(row->item_id), 1}});
  if (!item) return;
  constexpr std::uint32_t kUsedUp = 1;
  if (!isFromStorage) --item->Num;
  // Sent even if the item came from his storage and Num is unchanged, so that his client hears of
  // its use.
  room.Send(SM_ARENA_ITEM_UPDATE, {.ArenaItems = {item}, .Reason = kUsedUp});
}

const Answers kBattleItems{{CM_ARENA_ITEM_LIST, Tell},
                           {CM_ARENA_ITEM_MODE, Choose},
                           {CM_ARENA_ITEM_AUTO_BUY, Replenish},
                           {CM_ARENA_ITEM_SELL, Sell}};

// At sea: one of each kind that he chose for this kind of match, as many as he has and may take

static std::uint32_t Stock(Room& room, std::uint32_t id) {
  const auto item = BattleItem(room, id);
  return (item ? item->Num : 0) + HeldOf(room, std::uint32_t(GetMetaData<StdArenaItem>(int(id))->item_id));
}
// Modes up to emMatchMode_Athletics have a choice each, and those above share one under 999.
static std::uint32_t GroupOf(int match) {   // under which his choice is kept
  constexpr std::uint32_t kAllOthers = 999;
  return match <= emMatchMode_Athletics ? std::uint32_t(match) : kAllOthers;
}
// Reads pairs of columns, type1 with num1, type2 with num2 and so on, until a type of -1. A kind
// that is listed with 0 is forbidden, while one that isn't listed gives no answer. MostOf depends
// on this difference.
template <class Table>
static std::optional<int> LimitOf(const Row<Table>& row, int kind) {   // none: it says nothing of that kind
  for (int n = 1, listed; row && (listed = NumberedColumn(row, "type", n)) != -1; ++n)
    if (listed == kind) return NumberedColumn(row, "num", n);
  return std::nullopt;
}
// A kind that the ship doesn't list can't come aboard. The mode may lower her limit but not raise
// it: if she carries 3, a mode that says 2 leaves 2, one that says 5 leaves 3, and one that is
// silent about the kind leaves 3 as well.
static std::uint32_t MostOf(const StdWarship& ship, int match, int kind) {
  const auto mode = FirstRow<StdArenaItemMode>(
      [&](const StdArenaItemMode& row) { return row.match_mode == match && row.match_default == 1; });
  const int carries = LimitOf(FindMetaData<StdArenaItemControl>(ship.Ship_consum), kind).value_or(0);
  return std::uint32_t(std::min(carries, LimitOf(mode, kind).value_or(carries)));
}

static void AddItems(Boarding& boarding) {
  constexpr int kMost = 5;
  // The war goes by the choice and the limits of a normal match.
  const int match = boarding.match == kWarMatch ? int(emMatchMode_Normal) : boarding.match;
  int taken = 0;
  for (const auto& mode : List<Ref<TArenaItemMode>>(boarding.room.Kept(SM_ARENA_ITEM_MODE_LIST).ArenaItemModes))
    for (const std::uint32_t id : mode->ArenaItemID) {
      const auto row = FindMetaData<StdArenaItem>(int(id));
      if (mode->Mode != GroupOf(match) || !row) continue;
      const std::uint32_t count = std::min(Stock(boarding.room, id), MostOf(boarding.ship, match, row->item_type));
      // `taken` goes up just for items that he really brings, so those he has run out of take no
      // place from others. From the sixth on they stay ashore.
      if (count && ++taken <= kMost)
        boarding.captain.skills.push_back({.id = std::uint32_t(row->skill_buffid), .left = count});
    }
  // This runs later, when a skill is used in the battle, so it holds a Room of its own instead of
  // referring to `boarding`.
  boarding.captain.takeItem = [home = boarding.room](std::uint32_t skill) mutable {
    Room room = home.isThere() ? home : home.To(home.role);   // his client may have been started again
    TakeItem(room, skill);
  };
}
const Aboard kItemsAboard{AddItems};
}
