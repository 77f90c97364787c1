// The aim of a group: it runs ahead of a turn, sways with a drunken pilot, and trembles under some skills.
#include "battle/aircraft/ShipAirforceManager.h"
#include "battle/control/CameraSmoothFollow.h"
#include "battle/control/angles.h"
#include "battle/control/fight_flags.h"
#include "battle/ships/ShipController.h"
#include "battle/weapons/traverse.h"
#include "core/device/game_quality.h"
#include "core/random.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "engine/world/light_ring.h"

// Works out where a group's weapons would go and marks it on the water. In each frame TurnAim
// eases the aim after the anchor's heading, adding the lead of a turn and the sway, and Shake
// pushes the aim point sideways; ShowMark then hands the result to the indicator, which keeps
// either a bomb ring or torpedo lines. While mStruckAt is set the bomb mark stays there, until
// SetAirforceReload frees it.
constexpr int kSways = 2040, kTrembles = 2078;   // flags of the group
constexpr float kAimAhead = 15;                  // units
constexpr glm::vec4 kBombs{1, 0.66f, 0.3f, 1};

// What it carries

bool ShipAirforceManager::AirforceSkillChangeAttackStatus() const {
  return mController->NetFlagEnable(mAirforceType == BomberAirforce ? kBombersDropTorpedoes : kTorpedoPlanesDropBombs);
}
bool ShipAirforceManager::AirforceSkillChangeStatusUI() const {
  // Under way and before the attack, the mark must agree with what would drop, so the attack flag
  // decides. Once mFire is set the answer is false, and the group's own weapon is shown.
  if (mAirforceState == AirforceState_Fly && CanControl() && !mFire) return AirforceSkillChangeAttackStatus();
  return !mFire &&
         mController->NetFlagEnable(mAirforceType == BomberAirforce ? kBombersShowTorpedoes : kTorpedoPlanesShowBombs);
}

// The mark

glm::vec3 ShipAirforceManager::GetBombFireTargetPos() const {
  if (mStruckAt) return *mStruckAt;
  const glm::vec3 ahead = Ahead(mAimHeading), right{ahead.z, 0, -ahead.x};
  return Flat(GetPosition() + ahead * kAimAhead + right * mShake) - glm::vec3(0, 0.5f, 0);
}
glm::vec3 ShipAirforceManager::GetDropTargetPos() const {
  // Goes by the anchor's own heading, so neither the lead of a turn nor sway nor trembling moves
  // it.
  return Flat(GetPosition() + AheadOf(*mAirforceTarget) * kAimAhead);
}
void ShipAirforceManager::SetAirforceReload() {
  mStruckAt.reset();
  mFire = false;
}

void ShipAirforceManager::ShowMark() {
  if (!IsMainActor() || mAirforceState != AirforceState_Fly || !CanControl() || mAirforces.empty())
    return mIndicator.Hide();
  const AirforceController& plane = *mAirforces[0];
  // A change swaps the weapon: a bomber gives true != true and shows torpedoes, a torpedo plane
  // false != true and shows bombs.
  const bool dropsBombs = (mAirforceType == BomberAirforce) != AirforceSkillChangeStatusUI();
  const bool isChanged = mAirforceQueueType == AirforceQueueType::QueueChange;
  if (dropsBombs)
    mIndicator.ShowBombs(
        GetBombFireTargetPos(), mAimHeading,
        isChanged ? glm::vec2(plane.EllipseRangeMax, plane.EllipseRangeMin) : glm::vec2(plane.BombRange));
  else if (mStruckAt)
    mIndicator.Hide();   // the tracks show it now
  else
    mIndicator.ShowTorpedoes(GetPosition(), HeadingOf(*mAirforceTarget), 2 * std::abs(plane.TorpedoAngle));
}

void ShipAirforceManager::TurnAim(float seconds) {
  const float heading = HeadingOf(*mAirforceTarget), rate = mRotateAccSpeed > 0 ? mRotateAccSpeed : 1;
  // A full turn to port, offset 1, puts the aim 35 degrees to port of the course.
  const float aim = heading - mCachedOffset.x * mAirforceRotateSpeed - (NetFlagEnable(kSways) ? Sway(seconds) : 0);
  mAimHeading = EaseAngle(mAimHeading, aim, rate * seconds);
  Shake(seconds);
}
float ShipAirforceManager::Sway(float seconds) {   // out to one side and back, then to the other
  mSway = Ease(mSway, mSwayTo, 5 * seconds);
  // Within 0.1 degrees counts as arrived. A goal of 0 is then followed by one on the other side,
  // any other goal by 0: say -12, 0, 9, 0.
  if (std::abs(mSway - mSwayTo) > 0.1f) return mSway;
  if (mSwayTo == 0) mSwaySide = -mSwaySide;
  mSwayTo = mSwayTo == 0 ? mSwaySide * float(RandomRange(8, 20)) : 0;
  return mSway;
}
void ShipAirforceManager::Shake(float seconds) {
  constexpr float kWidth = 3, kPace = 5;   // units, a second
  const bool carriesTorpedoes = (mAirforceType == TorpedoAirforce) != AirforceSkillChangeStatusUI();
  if (!NetFlagEnable(kTrembles) || !carriesTorpedoes) return void(mShake = 0);
  mShake += mShakeSide * kPace * seconds;
  if (std::abs(mShake) >= kWidth) {
    // Put back on the limit before turning round: left at 3.4, a shorter next step would still be
    // past 3 and flip the side again.
    mShake = mShakeSide * kWidth;
    mShakeSide = -mShakeSide;
  }
}

// The camera

void ShipAirforceManager::DipCamera(float seconds) {   // along with them
  mFireTime += 2.5f * seconds;
  mAirforceCamTarget->position.y = GameQuality::HangMuNewFireScene() ? 0 : AttackDip(mFireTime, 3.5f);
}
void ShipAirforceManager::WidenView(bool isWide) {
  const auto camera = CameraSmoothFollow::Running();
  if (!camera || camera->GetTarget() != mAirforceCamTarget) return;
  const bool isFar = GameQuality::HangMuNewFireScene();
  const float height = !isWide ? 1 : isFar ? 7.5f : 2.5f, distance = !isWide ? 1 : isFar ? 4 : 2;
  camera->UpdateCameraDamping(kAircraftView.height * height, kAircraftView.distance * distance);
}

// On the water

void AirforceIndicator::ShowBombs(glm::vec3 place, float heading, glm::vec2 reach) {
  if (!mRing) {
    // Bombs and torpedoes share mMark, so the torpedo lines must go before the ring takes it over;
    // ShowTorpedoes does the reverse.
    Hide();
    mRing = &Scene().NewObject("AirforceIndicator");
    mRing->Add<LightRing>().colour = kBombs;
    mMark.Show("bomb_mark", *mRing);
  }
  mRing->position = {place.x, 0.1f, place.z};
  LightRing& ring = *mRing->Get<LightRing>();
  ring.radius = reach.x;
  // A ratio to the radius: a reach of 6 by 3 gives 0.5, equal reaches give 1. The floor prevents a
  // division by zero.
  ring.length = reach.y / std::max(reach.x, 0.1f);
  ring.heading = heading;
}
void AirforceIndicator::Lay(Attached& line, const char* effect, glm::vec3 from, float heading) {
  if (!line.IsShown()) line.ShowAt(effect, from);
  if (line.Effect()) {
    line.Effect()->position = {from.x, 0.1f, from.z};
    line.Effect()->SetAngles({0, heading, 0});
  }
}
void AirforceIndicator::ShowTorpedoes(glm::vec3 from, float heading, float halfSpread) {
  if (mRing) Hide();
  Lay(mMark, "torpedo_course", from, heading);
  for (int i = 0; i < 2; ++i) Lay(mEdges[i], "torpedo_sector", from, heading + (i ? halfSpread : -halfSpread));
}
void AirforceIndicator::Hide() {
  mMark.Hide();
  for (Attached& edge : mEdges) edge.Hide();
  Destroy(mRing);
}
