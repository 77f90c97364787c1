// How torpedoes run, who sees them, and what they strike.
#include "battle/projectiles/TorpedoBullet.h"

#include "battle/control/angles.h"
#include "battle/control/battle_events.h"
#include "battle/control/masks.h"
#include "battle/projectiles/BulletManager.h"
#include "battle/ships/ConfuseShipController.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/surroundings/GrassAreas.h"
#include "battle/weapons/SteeredTorpedo.h"
#include "core/device/path_manager.h"
#include "core/lookups/global_variables.h"
#include "core/scenes/geometry.h"
#include "core/scenes/layers.h"
#include "core/scenes/scene_objects.h"
#include "core/sound/sound_player.h"
#include "core/stages/battle_clock.h"
#include "data/tables/variable_ids.h"
#include "engine/scene/clock.h"
#include "engine/world/particle_effect.h"
#include "engine/world/trail.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "net/codec/handlers.h"
#include "tables/StdBullet.h"

// A torpedo runs level along the direction it was fired in, settling to a fixed depth. Each update
// moves it, decides now and then whether the player sees it, and tests the stretch just covered
// for something to strike. A field of grass, the end of its range or a strike leads to
// DestroyBullet, and so does a report from outside. What counts as a strike depends on the owner
// and on how a submarine is dived, which the FliesThrough family answers. The heavy kind differs
// in haste, visibility and what it reports.
constexpr float kDepth = -0.1f, kLookGap = 0.5f;   // units; seconds
constexpr int kDeepFlag = 2057;                    // hers also run deeper, at dived submarines
constexpr float kDeep = -1.25f;

void TorpedoBullet::Init(Row<StdBullet> bullet, SceneObject& object) {
  BulletBase::Init(bullet, object);
  mOffsetObj = GameUtil::FindSubGameObject(&object, "Offset");
  if (!mOffsetObj) mOffsetObj = &object;
  mIcon = GameUtil::FindSubGameObject(&object, "Icon");
}

// White for the player's own, green for the team's, red for the rest.
static glm::vec4 ColourFor(const ShipController& owner) {
  if (owner.IsMainActor()) return {1, 1, 1, 0.5f};
  return owner.IsTeam() ? glm::vec4(0, 1, 0, 0.5f) : glm::vec4(1, 0, 0, 0.5f);
}
void ShowSide(SceneObject& icon, const ShipController& owner) {
  const glm::vec4 colour = ColourFor(owner);
  for (auto& effect : icon.GetBelow<ParticleEffect>(true)) effect->colour = colour;
  for (auto& trail : icon.GetBelow<Trail>(true)) trail->colour = colour;
}

void TorpedoBullet::Fire(Weak<ShipController> owner, float speed, glm::vec3 pos, glm::vec3 target) {
  // The aim is brought to the height of the start, so only the horizontal direction counts. From y
  // 1 towards a target at y 5, it aims at y 1.
  BulletBase::Fire(owner, speed, pos, pos + Flat(target - pos));
  GetGameObject()->SetAngles({0, HeadingOf(mDir), 0});
  if (mIcon) ShowSide(*mIcon, *owner);
  bNotifyEffect = true;
  // UpdateVisible takes the frame's time off first, so with zero here it looks at once instead of
  // after half a second. The warning is armed before that, since this first look may already use
  // it up.
  mUpdateTime = 0;
  UpdateVisible(pos);
  if (bEnableAudio && IsInPlayerView(pos))
    SoundPlayer::PlayAudioSource(PathManager::GetSoundPath(BulletInfo()->fire_sound), pos, 1, 50,
                                 SoundType::BattleSound);
}

void TorpedoBullet::UpdateBullet() {
  const glm::vec3 before = GetGameObject()->position;
  glm::vec3 place = before + mDir * (mBulletSpeed * mHaste * gClock.delta);
  // Whatever height it starts from, it is drawn towards kDepth.
  place.y = Ease(before.y, kDepth, 2.5f * gClock.delta);
  UpdateVisible(place);
  GetGameObject()->position = place;
  mHitEnity.mHitPos = place;   // where its run ends, unless it strikes something
  // EndsInFields comes first because it is true only when there is an owner, whom GetCamp needs.
  const bool isInField = EndsInFields() && GrassAreas::Here().EndsTorpedo(before, mOwner->GetCamp());
  // UpdateFire stands last: a torpedo that ends in a field or out of range strikes nothing in that
  // step.
  if (isInField || glm::distance(mPos, place) > mMaxRadius || UpdateFire(before, place)) DestroyBullet();
}
bool TorpedoBullet::EndsInFields() const {   // those from a ship's tubes
  const auto weapon = mOwner ? mOwner->GetWeaponBySlot(mSlotID) : nullptr;
  return weapon && weapon->WeaponType == Ship_Weapon_Torpedo;
}
void TorpedoBullet::RemoteAttackOK(glm::vec3 place) {
  // No type and no controller, so DestroyBullet takes this for an end without a strike.
  mHitEnity = {HitType_None, nullptr, place};
  DestroyBullet();
}

// Tries the middle line, then decoys, the deep line and both sides, and stops at the first strike.
// Without an owner only the middle line is tried.
bool TorpedoBullet::UpdateFire(glm::vec3 from, glm::vec3 to) {
  const auto strikes = [&](glm::vec3 off) { return Strikes(Flat(from) + off, Flat(to) + off); };
  if (strikes(glm::vec3(0))) return true;
  if (!mOwner) return false;
  if (ConfuseShipController::StrikeWithTorpedo(from, to, *mOwner, GetBulletGUID())) return true;
  if (RunsDeep() && strikes({0, kDeep, 0})) return true;
  if (!WidthCheck) return false;
  // Both branches read the same variable, as a whole number for ships with several tubes and as a
  // fraction for the others.
  const float width = mOwner->TorpedoTubeCount > 1 ? float(GameUtil::GetStdGlobalVariablesInt(Variable::TorpedoWidth))
                                                   : GameUtil::GetStdGlobalVariablesFloat(Variable::TorpedoWidth);
  // At right angles to the course on the water: heading along z, (0, 0, 1), gives (1, 0, 0) times
  // the width, and its negative is the other side.
  const glm::vec3 side = glm::vec3(mDir.z, 0, -mDir.x) * width;
  return strikes(side) || strikes(-side);
}

std::uint32_t TorpedoBullet::FireLayer() const {
  return BulletBase::FireLayer() | MaskOf(LAYER_PLAYER_OPEN_SKY_TORPEDO);
}
// True means that it goes on as if nothing were there. Steered torpedoes are settled by the first
// line: those of its own ship are passed, others are struck, and no diving rule applies to them.
bool TorpedoBullet::FliesThrough(const ActorController& actor, glm::vec3 place) const {
  if (const auto steered = dynamic_cast<const SteeredTorpedo*>(&actor)) return steered->Ship() == mOwner;
  // Without an owner this rule is skipped, and PassesBelow decides.
  if (actor.DeepDivingFiag() && mOwner && !mOwner->CanInvalidDeepDivingFiag()) return true;
  return PassesBelow(actor, place);
}
bool TorpedoBullet::RunsDeep() const { return mOwner && mOwner->NetFlagEnable(kDeepFlag); }
bool TorpedoBullet::PassesBelow(const ActorController& actor, glm::vec3 place) const {
  if (actor.IsGhostState() || actor.IsSuperDeepDivingState()) return true;
  const auto ship = dynamic_cast<const ShipController*>(&actor);
  return ship && ship->IsShipDivingDown() && PassesEnds(*ship, place);
}
// One that crosses a dived submarine strikes only near her middle.
bool TorpedoBullet::PassesEnds(const ShipController& submarine, glm::vec3 place) const {
  const bool runsDeep = RunsDeep();
  const bool liesDeep = submarine.IsDeepDivingDown() && submarine.GetIsRealDivingDown();
  // If neither of them is deep, the whole length of the submarine can be struck.
  if (!runsDeep && !liesDeep) return false;
  const glm::vec3 keel = Ahead(submarine.GetBodyRotation().y);
  const float angle = AngleBetween(keel, mDir);
  // Within two degrees of her keel, from ahead or astern, it runs along her and does not cross, so
  // it strikes anywhere.
  if (angle <= 2 || angle >= 178) return false;
  const float part =
      GameUtil::GetStdGlobalVariablesFloat(runsDeep ? Variable::DivedLengthForDeepTorpedoes : Variable::DivedLength);
  // Measured along the keel from her middle. With a body size of 40 and a part of 0.5 it strikes
  // up to 10 units from the middle and passes beyond that.
  return std::abs(glm::dot(place - submarine.GetPosition(), keel)) > submarine.GetBodySize() * part / 2;
}

// Others' torpedoes come into sight only when they are near.
void TorpedoBullet::UpdateVisible(glm::vec3 place) {
  const auto viewer = PlayerShipController::GetActivePlayerController();
  mUpdateTime -= gClock.delta;
  // The time runs down even while there is no viewer, so the first look comes as soon as there is
  // one.
  if (!viewer || !mOwner || mUpdateTime >= 0) return;
  mUpdateTime = kLookGap;
  const float distance = glm::distance(viewer->GetDectectionPostion(), place);
  const bool isSeen = mOwner->IsTeam() || distance < SeenFrom(*viewer);
  if (mOffsetObj) mOffsetObj->SetActive(isSeen);
  // Being seen is not enough for a warning: the torpedo must also be within the viewer's
  // DetectionRange. Each one warns once, until it is fired again.
  if (isSeen && !mOwner->IsTeam() && Warns() && bNotifyEffect && distance < viewer->Player().DetectionRange())
    WarnOf(place, *viewer);
}
// A range of 40 less the owner's 10 shows it from 30 units. The owner must exist, which
// UpdateVisible has checked.
float TorpedoBullet::SeenFrom(const ShipController& viewer) const {
  return viewer.Player().UnderWaterDetectionRange() - mOwner->Player().UnderTorpedDectionRange();
}
void TorpedoBullet::WarnOf(glm::vec3 place, ShipController& viewer) {
  const float bow = viewer.GetBodyRotation().y;
  // Near brings the bearing onto the same turn as the bow before they are compared. With the bow
  // at 10 degrees, a bearing of 350 counts as -10, which is less and so to port.
  const bool isToPort = Near(HeadingOf(place - viewer.GetPosition()), bow) < bow;
  viewer.AddLocEffectNotify(isToPort ? kTorpedoToPortNotice : kTorpedoToStarboardNotice);
  bNotifyEffect = false;
}

void TorpedoBullet::DestroyBullet() {
  // Both answers are taken before the base ends the bullet, so that the steps below do not depend
  // on what it leaves behind.
  const bool hasStruck = bool(mHitEnity.mController);
  const bool isOwn = !bRemote && mOwner && mOwner->IsMainActor();
  BulletBase::DestroyBullet();
  // Whoever wants the width tested has to ask for it again before each flight.
  WidthCheck = false;   // of the next one that flies, too
  if (hasStruck) onDeleteGuideStep();
  if (isOwn) OnOwnTorpedoDown(hasStruck);
}

void HETorpedoBullet::Fire(Weak<ShipController> owner, float speed, glm::vec3 pos, glm::vec3 target) {
  TorpedoBullet::Fire(owner, speed, pos, target);
  // UpdateBullet multiplies the speed by this. Set at each firing, so that a bullet used again
  // does not keep the haste of an earlier remote run.
  mHaste = bRemote ? ArenaSynTime::ComputeSynTimeExecuteScale(speed, mMaxRadius, mRemoteTime) : 1;
}
// Nothing is taken off for the owner here, unlike with the usual torpedo.
float HETorpedoBullet::SeenFrom(const ShipController& viewer) const {
  return viewer.Player().UnderWaterDetectionRange();
}
void HETorpedoBullet::Report(const List<Weak<ActorController>>& struck) {
  TorpedoBullet::Report(struck);
  // A miss of the player's own is reported too, with an empty list.
  if (!bRemote && struck.empty()) SendAttackOK({});
}

const BulletKind kTorpedo{BT_TorpedoBullet, &NewBullet<TorpedoBullet>},
    kHeavy{BT_HETorpedoBullet, &NewBullet<HETorpedoBullet>};
