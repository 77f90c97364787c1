// The partner's page: both faces, how close they are, and what they can do together today.
#pragma once
#include "handlers/social/companions.h"
#include "handlers/social/friends.h"
#include "social/friends/bonds/PartnerCard.h"
#include "ui/cells/ItemCell.h"
#include "ui/lists/TabPage.h"

namespace PROTO_COMPANION_TASK {
struct TTaskUint;
}

// Holds the partner and shares the drawing out: mCard shows the two people, and each row of mTasks
// shows one task and fills its own grid of prizes. The rows reach back to the page for the
// partner, so mPartnerData has to be set before a reward is asked for.
class PartnerTaskUI : public TabPage {
 public:
  void ReloadDatas() override;
  void OnUpdate() override;

 private:
  struct PartnerTaskRewardItem : ItemCell {
    PartnerTaskRewardItem() : ItemCell({"Texture", "Name", "Num", "Rank", "LimitTime?", "LimitTimeValue?"}) {}
    void UpdateData(std::uint32_t itemId, const std::string& count);
    Child<Sprite> mItemRank{this, "Sprite"};
    Node mExpSprite{this, "ExpSprite"};
  };
  struct PartnerTaskItem : GUIGridCell {
    void InitData(const Ref<PROTO_COMPANION_TASK::TTaskUint>& task);
    void OnClickRewardButton();
    Child<Label> mTaskTitle{this, "TaskTitle"}, mTaskProgress{this, "TaskNum"};
    GUIGrid<PartnerTaskRewardItem> mRewards{this, "Grid", "Item"};
    Node mTaskComplete{this, "Complete"}, mTaskEffect{this, "YRLA_ui_zhanyou_lingqutishi"};
    Child<Label> mCompleteLabel{this, "CompleteLabel", "ID_LuckyShootTask_Finished"};
    Click mTaskRewardButton{this, "RewardButton", &PartnerTaskItem::OnClickRewardButton, "ID_Email_ReceiveAward"};
    // Kept for the click, which comes after InitData and has to send this task's id.
    Ref<PROTO_COMPANION_TASK::TTaskUint> mTaskData;
  };
  void OnReceiveCompanionUpdate();
  void OnClickBackButton();
  void OnClickPrivilegeButton();

  Slot<PartnerCard> mCard{this, "PartnerItem"};
  Child<Label> mTaskTitleTips{this, "TaskTitleTips", "ID_Partner_Task_TitleTips"}, mRelieveTips{this, "RelieveTips"};
  GUIGrid<PartnerTaskItem> mTasks{this, "TaskGrid", "TaskItem"};
  Click mBackButton{this, "BackButton", &PartnerTaskUI::OnClickBackButton};
  Click mPrivilegeButton{this, "PrivilegeButton", &PartnerTaskUI::OnClickPrivilegeButton};
  // The card draws from the friend's data and the bond, and the rows from the tasks, so a change
  // to any of them redraws the page. They call OnReceiveCompanionUpdate and not ReloadDatas, which
  // would stay on the page without a partner.
  WhileShown mChanges{this, &PartnerTaskUI::OnReceiveCompanionUpdate, OnDelegateReceiveCompanionList,
                      OnDelegateReceiveCompanionTaskStatus, OnReceiveFriendUpdate};
  // Fetched anew at each reload, and null when there is no partner.
  Ref<FriendItemData> mPartnerData;
};
