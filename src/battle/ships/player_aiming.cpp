// Where the guns of the player's ship point to. They follow the player's eyes; how far they aim is set by hand, or by
// whom she has locked.
#include "battle/control/LookRound.h"
#include "battle/control/angles.h"
#include "battle/hud/BattleUILogic.h"
#include "battle/ships/AimingFinger.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/weapons/traverse.h"
#include "core/random.h"
#include "data/tables/variable_ids.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "net/codec/handlers.h"
#include "tables/StdGlobalVariables.h"
#include "ui/framework/ui_manager.h"
using namespace PROTO_ARENA_LOGIC;

// Turns the player's drags into a view direction and a firing range, and works out from the aim
// where shells land. FireRotate passes a drag through the guide first, then to the craft that the
// camera follows, the anti-aircraft gun or the ship's view head. What the guns have come to is
// read from a second head, which RemoteSendFireRotate reports at intervals. The target places come
// from mHeadFollow, with a spread that grows with the share of the range in use.
constexpr double kRotateReportGap = 1;   // seconds
constexpr float kFireHeight = 0.2f;

glm::vec3 PlayerShipController::GetViewRotation() const { return MeshComponent()->GetCachedShipHead()->Angles(); }
glm::vec3 PlayerShipController::GetFireRotation() const { return MeshComponent()->GetCachedAimedShipHead()->Angles(); }

Weak<ActorController> PlayerShipController::GetAimedAt() const {
  // The order is the preference: a target picked for the moment hides the locked one, and that
  // hides an aircraft. Empty ones are passed over.
  for (const Weak<ActorController>& one : {mAim.TmpRotateTargetController(), GetTarget(), GetAnticraftTarget()})
    if (one) return one;
  return nullptr;
}

// While the camera is with something else, the stick steers that.
bool PlayerShipController::CanRotate() const { return !IsCameraLookAtShip() || ShipController::CanRotate(); }

// Where shells go. The further she aims, the wider they spread.

static glm::vec3 Spread(glm::vec3 place, float radius) {
  const glm::vec2 off = RandomInCircle() * radius;
  // The circle lies flat on the water: its second coordinate goes into z, and the height stays.
  return place + glm::vec3(off.x, 0, off.y);
}
// Without a range to measure by, the share is 1, which means the full spread and no division by
// zero.
static float Share(float of, float whole) { return whole > 0 ? of / whole : 1; }

float PlayerShipController::GetFireTargetRandomFactor() const {
  const glm::vec3 place = GetPosition();
  return Share(glm::distance(mHeadFollow.TargetVisualColimationWorldPos(), place),
               glm::distance(mHeadFollow.MaxTargetVisualColimationWorldPos(), place));
}
glm::vec3 PlayerShipController::GetFireTargetPos(bool withRandom) const {
  const glm::vec3 aim = mHeadFollow.TargetVisualColimationWorldPos(), place{aim.x, kFireHeight, aim.z};
  // Aiming at 30 of 60 gives a factor of 0.5; with a mFiringTargetRange of 4 the spread gets a
  // radius of 2.
  return withRandom ? Spread(place, GetFireTargetRandomFactor() * Player().mFiringTargetRange) : place;
}
glm::vec3 PlayerShipController::GetMaxFireTargetPos() const { return mHeadFollow.MaxTargetVisualColimationWorldPos(); }

glm::vec3 PlayerShipController::GetAntiAircraftGunFireTargetPos(bool withRandom) const {
  const glm::vec3 aim = mHeadFollow.TargetAntiAirGunColimationWorldPos();
  if (!withRandom) return aim;
  const auto rule = FindMetaData<StdGlobalVariables>(Variable::FlakSpread);
  // The table's value goes first; the player's own figure serves where the row is missing.
  const float radius = rule ? rule->type_float : Player().mAntiAircraftFiringTargetRange;
  return Spread(aim, radius * Share(Player().mCurAntiAircraftGunRange, Player().mAntiAircraftGunMaxRange));
}

void PlayerShipController::OnLockFiringRange() {   // missiles may be laid on a place beyond it
  ShipPlayer& stats = Player();
  // The two differ while something has changed the limit. Then a range of 80 under a limit of 60
  // is brought down to 60.
  const bool isLocked = stats.MaxFiringRange() != stats.mMaxFiringRange;
  stats.SetCurFiringRange(isLocked ? std::min(stats.CurFiringRange(), stats.MaxFiringRange()) : stats.CurFiringRange());
}
void PlayerShipController::OnFireEffect() {
  mCameraFollower->EnableShootEffect(0.25f, 0.25f);
  if (const auto view = ScreenEffect::Instance()) view->PlayCamKickParSys();
}
void PlayerShipController::HitTarget(Weak<ActorController> target) {
  // The sight answers to hits on aircraft, and only while the player looks through the
  // anti-aircraft gun.
  if (!IsCameraAntiAircraftGun() || !target || !target->IsAirforce()) return;
  if (const auto screen = GameManager::UIManager().GetStackUI<BattleUILogic>())
    screen->GetCollimation().AntiAircraftGunAimShoot(true, false);
}
void PlayerShipController::OnAntiAircraftFireEffect() {
  mCameraFollower->EnableShootEffect(0.05f, 0.05f);
  mCameraFollower->EnableShakeEffect(0.0015f);
}

// The player turns the view

// A guide may take one way of turning away, and waits until the player aims at somebody.
bool PlayerShipController::IsRefusedByGuide(glm::vec2& offset) {
  if (!Guide.DisableFireRotate) return false;
  if ((offset.x > 0 && Guide.RotateLeft) || (offset.x < 0 && Guide.RotateRight)) return true;
  // The drag that brings somebody into aim ends the guide's step and is itself used up.
  if (Guide.AimedActor && GetAimedAt()) {
    onDeleteGuideStep();
    return true;
  }
  // The caller's drag is changed here: its sideways part still turns the view, but the range stays
  // as it is.
  offset.y = 0;
  return false;
}

void PlayerShipController::FireRotate(glm::vec2 offset) {
  if (IsRefusedByGuide(offset)) return;
  if (mGameWatchTargetController && !mGameWatchTargetController->IsDie() && !IsCameraLookAtFighter())
    mGameWatchTargetController->OnFireRotate(offset);
  // Set before the early return below, so that StopFireRotate has something to report after a
  // craft was steered, too.
  mHasLookedAround = true;
  const auto craft = mCameraFollower->GetTarget();
  // A craft that can be looked round from takes the sideways part alone; guns and range stay
  // untouched.
  if (const auto round = craft ? craft->Get<LookRound>() : nullptr) return round->Turn(offset.x);
  const bool isZoomed = mCameraFollower->CameraKickoffMode();
  if (IsCameraAntiAircraftGun()) {
    const glm::vec3 angles = GetCacheAntiAircraftGun()->Angles();
    const float part = Player().mAntiAircraftGunCameraRotateSpeed * kSecondsAPixel;
    // Dragging up lowers the pitch, because the upper stop is the smaller number in
    // TurnAntiAircraftGun.
    TurnAntiAircraftGun(angles.x - offset.y * part, angles.y + offset.x * part);
  } else {
    SceneObject& head = *MeshComponent()->GetCachedShipHead();
    const glm::vec3 angles = head.Angles();
    const float turn = offset.x * (isZoomed ? 0.5f : 1) * Player().mCameraRotateSpeed * kSecondsAPixel;
    head.SetAngles({angles.x, angles.y + turn, angles.z});
    // Up and down sets the range, not the pitch of the view. A drag of 30 adds 9.9, or 5.1 when
    // zoomed in, where turning is halved as well.
    Player().SetCurFiringRange(Player().CurFiringRange() + offset.y * (isZoomed ? 0.17f : 0.33f));
  }
  RemoteSendFireRotate();
}
void PlayerShipController::StopFireRotate() {
  // The exchange clears the flag, so the calls that follow while the finger rests send nothing.
  if (std::exchange(mHasLookedAround, false)) RemoteSendFireRotate();
}

void PlayerShipController::RemoteSendFireRotate() {
  // FireRotate may ask with each drag; at most one pair of messages a second gets through, and
  // none offline.
  if (sPlayMode == PlayMode_Offline || gClock.seconds - mRemoteRotateSendTime <= kRotateReportGap) return;
  mRemoteRotateSendTime = gClock.seconds;
  const glm::vec3 guns = GetFireRotation();
  Send(CM_ROTATE, {.CltTime = float(gClock.seconds), .Orientation = guns.y, .Pitch = mBatteryPitchFactor});
  Send(CM_WARSHIP_ANGLE, {.Angle = Coordinate3D{.px = guns.x, .py = guns.y, .pz = guns.z}});
}

// Guns against aircraft

Weak<SceneObject> PlayerShipController::GetCacheAntiAircraftGunAimed() const {
  return MeshComponent()->GetCacheAntiAircraftGunAimed(Player().AntiGunPosition);
}
void PlayerShipController::TurnAntiAircraftGun(float pitch, float heading) {
  const float up = Player().AntiaircraftGunRoateUp(), down = Player().AntiaircraftGunRoateDown();
  // The clamp needs an angle counted about 0: 350 would be cut to the lower stop, while the same
  // direction written as -10 can stand. Up comes first because it is the lower bound.
  if (const auto view = GetCacheAntiAircraftGun()) view->SetAngles({glm::clamp(Near(pitch, 0), up, down), heading, 0});
}
