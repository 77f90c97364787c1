// What captains do over a report: complain, give flowers, throw eggs, and open a crate of supplies that they found.
#include "data/tables/meta_data.h"
#include "data/tables/variable_ids.h"
#include "messages/PROTO_BATTLE_SUPPLIES.h"
#include "messages/PROTO_MATCH.h"
#include "messages/PROTO_STAMINA.h"
#include "messages/PROTO_TIPOFF.h"
#include "tables/StdGlobalVariables.h"
#include "tools/standin/servers/topics/matches/reports.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/purse.h"
using namespace PROTO_BATTLE_SUPPLIES;
using namespace PROTO_TIPOFF;

namespace standin {
// Nothing is kept: the complaint goes back to its sender as the answer, and one about himself is
// refused.
static void Complain(Room& room, const TCM_ROOM_TIP_OFF& ask) {
  if (ask.roleID == room.role)
    return room.Send(SM_ROOM_TIP_ERROR, {.Error = PROTO_ERROR::eError_Report_TarRoleNotExist});
  room.Send(SM_ROOM_TIP_OFF, ask);
}

static void GiveReward(Room& room, const TCM_ROOM_TIP_GIVE_REWARD& ask) {
  // The rules name the two items that may be given, and the client's ItemID must be one of them.
  const auto isIt = [&](int gift) { return GetMetaData<StdGlobalVariables>(gift)->type_int == int(ask.ItemID); };
  if (!isIt(Variable::FlowerItem) && !isIt(Variable::EggItem))
    return Refuse(room, PROTO_ERROR::eError_ItemPack_CannotUse);
  // Paid before anybody hears of it: when the items can't be taken, no news goes out.
  if (!Take(room, ItemOfKind(room, ask.ItemID), ask.ItemCnt)) return;
  const TSM_ROOM_TIP_GIVE_REWARD news{.RoleID = room.role,
                                      .TargetID = ask.TargetID,
                                      .GiveType = ask.GiveType,
                                      .ItemID = ask.ItemID,
                                      .ItemCnt = ask.ItemCnt};
  room.Send(SM_ROOM_TIP_GIVE_REWARD, news);
  // The giver has heard by now in any case; the target hears only if he is among the roles.
  if (room.roles().Contains(ToText(ask.TargetID))) room.To(ask.TargetID).Send(SM_ROOM_TIP_GIVE_REWARD, news);
}

// Crates: some a day, for fuel

constexpr std::uint32_t kCrates = 3, kFuel = 10;

const NumberName kCratesOpened{"crates opened"};
void OfferCrate(Room& room) {
  const auto opened = std::uint32_t(room.Number(kCratesOpened));
  if (opened < kCrates) room.Send(SM_SUPPLIES_INFO, {.max_count = kCrates, .use_count = opened, .cost_fule = kFuel});
}
static void OpenCrate(Room& room) {
  constexpr std::uint32_t kSupplies = 1202001, kQualities = 3, kTargetShell = 40319, kShells = 2;
  auto& opened = room.Number(kCratesOpened);
  auto& fuel = room.Kept(PROTO_STAMINA::SM_STAMINA);
  // This sends nothing, as OfferCrate has the same limit.
  if (opened >= kCrates) return OfferCrate(room);
  // Both checks come before anything changes. With 25 fuel, two crates leave 5 and the third is
  // refused.
  if (fuel.Value < kFuel)
    return room.Send(PROTO_BATTLE_SUPPLIES::SM_ERROR, {.Error = PROTO_ERROR::eError_Stamina_Lack});
  // fuel is the kept message itself, so the change stays, and the same message tells the client.
  fuel.Value -= kFuel;
  room.Send(PROTO_STAMINA::SM_STAMINA, fuel);
  room.Send(SM_UPDATE_SUPPLIES_COUNT, {.use_count = std::uint32_t(++opened)});
  // Lives to the end of the function, so both gifts and the deed fall within it.
  const Together panel(room);
  // One of 1202001 to 1202003, as the remainder is 0 to 2.
  Give(room, kSupplies + std::uint32_t(gChance() % kQualities), 1);
  Give(room, kTargetShell, kShells);
  Did(room, Goal::SUPPLIES);
}
static void FindNewCrates(Room& room) { room.Number(kCratesOpened) = 0; }

// GiveReward goes by the ids in the rules while these are written here, so the two must agree for
// the gifts to be of use.
static void PackGifts(Room& room) {
  constexpr std::uint32_t kFlower = 1203015, kEgg = 1203016, kFew = 10;
  Give(room, kFlower, kFew);
  Give(room, kEgg, kFew);
}

static void LeaveReport(Room&) {}   // clients say so: there is nothing to answer

const Answers kAfterBattle{{CM_ROOM_TIP_OFF, Complain},
                           {CM_ROOM_TIP_GIVE_REWARD, GiveReward},
                           {CM_ROOM_TIP_LEVEL_REPORT, LeaveReport},
                           {CM_ASK_BUY_SUPPLIES, OpenCrate}};
const Events kNewCrates{{EachMorning, FindNewCrates}, {FirstLogin, PackGifts}};
}
