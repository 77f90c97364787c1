// Two banks of clouds, and what happens behind them. Whatever isn't there yet leaves the curtain open.
#include "core/scenes/CloudFadeEffect.h"

#include <cmath>

#include "core/assets/resources.h"
#include "core/device/path_manager.h"
#include "core/game_manager.h"
#include "core/scenes/front_layers.h"
#include "core/sound/sound_player.h"
#include "core/switches.h"
#include "core/timers.h"
#include "engine/assets/templates.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "engine/view/canvas.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/tween.h"
#include "engine/world/camera.h"

constexpr float kSeconds = 1.5f;   // to close, and to open
constexpr float kOverlap = 170;    // of both halves, beyond the middle

namespace {
// Soft heaps; `Left` and `Right` differ by where their ragged side is.
class CloudBank : public Widget {
 public:
  void Draw(view::Canvas& canvas, const view::Rect& place) override {
    const bool isLeft = Object().name == "Left";
    // `inner` follows the drawn height, so the ragged edge keeps its proportions at any screen
    // size.
    const float inner = kOverlap * 1.6f * place.h / height;
    // The solid part leaves out a strip of width `inner` on the ragged side, which the heaps below
    // break up.
    canvas.Draw({.rect = {isLeft ? place.x : place.x + inner, place.y, place.w - inner, place.h},
                 .soft = inner / 3,
                 .fill = view::Paint(0xc3d2dfff)});
    for (int i = 0; i < 84; ++i) {
      // 37 and 84 have no common divisor, so the 84 heaps take every row once, in mixed order: 0,
      // 37, 74, 27. Sines serve as chance that is the same in each frame; real random numbers
      // would make the clouds flicker.
      const float row = float(i * 37 % 84) / 84, depth = std::abs(std::sin(float(i) * 12.9898f));
      // Heaps lie between 0.75 and 4.95 times `inner` from the ragged edge.
      const float away = inner * (0.75f + 4.2f * depth * depth),
                  size = inner * (0.75f + 0.6f * std::abs(std::sin(float(i) * 4.1f)));
      const float x = isLeft ? place.x + place.w - away : place.x + away;
      const float light = 0.8f + 0.2f * std::abs(std::sin(float(i) * 7.7f));
      canvas.Draw({.rect = view::Rect::Around({x, place.y + place.h * row}, size, size * 0.72f),
                   .radius = size * 0.36f,
                   .soft = size * 0.3f,
                   .fill = Packed({0.9f * light, 0.95f * light, light, 0.8f})});
    }
  }
};
}   // namespace
static const ComponentWord kWord{"CloudBank", AddPlain<CloudBank>};

// Made on first use and kept across scenes. Every static method goes through here, so even a mere
// question such as InProgress loads the curtain.
CloudFadeEffect& CloudFadeEffect::Instance() {
  static Weak<CloudFadeEffect> curtain;
  if (curtain) return *curtain;
  SceneObject& object =
      Scene().Adopt(ResourceManagerSubsystem::LoadResourceInstance("Gui/DepotPrefab/CloudEffectFrame"));
  Scene().KeepAtSceneChange(object);
  object.Add<UICamera>().depth = FrontLayer::Curtain;
  curtain = &object.Add<CloudFadeEffect>();
  return *curtain;
}

bool CloudFadeEffect::InProgress() { return Instance().mState == Closing || Instance().mState == Opening; }
bool CloudFadeEffect::IsLeaving() { return Instance().mState == Closing || Instance().mState == Closed; }
void CloudFadeEffect::FadeIn(CURTAIN_TYPE type) {
  CloudFadeEffect& curtain = Instance();
  // A call while the curtain is closing, closed or opening is ignored together with its type, so
  // the change under way stays the one that was asked for first.
  if (curtain.mState != Open) return;
  curtain.mType = type;
  curtain.Begin(Closing);
}
void CloudFadeEffect::Cover(CURTAIN_TYPE type) {
  CloudFadeEffect& curtain = Instance();
  curtain.mType = type;
  curtain.Begin(Closed);
  curtain.Change();
}
void CloudFadeEffect::FadeOut(CURTAIN_TYPE type) {
  CloudFadeEffect& curtain = Instance();
  // The type has to match, so a late call for another kind can't uncover the screen in the middle
  // of this change.
  if (curtain.mState != Closed || type != curtain.mType) return;
  curtain.Begin(Opening);
  if (type == DEPOT_TO_NAVAL && gSwitches.Firecracker)
    GameManager::TimeManager().RegisteTime(1, {&curtain, &CloudFadeEffect::PlayFirecrackers});
}
void CloudFadeEffect::PlayFirecrackers() {
  if (const Weak<Camera> camera = Camera::Main())
    SoundPlayer::PlayAudioSource(PathManager::GetSoundPath("newyear"), camera->Object().WorldPosition(), 0.8f, 50,
                                 SoundType::BattleSound);
}

void CloudFadeEffect::Begin(State state) {
  mState = state;
  mSeconds = 0;
  // Update switches the object off when the curtain is open, so it must be active again before it
  // can move.
  Object().SetActive(true);
  Place();
}

void CloudFadeEffect::Update() {
  // This comes one frame after the opening has ended.
  if (mState == Open) return Object().SetActive(false);
  if (mState == Closed) return;
  mSeconds += gClock.unscaledDelta;
  Place();
  if (mSeconds < kSeconds) return;
  mState = mState == Closing ? Closed : Open;
  // The state is already Closed when the change runs. FadeOut accepts no other state, and the
  // change may lead to it at once.
  if (mState == Closed) Change();
}

// Each half stands a little over the middle when it is closed, and beyond its edge when it is open.
void CloudFadeEffect::Place() {
  const float part = Eased(Tweener::Method::EaseInOut, std::min(mSeconds / kSeconds, 1.f));
  // 1 is shut and 0 is open; opening runs the same curve backwards.
  const float closed = mState == Closing ? part : mState == Closed ? 1 : 1 - part;
  for (auto& bank : Object().GetBelow<CloudBank>(true)) {
    bank->width = InterfaceSize().width / 2 + 2 * kOverlap;
    // With an interface 1280 wide, a bank is 980 wide. Shut, the right one is centred at 320 and
    // reaches from -170 to 810, past the edge at 640; open, it is centred at 1300 and begins at
    // 810.
    const float shut = bank->width / 2 - kOverlap, open = InterfaceSize().width / 2 + bank->width / 2 + kOverlap;
    const float x = glm::mix(open, shut, closed);
    bank->Object().position.x = bank->Object().name == "Left" ? -x : x;
  }
}

void CloudFadeEffect::Change() {
  const auto change = sChanges[mType];
  const bool hasChanged = change && Guard("behind the clouds", change);
  const bool opensItself = mType == DEPOT_TO_NAVAL || mType == NAVAL_TO_DEPOT;   // once the other view is ready
  // Without a change, or when Guard returns false, nobody else would call FadeOut, and the screen
  // would stay covered. So the curtain opens here, even for the two kinds that otherwise wait for
  // their view.
  if (!hasChanged || !opensItself) FadeOut(mType);
}
