// Without a partner there is nothing to see: the window goes back to the friends.
#include "social/friends/bonds/PartnerTaskUI.h"

#include "core/lookups/items.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/items/cost.h"
#include "data/global/records.h"
#include "data/global/social/companions.h"
#include "engine/lang/localise.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "messages/PROTO_COMPANION.h"
#include "messages/PROTO_COMPANION_TASK.h"
#include "messages/PROTO_FRIEND.h"
#include "social/friends/NewFriendUILogic.h"
#include "social/friends/bonds/bonds.h"
#include "tables/StdFriendshipTask.h"
#include "tables/StdItem_Stuff.h"
#include "ui/cells/prizes.h"
using namespace PROTO_COMPANION_TASK;

// Draws the partner's card, a few shared tasks with their prizes, and the time left if the bond
// has an end. ReloadDatas fetches the partner into mPartnerData, which OnUpdate and the reward
// buttons then use. Changes come in through OnReceiveCompanionUpdate, which reloads the page or
// goes back to the friends.
const TemplateOf<PartnerTaskUI> kTemplate{"FriendFrameSubUI/PartnerTaskSubUI"};

void PartnerTaskUI::ReloadDatas() {
  constexpr std::size_t kMostTasks = 3;
  mPartnerData = Datas<Companions>().GetPartnerData();
  if (!mPartnerData) return;
  mCard->Show(mPartnerData);
  mPrivilegeButton.SetText(Localise(FindBond(mPartnerData->Companion)->privileges));
  const auto tasks = Datas<Companions>().GetCompanionTaskInfo(mPartnerData->Data->role_id);
  // Of five tasks the first three are shown, in the order they come. With fewer, the minimum keeps
  // the index inside the list.
  mTasks.Fill(std::min(tasks.size(), kMostTasks), [&](PartnerTaskItem& row, int i) { row.InitData(tasks[i]); });
  // PartnerPrivilegeDialog clears this flag when it draws, so later reloads do not open the dialog
  // again.
  if (Datas<Companions>().FirstTimePartnerOpen) OnClickPrivilegeButton();
}

// Looks at Companions and not at mPartnerData, which would still name a partner who is gone.
void PartnerTaskUI::OnReceiveCompanionUpdate() {
  Datas<Companions>().GetPartnerData() ? ReloadDatas() : OnClickBackButton();
}

void PartnerTaskUI::OnUpdate() {
  if (!mPartnerData) return;
  mCard->Run();
  // 0 means that no end is set, and the label stays empty. It is written in every frame so that
  // the time runs down, and an end that has passed shows as 0 and not as a negative time.
  const auto end = std::int64_t(mPartnerData->Companion->relieve_time);
  mRelieveTips->text =
      end ? Localise("ID_Partner_Relieve_Tips", Localise(FindBond(mPartnerData->Companion)->name),
                     GameUtil::FormatTimerStringClock(std::max<std::int64_t>(end - CurServerTime(), 0)))
          : "";
}
void PartnerTaskUI::OnClickBackButton() { Owner<NewFriendUILogic>().OpenPage(Friend_Relation); }
void PartnerTaskUI::OnClickPrivilegeButton() { Owner<NewFriendUILogic>().ShowPartnerPrivilegeDialog(); }

void PartnerTaskUI::PartnerTaskItem::InitData(const Ref<TTaskUint>& task) {
  mTaskData = task;
  // At 1 of 3 the two numbers have different colours; at 3 of 3 the whole text has one.
  mTaskProgress->text =
      Format(task->progress < task->totalprogress ? "[C7C5ED]{0}/[-][CAAB7A]{1}[-]" : "[CAAB7A]{0}/{1}[-]",
             task->progress, task->totalprogress);
  // A finished task shows its mark in place of the button. One that waits for its reward has the
  // button enabled, with the effect; in any other state the button is there but disabled.
  const bool isDone = task->status == ETaskStatus_finish, waits = task->status == ETaskStatus_waitReward;
  mTaskComplete.SetActive(isDone);
  mTaskRewardButton.SetActive(!isDone);
  mTaskRewardButton->isEnabled = waits;
  mTaskEffect.SetActive(waits);
  // A task id without a row gives an empty title and no prizes, while progress and button still
  // work from the task itself.
  const auto row = FindMetaData<StdFriendshipTask>(int(task->taskid));
  mTaskTitle->text = row ? ToText(row->TaskDescribe) : "";
  ShowPrizes(mRewards, row ? ItemsIn(*row, "RewardID", "RewardNum") : List<CostItem>());
}
void PartnerTaskUI::PartnerTaskItem::OnClickRewardButton() {
  // The row knows just its task, so the partner's id comes from the page. Nothing is changed here
  // beyond sending the request.
  SendToServerCompanionTaskReward(Owner<PartnerTaskUI>().mPartnerData->Data->role_id, mTaskData->taskid);
}
void PartnerTaskUI::PartnerTaskRewardItem::UpdateData(std::uint32_t itemId, const std::string& count) {
  SetActive(ShowItem(itemId, count));
  // The lines below read the item's quality and kind, so they need one.
  if (!Item()) return;
  mItemRank->spriteName = GameUtil::GoodsFrame(Item()->item_quality);
  mExpSprite.SetActive(GameUtil::ItemIsExpMember(Item()));
  if (mExpSprite.IsActive()) mStar.SetActive(false);
}
