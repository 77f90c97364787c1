// One round button of the skill bar: the skill's picture and how long it takes until it can be used again. A weapon
// fires as long as its button is held.
#pragma once
#include "battle/hud/SkillButtonBase.h"
#include "engine/widgets/controls.h"
#include "ui/framework/gui_grid.h"

class BattleSkillButton : public GUIGridCell {
 public:
  BattleSkillButton();
  ~BattleSkillButton() override;
  void Init() override;
  void BindSkill(Weak<SkillBase> skill);
  Weak<SkillBase> GetSkill() const { return mSkill; }
  void EnableUI() { SetRootActive(true), bDisableUI = false; }
  void DisableUI() { SetRootActive(false), bDisableUI = true, SetPress(false); }
  bool IsDisable() const { return bDisableUI; }
  void Update();   // in each frame

  // As a finger or a key does it
  void OnPress(bool press);
  void OnClick();
  void SetPress(bool press) { bPressed = press; }

  static std::string CountdownText(float seconds);   // "12", "7.3", nothing

  Child<Sprite> mBG{this, "Background"}, mCD{this, "CD"}, mRing{this, "Ring"};
  Child<Texture> mIcon{this, "Icon"};
  Child<Label> mSkillName{this, "Name"}, mCDLabel{this, "CDLabel"}, mBreakTips{this, "BreakTips"};
  Child<Sprite> mBreakSprite{this, "BreakSprite"};

 private:
  void HearPress(SceneObject&, bool press) { OnPress(press); }
  void HearClick(SceneObject&) { OnClick(); }
  void HoldDown();
  void Refresh();
  bool IsWeapon() const;

  Weak<SkillBase> mSkill;
  std::unique_ptr<SkillButtonBase> mCurSkillButton;
  bool bPressed = false, bDisableUI = true;
  float mUpdateTime = 0, mHeldFor = 0;
};
