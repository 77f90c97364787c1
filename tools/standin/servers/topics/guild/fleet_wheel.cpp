// The fleet's wheel: each member has some draws a day, and boxes take turns.
#include "data/tables/queries.h"
#include "messages/PROTO_SHOP.h"
#include "tables/StdFleetSupplies.h"
#include "tools/standin/servers/topics/guild/fleets.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/lists.h"
#include "tools/standin/servers/world/purse.h"
using namespace PROTO_CLIENT_FLEET;
using namespace PROTO_SHOP;

namespace standin {
constexpr int kDrawsADay = 5;

// What is in a box: more than the wheel has room for.
static List<TFleetItem> PrizesIn(std::uint32_t) {
  List<TFleetItem> prizes{{.ItemID = kFuelItem, .ItemCount = 10}};
  for (const auto& supply : EveryRow<StdFleetSupplies>())
    prizes.push_back({.ItemID = std::uint32_t(supply->ItemID), .ItemCount = std::uint32_t(supply->DistributionNum)});
  return prizes;
}
static void TellPrizes(Room& room, const TCM_SHOP_GET_ALLITEM& ask) {
  const auto prizes = PrizesIn(ask.ItemID);
  room.Send(SM_SHOP_ALLITEM, {.ItemID = ask.ItemID, .Items = {prizes.begin(), prizes.end()}});
}

static List<std::uint32_t> Boxes() {   // as the shop lists them
  List<std::uint32_t> boxes;
  for (const ServerRow& row : ServerList("shops/server/goods"))
    if (row.Number("ShopID") == 10) boxes.push_back(row.Number("ShopItemID"));
  return boxes;
}
const NumberName kBoxOfWheel{"box of the wheel"};
static void TellBox(Room& room, Room& fleet) {
  const auto boxes = Boxes();
  const auto turn = std::size_t(fleet.Number(kBoxOfWheel)) / 3;   // three draws from each
  if (!boxes.empty()) room.Send(SM_UPDATE_DRAW_ITEM, {.draw_item = InTurn(boxes, turn)});
}

const NumberName kWheelDraws{"draws on the wheel"};
std::uint32_t FleetDrawsLeft(Room& room) {
  return IsInFleet(room) ? std::uint32_t(std::max<std::int64_t>(kDrawsADay - room.Number(kWheelDraws), 0)) : 0;
}
bool DrawForFleet(Room& room, std::uint32_t shop) {
  if (!FleetDrawsLeft(room)) return false;
  Room fleet = FleetOf(room);
  ++room.Number(kWheelDraws), ++fleet.Number(kBoxOfWheel);
  const auto prizes = PrizesIn(0);
  const TFleetItem prize = Drawn(prizes);
  room.Send(SM_SHOP_LOTTERY, {.shop_id = shop, .lottery = {TLottery{prize.ItemID, prize.ItemCount, 0}}});
  Give(room, prize.ItemID, prize.ItemCount);
  TellBox(room, fleet);
  NoteOfToday(fleet, *MemberOf(fleet, room.role), EDynamicType_Draw, prize.ItemID, prize.ItemCount);
  return true;
}
static void TellWheel(Room& room) {
  if (!IsInFleet(room)) return;
  Room fleet = FleetOf(room);
  TellBox(room, fleet);
}
static void NewDraws(Room& room) { room.Number(kWheelDraws) = 0; }

const Answer kWheel{CM_SHOP_GET_ALLITEM, TellPrizes};
const Events kWheelDays{{EachLogin, TellWheel}, {EachMorning, NewDraws}};
}
