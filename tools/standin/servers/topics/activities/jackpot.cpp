// The jackpot: all captains fill one pool, and whoever hits it gets what is in it.
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_JACKPOT.h"
#include "messages/PROTO_ROLE.h"
#include "messages/WARSHIP.h"
#include "tables/StdJackpotActivity.h"
#include "tables/StdJackpotItem.h"
#include "tables/StdJackpotRewardEx.h"
#include "tools/standin/servers/topics/activities/activities.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/strangers.h"
#include "tools/standin/servers/world/told_again.h"

namespace standin::jackpot {
using namespace PROTO_JACKPOT;

enum Quality { Great = 2, Pool };
constexpr std::uint32_t kFirstPool = 3000;

static Row<StdJackpotActivity> Rules() { return EveryRow<StdJackpotActivity>()[0]; }
static Room Vault(Room& room) { return room.To("jackpot"); }   // what all share
static std::uint32_t& PoolOf(Room& room) {
  auto& pool = Vault(room).Kept(SM_JACKPOT_UPDATE_JACKPOT);
  pool.ActivityID = std::uint32_t(Rules()->id);
  if (!pool.JackpotNum) pool.JackpotNum = kFirstPool;
  return pool.JackpotNum;
}
static std::uint32_t TierOf(const StdJackpotItem& prize) { return std::uint32_t(4 - prize.quality); }   // 1: the best
static TLogUnit Won(Room& room, const Text& name, const StdJackpotItem& prize, std::uint32_t count) {
  return {.record_time = std::uint32_t(room.time()),
          .role_name = name,
          .svr_name = "S1",
          .item_id = std::uint32_t(prize.itemid),
          .item_num = count,
          .reward_lv = TierOf(prize)};
}
static TSM_JACKPOT_LOG_LIST& LogOf(Room& room) {
  auto& log = Vault(room).Kept(SM_JACKPOT_LOG_LIST);
  log.ActivityID = std::uint32_t(Rules()->id);
  for (std::uint32_t i = 0; log.Log.size() < 5; ++i) {
    const auto prize = GetMetaData<StdJackpotItem>(int(2 + i));
    log.Log.push_back(Won(room, Stranger(820 + i).name, *prize, std::uint32_t(prize->num)));
  }
  return log;
}
static TSM_JACKPOT_TOP_ROLE& TopOf(Room& room) {   // whoever emptied the pool last
  auto& top = Vault(room).Kept(SM_JACKPOT_TOP_ROLE);
  top.activityid = std::uint32_t(Rules()->id);
  if (!top.top_role)
    top.top_role = Won(room, Stranger(819).name, *FirstRow(&StdJackpotItem::quality, int(Pool)), kFirstPool);
  return top;
}
static TSM_JACKPOT_INFO& JackpotOf(Room& room) {
  auto& info = room.Kept(SM_JACKPOT_INFO);
  info.ActivityID = std::uint32_t(Rules()->id);
  if (info.JackpotItem.empty())
    for (const auto& prize : EveryRow<StdJackpotItem>())
      info.JackpotItem.push_back(TJackpotItem{.JackpotIndex = std::uint32_t(info.JackpotItem.size()),
                                              .JackpotItemID = std::uint32_t(prize->id),
                                              .JackpotItemNum = std::uint32_t(prize->num)});
  return info;
}

static void TellList(Room& room) { room.Send(SM_JACKPOT_ACTIVITY_LIST, {.Activitys = {std::uint32_t(Rules()->id)}}); }
static void TellJackpot(Room& room) {
  PoolOf(room);
  room.Send(SM_JACKPOT_INFO, JackpotOf(room));
  room.Send(SM_JACKPOT_LOG_LIST, LogOf(room));
  room.Send(SM_JACKPOT_TOP_ROLE, TopOf(room));
  room.Send(SM_JACKPOT_UPDATE_JACKPOT, Vault(room).Kept(SM_JACKPOT_UPDATE_JACKPOT));
}
const NumberName kWatchesJackpot{"watches the jackpot"};
static void Watch(Room& room) { room.Number(kWatchesJackpot) = 1; }
static void Leave(Room& room) { room.Number(kWatchesJackpot) = 0; }
static void OthersPlay(Room& room) {
  if (!room.Number(kWatchesJackpot) || room.time() % 3) return;
  PoolOf(room) += 10;
  room.Send(SM_JACKPOT_UPDATE_JACKPOT, Vault(room).Kept(SM_JACKPOT_UPDATE_JACKPOT));
}
static void RefuseDraw(Room& room, std::uint32_t error) { room.Send(SM_JACKPOT_ERROR, {.Error = error}); }

static void Hit(Room& room, const Ref<TJackpotItem>& prize) {
  auto& info = JackpotOf(room);
  const auto row = GetMetaData<StdJackpotItem>(int(prize->JackpotItemID));
  TJackpotItem won = *prize;
  if (row->quality == Pool) {
    won.JackpotItemNum = std::exchange(PoolOf(room), kFirstPool);
    info.LuckyValue = 0;
    const auto captain = room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
    TopOf(room).top_role = Won(room, captain ? captain->Name : Text(), *row, won.JackpotItemNum);
    room.Send(SM_JACKPOT_TOP_ROLE, TopOf(room));
    Earn(room, WARSHIP::ECurrencyType_Diamond, won.JackpotItemNum);
  } else
    Give(room, std::uint32_t(row->itemid), won.JackpotItemNum);
  NameAfterShow(room);
  room.Send(SM_JACKPOT_HIT, {.ActivityID = info.ActivityID, .JackpotItem = won, .RewardLv = TierOf(*row)});
}
static void Launch(Room& room, const TCM_JACKPOT_LAUNCH& ask) {
  const auto rules = Rules();
  Bill bill;
  if (ask.ItemID)
    bill.items[std::uint32_t(rules->voucheritemid)] = std::uint32_t(rules->voucheritemnum);
  else
    bill.money[std::uint32_t(rules->potcurrencytype)] = std::uint32_t(rules->priceonce);
  if (!PayBill(room, bill, RefuseDraw)) return;
  auto& info = JackpotOf(room);
  ++info.Count;
  ++info.CountOfRewardEx;
  ++info.LuckyValue;
  PoolOf(room) += 20;
  const bool isCertain = int(info.LuckyValue) >= rules->luckyvalue;
  List<double> weights;
  for (const auto& prize : info.JackpotItem) {
    const int quality = GetMetaData<StdJackpotItem>(int(prize->JackpotItemID))->quality;
    weights.push_back(isCertain ? quality == Pool : quality == Pool ? 1 : quality == Great ? 4 : 40);
  }
  Hit(room, info.JackpotItem[std::discrete_distribution<std::size_t>(weights.begin(), weights.end())(gChance)]);
  room.Send(SM_JACKPOT_INFO_COUNT,
            {.ActivityID = info.ActivityID, .Count = info.Count, .CountOfRewardEx = info.CountOfRewardEx});
  room.Send(SM_JACKPOT_INFO_LUCKY, {.ActivityID = info.ActivityID, .LuckyValue = info.LuckyValue});
  room.Send(SM_JACKPOT_UPDATE_JACKPOT, Vault(room).Kept(SM_JACKPOT_UPDATE_JACKPOT));
}
static void GiveExtra(Room& room, const TCM_JACKPOT_GET_REWARDEX& ask) {
  auto& info = JackpotOf(room);
  const auto reward = FindMetaData<StdJackpotRewardEx>(int(ask.RewardExID));
  if (!reward) return RefuseDraw(room, PROTO_ERROR::eError_Jackpot_Invalid_Data);
  if (info.RewardExRecords.Contains(ask.RewardExID)) return RefuseDraw(room, PROTO_ERROR::eError_Jackpot_RewardExGeted);
  if (int(info.CountOfRewardEx) < reward->count)
    return RefuseDraw(room, PROTO_ERROR::eError_Jackpot_CountOfRewardExLack);
  info.RewardExRecords.push_back(ask.RewardExID);
  Give(room, std::uint32_t(reward->itemid), std::uint32_t(reward->number));
  room.Send(SM_JACKPOT_INFO_REWARDEX, {.ActivityID = info.ActivityID, .RewardExRecords = info.RewardExRecords});
}

static void BeginAnew(Room& room, std::uint32_t activity) {   // the luck that he has paid for stays
  auto& info = JackpotOf(room);
  if (activity != info.ActivityID) return;
  std::map<std::uint32_t, std::uint32_t> left;
  for (const auto& reward : EveryRow<StdJackpotRewardEx>())
    if (int(info.CountOfRewardEx) >= reward->count && !info.RewardExRecords.Contains(std::uint32_t(reward->id)))
      left[std::uint32_t(reward->itemid)] += std::uint32_t(reward->number);
  SendAfter(room, left);
  info.CountOfRewardEx = 0;
  info.RewardExRecords.clear();
  room.Tell(SM_JACKPOT_INFO);
}
const Rounds kBayRounds{BeginAnew};

const Answers kJackpot{{CM_JACKPOT_OPEN, Watch},
                       {CM_JACKPOT_INFO, TellJackpot},
                       {CM_JACKPOT_CLOSE, Leave},
                       {CM_JACKPOT_LAUNCH, Launch},
                       {CM_JACKPOT_GET_REWARDEX, GiveExtra}};
const Events kPool{{EachLogin, TellList}, {EachSecond, OthersPlay}};
}
