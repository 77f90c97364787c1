/*
 * Turns the object about its upright axis as the finger moves, and once 2.5 seconds have passed
 * without a turn eases that angle back to 0.
 */
#include "battle/control/LookRound.h"

#include "battle/control/angles.h"
#include "battle/ships/AimingFinger.h"
#include "engine/scene/clock.h"

void LookRound::Turn(float pixels) {
  constexpr float kPace = 5;   // degrees a second
  mTurned = gClock.seconds;
  Object().SetAngles({0, Angle() + pixels * kPace * kSecondsAPixel, 0});
}
float LookRound::Angle() const { return Near(Object().Angles().y, 0); }
void LookRound::Update() {
  constexpr float kLooksRound = 2.5f;   // seconds
  if (gClock.seconds - mTurned > kLooksRound) Object().SetAngles({0, Ease(Angle(), 0, gClock.delta), 0});
}
