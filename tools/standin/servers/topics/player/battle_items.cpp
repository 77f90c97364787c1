// What he takes into battles: he may sell it, choose what comes along, and have it bought again when it runs short.
#include "messages/PROTO_ARENA_ITEM.h"
#include "tables/StdArenaItem.h"
#include "tables/StdItem_Stuff.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::battle_items {
using namespace PROTO_ARENA_ITEM;

static Ref<TArenaItem> BattleItem(Room& room, std::uint32_t id) {
  for (const auto& item : room.Kept(SM_ARENA_ITEM_LIST).ArenaItems)
    if (item->ID == id) return item;
  return nullptr;
}
static void RefuseItem(Room& room) { room.Send(SM_ARENA_ITEM_ERROR, {.ErrorID = PROTO_ERROR::eError_ItemStuffLack}); }

static void Sell(Room& room, const TCM_ARENA_ITEM_SELL& ask) {
  const auto item = BattleItem(room, ask.ArenaItemID);
  const auto row = GetMetaData<StdArenaItem>(int(ask.ArenaItemID), false);
  const auto stuff = row ? GetMetaData<StdItem_Stuff>(row->item_id, false) : Row<StdItem_Stuff>();
  if (!item || !stuff || !stuff->can_sell || ask.Count == 0 || ask.Count > item->Num) return RefuseItem(room);
  item->Num -= ask.Count;
  room.Send(SM_ARENA_ITEM_UPDATE, {.ArenaItems = {item}});
  Earn(room, std::uint32_t(stuff->currency_type), std::uint32_t(stuff->price) * ask.Count);
}
static void Replenish(Room& room, const TCM_ARENA_ITEM_AUTO_BUY& ask) {
  const auto item = BattleItem(room, ask.ArenaItemID);
  if (!item) return RefuseItem(room);
  item->AutoBuyNum = ask.AutoBuyNum;
  room.Send(SM_ARENA_ITEM_UPDATE, {.ArenaItems = {item}});
}
static void Choose(Room& room, const TCM_ARENA_ITEM_MODE& ask) {
  auto& modes = room.Kept(SM_ARENA_ITEM_MODE_LIST).ArenaItemModes;
  std::erase_if(modes, [&](auto& mode) { return mode->Mode == ask.ArenaItemMode->Mode; });
  modes.push_back(ask.ArenaItemMode);
  room.Send(SM_ARENA_ITEM_MODE_UPDATE, {.ArenaItemModes = {ask.ArenaItemMode}});
}
static void Tell(Room& room) { room.Tell(SM_ARENA_ITEM_LIST); }

const Answers kBattleItems{{CM_ARENA_ITEM_LIST, Tell},
                           {CM_ARENA_ITEM_MODE, Choose},
                           {CM_ARENA_ITEM_AUTO_BUY, Replenish},
                           {CM_ARENA_ITEM_SELL, Sell}};
}
