// Knows which activities have a red point.
#include "data/global/activities/red_points.h"

#include "data/global/activities/activity_entries.h"
#include "data/global/activities/activity_tasks.h"
#include "data/global/activities/lottery_core.h"
#include "data/global/activities/sign_in.h"
#include "data/global/carnival/carnival.h"
#include "data/global/carnival/carnival_rewards.h"
#include "data/global/carnival/war_orders.h"
#include "data/global/minigames/small_games.h"
#include "data/global/player/daily_gains.h"
#include "data/global/player/tasks.h"
#include "data/global/records.h"
#include "data/global/shops/cards.h"
#include "data/global/shops/exchange.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_ACTIVITY_TASK.h"
#include "messages/PROTO_CARNIVAL_PARTY.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_EXCHANGE.h"
#include "messages/PROTO_SIGN_IN.h"
#include "tables/StdCapsule.h"
#include "tables/StdInvitationGroup.h"

// The table lives inside a function so that it is built on first use. Static ActivityRedPoint
// objects in other source files may be constructed before this file's own statics, and a plain
// global might not exist yet when they register.
static Dict<std::uint32_t, ActivityRedPoint::Asks>& Known() {
  static Dict<std::uint32_t, ActivityRedPoint::Asks> known;
  return known;
}
// One entry for each type: a second registration of the same type replaces the first.
ActivityRedPoint::ActivityRedPoint(std::uint32_t type, Asks hasRedPoint) { Known()[type] = hasRedPoint; }

// Asks is a plain function pointer, so the lambda can't capture anything. What it needs has to
// come from the stored data or from the activity id.
static const ActivityRedPoint kWeekCards{PROTO_ACTIVITY::ID_ActivityWeekCard,
                                         [](int) { return IsRedPointWeekCard1() || IsRedPointWeekCard2(); }};
static const ActivityRedPoint kFishing{PROTO_ACTIVITY::ID_ActivityFishing, SmallGameFishingRedPoint};
static bool HasTaskReward(int activity) {
  return AnyOf(Datas<ActivityTasks>().GetActTaskInfo(std::uint32_t(activity)),
               [](auto& task) { return task->Status == PROTO_ACTIVITY_TASK::ETaskStatus_waitReward; });
}
static const ActivityRedPoint kTasks{PROTO_ACTIVITY::ID_Task, HasTaskReward};

static Ref<PROTO_CARNIVAL_PARTY::TInvitationGroup> ThemePassOf(int activity) {   // none: it is no pass of a festival's
  for (const auto& pass : Datas<Carnival>().GetCarnivalInviationGroupsByType(kThemePasses))
    if (GetMetaData<StdInvitationGroup>(int(pass->GroupID))->ActivityID == activity) return pass;
  return nullptr;
}
// A festival's pass is looked up by activity id before the type is considered, so its own red
// point wins over a function registered for that type. A type without an entry yields a null
// function, hence the test before the call.
bool IsRedPoint(std::uint32_t type, int activityId) {
  if (const auto pass = ThemePassOf(activityId)) return IsThemeWarorderGroupRedpoint(pass->GroupID);
  const auto hasRedPoint = ValueAt(Known(), type);
  return hasRedPoint && hasRedPoint(activityId);
}

// The activity centre
using PROTO_ACTIVITY::TActivity;

// All four conditions must hold: the function isn't closed, there is a title, the type isn't one
// of those listed, and it is no carnival invitation. Time plays no part here; EventsInCentre adds
// that. A new type with a title shows up in the centre unless it is added to the list.
bool IsInCentre(const TActivity& activity) {
  using namespace PROTO_ACTIVITY;
  static constexpr std::uint32_t others[] = {
      ID_RaiseWarFund,   ID_CampFight, ID_Carnival,    ID_YaoJiang,   ID_CastingShip, ID_Regression, ID_ChainPack,
      ID_PeriodActivity, ID_Temp1,     ID_BattlePeaks, ID_DiggerGame, ID_ColorEgg,    ID_NewExChange};
  constexpr std::uint32_t kClosedFunctions = 99999;   // TypeEx
  return activity.TypeEx != kClosedFunctions && !ToText(activity.title).empty() &&
         std::ranges::find(others, activity.type) == std::end(others) && !IsCarnivalInvationActivity(activity);
}
List<Ref<TActivity>> EventsInCentre() {
  return Where(Datas<Activities>().GetAllActivityList(),
               [](auto& activity) { return IsInCentre(*activity) && IsInShowTime(activity); });
}

// The daily and the monthly reward are independent. If the daily record is missing, that half
// gives nothing, but the month is still asked.
static bool HasSignInReward() {
  const auto& signIn = Datas<SignIn>();
  const auto today = signIn.GetSignInDataByIndex(0);
  return (today && !today->Is_SignIn) || signIn.bIsMonthSignInCanAward();
}
static bool HasFirstRecharge() {
  const auto first = Datas<Cards>().mFirstRecharge;
  return first && first->status == PROTO_DIAMOND::ERewardStatus_waitReward;
}
static bool HasCardReward(const TActivity& activity) {
  const auto card = CardOfActivity(activity.type);
  return card && card->CanGet && card->Remain;
}
// The draws made are compared with the machine's free ones: 0 drawn of 1 free is a red point, 1 of
// 1 isn't. A machine without an entry in GachaDic gives none, even if its row grants free draws.
static bool HasFreeCapsule(const TActivity& activity) {
  return AnyOf(RowsWhere(&StdCapsule::ActivityID, int(activity.id)), [](auto& machine) {
    const Gacha* drawn = Datas<SmallGames>().GachaDic.TryGet(std::uint32_t(machine->StdCapsuleID));
    return drawn && int(drawn->buycnt) < machine->StartCurrencyFree;
  });
}
// This switch is separate from the table that IsRedPoint reads: a type added here isn't known
// there, nor the other way round. Tasks are in both and share HasTaskReward. Types without a case
// have no news, though the centre may show them.
bool HasActivityNews(const TActivity& activity) {
  switch (activity.type) {
    case PROTO_ACTIVITY::ID_Stamina: return Datas<DailyGains>().GetNextStaminaTime();
    case PROTO_ACTIVITY::ID_Signin: return HasSignInReward();
    case PROTO_ACTIVITY::ID_Task: return HasTaskReward(int(activity.id));
    case PROTO_ACTIVITY::ID_MuchConditionTask: return Datas<Tasks>().SetRedPointShow(int(activity.id));
    case PROTO_ACTIVITY::ID_FirstRecharge: return HasFirstRecharge();
    // An exchange counts only while the player keeps its reminder on and it can be made now. Both
    // are asked for each exchange of this activity.
    case PROTO_ACTIVITY::ID_ExChange:
      return AnyOf(ValueAt(Datas<Exchange>().ListTExchange, int(activity.id)), [](auto& taken) {
        return IsExchangeReminderOn(taken->ExchangeID) && Datas<Exchange>().CanExchangeNow(*taken);
      });
    case PROTO_ACTIVITY::ID_WeekCard:
    case PROTO_ACTIVITY::ID_MonthCard: return HasCardReward(activity);
    case PROTO_ACTIVITY::ID_MemberEquipLotteryShop:
    case PROTO_ACTIVITY::ID_ActivityTurntable: return IsShowLotteryCoreRedPoint(activity);
    case PROTO_ACTIVITY::ID_GachaMachine: return HasFreeCapsule(activity);
    default: return false;
  }
}
bool ActivityPointShow(const List<Ref<TActivity>>& activities) {
  return AnyOf(activities, [](auto& activity) { return HasActivityNews(*activity); });
}

bool HasActivityNews() { return ActivityPointShow(EventsInCentre()); }
// Narrower than HasActivityNews: if just a free capsule waits, the lobby has news but this returns
// null. With several matches, the first in the order of EventsInCentre is taken.
Ref<TActivity> EventWithPrize() {
  using namespace PROTO_ACTIVITY;
  for (const auto& activity : EventsInCentre()) {
    const std::uint32_t type = activity->type;
    const bool isWon = type == ID_Signin || type == ID_Task || type == ID_MuchConditionTask;
    if (isWon && HasActivityNews(*activity)) return activity;
  }
  return nullptr;
}
