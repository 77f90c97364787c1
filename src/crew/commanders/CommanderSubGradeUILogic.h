// What makes a commander gain a stage, and what that brings. On his page, and on his information, which alone leads to
// the highest stage: its template has the nodes for that.
#pragma once
#include "crew/commanders/CommanderPromotionTask.h"
#include "engine/scene/routine.h"
#include "handlers/crew/crew.h"
#include "handlers/player/tasks.h"
#include "ui/lists/TabPage.h"

// Describes the page for a commander's next stage and the cell that shows one kind of item it
// takes. The owner hands over a member with Set; the page keeps him, together with a key for his
// present step and the number of extra orders, and draws everything from these. Signals about a
// gained stage or new tasks are followed only while the page is shown. The two promotion classes
// are needed here just as references, so naming them is enough.
class MarshalPromotion;
class OrdinaryPromotion;

// Orders, and how many the player has.
class CommanderUpgradeItemCell : public GUIGridCell {
 public:
  // The count comes as finished text: just what is held for orders, held against needed for a
  // marshal's items.
  void ReloadData(int itemId, const std::string& count);

 private:
  Child<Label> mName{this, "Name"}, mNum{this, "Num"};
  Child<Texture> mIcon{this, "Icon"};
  Child<Sprite> mBG{this, "Bg"}, mLevel{this, "Level"};
};

class CommanderSubGradeUILogic : public TabPage {
 public:
  // Nobody is allowed too: the key becomes empty and ReloadDatas leaves the page as it is. A
  // hidden page only remembers the member.
  void Set(const Ref<PROTO_MEMBER::TMemberProp>& member);
  // Goes back to the least number of orders, and lets the task start afresh if the page is loaded.
  void ResetStatus();
  void ShowUI(const Any& param = nullptr) override;
  void ReloadDatas() override;

 private:
  void ReloadUpgradeSkill();
  bool TakesOrders() const;   // the next step is won with them
  void ReloadPropItem();
  void ReloadPropItemOrdinary(const OrdinaryPromotion& promotion);
  void ReloadPropItemGrandMarshal(const MarshalPromotion& promotion);
  void ShowRate(float rate, float bonus, int consolation);
  // Relative to the present choice: -1 and 1 come from the two buttons.
  void AddSteps(int steps);
  void OnClickMinusButton() { AddSteps(-1); }
  void OnClickPlusButton() { AddSteps(1); }
  void OnClickUpgradeRankButton();
  void OnClickGoButton();
  void OnPressGlory(SceneObject& pressed, bool isPressed);
  void OnRisen();
  void OnReceiveTaskList() { mTask->OnReceiveTaskList(); }
  // Plays the effect from its start and hides it after that many seconds.
  Routine Flash(const Node& effect, float seconds);
  void LoadResource() override;

  Child<Label> mCurStage{this, "CurStageLabel"}, mNextStage{this, "NextStageLabel"};
  Child<Label> mGroupTitle{this, "GroupTitle", "ID_Commander_GroupeProperty"}, mGroup{this, "GrouupLabel"};
  Child<Label> mUnlockTitle{this, "UnlockTitle", "ID_Commander_UnlockSkill"}, mUnlock{this, "UnlockLabel"};

  // Whether the second node exists decides if the page knows the marshal's way at all, so the code
  // tests it before it looks at such a promotion.
  Node mUpStage0{this, "UpStage0"}, mUpStage1{this, "UpStage1?"};
  Slot<CommanderUpgradeItemCell> mUpgradeItem{this, "UpgradeItem"};
  Child<Label> mCountTitle{this, "CountTitle", "ID_Commander_UseUpgradeItem"}, mCount{this, "CountLabel"};
  Click mMinusButton{this, "MinusButton", &CommanderSubGradeUILogic::OnClickMinusButton};
  Click mPlusButton{this, "PlusButton", &CommanderSubGradeUILogic::OnClickPlusButton};
  GUIGrid<CommanderUpgradeItemCell> mMarshalItems{this, "UpStage1ItemGrid?"};
  Child<ProgressBar> mMarshalBar{this, "UpStage1Bar?"};
  Child<Label> mMarshalValue{this, "UpStage1Value?"};

  Child<Label> mRate{this, "RateLabel"}, mFail{this, "FailLabel"};
  Node mGloryTip{this, "GuangrongXunzhangTip"}, mGlory{this, "SprGuangrongIcon"};
  Child<Label> mGloryLabel{this, "GuangrongXunzhangTip/Label", "ID_CardAward_Commander"};
  Click mGoButton{this, "BtnXunzhangGo", &CommanderSubGradeUILogic::OnClickGoButton};
  Click mUpgradeRankButton{this, "UpgradeRankButton", &CommanderSubGradeUILogic::OnClickUpgradeRankButton,
                           "ID_Commander_UpgradeNow"};
  Slot<CommanderPromotionTask> mTask{this, "MemberTask"};
  Node mUpgradeEffect{this, "Effect"}, mAddEffect{this, "AddEffect"};
  WhileShown mUp{this, &CommanderSubGradeUILogic::OnRisen, OnReceiveStageUpEffect};
  WhileShown mTasks{this, &CommanderSubGradeUILogic::OnReceiveTaskList, OnReceiveTaskListCallback};

  Ref<PROTO_MEMBER::TMemberProp> mMember;
  // Such as "17 3" for member 17 at stage 3; empty without a member.
  std::string mStep;           // who, and from which stage
  // At 0 the least number is used. It goes back to 0 whenever mStep changes.
  int mUpgradePropCount = 0;   // steps of orders above the least
};
