// Ships, weapons and materials, as rare as the rules' previews promise them; ten draws always hold a weapon, and every
// tenth time a rare one.
#include "tools/standin/servers/topics/shops/draws.h"

#include "data/tables/variable_ids.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_SHOP.h"
#include "tables/StdGlobalVariables.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdPreviewItem.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/lists.h"
#include "tools/standin/servers/world/purse.h"
using namespace PROTO_SHOP;

namespace standin {
enum Group { Ships = 10, Weapons = 20, Crews = 40 };   // + type of ship: previewID of StdPreviewItem

constexpr int kFirstRoute = 4167, kRouteLength = 6;   // ids of the chosen draws, by type of ship

static std::uint32_t Below(std::uint32_t limit) { return std::uint32_t(gChance() % limit); }
static bool IsRare(int item) {
  constexpr int kRare = 5;   // stars
  return GetMetaData<StdItem_Stuff>(item)->warshiporweapon_star >= kRare;
}
static std::uint32_t OneOf(int group, bool isRare = false) {
  List<int> kinds;
  for (const auto [id, row] : GetMetaDataMap<StdPreviewItem>())
    if (row->previewID == group && (!isRare || IsRare(row->itemID))) kinds.push_back(row->itemID);
  return kinds.empty() ? 0 : std::uint32_t(kinds[Below(std::uint32_t(kinds.size()))]);
}
static TLottery Material() {
  constexpr std::uint32_t kFirst = 1201011, kKinds = 12, kStep = 10, kQualities = 3;   // hull plates and on
  return {.item_id = kFirst + Below(kKinds) * kStep + Below(kQualities), .item_count = 5 + Below(16), .item_type = 1};
}
static TLottery PrizeFor(int shipType) {
  const ServerRow& chances = ServerList("shops/server/supply_chances")[0];   // per cent
  const std::uint32_t luck = Below(100), ships = chances.Number("ships"), weapons = chances.Number("weapons");
  const std::uint32_t kind = luck < ships             ? OneOf(Ships + shipType)
                             : luck < ships + weapons ? OneOf(Weapons + shipType)
                                                      : 0;
  return kind ? TLottery{.item_id = kind, .item_count = 1, .item_type = 1} : Material();
}

static int ChosenGroup(const StdItem_Stuff& draw) {           // 0: it gives whatever comes
  constexpr int kChosen = 2;                                  // item_to_xxx_param4
  static constexpr int kGroups[] = {Ships, Weapons, Crews};   // a route's draws follow one another
  return draw.item_to_xxx_param4 == kChosen ? kGroups[(draw.id - kFirstRoute) % kRouteLength / 2] : 0;
}
// The armoury's draw is for no type of ship: it gives one of the things that its page shows.
static TLottery FromArmoury() {
  const List<std::string> kinds =
      Split(ToText(GetMetaData<StdGlobalVariables>(Variable::ArmouryPrizes)->type_string), "|");
  return {.item_id = std::uint32_t(ParseOrZero(kinds[Below(std::uint32_t(kinds.size()))])),
          .item_count = 1,
          .item_type = 1};
}
static bool BringsRareWeapon(std::uint32_t before) {   // as the shop's page counts down to it
  return (before + 1) %
             std::uint32_t(std::max(GetMetaData<StdGlobalVariables>(Variable::DrawsForGuarantee)->type_int, 1)) ==
         0;
}
static List<Ref<TLottery>> PrizesOf(const Row<StdItem_Stuff>& draw, std::uint32_t times, std::uint32_t before) {
  constexpr std::uint32_t kTen = 10, kCrate = 1202003;
  const int shipType = draw ? draw->warship_type : 1;
  if (!shipType) return {FromArmoury()};
  List<Ref<TLottery>> prizes;
  const int chosen = draw ? ChosenGroup(*draw) : 0;
  for (std::uint32_t i = 0; i < times; ++i)
    prizes.push_back(chosen ? TLottery{.item_id = OneOf(chosen + shipType), .item_count = 1, .item_type = 1}
                            : PrizeFor(shipType));
  if (const std::uint32_t sure = times == kTen ? OneOf(Weapons + shipType, BringsRareWeapon(before)) : 0)
    *prizes[Below(times)] = {.item_id = sure, .item_count = 1, .item_type = 1};
  prizes.push_back(TLottery{.item_id = kCrate, .item_count = times});   // type 0: what every draw brings
  return prizes;
}
List<Ref<TLottery>> DrawPrizes(Room& room, std::uint32_t kind, std::uint32_t times, std::uint32_t before) {
  const List<Ref<TLottery>> prizes = PrizesOf(GetMetaData<StdItem_Stuff>(int(kind)), times, before);
  room.Send(PROTO_ITEM::SM_ITEM_SHOW, {.is_start = true, .type = PROTO_ITEM::EShowType_NULL});   // his cards show them
  for (const auto& prize : prizes) Give(room, prize->item_id, prize->item_count);
  room.Send(PROTO_ITEM::SM_ITEM_SHOW, {.is_start = false, .type = PROTO_ITEM::EShowType_NULL});
  return prizes;
}
}
