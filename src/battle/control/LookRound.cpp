#include "battle/control/LookRound.h"

#include "battle/control/angles.h"
#include "engine/scene/clock.h"

void LookRound::Turn(float degrees) {
  mTurned = gClock.seconds;
  Object().SetAngles({0, Angle() + degrees * std::min(5 * gClock.delta, 1.f), 0});
}
float LookRound::Angle() const { return Near(Object().Angles().y, 0); }
void LookRound::Update() {
  constexpr float kLooksRound = 2.5f;   // seconds
  if (gClock.seconds - mTurned > kLooksRound) Object().SetAngles({0, Ease(Angle(), 0, gClock.delta), 0});
}
