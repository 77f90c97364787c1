// Takes the task, and exchanges it for a stage.
#include "crew/commanders/CommanderPromotionTask.h"

#include "core/doors/tips.h"
#include "core/doors/toasts.h"
#include "core/lookups/items.h"
#include "core/lookups/player_names.h"
#include "data/global/battle/battle_chat.h"
#include "data/global/player/player.h"
#include "data/global/player/tasks.h"
#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "handlers/crew/crew.h"
#include "handlers/player/tasks.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_TASK.h"
#include "tables/StdCommanderPromotion.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdTask.h"
#include "ui/framework/touch.h"

// Offers a task as a way to the next stage, and redraws it as the task moves on. Show looks for a
// promotion that is due and hides the whole panel if there is none; otherwise ShowTask reads the
// player's tasks and offers either to receive the task or to exchange it. OnReceiveTaskList comes
// back to ShowTask, so the two flags see to it that the list is requested once per opening and the
// success message appears once per request.
void CommanderPromotionTask::Price::Init() { AddPressCallback(mIcon, {this, &Price::OnPress}); }
void CommanderPromotionTask::Price::Show(int itemId, int count) {
  const auto item = FindMetaData<StdItem_Stuff>(itemId);
  SetRootActive(bool(item));
  mItemId = itemId;
  mIcon->path = GameUtil::GetItemIcon(itemId);
  mName->text = item ? ToText(item->item_name) : "";
  mCount->text = Localise("ID_UseNumb") + ToText(count);
}
void CommanderPromotionTask::Price::OnPress(SceneObject& pressed, bool isPressed) {
  isPressed ? ShowTip(TipData(mItemId), &pressed) : HideTip();
}

void CommanderPromotionTask::Init() { SetRootActive(false); }

// Gives an empty row unless every condition holds. The stage must match exactly: a row for stage 3
// isn't due at stage 2, nor at stage 4.
static Row<StdCommanderPromotion> PromotionOf(const PROTO_MEMBER::TMemberProp& member) {
  const auto row = FindMetaData<StdCommanderPromotion>(int(member.std_id));
  const bool isDue = row && IsMemberTaskFunctionOpen() && Datas<Player>().PlayerVIPLevel >= row->Vip &&
                     int(member.stage) == row->Stage;
  return isDue ? row : Row<StdCommanderPromotion>();
}
void CommanderPromotionTask::Show(const Ref<PROTO_MEMBER::TMemberProp>& member, const std::string& nextStage) {
  // Begin clears mMember, so the first Show after the page opens counts as somebody else. Ids are
  // compared, not references, so a renewed record of the same member doesn't throw the player back
  // to the first panel.
  const bool isOther = !mMember || mMember->obj_id != member->obj_id;
  const auto promotion = PromotionOf(*member);
  if (isOther) mHasAsked = false;
  if (isOther || promotion != mPromotion) OnClickReturn();
  mMember = member;
  mPromotion = promotion;
  SetRootActive(bool(mPromotion));
  if (!mPromotion) return;
  mVip.SetActive(mPromotion->Vip != 0);
  mForAll.SetActive(mPromotion->Vip == 0);
  mVip->spriteName = GameUtil::GetNewVipName(mPromotion->Vip);
  mNextStage->text = nextStage;
  mPrices[0]->Show(mPromotion->rankUpItem1, mPromotion->num1);
  mPrices[1]->Show(mPromotion->rankUpItem2, mPromotion->num2);
  ShowTask();
}

void CommanderPromotionTask::ShowTask() {
  const auto task =
      FindBy(Datas<Tasks>().GetMTaskInfos(ETaskType_Other), &PROTO_TASK::TTaskInfo::taskid, mPromotion->task);
  const auto row = GetMetaData<StdTask>(mPromotion->task);
  mDescribe->text =
      task && row ? Format("{0} {1}/{2}", row->taskName, task->progress, row->ConditionP1) : ToText(mPromotion->title);
  mReceive.SetActive(!task);
  mChange.SetActive(bool(task));
  // The flag is set before asking. Otherwise the redraw after a received list would ask for the
  // list again.
  if (task && !std::exchange(mIsUpToDate, true)) OnSendToServerGetTaskList(false);
  if (task && std::exchange(mHasAsked, false)) ShowToast(Localise("ID_TaskReceiveOK"), Positive);
}
void CommanderPromotionTask::OnReceiveTaskList() {
  if (mPromotion) ShowTask();
}

void CommanderPromotionTask::OnClickReceive() {
  // Remembered until the task turns up in the list; ShowTask then tells the player and clears it.
  mHasAsked = true;
  SendToServerMemberTaskGet(mMember->obj_id);
}
void CommanderPromotionTask::OnClickChange() {
  mTaskReceiveObj.SetActive(false);
  mTaskChangeObj.SetActive(true);
}
void CommanderPromotionTask::OnClickReturn() {
  mTaskReceiveObj.SetActive(true);
  mTaskChangeObj.SetActive(false);
}
void CommanderPromotionTask::OnClickUpgrade() { SendToServerTaskStageUp(mMember->obj_id); }
