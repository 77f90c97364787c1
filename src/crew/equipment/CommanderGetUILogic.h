// New equipment, one piece after another; a touch shows the next. Opened with a list of them.
#pragma once
#include "crew/equipment/PrefabCommanderEquip.h"
#include "engine/scene/routine.h"
#include "engine/widgets/tween.h"
#include "ui/common/OneByOne.h"

class CommanderGetUILogic : public OneByOne<Screen> {
 public:
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;

 private:
  void ShowNext();
  void ClickMask();
  void OnSprTwpFinish();

  Child<Texture> mIcon{this, "texEquipItem"};
  Child<Sprite> mBand{this, "sprColor"};
  Child<Label> mName{this, "lblEquipName"}, mSkillTitle{this, "lblEquipSkillTitle", "ID_Skill"},
      mSkill{this, "lblEquipSkill"}, mPropTitle{this, "lblEquipPropTitle", "ID_CommanderEquip_11"};
  GUIGrid<PrefabEquipProp> mProperties{this, "listGrdEquipProp"};
  Child<TweenScale> mEntry{this, "SprTwp"};
  Child<TweenAlpha> mInfo{this, "Info"};
  Node mEffect{this, "goPar"};
  Click mMask{this, "Mask", &CommanderGetUILogic::ClickMask};
  List<Ref<PROTO_MEMBER::TMemberEquipInfo>> mListEquips;   // still to be shown
};
