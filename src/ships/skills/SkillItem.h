// A skill in a list. A touch opens it; held down, it explains itself. Its parts serve the screens of runes too.
#pragma once
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "ui/framework/gui_grid.h"

struct PlayerSkill;

// The stars of its rune's slot: ten on five places, from the sixth on they turn red.
struct SlotStar : GUIGridCell {
  Child<Sprite> mSprite{this, "."};
};
void ShowSlotStars(GUIGrid<SlotStar>& grid, int stars);

void ExplainSkill(int skillId, SceneObject& pressed, bool isPressed);   // while it is held

class SkillItem : public GUIGridCell {
 public:
  void Init() override;
  void Show(int skillId);

 private:
  void ShowGrowth(const PlayerSkill& skill);
  void ShowSlot(const PlayerSkill& skill);
  void OnPress(SceneObject& pressed, bool isPressed) { ExplainSkill(mSkillId, pressed, isPressed); }
  void OnClick();

  Child<Texture> mIcon{this, "SkillIcon"};
  Child<Sprite> mIconBG{this, "SkillIconBG"}, mSubscript{this, "sprUbscript"}, mRank{this, "SkillRank"};
  Child<Label> mName{this, "SkillName"}, mLevel{this, "SkillLevel"};
  Node mGrowth{this, "UpOb"}, mLock{this, "Lock"}, mCanLearn{this, "LearnStatus"}, mRedPoint{this, "RedPoint"};
  Node mRuneGlow{this, "YRLA_fx_ui_SkillFrame_SkillIconBG"}, mSlotGlow{this, "YRLA_ui_jineng_kuang_1"};
  GUIGrid<SlotStar> mStars{this, "StarGrid", "Star"};
  Click mClick{this, ".", &SkillItem::OnClick};
  Click mLearnButton{this, "LearnButton", &SkillItem::OnClick};
  int mSkillId = 0;
};
