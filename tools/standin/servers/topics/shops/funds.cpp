// Funds that the captain buys once, and the goals that pay him back. What he did before counts.
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_FUNDTASK.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SUBSCRIBE.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "tables/StdFund.h"
#include "tables/StdFundActivityAward.h"
#include "tables/StdFundAwardID.h"
#include "tables/StdTaskManage.h"
#include "tools/standin/servers/topics/activities/activities.h"
#include "tools/standin/servers/topics/matches/prize_items.h"
#include "tools/standin/servers/topics/social/letters.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::funds {
using namespace PROTO_FUNDTASK;

// Sells funds, follows the goals that pay them back, and adds two related things: prizes for what
// all buyers reach together, and a daily subscription gift. TellAll fills the fund list and
// TasksOf the goal list, both kept in the room; CountUp moves a goal from Running to Done and
// Reward from there to Rewarded. Sell also raises a counter common to all captains, from which
// JoinedIn and PaySteps work out the common steps.
enum : std::uint32_t { Running, Done, Rewarded };
constexpr std::uint32_t kBuyers = 18000;   // of the first fund; the others have fewer

static Ref<TFundInfo> Find(Room& room, std::uint32_t id) {
  for (const auto& fund : room.Kept(SM_FUND_LIST).FundList)
    if (fund->fundID == id) return fund;
  return nullptr;
}
// Progress is read anew from the total of his deeds, not added to, so it may be called as often as
// one likes. It stops at the goal: 12 deeds for a goal of 10 show as 10. Only a Running task can
// become Done, so a rewarded one is not paid twice.
static void CountUp(Room& room, TTask& task) {   // nothing is paid before he has bought the fund
  const auto row = GetMetaData<StdTaskManage>(int(task.taskstdid));
  task.progress1 = std::min(DoneSoFar(room, Goal(row->completeCondition)), std::uint32_t(row->ConditionP1));
  const auto fund = Find(room, task.fundid);
  const bool isBought = fund && fund->fundState == EFundState_Activate;
  if (isBought && task.status == Running && task.progress1 == std::uint32_t(row->ConditionP1)) task.status = Done;
}
static auto& TasksOf(Room& room) {   // as the rules have them today
  auto& tasks = room.Kept(SM_TASK_LIST).tasklist;
  // Goals without a row go first, because CountUp and Reward take the row for granted. FindOrAdd
  // then leaves the state of known goals as it is.
  std::erase_if(tasks, [](auto& task) { return !FindMetaData<StdTaskManage>(int(task->taskstdid)); });
  for (const auto& goal : RowsWhere<StdTaskManage>(&StdTaskManage::src, PROTO_TASKMANAGE::Src_Fund))
    FindOrAdd(tasks, &TTask::taskstdid,
              {.taskid = Format("fund-{0}", goal->protoID),
               .taskstdid = std::uint32_t(goal->protoID),
               .fundid = std::uint32_t(goal->fundid)});
  return tasks;
}
static void TellTasks(Room& room) {
  for (const auto& task : TasksOf(room)) CountUp(room, *task);
  room.Tell(SM_TASK_LIST);
}

static void TellAll(Room& room) {
  auto& funds = room.Kept(SM_FUND_LIST).FundList;
  // Filled only while empty, so bought funds keep their state. Sell and TellBuyers look funds up
  // in this list and do not fill it themselves. The number of buyers falls with the id: fund 1
  // starts at 18000, fund 3 at 6000.
  if (funds.empty())
    for (const auto [id, row] : GetMetaDataMap<StdFund>())
      if (row->open)
        funds.push_back(TFundInfo{.fundID = std::uint32_t(id),
                                  .fundState = EFundState_Open,
                                  .canBuy = 1,
                                  .TotalNum = kBuyers / std::uint32_t(id)});
  room.Tell(SM_FUND_LIST);
  TellTasks(room);
}
static void Refuse(Room& room, PROTO_ERROR::EErrorCode error) {
  room.Send(SM_FUND_ERROR, {.error = std::uint32_t(error)});
}

const NumberName kBoughtByAll{"bought of fund {0}"};
// The number lives in a room named "funds", not in the buyer's own, so the purchases of all
// captains add up.
static std::int64_t& BoughtByAll(Room& room, int fund) { return room.To("funds").Number(kBoughtByAll, fund); }
static void Sell(Room& room, const TCM_FUND_BUY& ask) {
  const auto fund = Find(room, ask.fundID);
  const auto row = FindMetaData<StdFund>(int(ask.fundID));
  if (!fund || !row || fund->fundState != EFundState_Open)
    return Refuse(room, PROTO_ERROR::eError_Task_CannotGetReward);
  const auto role = room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  // A captain without role info is refused like one of too low a rank.
  if (!role || int(role->MilitaryRank) < row->limitrank)
    return Refuse(room, PROTO_ERROR::eError_Shop_MilitaryRankNotEnough);
  // Payment is the last check: when it fails, nothing has changed yet.
  if (!Pay(room, std::uint32_t(row->moneytype), std::uint32_t(row->money))) return;
  fund->fundState = EFundState_Activate;
  fund->canBuy = 0;
  ++fund->TotalNum;
  ++BoughtByAll(room, row->id);
  room.Send(SM_FUND_UPDATE, {.FundList = fund});
  // After the fund is active, so that goals he reached earlier become Done at once.
  TellTasks(room);
}

static void Tell(Room& room, const TTask& task) {
  room.Send(PROTO_TASKMANAGE::SM_UPDATE, {.taskid = task.taskid,
                                          .taskstdid = task.taskstdid,
                                          .status = task.status,
                                          .progress = task.progress1,
                                          .src = PROTO_TASKMANAGE::Src_Fund});
}
static void Reward(Room& room, const TCM_TASK_REWARD& ask) {
  for (const auto& task : TasksOf(room)) {
    if (ToText(task->taskid) != ToText(ask.fundTaskID) || task->status != Done) continue;
    // Set before the prize is given; asking again ends in the refusal below.
    task->status = Rewarded;
    GiveAll(room, GetMetaData<StdTaskManage>(int(task->taskstdid)), "unLvReward", "unLvRewardNum");
    return Tell(room, *task);
  }
  Refuse(room, PROTO_ERROR::eError_Task_CannotGetReward);
}
static void Count(Room& room, Goal goal, std::uint32_t) {
  // Goes through the kept list as it is, without bringing it up to date, so a row may be gone and
  // is checked. The amount of the deed is not needed, as CountUp reads the total.
  for (const auto& task : room.Kept(SM_TASK_LIST).tasklist) {
    const auto row = FindMetaData<StdTaskManage>(int(task->taskstdid));
    if (!row || row->completeCondition != int(goal) || task->status != Running) continue;
    CountUp(room, *task);
    Tell(room, *task);
  }
}
static void TellBuyers(Room& room, const TCM_FUND_BUYNUM& ask) {
  const auto fund = Find(room, ask.fundID);
  if (fund)
    room.Send(SM_TFUND_BUYNUM, {.fundID = ask.fundID, .buyNumReal = fund->TotalNum, .buyNumFalse = fund->TotalNum});
}

// What all do together: each step that they reach brings everybody its prize.

const NumberName kCommonEnd{"common fund {0} ends"};
static std::uint32_t JoinedIn(Room& room, const StdFundActivityAward& common) {   // more do all the time
  constexpr std::int64_t kInTheEnd = 5100, kEachHour = 7, kHour = 3600;
  std::int64_t& end = room.Number(kCommonEnd, common.id);
  // Looked up once and then kept, until BeginAnew sets it to 0.
  if (!end) end = EndOfActivity(room, std::uint32_t(common.id));
  const std::int64_t hoursLeft = std::max<std::int64_t>(end - room.time(), 0) / kHour;
  // Others grow by 7 with each full hour that passes. With 10 hours left they are 5100 - 70 =
  // 5030; with 729 or more the result would be negative and is held at 0. Without a known end only
  // real buyers count.
  const std::int64_t others = end ? std::max<std::int64_t>(kInTheEnd - kEachHour * hoursLeft, 0) : 0;
  return std::uint32_t(others + BoughtByAll(room, common.fundid));
}
static void TellJoined(Room& room, const TCM_FUND_BUYNUMACTIVE& ask) {
  const auto common = FindMetaData<StdFundActivityAward>(int(ask.activeID));
  const std::uint32_t joined = common ? JoinedIn(room, *common) : 0;
  room.Send(SM_FUND_BUYNUMACTIVE, {.activeID = ask.activeID, .buyNumReal = joined, .buyNumFalse = joined});
}
const NumberName kCommonSteps{"steps of common fund {0}"};
static void PaySteps(Room& room) {
  constexpr std::uint32_t kLetter = 50;   // StdMailTemplate
  for (const auto& common : EveryRow<StdFundActivityAward>()) {
    std::int64_t& paid = room.Number(kCommonSteps, common->id);
    // `paid` is the number of steps already paid, so the next is one higher: at 2, awardvalue 3 is
    // compared and awardid 3 is sent. The loop pays several steps at once if they were reached
    // together, and stops at the first value that is not above 0.
    for (int needed; (needed = NumberedColumn(common, "awardvalue", int(paid) + 1)) > 0 &&
                     int(JoinedIn(room, *common)) >= needed;) {
      const auto prize = GetMetaData<StdFundAwardID>(NumberedColumn(common, "awardid", int(++paid)));
      WriteLetter(room, kLetter, {ToText(needed)}, Summed(ItemsIn(prize, "itemid{0}", "count{0}")));
    }
  }
}

static void BeginAnew(Room& room, std::uint32_t activity) {
  if (!FindMetaData<StdFundActivityAward>(int(activity))) return;
  // Must come before the reset, which forgets the end and the steps paid; steps reached but not
  // yet paid would be lost.
  PaySteps(room);   // those of the last one
  room.Number(kCommonEnd, activity) = room.Number(kCommonSteps, activity) = 0;
}
const Rounds kCommonRounds{BeginAnew};

// The subscription is made in the platform's store. There is none: only scenarios subscribe.
using PROTO_SUBSCRIBE::SM_SUBSCRIBE_REWARD, PROTO_SUBSCRIBE::SM_SUBSCRIBE_STATUS;
static void TellSubscription(Room& room) {
  room.Tell(SM_SUBSCRIBE_STATUS);
  if (room.Kept(SM_SUBSCRIBE_STATUS).status) room.Tell(SM_SUBSCRIBE_REWARD);
}
static void PaySubscriber(Room& room, const PROTO_SUBSCRIBE::TCM_SUBSCRIBE_GETREWARD& ask) {
  enum { Waits, Taken };
  auto& today = room.Kept(SM_SUBSCRIBE_REWARD);
  // The index has to be today's. OweSubscriber raises it each morning, so a late request for an
  // earlier day is refused. The qualified Refuse is needed because the one in this namespace
  // answers with a fund error.
  if (!room.Kept(SM_SUBSCRIBE_STATUS).status || today.status != Waits || today.index != ask.index)
    return standin::Refuse(room, PROTO_ERROR::eError_Task_CannotGetReward);
  today.status = Taken;
  for (const auto& prize : today.list) Give(room, prize->item, prize->num);
  room.Tell(SM_SUBSCRIBE_REWARD);
}
static void OweSubscriber(Room& room) {
  ++room.Kept(SM_SUBSCRIBE_REWARD).index;
  room.Kept(SM_SUBSCRIBE_REWARD).status = 0;
}

const Answers kFunds{{CM_FUND_LIST, TellAll},
                     {CM_FUND_BUY, Sell},
                     {CM_TASK_REWARD, Reward},
                     {CM_TASK_LIST, TellTasks},
                     {CM_FUND_BUYNUM, TellBuyers},
                     {CM_FUND_BUYNUMACTIVE, TellJoined},
                     {PROTO_SUBSCRIBE::CM_SUBSCRIBE_OPEN, TellSubscription},
                     {PROTO_SUBSCRIBE::CM_SUBSCRIBE_GETREWARD, PaySubscriber}};
const Deeds kGoals{Count};
// Steps are checked every second because the number of others grows with time alone, without any
// request.
const Events kMornings{{EachMorning, OweSubscriber}, {EachSecond, PaySteps}};
}
