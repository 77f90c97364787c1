// Knows since when each effect is on; how strong it is follows from the clock.
#include "core/scenes/CameraEffectManager.h"

#include <cmath>

#include "core/device/game_quality.h"
#include "core/doors/battle.h"
#include "core/scenes/image_effects.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "engine/world/camera.h"

namespace {
// Nothing here is counted up each frame. An effect stores when it was switched, and its strength
// is worked out from that time whenever someone asks.
struct Effect {
  Weak<Camera> camera;   // that it was last switched for
  bool isOn = false;
  double since = 0;

  // The camera goes with its scene, and the effect then counts as off even though `isOn` is still
  // set.
  bool IsOn() const { return isOn && camera; }
  bool Switch(bool on) {
    camera = Camera::Main();
    isOn = on;
    // Switching off sets the time as well, because the blur fades out from that moment.
    since = gClock.seconds;
    return bool(camera);
  }
  float Seconds() const { return float(gClock.seconds - since); }
};
}   // namespace

static Effect gEffects[CameraEffectManager::CET_COUNT];

static float gBloom = CameraEffectManager::kUsualBloom;
void CameraEffectManager::UpdateCameraBloom(float strength) { gBloom = strength; }
bool CameraEffectManager::EnableCameraBloom() {
  // The strength returns to the usual one here, so UpdateCameraBloom has to be called after this,
  // not before.
  gBloom = kUsualBloom;
  // The switch stays on even if this returns false because of blur, grey or quality; the glow then
  // appears once nothing holds it back.
  return gEffects[CET_BLOOM].Switch(true) && IsCameraEffectEnable(CET_BLOOM);
}
bool CameraEffectManager::EnableCameraBlur() { return gEffects[CET_BLUR].Switch(true); }
bool CameraEffectManager::EnableCameraGray() { return gEffects[CET_GRAY].Switch(true); }
void CameraEffectManager::DisableCameraBloom() { gEffects[CET_BLOOM].Switch(false); }
void CameraEffectManager::DisableCameraBlur() {
  // Without this check a second call would restart the time, and a blur that had faded would jump
  // back to full.
  if (gEffects[CET_BLUR].IsOn()) {
    gEffects[CET_BLUR].Switch(false);
    EnableCameraBloom();
  }
}
void CameraEffectManager::DisableCameraGray() {
  if (gEffects[CET_GRAY].IsOn()) {
    gEffects[CET_GRAY].Switch(false);
    EnableCameraBloom();
  }
}

bool CameraEffectManager::IsCameraEffectEnable(CameraEffectTypes type) {
  if (type == CET_BLUR) return Blur() > 0;
  if (type == CET_BLOOM && (GameQuality::Quality() < Quality_Ultra || gEffects[CET_GRAY].IsOn() || Blur() > 0))
    return false;
  return gEffects[type].IsOn();
}

float CameraEffectManager::Blur() {
  const Effect& blur = gEffects[CET_BLUR];
  if (!blur.camera) return 0;
  // Full after a third of a second. At 0.1 seconds the part is 0.3: the blur is 0.3 when it comes
  // and 0.7 when it goes.
  const float part = std::min(blur.Seconds() * 3, 1.f);
  // At least 0.01, so that the blur counts as enabled in the very frame that switches it on.
  return blur.isOn ? std::max(part, 0.01f) : 1 - part;
}

// The edges darken for a moment when the player's ship is lost.
static float Flash(float seconds) {
  if (!HasOwnShip() || GameQuality::Quality() <= Quality_Low) return 0;
  // Rises to 0.5 in the first tenth of a second and falls to 0 at 0.3 seconds; both lines give 0.5
  // where they meet.
  return std::max(0.f, seconds < 0.1f ? seconds * 5 : (0.3f - seconds) * 2.5f);
}
view::Lens CameraEffectManager::CurrentLens() {
  view::Lens lens{.glow = IsCameraEffectEnable(CET_BLOOM) ? gBloom / kUsualBloom : 0};
  if (const Effect& gray = gEffects[CET_GRAY]; gray.IsOn()) {
    lens.grey = std::min(gray.Seconds() * 5, 1.f);
    lens.flash = Flash(gray.Seconds());
  }
  // The camera's own image effects come last, so they can change what was set above.
  if (const Weak<Camera> camera = Camera::Main())
    for (auto& effect : camera->Object().GetAll<ImageEffect>())
      if (effect->IsRunning()) effect->ChangeLens(lens);
  return lens;
}

namespace {
// Black between scenes: its object outlives them.
class CameraFadeInOut : public Component {
 public:
  void Begin(float from, float to, Callback then) {
    mAlpha = from;
    mTarget = to;
    mCallBack = std::move(then);
    mIsFading = true;
  }
  void End() {
    mAlpha = 0;
    mIsFading = false;
    // The callback is dropped without being run.
    mCallBack = {};
  }
  float Alpha() const { return mAlpha; }

  void Update() override {
    if (!mIsFading) return;
    const float speed = mTarget > 0 ? 7.5f : 5;
    // Each frame covers a share of what is left: 0.02 seconds at speed 7.5 cover 15 percent. The
    // limit of 1 keeps a long frame from overshooting.
    mAlpha += std::min(gClock.unscaledDelta * speed, 1.f) * (mTarget - mAlpha);
    // Such steps get ever smaller and would hardly arrive, so the last 0.025 is skipped.
    if (std::abs(mTarget - mAlpha) >= 0.025f) return;
    mAlpha = mTarget;
    mIsFading = false;
    // The callback leaves its member before it runs, so it may begin another fade and the new
    // callback is kept.
    std::exchange(mCallBack, {})();
  }

 private:
  float mAlpha = 0, mTarget = 0;
  bool mIsFading = false;
  Callback mCallBack;
};
}   // namespace

static Weak<CameraFadeInOut> gFade;
static CameraFadeInOut& FadeInOut() {
  if (gFade) return *gFade;
  SceneObject& object = Scene().NewObject("_CameraFadeInOut_");
  Scene().KeepAtSceneChange(object);
  gFade = &object.Add<CameraFadeInOut>();
  return *gFade;
}
void CameraEffectManager::FadeOutCamera(Callback then) { FadeInOut().Begin(0, 1, std::move(then)); }
void CameraEffectManager::FadeInCamera(Callback then) { FadeInOut().Begin(1, 0, std::move(then)); }
void CameraEffectManager::DisableFadeOut() {
  if (gFade) gFade->End();
}
float CameraEffectManager::Black() { return gFade ? gFade->Alpha() : 0; }
