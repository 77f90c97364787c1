// What somebody of the crew can become, while he is looked at: at his highest level and stage.
#pragma once
#include "ui/cells/MemberPropertyItem.h"
#include "ui/common/tips/TipUILogic.h"

class MemberRecruitTipsUILogic : public AnyTip {
 public:
  MemberRecruitTipsUILogic() : AnyTip("sprBg") {}
  void Show(int member, Weak<SceneObject> owner);   // of StdMemberProp
  void ReloadDatas() override;

 private:
  Child<Label> mTitle{this, "lblTitle", "ID_MemberRecruit_4"}, mName{this, "lblName"}, mWork{this, "lblWork"},
      mPropertyTitle{this, "lblPropertyAndSkill", "ID_Member_GrowthProperty"}, mBuffTitle{this, "lblBuffer"};
  Child<Sprite> mShipType{this, "sprShipType"}, mStar{this, "sprStar"}, mWorkSprite{this, "sprWork"};
  GUIGrid<MemberPropertyItem> mProperties{this, "grdProperty", "prefabProperty"}, mBuffs{this, "grdBuff", "prefabBuff"};
  int mMember = 0;
};
