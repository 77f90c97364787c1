// The pages of the activity centre, each with an activity of its kind.
#include "../opener.h"
#include "core/text/server_time.h"
#include "data/global/activities/activity_tasks.h"
#include "data/global/activities/sign_in.h"
#include "data/global/player/daily_gains.h"
#include "data/global/player/player.h"
#include "events/centre/ActivityPage.h"
#include "messages/PROTO_ACTIVITY_TASK.h"
#include "messages/PROTO_SIGN_IN.h"
#include "messages/PROTO_STAMINA.h"
#include "tables/StdItem_Stuff.h"
using namespace PROTO_ACTIVITY;

static Ref<TActivity> Running(std::uint32_t type, std::uint32_t id, const char* content) {
  const auto now = std::uint32_t(CurServerTime());
  return TActivity{.id = id, .type = type, .Content = content, .StartTime = now - 86'400, .StopTime = now + 6 * 86'400};
}

static void ShowSignIn() {
  using namespace PROTO_SIGN_IN;
  constexpr std::uint32_t kPrizes[] = {2101, 1200103, 1200502, 1202002, 1203008, 1200204, 2102};
  TSignInInfo calendar{.MaxDayCout = 31};
  for (int day = 1; day <= 31; ++day)
    calendar.Data.push_back(
        TSignInData{.CurDay = day, .bSignIn = day < 10, .id = kPrizes[(day - 1) % 7], .num = std::uint32_t(day)});
  Datas<SignIn>().AddSignInData(0, calendar);
  Datas<SignIn>().MonthSignInfo =
      TMonthSign{.Cur_Month = 12, .MonthSignCount = 15, .MonthSignRecord = {TMonthRecord{7, true}}};
  OpenByName("SigninLogic", Running(ID_Signin, 2001, ""));
}
static void ShowFuel() {
  const auto soon = std::uint32_t(GameTime()) + 4000;
  Datas<DailyGains>().AddStaminaGetInfo(1, PROTO_STAMINA::TStaminaGetInfo{1, soon, soon + 1000, 60, false});
  OpenByName("StaminaLogic", Running(ID_Stamina, 2002, "Report to the mess at noon and in the evening."));
}
static void ShowTasks() {
  using namespace PROTO_ACTIVITY_TASK;
  for (std::uint32_t i = 1; i <= 8; ++i) {
    Datas<ActivityTasks>().AddActTaskData(TTaskData{.TaskID = i,
                                                    .ActivityID = 2003,
                                                    .Name = "Win naval battles",
                                                    .GuideButton = i % 2 ? 100u : 0u,
                                                    .IsShowCount = 1,
                                                    .Target = i * 5,
                                                    .Rewards = {TItem{2101, 8000}, TItem{1200502, 2}, TItem{2102, 20}}});
    Datas<ActivityTasks>().AddActTaskInfo(
        TTaskInfo{.TaskID = i, .ActivityID = 2003, .Progress = 5, .Status = ETaskStatus(i % 4 + 1)});
  }
  OpenByName("ActivityTaskLogic", Running(ID_Task, 2003, "Finish the tour and get to know every part of the islands."));
}
const Opener kOpeners[] = {
    {"SigninLogic", ShowSignIn},
    {"StaminaLogic", ShowFuel},
    {"ActivityTaskLogic", ShowTasks},
    {"ActivityNotice", [] { OpenByName("ActivityNotice", Running(ID_Notice, 2008, "ID_Rank_RedPacket_Help")); }},
};
