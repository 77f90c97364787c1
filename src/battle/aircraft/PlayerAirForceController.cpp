// From the deck to its place in the group, down to attack, and into the sea.
#include "battle/aircraft/PlayerAirForceController.h"

#include "battle/aircraft/ShipAirforceManager.h"
#include "battle/control/angles.h"
#include "battle/projectiles/BulletBase.h"
#include "battle/ships/ShipController.h"
#include "battle/ships/fight_props.h"
#include "battle/skills/SkillManager.h"
#include "battle/weapons/traverse.h"
#include "core/lookups/global_variables.h"
#include "core/random.h"
#include "data/tables/property_ids.h"
#include "data/tables/variable_ids.h"
#include "engine/scene/clock.h"

// Takes one aircraft of a group through its whole round: waiting on deck, leaving after a delay,
// holding its place by the group's anchor, dipping to attack, falling when shot down and standing
// on deck again. The frame update picks the stage: a fall comes before all else, and following
// needs an anchor and an expired delay. On deck the model is a child of the ship's deck and its
// position is local; in the air it has no parent and its position is the world's. Slots are
// offsets from the anchor that change gradually, while the model chases the resulting place at
// limited speed.
constexpr float kCatchUp = 2.5f;   // times the group's speed: so fast late ones close up
constexpr float kSteepest = 25;    // degrees
constexpr float kNoseUp = -10;     // degrees: on deck it stands on its tail wheel, and so it leaves

float AttackDip(float time, float ends) {
  constexpr float kDepth = 5;
  // Goes down until time 1 and back up until ends, which must be greater than 1. Both halves meet
  // at the full depth of 5; at time 0.5 it is 2.5 down.
  return -kDepth * (time < 1 ? glm::smoothstep(0.f, 1.f, time) : 1 - glm::smoothstep(1.f, ends, time));
}

bool PlayerAirForceController::IsMainActor() const { return mGroup && mGroup->IsMainActor(); }
bool PlayerAirForceController::IsTeam() const { return mGroup && mGroup->IsTeam(); }
bool PlayerAirForceController::IsCDReady() const {
  const auto weapon = const_cast<PlayerAirForceController*>(this)->ASkillManager().GetSkillByIndex(0);
  return !IsDie() && (!IsMainActor() || !weapon || weapon->IsReady());   // others' take off when that is reported
}
// Taken from the anchor, not the model, so banking and pitching don't turn the shots.
glm::vec3 PlayerAirForceController::GetFireDirection() const { return mAnchor ? AheadOf(*mAnchor) : glm::vec3(0); }
glm::vec3 PlayerAirForceController::GetFireTargetPos() const {   // they keep their distances
  // An aircraft 6 units to the side of the group's position aims 6 units to the same side of the
  // group's target.
  return mGroup->GetBombFireTargetPos() + Flat(GetPosition() - mGroup->GetPosition());
}

void PlayerAirForceController::UpdateNetPropertys(const FightProps& props) {
  using P = PlayerAirForceController;
  static constexpr PropRow<P> kStats[] = {{AtSea::TorpedoSpeed, &P::TorpedoSpeed},
                                          {AtSea::TorpedoRange, &P::TorpedoMaxRadius},
                                          {AtSea::BombSpread, &P::BombRange},
                                          {AtSea::BombSpreadAcross, &P::EllipseRangeMin},
                                          {AtSea::BombSpreadAlong, &P::EllipseRangeMax},
                                          {AtSea::AirTorpedoAngle, &P::TorpedoAngle},
                                          {AtSea::AircraftHull, &P::mMaxHP}};
  static constexpr PropRow<ShipPlayer> kEyes[] = {
      {AtSea::AircraftSight, &ShipPlayer::mAirforceDetectionRange},
      {AtSea::AircraftUnderwaterSight, &ShipPlayer::mAirforceUnderDetextionRange}};
  ReadProps<P>(props, kStats, *this);
  // Sight is written to the ship's player, not to this aircraft.
  ReadProps<ShipPlayer>(props, kEyes, Owner()->Player());
  // Arrives as a plain angle and is kept with its sign turned: 4 becomes -4. When absent, the old
  // value stays.
  if (const auto angle = ReadProp(props, AtSea::AirTorpedoReverseAngle)) TorpedoReverseAngle = -*angle;
  // Has to follow the reading of the table above, so that hit points are filled to the new
  // maximum.
  if (!bIsFlying && !bDie) mCurHP = mMaxHP;   // in the air nobody mends it
  if (mAirforceType == Fighter) return;       // they have properties of their own
  const bool isTorpedo = mAirforceType == TorpedoAirforce;
  ReliveCD = ReadProp(props, isTorpedo ? AtSea::TorpedoPlaneReturn : AtSea::BomberReturn).value_or(ReliveCD);
  const auto reload = ReadProp(props, isTorpedo ? AtSea::TorpedoPlaneReload : AtSea::BomberReload);
  if (const auto skill = ASkillManager().GetSkillByIndex(0); skill && reload) skill->UpdateCD(*reload, false);
}

// Out and home

void PlayerAirForceController::StartFly(Weak<SceneObject> anchor, glm::vec3 slot, float delay) {
  if (IsDie()) return;
  mAnchor = anchor;
  mLocPos = mChangeLocPos = slot;
  mDelayTime = delay;
  // For the first second after leaving, Follow neither bobs nor dips.
  mForwardTime = 1;
  bIsFlying = true;
  mCurHP = mMaxHP;
  mRandom = RandomRange(5.f, 25.f);
  mRandomValue = RandomRange(2.5f, 5.f);
  // Despite its name, true here means that no change of place is under way; ChangePlace does
  // nothing until SetLocalPosition clears it.
  OtherSkillNotFinish = true;
  mAirforceFormationType = None;
  mArc = mMaxDis = 0;
}
void PlayerAirForceController::SetAirforcePosition(Weak<SceneObject> anchor, glm::vec3 place, glm::vec3 slot) {
  // StartFly fills the hit points, but one that is put straight into the air may be damaged
  // already: with 400 of 1000 it has to keep the 400.
  const float left = mCurHP;
  StartFly(anchor, slot, 0);
  if (!bIsFlying) return;
  mCurHP = left;
  LeaveDeck();
  // Set after LeaveDeck, which would overwrite it with the place on deck.
  GetTransform()->position = place;
}
void PlayerAirForceController::LeaveDeck() {   // it no longer moves with the ship
  SceneObject& model = *GetTransform();
  // World place and heading are read while the deck is still the parent; afterwards the local
  // values would be taken for the world's. The matrix's fourth column holds the place.
  const glm::mat4 world = model.WorldMatrix();
  const float heading = HeadingOf(model);
  model.SetParent(nullptr);
  model.position = world[3];
  model.scale = glm::vec3(1);
  model.SetAngles({kNoseUp, heading, 0});
  MeshComponent()->ActiveAimedCollider(true);
  mIsOnDeck = false;
  ShowTrail(true);
}
void PlayerAirForceController::ShowTrail(bool isShown) {   // behind the player's own
  // Hiding a trail that was never made must not create one.
  if (!mGroup->IsMainActor() || (!mTrail && !isShown)) return;
  if (!mTrail) {
    mTrail = &GetTransform()->NewChild("haizhan_fx_feiji_tuowei").Add<Trail>();
    mTrail->time = 0.6f;
    mTrail->width = 0.3f;
    mTrail->colour = {0.95f, 0.97f, 1, 0.12f};
  }
  mTrail->SetEnabled(isShown);
}
void PlayerAirForceController::StandOnDeck() {
  SceneObject& model = *GetTransform();
  // The parent comes first, because the parking place and the angles are relative to the deck.
  model.SetParent(mGroup->GetCachedAirforceRoot());
  model.position = mGroup->ParkingPlace(*this);
  model.scale = glm::vec3(1);
  model.SetAngles({kNoseUp, 0, 0});
  model.SetActive(true);
  MeshComponent()->ActiveAimedCollider(false);
  mIsOnDeck = true;
  // It may be revived in the middle of a fall, so whatever is left of that is cleared here.
  mIsFalling = false;
  mDieAttackPos.reset();
  mSmoke.Hide();
}
void PlayerAirForceController::EndFly() {
  mAnchor = nullptr;
  bIsFlying = bFlyDirty = bReadyFire = false;
  mFireCallback = mDropCallback = {};
  OtherSkillNotFinish = true;
  ShowTrail(false);
  if (const auto weapon = ASkillManager().GetSkillByIndex(0)) weapon->ReloadSkill();
  // A dead one stays off the deck; OnRevive puts it there later.
  if (!bDie) StandOnDeck();
}

// In the air

void PlayerAirForceController::OnUpdate() {
  const float seconds = gClock.smoothDelta;
  // The wait stands still while the ship itself is dead. The cap takes effect when the return time
  // has been shortened: 30 seconds left become 20 if ReliveCD is now 20. It may run below zero,
  // since the revival comes from elsewhere.
  if (bDie && !mGroup->Ship()->IsDie()) mReliveTime = std::min(mReliveTime - seconds, ReliveCD);
  if (mIsFalling) return Fall();
  // The delay only runs while there is an anchor, and the aircraft rides along on deck until it
  // has passed.
  if (!mAnchor || (mDelayTime -= seconds) >= 0) return;
  if (mIsOnDeck) LeaveDeck();
  Follow(seconds);
}

void PlayerAirForceController::OnLateUpdate() {
  if (!bIsFlying || mIsOnDeck) return;
  MeshComponent()->Update();
  Magnify();
  // The gaps widen at the same rate at which Magnify enlarges the models, so that enlarged
  // neighbours keep their distance.
  mApart = Ease(mApart, IsAimedAt() ? GameUtil::GetStdGlobalVariablesFloat(Variable::FlakTargetGap, 1) : 1,
                4 * gClock.delta);
}

// Formations

void PlayerAirForceController::SetLocalPosition(glm::vec3 slot, float delay, int changeType, bool reset) {
  if (!reset) mAirforceFormationType = AirForceFormationType(changeType);
  mChangeLocPos = slot;
  mMaxDis = glm::distance(mLocPos, slot);
  mIsSecondStep = false;
  OtherSkillNotFinish = false;
  // The change by way of the centre has no wait between its steps.
  mChangeLocDelayTime = mAirforceFormationType == FromSouToZeroToFinal ? 0 : delay;
}
void PlayerAirForceController::ChangePlace(float seconds) {
  constexpr float kSlow = 3, kFast = 10, kFarBehind = -20;
  if (mAirforceFormationType == None) OtherSkillNotFinish = true;
  if (OtherSkillNotFinish) return;
  const auto move = [&](glm::vec3 to, float rate) { mLocPos = Ease(mLocPos, to, rate * seconds); };
  const bool isFar = mAirforceFormationType == FromSouToFarToFinal,
             isSteps = isFar || mAirforceFormationType == FromSouToZeroToFinal;
  if (!isSteps) {
    move(mChangeLocPos, kSlow);
  } else if (!mIsSecondStep) {
    move(isFar ? glm::vec3(0, 0, kFarBehind) : glm::vec3(0), kFast);
    // Easing doesn't quite arrive, so near enough has to do: z at -19 or less for the way back, or
    // within 0.05 units of the centre.
    mIsSecondStep = isFar ? mLocPos.z <= kFarBehind + 1 : glm::length(mLocPos) < 0.05f;
  } else if ((mChangeLocDelayTime -= seconds) <= 0) {
    // The delay is counted down only in this second step, so the group can gather before it
    // spreads out.
    move(mChangeLocPos, kFast);
  }
  // A change in two steps can't end during the first, even if it passes close to its final place.
  OtherSkillNotFinish = (!isSteps || mIsSecondStep) && glm::distance(mLocPos, mChangeLocPos) < 0.1f;
}
float PlayerAirForceController::Arc(float seconds) {   // down in the first half of the way
  constexpr float kDepth = 5;
  const float left = glm::distance(mLocPos, mChangeLocPos);
  // On a way of 12 units it goes down while more than 6 are left, then eases up again. The arc is
  // kept between frames, so it fades out rather than jumps when the change ends.
  const bool dives = mAirforceFormationType == ArcChange && !OtherSkillNotFinish && left > mMaxDis / 2;
  return mArc = Ease(mArc, dives ? -kDepth : 0, 5 * seconds);
}

void PlayerAirForceController::Follow(float seconds) {
  SceneObject& model = *GetTransform();
  // With ahead along z, as (0, 0, 1), right is (1, 0, 0).
  const glm::vec3 ahead = Normalized(Flat(AheadOf(*mAnchor))), right{ahead.z, 0, -ahead.x}, before = model.position;
  ChangePlace(seconds);
  glm::vec3 place = mAnchor->WorldPosition() + (ahead * mLocPos.z + right * mLocPos.x) * mApart;
  place.y += Arc(seconds);
  // Dip is called from here alone, so an attack ordered within the first second starts after it.
  // The random phase keeps neighbours from bobbing together.
  if ((mForwardTime -= seconds) < 0) place.y += Dip(seconds) + 0.2f * std::sin(float(gClock.seconds) + mRandom);
  glm::vec3 step = (place - before) * std::min(10 * seconds, 1.f);
  // The cap keeps a far-off aircraft from leaping to its place: at a group speed of 8 and 0.02
  // seconds a step is at most 0.4 units.
  const float most = kCatchUp * mGroup->Speed() * seconds, length = glm::length(step);
  if (length > most) step *= most / length;
  model.position = before + step;

  const glm::vec3 angles = model.Angles(), way = Normalized(step);
  // Pitch comes from the step really taken, so the nose also follows dips, arcs and climbs, up to
  // 25 degrees either way.
  const float pitch = glm::clamp(-glm::degrees(std::asin(glm::clamp(way.y, -1.f, 1.f))), -kSteepest, kSteepest);
  model.SetAngles({EaseAngle(Near(angles.x, 0), pitch, 4 * seconds),
                   EaseAngle(angles.y, HeadingOf(ahead), 10 * seconds),
                   EaseAngle(Near(angles.z, 0), mFlyOffset.x * 30, mRandomValue * seconds)});
}

float PlayerAirForceController::Dip(float seconds) {
  if (!bReadyFire) return 0;
  // Eagerness between 2.5 and 5 makes one unit of this time last 0.8 to 0.4 seconds, so the
  // aircraft of a group don't dip in step.
  mFireTime += seconds * mRandomValue * 0.5f;
  if (mFireTime > 1) {
    // Weapons go at the lowest point. This branch runs in each frame until time passes 2, so each
    // callback is swapped for an empty one as it is called and acts once.
    std::exchange(mFireCallback, {})();
    std::exchange(mDropCallback, {})();
  }
  if (mFireTime > 2) bReadyFire = false;   // not quite up yet: the rest it climbs as it follows its place
  // When the dip is cut off at 2 it is still about 1.3 units down.
  return AttackDip(mFireTime, 2.5f);
}

// Shot down

void PlayerAirForceController::OnDie() {
  if (std::exchange(bDie, true)) return;
  // Must be read before the flags below are cleared.
  const bool wasUp = bIsFlying && !mIsOnDeck;
  bFlyDirty = bIsFlying;
  bIsFlying = bReadyFire = false;
  mFireCallback = mDropCallback = {};
  mAnchor = nullptr;
  mReliveTime = ReliveCD;
  OtherSkillNotFinish = true;
  mGroup->AirforceDie();
  ShowTrail(false);
  // Only what was up falls. Planes of the computer's ships are gone at once: their wrecks and smoke would fill the sky.
  if (!wasUp || mGroup->Ship()->IsAIShip()) return GetTransform()->SetActive(false);
  mIsFalling = true;
  StartDieDrop(AheadOf(*GetTransform()));
  // Out of view it still falls, but without explosion or smoke.
  if (!IsInPlayerView(GetPosition())) return;
  ParticleManager::Spawn("YRLA_fx_feijibeiji", GetPosition());
  mSmoke.Show("YRLA_fx_feijituowei", *GetTransform());
}
void PlayerAirForceController::Fall() {
  constexpr float kDive = 20;   // units a second
  SceneObject& model = *GetTransform();
  // With a place to crash at, it flies straight there, nose first; otherwise it tumbles as
  // prepared by StartDieDrop.
  const glm::vec3 way = mDieAttackPos ? Normalized(*mDieAttackPos - model.position) : glm::vec3(0);
  if (mDieAttackPos) {
    model.position += way * (kDive * gClock.smoothDelta);
    model.SetAngles({-glm::degrees(std::asin(way.y)), HeadingOf(way), 0});
  } else
    DieDropUpdate();
  // Until it is below the surface the fall goes on in the next frame. Then it is hidden, and
  // StandOnDeck shows it again.
  if (GetPosition().y >= 0) return;
  mIsFalling = false;
  mDieAttackPos.reset();
  if (IsInPlayerView(GetPosition())) ParticleManager::Spawn("YRLA_fx_feijiluoshui", GetPosition());
  mSmoke.Hide();
  GetTransform()->SetActive(false);
}
void PlayerAirForceController::OnRevive(bool, int type) {
  constexpr int kAtOnce = 1;   // it may take off again; else it waits until its group has landed
  // A revival of one that isn't dead changes nothing, so it is not pulled out of the air.
  if (!std::exchange(bDie, false)) return;
  mCurHP = mMaxHP;
  // Otherwise the mark stays until EndFly removes it, even though the aircraft already stands on
  // deck.
  if (mGroup->IsInShip() || type == kAtOnce) bFlyDirty = false;
  if (type == kAtOnce) mReliveTime = 0;
  ASkillManager().ClearAllSkillCD();
  mGroup->AirforceRevive();
  StandOnDeck();
}
