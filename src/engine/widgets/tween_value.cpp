// Movements that code puts together.
#include "engine/scene/clock.h"
#include "engine/widgets/scaling.h"
#include "engine/widgets/tween.h"

TweenValue& TweenValue::Begin(SceneObject& host) { return host.Add<TweenValue>(); }

TweenValue& TweenValue::Add(float seconds, std::function<Setter()> prepare) {
  mSteps.push_back({mNext, std::max(seconds, 0.f), mMethod, std::move(prepare), nullptr});
  mNext = mSteps.back().start + mSteps.back().seconds;
  return *this;
}

TweenValue& TweenValue::With() {
  if (!mSteps.empty()) mNext = mSteps.back().start;
  return *this;
}
TweenValue& TweenValue::At(float seconds) {
  mNext = seconds;
  return *this;
}
TweenValue& TweenValue::Ease(Tweener::Method method) {
  mMethod = method;
  return *this;
}
TweenValue& TweenValue::Scaled() {
  mIsScaled = true;
  return *this;
}
TweenValue& TweenValue::Loop(int times, bool pingPong) {
  mTimes = times;
  mPingPong = pingPong;
  return *this;
}

TweenValue& TweenValue::Wait(float seconds) {
  return Add(seconds, [] { return [](float) {}; });
}

TweenValue& TweenValue::Change(float from, float to, float seconds, Setter set) {
  return Add(seconds, [=] { return [=](float part) { set(part == 1 ? to : from + (to - from) * part); }; });
}

TweenValue& TweenValue::Move(SceneObject& object, glm::vec3 to, float seconds) {
  // The position is read when the step begins, not when it is added: a second Move of the same
  // object starts from where the first one took it.
  return Add(seconds, [moved = Weak(&object), to]() -> Setter {
    return [moved, from = moved->position, to](float part) {
      moved->position = part == 1 ? to : glm::mix(from, to, part);
    };
  });
}

TweenValue& TweenValue::Scale(SceneObject& object, glm::vec3 to, float seconds) {
  return Add(seconds, [scaled = Weak(&object), to]() -> Setter {
    return [scaled, from = scaled->scale, to](float part) {
      scaled->scale = part == 1 ? to : glm::mix(from, to, part);
      if (part < 1) IsScaling(*scaled, glm::max(glm::abs(from), glm::abs(to)));
    };
  });
}

TweenValue& TweenValue::Fade(SceneObject& object, float to, float seconds) {
  return Add(seconds, [faded = Weak(&object), to]() -> Setter {
    return [faded, from = AlphaOf(*faded), to](float part) {
      SetAlphaOf(*faded, part == 1 ? to : glm::mix(from, to, part));
    };
  });
}

// A step takes the present values when it begins, and keeps them through all loops.
void TweenValue::Show(float seconds) {
  // Goes in the order of adding, so when a long frame ends one step and begins the next, the first
  // has set its end before the second reads its start.
  for (Step& step : mSteps) {
    if (!step.set && seconds < step.start) continue;
    if (!step.set) step.set = step.prepare();
    // Once begun, a step is set in every frame. Eased holds it at its end when the time is past
    // it, and at its start when a loop goes back before it. A step of no length jumps from 0 to 1.
    const float part = step.seconds > 0 ? (seconds - step.start) / step.seconds : seconds >= step.start;
    step.set(Eased(step.method, part));
  }
}

void TweenValue::Update() {
  // A setter may destroy this component, so after Show it is reached only through the weak
  // pointer.
  const Weak<TweenValue> self = this;
  float length = 0;
  // The latest end counts, which With and At can give to a step other than the last.
  for (const Step& step : mSteps) length = std::max(length, step.start + step.seconds);
  mSeconds += mIsScaled ? gClock.delta : gClock.unscaledDelta;

  // The small addend counts a turn as full when rounding leaves it just short. `within` can then
  // fall slightly below 0, hence the max further down.
  const int turn = length > 0 ? int(mSeconds / length + 1e-5f) : mTimes;
  const bool isOver = mTimes > 0 && turn >= mTimes;
  const float within = mSeconds - length * float(turn);
  // Odd turns run backwards: with a length of 0.4, 0.5 seconds are turn 1 with 0.1 within, shown
  // as 0.3. After an even number of turns it comes to rest at the beginning.
  const bool backwards = mPingPong && (isOver ? mTimes % 2 == 0 : turn % 2 == 1);
  if (isOver)
    Show(backwards ? 0 : length);
  else
    Show(backwards ? length - within : std::max(within, 0.f));
  if (self && isOver) Destroy(Weak<Component>(self.Get()));
}
