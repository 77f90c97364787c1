// Lets her drop, bob, sail out, and be looked at from all sides.
#include "lobby/launch/SuperCastingController.h"

#include "battle/ships/SimpleShipController.h"
#include "core/lookups/ship_names.h"
#include "core/random.h"
#include "data/global/ships/AWarship.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "lobby/showcase/DepotCameraFollow.h"
#include "lobby/showcase/DepotShipController.h"

// Plays the launch of one great ship, who is registered as a simple ship under kKey, while a
// single static controller holds her effects and camera targets. NewSuperCastingController makes
// both, and DestoryDepotShipController removes both. The launch is a coroutine: SetCastingShipDeep
// starts it and lets it wait through mRuns, and it moves the hull and the camera's target frame by
// frame until OnLaunched. ResetAll puts all of it back to the beginning.
constexpr const char* kKey = "launch";
constexpr glm::vec3 kSlip{191.8f, 0, -251.88f};   // where she waits
constexpr glm::vec3 kSeenFrom{104, 14, -129}, kSeenTo{0.7f, -0.1f, -0.7f};
constexpr float kSize = 5, kOnSlip = 1.7f, kDeepest = -1.7f;   // heights above the sea
static std::unique_ptr<SuperCastingController> sCurSuperCastingController;

static glm::quat Facing(glm::vec3 way) { return glm::quatLookAtLH(glm::normalize(way), glm::vec3(0, 1, 0)); }
// The clamp keeps a long frame from shooting past the goal: a part of 1.4 lands on "to".
static float Ease(float from, float to, float part) { return from + (to - from) * std::clamp(part, 0.f, 1.f); }

Weak<SuperCastingController> SuperCastingController::GetSuperCastingController() {
  return sCurSuperCastingController && GetSimpleShipController(kKey) ? sCurSuperCastingController.get() : nullptr;
}
Weak<SuperCastingController> SuperCastingController::NewSuperCastingController(const Ref<AWarship>& warship) {
  if (!warship) return nullptr;
  const auto shown = GetSimpleShipController(kKey);
  // The same ship keeps her place and the progress of her launch; only another one clears the old
  // away and starts from ResetAll.
  const bool isSame = shown && shown->Warship()->StdWarshipID() == warship->StdWarshipID();
  if (!isSame) DestoryDepotShipController();
  const auto ship = CreateSimpleWarship(kKey, warship);
  if (!ship) return nullptr;
  ship->SetScele(kSize);
  if (!sCurSuperCastingController) sCurSuperCastingController = std::make_unique<SuperCastingController>();
  CastingShip::sCurrent = sCurSuperCastingController.get();
  // ResetAll moves the hull, which is looked up by key, so it must come after CreateSimpleWarship.
  if (!isSame) sCurSuperCastingController->ResetAll();
  return sCurSuperCastingController.get();
}
void SuperCastingController::DestoryDepotShipController() {
  // The controller goes first: its destructor stops the routines that move the hull.
  sCurSuperCastingController.reset();
  DestroySimpleWarship(kKey);
}
SuperCastingController::~SuperCastingController() {
  if (mLaunch) mLaunch->Stop();
  if (mFireworks) mFireworks->Stop();
  for (const Weak<SceneObject>& target : {mCamTarget, mCamEffectTarget})
    if (target) Destroy(target);
}

// She is looked up at each call, so this may only be called while she exists. That is why
// nextFrame holds the launch back once she is gone.
const ShipController& SuperCastingController::Ship() const { return *GetSimpleShipController(kKey); }
SceneObject& SuperCastingController::Hull() const { return *Ship().GetTransform(); }
Weak<SceneObject> SuperCastingController::GetCamTarget() {
  if (!mCamTarget) mCamTarget = &Scene().NewObject("SuperCastingTarget");
  // The position is brought up to date only by this call; whoever keeps the target without asking
  // again sees it stand still while she sails.
  mCamTarget->position = Ship().GetCenterPos();
  return mCamTarget;
}
Weak<SceneObject> SuperCastingController::GetCamEffectTarget() {
  if (!mCamEffectTarget) mCamEffectTarget = &Scene().NewObject("SuperCastingEffectTarget");
  return mCamEffectTarget;
}

void SuperCastingController::SetCastingShipDeep(bool runs) {
  mRuns = runs;
  // A launch that has ended still fills mLaunch, so a second true does not repeat it; only
  // ResetAll makes room for a new one.
  if (runs && !mLaunch) mLaunch = Launch();
}
void SuperCastingController::ResetAll() {
  if (mLaunch) mLaunch->Stop();
  if (mFireworks) mFireworks->Stop();
  mLaunch.reset();
  mFireworks.reset();
  mRuns = false;
  mSplash.Hide();
  mSpray.Hide();
  mRibbons.Hide();
  for (Attached& firework : mFirework) firework.Hide();
  Hull().position = kSlip + glm::vec3(0, kOnSlip, 0);
  Hull().SetAngles({0, 0, 0});
  SceneObject& eye = *GetCamEffectTarget();
  eye.position = kSeenFrom;
  eye.rotation = Facing(kSeenTo);
}

void SuperCastingController::Follow(glm::vec3 way) {
  Hull().position += way;
  GetCamEffectTarget()->position += way;
}
void SuperCastingController::GoRound(float degrees, float seconds) {
  constexpr float kHeight = 30;
  SceneObject& eye = *GetCamEffectTarget();
  const glm::vec3 middle = Ship().GetCenterPos();
  // The eye's offset from her middle is turned about the upright axis, which keeps its distance on
  // the level; the height then rises on its own towards kHeight.
  eye.position = middle + glm::angleAxis(glm::radians(degrees), glm::vec3(0, 1, 0)) * (eye.position - middle);
  eye.position.y = Ease(eye.position.y, kHeight, 1.5f * seconds);
  eye.rotation = Facing(middle - eye.position);
}

Routine SuperCastingController::Launch() {
  constexpr float kUntilSailing = 5, kWay = 150, kSpeed = 20;             // seconds, units, units a second
  constexpr float kRound = 305, kSlowFrom = 290, kFast = 80, kSlow = 5;   // degrees, degrees a second
  const auto nextFrame = [this] {   // none comes while she waits, or once her scene has ended
    return Until([this] { return mRuns && GetSimpleShipController(kKey); });
  };
  // She falls with growing speed: the 3.4 units from 1.7 to -1.7 take about 0.17 seconds. The max
  // stops her exactly at kDeepest, where the bobbing takes over.
  float time = 0, falls = 10;
  for (; Hull().position.y > kDeepest; co_await nextFrame()) {
    time += gClock.delta;
    falls += 120 * gClock.delta;
    Hull().position.y = std::max(Hull().position.y - falls * gClock.delta, kDeepest);
  }
  if (const auto quay = DepotShipController::GetDepotShipController()) quay->GetCameraFollow().EnableShakeEffect(0.05f);
  const bool isLarge = Ship().IsHangMu() || Ship().GetShipType() == Ship_Type_ZhanLieJian;
  mSplash.ShowAt(isLarge ? "YRLA_fx_sanzhounian_chuandiaoluo" : "YRLA_fx_sanzhounian_chuandiaoluo_small",
                 {Hull().position.x, 0, Hull().position.z}, Play_NotLoop);
  const Weak<SceneObject> bow = Ship().MeshComponent()->GetCachedWave(1);
  mSpray.Show("YRLA_fx_sanzhounian_langhua", bow ? *bow : Hull());
  mFireworks = LightFireworks();

  // The time of the fall counts towards the five seconds. The swing starts at -1.7, rises to about
  // 0.6 after one second and has all but died away when she sails.
  for (const float splash = time; time < kUntilSailing; co_await nextFrame()) {
    time += gClock.delta;
    const float since = time - splash;
    Hull().position.y = kDeepest * std::cos(since * 3) * std::exp(-since);
  }
  for (; glm::distance(Hull().position, kSlip) < kWay; co_await nextFrame()) {
    Follow({0, 0, kSpeed * gClock.delta});
    Hull().position.y = Ease(Hull().position.y, 0, gClock.delta);
  }
  // The turn gathers speed from rest: a first frame of 0.1 seconds eases it from 0 to 16 degrees a
  // second and turns the camera by 1.6 degrees.
  float speed = 0;
  for (float sweep = 0; sweep < kRound; co_await nextFrame()) {
    speed = Ease(speed, sweep < kSlowFrom ? kFast : kSlow, 2 * gClock.delta);
    sweep += speed * gClock.delta;
    GoRound(speed * gClock.delta, gClock.delta);
  }
  mRibbons.ShowAt("YRLA_fx_sanzhounian_caidai", Hull().position, Play_Default);
  OnLaunched();
}

Routine SuperCastingController::LightFireworks() {
  constexpr float kApart = 0.6f;
  static constexpr const char* kColours[] = {"launch_firework_gold", "launch_firework_red", "launch_firework_blue"};
  // This loop does not look at mRuns, so fireworks go on while the launch waits and after it has
  // ended, until she is gone or the routine is stopped. Four slots at 0.6 seconds give each
  // firework 2.4 seconds before its slot is used again.
  for (int i = 0; GetSimpleShipController(kKey); ++i) {
    const glm::vec3 aside(RandomRange(-40.f, 40.f), RandomRange(25.f, 45.f), RandomRange(-30.f, 30.f));
    mFirework[i % 4].ShowAt(kColours[i % 3], Hull().position + aside, Play_Default);
    co_await Seconds(kApart);
  }
}
