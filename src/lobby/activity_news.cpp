// Which of the lobby's buttons for activities, offers and tasks have news. entry_news.cpp knows the others.
#include "core/lookups/global_variables.h"
#include "core/text/calendar.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/activities/beginners.h"
#include "data/global/activities/digger.h"
#include "data/global/activities/funds.h"
#include "data/global/activities/lottery_core.h"
#include "data/global/activities/lucky_shooting.h"
#include "data/global/activities/main_tasks.h"
#include "data/global/activities/navigation.h"
#include "data/global/activities/period.h"
#include "data/global/activities/red_points.h"
#include "data/global/activities/newcomer_week.h"
#include "data/global/activities/seven_days.h"
#include "data/global/activities/sign_in.h"
#include "data/global/carnival/carnival_rewards.h"
#include "data/global/carnival/war_orders.h"
#include "data/global/guides/handbook.h"
#include "data/global/guild/bosses.h"
#include "data/global/guild/guild.h"
#include "data/global/market/munition_store.h"
#include "data/global/matches/camp_fight.h"
#include "data/global/minigames/lucky_shoot_data.h"
#include "data/global/player/RedPontStateController.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/player/player.h"
#include "data/global/player/server_time.h"
#include "data/global/records.h"
#include "data/global/shops/cards.h"
#include "data/global/shops/exchange.h"
#include "data/global/shops/gift_tabs.h"
#include "data/global/shops/recharge.h"
#include "data/tables/queries.h"
#include "lobby/entry_rules.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_FIRST_RECHARGE.h"
#include "messages/PROTO_LUCKYSHOOTING.h"
#include "messages/PROTO_MUNITION_STORE.h"
#include "messages/PROTO_PERIODACTIVITY.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SUBSCRIBE.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "messages/PROTO_THE7DAYACTIVITY.h"
#include "tables/StdLuckyShootingReward.h"
#include "tables/StdTaskMainLine.h"
#include "tables/StdTaskManage.h"
#include "tables/StdThe7dayActivityShop.h"
#include "tables/StdThe7dayProgressReward.h"

constexpr int kCanTake = 1;   // status of tasks in most of these messages

// Callers negate this: their button has news until the state is recorded.
static bool WasSeen(RedPontStateController::ERedPonntState entry) {
  return Datas<RedPontStateController>().HaveState(entry);
}

bool HasCampFightNews() { return Datas<CampFight>().HasNews(); }
bool HasMilitarySuppliesNews() { return HasFreeMilitarySupplies(); }
bool HasHandBookNews() {
  const auto& book = Datas<Handbook>();
  return !book.GetManualFinishedTaskList().empty() || (book.IsManualFinished() && !book.IsManualFianlRewardRecived()) ||
         book.IsCurManualTaskFinished();
}
// Global variable 172 picks the source: at 0 the war order is asked, otherwise the tasks of the
// carnival group. A group of 0 means no news.
bool HasCarnivalNews() {
  const std::uint32_t group = OnlyCarnivalGroup();
  return GameUtil::GetStdGlobalVariablesInt(172) == 0 ? IsIntegrationWarorderRedPoint(0, 0)
                                                      : group && IsHasCarnivalTaskCanGetReward(group);
}
bool HasThreeDayRewardNews() {   // days since the purchase, which is the first
  const auto rewards = Datas<FirstRecharge>().ReceiveThreeDayRewardInfo;
  if (!rewards || rewards->BuyTime == 0) return false;
  // Day numbers are subtracted, not seconds, so the count steps with the calendar and not 24 hours
  // after the purchase. Bought on day number 100 and seen on 102 gives 102 - 100 + 1 = 3: rewards
  // with GetDay 1 to 3 count if they are still NotGet.
  const std::uint32_t day = LocalTime(CurServerTime()).DayNumber() - LocalTime(rewards->BuyTime).DayNumber() + 1;
  return AnyOf(rewards->GetInfo, [=](auto& reward) {
    return reward->GetDay <= day && reward->Status == PROTO_FIRST_RECHARGE::EmAwardStatus_NotGet;
  });
}
bool HasNavigationNews() {
  return AnyOf(GetActivityNavigationData().ButtonList, [](auto& button) {
    const auto activity = Datas<Activities>().GetActivityEntryByActivityId(button.ActivityID);
    // A button whose activity has no entry is passed over, since the entry supplies the type that
    // IsRedPoint needs.
    return activity && IsRedPoint(activity->type, button.ActivityID);
  });
}
bool HasArmsDealerNews() {
  const auto dealer = Datas<MunitionStore>().MunitionStoreInfo;
  return dealer && dealer->boxnum_total != 0;
}
bool HasChainPackNews() { return !WasSeen(RedPontStateController::eXianShiLiBao); }
bool HasSmallGameNews() {
  return FunctionPreviewHelper::GetIsShowUnlockEffect(FunctionPreviewHelper::ZhanBei) || GetRecordRedPointState();
}
// A wheel has news for either of two reasons: one of its tasks can be taken, or its shots have
// reached a reward that is not in the records yet. With 12 shots, a reward with num 10 counts
// until its id stands in RewardRecords; one with num 15 doesn't.
static bool HasWheelReward(const LuckyShootData& wheel) {
  const auto& wheels = Datas<LuckyShooting>();
  const auto& info = *wheel.mShootingInfo;
  return AnyOf(wheel.mTastIdList,
               [&](auto& id) {
                 const auto task = wheels.GetLuckTaskData(id);
                 return task && task->status == kCanTake;
               }) ||
         AnyOf(RowsWhere(&StdLuckyShootingReward::activityid, int(wheel.mActivityId)), [&](auto& reward) {
           return reward->num <= int(info.LuckyShootingTimes) &&
                  !info.RewardRecords.Contains(std::uint32_t(reward->id));
         });
}
bool HasPlayerDrawNews() {
  return FunctionPreviewHelper::GetIsShowUnlockEffect(FunctionPreviewHelper::YaoJiang) ||
         AnyOf(Datas<LuckyShooting>().GetAllLuckyShootData(),
               [](auto& wheel) { return HasWheelReward(*wheel.second); });
}
bool HasThe8DayNews() { return Datas<SignIn>().CanReceive8DAYReward(); }
bool HasNewExchangeNews() { return Datas<Exchange>().FriendExchangeRedPiont(); }
// Besides the awards that PeriodActivity reports itself, the tasks within each stage are searched.
// Without a period for new players only the first question counts.
bool HasPeriodNews() {
  const auto& periods = Datas<PeriodActivity>();
  const auto period = periods.GetPeriodInfoById(std::uint32_t(PeriodActivityGroupType::NewPlayer));
  const auto hasDoneTask = [](auto& stage) {
    return AnyOf(stage->tasklist, [](auto& task) { return task->status == kCanTake; });
  };
  return periods.CanGetAwards(PeriodActivityGroupType::NewPlayer) ||
         (period && AnyOf(period->mileageinfo, hasDoneTask));
}
bool HasEndLessNews() { return Datas<Guild>().GuildPveRedPointOpen(); }
bool HasWorldBossNews() { return Datas<WorldBoss>().GetShowRedPoint(); }
bool HasVipNews() { return Datas<Recharge>().MainUIVIPRedPointState; }

bool HasTaskChainNews() { return bool(MainTasks::WhereIs(MainTasks::Chain()).reward); }
// The text is empty unless the chain has a current task with a row of its own and IsGuide is set.
std::string TaskChainTip() {
  const auto current = MainTasks::WhereIs(MainTasks::Chain()).current;
  const auto task = current ? GetMetaData<StdTaskManage>(current->taskId) : Row<StdTaskManage>();
  return task && Datas<NoviceGuidance>().IsGuide ? ToText(task->describe) : "";
}

bool HasNewcomerNews() {
  const auto& week = Datas<NewcomerWeek>();
  for (int day = 1; day <= NewcomerWeek::kDays; ++day)
    if (week.HasNews(day)) return true;
  return false;
}

// Events with tasks and an offer for each day, and their rows and records.
struct DailyEvent {
  // Compared with src in table rows and purchase records, so that events which share tables stay
  // apart.
  int source;
  int today;
  // Both lists are references: the event must not outlive the data it was made from. The callers
  // below build it within the call, which is short enough.
  const List<Ref<PROTO_THE7DAYACTIVITY::Task>>& tasks;
  const List<Ref<PROTO_THE7DAYACTIVITY::BuyRecord>>& purchases;
  int firstDay = 1;
};
// A day has news if one of its tasks can be taken, or if the shop has an offer for it and nothing
// was bought that day. Tasks count on pages up to kPages only, and only with a record whose status
// is kCanTake.
static bool HasDayNews(const DailyEvent& event, int day) {
  constexpr int kPages = 2;   // with tasks
  // Serves table rows and purchase records alike, as both carry src and daytime; the casts bring
  // their types together.
  const auto isOfDay = [&](const auto& row) { return int(row->src) == event.source && int(row->daytime) == day; };
  const auto isDone = [&](const Row<StdTaskManage>& row) {
    const auto task = FindBy(event.tasks, &PROTO_THE7DAYACTIVITY::Task::taskstdid, row->protoID);
    return row->page <= kPages && task && task->status == kCanTake;
  };
  // One purchase settles the whole day, even where the shop has several rows for it.
  const bool wasBought = AnyOf(event.purchases, isOfDay);
  // RowsWhere picks by day alone, so isOfDay still has to sort out the rows of other events.
  return AnyOf(RowsWhere(&StdTaskManage::daytime, day), [&](auto& row) { return isOfDay(row) && isDone(row); }) ||
         (!wasBought && AnyOf(RowsWhere(&StdThe7dayActivityShop::daytime, day), isOfDay));
}
// Looks through at most seven days from firstDay, never beyond today. With firstDay 8 and today 10
// it asks for days 8, 9 and 10; with today 20 it stops after 14. Past days count too, so a reward
// left lying there still shows.
static bool HasDailyEventNews(const DailyEvent& event) {
  for (int day = event.firstDay; day < event.firstDay + 7 && day <= event.today; ++day)
    if (HasDayNews(event, day)) return true;
  return false;
}

bool HasFirstWeekNews() {
  constexpr int kSource = 1;
  const auto& week = Datas<SevenDays>();
  const int today = int(week.The7DayActivityDayTime);
  // A box counts once the progress reaches its mark and until its id appears among the rewarded
  // ones.
  const auto isUntaken = [&](const Row<StdThe7dayProgressReward>& box) {
    return week.The7DayTaskProgress >= box->progress &&
           !FindBy(week.The7dayProgressRewaredList, &PROTO_THE7DAYACTIVITY::RewardRecord::boxid, box->protoID);
  };
  // The event runs over two weeks of days: on day 7 the window is 1 to 7, on day 8 it becomes 8 to
  // 14, and what is left from the first week no longer counts. The boxes are asked apart from the
  // days, so they stay news whatever day it is.
  return HasDailyEventNews({.source = kSource,
                            .today = today,
                            .tasks = week.The7dayTaskList,
                            .purchases = week.The7DayActivityBuyInfoList,
                            .firstDay = today > 7 ? 8 : 1}) ||
         AnyOf(RowsWhere(&StdThe7dayProgressReward::src, kSource), isUntaken);
}
// Unlike the first week, the source comes with the data. The window stays at days 1 to 7.
bool HasSpringNews() {
  const auto& week = Datas<SevenDays>();
  return HasDailyEventNews({.source = int(week.The7DayActivitySrcNew),
                            .today = int(week.The7DayActivityDayTimeNew),
                            .tasks = week.The7dayTaskListNew,
                            .purchases = week.The7DayActivityBuyInfoListNew});
}
// Reads the same task list as HasSpringNews, but has its own source, day and purchases. The source
// decides which rows are looked up in that list.
bool HasRegressionNews() {
  const auto& week = Datas<SevenDays>();
  return HasDailyEventNews({.source = week.mRegressionSrc,
                            .today = week.mRegressionDayTime,
                            .tasks = week.The7dayTaskListNew,
                            .purchases = week.TheRegresssionBuyInfoList});
}

bool HasWelfareNews() {
  const auto& funds = Datas<Funds>();
  const auto first = Datas<Cards>().mFirstRecharge;
  // The subscription's reward counts at status 0, unlike the tasks above, which count at 1, and
  // only while the subscription's own status is 1.
  return (first && first->status == PROTO_DIAMOND::ERewardStatus_waitReward) || funds.FundTaskHasBeenCompleted() ||
         (funds.mSubcriptionStatus == 1 && funds.mSubcriptionReward && funds.mSubcriptionReward->status == 0) ||
         FunctionPreviewHelper::GetIsShowUnlockEffect(FunctionPreviewHelper::FuLi);
}
bool HasLimitTimeGiftNews() {
  // A closed tab is skipped before its news is asked for.
  return AnyOf(GetAllPrimaryStd_ALLGift_Classify(),
               [](auto& tab) { return IsGiftTabOpen(tab) && HasGiftTabNews(tab); });
}
// Only the old battle remembers that the player has seen it.
bool HasPeakBattleNews() {
  using namespace FunctionPreviewHelper;
  return !GetIsFunctionVisible(PeaksBattleOld) && !GetIsFunctionVisible(PeaksBattle) &&
         !WasSeen(RedPontStateController::eDianFengZhiZhan);
}
