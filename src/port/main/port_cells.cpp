// Fills the lists over the bay.
#include "port/main/port_cells.h"

#include "core/device/path_manager.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/player/money.h"
#include "data/global/port/building_tasks.h"
#include "data/global/port/port_messages.h"
#include "data/global/port/port_view.h"
#include "engine/lang/localise.h"
#include "engine/scene/routine.h"
#include "handlers/port/port_buildings.h"
#include "handlers/port/port_tasks.h"
#include "messages/PROTO_NAVALPORTBUILDING.h"
#include "messages/PROTO_NAVALPORT_TASK.h"
#include "port/main/NavalPortMainUILogic.h"
#include "port/main/work_texts.h"
#include "port/place/NavalPortController.h"
#include "port/upgrades/NavalPortSpeedUpFrameUILogic.h"
#include "tables/StdNPRewardBuff.h"
#include "tables/StdTaskManage.h"
#include "ui/framework/touch.h"

void NavalPortQueneCell::Init() {
  mHandActor.SetActive(false);
  mHighLight.SetActive(false);
}

// mSelf splits the cell in two: in the player's own port it shows the work and counts it down, in
// a friend's it shows the node for liking, and CountDown() returns at once.
void NavalPortQueneCell::ReloadData(const PROTO_NAVALPORTBUILDING::NPWorkData& work, const PortView& port) {
  mWork = work;
  mSelf = port.isOwn;
  mRoleId = port.roleId;
  mWorkId = ToText(work.workid);
  mWorkNode.SetActive(mSelf);
  mBusyNode.SetActive(false);
  mDianZanNode.SetActive(!mSelf);
  mTitle->text = mLikeTitle->text = WhatIsDoneAt(int(work.buildingid), int(work.worktype));
  mLikeButton->isEnabled = !Datas<PortMessages>().CheckFriendWrokHasLiked(mWorkId);
  CountDown();
}

// The lighter bar shows what speeding up could still bring.
void NavalPortQueneCell::CountDown() {
  // Called from ReloadData() too, so mSelf and mWork must be set before it runs.
  if (!mSelf || !mWork) return;
  const WorkClock clock(*mWork);
  mTime->text = clock.IsDue() ? "" : GameUtil::FormatTimerStringClock(clock.Left());
  mProgressBar2->SetQuietly(clock.Done());
  // With canacctime 600 and acctime 200, the lighter bar is worked out with the 400 that remain.
  // If acctime is the greater, the bar is put at 0 and no negative difference reaches the clock.
  const bool canBeHurried = mWork->canacctime >= mWork->acctime;
  mProgressBar1->SetQuietly(canBeHurried ? clock.Done(mWork->canacctime - mWork->acctime) : 0);
}

void NavalPortQueneCell::OnClickCell() {
  if (mSelf && !NavalPortController::GetController().IsBusy()) Open<NavalPortSpeedUpFrameUILogic>(mWorkId);
}
void NavalPortQueneCell::OnClickDianZanButton() {
  // The player's own works can't be liked, and the messages need both ids.
  if (mSelf || mRoleId.empty() || mWorkId.empty()) return;
  // The cell itself doesn't change here: the button is switched off when a later ReloadData()
  // finds the like in PortMessages.
  SendToServerNavalPortRoleWorkLike(mRoleId, mWorkId);
  SendToServerNavalPortRoleCheckInfo(mRoleId, false);
}

// The handles are weak because the cell's objects may be destroyed during the second of waiting;
// each is tested by itself before it is touched.
static Routine HideLater(Weak<SceneObject> hand, Weak<SceneObject> light) {
  co_await Seconds(1);
  if (hand) hand->SetActive(false);
  if (light) light->SetActive(false);
}
void NavalPortQueneCell::ShowHandActorEffect() {
  mHandActor.SetActive(true);
  mHighLight.SetActive(true);
  for (auto& tweener : mHandActor->GetBelow<Tweener>()) {
    // Rewound first, so that a hand shown for the second time moves from the start again.
    tweener->ResetToBeginning();
    tweener->PlayForward();
  }
  HideLater(mHandActor, mHighLight);
}

void NavalPortBufferCell::Init() {
  mBufferProgress->fillAmount = 1;
  AddPressCallback(mRoot, {this, &NavalPortBufferCell::OnPressCell});
}
void NavalPortBufferCell::ReloadData(const PROTO_NAVALPORTBUILDING::NPRewardBuffData& buff) {
  const auto row = GetMetaData<StdNPRewardBuff>(int(buff.buffid));
  // Id and due time are kept before the row is tested, so IsOver() also answers for a buff that
  // has no row.
  mBufferId = buff.buffid;
  mDuetime = buff.duetime;
  mBufferProgress.SetActive(bool(row));
  mBufferIcon.SetActive(bool(row));
  if (!row) return;
  mBufferIcon->path = PathManager::GetBuffIconPath(row->icon);
  mBufferName->text = ToText(row->bufferName);
  // With a Duration of 3600 and 900 seconds left the bar is a quarter full. Past the due time it
  // stays at 0, and a buff without a Duration keeps it full, which also avoids dividing by zero.
  mBufferProgress->fillAmount =
      row->Duration > 0 ? glm::clamp(float(mDuetime - CurServerTime()) / float(row->Duration), 0.f, 1.f) : 1;
}
// A buff that is due at this very second counts as over.
bool NavalPortBufferCell::IsOver() const { return mDuetime <= CurServerTime(); }
void NavalPortBufferCell::OnPressCell(SceneObject&, bool isPressed) {
  NavalPortMainUILogic& screen = Owner<NavalPortMainUILogic>();
  // The tips last only as long as the finger: pressing shows them, letting go hides them.
  isPressed ? screen.ShowBufferTips(mBufferId, mDuetime) : screen.HideBufferTips();
}

void NavalPortTasKCell::ReloadData(const Ref<BuildingTaskTTask>& task) {
  // A missing task is stored as well, so that a click on the cell does nothing.
  mTaskData = task;
  if (!task) return;
  const auto row = task->StdTaskData();
  const std::int64_t done = task->TTaskData() ? task->TTaskData()->progress1 : 0, needed = row ? row->ConditionP1 : 0;
  // At 3 of 5 the cell shows "3/5"; at 5 or more both texts turn coloured and the numbers give way
  // to the finished text.
  const bool isDone = done >= needed;
  const auto marked = [isDone](const std::string& text) { return isDone ? Format("[FF9B09]{0}[-]", text) : text; };
  mTitle->text = row ? marked(ToText(row->describe)) : "";
  mProgress->text =
      marked(isDone ? Localise("ID_LuckyShootTask_Finished")
                    : Format("{0}/{1}", GameUtil::FormatNumberString(done), GameUtil::FormatNumberString(needed)));
}
void NavalPortTasKCell::OnClickCell() {
  if (mTaskData) OnClickMainBuildingTaskCell(*mTaskData);
}
