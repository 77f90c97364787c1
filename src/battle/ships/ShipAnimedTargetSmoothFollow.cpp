// Turns the guns after the view, and places what helps to aim.
#include "battle/ships/ShipAnimedTargetSmoothFollow.h"

#include "battle/control/angles.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/weapons/traverse.h"
#include "engine/scene/clock.h"

// Turns the guns towards the view in each frame, then lays the line and the circles at the point
// they aim at. The public positions are worked out afresh from the heads and the ranges in the
// ship's stats, so none of them can be out of date. CreateVisualColimation must have run before
// the first update of a ready ship, because PlaceAids uses the line and circles without testing
// for them. The calls that show or hide them change only their look; their place comes from the
// update.
constexpr float COLL_HEIGHT = 0.5f;   // of the points over the water
constexpr glm::vec4 kRed{1, 0.12f, 0.08f, 0.35f}, kWaterPlane{1, 0.15f, 0.1f, 1};

static glm::vec3 Along(const SceneObject& head, float range) {
  // Only the heading counts, so a head that looks up or down doesn't shorten the distance. The
  // height is replaced below.
  const glm::vec3 place = head.WorldPosition() + Ahead(HeadingOf(head)) * range;
  return {place.x, COLL_HEIGHT, place.z};
}
static const SceneObject& Guns(const PlayerShipController& ship) {
  return *ship.MeshComponent()->GetCachedAimedShipHead();
}
static const SceneObject& View(const PlayerShipController& ship) { return *ship.MeshComponent()->GetCachedShipHead(); }

using Follow = ShipAnimedTargetSmoothFollow;
glm::vec3 Follow::TargetVisualCollimationBaseWorldPos() const { return Guns(mController).WorldPosition(); }
glm::vec3 Follow::TargetVisualColimationWorldPos() const {
  return Along(Guns(mController), mController.Player().CurFiringRange());
}
glm::vec3 Follow::MaxTargetVisualColimationWorldPos() const {
  return Along(Guns(mController), mController.Player().MaxFiringRange());
}
glm::vec3 Follow::CamVisualCollimationWorldPos() const {
  return Along(View(mController), mController.Player().CurFiringRange());
}
glm::vec3 Follow::MaxCamVisualCollimationWorldPos() const {
  const ShipPlayer& stats = mController.Player();
  // Without missiles the zero leaves the guns' range as the larger.
  const float missiles = mController.HaveMissileWeapon() ? stats.mMissileFiringMaxRange : 0;
  return Along(View(mController), std::max(missiles, stats.MaxFiringRange()));
}
float Follow::TargetVisualCollimationFactor() const {
  const ShipPlayer& stats = mController.Player();
  // The least range is taken off the current one but not off the divisor. With 2 to 10 the factor
  // runs from 0 to 0.8, and it reaches 1 only if the least range is 0.
  return stats.MaxFiringRange() > 0 ? (stats.CurFiringRange() - stats.mMinFiringRange) / stats.MaxFiringRange() : 0;
}

static glm::vec3 Through(Weak<SceneObject> gun, float range) {
  // Unlike Along this follows the gun's pitch too. A range of 0 gives the gun's own place, and no
  // gun gives the origin of the world.
  return gun ? gun->WorldPosition() + AheadOf(*gun) * range : glm::vec3(0);
}
glm::vec3 Follow::TargetAntiAirGunCollimationBaseWorldPos() const {
  return Through(mController.GetCacheAntiAircraftGunAimed(), 0);
}
glm::vec3 Follow::TargetAntiAirGunColimationWorldPos() const {
  return Through(mController.GetCacheAntiAircraftGunAimed(), mController.Player().mCurAntiAircraftGunRange);
}
glm::vec3 Follow::MaxTargetAntiAirGunColimationWorldPos() const {
  return Through(mController.GetCacheAntiAircraftGunAimed(), mController.Player().mAntiAircraftGunMaxRange);
}
glm::vec3 Follow::CamAntiAirGunCollimationWorldPos() const {
  return Through(mController.GetCacheAntiAircraftGun(), mController.Player().mCurAntiAircraftGunRange);
}

// In each frame

void Follow::UpdateShipBatteryFollower() {
  if (!mController.IsReady()) return;
  mController.IsCameraAntiAircraftGun() ? FollowAntiAirView() : FollowView();
  // Placed after the turn, so that line and circles match the guns of this frame.
  PlaceAids();
}
void Follow::FollowView() {
  SceneObject& guns = *mController.MeshComponent()->GetCachedAimedShipHead();
  // At a speed of 30 and a frame of 0.02 seconds the guns turn by 0.6 at most, so they trail a
  // quick camera.
  const float most = gClock.delta * mController.Player().mBatteryRotateSpeed;
  guns.SetAngles({0, TurnBy(guns.Angles().y, View(mController).Angles().y, most), 0});
}
void Follow::FollowAntiAirView() {
  const auto guns = mController.GetCacheAntiAircraftGunAimed(), view = mController.GetCacheAntiAircraftGun();
  // These guns take over the view's angles at once, with no limit on their speed; only the roll is
  // dropped.
  if (guns && view) guns->SetAngles({view->Angles().x, view->Angles().y, 0});
}

// What helps to aim

template <class Aid>
static Weak<Aid> NewAid(const PlayerShipController& ship, const char* name) {
  SceneObject& aid = ship.GetTransform()->NewChild(name);
  // Each aid starts hidden and hangs on the ship's own object.
  aid.SetActive(false);
  return &aid.Add<Aid>();
}
static void Show(const Weak<LightRing>& circle, bool show, float diameter, glm::vec4 colour) {
  circle->Object().SetActive(show);
  circle->radius = diameter / 2;
  circle->colour = colour;
}

void Follow::CreateVisualColimation() {
  mRedLine = NewAid<LightLine>(mController, "_RedLine_");
  mRedLine->colour = kRed;
  mTargetCircle = NewAid<LightRing>(mController, "_TargetCircle_");
  mWaterPlaneCircle = NewAid<LightRing>(mController, "_WaterPlaneCircle_");
}
void Follow::PlaceAids() {
  const glm::vec3 aim = TargetVisualColimationWorldPos();
  for (auto& circle : {mTargetCircle, mWaterPlaneCircle}) circle->Object().SetWorldPosition(aim);
  // Starts 0.7 of her length from the middle, beyond the bow at 0.5, so the line doesn't cross the
  // deck.
  mRedLine->from = Along(Guns(mController), mController.GetBodySize() * 0.7f);
  mRedLine->to = aim;
  // Asked anew in each frame, because the answer changes as the guns turn. It overrides the colour
  // that Show has set.
  if (mCheckSummon)
    mTargetCircle->colour = mCheckSummon(mController.GetFireTargetPos(false)) ? CheckColor2 : CheckColor1;
}

void Follow::ShowCollimationLine(bool show) { mRedLine->Object().SetActive(show); }
void Follow::Update3DLineWidth(bool topView) { mRedLine->width = topView ? 0.6f : 0.15f; }
void Follow::ShowTargetCircle(bool show, float diameter, glm::vec4 colour) {
  // With no check the circle keeps its one colour.
  ShowTargetCircleCheckSummon(show, diameter, colour, colour, {});
}
void Follow::ShowTargetCircleCheckSummon(bool show, float diameter, glm::vec4 colour, glm::vec4 blocked,
                                         IsBlocked check) {
  Show(mTargetCircle, show, diameter, colour);
  CheckColor1 = colour;
  CheckColor2 = blocked;
  // A hidden circle drops its check, so it isn't run for nothing.
  mCheckSummon = show ? std::move(check) : IsBlocked();
}
void Follow::ShowWaterPlaneTargetCircle(bool show, float diameter) {
  Show(mWaterPlaneCircle, show, diameter, kWaterPlane);
}
// Also answers before the circle has been created.
bool Follow::IsTargetCircleVisible() const { return mTargetCircle && mTargetCircle->Object().IsActive(); }
