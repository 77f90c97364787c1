// The fleet's wheel: each member has some draws a day, and boxes take turns.
#include "data/global/records.h"
#include "messages/PROTO_SHOP.h"
#include "tables/StdItem_Stuff.h"
#include "tools/standin/servers/topics/guild/fleets.h"
#include "tools/standin/servers/topics/player/boosts.h"
#include "tools/standin/servers/topics/player/boxes.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/clock.h"
#include "tools/standin/servers/world/lists.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/told_again.h"
using namespace PROTO_CLIENT_FLEET;
using namespace PROTO_SHOP;

namespace standin {
// Gives out one prize per draw from a box that the whole fleet shares, while each member's draws
// are counted apart. The box follows from a counter in the fleet's room; the number of draws and
// the time of the last one lie in the member's own. A draw first picks its prize, then moves both
// counters, and then tells the fleet which box is next.
constexpr int kDrawsADay = 5;

const NumberName kBoxOfWheel{"box of the wheel"};
static ServerRow BoxOf(Room& fleet) {   // goods of the fleet's shop
  constexpr std::uint32_t kShop = 10;
  const auto boxes =
      Where(ServerList("shops/server/goods"), [](const ServerRow& row) { return row.Number("ShopID") == kShop; });
  // The counter counts draws, not boxes: 0 to 2 give index 0, 3 to 5 give index 1.
  return InTurn(boxes, std::size_t(fleet.Number(kBoxOfWheel)) / 3);   // three draws from each
}
static TSM_UPDATE_DRAW_ITEM BoxNow(Room& fleet) { return {.draw_item = BoxOf(fleet).Number("ShopItemID")}; }

const NumberName kWheelDraws{"draws on the wheel"}, kLastDraw{"last draw on the wheel"};
static std::int64_t& DrawsToday(Room& room) {
  std::int64_t& draws = room.Number(kWheelDraws);
  // Yesterday's count is cleared when somebody next asks for it, so no morning event is needed.
  if (MorningsBetween(room.Number(kLastDraw), room.time())) draws = 0;
  return draws;
}
std::uint32_t FleetDrawsLeft(Room& room) {
  return IsInFleet(room) ? std::uint32_t(std::max<std::int64_t>(kDrawsADay - DrawsToday(room), 0)) : 0;
}
static TFleetItem PrizeFor(Room& fleet) {   // who is lucky draws from the best things alone
  auto prizes = ContentsOf(BoxOf(fleet).Number("ItemStdID"));
  const auto quality = [](const TFleetItem& prize) {
    const auto item = FindMetaData<StdItem_Stuff>(int(prize.ItemID));
    return item ? item->item_quality : 0;
  };
  // With a boost of 20, the remainders 0 to 19 are lucky.
  if (gChance() % 100 < PercentOf(fleet, Boost::Luck)) {
    const int best = quality(*std::ranges::max_element(prizes, {}, quality));
    // Equals stay: of qualities 3, 5 and 5, both fives remain.
    std::erase_if(prizes, [&](const auto& prize) { return quality(prize) < best; });
  }
  return Drawn(prizes);
}
bool DrawForFleet(Room& room, std::uint32_t shop) {
  if (!FleetDrawsLeft(room)) return false;
  Room fleet = FleetOf(room);
  // Picked before the counter moves, or each third draw would come from the next box.
  const TFleetItem prize = PrizeFor(fleet);
  ++DrawsToday(room);
  ++fleet.Number(kBoxOfWheel);
  // Without this, the next call would again see a morning in between and reset the count.
  room.Number(kLastDraw) = room.time();
  room.Send(SM_SHOP_LOTTERY, {.shop_id = shop, .lottery = {TLottery{prize.ItemID, prize.ItemCount, 0}}});
  Give(room, prize.ItemID, prize.ItemCount);
  NameAfterShow(room);
  TellFleet(fleet, SM_UPDATE_DRAW_ITEM, BoxNow(fleet));
  NoteOfToday(fleet, *MemberOf(fleet, room.role), EDynamicType_Draw, prize.ItemID, prize.ItemCount);
  return true;
}
void TellWheel(Room& room) {
  if (!IsInFleet(room)) return;
  Room fleet = FleetOf(room);
  room.Send(SM_UPDATE_DRAW_ITEM, BoxNow(fleet));
}
}
