// Draws a stop by its kind and state.
#include "tasks/voyage/VoyageNode.h"

#include "core/device/path_manager.h"
#include "core/doors/dialogs.h"
#include "core/doors/ships.h"
#include "core/doors/tips.h"
#include "core/lookups/items.h"
#include "data/global/player/money.h"
#include "engine/lang/localise.h"
#include "engine/widgets/controls.h"
#include "handlers/activities/task_manager.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdTaskMainLine.h"
#include "tables/StdTaskManage.h"
#include "tables/StdWarship.h"
#include "tasks/voyage/TaskChainUILogic.h"
#include "ui/common/QuickUI.h"
#include "ui/framework/touch.h"
using namespace MainTasks;

static Row<StdTaskManage> TaskOf(const StdTaskMainLine& node) { return GetMetaData<StdTaskManage>(node.taskId); }
// Only the first reward counts as the prize. The row is empty when the task is unknown, gives
// nothing there, or names an item without a row.
static Row<StdItem_Stuff> PrizeOf(const StdTaskMainLine& node) {
  const auto task = TaskOf(node);
  return task && task->unLvReward1 > 0 ? GetMetaData<StdItem_Stuff>(task->unLvReward1) : Row<StdItem_Stuff>();
}

std::string PictureOf(const StdTaskMainLine& node) {
  const auto prize = PrizeOf(node);
  // For a prize that is a ship, item_to_xxx_param1 is the id of its StdWarship row. If that row is
  // lacking, the stop falls back on its own icon below, and without an icon on an empty path.
  if (node.missionsType == Ship && prize)
    if (const auto ship = GetMetaData<StdWarship>(prize->item_to_xxx_param1))
      return PathManager::GetShipIconPath(ship->icon_id);
  if (node.missionsType == Item && prize) return GameUtil::GetItemTexture2DPath(*prize);
  return node.functionsIcon.empty() ? "" : PathManager::GetTaskChainTexturePath(node.functionsIcon);
}
std::string NameOf(const StdTaskMainLine& node) {
  const auto task = TaskOf(node);
  return task ? ToText(task->taskName) : "";
}
void ShowProgress(const StdTaskMainLine& node, const Child<ProgressBar>& bar, const Child<Label>& text) {
  const auto task = TaskOf(node);
  // 0 stands for nothing to show, which hides bar and text and also keeps the division below from
  // a zero.
  const int needed = task && StateOf(node) != State::Unknown ? task->ConditionP1 : 0;   // of later ones nobody knows
  bar.SetActive(needed > 0);
  text.SetActive(needed > 0);
  if (needed <= 0) return;
  const std::uint32_t done = ProgressOf(node);
  // Only the bar is capped: 12 of 10 fills it to 1, while the text still says 12.
  bar->Set(std::min(float(done) / float(needed), 1.f));
  text->text = Localise("ID_TaskMainLine_TaskSchedule", done, needed);
}

void VoyageNode::Init() {
  mItem->InitNeedClick(false);
  // Registered once for the cell. The handlers read mNode at the moment of the press, so they fit
  // whichever stop the cell holds by then.
  AddPressCallback(mShipPage, {this, &VoyageNode::OnPrizePress});
  AddPressCallback(mFunction, {this, &VoyageNode::OnFunctionPress});
}

// A cell may have held another stop before, so each part is either set or hidden here, whatever
// the kind of the new one.
void VoyageNode::ReloadData(MainTasks::Stop node, MainTasks::Stop current, bool leadsOn) {
  // Comes first, since ShowState and the button handlers work from mNode.
  mNode = node;
  // FlyPrize also finds the start of its flight by this name.
  GetGameObject()->name = ToText(node->taskId);
  const bool isChapter = node->missionsType == Chapter, isCurrent = current && current->taskId == node->taskId;
  mChapter.SetActive(isChapter);
  mTask.SetActive(!isChapter);
  mLine.SetActive(leadsOn);
  const std::string picture = PictureOf(*node);
  mChapterIcon->path = picture;
  mChapterTitle->text = Localise(node->functionsName);
  mTaskName->text = NameOf(*node);
  const auto task = TaskOf(*node);
  mContent->text = task ? ToText(task->describe) : "";
  const auto prize = PrizeOf(*node);
  mShipPage.SetActive(node->missionsType == Ship);
  mShip->path = picture;
  mShipName->text = prize ? ToText(prize->item_name) : "";
  mFunction.SetActive(node->missionsType == Function);
  mFunction->path = picture;
  // A ship has its own page with picture and name, so it is kept out of the item slot. Chapters
  // with a reward do use the slot.
  const bool hasItem = node->missionsType != Ship && task && task->unLvReward1 > 0;
  mItem->SetActive(hasItem);
  // The amount goes first, then the item's id.
  if (hasItem) mItem->ReloadDatas(task->unLvRewardNum1, task->unLvReward1);
  ShowProgress(*node, mBar, mProgress);
  mContent.SetActive(!isChapter);
  // Has to follow ShowProgress, which switches the bar and the text on by itself when the stop has
  // something to count.
  if (isChapter) {
    mBar.SetActive(false);
    mProgress.SetActive(false);
  }
  // Stops are reached up to the current one by order. Without a current stop none is, and the
  // whole strip is drawn as still to come.
  ShowState(current && node->order <= current->order, isCurrent);
}

void VoyageNode::ShowState(bool isReached, bool isCurrent) {
  // A stop beyond the current one is drawn as Unknown whatever StateOf would say, so it offers no
  // button to claim, go or skip.
  const State state = isReached ? StateOf(*mNode) : State::Unknown;
  // A skipped task counts as open, because it can still be done; it keeps its button to go there.
  const bool isChapter = mNode->missionsType == Chapter, isOpen = state == State::Running || state == State::Skipped;
  const auto task = TaskOf(*mNode);
  mReceive.SetActive(state == State::Complete);
  mReceive.SetText(Localise(isChapter                         ? "ID_TaskMainLine_TaskOpen"
                            : mNode->missionsType == Function ? "ID_TaskMainLine_ButtonUnlock"
                                                              : "ID_TaskMainLine_ButtonCollect"));
  mQuickUI.SetActive(isOpen && !isChapter && !mNode->jumpTarget.empty());
  // Only the current task can be skipped, while it is running and its row allows it by Jump.
  mSkip.SetActive(state == State::Running && isCurrent && task && task->Jump > 0);
  if (task)
    mSkip.SetText(Format("{0} ({1} {2})", Localise("ID_TaskMainLine_Jump"), task->JumpCurrencyNum,
                         GameUtil::GetCurrencyText(task->JumpCurrencyType)));
  mCurrent.SetActive(isCurrent && state != State::Rewarded);
  // The last name is meant for Unknown. Running and Complete get it too, but the next statement
  // hides the sprite for them.
  mState->spriteName = state == State::Rewarded  ? "task_jinDuState01"
                       : state == State::Skipped ? "task_tiaoGuo"
                                                 : "task_jinDuState03";
  mState.SetActive(state == State::Rewarded || state == State::Skipped || state == State::Unknown);
  // The line leads from this stop to the next, so it changes once this one is left behind, by
  // claiming or by skipping.
  mLine->spriteName = state == State::Rewarded || state == State::Skipped ? "task_luXian01" : "task_luXian02";
}

void VoyageNode::OnPrizePress(SceneObject& pressed, bool isPressed) {
  const auto prize = PrizeOf(*mNode);
  // Letting go hides the tip, and so does a press on a stop without a prize.
  isPressed&& prize ? ShowTip(TipData(prize->id), &pressed) : HideTip();
}
void VoyageNode::OnFunctionPress(SceneObject& pressed, bool isPressed) {
  const std::string purpose = Localise(mNode->functionsDes);
  isPressed && !purpose.empty() ? ShowBattleTip({purpose, Tip_Bottom}, &pressed) : HideBattleTip();
}
void VoyageNode::OnShipClick() {
  // Both lookups may come up empty, and then the click does nothing.
  const auto prize = PrizeOf(*mNode);
  const auto ship = prize ? GetMetaData<StdWarship>(prize->item_to_xxx_param1) : Row<StdWarship>();
  if (ship) ShipResearchMax::ShipMax(std::uint32_t(ship->id), std::uint32_t(ship->rank_max));
}
// Nothing is redrawn here. The screen that owns the cell listens for the award and for task
// updates, and refreshes the strip from those.
void VoyageNode::OnbtnReceiveClick() { SendToServerTaskAward(std::uint32_t(mNode->taskId)); }
void VoyageNode::OnbtnQuickUIClick() { QuickUI::GoToTask(mNode->jumpTarget); }
// The cell does not fold anything itself: which chapter is open is kept by the screen, for all
// cells together.
void VoyageNode::OnChapterClick() { Owner<TaskChainUILogic>().Unfold(*mNode); }

void VoyageNode::OnbtnSkipClick() {
  const auto task = TaskOf(*mNode);
  const auto currency =
      task ? GetMetaData<StdItem_Stuff>(GameUtil::GetCurrencyItemID(task->JumpCurrencyType)) : Row<StdItem_Stuff>();
  // Without the task or its currency's item the price cannot be named, so the dialog is not opened
  // and nothing is sent.
  if (!currency) return LogError(Data, "{0}任务 跳过奖励配置有问题", mNode->taskId);
  ShowDialog(DialogData(
      Localise("ID_IfConsumption_JumpCurrency", task->JumpCurrencyNum, currency->item_name), Localise("ID_OK"),
      [id = std::uint32_t(mNode->taskId)] { SendToServerSKIPTask(id); }, Localise("ID_Cancel")));
}
