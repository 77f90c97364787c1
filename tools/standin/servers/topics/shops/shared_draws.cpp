// What all captains together have drawn: prizes for many draws, who has won the great prize, and cheaper shots for a
// while after it was seen. Others draw by themselves, too.
#include "tools/standin/servers/topics/shops/shared_draws.h"

#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_LOTTERY_CORE.h"
#include "tables/StdLotteryCore.h"
#include "tables/StdLotteryCoreParam.h"
#include "tables/StdLotteryCorePool.h"
#include "tables/StdLotteryCoreStageAward.h"
#include "tables/StdLotteryCoreStageGlobal.h"
#include "tools/standin/servers/topics/player/profiles.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/clock.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/strangers.h"
using namespace PROTO_LOTTERY_CORE;

namespace standin {
// The name of a role that nobody plays. Its room holds the counts, winners and log, so every
// captain's room reaches the same records through it.
constexpr const char* kDrawsOfAll = "shared draws";

static TOwnerInfo Winner(const Profile& he, std::uint32_t server, std::int64_t when) {
  return {.RoleID = he.ID,
          .ServiceID = server,
          .GetTime = std::uint32_t(when),
          .RoleName = he.Name,
          .HeadID = he.HeadIcon,
          .VipLv = he.VipLevel};
}
// Hands out the kept record itself, so what callers add to it stays. The first call for a lottery
// fills it in; a count other than 0 shows that this has been done.
static TSCM_LOTTERY_CORE_GLOBAL_INFO& SharedDraw(Room& room, std::uint32_t lottery) {
  constexpr std::uint32_t kDrawn = 128'000, kSeenAgo = 20, kHour = 3600;
  auto& info = room.To(kDrawsOfAll).Kept(SCM_LOTTERY_CORE_GLOBAL_INFO, lottery);
  if (info.GlobalCnt) return info;
  const auto now = std::uint32_t(room.time());
  info = {.StdLotteryCorelID = lottery, .GlobalCnt = kDrawn, .IsShow = true, .ShowTime = now - kSeenAgo};
  // Oldest first: strangers 407, 414 and 421 won 27, 18 and 9 hours ago. NoteDraws appends later
  // winners behind them.
  for (std::uint32_t i = 1; i <= 3; ++i)
    info.OwnerInfo.push_back(Winner(ProfileOf(Stranger(400 + 7 * i)), i, now - (4 - i) * 9 * kHour));
  return info;
}
static void TellSharedDraw(Room& room, const TCSM_LOTTERY_CORE_GLOBAL_INFO& ask) {
  auto& info = SharedDraw(room, ask.StdLotteryCorelID);
  // Each time someone looks, others seem to have drawn at least ten times more, so the steps for
  // all come nearer even if he draws nothing.
  info.GlobalCnt += 10 + std::uint32_t(gChance() % 90);
  room.Send(SCM_LOTTERY_CORE_GLOBAL_INFO, info);
}

// 10 means the full price, 8 that eight tenths of it remain to be paid. Single draws, and
// lotteries without shared steps, cost the full price; they are sorted out first, so no shared
// record is made for them.
std::uint32_t SharedRebate(Room& room, const StdLotteryCore& lottery, PROTO_LOTTERY_CORE::ELotteryWay way) {
  enum { Seconds = 7, TenTenths, HundredTenths };   // of StdLotteryCoreParam
  const auto value = [](int param) { return GetMetaData<StdLotteryCoreParam>(param)->Param; };
  if (lottery.GlobalStageAwardLib < 1 || way == ELotteryWay_sigle) return 10;
  const std::int64_t shown = SharedDraw(room, std::uint32_t(lottery.Id)).ShowTime;
  // The cheaper time includes its first second but not its last. kOnTheWay lengthens it on the
  // server, for a purchase sent just before the client's countdown ran out.
  const bool isOn = room.time() >= shown && room.time() < shown + value(Seconds) + kOnTheWay;
  return isOn ? std::uint32_t(value(way == PROTO_LOTTERY_CORE::ELotteryWay_ten ? TenTenths : HundredTenths)) : 10;
}

static auto& LogOf(Room& room) { return room.To(kDrawsOfAll).Kept(SCM_LOTTERY_CORE_SHOW_LOG).ShowLog; }
static void AddLog(Room& room, std::uint32_t prize, const Profile& winner) {
  constexpr std::size_t kMost = 100;
  auto& logs = LogOf(room);
  // Counts on from the newest entry and not from the size, which stops growing at kMost. TellLog
  // needs numbers that only rise.
  const std::uint32_t number = logs.empty() ? 1 : logs.back()->LogId + 1;
  logs.push_back(TShowLog{.LogId = number,
                          .RoleID = winner.ID,
                          .ServiceID = 1,
                          .PoolStdID = prize,
                          .HeadID = winner.HeadIcon,
                          .RoleName = winner.Name,
                          .VipLv = winner.VipLevel});
  // One entry is added at a time, so dropping the oldest one is enough to keep to the limit.
  if (logs.size() > kMost) logs.erase(logs.begin());
}
static Row<StdLotteryCorePool> PoolOf(std::uint32_t prize) { return FindMetaData<StdLotteryCorePool>(int(prize)); }
// Call it once for each purchase with all its prizes: every prize counts as one draw. Prizes with
// a Bullet of 1 or more enter the log, but only those with exactly 1 make him an owner of the
// great prize.
void NoteDraws(Room& room, const StdLotteryCore& lottery, const List<std::uint32_t>& prizes) {
  if (lottery.GlobalStageAwardLib < 1) return;
  constexpr int kGreatPrize = 1;   // Bullet
  auto& all = SharedDraw(room, std::uint32_t(lottery.Id));
  all.GlobalCnt += std::uint32_t(prizes.size());
  for (const std::uint32_t prize : prizes) {
    const auto pool = PoolOf(prize);
    if (!pool || pool->Bullet < kGreatPrize) continue;
    AddLog(room, prize, ProfileOf(room));
    if (pool->Bullet == kGreatPrize) all.OwnerInfo.push_back(Winner(ProfileOf(room), 1, room.time()));
  }
}
static void TellLog(Room& room, const TCSM_LOTTERY_CORE_SHOW_LOG& ask) {   // only what is newer
  const auto notable = RowsWhere<StdLotteryCorePool>([](auto& row) { return row.Bullet > 0; });
  // An empty log gets twelve entries to begin with, later calls add one. Without notable prizes
  // there is nothing to draw from, and the loop doesn't run.
  for (std::uint32_t i = LogOf(room).empty() ? 12 : 1; i && !notable.empty(); --i)   // others have drawn meanwhile
    AddLog(room, std::uint32_t(Drawn(notable)->id), ProfileOf(Stranger(std::uint32_t(gChance() % 900))));
  TSCM_LOTTERY_CORE_SHOW_LOG answer;
  // Numbers begin with 1, so a client that names 0 gets the whole log; one that names 40 gets 41
  // and above.
  for (const auto& log : LogOf(room))
    if (log->LogId > ask.LogID) answer.ShowLog.push_back(log);
  room.Send(SCM_LOTTERY_CORE_SHOW_LOG, answer);
}

const NumberName kSharedStep{"shared step {0} of {1}"};
// The draws of all open a step, but each captain takes it for himself, and once: kSharedStep is
// kept in his own room.
static void GiveStep(Room& room, const TCSM_LOTTERY_CORE_GLOBAL_STAGE_AWARD& ask) {
  const auto lottery = FindMetaData<StdLotteryCore>(int(ask.StdLotteryCorelID));
  const auto steps = lottery ? FindMetaData<StdLotteryCoreStageGlobal>(lottery->GlobalStageAwardLib)
                             : Row<StdLotteryCoreStageGlobal>();
  // The client counts steps from 0, the columns from 1: StageIdx 2 is step 3. An unknown lottery
  // or step leaves the count at 0.
  const int step = int(ask.StageIdx) + 1, count = steps ? NumberedColumn(steps, "StageCnt", step) : 0;
  std::int64_t& isTaken = room.Number(kSharedStep, step, ask.StdLotteryCorelID);
  // The count is looked at first, so asking for an unknown lottery doesn't create a shared record.
  if (count < 1 || int(SharedDraw(room, ask.StdLotteryCorelID).GlobalCnt) < count || isTaken)
    return room.Send(SCM_LOTTERY_CORE_ERROR, {.error = PROTO_ERROR::eError_Task_CannotGetReward});
  isTaken = true;
  GiveAll(room, GetMetaData<StdLotteryCoreStageAward>(NumberedColumn(steps, "StageLib", step)), "StageAwardItem",
          "StageAwardCnt");
  room.Send(SCM_LOTTERY_CORE_GLOBAL_STAGE_AWARD_UPDATE,
            {.StdLotteryCorelID = ask.StdLotteryCorelID, .StageGotAward = ask.StageIdx});
}
// The client is told each taken step by itself, with the same message as when it was taken. Step 3
// goes out as StageGotAward 2, the client's way of counting.
static void TellSteps(Room& room) {   // that he has taken
  for (const auto& lottery : RowsWhere<StdLotteryCore>([](auto& row) { return row.GlobalStageAwardLib > 0; }))
    for (std::uint32_t step = 1; step <= 10; ++step)
      if (room.Number(kSharedStep, step, lottery->Id))
        room.Send(SCM_LOTTERY_CORE_GLOBAL_STAGE_AWARD_UPDATE,
                  {.StdLotteryCorelID = std::uint32_t(lottery->Id), .StageGotAward = step - 1});
}

const Answers kSharedDraws{{CSM_LOTTERY_CORE_GLOBAL_INFO, TellSharedDraw},
                           {CSM_LOTTERY_CORE_GLOBAL_STAGE_AWARD, GiveStep},
                           {CSM_LOTTERY_CORE_SHOW_LOG, TellLog}};
const Events kAtLogin{{EachLogin, TellSteps}};
}
