// How each of them comes, pulses and goes.
#include "battle/hud/sights/ScreenEffect.h"

#include "battle/control/NetPlayerInfo.h"
#include "battle/control/angles.h"
#include "battle/hud/hud_places.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/skills/BufferEffectManager.h"
#include "battle/surroundings/CameraBattleEffect.h"
#include "core/lookups/feature_switches.h"
#include "core/random.h"
#include "engine/scene/clock.h"
#include "engine/world/camera.h"
#include "messages/PROTO_ARENA_LOGIC.h"

// Draws what lies over the whole view of the battle. Others report hits, missiles, fog and
// gunfire, while fire, water, wind and the zoom are read from ship and camera in each frame.
// FollowShip therefore runs first in OnUpdate: it renews how long the overlays have left before
// Pulse counts it down, and sets the goal that UpdateSpyglass eases to. An overlay that runs out
// fades before it is switched off.
constexpr int kAlarmNotice = 1015;
constexpr float kAlarmGap = 2.5f, kArrowSeconds = 5, kKickSeconds = 1.5f, kCrackGap = 0.5f;
constexpr float kWhile = 0.5f;                       // a fire burns on the screen as long as on the ship
constexpr int kFire = 1, kWater = 2;                 // StdBuffer.screen_effect
constexpr float kWound = 0.03f, kDeepWound = 0.1f;   // of her hit points

static Weak<ScreenEffect> gRunning;
ScreenEffect::ScreenEffect() { gRunning = this; }
Weak<ScreenEffect> ScreenEffect::Instance() { return gRunning && gRunning->bInitUI ? gRunning : nullptr; }

void ScreenEffect::ReloadDatas() {
  CameraBattleEffect::CreateCameraBattleEffect();
  ActiveRoot(!AuditIsOpen());
}

void ScreenEffect::OnUpdate() {
  FollowShip();
  UpdateSpyglass();
  for (Overlay* overlay : {&mBlood, &mFire, &mWater, &mWind, &mBreak, &mMissile}) Pulse(*overlay);
  UpdateArrow();
  UpdateLens();
  // Fog without a time has 0 here, so this never ends it; only ShowFogEffect(false) does.
  if (mFogLeft > 0 && (mFogLeft -= gClock.delta) <= 0) mFog.SetActive(false);
  if (mKickTime > 0 && (mKickTime -= gClock.delta) <= 0) mKickSmoke.SetActive(false);
}

void ScreenEffect::FollowShip() {
  const auto ship = PlayerShipController::GetActivePlayerController();
  if (!ship) return;
  ShowLoss(ship->Player());
  for (auto [overlay, kind] : {std::pair(&mFire, kFire), {&mWater, kWater}})
    if (!ship->IsDie() && ship->ABufferManager().HasScreenEffect(kind)) {
      Begin(*overlay, kWhile);
      // Begin leaves an overlay that is on alone, so its time is refilled here. Otherwise the rim
      // would start to fade after half a second while she still burns.
      overlay->left = kWhile;
    } else
      overlay->left = std::min(overlay->left, 0.f);
  const auto own = PlayerShipController::GetMainPlayerController();
  const auto camera = CameraSmoothFollow::Running();
  mCamKickoffAlpha = camera && camera->CameraKickoffMode() ? 1 : 0;
  mFlakView.SetActive(own && own->IsCameraAntiAircraftGun() && camera->IsAntiKickoff());
  const CameraFollowType followed = camera ? camera->GetCameraForwardType() : Invalid_Type;
  UpdateWaterSprayEffect(followed == Torpedo_Type);
  if (followed == Airforce_Type || followed == Fighter_Type)
    EnableCameraWind();
  else
    DisableCameraWind();
  const auto info = ship->Player().NetInfo;   // whoever follows a ship of the undead sees as they do
  mCorpse.SetActive(info && info->Role && info->Role->zombie_type != 0);
}

void ScreenEffect::ShowLoss(ShipPlayer& stats) {   // a scratch is no alarm
  const float health = float(stats.CurHp()) / std::max(stats.MaxHp(), 1);
  // Held still while the red rim is on, so the losses of several hits add up. From 0.80 to 0.74 is
  // 0.06, a wound; a further hit down to 0.68 makes 0.12, which is blood. The rim has to be on by
  // the time the lower hit points are first read here, or that loss isn't counted.
  if (!mBlood.isOn) mUnhurt = health;
  const float lost = mUnhurt - health;
  mBlood.picture->spriteName = lost > kDeepWound ? "screenrim/blood"
                               : lost > kWound   ? "screenrim/wound"
                                                 : "screenrim/graze";
  mBroken->SetAlpha(std::min(0.2f + lost / kDeepWound, 1.f));
}

void ScreenEffect::ShowHit(ActorController& target, Weak<ActorController> hitter) {
  EnableCameraBlood(2);
  ShowHitArrow(&target, hitter);
  // The dice are thrown only once the gap is over, and a throw that brings no crack doesn't start
  // a new gap.
  if (gClock.seconds - mBrokenTime <= kCrackGap || RandomRange(0, 5) % 2) return;
  mBrokenTime = gClock.seconds;
  CameraBattleEffect::ShowBrokenRandom();
}

// An overlay counts as on while it fades, too. Whoever needs it longer sets its time as well, as
// the wind does.
void ScreenEffect::Begin(Overlay& overlay, float seconds) {
  if (overlay.isOn) return;
  overlay.isOn = true;
  overlay.left = seconds;
  overlay.way = 1;
  overlay.picture.SetActive(true);
}
void ScreenEffect::EnableCameraWind() {
  if (!mWind.isOn) mSoundTime = 0;
  Begin(mWind, 3);
  mWind.left = 3;
}

void ScreenEffect::Pulse(Overlay& overlay) {
  if (!overlay.isOn) return;
  float alpha = overlay.picture->Alpha();
  const float seconds = gClock.delta;
  overlay.left -= seconds;
  // While there is time left alpha swings between low and high at three times the speed of the
  // final fade. For fire that is 3 a second, so from 0.1 to 0.6 takes about a sixth of a second,
  // and the fade back half a second. Below low it is cut to 0.
  if (overlay.left > 0) {
    if (alpha < overlay.low) overlay.way = 1;
    if (alpha > overlay.high) overlay.way = -1;
    alpha += seconds * overlay.way * overlay.speed * 3;
  } else if ((alpha -= seconds * overlay.speed) < overlay.low) {
    alpha = 0;
    overlay.isOn = false;
    overlay.picture.SetActive(false);
  }
  overlay.picture->SetAlpha(glm::clamp(alpha, 0.f, 1.f));
  // One timer serves all overlays with an alarm, so blood and fire together don't each start their
  // own series.
  if (!overlay.sounds || (mSoundTime -= seconds) >= 0) return;
  mSoundTime = kAlarmGap;
  PlayerShipController::PlayerAddLocEffectNotify(kAlarmNotice);
}

// Zoomed

void ScreenEffect::UpdateSpyglass() {
  mZoom->SetAlpha(Ease(mZoom->Alpha(), mCamKickoffAlpha, 3 * gClock.delta));
  // Stays on after zooming out until the picture has all but faded.
  mZoom.SetActive(mCamKickoffAlpha > 0 || mZoom->Alpha() > 0.05f);
}
void ScreenEffect::PlayCamKickParSys() {
  if (mCamKickoffAlpha != 1) return;
  mKickTime = kKickSeconds;
  mKickSmoke.SetActive(true);
}

// Who hit her

void ScreenEffect::ShowHitArrow(Weak<ActorController> target, Weak<ActorController> hitter) {
  mTarget = target;
  mHitter = hitter;
  mArrowTime = kArrowSeconds;
}
void ScreenEffect::UpdateArrow() {
  mArrowTime -= gClock.delta;
  const bool isSeen = mArrowTime > 0 && mTarget && mHitter;
  if (isSeen) {
    const glm::vec3 view = ActorController::GetCachedCamera().Object().WorldMatrix()[2];
    const float angle = HeadingOf(mHitter->GetCenterPos() - mTarget->GetCenterPos()) - HeadingOf(view);
    // A hidden arrow starts at its true angle instead of swinging round from the last hit, so it
    // must be switched on only after this. With the hitter at 90 degrees and the view at 30 it is
    // 60, turned clockwise from the top.
    mCachedAngle = mArrow.IsActive() ? EaseAngle(mCachedAngle, angle, 10 * gClock.delta) : angle;
    mArrow.Object().SetAngles({0, 0, -mCachedAngle});
    PlaceArrow();
  }
  mArrow.SetActive(isSeen);
}

void ScreenEffect::PlaceArrow() {   // its picture has it at the upper edge
  constexpr float kRadius = 250, kArrow = 46;
  const float middle = kRadius - kArrow / 2, angle = glm::radians(mCachedAngle);
  const glm::vec2 rim{middle * std::sin(angle), middle * std::cos(angle)};
  mArrowPart = HudPlaces::Around(*GetGameObject()).PartForArrow(Floating::HitArrow, {0, 0}, rim, kArrow, mArrowPart);
  // The arrow sits at the picture's edge, so the size sets how far out it is: 500 across at its
  // full part, with the arrow's middle 227 out, and 273 at half.
  mArrow->width = mArrow->height = 2 * middle * mArrowPart + kArrow;
  mArrow->SetAlpha(mArrowPart > 0 ? 1 : 0);
}

// The lens

static bool IsOnBoard() {   // from above cracks would be lines on the sea
  const auto camera = CameraSmoothFollow::Running();
  return !camera || (camera->GetCameraForwardType() <= Ship_Type && !camera->CameraTopViewMode());
}
void ScreenEffect::UpdateLens() {
  const int crack = CameraBattleEffect::Broken();
  // Below 0 there is no crack and the last picture's name stays. How strong the cracks look is set
  // in ShowLoss.
  if (crack >= 0) mBroken->spriteName = Format("cracks/{0}", crack);
  mBroken.SetActive(crack >= 0 && IsOnBoard());
  const glm::vec3 rain = CameraBattleEffect::RainOnLens();
  for (int i = 0; i < 3; ++i) {
    mRain[i].SetActive(rain[i] > 0);
    mRain[i]->SetAlpha(rain[i]);
  }
}

void ScreenEffect::ShowFogEffect(bool active, float seconds) {
  mFogLeft = active ? seconds : 0;
  mFog.SetActive(active);
}
