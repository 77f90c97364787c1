// Draws a task by its rules and its state.
#include "tasks/list/TaskItem.h"

#include "core/sound/ui_sound_player.h"
#include "core/text/dates.h"
#include "data/global/player/player.h"
#include "data/global/player/tasks.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/widgets/tween.h"
#include "handlers/player/tasks.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_TASK.h"
#include "tables/StdTask.h"
#include "ui/common/QuickUI.h"
using namespace PROTO_TASK;

// Without a player the level is 0, and ShowPrizes then looks for the prizes of stage 0.
static int LevelOf() {
  const auto player = Datas<Player>().PlayerInfo;
  return player ? int(player->Level) : 0;
}
static int ProgressOf(const TTaskInfo& task, const StdTask& row) {
  constexpr int kReachLevel = 3;   // completeCondition; nobody counts it
  // A goal of reaching a level reads the player's own level and stops at the goal: level 12 with a
  // goal of 10 shows 10/10. Other goals use the progress the server counts.
  return row.completeCondition == kReachLevel ? std::min(LevelOf(), row.ConditionP1) : int(task.progress);
}
// Rests on the order of the status values: runing and those before it count as open.
static bool IsOpen(const TTaskInfo& task) { return task.status <= ETaskStatus_runing; }

// False for a cell that has no task yet.
bool TaskItem::Shows(std::uint32_t taskId) const { return mTask && mTask->taskid == taskId; }

void TaskItem::ReloadDatas(const Ref<TTaskInfo>& task) {
  mTask = task;
  const auto row = GetMetaData<StdTask>(int(task->taskid));
  const bool isTaken = task->status == ETaskStatus_finish, isDone = isTaken || task->status == ETaskStatus_waitReward;
  mTitle->text = ToText(row->taskName);
  mContent->text = isTaken ? ToText(row->describe)
                           : Format("{0}/{1}  {2}", ProgressOf(*task, *row), row->ConditionP1, ToText(row->describe));
  // An icon number below 1 falls back on 1, so the name of the sprite is built from at least that.
  mMark->spriteName = Format(isDone ? "任务标识{0}_完成" : "任务标识{0}_未完成", std::max(row->icon, 1));
  mFinished.SetActive(isTaken);
  mGo.SetActive(!isTaken);
  mPrizes.SetActive(!isTaken);
  const bool isAchievement = row->taskType == ETaskType_Achievement;
  // A time of 0 means that no date is known, so none is shown.
  mFinishedTime.SetActive(isAchievement && task->status_time);
  mShareButton.SetActive(isTaken && isAchievement && SocialNetwork::CanShare());
  mFinishedTime->text = ToText(LocalTime(task->status_time), "yyyy/MM/dd");
  // A taken task has its button and prizes hidden, so there is no need to fill them.
  if (isTaken) return;
  ShowButton(isDone);
  ShowPrizes();
}

void TaskItem::ShowButton(bool isDone) {
  // Leads on only while the task is open and its guideButton has somewhere to go.
  const bool leadsOn = IsOpen(*mTask) && QuickUI::HasQuickUI(GetMetaData<StdTask>(int(mTask->taskid))->guideButton);
  // The order matters: an open task with nowhere to go still reads as one to receive, but the
  // button stays disabled until it is done.
  const char* caption = leadsOn                             ? "ID_Member_GoTo"
                        : isDone || IsOpen(*mTask)          ? "ID_Receive"
                        : mTask->status == ETaskStatus_wait ? "ID_Activity_NotStarted"
                                                            : "ID_Task_StatusExpire";
  mGo.SetText(Localise(caption));
  mGo->isEnabled = isDone || leadsOn;
  mGo->normalSprite = isDone ? "primary" : "secondary";
}

// Those for everybody come first, then those for the player's level.
void TaskItem::ShowPrizes() {
  const auto row = GetMetaData<StdTask>(int(mTask->taskid));
  List<std::pair<int, int>> prizes;   // item, count
  const auto add = [&](const std::string& prefix) {
    // A gap is skipped and doesn't end the list: with columns 1 and 3 filled and 2 empty, both
    // prizes show. Each needs an item and a count above zero.
    for (int i = 1; i <= 8; ++i)
      if (const int item = NumberedColumn(row, prefix, i), count = NumberedColumn(row, prefix + "Num", i);
          item > 0 && count > 0)
        prizes.push_back({item, count});
  };
  add("unLvReward");
  // The level is part of the column's name: at level 12 the prefix is Stage12Reward.
  add(Format("Stage{0}Reward", LevelOf()));
  mPrizes.Fill(prizes.size(),
               [&](TaskItemContentItem& cell, int i) { cell.ReloadDatas(prizes[i].second, prizes[i].first); });
}

// Begin takes the end of the turn, flat; the start is then set to 120 degrees about x, so the item
// swings into place in 0.3 seconds.
void TaskItem::PlayAnimation() { TweenRotation::Begin(*GetGameObject(), 0.3f, {0, 0, 0}).from = {120, 0, 0}; }

void TaskItem::OnClickGoTO() {
  constexpr int kTaken = 40;   // StdUiSound
  const auto row = GetMetaData<StdTask>(int(mTask->taskid));
  // A waiting prize is taken first, and only an open task leads on. In any other state a touch
  // does nothing, which fits the disabled button.
  if (mTask->status == ETaskStatus_waitReward) {
    UISoundPlayer::PlayUISound(kTaken);
    OnSendToServerTaskGetRewards(mTask->taskid);
  } else if (IsOpen(*mTask))
    QuickUI::GoToTask(row->guideButton, row->guideP ? Any(ToText(row->guideP)) : Any());
}
