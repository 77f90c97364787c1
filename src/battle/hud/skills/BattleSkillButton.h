// One round button of the skill bar: the skill's picture, how long it takes until it can be used again, and what else
// the player should know. A weapon fires as long as its button is held; others are used when it is let go. Held long,
// they are stopped, or explained.
#pragma once
#include "battle/hud/skills/SkillButtonBase.h"
#include "engine/widgets/controls.h"
#include "ui/framework/gui_grid.h"

class BattleSkillButton : public GUIGridCell {
 public:
  // Of a guide that explains how to hold a button
  static inline std::function<bool()> onDeleteBoolGuideStep, onDeleteFirstGuideStep;   // it waits; it lifts the finger
  static inline Notification<> onDeleteGuideStep;                                      // the hold was long enough

  BattleSkillButton();
  ~BattleSkillButton() override;
  void Init() override;
  void BindSkill(Weak<SkillBase> skill);
  Weak<SkillBase> GetSkill() const { return mSkill; }
  void EnableUI() {
    bDisableUI = false;
    ShowOrHide();
  }
  void DisableUI();
  bool IsDisable() const { return bDisableUI; }
  // Both have one place
  void SetBehindOther(bool isBehind) {
    mIsBehindOther = isBehind;
    ShowOrHide();
  }
  void Update();                 // in each frame
  bool isOnlyShown = false;      // to who looks on: a press explains it
  Weak<Label> Caption() const;   // its name, or what is missing; none: it shows neither
  const SceneObject& Disc() const { return mBackground.Object(); }

  // As a finger or a key does it
  void OnPress(bool press);
  void OnClick();
  void ExplainRefusal();
  bool IsReadySoon() const;
  void PressAgain();
  void SetPress(bool press);

  void ShowSwapEffect() { ShowEffect("YRLA_ui_jineng_zhuanhuan", 2); }
  void ShowCreateEffect() { ShowEffect("YRLA_fx_zuanshi_jiesuo", 2); }
  void ShowGainEffect() { ShowEffect("YRLA_ui_BattleUI_RabbitArmysoulSkillEx_jihuo", 1); }
  void ShowDeleteEffect() { ShowEffect("YRLA_fx_zuanshi_xiaohun", 2); }   // where the button was
  static std::string CountdownText(float seconds);                        // "12", "7.3", nothing

  // For SkillButtonBase, which draws after the button: its wishes hold until the next time.
  void SetActiveSkillEffect(bool isActive);         // the skill is on
  void ShowCount(int count, bool isShown = true);   // on the gold tag
  void ShowCharges(std::uint32_t held, std::uint32_t most);
  void ShowSpecialCD(float part, const std::string& text);
  void ShowCancelTips(const std::string& text);

 private:
  void HearPress(SceneObject&, bool press) { OnPress(press); }
  void HearClick(SceneObject&) { OnClick(); }
  void HoldDown();
  void ShowTip() const;
  void ShowWatched() const;
  bool HoldForGuide();   // false: not long enough yet
  void ShowOrHide();
  bool LeavesOnceSpent() const;
  void ShowClocks();
  void ShowAnger();
  void Refresh();   // five times a second
  bool LooksBroken() const;
  void ShowEffect(const char* name, float seconds);

  Child<Sprite> mGlow{this, "Glow"}, mCD{this, "CD"}, mRing{this, "Ring"}, mSetUPCD{this, "SetUpCD"};
  Child<Sprite> mSpecialCD{this, "SpecialCD"}, mAngerValue{this, "AngerValue"}, mBreakSprite{this, "BreakSprite"};
  Child<Sprite> mBackground{this, "Background"};
  Child<Texture> mIcon{this, "Icon"};
  Child<Label> mSkillName{this, "Name"}, mCDLabel{this, "CDLabel"}, mBreakTips{this, "BreakTips"};
  Child<Label> mSpecialCDLabel{this, "SpecialCDLabel"}, mCancelTips{this, "CancelTips"}, mCount{this, "Count"};
  Node mTag{this, "Tag"}, mCanUpSkill{this, "CanUpSkillEx"};

  Weak<SkillBase> mSkill;
  std::unique_ptr<SkillButtonBase> mCurSkillButton;
  bool bPressed = false, bDisableUI = true, mIsBehindOther = false;
  bool mWasLongHold = false;          // that has done something already: letting go isn't a click
  bool mIsExplained = false;          // once is enough: then only what is missing
  std::optional<double> mPressedAt;   // too soon: it counts once the skill is ready
  float mGuidePressTime = 0;          // seconds that a guided hold has lasted
  float mUpdateTime = 0;              // seconds until the next refresh
};
