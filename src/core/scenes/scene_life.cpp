// Counts the time of small movements.
#include "core/scenes/scene_life.h"

#include <cmath>

#include "core/random.h"
#include "engine/assets/templates.h"
#include "engine/lang/parse.h"
#include "engine/scene/clock.h"
#include "engine/widgets/picture.h"
#include "engine/widgets/tween.h"
#include "engine/world/particle_effect.h"

// Small components wait for their moment in Update and then act on their own object, a target or
// what lies below them. SceneAnim compares the scaled clock with a stored time, while the others
// that wait add up frame times. ParticleTimeControl and the cutscene receiver share Replay, which
// restarts tweens, sprite animations and particle effects. The component words at the end fill the
// fields from templates.
constexpr float kFirstDelay = 2;   // seconds before the first turn

void SceneAnim::Start() {
  if (!targetObject) return;
  HideObject();
  // HideObject has just set this when looping is off. Taking it back lets the single showing
  // happen, and as mNextTime is still 0 then, it comes with the first Update.
  mIsOver = false;
}

void SceneAnim::HideObject() {
  targetObject->SetActive(false);
  // Without a loop, the hiding that follows the showing is the end.
  mIsOver = !enableLoop;
  if (enableLoop) mNextTime = gClock.scaledSeconds + RandomRange(minShowTime, maxShowTime);
}

void SceneAnim::ShowObject() {
  targetObject->SetActive(true);
  targetObject->SetWorldPosition({RandomRange(minPosition.x, maxPosition.x), RandomRange(minPosition.y, maxPosition.y),
                                  RandomRange(minPosition.z, maxPosition.z)});
  mNextTime = gClock.scaledSeconds + hideTime;
}

void SceneAnim::Update() {
  if (!targetObject || mIsOver || gClock.scaledSeconds < mNextTime) return;
  // The target's own active state tells which half of the cycle is over. With min=20 max=60
  // shown=4 it is away for 20 to 60 seconds, then there for 4.
  targetObject->IsActive() ? HideObject() : ShowObject();
}

void TweenerPlayMono::OnEnable() {
  RotationBegin = false;
  // The tween is looked up and hooked once; a later enabling repeats this only if the tween has
  // gone or wasn't found.
  if (mRotation) return;
  mRotation = Object().Get<TweenRotation>();
  if (mRotation) mRotation->onFinished = {this, &TweenerPlayMono::RotationFinished};
}

void TweenerPlayMono::Update() {
  if (!mRotation || interval <= 0) return;
  RotationTime += gClock.delta;
  // RotationTime begins at -1, so the first turn comes after three seconds of updates; later ones
  // are an interval apart.
  if (RotationTime < (RotationBegin ? interval : kFirstDelay)) return;
  RotationBegin = true;
  RotationTime = 0;
  mRotation->PlayForward();
}

// Back at its beginning, the tween can be played forward again by the next turn.
void TweenerPlayMono::RotationFinished() { mRotation->ResetToBeginning(); }

static void Replay(const SceneObject& object) {
  for (auto& tween : object.GetBelow<Tweener>()) {
    tween->ResetToBeginning();
    tween->PlayForward();
  }
  for (auto& pictures : object.GetBelow<SpriteAnimation>()) pictures->ResetToBeginning();
  for (auto& effect : object.GetBelow<ParticleEffect>()) {
    effect->Rewind();
    effect->Play();
  }
}

void ParticleTimeControl::Update() {
  mWaited += gClock.delta;
  if (mWaited < time) return;
  mWaited = 0;
  Replay(Object());
}

void SpriteBreathe::Update() {
  mSeconds += gClock.delta;
  // From 0 to 1 it goes to alphaTo, from 1 to 2 it comes back, and below 0 it rests. With time=0.8
  // and delay=1, 1.4 seconds give 0.5. The lower limit keeps a time of 0 from dividing by zero.
  const float way = (mSeconds - delayTime) / std::max(time, 0.01f);
  if (way < 0) return;
  // For from=1 to=0.2 a way of 0.5 gives 0.6. The limit of 1 holds a frame that overshoots the
  // round at alphaFrom.
  const float alpha = glm::mix(alphaTo, alphaFrom, std::min(std::abs(1 - way), 1.f));
  for (auto& widget : Object().GetBelow<Widget>()) widget->color.a = alpha;
  // The next round starts from 0 seconds, so the delay comes before every breath.
  if (way >= 2) Reset();
}

void TimelineReplayparticleReceiver::Test(const std::string& parameter) {
  const bool isReplay = parameter.find("Replay") != parameter.npos;
  // A text with both words counts as a replay, one with neither does nothing.
  if (!isReplay && parameter.find("Start") == parameter.npos) return;
  for (auto& child : Object().Children()) child->SetActive(isReplay);
  if (isReplay) Replay(Object());
}

static glm::vec3 Place(const TemplateSettings& settings, const std::string& name) {
  // A missing place is the origin; one that is given needs three numbers, as they are read by
  // index.
  if (!settings.Has(name)) return glm::vec3(0);
  const List<std::string> parts = Split(settings.Text(name), ",");
  return {ParseStrict<float>(parts[0]), ParseStrict<float>(parts[1]), ParseStrict<float>(parts[2])};
}

const ComponentWord kSceneAnim{"SceneAnim", [](SceneObject& object, const TemplateSettings& settings) {
                                 SceneAnim& show = object.Add<SceneAnim>();
                                 show.targetObject = settings.Node("target");
                                 show.minShowTime = settings.Number("min");
                                 // Without "max" the wait is exactly "min", which therefore has to
                                 // be read first.
                                 show.maxShowTime = settings.Number("max", show.minShowTime);
                                 show.hideTime = settings.Number("shown", show.hideTime);
                                 show.minPosition = Place(settings, "from");
                                 show.maxPosition = Place(settings, "to");
                                 show.enableLoop = settings.Number("once") == 0;
                               }};
const ComponentWord kTweenerPlay{"TweenerPlayMono", [](SceneObject& object, const TemplateSettings& settings) {
                                   object.Add<TweenerPlayMono>().interval = settings.Number("interval");
                                 }};
const ComponentWord kReplay{"ParticleTimeControl", [](SceneObject& object, const TemplateSettings& settings) {
                              object.Add<ParticleTimeControl>().time = settings.Number("time", 120);
                            }};
const ComponentWord kBreathe{"SpriteBreathe", [](SceneObject& object, const TemplateSettings& settings) {
                               SpriteBreathe& breath = object.Add<SpriteBreathe>();
                               breath.alphaFrom = settings.Number("from", 1);
                               breath.alphaTo = settings.Number("to");
                               breath.time = settings.Number("time", 1);
                               breath.delayTime = settings.Number("delay");
                             }};
const ComponentWord kReceiver{"TimelineReplayparticleReceiver", AddPlain<TimelineReplayparticleReceiver>};
