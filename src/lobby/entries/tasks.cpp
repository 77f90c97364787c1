// Tasks, and what helps new players.
#include "data/global/player/tasks.h"
#include "core/doors/toasts.h"
#include "core/switches.h"
#include "data/global/activities/beginners.h"
#include "data/global/activities/newcomer_week.h"
#include "data/global/activities/period.h"
#include "data/global/activities/seven_days.h"
#include "data/global/activities/sign_in.h"
#include "data/global/guides/handbook.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/player/player.h"
#include "data/tables/switch_ids.h"
#include "engine/view/icons.h"
#include "messages/PROTO_PERIODACTIVITY.h"
#include "net/codec/handlers.h"
#include "tables/StdFunctionUnlock.h"
#include "tables/StdPeriod.h"
#include "ui/common/lobby_entries.h"
#include "ui/framework/screen.h"
using namespace FunctionPreviewHelper;

// Handles the buttons for tasks and for help to new players. Most entries only name a screen,
// while two handlers look at the player's data first: the day task needs a filled list, the period
// activity a record and its table row. That same record and row also supply the icon of the period
// button.
static void OnClickShowDayTaskUI() {
  // The button can be on while the list is empty; then the click ends with a log entry and no
  // screen.
  if (Datas<Tasks>().ListSpecialTask.empty()) return LogError(Ui, "Day task enabled but no task now?");
  OpenByName("DayTaskUILogic");
}
// An empty text from PeriodLack means that nothing is lacking. Otherwise the text itself goes into
// the toast, so the caller needs no message of its own and can simply stop.
static bool MayEnter(const StdPeriod& period) {   // else it tells why not
  const std::string lack = PeriodLack(period);
  if (!lack.empty()) ShowToast(lack, Refusal);
  return lack.empty();
}
static std::string PeriodIcon() {   // of its own, once somebody has drawn it
  const auto record = Datas<PeriodActivity>().GetPeriodInfoById(std::uint32_t(PeriodActivityGroupType::NewPlayer));
  const auto period = record ? FindMetaData<StdPeriod>(int(record->stdid)) : Row<StdPeriod>();
  // The result is empty in three cases: no record for the new players' group, no row for the
  // record's stdid, or no icon under the name in openButton.
  return period && view::HasIcon(period->openButton) ? period->openButton : "";
}
// Goes from the group's record through its stdid to the StdPeriod row; both must be there before a
// request is sent or the screen opens.
static void OnClickPeriodActivityButton() {
  constexpr std::uint32_t kNewPlayers = std::uint32_t(PeriodActivityGroupType::NewPlayer);
  const auto record = Datas<PeriodActivity>().GetPeriodInfoById(kNewPlayers);
  const auto period = record ? GetMetaData<StdPeriod>(int(record->stdid)) : Row<StdPeriod>();
  // The order matters: a missing record leaves period empty, so the first test returns before
  // record is read. MayEnter is asked only while mileageinfo is empty; a player with entries there
  // gets in without the check and without a toast.
  if (!period || (record->mileageinfo.empty() && !MayEnter(*period))) return;
  Send(PROTO_PERIODACTIVITY::CM_GETACTIVITYINFO);
  OpenByName("PeriodActivityMainUILogic", int(kNewPlayers));
}
static void OnClickAdviserButton() { OpenByName("AdviserUILogic", 1); }
// Needs a row for BtnAdviser with isOpen at 1 and a military rank that has reached unlockLevel.
// With an unlockLevel of 5, rank 4 is too low and rank 5 is enough.
static bool IsAdviserDue() {
  const auto adviser = GetMetaData<StdFunctionUnlock>(FunctionPreviewHelper::BtnAdviser);
  return adviser && adviser->isOpen == 1 && Datas<Player>().MilitaryRank() >= adviser->unlockLevel;
}

// DayTaskButton is the only entry here with needsRank. The secretary has two conditions, the
// switch in part and the unlock of the feature. The help button is due as long as IsReView is off.
const LobbyEntry kEntries[]{
    {"DayTaskButton",
     "ID_DayTask",
     OnClickShowDayTaskUI,
     TiaoZhan,
     {.needsRank = true, .abroad = FunctionSwitch::DailyChallenge, .hasNews = HasDayTaskNews}},
    {"TaskChainButton",
     "ID_MainIconTaskChain",
     "TaskChainUILogic",
     MainTaskChain,
     {.isDue = IsTaskChainDue, .hasNews = HasTaskChainNews}},
    {"NewerTaskButton",
     "ID_NewerTask_1",
     "NewerTaskUILogic",
     0,
     {.isDue = IsNewcomer, .hasNews = HasNewcomerNews, .isFirstGift = true}},
    {"TeXunButton",
     "ID_TeXun",
     "SevenDaysTaskUILogic",
     0,
     {.isDue = IsTrainingDue, .hasNews = HasTrainingNews, .isFirstGift = true}},
    {"The8DayButton",
     "ID_The8DayLoginReward",
     "LoginReceiveTheAwardUILogic",
     Login8day,
     {.isDue = IsThe8DayDue, .hasNews = HasThe8DayNews, .isFirstGift = true}},
    {"PeriodButton",
     "ID_StdPeriod_Linghangzhemiaoshu",
     OnClickPeriodActivityButton,
     0,
     {.isDue = IsPeriodDue, .hasNews = HasPeriodNews, .name = PeriodName, .icon = PeriodIcon, .isFirstGift = true}},
    {"BtnGuideShipSelect",
     "ID_Guide_BtnGuideShipSelect",
     "GuideSelectShipUILogic",
     0,
     {.part = FunctionSwitch::FirstShipChoice}},
    {"HandBookButton",
     "ID_HandBook",
     "HandBookUILogic",
     HandBook,
     {.isDue = IsHandBookDue, .hasNews = HasHandBookNews}},
    {"SecretaryButton",
     "ID_MainUI_Secretary",
     "SecretaryUILogic",
     Secretary,
     {.part = FunctionSwitch::Secretary, .isDue = [] { return GetIsFunctionUnlock(Secretary); }}},
    {"BtnAdviser", "ID_QuickUIJump_68", OnClickAdviserButton, 0, {.isDue = IsAdviserDue}},
    {"HelpButton", "ID_Help", "NewHelpUILogic", BangZhu, {.isDue = [] { return !gSwitches.IsReView; }}},
    {"ShowTaskButton", "ID_Task", "TaskUILogic", RenWu, {.hasNews = HasTaskNews, .isFirstGift = true}},
};
