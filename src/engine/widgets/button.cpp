// Buttons: how they look under a finger.
#include "engine/scene/clock.h"
#include "engine/widgets/controls.h"

// Keeps two states, one set by code and one by touches, and merges them when asked: disabled wins,
// then a press, then a set state other than Normal, then hover. Colours aren't stepped per frame;
// Tint works them out from the time of the last change.
Button::State Button::GetState() const {
  if (!isEnabled) return State::Disabled;
  if (mTouched == State::Pressed || mState == State::Normal) return mTouched;
  return mState;
}

void Button::Change(State& state, State value, bool immediate) {
  const State before = GetState();
  // Read before the state changes, so a fade cut short goes on from the mixed colour it had
  // reached.
  const Colour4 colour = Tint();
  state = value;
  if (GetState() == before && !immediate) return;
  mFadesFrom = colour;
  constexpr double kLongAgo = -1000;   // seconds: the fade is over
  mChangedAt = immediate ? kLongAgo : gClock.seconds;
}

void Button::SetState(State state, bool immediate) { Change(mState, state, immediate); }
void Button::HearPress(bool pressed) { Change(mTouched, pressed ? State::Pressed : State::Normal); }
void Button::HearHover(bool over) { Change(mTouched, over ? State::Hover : State::Normal); }
void Button::OnDisable() { mTouched = State::Normal; }

Colour4 Button::ColourOf(State state) const {
  switch (state) {
    case State::Hover: return hover;
    case State::Pressed: return pressed;
    case State::Disabled: return disabledColor;
    default: return defaultColor;
  }
}

Colour4 Button::Tint() const {
  // With a duration of 0.2, 0.05 seconds after the change give a part of 0.25. A duration of 0
  // skips the division and the fade.
  const float part = duration > 0 ? std::min(float(gClock.seconds - mChangedAt) / duration, 1.f) : 1.f;
  return part < 1 ? Mix(mFadesFrom, ColourOf(GetState()), part) : ColourOf(GetState());
}

void Button::SetText(const std::string& caption) {
  const List<Weak<Label>> labels = Object().GetBelow<Label>(true);
  if (!labels.empty()) labels[0]->text = caption;
}

void Button::Update() {
  if (normalSprite == mShownSprite) return;
  mShownSprite = normalSprite;
  if (const Weak<Sprite> sprite = Object().Get<Sprite>()) sprite->spriteName = normalSprite;
}
