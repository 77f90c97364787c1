/*
 * Shows a newcomer's first days as tabs, with the tasks and gift of one chosen day and the chests
 * for the progress of the whole week. OnOpen picks the day, and from then on mDay decides what
 * ReloadDatas draws, until a tab is pressed. The figures come from NewcomerWeek and the settings
 * from tables; the screen keeps no copy of them. Taking the day's gift only sends a request, and
 * the screen is drawn again when NewcomerWeek reports an update. The time left is the exception,
 * as it is worked out in OnUpdate.
 */
#include "tasks/week/NewerTaskUILogic.h"

#include "core/doors/toasts.h"
#include "core/lookups/items.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/activities/newcomer_week.h"
#include "data/global/player/player.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_THE7DAYACTIVITY.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdNew7DayInstall.h"
#include "tables/StdNew7DayStage.h"
#include "tables/StdTaskManage.h"
#include "ui/common/help.h"

const TemplateOf<NewerTaskUILogic> kTemplate{"NewerTask/NewerTaskFrame"};

namespace {
enum Setting { DayPrize = 2, Length = 5, MostProgress = 6 };   // rows of StdNew7DayInstall; the length in seconds
}   // namespace
// A setting without a row counts as 0, so callers must be able to live with that.
static int ValueOf(Setting id) {
  const auto row = GetMetaData<StdNew7DayInstall>(id);
  return row ? row->Value : 0;
}

static int DayToShow() {   // today, unless a prize waits on an earlier day alone
  const auto& week = Datas<NewcomerWeek>();
  const int today = std::min(week.OpenDays(), NewcomerWeek::kDays);
  // Goes backwards, so the latest day with news wins: on day 5 with news on 2 and 4 it gives 4,
  // and with news on 5 as well it gives 5.
  for (int day = today; day >= 1; --day)
    if (week.HasNews(day)) return day;
  return today;
}
// Chosen on opening and not in ReloadDatas, so that an update does not pull the player away from
// the tab he is on.
void NewerTaskUILogic::OnOpen(const Any&) { mDay = DayToShow(); }
void NewerTaskUILogic::ShowUI(const Any& param) {
  OnSendToServerGuideTaskInfo();
  Screen::ShowUI(param);
}

void NewerTaskUILogic::ReloadDatas() {
  const auto& week = Datas<NewcomerWeek>();
  const auto tasks = mOrder.Keep(week.TasksOf(mDay), [](auto& task) { return task->protoID; });
  const int finished = week.FinishedTasksOf(mDay);
  mTasks.Fill(tasks.size(), [&](WeekTask& cell, int i) { cell.ReFleshData(tasks[i]); });
  // Stars light up by number and not by task: with 3 of 5 finished the first three shine,
  // whichever tasks those were.
  mStars.Fill(tasks.size(), [=](Star& star, int i) { star.mLight.SetActive(i < finished); });
  ShowDays();
  ShowStages();
  RefleshBtnDayReward();
}

void NewerTaskUILogic::OnUpdate() {
  const auto role = Datas<Player>().PlayerInfo;
  // With a length of 604800, a role created at 1000000 and a clock at 1500000, 104800 seconds are
  // left, a little over a day. Without player data the creation time is 0, which puts the end far
  // in the past and shows zeros.
  const std::int64_t left = (role ? role->CreateTime : 0) + ValueOf(Length) - CurServerTime();
  mTimeLeft->text =
      left < 1 ? "00:00:00" : Localise("ID_7dayActivityEndTime", GameUtil::FormatTimeToStr(left, TimeFormat::DHM_L));
}

// Days

void NewerTaskUILogic::ShowDays() {
  const auto& week = Datas<NewcomerWeek>();
  // Days count from 1, tabs from 0.
  mDays.SetCurTagIndex(mDay - 1);
  mDays.Fill(NewcomerWeek::kDays, [&](DayTag& tag, int i) {
    const int day = i + 1;
    const bool isOpen = day <= week.OpenDays();
    tag.lblDay->text = Localise(Format("ID_NewSoldieSevenDay{0}", day));
    tag.lblDay.SetActive(isOpen);
    tag.goLock.SetActive(!isOpen);
    tag.sprRed.SetActive(week.HasNews(day));
  });
}
void NewerTaskUILogic::OnClickDay(int index) {
  // The index is one less than the day, so with 3 open days index 2 passes and index 3 is refused.
  if (index < Datas<NewcomerWeek>().OpenDays()) {
    mDay = index + 1;
    ReloadDatas();
  } else {
    ShowToast(Localise("ID_NewSoldieSevenDayUnlocked"));
    // Puts the selection back on mDay, since the press was on a tab that stays closed.
    ShowDays();
  }
}

void NewerTaskUILogic::RefleshBtnDayReward() {
  const auto& week = Datas<NewcomerWeek>();
  const Prize state = week.StateOfDay(mDay);
  mTake.SetText(state == Prize::NotYet
                    ? Localise("ID_New7Day_Desc_5", week.FinishedTasksOf(mDay), week.TasksOf(mDay).size())
                    : Localise(state == Prize::Taken ? "ID_Task_StatusFinished" : "ID_Receive"));
  // Stays enabled after the gift is taken, so that a press still reaches ClickDayReward and gets
  // its message.
  mTake->isEnabled = state != Prize::NotYet;
  mTakeFace->spriteName = state == Prize::Waits ? "qiri_btnl0" : "qiri_btnl";
  // One setting serves for all days, so the picture does not depend on mDay.
  if (const auto item = GetMetaData<StdItem_Stuff>(ValueOf(DayPrize)))
    mDayPrize->path = GameUtil::GetItemTexture2DPath(*item);
}
void NewerTaskUILogic::ClickDayReward() {
  if (Datas<NewcomerWeek>().StateOfDay(mDay) == Prize::Waits) return SendToServerGuideDayReward(mDay);
  ShowToast(Localise("ID_New7Day_Desc_4"));
}

// The whole week

// The chests stand at equal distances, whatever lies between them: the bar ends at the last one that was reached, or on
// the way to the next.
static float BarUpTo(int done, const List<Row<StdNew7DayStage>>& stages) {
  float from = 0, needed = 0;
  for (std::size_t i = 0; i < stages.size(); ++i) {
    const float at = (float(i) + 0.5f) / float(stages.size()), next = float(stages[i]->NeedValue);
    if (float(done) < next) return from + (at - from) * (float(done) - needed) / (next - needed);
    from = at;
    needed = next;
  }
  return 1;
}
void NewerTaskUILogic::ShowStages() {
  const auto stages = EveryRow<StdNew7DayStage>();
  const auto rewards = Datas<NewcomerWeek>().Rewards;
  // At least 1, so the text never reads as out of 0. The bar itself goes by the stages and does
  // not use this number.
  const int most = std::max(ValueOf(MostProgress), 1), done = rewards ? int(rewards->Progress) : 0;
  mBar->Set(BarUpTo(done, stages));
  mBarValue->text = Format("{0}/{1}", done, most);
  // Without stages, size() - 1 would wrap around to a huge count, and back() would have no
  // element.
  if (stages.empty()) return;
  mStages.Fill(stages.size() - 1, [&](WeekStage& cell, int i) { cell.Reflesh(stages[i], i + 1); });
  // The last chest has a place of its own outside the grid, and takes kDays as its number instead
  // of its position.
  mLastStage->Reflesh(stages.back(), NewcomerWeek::kDays);
}

void NewerTaskUILogic::ClickHelp() { ShowHelp("ID_NewerTask_bangzhu"); }
