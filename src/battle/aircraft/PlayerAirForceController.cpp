// From the deck to its place in the group, down to attack, and into the sea.
#include "battle/aircraft/PlayerAirForceController.h"

#include "battle/aircraft/ShipAirforceManager.h"
#include "battle/control/angles.h"
#include "battle/projectiles/BulletBase.h"
#include "battle/ships/fight_props.h"
#include "battle/skills/SkillManager.h"
#include "battle/weapons/traverse.h"
#include "core/random.h"
#include "engine/scene/clock.h"

constexpr float kCatchUp = 2.5f;   // times the group's speed: so fast late ones close up
constexpr float kDipDepth = 5, kSteepest = 25;   // units; degrees

bool PlayerAirForceController::IsMainActor() const { return mGroup && mGroup->IsMainActor(); }
bool PlayerAirForceController::IsTeam() const { return mGroup && mGroup->IsTeam(); }
bool PlayerAirForceController::IsCDReady() const {
  const auto weapon = const_cast<PlayerAirForceController*>(this)->ASkillManager().GetSkillByIndex(0);
  return !IsDie() && (!IsMainActor() || !weapon || weapon->IsReady());
}
glm::vec3 PlayerAirForceController::GetFireDirection() const { return mAnchor ? AheadOf(*mAnchor) : glm::vec3(0); }
glm::vec3 PlayerAirForceController::GetFireTargetPos() const {   // they keep their distances
  return mGroup->GetBombFireTargetPos() + Flat(GetPosition() - mGroup->GetPosition());
}

void PlayerAirForceController::UpdateNetPropertys(const FightProps& props) {
  using P = PlayerAirForceController;
  static constexpr PropRow<P> kStats[] = {{50, 100, &P::TorpedoSpeed},       {26, 100, &P::TorpedoMaxRadius},
                                          {166, 100, &P::BombRange},         {176, 100, &P::EllipseRangeMin},
                                          {177, 100, &P::EllipseRangeMax},   {188, 100, &P::TorpedoAngle},
                                          {65, 1, &P::mMaxHP},               {65, 1, &P::mCurHP}};
  ReadProps<P>(props, kStats, *this);
  const auto reload = ReadProp(props, mAirforceType == TorpedoAirforce ? 35 : 36, 1000);
  if (const auto skill = ASkillManager().GetSkillByIndex(0); skill && reload) skill->UpdateCD(*reload, false);
}

// Out and home

void PlayerAirForceController::StartFly(Weak<SceneObject> anchor, glm::vec3 slot, float delay) {
  if (IsDie()) return;
  mAnchor = anchor, mSlot = slot, mDelayTime = delay, mForwardTime = 1, bIsFlying = true;
  mCurHP = mMaxHP, mRandom = RandomRange(5.f, 25.f), mRandomValue = RandomRange(2.5f, 5.f);
}
void PlayerAirForceController::LeaveDeck() {   // it no longer moves with the ship
  SceneObject& model = *GetTransform();
  const glm::mat4 world = model.WorldMatrix();
  const float heading = HeadingOf(model);
  model.SetParent(nullptr);
  model.position = world[3], model.scale = glm::vec3(1);
  model.SetAngles({-10, heading, 0});
  MeshComponent()->ActiveAimedCollider(true);
  mIsOnDeck = false;
}
void PlayerAirForceController::StandOnDeck() {
  SceneObject& model = *GetTransform();
  model.SetParent(mGroup->GetCachedAirforceRoot());
  model.position = mGroup->ParkingPlace(*this), model.scale = glm::vec3(1);
  model.SetAngles({-10, 0, 0});
  model.SetActive(true);
  MeshComponent()->ActiveAimedCollider(false);
  mIsOnDeck = true, mIsFalling = false;
  mSmoke.Hide();
}
void PlayerAirForceController::EndFly() {
  mAnchor = nullptr, bIsFlying = bFlyDirty = bReadyFire = false, mFireCallback = {};
  if (!bDie) StandOnDeck();
}

// In the air

void PlayerAirForceController::OnUpdate() {
  const float seconds = gClock.smoothDelta;
  if (mIsFalling) return Fall();
  if (!mAnchor || (mDelayTime -= seconds) >= 0) return;
  if (mIsOnDeck) LeaveDeck();
  Follow(seconds);
}

void PlayerAirForceController::Follow(float seconds) {
  SceneObject& model = *GetTransform();
  const glm::vec3 ahead = Normalized(Flat(AheadOf(*mAnchor))), right{ahead.z, 0, -ahead.x}, before = model.position;
  glm::vec3 place = mAnchor->WorldPosition() + ahead * mSlot.z + right * mSlot.x;
  if ((mForwardTime -= seconds) < 0) place.y += Dip(seconds) + 0.2f * std::sin(float(gClock.seconds) + mRandom);
  glm::vec3 step = (place - before) * std::min(10 * seconds, 1.f);
  const float most = kCatchUp * mGroup->Speed() * seconds, length = glm::length(step);
  if (length > most) step *= most / length;
  model.position = before + step;

  const glm::vec3 angles = model.Angles(), way = Normalized(step);
  const float pitch = glm::clamp(-glm::degrees(std::asin(glm::clamp(way.y, -1.f, 1.f))), -kSteepest, kSteepest);
  model.SetAngles({EaseAngle(Near(angles.x, 0), pitch, 4 * seconds), EaseAngle(angles.y, HeadingOf(ahead), 10 * seconds),
                   EaseAngle(Near(angles.z, 0), mFlyOffset.x * 30, mRandomValue * seconds)});
}

float PlayerAirForceController::Dip(float seconds) {
  if (!bReadyFire) return 0;
  mFireTime += seconds * mRandomValue * 0.5f;
  if (mFireTime > 1) std::exchange(mFireCallback, {})();
  if (mFireTime > 2) bReadyFire = false;
  return -kDipDepth * (mFireTime < 1 ? glm::smoothstep(0.f, 1.f, mFireTime) : 1 - glm::smoothstep(1.f, 2.5f, mFireTime));
}

// Shot down

void PlayerAirForceController::OnDie() {
  if (std::exchange(bDie, true)) return;
  const bool wasUp = bIsFlying && !mIsOnDeck;
  bFlyDirty = bIsFlying, bIsFlying = bReadyFire = false, mFireCallback = {}, mAnchor = nullptr;
  if (!wasUp) return GetTransform()->SetActive(false);   // it never left the deck
  mIsFalling = true;
  StartDieDrop(AheadOf(*GetTransform()));
  if (!IsInPlayerView(GetPosition())) return;
  ParticleManager::Spawn("YRLA_fx_feijibeiji", GetPosition());
  mSmoke.Show("YRLA_fx_feijituowei", *GetTransform());
}
void PlayerAirForceController::Fall() {
  DieDropUpdate();
  if (GetPosition().y >= 0) return;
  mIsFalling = false;
  if (IsInPlayerView(GetPosition())) ParticleManager::Spawn("YRLA_fx_feijiluoshui", GetPosition());
  mSmoke.Hide();
  GetTransform()->SetActive(false);
}
void PlayerAirForceController::OnRevive(bool, int) {
  if (!std::exchange(bDie, false)) return;
  mCurHP = mMaxHP;
  if (mGroup->IsInShip()) bFlyDirty = false;
  StandOnDeck();
}
