// Wheels of fortune. What was hit is his once the light has stopped, or before whatever he does next.
#include "data/prices/draws.h"
#include "data/tables/queries.h"
#include "messages/PROTO_LUCKYSHOOTING.h"
#include "messages/WARSHIP.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdLuckyShootingActivity.h"
#include "tables/StdLuckyShootingItem.h"
#include "tables/StdLuckyShootingPackage.h"
#include "tables/StdLuckyShootingReward.h"
#include "tools/standin/servers/topics/activities/activities.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/strangers.h"
#include "tools/standin/servers/world/told_again.h"

namespace standin::wheels {
using namespace PROTO_LUCKYSHOOTING;
using PROTO_LUCKYSHOOTING::LogUnit;

// Runs the wheels: each has its own record with the prizes of the round, those already hit, the
// tickets and the counts of shots. Spin takes the payment, draws a prize not yet hit in this round
// and only notes it in the room; HandOverPrize gives it later, when the client reports the end or
// the close, or before the next spin or refresh. A round ends when all its prizes have been hit,
// and NewRound then fills the wheel again. Rewards for many shots follow a count that runs on over
// the rounds.
constexpr int kForMoney = 1;   // consumptiontype
// Both the stock that a new wheel starts with and what each morning adds.
constexpr std::uint32_t kTicketsADay = 5;

static void RefuseSpin(Room& room, std::uint32_t error) { room.Send(SM_LUCKYSHOOTING_ERROR, {.error = error}); }
// Fills the wheel with all prizes from the packages of its items. Only what belongs to the round
// is reset: tickets, the total of shots and the rewards taken stay. ActivityID must be set before,
// as the rows are chosen by it.
static void NewRound(TSM_LUCKYSHOOTING_INFO& info) {
  info.ItemIndexs.clear();
  info.HitRecords.clear();
  info.CurrentRoundOfTimes = 0;
  for (const auto& item : RowsWhere(&StdLuckyShootingItem::activityid, int(info.ActivityID)))
    for (const auto& prize : RowsWhere(&StdLuckyShootingPackage::packageid, item->packageid))
      info.ItemIndexs.push_back(std::uint32_t(prize->id));
}
static TSM_LUCKYSHOOTING_INFO& InfoOf(Room& room, std::uint32_t wheel) {
  auto& info = room.Kept(SM_LUCKYSHOOTING_INFO, wheel);
  // An empty list of prizes marks a record that was never set up. One that has prizes keeps its
  // tickets and hits.
  if (info.ItemIndexs.empty()) {
    info.ActivityID = wheel;
    info.LuckyShootingTicket = kTicketsADay;
    NewRound(info);
  }
  return info;
}
static void TellWheel(Room& room, std::uint32_t wheel) { room.Send(SM_LUCKYSHOOTING_INFO, InfoOf(room, wheel)); }

static void TellAll(Room& room) {
  TSM_LUCKYSHOOTING_ACTIVITYLIST list;
  for (const auto& wheel : EveryRow<StdLuckyShootingActivity>()) {
    list.activitys.push_back(std::uint32_t(wheel->id));
    TellWheel(room, std::uint32_t(wheel->id));
  }
  room.Send(SM_LUCKYSHOOTING_ACTIVITYLIST, list);
}
static void Open(Room& room) {
  TellAll(room);
  room.Send(SM_LUCKYSHOOTING_OPEN);
}
// The log of recent winners is made up: six strangers, numbered 700 to 705, with prizes that this
// wheel really holds.
static void TellPage(Room& room, const TCM_LUCKYSHOOTING_PAGE& ask) {
  if (!FindMetaData<StdLuckyShootingActivity>(int(ask.activityid)))
    return RefuseSpin(room, PROTO_ERROR::eError_LuckyShooting_InvalidData);
  TellWheel(room, ask.activityid);
  TSM_LUCKYSHOOTING_LOG log;
  for (std::uint32_t i = 0; i < 6; ++i) {
    const auto& prizes = InfoOf(room, ask.activityid).ItemIndexs;
    const auto prize = GetMetaData<StdLuckyShootingPackage>(int(InTurn(prizes, i)));
    log.log.push_back(LogUnit{.owner_name = Stranger(700 + i).name,
                              .svr_name = "1",
                              .item_id = std::uint32_t(prize->itemid),
                              .item_count = std::uint32_t(prize->num)});
  }
  room.Send(SM_LUCKYSHOOTING_LOG, log);
}

// Returns whether the spin may go on. On false the caller just stops and sends no refusal of its
// own.
static bool PaySpin(Room& room, const StdLuckyShootingActivity& wheel, TSM_LUCKYSHOOTING_INFO& info) {
  if (wheel.consumptiontype != kForMoney) {
    if (!info.LuckyShootingTicket) {
      RefuseSpin(room, PROTO_ERROR::eError_LuckyShootingTicket_Lack);
      return false;
    }
    --info.LuckyShootingTicket;
    return true;
  }
  // The price depends on the place of the shot in the round: after two shots the price of the
  // third is asked for. A negative result means that there is none, and the spin is refused.
  const int price = PriceOfWheel(std::uint32_t(wheel.id), int(info.CurrentRoundOfTimes) + 1);
  if (price >= 0) return Pay(room, WARSHIP::ECurrencyType_Diamond, std::uint32_t(price));
  RefuseSpin(room, PROTO_ERROR::eError_LuckyShooting_InvalidData);
  return false;
}
const NumberName kWheelPrize{"wheel prize"};
const NumberName kWheelTurned{"wheel"};
// Taking the noted prize also clears it, so further calls do nothing until the next spin. That is
// why several messages may lead here for the same spin.
static void HandOverPrize(Room& room, Telling telling) {
  const auto prize = FindMetaData<StdLuckyShootingPackage>(int(std::exchange(room.Number(kWheelPrize), 0)));
  if (!prize) return;
  const auto wheel = std::uint32_t(room.Number(kWheelTurned));
  auto& info = InfoOf(room, wheel);
  // The round is closed here and not in Spin, so the last hit remains in the record until its
  // prize is handed over.
  if (info.HitRecords.size() == info.ItemIndexs.size()) {
    ++info.LuckyShootingRounds;
    NewRound(info);
  }
  Give(room, std::uint32_t(prize->itemid), std::uint32_t(prize->num), telling);
  TellWheel(room, wheel);
}
static void HandOver(Room& room) { HandOverPrize(room, Telling::ByToast); }
static void Spin(Room& room, const TCM_LUCKYSHOOTING& ask) {
  const auto wheel = FindMetaData<StdLuckyShootingActivity>(int(ask.activityid));
  if (!wheel) return RefuseSpin(room, PROTO_ERROR::eError_LuckyShooting_InvalidData);
  // Must come before the prizes left are gathered: if the last spin finished the round, this
  // starts the new one, and without it there would be none to draw from.
  HandOver(room);
  auto& info = InfoOf(room, ask.activityid);
  if (info.HitRecords.size() == info.ItemIndexs.size()) NewRound(info);   // left so by earlier versions
  // Prizes already hit are left out, so each comes once in a round. With 8 prizes and 3 hits, 5
  // remain.
  List<std::uint32_t> left;
  for (const std::uint32_t prize : info.ItemIndexs)
    if (!info.HitRecords.Contains(prize)) left.push_back(prize);
  // The last step that can refuse. Nothing is drawn or counted before the payment has gone
  // through.
  if (!PaySpin(room, *wheel, info)) return;
  const std::uint32_t hit = Drawn(left);
  info.HitRecords.push_back(hit);
  // Two counts with different lives: this one leads to the rewards for many shots, the next sets
  // the price and returns to 0 with every round.
  ++info.LuckyShootingTimes;
  ++info.CurrentRoundOfTimes;
  // Both numbers are needed later, as HandOverPrize is told neither the prize nor the wheel.
  room.Number(kWheelPrize) = hit;
  room.Number(kWheelTurned) = ask.activityid;
  room.Send(SM_LUCKYSHOOTING_HITITEM, {.activityid = ask.activityid, .hititem = hit});
}

// The reward must belong to the wheel named in the request, enough shots must have been fired, and
// it must not have been taken before.
static void Reward(Room& room, const TCM_LUCKYSHOOTING_SHOOTINGAWARD& ask) {
  const auto reward = FindMetaData<StdLuckyShootingReward>(int(ask.awardid));
  if (!reward || reward->activityid != int(ask.activityid))
    return RefuseSpin(room, PROTO_ERROR::eError_LuckyShooting_InvalidData);
  auto& info = InfoOf(room, ask.activityid);
  if (int(info.LuckyShootingTimes) < reward->num || info.RewardRecords.Contains(ask.awardid))
    return RefuseSpin(room, PROTO_ERROR::eError_LuckyShooting_InvalidData);
  info.RewardRecords.push_back(ask.awardid);
  Give(room, std::uint32_t(reward->itemId), std::uint32_t(reward->count));
  room.Send(SM_LUCKYSHOOTING_REWARDRECORDS, {.activityid = ask.activityid, .rewardrecords = info.RewardRecords});
}
static void Refresh(Room& room, const TCM_LUCKYSHOOTING_REFRESH_MANUAL& ask) {
  const auto wheel = FindMetaData<StdLuckyShootingActivity>(int(ask.activityid));
  if (!wheel || wheel->ismanual != 1) return RefuseSpin(room, PROTO_ERROR::eError_LuckyShooting_UnCanManual);
  auto& info = InfoOf(room, ask.activityid);
  const int price = PriceOfWheelRefresh(*wheel, int(info.ManualRefreshTimes));
  // Refreshes at a price of 0 skip the payment. If Pay fails, the wheel stays as it was, with its
  // hits and any noted prize.
  if (price > 0 && !Pay(room, std::uint32_t(wheel->currencytype), std::uint32_t(price))) return;
  ++info.ManualRefreshTimes;
  // Before NewRound, because it compares the hits with the prizes to see whether a round was
  // finished. With the hits cleared first, such a round wouldn't be counted.
  HandOver(room);
  NewRound(info);
  room.Send(SM_LUCKYSHOOTING_REFRESH_MANUAL, {.activityid = ask.activityid});
  TellWheel(room, ask.activityid);
}

constexpr int kShell = 1500027;
// Every wheel that takes tickets gets the full number: 3 shells bring 3 tickets to each of them,
// not 3 to share.
static void LoadShell(Room& room, const StdItem_Stuff&, std::uint32_t count) {   // one more shot where tickets pay
  for (const auto& wheel : EveryRow<StdLuckyShootingActivity>()) {
    if (wheel->consumptiontype == kForMoney) continue;
    InfoOf(room, std::uint32_t(wheel->id)).LuckyShootingTicket += count;
    TellWheel(room, std::uint32_t(wheel->id));
  }
}
const Uses kShells{kShell, LoadShell};
// Added to what is left, not set: whoever kept 2 tickets has 7.
static void GiveTickets(Room& room) {
  for (const auto& wheel : EveryRow<StdLuckyShootingActivity>())
    InfoOf(room, std::uint32_t(wheel->id)).LuckyShootingTicket += kTicketsADay;
}
static void BeginAnew(Room& room, std::uint32_t activity) {   // prizes for many shots; tickets stay
  if (!FindMetaData<StdLuckyShootingActivity>(int(activity))) return;
  auto& info = InfoOf(room, activity);
  std::map<std::uint32_t, std::uint32_t> left;
  // Collects the rewards he has earned but not fetched. This must happen before the shots and
  // records are cleared below, since both decide what is due.
  for (const auto& reward : RowsWhere(&StdLuckyShootingReward::activityid, int(activity)))
    if (int(info.LuckyShootingTimes) >= reward->num && !info.RewardRecords.Contains(std::uint32_t(reward->id)))
      left[std::uint32_t(reward->itemId)] += std::uint32_t(reward->count);
  SendAfter(room, left);
  // Only the counts behind rewards and refresh prices go back to 0; the round under way keeps its
  // prizes and hits.
  info.LuckyShootingTimes = info.ManualRefreshTimes = 0;
  info.RewardRecords.clear();
  TellWheel(room, activity);
}
const Rounds kWheelRounds{BeginAnew};

const Answers kWheels{{CM_LUCKYSHOOTING_OPEN, Open},
                      {CM_LUCKYSHOOTING_PAGE, TellPage},
                      {CM_LUCKYSHOOTING_CLOSE, HandOver},
                      {CM_LUCKYSHOOTING_EFFECT_END, HandOver},
                      {CM_LUCKYSHOOTING, Spin},
                      {CM_LUCKYSHOOTING_SHOOTINGAWARD, Reward},
                      {CM_LUCKYSHOOTING_REFRESH_MANUAL, Refresh},
                      {CM_LUCKYSHOOTING_TASKLISTALL, TellAll}};
static void HandOverLate(Room& room) {   // it still turned as he went, or his line broke
  // Lives until the function ends and so spans the handing over.
  const LateGains late(room);
  HandOverPrize(room, Telling::Silently);
}
const Events kWheelClock{{EachLogin, HandOverLate}, {EachLogin, TellAll}, {EachMorning, GiveTickets}};
}
