// What makes one of the crew gain a rank: copies of himself, or an item in the place of each that is lacking.
#pragma once
#include "handlers/crew/crew.h"
#include "handlers/items/items.h"
#include "ui/cells/TaskItemContentItem.h"
#include "ui/framework/objects.h"
#include "ui/framework/screen.h"

class MemberPromotion : public Screen {
 public:
  void ReloadDatas() override;
  void PlayAnimation() { Replay(mAnimationSprite); }   // the copies were used up

 private:
  struct Needs;
  Ref<PROTO_MEMBER::TMemberProp> Member() const;
  Needs GetNeeds() const;
  void ShowCopies(const Needs& needs);
  void OnClickUseInsteadItemButton();
  void OnClickUpStateButton();

  Child<Label> mCurStageLabel{this, "CurStageLabel", "ID_Member_CurStage"};
  Child<Label> mNextStageLabel{this, "NextStageLabel", "ID_Member_NextStage"};
  Child<Sprite> mCurStageSprite{this, "CurStageSprite"}, mNextStageSprite{this, "NextStageSprite"};
  Child<Label> mUnlockSkillValue{this, "UnlockSkillValue"};
  Slot<TaskItemContentItem> mStageEatMemberItem{this, "StageItem"};
  Node mAnimationSprite{this, "StageItem/AnimationSprite"};
  Child<Texture> mInsteadItemTexture{this, "InsteadItemTexture"};
  Child<Label> mInsteadItemNumLabel{this, "InsteadItemNumLabel"};
  Click mUseInsteadItemButton{this, "UseInsteadItemButton", &MemberPromotion::OnClickUseInsteadItemButton,
                              "ID_Member_Glroylevelup"};
  Click mUpStateButton{this, "UpStateButton", &MemberPromotion::OnClickUpStateButton, "ID_RankUp"};
  WhileShown mChanges{this, &MemberPromotion::ReloadDatas, OnReceiveStorageUpdate};
  bool mUsesItems = false;   // in the place of copies
};
