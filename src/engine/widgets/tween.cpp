// Moves values in time, and lands exactly on their ends.
#include "engine/widgets/tween.h"

#include <cmath>

#include "engine/scene/clock.h"
#include "engine/widgets/layout.h"
#include "engine/widgets/scaling.h"

// Four parabolas of the same steepness, each shifted so that it meets the next at exactly 1: the
// first gets there at t = 1 / 2.75, the second starts and ends there, and the last ends there at t
// = 1. The offsets 0.75, 0.9375 and 0.984375 are the lowest points of the later ones, so each
// rebound is smaller.
static float Bounced(float t) {
  if (t < 1 / 2.75f) return 7.5625f * t * t;
  if (t < 2 / 2.75f) {
    t -= 1.5f / 2.75f;
    return 7.5625f * t * t + 0.75f;
  }
  if (t < 2.5f / 2.75f) {
    t -= 2.25f / 2.75f;
    return 7.5625f * t * t + 0.9375f;
  }
  t -= 2.625f / 2.75f;
  return 7.5625f * t * t + 0.984375f;
}

// Flat outside 0 to 1. The ends return before any sine or cosine is taken, so they carry no
// rounding.
float Eased(Tweener::Method method, float part) {
  using enum Tweener::Method;
  if (part <= 0) return 0;
  if (part >= 1) return 1;
  switch (method) {
    case Linear: return part;
    case EaseIn: return 1 - std::cos(part * 1.5707963f);
    case EaseOut: return std::sin(part * 1.5707963f);
    case EaseInOut: return (1 - std::cos(part * 3.1415927f)) / 2;
    case BounceIn: return 1 - Bounced(1 - part);
    case BounceOut: return Bounced(part);
  }
  return part;
}

// Cubic Hermite interpolation. The points must be sorted by time. The search needs no bounds
// check, because a time at or past the last point has already returned.
float ValueOf(const List<CurvePoint>& curve, float time) {
  if (curve.empty()) return time;
  if (time <= curve.front().time) return curve.front().value;
  if (time >= curve.back().time) return curve.back().value;
  std::size_t next = 1;
  while (curve[next].time < time) ++next;
  const CurvePoint &a = curve[next - 1], &b = curve[next];
  // The point before is earlier than `time` and the one found is not, so length is above 0 here.
  // Tangents are slopes per unit of time, hence their factor `length`.
  const float length = b.time - a.time, t = (time - a.time) / length, t2 = t * t, t3 = t2 * t;
  return (2 * t3 - 3 * t2 + 1) * a.value + (t3 - 2 * t2 + t) * a.outTangent * length + (3 * t2 - 2 * t3) * b.value +
         (t3 - t2) * b.inTangent * length;
}

// Leaves mFactor alone, so a tween that is turned round midway goes back from there. With a delay
// nothing is applied yet: the object keeps its look until Update has waited it out.
void Tweener::Play(bool forward) {
  mForward = forward;
  mWaited = 0;
  SetEnabled(true);
  if (delay <= 0) ApplyEased();
}

// Goes by mForward, so after a change of direction it has to be called after Play, not before.
void Tweener::ResetToBeginning() {
  mFactor = mForward ? 0.f : 1.f;
  mWaited = 0;
  ApplyEased();
}

// The curve shapes the time first, then the method eases the result. Values outside 0 to 1 skip
// Eased, which would flatten them: a curve that overshoots to 1.1 is applied as 1.1.
void Tweener::ApplyEased() {
  const float part = ValueOf(animationCurve, mFactor);
  Apply(part > 0 && part < 1 ? Eased(method, part) : part);
}

void Tweener::Update() {
  const float elapsed = ignoreTimeScale ? gClock.unscaledDelta : gClock.delta;
  const float before = mWaited;
  // Only the rest of a frame moves the value: with a delay of 0.5, 0.4 waited and 0.3 elapsed,
  // mWaited stops at 0.5 and 0.2 is left to run.
  mWaited = std::min(mWaited + elapsed, delay);
  const float running = elapsed - (mWaited - before);   // what is left after the delay
  // Without a delay, even a frame of no length goes on. BeginTween relies on this when the
  // duration is 0, where the factor moves by a whole 1 whatever the time.
  if (mWaited < delay || (running <= 0 && delay > 0)) return;
  mFactor += (mForward ? 1 : -1) * (duration > 0 ? running / duration : 1);
  const float over = mForward ? mFactor - 1 : -mFactor;
  // Must come before the clamp, which would cut off the part that is carried into the next turn.
  if (over >= 0 && style != Style::Once) Turn(over);
  mFactor = std::clamp(mFactor, 0.f, 1.f);
  ApplyEased();
  if (over < 0 || style != Style::Once) return;
  // Disabled before the listeners hear of it: PlayTween::OneFinished asks which tweens still run,
  // and a listener that plays this one again must not have it switched off afterwards.
  SetEnabled(false);
  onFinished();
}

// Going forward to 1.25 leaves 0.25 over: Loop goes on at 0.25, PingPong turns back and goes on at
// 0.75.
void Tweener::Turn(float over) {
  over = std::fmod(over, 1.f);
  if (style == Style::PingPong) mForward = !mForward;
  mFactor = mForward ? over : 1 - over;
}

// The ends are met exactly, whatever the sum would round to.
template <class T>
static T Between(const T& from, const T& to, float factor) {
  return factor == 0 ? from : factor == 1 ? to : from + (to - from) * factor;
}

// One tween of a kind per object: a second call takes over the first one's component with its
// listeners, tweenGroup and ignoreTimeScale. `from` may refer to the very value that the tween
// writes, so it is copied before anything is applied. PlayForward sets the direction by which
// ResetToBeginning then finds the start.
template <class Tween, class Value>
static Tween& BeginTween(SceneObject& object, float duration, const Value& from, const Value& to) {
  Tween& tween = object.GetOrAdd<Tween>();
  tween.from = from;
  tween.to = to;
  tween.duration = duration;
  tween.delay = 0;
  tween.style = Tweener::Style::Once;
  tween.method = Tweener::Method::EaseOut;
  tween.animationCurve.clear();
  tween.PlayForward();
  tween.ResetToBeginning();
  // onFinished is called in here, before the caller has the tween, so listeners added to the
  // result are too late for it.
  if (duration <= 0) tween.Update();   // at once
  return tween;
}

TweenPosition& TweenPosition::Begin(SceneObject& object, float duration, glm::vec3 to) {
  return BeginTween<TweenPosition>(object, duration, object.position, to);
}
void TweenPosition::Apply(float factor) { Object().position = Between(from, to, factor); }

TweenScale& TweenScale::Begin(SceneObject& object, float duration, glm::vec3 to) {
  return BeginTween<TweenScale>(object, duration, object.scale, to);
}
void TweenScale::Apply(float factor) {
  Object().scale = Between(from, to, factor);
  // Tells the larger size of both ends, per axis and without sign. At the ends nothing is told,
  // and RestScale soon falls back to the object's own scale.
  if (factor != 0 && factor != 1) IsScaling(Object(), glm::max(glm::abs(from), glm::abs(to)));
}

TweenRotation& TweenRotation::Begin(SceneObject& object, float duration, glm::vec3 to) {
  return BeginTween<TweenRotation>(object, duration, object.Angles(), to);
}
void TweenRotation::Apply(float factor) { Object().SetAngles(Between(from, to, factor)); }

static Weak<Widget> FirstWidget(const SceneObject& object) {
  if (const Weak<Widget> own = object.Get<Widget>()) return own;
  const List<Weak<Widget>> below = object.GetBelow<Widget>(true);
  return below.empty() ? nullptr : below[0];
}

float AlphaOf(const SceneObject& object) {
  if (const Weak<Panel> panel = object.Get<Panel>()) return panel->alpha;
  const Weak<Widget> widget = FirstWidget(object);
  return widget ? widget->Alpha() : 1;
}
// Looks in the same order as AlphaOf, so a fade writes to the place from which its start was read.
void SetAlphaOf(SceneObject& object, float alpha) {
  if (const Weak<Panel> panel = object.Get<Panel>())
    panel->alpha = alpha;
  else if (const Weak<Widget> widget = FirstWidget(object))
    widget->SetAlpha(alpha);
}
TweenAlpha& TweenAlpha::Begin(SceneObject& object, float duration, float to) {
  return BeginTween<TweenAlpha>(object, duration, AlphaOf(object), to);
}
void TweenAlpha::Apply(float factor) { SetAlphaOf(Object(), Between(from, to, factor)); }

TweenColor& TweenColor::Begin(SceneObject& object, float duration, Colour4 to) {
  const Weak<Widget> widget = FirstWidget(object);
  return BeginTween<TweenColor>(object, duration, widget ? widget->color : Colour4(), to);
}
void TweenColor::Apply(float factor) {
  if (const Weak<Widget> widget = FirstWidget(Object()))
    widget->color = factor == 0 ? from : factor == 1 ? to : Mix(from, to, factor);
}

// Width and height need a widget on the object itself; unlike alpha and colour, they don't look
// below it.
TweenWidth& TweenWidth::Begin(SceneObject& object, float duration, float to) {
  return BeginTween<TweenWidth>(object, duration, object.Get<Widget>()->width, to);
}
void TweenWidth::Apply(float factor) { Object().Get<Widget>()->width = Between(from, to, factor); }

TweenHeight& TweenHeight::Begin(SceneObject& object, float duration, float to) {
  return BeginTween<TweenHeight>(object, duration, object.Get<Widget>()->height, to);
}
void TweenHeight::Apply(float factor) { Object().Get<Widget>()->height = Between(from, to, factor); }

void PlayTween::Play(bool forward) {
  const Weak<SceneObject> target = tweenTarget ? tweenTarget : &Object();
  // Lets go of the tweens of an earlier call, which would otherwise report to OneFinished for this
  // one too.
  for (const Weak<Tweener>& tween : mPlaying)
    if (tween) tween->onFinished -= {this, &PlayTween::OneFinished};
  mPlaying.clear();
  for (const Weak<Tweener>& tween : includeChildren ? target->GetBelow<Tweener>(true) : target->GetAll<Tweener>()) {
    if (tween->tweenGroup != tweenGroup) continue;
    tween->Play(forward);
    if (resetOnPlay) tween->ResetToBeginning();
    if (tween->style != Tweener::Style::Once || !tween->IsRunning()) continue;   // these never end
    tween->onFinished += {this, &PlayTween::OneFinished};
    mPlaying.push_back(tween);
  }
  // With nothing to wait for, the end is told at once.
  if (mPlaying.empty()) onFinished();
}

void PlayTween::OneFinished() {
  for (const Weak<Tweener>& tween : mPlaying)
    if (tween && tween->IsRunning()) return;
  // The list is emptied before onFinished is called, so a listener may call Play again and fill it
  // anew.
  for (const Weak<Tweener>& tween : std::exchange(mPlaying, {}))
    if (tween) tween->onFinished -= {this, &PlayTween::OneFinished};
  onFinished();
}

namespace {
struct Scaling {
  Weak<SceneObject> object;
  glm::vec3 rest;
  double toldAt;
};
List<Scaling> gScalings;
}

// Keeps one entry per object, the newest. Entries of destroyed objects and those older than a
// second go as well, so the list stays short.
void IsScaling(SceneObject& object, glm::vec3 rest) {
  std::erase_if(gScalings, [&](auto& one) {
    return !one.object || one.object.Get() == &object || one.toldAt < gClock.seconds - 1;
  });
  gScalings.push_back({&object, rest, gClock.seconds});
}

glm::vec3 RestScale(const SceneObject& object) {
  // One and a half frames let the entry of the last frame count, but not one from two frames ago:
  // at a delta of 0.02 it may be 0.03 old.
  const double lastFrame = gClock.seconds - 1.5 * gClock.delta;   // pictures may be taken before it is told anew
  for (const Scaling& scaling : gScalings)
    if (scaling.object.Get() == &object && scaling.toldAt >= lastFrame) return scaling.rest;
  return object.scale;
}
