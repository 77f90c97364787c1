/*
 * Shows a card for each day of training and keeps its countdown going. Opening asks the server for
 * the tasks, ReloadDatas gives each card its task, and OnUpdate then refreshes only the timers.
 * All times come from SecondsTo, measured from the making of the role. When a card's day begins or
 * ends, the card asks the server again instead of working out the new state, and the news that
 * follows reloads the cards.
 */
#include "tasks/list/SevenDaysTaskUILogic.h"

#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/items/cost.h"
#include "data/global/player/player.h"
#include "data/global/player/tasks.h"
#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_TASK.h"
#include "tables/StdTask.h"
using namespace PROTO_TASK;

const TemplateOf<SevenDaysTaskUILogic> kTemplate{"SevenDaysTaskFrame"};

void SevenDaysTaskUILogic::ShowUI(const Any& param) {
  OnSendToServerNewPlayer();
  Screen::ShowUI(param);
}
void SevenDaysTaskUILogic::ReloadDatas() {
  // Deleted tasks get no card, while taken and expired ones keep theirs.
  const auto tasks = Where(Datas<Tasks>().GetMTaskInfos(ETaskType_SevenDays),
                           [](auto& task) { return task->status != ETaskStatus_delete; });
  mDays.Fill(tasks.size(), [&](Day& day, int i) { day.ReloadDatas(tasks[i]); });
}
void SevenDaysTaskUILogic::OnUpdate() {
  for (int i = 0; i < mDays.Size(); ++i) mDays[i].RefreshTimer();
}

// A row of StdTask is a day: ConditionP1 is its number, P2 and P3 are its tasks.
// A day begins so many times 24 hours after the role was made.
static std::int64_t SecondsTo(int day) {
  constexpr int kDay = 86400;
  const auto role = Datas<Player>().PlayerInfo;
  // Positive while the day lies ahead, zero or less once it has begun. Day 3 begins 2 * 86400 =
  // 172800 seconds after the role was made. The product is taken in 64 bits. Without a role the
  // time counts from 0, so the days seem long past.
  return (role ? role->CreateTime : 0) + std::int64_t(day - 1) * kDay - CurServerTime();
}
static int DayOf(const TTaskInfo& task) { return GetMetaData<StdTask>(int(task.taskid))->ConditionP1; }

void SevenDaysTaskUILogic::Day::ReloadDatas(const Ref<TTaskInfo>& task) {
  mTask = task;
  const int day = DayOf(*task);
  // A day ends at the moment the next one begins, so the end of day 7 is asked for as the
  // beginning of day 8.
  const bool isLocked = SecondsTo(day) > 0, isOver = SecondsTo(day + 1) <= 0;
  // 2 before the day begins, 1 while it runs, 0 when it is over. Set here so that RefreshTimer
  // below finds no change and doesn't send a request at each reload.
  mBorders = isLocked + !isOver;
  const bool waits = task->status == ETaskStatus_waitReward, isTaken = task->status == ETaskStatus_finish;
  mName->text = Localise("ID_TeXun_Part", day);   // no "day": others begin at midnight
  mPicture->path = Format("poster/training_{0}", day);
  mStatus->text = Localise(isTaken                              ? "ID_Task_StatusFinished"
                           : task->status == ETaskStatus_expire ? "ID_Task_StatusExpire"
                                                                : "ID_Task_StatusUnFinished");
  mTake.SetActive(waits);
  // Gives way to the button when a prize waits, and to the lock before the day begins.
  mStatus.SetActive(!waits && !isLocked);
  mToday.SetActive(!isLocked && !isOver && !isTaken);
  mLock.SetActive(isLocked);
  mConditions.SetActive(!isLocked);
  // The countdown is for a day still ahead or running; a taken or expired task has nothing left to
  // wait for.
  mTime.SetActive(!isOver && !isTaken && task->status != ETaskStatus_expire);
  ShowConditions();
  ShowPrizes();
  RefreshTimer();
}

void SevenDaysTaskUILogic::Day::ShowConditions() {
  const auto row = GetMetaData<StdTask>(int(mTask->taskid));
  // A day's two tasks are of another type than the day itself, so they are looked up in that list.
  const auto known = Datas<Tasks>().GetMTaskInfos(ETaskType_Other);
  List<Ref<TTaskInfo>> parts;
  // An id of zero or less means no task, and one the server hasn't sent is left out, so a card can
  // show fewer than two lines.
  for (const int id : {row->ConditionP2, row->ConditionP3})
    if (const auto part = id > 0 ? FindBy(known, &TTaskInfo::taskid, id) : nullptr) parts.push_back(part);
  mConditions.Fill(parts.size(), [&](Condition& line, int i) {
    // A part counts as done whether or not its own reward is still waiting.
    const bool isDone = parts[i]->status == ETaskStatus_finish || parts[i]->status == ETaskStatus_waitReward;
    const auto part = GetMetaData<StdTask>(int(parts[i]->taskid));
    line.mContent->text = ToText(part->describe);
    line.mProgress->text = Format("{0}/{1}", parts[i]->progress, part->ConditionP1);
    line.mFinished.SetActive(isDone);
    line.mProgress.SetActive(!isDone);
  });
}
void SevenDaysTaskUILogic::Day::ShowPrizes() {
  const auto row = GetMetaData<StdTask>(int(mTask->taskid));
  const auto prizes = ItemsIn(*row, "unLvReward", "unLvRewardNum");
  mPrizes.Fill(prizes.size(),
               [&](TaskItemContentItem& cell, int i) { cell.ReloadDatas(prizes[i].mCount, prizes[i].itemId); });
}

void SevenDaysTaskUILogic::Day::RefreshTimer() {
  const std::int64_t begins = SecondsTo(DayOf(*mTask)), ends = SecondsTo(DayOf(*mTask) + 1);
  const int borders = (begins > 0) + (ends > 0);
  // The new count is stored before the request, so crossing a border asks once and not at each
  // update. When a day begins, 2 becomes 1, the request goes out, and the text changes at a later
  // call.
  if (std::exchange(mBorders, borders) != borders) return OnSendToServerNewPlayer();   // what is to do now?
  mTime->text = begins > 0 ? Localise("ID_SevenDaysTask_StartItemLabel", GameUtil::FormatTimerString(begins))
                : ends > 0 ? Localise("ID_SevenDaysTask_EndTimeLabel", GameUtil::FormatTimerString(ends))
                           : Localise("ID_SevenDaysTask_End");
}
// Only asks for the prize; the card keeps its state until news comes.
void SevenDaysTaskUILogic::Day::OnClickGoToButton() { OnSendToServerTaskGetRewards(mTask->taskid); }
