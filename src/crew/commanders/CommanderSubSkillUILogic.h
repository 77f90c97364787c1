// What a commander can do, now and at his best. A tab of his page.
#pragma once
#include "crew/commanders/CommanderSkillCell.h"
#include "ui/lists/TabPage.h"

namespace PROTO_MEMBER {
struct TMemberProp;
}

class CommanderSubSkillUILogic : public TabPage {
 public:
  void Set(const Ref<PROTO_MEMBER::TMemberProp>& member, int stdId);   // none: he isn't engaged
  void ResetStatus() { mPropStdId = 0; }                               // the page has been opened anew
  void LoadResource() override;

 private:
  void RefleshPositiveSkill();
  void RefleshNegtiveSkill();

  Child<Label> mPositiveTitle{this, "lblPositiveSkillTitle", "ID_Commander_PositiveSkill"},
      mNegativeTitle{this, "lblNegativeSkillTitle", "ID_Commander_NegativeSkill"};
  Child<Label> mSkillName{this, "lblSkillName"}, mDesc{this, "PositiveSkill/DescLabel"},
      mMax{this, "lblMax", "ID_CommanderEquip_27"};
  Child<PopupList> mChooseSkill{this, "plChooseSkill", &CommanderSubSkillUILogic::RefleshPositiveSkill};
  GUIGrid<CommanderSkillCell> mSkills{this, "SkillGrid"};
  Ref<PROTO_MEMBER::TMemberProp> mMember;
  int mPropStdId = 0;
};
