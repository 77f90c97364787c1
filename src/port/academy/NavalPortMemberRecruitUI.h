// Posts that can be recruited, by type of ship.
#pragma once
#include "handlers/port/academy.h"
#include "handlers/port/port_buildings.h"
#include "port/academy/WorkFoot.h"
#include "port/main/PortGroup.h"
#include "ui/framework/screen.h"

struct StdNPMemberRecruit;

class NavalPortMemberRecruitUI : public Screen {
 public:
  void LoadResource() override;
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;
  // Only the countdown runs here. The page itself is redrawn by the events in mChanges or by a
  // choice.
  void OnUpdate() override { mWork->CountDown(); }

 private:
  // One row of a group. It keeps no choice of its own but reads and changes that of the screen
  // that owns it.
  struct Post : GUIGridCell {
    void Show(const StdNPMemberRecruit& row);
    void ShowNobody();
    void OnClickNode() {
      if (mId) Owner<NavalPortMemberRecruitUI>().Choose(mId);
    }
    Child<Label> mName{this, "ChildNameLabel"}, mStatus{this, "StatusLabel"};
    Child<Sprite> mType{this, "MemberTypeSprite"};
    Node mLock{this, "LockCondition"}, mSelect{this, "ChildSelect"};
    Click mTouch{this, ".", &Post::OnClickNode};
    // ID of the row shown, or 0 for the cell that says there is nobody.
    int mId = 0;
  };
  struct Type : PortGroup<Post> {};

  // Redraws the whole page, since the highlight in the tree and the details beside it both follow
  // mChosen.
  void Choose(int id) {
    mChosen = id;
    ReloadDatas();
  }
  void ShowPosts();
  void ShowPost(const StdNPMemberRecruit& row);
  void ShowMedal();
  void OnPressMedal(SceneObject& pressed, bool isPressed);
  void OnClickMedalGo();
  void OnClickRecruitButton();
  // This and AskToCancel are handed to mWork in LoadResource, so its buttons act on the chosen
  // post.
  void Hurry();
  void AskToCancel();

  TreeUIManager<Type> mTree{this, "TagTable", "TreeGroupButton"};
  Child<Label> mItemName{this, "ItemName"}, mDesc{this, "DescLabel", "ID_Military_academy_recruit_profile"},
      mBonus{this, "RecruitAdditionLabel"}, mTime{this, "RecruitTimeValue"}, mUnlock{this, "MemberUnlockLabel"},
      mPlaces{this, "LocationNum"};
  Child<Sprite> mMemberType{this, "ItemInfo/MemberTypeSprite"}, mWarshipType{this, "WarshipTypeSprite"};
  Node mRecruitPanel{this, "RecruitPanel"};
  Click mRecruitButton{this, "RecruitButton", &NavalPortMemberRecruitUI::OnClickRecruitButton,
                       "ID_NavalPort_AcademyRecruit"};
  // ShowMedal shows exactly one of these two.
  Node mNoMedal{this, "JiqiaoXunzhangTip"}, mMedal{this, "SprJiQiaoIcon"};
  Child<Label> mNoMedalText{this, "LblJiqiaoXunzhangTips", "ID_CardAward_Members"},
      mMedalText{this, "LblJiqiaoXunzhangAdditionTips", "ID_StdCardReward_MembersDisplay"};
  Click mMedalGo{this, "BtnJiqiaoXunzhangGo", &NavalPortMemberRecruitUI::OnClickMedalGo, "ID_GoToFinish"};
  Slot<WorkFoot> mWork{this, "RecruitingPanel"};
  // All three events lead to a full redraw, as places, unlocking and progress can change with any
  // of them.
  WhileShown mChanges{this, &NavalPortMemberRecruitUI::ReloadDatas, OnDelegateReceiveAcademyRecruitInfo,
                      OnDelegateReceiveNavalPortBuildingUpdate, OnPortWorksChanged};
  // 0 until OnOpen finds a post. It isn't reset afterwards, so a later opening can start from it.
  int mChosen = 0;   // of StdNPMemberRecruit
};
