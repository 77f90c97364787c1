// Another way to a commander's next stage: a task. The player takes it, and when it is done hands in what it asks for.
#pragma once
#include "engine/widgets/controls.h"
#include "ui/framework/gui_grid.h"

struct StdCommanderPromotion;
namespace PROTO_MEMBER {
struct TMemberProp;
}

class CommanderPromotionTask : public GUIGridCell {
 public:
  void Init() override;
  void Show(const Ref<PROTO_MEMBER::TMemberProp>& member, const std::string& nextStage);
  void OnReceiveTaskList();
  void Begin() {   // the page has been opened
    mIsUpToDate = false;
    mMember = nullptr;
  }

 private:
  struct Price : GUIGridCell {
    Child<Texture> mIcon{this, "Icon"};
    Child<Label> mName{this, "Name"}, mCount{this, "Count"};
    void Init() override;
    void Show(int itemId, int count);
    void OnPress(SceneObject& pressed, bool isPressed);
    int mItemId = 0;
  };
  void ShowTask();
  void OnClickReceive();
  void OnClickChange();
  void OnClickReturn();
  void OnClickUpgrade();

  Node mTaskReceiveObj{this, "TaskReceiveObj"}, mTaskChangeObj{this, "TaskChangeObj"};
  Child<Sprite> mVip{this, "MemberTaskIcon"};
  Node mForAll{this, "MeberTaskicon2"};
  Child<Label> mDescribe{this, "Describ1"}, mNextStage{this, "Describ2"};
  Slot<Price> mPrices[2]{{this, "Item1"}, {this, "Item2"}};
  Click mReceive{this, "Receive", &CommanderPromotionTask::OnClickReceive, "ID_Receive"};
  Click mChange{this, "ChangeButton", &CommanderPromotionTask::OnClickChange, "ID_Commander_Upgrade"};
  Click mReturn{this, "RetrunButton", &CommanderPromotionTask::OnClickReturn};
  Click mUpgrade{this, "UpgradeRankButton1", &CommanderPromotionTask::OnClickUpgrade, "ID_Commander_UpgradeNow"};
  Ref<PROTO_MEMBER::TMemberProp> mMember;
  Row<StdCommanderPromotion> mPromotion;
  bool mIsUpToDate = false;   // the server was asked how far the task is
  bool mHasAsked = false;     // for the task: the player is told when it is his
};
