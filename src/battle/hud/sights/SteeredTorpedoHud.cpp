// Reads the torpedo and its skill in each frame.
#include "battle/hud/sights/SteeredTorpedoHud.h"

#include <cmath>

#include "battle/control/LookRound.h"
#include "battle/control/angles.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/skills/SkillManager.h"
#include "battle/skills/steered_torpedo_skill.h"
#include "battle/weapons/SteeredTorpedo.h"
#include "core/scenes/scene_objects.h"
#include "engine/lang/rounding.h"
#include "engine/scene/clock.h"

// Mirrors the player's steered torpedo on screen, frame by frame. OnUpdate reads the torpedo from
// the player's own ship and hands it to the strength step. That step must run before the cracks
// step, which goes by the mCurHp it leaves behind. The remaining time comes from the skill instead
// and falls to zero when there is none.
constexpr Colour4 kWhole{0.4f, 0.9f, 0.6f, 1}, kLost{0.35f, 0.4f, 0.45f, 0.35f}, kLow{1, 0.42f, 0.33f, 1};

void SteeredTorpedoHud::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  // With zero here the first ShowStrength adopts the torpedo's hit points at once, so opening the
  // screen never plays a loss.
  mCurHp = 0;
  mLossTime = 0;
  mCracks->SetAlpha(0);
}
void SteeredTorpedoHud::OnUpdate() {
  constexpr float kAhead = 10;   // degrees
  const auto own = PlayerShipController::GetMainPlayerController();
  if (!own) return;
  const SteeredTorpedo& torpedo = SteeredTorpedo::Of(*own);
  // The exchange stores the new state before the second test reads it, so the flash comes once, in
  // the frame when running turns to stopped.
  if (std::exchange(mIsRunning, torpedo.IsRunning()) && !mIsRunning)
    GameUtil::CreateParticle(GetGameObject(), "screen_flash");
  ShowStrength(torpedo);
  ShowCracks(torpedo.MaxHitPoints);
  const float side = torpedo.CameraTarget()->Get<LookRound>()->Angle();
  mLeftflag.SetActive(side < -kAhead);
  mRightflag.SetActive(side > kAhead);
  const auto skill = own->ASkillManager().GetSkillByType<OpenSkyTorpedoSkill>();
  ShowTime(skill ? skill->RemainingTime() : 0, skill ? skill->MaxTime() : 0);
}

// What is lost glows for a moment. The last mark stays: the flash tells of the end.
void SteeredTorpedoHud::ShowStrength(const SteeredTorpedo& torpedo) {
  constexpr float kGlows = 0.5f;   // seconds
  const int left = std::max(torpedo.HitPoints, 1);
  // Falling from 3 to 2, mCurHp stays 3 for half a second and the third pip is drawn in kLow; then
  // mCurHp becomes 2, the pip turns kLost and the cracks jump to full alpha.
  if (left >= mCurHp) {
    mCurHp = left;
    mLossTime = 0;
  } else if (mLossTime == 0)
    mLossTime = kGlows;
  else if ((mLossTime -= gClock.delta) <= 0) {
    mCurHp = left;
    mLossTime = 0;
    mCracks->SetAlpha(1);
  }
  mPips.Fill(std::size_t(std::clamp(torpedo.MaxHitPoints, 0, 8)), [&](Pip& pip, int i) {
    pip.mFull->color = i >= mCurHp ? kLost : i >= left || left == 1 ? kLow : kWhole;
  });
}
void SteeredTorpedoHud::ShowCracks(int most) {   // they stay when little is left
  // Comparing with the maximum keeps a torpedo that starts with one or two hit points from looking
  // cracked while unhurt.
  const bool isLast = mCurHp == 1 && most > 1, isWeak = mCurHp == 2 && most > 2;
  mCracks->spriteName = isLast ? "cracks/3" : isWeak ? "cracks/2" : "cracks/1";
  mCracks->SetAlpha(Ease(mCracks->Alpha(), isLast ? 0.8f : isWeak ? 0.5f : 0, gClock.delta));
}
void SteeredTorpedoHud::ShowTime(float left, float whole) {
  constexpr float kLastSeconds = 5, kBlinks = 6;
  mTime->fillAmount = whole > 0 ? left / whole : 0;
  mTime->color = left > kLastSeconds ? Colour4{} : kLow;
  // The sine moves alpha between 0.2 and 1.
  mTime->color.a = left > kLastSeconds ? 1 : 0.6f + 0.4f * std::sin(float(gClock.seconds) * kBlinks);
  mSeconds->text = std::to_string(WholePart(std::ceil(left)));
}
void SteeredTorpedoHud::OnClickKaiTianView() {
  if (const auto own = PlayerShipController::GetMainPlayerController()) own->TriggerCameraOpenSkyTorpedoView();
}
