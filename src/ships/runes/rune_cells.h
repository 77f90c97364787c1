// A rune, as a cell of a list and with all that it does.
#pragma once
#include "engine/widgets/controls.h"
#include "ui/framework/gui_grid.h"

namespace PROTO_SKILL_RUNES {
struct TRunesInfo;
struct TRunesProp;
}
struct StdRunes;

// Fragment `RuneCell`.
class RuneCell : public GUIGridCell {
 public:
  void Show(const PROTO_SKILL_RUNES::TRunesInfo& rune, int skillId, bool isChosen);

 protected:
  std::string mRuneId;   // RunesSID

 private:
  Child<Label> mName{this, "lblItemName"}, mEquipedText{this, "lblEquiped", "ID_RunesSkill_26"};
  Child<Sprite> mFrame{this, "sprBg"}, mGrade{this, "sprSmallIcon"};
  Child<Texture> mIcon{this, "texItemIcon"};
  Node mEquiped{this, "goEquiped"}, mLock{this, "sprLock"}, mChosen{this, "Chosen"};
};

// Its properties, and the skill that it makes of the one it is for, as good as that can get. Fragment `RuneDetails`.
class RuneDetails : public GUIGridCell {
 public:
  void Show(const Ref<PROTO_SKILL_RUNES::TRunesInfo>& rune, int skillId);   // none: says so

 private:
  struct PrefabProp : GUIGridCell {
    void Reflesh(const PROTO_SKILL_RUNES::TRunesProp& property, int slotStars);
    Child<Label> mName{this, "lblMainProp"}, mValue{this, "lblMainPropValue"}, mStar{this, "lblStar"};
    Node mRare{this, "Rare"};
  };
  void ShowSkill(const StdRunes& rune);
  void ClickLock();
  void ClickPropty();

  Node mGoEquip{this, "goEquip"};
  Child<Label> mNoEquip{this, "lblNoEquip"}, mName{this, "lblName"},
      mPropretyDesc{this, "lblPropretyDesc", "ID_RunesSkill_11"};
  Child<Texture> mIcon{this, "texSkillIcon"};
  Child<Sprite> mFrame{this, "sprSkillIconBG"}, mGrade{this, "sprSmallIcon"}, mLockSign{this, "btnLock/Sign"};
  Click mBtnLock{this, "btnLock", &RuneDetails::ClickLock};
  Click mBtnPropty{this, "btnPropty", &RuneDetails::ClickPropty, "ID_RunesSkill_13"};
  GUIGrid<PrefabProp> mProps{this, "listGrdProp"};
  Child<Label> mSkillTitle{this, "lblSkilldesc", "ID_RunesSkill_12"}, mKind{this, "lblSkill1"},
      mCooldown{this, "lblSkill2"}, mEffect{this, "lblSkill3"};
  Ref<PROTO_SKILL_RUNES::TRunesInfo> mRune;
  int mSkillId = 0;
};
