// Turns touches into uses of the skill, and draws its clock.
#include "battle/hud/BattleSkillButton.h"

#include "battle/ships/ShipController.h"
#include "battle/skills/SkillManager.h"
#include "engine/scene/clock.h"
#include "tables/StdSkill.h"
#include "ui/common/tips.h"
#include "ui/framework/touch.h"

// Runs one skill button from touch to picture. A press only sets bPressed; Update then calls
// HoldDown in each frame, which fires a weapon whenever it is ready or counts the time towards the
// skill's tip. A click triggers the skill directly. BindSkill has to come before the rest has any
// effect, since Update and OnClick do nothing without a skill.
constexpr float kRefreshGap = 0.2f, kLongHold = 1;   // seconds

BattleSkillButton::BattleSkillButton() = default;
BattleSkillButton::~BattleSkillButton() = default;

void BattleSkillButton::Init() {
  const Weak<SceneObject> button = GetGameObject()->Child(0);
  AddPressCallback(button, {this, &BattleSkillButton::HearPress});
  AddClickCallback(button, {this, &BattleSkillButton::HearClick}, false);
  for (Child<Label>* label : {&mCDLabel, &mBreakTips}) (*label)->text = "";
  mBreakSprite->SetAlpha(0);
  mCD->fillAmount = 0;
}

void BattleSkillButton::BindSkill(Weak<SkillBase> skill) {
  // The old helper gives up its skill before the new one is made for the same button.
  if (mCurSkillButton) mCurSkillButton->ReSetSkill();
  mSkill = skill;
  mCurSkillButton = SkillButtonFactory::CreateButton(skill, *this);
  // The next frame refreshes the texts at once, without waiting out the old gap.
  mUpdateTime = 0;
  EnableUI();
}

bool BattleSkillButton::IsWeapon() const {   // all others are used once, when the finger is lifted
  // Reads mSkill unchecked, so callers test it first.
  const int type = mSkill->SkillInfo()->type;
  return type < 11 || (type >= 1000 && type <= 1003);
}
static bool IsOwnerDead(SkillBase& skill) { return !skill.Owner() || skill.Owner()->IsDie(); }

void BattleSkillButton::OnPress(bool press) {
  bPressed = press, mHeldFor = 0;
  if (!press) HideBattleTip();
}

void BattleSkillButton::OnClick() {
  // A sunk ship's weapons stay silent, but its other skills are still passed on.
  if (!mSkill || mSkill->IsRemote() || (IsWeapon() && IsOwnerDead(*mSkill))) return;
  mSkill->OnTriggerSkill(false);
}

void BattleSkillButton::HoldDown() {
  if (IsWeapon()) {
    if (IsOwnerDead(*mSkill)) return SetPress(false);
    if (mSkill->IsReady()) mSkill->OnTriggerSkill(false);
    return;
  }
  const float before = std::exchange(mHeldFor, mHeldFor + gClock.delta);
  // True in the one frame that crosses the second: from 0.99 to 1.01 it shows the tip, from 1.01
  // to 1.03 no more.
  if (before < kLongHold && mHeldFor >= kLongHold)
    ShowBattleTip({.Desc = mSkill->SkillInfo()->skillsketch_information}, GetGameObject());
}

std::string BattleSkillButton::CountdownText(float seconds) {
  if (seconds <= 0.01f) return "";
  if (seconds > 10) return Format("{0}", int(seconds));
  // Rounded to whole tenths before splitting, so 9.97 gives 100 tenths and reads "10.0", never
  // "9.10".
  const int tenths = int(std::round(seconds * 10));
  return Format("{0}.{1}", tenths / 10, tenths % 10);
}

void BattleSkillButton::Update() {
  if (bDisableUI || !mSkill) return;
  if (bPressed && !mSkill->IsRemote()) HoldDown();
  // The whole is at least what is left, so the fill cannot pass 1. With 3 of 12 seconds left, mCD
  // covers 0.25 and the ring 0.75.
  const float left = mSkill->Numberator(), whole = std::max(mSkill->Denominator(), left);
  mCD->fillAmount = whole > 0 ? left / whole : 0;
  mRing->fillAmount = left > 0 ? 1 - left / whole : 0;
  mUpdateTime -= gClock.delta;
  if (mUpdateTime >= 0) return;
  mUpdateTime = kRefreshGap;
  Refresh();
  mCurSkillButton->OnUpdate();
}

void BattleSkillButton::Refresh() {
  const bool isBroken = mSkill->Owner() && mSkill->Owner()->IsBroken();
  mSkillName->text = mSkill->SkillInfo()->name;
  mIcon->path = "Skill/" + mSkill->SkillInfo()->icon;
  mIcon->SetAlpha(isBroken || mSkill->Numberator() > 0 ? 0.45f : 1);
  mCDLabel->text = CountdownText(mSkill->Numberator());
  mBreakTips->text = isBroken ? Localise("ID_BattleWeaponBreak") : "";
  mBreakSprite->SetAlpha(isBroken ? 1 : 0);
}
