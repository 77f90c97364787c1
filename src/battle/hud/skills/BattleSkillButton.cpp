// Turns touches into uses of the skill, and draws its state.
#include "battle/hud/skills/BattleSkillButton.h"

#include <cmath>

#include "battle/control/battle_events.h"
#include "battle/hud/modes.h"
#include "battle/ships/ShipController.h"
#include "battle/skills/SkillManager.h"
#include "battle/skills/locked_skills.h"
#include "battle/skills/skill_ids.h"
#include "core/doors/tips.h"
#include "core/game_manager.h"
#include "core/scenes/scene_objects.h"
#include "core/timers.h"
#include "data/global/battle/skill_button_effects.h"
#include "engine/lang/rounding.h"
#include "engine/scene/clock.h"
#include "tables/StdSkill.h"
#include "ui/common/six_star_tips.h"
#include "ui/framework/objects.h"
#include "ui/framework/touch.h"

// Ties one key to one skill at a time and turns touches into calls on it. While a finger is down,
// Update runs HoldDown in each frame; a click goes through OnClick, which may keep an early press
// in mPressedAt for PressAgain to finish. Clocks are drawn in each frame, the other looks only
// once per kRefreshGap, with the skill's special drawing last. The skill is held weakly, so a key
// whose skill is gone disables itself.
constexpr float kRefreshGap = 0.2f, kLongHold = 1;   // seconds
constexpr int kHasTwoStates = 3;                     // StdSkill.Skillactivating
constexpr Colour4 kWhite{1, 1, 1, 1}, kGold{1, 0.81f, 0.36f, 1}, kBlue{0.35f, 0.85f, 1, 1}, kRed{1, 0.39f, 0.32f, 1};

BattleSkillButton::BattleSkillButton() = default;
BattleSkillButton::~BattleSkillButton() = default;

void BattleSkillButton::Init() {
  const Weak<SceneObject> button = GetGameObject()->Child(0);
  AddPressCallback(button, {this, &BattleSkillButton::HearPress});
  AddClickCallback(button, {this, &BattleSkillButton::HearClick}, false);
  for (Child<Label>* label : {&mCDLabel, &mBreakTips, &mSpecialCDLabel, &mCancelTips, &mCount}) (*label)->text = "";
  for (Child<Sprite>* part : {&mCD, &mRing, &mSetUPCD, &mSpecialCD, &mAngerValue}) (*part)->fillAmount = 0;
  mBreakSprite->SetAlpha(0);
  mGlow.SetActive(false);
  mTag.SetActive(false);
  mCanUpSkill.SetActive(false);
}

void BattleSkillButton::BindSkill(Weak<SkillBase> skill) {
  // Read before SetPress(false) wipes it. A finger that is down counts on only if the same skill
  // is bound again; it never carries over to another one.
  const bool isStillHeld = bPressed && mSkill == skill;   // the bar is only filled anew under the finger
  SetPress(false);
  if (mCurSkillButton) mCurSkillButton->ReSetSkill();
  ShowCount(0, false);
  ShowSpecialCD(0, "");
  ShowCancelTips("");
  SetActiveSkillEffect(false);
  mSkill = skill;
  mPressedAt = std::nullopt;
  mIsExplained = false;
  SetPress(isStillHeld);
  mCurSkillButton = SkillButtonFactory::CreateButton(skill, *this);
  // Makes the next Update refresh the looks instead of waiting out the rest of the old gap.
  mUpdateTime = 0;
  // A group without skills has nothing to use, so its key stays hidden.
  const bool isEmptyGroup = skill->IsGroupSkill() && skill->GetSubSkillCount() == 0;
  isEmptyGroup ? DisableUI() : EnableUI();
}

void BattleSkillButton::DisableUI() {   // a finger that stays on it counts again when this skill comes back
  bDisableUI = true;
  if (mSkill && !mSkill->IsRemote()) mSkill->bPressed = false;
  ShowOrHide();
}
bool BattleSkillButton::LeavesOnceSpent() const {   // whoever uses that place
  const auto comesAgain = {ST_MadoxSonSkill, ST_DallowmereBSkill, ST_SummonSkill};
  return GetGameObject()->name == "SkillFire10Node" && mSkill->Skill_Source() != ESkillSource_Ghouls &&
         !std::ranges::count(comesAgain, mSkill->SkillType());
}
void BattleSkillButton::ShowOrHide() {
  // Only exactly 0 uses count as spent; a negative number keeps the key.
  const bool isGone = mSkill && (mSkill->ZeroSkillShow() || (mSkill->Times == 0 && LeavesOnceSpent()));
  SetRootActive(!bDisableUI && !mIsBehindOther && !isGone);
}

// Touches

static bool IsOwnerDead(SkillBase& skill) { return !skill.Owner() || skill.Owner()->IsDie(); }

void BattleSkillButton::SetPress(bool press) {
  bPressed = press;
  // The button notes the finger in any case, but a remote ship's skill is never marked as pressed
  // from here.
  if (mSkill && !mSkill->IsRemote()) mSkill->bPressed = press;
}
void BattleSkillButton::OnPress(bool press) {
  if (isOnlyShown) {
    if (press) ShowWatched();   // the tip goes with the finger
    return;
  }
  SetPress(press);
  // Cleared on the next press and not on release, because OnClick still needs it to drop the click
  // that ends a long hold.
  if (press) mWasLongHold = false;
  if (press) Datas<SkillButtonEffects>().RemoveBattlePVESkillButtonEffect(GetGameObject()->Child(0));
  if (press || !mSkill) return;
  mSkill->PressTime = 0;
  HideBattleTip();
}

// Nothing is missing, but another weapon has only just fired.
bool BattleSkillButton::IsReadySoon() const { return !mSkill->LimitFire() && mSkill->WhyNot().empty(); }
// Finishes a press that came slightly too early; mPressedAt must be set. Pressed at 20.0, the
// skill fires in the first frame that finds it ready, say 20.4; if it is still not ready after
// 21.0, the reason is shown instead. The time is cleared first, so one press is answered once.
void BattleSkillButton::PressAgain() {
  constexpr double kWaits = 1;   // seconds
  const bool isReady = mSkill->IsReady() && mSkill->IsAngerReady(), isLate = gClock.seconds - *mPressedAt > kWaits;
  if (!isReady && !isLate) return;
  mPressedAt = std::nullopt;
  if (isReady)
    mSkill->OnTriggerSkill(false);
  else
    ExplainRefusal();
}
void BattleSkillButton::ExplainRefusal() {
  const std::string reason = mSkill->WhyNot(), does = mSkill->GetSkillTips();
  // The first refusal gives the reason and what the skill does, later ones the reason alone, until
  // BindSkill resets the flag. Without a reason the description is always shown.
  const bool isKnown = std::exchange(mIsExplained, true) && !reason.empty();
  OnAskedByPlayer(mSkill->SkillName(), isKnown ? reason : reason.empty() ? does : reason + "\n" + does);
}
void BattleSkillButton::OnClick() {
  if (!mSkill || isOnlyShown || mSkill->IsRemote() || std::exchange(mWasLongHold, false)) return;
  if (mSkill->IsPetSkill()) return ExplainRefusal();   // it acts by itself
  if (mSkill->IsCommonSkill() && IsOwnerDead(*mSkill)) return;
  if (!mSkill->IsCommonSkill() && !(mSkill->IsReady() && mSkill->IsAngerReady())) {
    // Kept for PressAgain, so that a press during another weapon's shot isn't lost.
    if (IsReadySoon()) return void(mPressedAt = gClock.seconds);
    ExplainRefusal();
  }
  // A common skill that isn't ready, with neither a countdown nor words on its key, would leave
  // the player guessing, so this case is explained.
  const bool isGreyWithoutAWord =
      mSkill->IsCommonSkill() && !mSkill->IsReady() && mSkill->Numberator() <= 0 && mBreakTips->text.empty();
  if (isGreyWithoutAWord) ExplainRefusal();
  if (mSkill->OnTriggerSkill(false) && mSkill->IsAngerSkill())
    ShowEffect("YRLA_fx_ui_ArenaUI_SkillFire_fire_baokai", 1);
}

// Tells whether the hold may reach the skill. The first guide step swallows the press altogether;
// the other one holds it back until 0.2 seconds of frames have added up, then ends the step and
// lets it through.
bool BattleSkillButton::HoldForGuide() {
  constexpr float kLongEnough = 0.2f;   // seconds
  if (onDeleteFirstGuideStep && onDeleteFirstGuideStep()) {
    SetPress(false);
    return false;
  }
  if (!onDeleteBoolGuideStep || !onDeleteBoolGuideStep()) return true;
  mGuidePressTime += gClock.delta;
  if (mGuidePressTime < kLongEnough) return false;
  mGuidePressTime = 0;
  onDeleteGuideStep();
  return true;
}
void BattleSkillButton::HoldDown() {
  if (!HoldForGuide()) return;
  if (mSkill->IsCommonSkill()) {
    // Dropping the press ends the hold, so the player has to press anew before the skill is
    // triggered again.
    if (IsOwnerDead(*mSkill) || !mSkill->CanPassTriggerSkill()) return SetPress(false);
    mSkill->OnTriggerSkill(false);
    return;
  }
  constexpr float kPetsHold = 0.2f;   // there is nothing else that a press could mean
  mSkill->PressTime += gClock.delta;
  // Common skills fire in each frame of a hold, while the others get here and gather PressTime,
  // which release sets back to 0.
  if (mSkill->PressTime < (mSkill->IsPetSkill() ? kPetsHold : kLongHold)) return;
  // Past the limit this runs in each frame, so the tip opens only in the first. A skill that stops
  // then and can't be stopped again therefore doesn't bring up the tip under the same finger.
  const bool isFirst = !std::exchange(mWasLongHold, true);
  if (mSkill->CanStop())
    mSkill->OnStopSkill();
  else if (isFirst)
    ShowTip();
}

void BattleSkillButton::ShowTip() const {   // clear of the other keys
  const auto besideKeys = GameUtil::FindSubGameObject(GetGameObject()->Parent(), "BesideKeys");
  const BattleTipData tip{.Desc = mSkill->GetSkillTips(), .mType = besideKeys ? Tip_Left : Tip_Top};
  ShowBattleTip(tip, besideKeys ? besideKeys : GetGameObject());
}

void BattleSkillButton::ShowWatched() const {
  if (!mSkill) return;
  // The qualified call takes SkillBase's own text, even if the skill's class overrides it.
  ShowSixStarShipSkillTip({.Title = mSkill->SkillName(),
                           .Desc = mSkill->SkillBase::GetSkillTips(),
                           .mType = Tip_Left_Top,
                           .mAutoClose = true},
                          GetGameObject()->Child(0));
}

// Looks

std::string BattleSkillButton::CountdownText(float seconds) {
  if (seconds <= 0.01f) return "";
  if (seconds > 10) return Format("{0}", WholePart(seconds));
  // Rounding to tenths before splitting carries over properly: 9.96 becomes 100 tenths and reads
  // "10.0", and 3.27 reads "3.3". Above 10 only whole seconds are shown.
  const int tenths = WholePart(std::round(seconds * 10));
  return Format("{0}.{1}", tenths / 10, tenths % 10);
}

void BattleSkillButton::Update() {
  if (bDisableUI) return;
  if (!mSkill) return DisableUI();   // its ship has lost it
  if (bPressed && !mSkill->IsRemote()) HoldDown();
  // HoldDown may have triggered or stopped the skill, or run a guide callback, so the weak
  // reference is tested again before use.
  if (!mSkill) return;
  if (mPressedAt) PressAgain();
  ShowClocks();
  mUpdateTime -= gClock.delta;
  if (mUpdateTime >= 0) return;
  mUpdateTime = kRefreshGap;
  const bool isSpent =
      BattleMode() == WARSHIP::emBattleType_DiamondBattle && !mSkill->IsCommonSkill() && mSkill->Times == 0;
  if (isSpent) {
    DisableUI();
    return ShowDeleteEffect();
  }
  ShowOrHide();
  Refresh();
  mCurSkillButton->OnUpdate();
}

void BattleSkillButton::ShowClocks() {
  const bool isUsedUp = mSkill->IsArenaItemSkill() && mSkill->Times < 1;   // it doesn't come again
  // Taking the larger value keeps the share within 1: with 12 seconds left of a nominal 10, the
  // dial is full rather than overfilled.
  const float left = isUsedUp ? 0 : mSkill->Numberator(), whole = std::max(mSkill->Denominator(), left);
  const bool isInUse = mSkill->UseTime() > 0;
  mCD->fillAmount = isInUse ? mSkill->UseTS() : whole > 0 ? left / whole : 0;
  // The ring grows as the dial shrinks: with 3 of 12 seconds left the dial shows 0.25 and the ring
  // 0.75. It is empty while the skill is in use.
  mRing->fillAmount = left > 0 && !isInUse ? 1 - left / whole : 0;
  const float setUp = mSkill->SetUpCCD(), setUpMost = mSkill->SetUpMax();
  mSetUPCD->fillAmount = setUpMost > 0 ? std::min(setUp / setUpMost, 1.f) : 0;
  const bool isWhole = isOnlyShown && setUp <= 0 && !isInUse && left > 0.01f;
  // Setting up goes before the cooldown, and a skill in use shows no number unless it is also
  // being set up. Keys that are only watched get whole seconds.
  mCDLabel->text = isWhole ? Format("{0}", WholePart(left)) : CountdownText(setUp > 0 ? setUp : isInUse ? 0 : left);
}

// Gives the label that can be read now, warning before name, or null when the key is hidden or
// both are empty.
Weak<Label> BattleSkillButton::Caption() const {
  if (bDisableUI || mIsBehindOther || !GetGameObject()->IsActiveInHierarchy()) return nullptr;
  return !mBreakTips->text.empty() ? &*mBreakTips : !mSkillName->text.empty() ? &*mSkillName : nullptr;
}

bool BattleSkillButton::LooksBroken() const {   // aircraft go on, though their carrier is silenced
  const auto ship = mSkill->OwnerShip();
  if (mSkill->IsPetSkill()) return ship && ship->PetAreDisabled();   // who is silenced still has it
  // For a skill with IsHangMuJi, being broken shows only while the camera looks at its ship.
  return mSkill->IsBroken() && !(mSkill->IsHangMuJi() && ship && !ship->IsCameraLookAtShip());
}

void BattleSkillButton::ShowAnger() {
  const int most = mSkill->IsAngerSkill() ? mSkill->AngerMaxValue : 0;
  // Anger of 45 out of 60 fills 0.75 and reads "75%". For other skills the maximum is taken as 0,
  // which empties the bar and leaves the label alone.
  mAngerValue->fillAmount = most > 0 ? std::min(float(mSkill->AngerValue) / most, 1.f) : 0;
  if (most > 0) mSpecialCDLabel->text = Format("{0}%", int(std::round(mAngerValue->fillAmount * 100)));
  // Only ever switches the glow on, so it has to follow the line in Refresh that sets the glow by
  // state.
  if (mSkill->AngerSkillCanUse()) SetActiveSkillEffect(true);
}

static bool LooksReady(const SkillBase& skill) {
  // A pet acts by itself, so only its cooldown and remaining uses count; a negative number of uses
  // passes.
  return skill.IsPetSkill() ? skill.CD() >= 1 && skill.Times != 0 : skill.IsReady() && skill.IsAngerReady();
}
void BattleSkillButton::Refresh() {
  const bool isBroken = LooksBroken(), isReady = LooksReady(*mSkill);
  const std::string& petsName = mSkill->SkillInfo()->name1;
  mSkillName->text = mSkill->IsPetSkill() && !petsName.empty() ? petsName : mSkill->SkillName();
  mIcon->path = "Skill/" + mSkill->SkillIcon();
  const bool staysBright = mSkill->Id() == SkillId::Dive;
  mIcon->SetAlpha((isBroken && !staysBright) || !isReady ? 0.45f : 1);
  const std::string missing = mSkill->WhatIsMissing();
  const bool needsFoe = !isBroken && IsHintAtFoe(missing);   // several keys would have the same words
  mBreakTips->text = needsFoe                  ? ""
                     : !isBroken               ? missing
                     : mSkill->IsCommonSkill() ? Localise("ID_BattleWeaponBreak")
                                               : Localise("ID_Battle_SkillSilenced");
  mBreakTips->color = isBroken ? kRed : kGold;
  mSkillName.SetActive(mBreakTips->text.empty());   // one of the two
  // The colours assigned next bring an alpha of 1 with them, so the present one is saved to be put
  // back.
  const float alpha = mSkillName->color.a;
  mSkillName->color = needsFoe ? kGold : kWhite;
  // On the fire key, too: it launches, strikes and calls back
  mSkillName->SetAlpha(mSkill->IsHangMuJi() && !isOnlyShown ? 1 : alpha);
  // A silenced skill that is still cooling down keeps its countdown uncovered; the sprite comes
  // when the wait is over. Common skills show it at once.
  mBreakSprite->SetAlpha(isBroken && (mSkill->IsCommonSkill() || mSkill->Numberator() < 0.01f) ? 1 : 0);
  mCanUpSkill.SetActive(mSkill->CanEvoSkill && mSkill->OpenSkillEvo);
  SetActiveSkillEffect(mSkill->State == 1 || mSkill->State == 2);
  // Arena items show their count even at 0, other skills only above it, and common skills never.
  ShowCount(std::max(mSkill->Times, 0), mSkill->IsArenaItemSkill() || (mSkill->Times > 0 && !mSkill->IsCommonSkill()));
  ShowAnger();
}

void BattleSkillButton::SetActiveSkillEffect(bool isActive) {
  mGlow.SetActive(isActive);
  // Leaving before mSkill is touched lets BindSkill switch the glow off while no skill is bound
  // yet.
  if (!isActive) return;
  const bool hasTwo = mSkill->SkillInfo()->Skillactivating == kHasTwoStates;
  mGlow->color = !hasTwo ? kGold : mSkill->State == 1 ? kBlue : mSkill->State == 2 ? kRed : kWhite;
}
void BattleSkillButton::ShowCount(int count, bool isShown) {
  mTag.SetActive(isShown);
  mCount->text = isShown ? Format("{0}", count) : "";
}
void BattleSkillButton::ShowCharges(std::uint32_t held, std::uint32_t most) {
  ShowCount(int(held));
  // With a known maximum the tag reads "2/3", otherwise just "2".
  if (most > 0) mCount->text = Format("{0}/{1}", held, most);
}
void BattleSkillButton::ShowSpecialCD(float part, const std::string& text) {
  mSpecialCD->fillAmount = part;
  mSpecialCDLabel->text = text;
}
void BattleSkillButton::ShowCancelTips(const std::string& text) { mCancelTips->text = text; }

void BattleSkillButton::ShowEffect(const char* name, float seconds) {
  SceneObject& node = *GetGameObject();
  // A disabled key is hidden together with its children, so the effect then hangs on the parent,
  // at the key's position.
  const auto effect = GameUtil::CreateParticleGameObject(bDisableUI ? node.Parent() : node.Child(0), name);
  if (!effect) return;
  effect->position = bDisableUI ? node.position : glm::vec3(0);
  Replay(effect);
  // The effect may be gone when the time is up, so the callback tests it before hiding it.
  GameManager::TimeManager().RegisteTime(seconds, {&*effect, [effect] {
                                                     if (effect) effect->SetActive(false);
                                                   }});
}
