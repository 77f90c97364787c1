// A gift for each day of an event; the second one comes once the mall has sold it.
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_RECHARGE_LOGIN.h"
#include "tables/StdRechargeLogin.h"
#include "tools/standin/servers/topics/activities/activities.h"
#include "tools/standin/servers/topics/matches/prize_items.h"
#include "tools/standin/servers/topics/shops/mall.h"
#include "tools/standin/servers/world/clock.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::paid_week {
using namespace PROTO_RECHARGE_LOGIN;

// Keeps a status for each day of an event, with one flag for its free gift and one for its paid
// gift. GiveDay hands out the free gift itself, but for the paid one only confirms that it can be
// bought; MarkSold sets that flag once the mall reports the sale. When the event ends, EndWeek
// sends on the free gifts that weren't taken, and a new round clears the flags of its days.
// StateOf adds a blank status for a day that has none.
static TRewardStatus& StateOf(Room& room, std::uint32_t day) {
  return FindOrAdd(room.Kept(SM_RECHARGE_LOGIN_INFO).RewardStatus, &TRewardStatus::RechargeLoginStdID,
                   {.RechargeLoginStdID = day});
}
static bool IsDue(Room& room, const StdRechargeLogin& day) {
  const auto event = FindBy(room.Kept(PROTO_ACTIVITY::SM_ACTIVITY).Activitys, &PROTO_ACTIVITY::TActivity::id,
                            std::uint32_t(day.ActivityId));
  // Days count from 1: on the day of the start no night has passed and day 1 is due, after two
  // nights day 3 is. Earlier days stay due until the event stops.
  return event && event->StartTime <= room.time() && room.time() < event->StopTime &&
         day.Day <= NightsBetween(event->StartTime, room.time()) + 1;
}

static void TellDays(Room& room, const TCM_RECHARGE_LOGIN_INFO& ask) {
  // Kept, so that later tellings carry the same activity.
  room.Kept(SM_RECHARGE_LOGIN_INFO).ActivityID = ask.ActivityID;
  room.Tell(SM_RECHARGE_LOGIN_INFO);
}
static void GiveDay(Room& room, const TCM_RECHARGE_LOGIN_GET_REWARD& ask) {
  const auto day = FindMetaData<StdRechargeLogin>(int(ask.RechargeLoginStdID));
  auto& state = StateOf(room, ask.RechargeLoginStdID);
  // Each kind of gift is checked against its own flag, so taking one doesn't block the other.
  if (!day || !IsDue(room, *day) || (ask.IsPayReward ? state.IsGetPayReward : state.IsGetFreeReward))
    return room.Send(SM_RECHARGE_LOGIN_ERROR, {.Error = PROTO_ERROR::eError_Task_CannotGetReward});
  // The paid flag is left alone here: asking isn't buying.
  if (ask.IsPayReward)
    return room.Send(SM_RECHARGE_LOGIN_CHECK_BUY,
                     {.RechargeLoginStdID = ask.RechargeLoginStdID, .IsPayReward = true, .CanBuy = true});
  state.IsGetFreeReward = true;
  // Lives to the end of the method, so both the gifts and the reply fall within it.
  const Together panel(room);
  GiveAll(room, day, "FreeAwardId", "FreeAwardCount");
  room.Send(SM_RECHARGE_LOGIN_GET_REWARD, {.RewardStatus = state});
}
// Only marks and tells; it gives no items. Every day that has these goods is marked, whether it is
// due or not. It returns true for other goods too, so it never turns a sale down.
static bool MarkSold(Room& room, std::uint32_t goods) {
  for (const auto [id, day] : GetMetaDataMap<StdRechargeLogin>()) {
    if (day->BdcShopId != int(goods)) continue;
    auto& state = StateOf(room, std::uint32_t(day->Id));
    state.IsGetPayReward = true;
    room.Send(SM_RECHARGE_LOGIN_GET_REWARD, {.RewardStatus = state});
  }
  return true;
}
const SoldInMall kSold{MarkSold};

// Its page goes with the week. Free gifts that he hasn't taken there follow him.
static void EndWeek(Room& room, std::uint32_t activity) {
  // exchange marks the free gift as taken and returns what the flag was before, so a gift is
  // collected at most once even if the end comes twice. Paid gifts are neither collected nor
  // marked.
  PlacePrizes left;
  for (const auto& day : RowsWhere(&StdRechargeLogin::ActivityId, int(activity)))
    if (!std::exchange(StateOf(room, std::uint32_t(day->Id)).IsGetFreeReward, true))
      AddTo(left, ItemsIn(day, "FreeAwardId{0}", "FreeAwardCount{0}"));
  SendAfter(room, left);
}
const Ends kLeftGifts{EndWeek};
static void BeginAnew(Room& room, std::uint32_t activity) {
  // The whole status is replaced, which clears both flags. Days of other activities keep theirs.
  for (const auto& day : RowsWhere(&StdRechargeLogin::ActivityId, int(activity)))
    StateOf(room, std::uint32_t(day->Id)) = {.RechargeLoginStdID = std::uint32_t(day->Id)};
  room.Tell(SM_RECHARGE_LOGIN_INFO);
}
const Rounds kGiftRounds{BeginAnew};
static void TellAtLogin(Room& room) { room.Tell(SM_RECHARGE_LOGIN_INFO); }   // a gift may wait
const Events kAtLogin{{EachLogin, TellAtLogin}};
const Answers kPaidWeek{{CM_RECHARGE_LOGIN_INFO, TellDays}, {CM_RECHARGE_LOGIN_GET_REWARD, GiveDay}};
}
