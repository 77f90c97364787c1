// New support officers, one after another; a touch shows the next. Opened with a list of them.
#pragma once
#include "engine/widgets/tween.h"
#include "laboratory/officers/OfficerPortrait.h"
#include "ui/common/OneByOne.h"

namespace PROTO_SUPPORT_OFFICER {
struct TSupportOfficerData;
}

class SupportOfficerGetUILogic : public OneByOne<Screen> {
 public:
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;
  void OnClose() override { ClickMask(); }   // the next one, or the end

 private:
  void ClickMask();
  void PlayAnim();
  void OnSprTwpFinish();

  Slot<OfficerPortrait> mPortrait{this, "goSupportOfiicer"};
  Child<Label> mTitle{this, "GetItemsLabel", "ID_ItemToastOneUILogic_CongratsObtain"},
      mDesc{this, "lblDesc", "ID_SupportOfficer_MaxStarEffect"}, mName{this, "lblName"},
      mSkillName{this, "lblSkillName"}, mSkillLevel{this, "lblSkillLV"}, mSkillDesc{this, "lblSkillDesc"};
  Child<Texture> mSkillIcon{this, "texSkill"};
  Child<TweenScale> mEntry{this, "BG"};
  Child<TweenAlpha> mInfo{this, "Info"};
  Node mEffect{this, "goPar"};
  Click mMask{this, "Mask", &SupportOfficerGetUILogic::ClickMask};
  List<Ref<PROTO_SUPPORT_OFFICER::TSupportOfficerData>> mOfficers;   // still to be shown
};
