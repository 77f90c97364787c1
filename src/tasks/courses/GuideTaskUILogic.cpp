/*
 * Guides the player through rounds of lessons with three nested choices: type, round and lesson.
 * ChooseType loads the rounds and resets the two inner choices, so it has to run before mRounds is
 * read by place. Each reload then draws from the outside in: types, round tabs, lessons, prizes
 * and the button. Progress and taken prizes come from the Tasks and NoviceGuidance data, which the
 * server's news refreshes.
 */
#include "tasks/courses/GuideTaskUILogic.h"

#include "core/device/path_manager.h"
#include "core/doors/toasts.h"
#include "core/lookups/ship_names.h"
#include "data/global/activities/beginners.h"
#include "data/global/player/tasks.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_NOVICE_GUIDANCE.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "tables/StdNoviceGuidance.h"
#include "tables/StdNoviceGuidanceRound.h"

const TemplateOf<GuideTaskUILogic> kTemplate{"GuideTaskFrame"};

using Round = Row<StdNoviceGuidanceRound>;

// GroupTask values of 11, 12, 0, 14 give the lessons 11 and 12. Without a zero, nothing is cut
// off.
static List<int> TasksOf(const Round& round) {   // up to the first gap
  auto tasks = GetPropertyList<std::int32_t>(round, "GroupTask");
  tasks.erase(std::ranges::find(tasks, 0), tasks.end());
  return List<int>(tasks.begin(), tasks.end());
}
// The text columns run parallel to GroupTask, so a lesson's place there finds its texts; place
// must lie within the column.
static std::string TextOf(const Round& round, const char* column, int place) {
  return Localise(GetPropertyList<std::string>(round, column)[place]);
}
static bool IsDone(int task) {
  // A task the server hasn't told of counts as not done.
  const auto info = ValueAt(Datas<Tasks>().NewGuideShipTaskDic, std::uint32_t(task));
  return info && info->status == PROTO_TASKMANAGE::ETaskStatus_complete;
}
// True for a round without lessons too, so there only the prize holds back the next round.
static bool AreAllDone(const Round& round) { return std::ranges::all_of(TasksOf(round), IsDone); }
static bool IsTaken(const Round& round) {
  const auto info = Datas<NoviceGuidance>().GetGuidanceRewardInfo(std::uint32_t(round->Id));
  return info && info->IsGeted;
}
// Walks on while a round is both done and taken. If the first is taken and the second is done but
// its prize still waits, the answer is 1. It stops at the last round even when that is taken, and
// gives 0 for an empty list, so callers must check for that before they use the place.
static int LastOpen(const List<Round>& rounds) {
  int place = 0;
  while (place + 1 < int(rounds.size()) && AreAllDone(rounds[place]) && IsTaken(rounds[place])) ++place;
  return place;
}
static bool IsOpen(const StdNoviceGuidance& row) { return row.IsOpen && Datas<NoviceGuidance>().IsUnlocked(row.type); }

void GuideTaskUILogic::OnOpen(const Any& param) {
  mAllTypes = EveryRow<StdNoviceGuidance>();
  int type = mType;
  // Without a type in the parameter, the one from before is tried.
  if (const int* wanted = param.TryGet<int>()) type = *wanted;
  const auto fits = [&](auto& row) { return row->type == type; };
  auto found = std::ranges::find_if(mAllTypes, fits);
  // If the table lacks that type, the first open and unlocked one is taken, and failing that the
  // first row. A type that was asked for and found is shown even when it is locked.
  if (found == mAllTypes.end()) found = std::ranges::find_if(mAllTypes, [](auto& row) { return IsOpen(*row); });
  if (found == mAllTypes.end()) found = mAllTypes.begin();
  if (found != mAllTypes.end()) ChooseType((*found)->type);
  // ChooseType has worked with the prizes known so far. The answer to this may open a later round,
  // and OnRewardInfo then chooses again.
  OnSendToServerGuidanceWarShipGetRewardInfo(mType);
}
void GuideTaskUILogic::OnClose() {   // also after a battle, when nothing lies below
  Close();
  if (!IsOpenByName("DepotMainUILogic")) OpenByName("DepotMainUILogic");
}

void GuideTaskUILogic::ChooseType(int type) {   // at the last round that is open
  mType = type;
  mRounds = RowsWhere(&StdNoviceGuidanceRound::type, type);
  // Needs the new mRounds; with those of the former type the place could lie outside the list.
  mRound = LastOpen(mRounds);
  mTask = 0;
}
void GuideTaskUILogic::OnRewardInfo() {
  ChooseType(mType);
  ReloadDatas();
}

void GuideTaskUILogic::ReloadDatas() {
  const auto chosen = std::ranges::find_if(mAllTypes, [this](auto& row) { return row->type == mType; });
  mTypes.SetCurTagIndex(int(chosen - mAllTypes.begin()));
  mTypes.Fill(mAllTypes.size(), [this](ShipType& tag, int i) {
    tag.mLabel->text = GameUtil::GetShipTypeName(mAllTypes[i]->type);
    tag.mLock.SetActive(!IsOpen(*mAllTypes[i]));
  });
  SetShipTaskTabList();
  // ShowRound reads mRounds at mRound, which an empty list doesn't have.
  mRounds.empty() ? ShowNoRound() : ShowRound();
}
void GuideTaskUILogic::ReSetInfo(int index) {
  const auto& row = mAllTypes[index];
  // Locked types are refused here, with a toast that tells a course not offered from one not yet
  // unlocked.
  if (IsOpen(*row)) {
    ChooseType(row->type);
    OnSendToServerGuidanceWarShipGetRewardInfo(mType);
  } else
    ShowToast(Localise(row->IsOpen ? "ID_Guide_ShipInfo_NotOpen" : "ID_Guide_ShipSelect_NotOpen"));
  // Also after a refusal: the tab index is set again from mType, so the touched tab doesn't stay
  // chosen.
  ReloadDatas();
}

void GuideTaskUILogic::SetShipTaskTabList() {
  mTabs.SetCurTagIndex(mRound);
  mTabs.Fill(mRounds.size(), [this](RoundTab& tab, int i) {
    tab.mLabel->text = ToText(mRounds[i]->GuidanceRoundName);
    tab.mLock.SetActive(i > LastOpen(mRounds));
    tab.mDone.SetActive(IsTaken(mRounds[i]));
  });
}
void GuideTaskUILogic::ReSetTaskInfo(int index) {
  // Earlier rounds stay open to look at; only those past the last open one are refused.
  if (index > LastOpen(mRounds))
    ShowToast(Localise("ID_Guide_TaskUI_TabLock"));
  else {
    mRound = index;
    mTask = 0;
  }
  ReloadDatas();
}

// Empties what a former type may have left behind. The button comes back through
// SetBtnGetRewardStatus, when a type with rounds is shown.
void GuideTaskUILogic::ShowNoRound() {
  mTasks.Fill(0, [](Lesson&, int) {});
  mRewards.Fill(0, [](TaskItemContentItem&, int) {});
  mConditions->text = mAbout->text = "";
  mPicture->path = "";
  mAction.SetActive(false);
}
void GuideTaskUILogic::ShowRound() {
  const Round& round = mRounds[mRound];
  const auto tasks = TasksOf(round);
  // mTask goes back to 0 with each change of type or round, so a place from a longer round can't
  // reach past the end of a shorter one.
  mTasks.SetCurTagIndex(mTask);
  mTasks.Fill(tasks.size(), [&](Lesson& lesson, int i) {
    lesson.mName->text = TextOf(round, "GroupTaskName", i);
    lesson.mUnfinished->text = Localise("ID_GuideTask_TaskNotComplete");
    lesson.mDone.SetActive(IsDone(tasks[i]));
    lesson.mUnfinished.SetActive(!IsDone(tasks[i]));
  });
  mConditions->text = Localise("ID_Guide_ConditionTips", std::ranges::count_if(tasks, IsDone), tasks.size());
  // ShowTask reads the columns at mTask and so needs at least one lesson.
  if (!tasks.empty()) ShowTask();

  List<std::pair<int, int>> rewards;   // item, count
  // The first column without an item ends the prizes: items 101, 102, 0, 104 give two.
  for (int i = 1; NumberedColumn(round, "GuidanceReward", i) > 0; ++i)
    rewards.push_back({NumberedColumn(round, "GuidanceReward", i), NumberedColumn(round, "GuidanceRewardNub", i)});
  mRewards.Fill(rewards.size(),
                [&](TaskItemContentItem& cell, int i) { cell.ReloadDatas(rewards[i].second, rewards[i].first); });
  SetBtnGetRewardStatus();
}
// Another lesson changes only the text and the picture. The round's prizes and button stay as they
// are.
void GuideTaskUILogic::SetTaskInfo(int index) {
  mTask = index;
  ShowTask();
}
void GuideTaskUILogic::ShowTask() {
  const Round& round = mRounds[mRound];
  mAbout->text = TextOf(round, "GroupTaskDes", mTask);
  mPicture->path =
      Format("Gui/Textures/GachaMachine/{0}", GetPropertyList<std::string>(round, "GroupTaskPicture")[mTask]);
}

void GuideTaskUILogic::SetBtnGetRewardStatus() {
  const Round& round = mRounds[mRound];
  // A prize counts as taken only when the lessons are done as well, so an unfinished round leads
  // to battle whatever the reward data says.
  const bool isDone = AreAllDone(round), isTaken = isDone && IsTaken(round);
  mAction.SetText(Localise(isTaken  ? "ID_GuidebtnGetReward_Received"
                           : isDone ? "ID_GuidebtnGetReward_Receive"
                                    : "ID_GuidebtnGetReward_ToBattle"));
  mAction->isEnabled = !isTaken;
  mAction.SetActive(true);
}
// Asks in the same order as the caption: unfinished goes to battle, finished but not taken asks
// for the prize, and a taken round does nothing. Change both together.
void GuideTaskUILogic::OnbtnGetRewardClick() {
  const Round& round = mRounds[mRound];
  if (!AreAllDone(round))
    SendServerPVEGuideBattleStart(*round);
  else if (!IsTaken(round))
    OnSendToServerGuidanceWarShipGetReward(*round);
}
