// Ships, weapons and materials, as rare as the rules' previews promise them; ten draws always hold a weapon.
#include "tools/standin/servers/captain/draws.h"

#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_SHOP.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdPreviewItem.h"
#include "tools/standin/servers/captain/chance.h"
#include "tools/standin/servers/captain/purse.h"
using namespace PROTO_SHOP;

namespace standin {
// Type 3 draws its ships from group 13 and its weapons from group 23.
enum Group { Ships = 10, Weapons = 20 };   // + type of ship: previewID of StdPreviewItem

// `limit` must not be 0; OneOf tests for an empty list before it asks.
static std::uint32_t Below(std::uint32_t limit) { return std::uint32_t(gChance() % limit); }
// Every row of the group is equally likely. 0 means that the group has none.
static std::uint32_t OneOf(int group) {
  List<int> kinds;
  for (const auto [id, row] : GetMetaDataMap<StdPreviewItem>())
    if (row->previewID == group) kinds.push_back(row->itemID);
  return kinds.empty() ? 0 : std::uint32_t(kinds[Below(std::uint32_t(kinds.size()))]);
}
static TLottery Material() {
  constexpr std::uint32_t kFirst = 1201011, kKinds = 12, kStep = 10, kQualities = 3;   // hull plates and on
  // The last of these is 1201011 + 11 * 10 + 2 = 1201123. From 5 to 20 pieces come at once.
  return {.item_id = kFirst + Below(kKinds) * kStep + Below(kQualities), .item_count = 5 + Below(16), .item_type = 1};
}
static TLottery Prize(int shipType) {
  const std::uint32_t luck = Below(100);   // per cent
  // 0 to 2 is a ship, 3 to 19 a weapon, the rest material: 3, 17 and 80 per cent. An empty group
  // yields material as well.
  const std::uint32_t kind = luck < 3 ? OneOf(Ships + shipType) : luck < 20 ? OneOf(Weapons + shipType) : 0;
  return kind ? TLottery{.item_id = kind, .item_count = 1, .item_type = 1} : Material();
}

List<Ref<TLottery>> DrawPrizes(Room& room, std::uint32_t kind, std::uint32_t times) {
  constexpr std::uint32_t kTen = 10, kCrate = 1202003;
  const auto draw = GetMetaData<StdItem_Stuff>(int(kind));
  const int shipType = draw ? draw->warship_type : 1;
  List<Ref<TLottery>> prizes;
  for (std::uint32_t i = 0; i < times; ++i) prizes.push_back(Prize(shipType));
  // Only for ten at once: a weapon replaces one draw picked by chance, whatever it held. If there
  // is no weapon of that type, all stay.
  if (const std::uint32_t sure = times == kTen ? OneOf(Weapons + shipType) : 0)
    *prizes[Below(times)] = {.item_id = sure, .item_count = 1, .item_type = 1};
  // Added after the exchange above, so the sure weapon can't replace it.
  prizes.push_back(TLottery{.item_id = kCrate, .item_count = times});   // type 0: what every draw brings
  room.Send(PROTO_ITEM::SM_ITEM_SHOW, {.is_start = true, .type = PROTO_ITEM::EShowType_NULL});   // his cards show them
  for (const auto& prize : prizes) Give(room, prize->item_id, prize->item_count);
  room.Send(PROTO_ITEM::SM_ITEM_SHOW, {.is_start = false, .type = PROTO_ITEM::EShowType_NULL});
  return prizes;
}
}
