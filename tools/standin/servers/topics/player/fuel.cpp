// Fuel: battles burn it, time brings it back, some is free at set hours, and more can be bought.
#include "data/global/records.h"
#include "messages/PROTO_STAMINA.h"
#include "messages/WARSHIP.h"
#include "tools/standin/servers/topics/player/boosts.h"
#include "tools/standin/servers/world/clock.h"
#include "tools/standin/servers/world/purse.h"
using namespace PROTO_STAMINA;

namespace standin {
// Keeps the captain's fuel and the ways it goes and comes back. CanBurn tests a cost and Burn
// takes it, both after the boost has lowered it. Recover adds portions as time passes, up to a
// cap; BuyFuel sells barrels at the terms TellFuelPrice has set, and Serve hands out the meals of
// the day. BeginFuelDay resets the offer and the meals each morning.
bool CanBurn(Room& room, std::uint32_t amount) {
  if (room.Kept(SM_STAMINA).Value >= Lowered(room, Boost::Fuel, amount)) return true;
  room.Send(SM_STAMINA_ERROR, {.Error = PROTO_ERROR::eError_Stamina_Lack});
  return false;
}
void Burn(Room& room, std::uint32_t amount) {
  auto& fuel = room.Kept(SM_STAMINA);
  if (!amount) return;
  // Takes at most what is there, so the unsigned value can't wrap: a cost of 30 with 20 left ends
  // at 0.
  fuel.Value -= std::min(fuel.Value, Lowered(room, Boost::Fuel, amount));
  room.Tell(SM_STAMINA);
}

const NumberName kRecoversSince{"fuel recovers since"};
static void Recover(Room& room) {
  auto& fuel = room.Kept(SM_STAMINA);
  auto& since = room.Number(kRecoversSince);
  // While fuel is full the start moves along with the clock, so time spent at the cap isn't saved
  // up for later.
  if (!since || !fuel.NormalDelay || fuel.Value >= fuel.MaxAutoAdd)
    return void(since = std::max(since, room.time()));   // the same hour brings none twice, if a clock is set back
  const std::int64_t portions = (room.time() - since) / fuel.NormalDelay;
  if (portions <= 0) return;
  // Moves on by whole portions only: with a delay of 300, 700 seconds bring two portions and move
  // the start by 600, and the other 100 count towards the next.
  since += portions * fuel.NormalDelay;
  fuel.Value = std::uint32_t(std::min<std::int64_t>(fuel.Value + portions * fuel.AutoAddValue, fuel.MaxAutoAdd));
  room.Tell(SM_STAMINA);
}

// Each barrel of a day costs more than the one before.

constexpr std::uint32_t kBarrels = 8, kBarrel = 60, kFirstPrice = 20, kDearer = 10;

// BuyFuel charges what is kept here, so this must have run before a purchase; login, morning and a
// new VIP level see to that. The first barrel costs 20, the second 30, the eighth 90.
static void TellFuelPrice(Room& room) {
  auto& offer = room.Kept(SM_STAMINA_BUY_INFO);
  offer.NextBuyMoneyType = WARSHIP::ECurrencyType_Diamond;
  offer.AddValue = kBarrel;
  offer.MaxCount = Raised(room, Boost::FuelPurchases, kBarrels);
  offer.NextBuyPrice = kFirstPrice + kDearer * offer.BuyedCount;
  room.Tell(SM_STAMINA_BUY_INFO);
}
static void BuyFuel(Room& room) {
  auto& offer = room.Kept(SM_STAMINA_BUY_INFO);
  if (offer.BuyedCount >= offer.MaxCount)
    return room.Send(SM_STAMINA_ERROR, {.Error = PROTO_ERROR::eError_Stamina_BuyVipLimit});
  if (!Pay(room, offer.NextBuyMoneyType, offer.NextBuyPrice)) return;
  // Bought fuel may go above MaxAutoAdd; Recover then adds nothing until it has fallen below that
  // again.
  room.Kept(SM_STAMINA).Value += kBarrel;
  room.Tell(SM_STAMINA);
  // Counted before the price is told, so that the client and the next purchase get the dearer one.
  ++offer.BuyedCount;
  TellFuelPrice(room);
}

// Free fuel at noon, in the evening and at night

constexpr std::uint32_t kPortion = 60;
constexpr struct {
  std::uint32_t from, to;   // hours after the morning: noon, evening, night
} kMeals[] = {{6, 9}, {12, 15}, {16, 19}};

static auto& Meals(Room& room) {   // today's
  constexpr std::uint32_t kHour = 3600;
  const auto morning = std::uint32_t(MorningOf(room.time()));
  auto& meals = room.Kept(SM_STAMINA_GET_LIST).List;
  // Built only when empty, so what was eaten stays marked until BeginFuelDay clears the list. A
  // meal from 6 to 9 begins 21600 seconds after the morning and ends at 32400.
  if (meals.empty())
    for (const auto& [from, to] : kMeals)
      meals.push_back(TStaminaGetInfo{.ID = std::uint32_t(meals.size()) + 1,
                                      .BeginTime = morning + from * kHour,
                                      .EndTime = morning + to * kHour,
                                      .Value = kPortion});
  return meals;
}
static void TellMeals(Room& room) {
  room.Send(SM_STAMINA_GET_LIST, {.List = Meals(room), .CurTime = std::uint64_t(room.time())});
}
static void TellFuel(Room& room) {
  TellMeals(room);
  TellFuelPrice(room);
}
static void BeginFuelDay(Room& room) {
  // TellFuel below asks for the meals again and so builds the new day's list.
  Meals(room).clear();
  room.Kept(SM_STAMINA_BUY_INFO).BuyedCount = 0;
  TellFuel(room);
}
static void Serve(Room& room, const TCM_STAMINA_GET& ask) {
  const auto meal = FindBy(Meals(room), &TStaminaGetInfo::ID, ask.id);
  // The end is exclusive: at EndTime itself the meal is gone.
  if (!meal || meal->IsGeted || room.time() < meal->BeginTime || room.time() >= meal->EndTime)
    return room.Send(SM_STAMINA_ERROR, {.Error = PROTO_ERROR::eError_Task_CannotGetReward});
  meal->IsGeted = true;
  Give(room, kFuelItem, meal->Value);
  room.Send(SM_STAMINA_GET, {.ID = ask.id, .AddValue = meal->Value, .CurTime = std::uint64_t(room.time())});
}

const Answers kFuelAnswers{{CM_STAMINA_GET, Serve}, {CM_STAMINA_BUY, BuyFuel}};
const Events kHours{
    {EachLogin, TellFuel}, {EachSecond, Recover}, {EachMorning, BeginFuelDay}, {EachVipLevel, TellFuelPrice}};
}
