// Special ammunition for the slots of great weapons. What is loaded has left the store.
#include "data/global/records.h"
#include "messages/PROTO_CANNONBALL.h"
#include "messages/PROTO_WEAPON.h"
#include "tables/StdCannonBall.h"
#include "tables/StdItem_Stuff.h"
#include "tools/standin/servers/topics/ships/ships.h"
#include "tools/standin/servers/world/purse.h"
using namespace PROTO_CANNONBALL;
using namespace PROTO_WEAPON;

namespace standin {
// Moves special ammunition between a captain's store and the slots of his weapons, and converts
// one kind into another for a price. The store is the kept list of balls, and its counts change
// through one function that also tells the client whether a kind was added, changed or used up. A
// kind whose count falls to zero leaves the list, so finding a kind there means that at least one
// is left. Loading and conversion check the store before they take from it.
static Ref<TCannonBallData> BallsOf(Room& room, std::uint32_t ball) {
  for (const auto& held : room.Kept(SM_CANNONBALL_LIST).CannonBalls)
    if (held->CannonBallStdID == ball) return held;
  return nullptr;
}
// A kind not held yet must come with a positive change, since the number is stored unsigned;
// callers that take balls make sure first that the kind is there.
static void Change(Room& room, std::uint32_t ball, int change, bool isLoaded = false) {
  auto& balls = room.Kept(SM_CANNONBALL_LIST).CannonBalls;
  const auto held = BallsOf(room, ball);
  if (!held) {
    balls.push_back(TCannonBallData{.CannonBallStdID = ball, .CannonBallNum = std::uint32_t(change)});
    return room.Send(SM_CANNONBALL_APPEND, {.CannonBalls = {balls.back()}, .IsEquipCannonball = isLoaded});
  }
  // A negative change works through unsigned wrap-around: 5 with a change of -1 becomes 4. Taking
  // more than is held would wrap to a huge number, so the caller must check the count.
  held->CannonBallNum += std::uint32_t(change);
  if (held->CannonBallNum > 0)
    return room.Send(SM_CANNONBALL_CHANGENUM, {.CannonBalls = held, .IsEquipCannonball = isLoaded});
  std::erase(balls, held);
  room.Send(SM_CANNONBALL_DELETE, {.CannonBallid = ball, .IsEquipCannonball = isLoaded});
}
static void RefuseBalls(Room& room, std::uint32_t error) { room.Send(SM_CANNONBALL_ERROR, {.error = error}); }

static void Swap(Room& room, TWeaponData& weapon, std::uint32_t slot, std::uint32_t ball) {
  const auto before = FindBy(weapon.InstalledCannonBalls, &TInstalledCannonBall::EquipSlot, slot);
  // The old ball goes back to the store before the new one leaves it. Replacing kind 7 with the
  // last ball of kind 9 adds one 7 and deletes 9 from the list.
  if (before) {
    std::erase(weapon.InstalledCannonBalls, before);
    Change(room, before->CannonBallStdID, 1, true);
  }
  // Ball 0 stands for an empty slot: the old ball is back in the store and nothing follows it.
  if (!ball) return;
  weapon.InstalledCannonBalls.push_back(TInstalledCannonBall{.CannonBallStdID = ball, .EquipSlot = slot});
  Change(room, ball, -1, true);
}
void Load(Room& room, std::uint32_t weaponId, std::uint32_t slot, std::uint32_t ball) {
  const auto weapon = WeaponOf(room, weaponId);
  if (!weapon) return;
  const auto loaded = FindBy(weapon->InstalledCannonBalls, &TInstalledCannonBall::EquipSlot, slot);
  // If the slot already holds this ball, the store stays as it is, yet the client still gets its
  // answer.
  if ((loaded ? loaded->CannonBallStdID : 0) != ball) {
    // Must come before Swap, so that a refusal leaves the loaded ball in its slot.
    if (ball && !BallsOf(room, ball)) return RefuseBalls(room, PROTO_ERROR::eError_ItemStuffLack);
    Swap(room, *weapon, slot, ball);
  }
  room.Send(SM_WEAPON_CHANGE_CANNONBALL, {.WeaponID = weaponId, .EquipSlot = slot, .CannonBallStdID = ball});
}
static void Load(Room& room, const TCM_WEAPON_CHANGE_CANNONBALL& ask) {
  Load(room, ask.WeaponID, ask.EquipSlot, ask.CannonBallStdID);
}
static void Unload(Room& room, const TCM_WEAPON_CHANGE_DOWN& ask) { Load(room, ask.WeaponID, ask.EquipSlot, 0); }
void Unload(Room& room, const TWeaponData& weapon) {
  // The weapon's own list isn't emptied, so calling this twice for the same weapon would return
  // its balls twice.
  for (const auto& ball : weapon.InstalledCannonBalls) Change(room, ball->CannonBallStdID, 1, true);
}

static bool UnpackBalls(Room& room, const StdItem_Stuff& item, std::uint32_t count) {
  Change(room, std::uint32_t(item.item_to_xxx_param1), int(count));
  return true;
}
constexpr int kBallItems = 33;   // item_type
const Goods kBallGoods{kBallItems, UnpackBalls};

// So many of one kind become so many of another, for a price.
struct Conversion {
  // Totals of the whole deal, not amounts for a single ball; the price is a total as well.
  std::uint32_t from, taken, to, given;
  int currency, price;
};
static void Convert(Room& room, const Conversion& deal) {
  const auto held = BallsOf(room, deal.from);
  // A given count of 0 also covers requests without a table row or a target, which the callers
  // turn into 0.
  if (!held || deal.from == deal.to || deal.given == 0 || held->CannonBallNum < deal.taken)
    return RefuseBalls(room, PROTO_ERROR::eError_ItemStuffLack);
  // Asked before paying, so that the refusal goes out as an ammunition error and no balls move.
  if (!CanPay(room, std::uint32_t(deal.currency), std::uint32_t(deal.price)))
    return RefuseBalls(room, PROTO_ERROR::eError_GoldLack);
  Pay(room, std::uint32_t(deal.currency), std::uint32_t(deal.price));
  Change(room, deal.from, -int(deal.taken));
  Change(room, deal.to, int(deal.given));
}
static void Exchange(Room& room, const TCM_CANNONBALL_CHANGEPROP& ask) {
  const auto row = FindMetaData<StdCannonBall>(int(ask.CannonBallConvertID));
  const std::uint32_t count = row ? ask.CannonBallNum : 0;
  // One for one, priced by the row of the kind he gets: 20 balls at a convertMoneyNum of 50 cost
  // 1000.
  Convert(room, {ask.CannonBallStdID, count, ask.CannonBallConvertID, count, row ? row->convertMoneyType : 0,
                 row ? row->convertMoneyNum * int(count) : 0});
}
static void Remould(Room& room, const TCM_CANNONBALL_REMOULD& ask) {
  const auto row = FindMetaData<StdCannonBall>(int(ask.CannonBallStdID));
  // The request counts the results, not the balls used up. With a remakeNum of 3, asking for 4
  // takes 12 balls, gives 4 and costs 4 times remakeMoneyNum. Without a remakeUpID the count is 0
  // and Convert refuses.
  const std::uint32_t times = row && row->remakeUpID ? ask.CannonBallNum : 0;
  Convert(room, {ask.CannonBallStdID, row ? times * std::uint32_t(row->remakeNum) : 0,
                 std::uint32_t(row ? row->remakeUpID : 0), times, row ? row->remakeMoneyType : 0,
                 row ? row->remakeMoneyNum * int(times) : 0});
}

const Answers kAmmunition{{CM_WEAPON_CHANGE_CANNONBALL, Load},
                          {CM_WEAPON_CHANGE_DOWN, Unload},
                          {CM_CANNONBALL_REMOULD, Remould},
                          {CM_CANNONBALL_CHANGEPROP, Exchange}};
}
