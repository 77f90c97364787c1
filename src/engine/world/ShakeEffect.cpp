/*
 * Swings an object's position and angles along a sine about the values noted in OnEnable. Update
 * counts whole cycles and puts the object back after the last one; with autoDisable, the next
 * Update switches the component off. OnDisable restores too, so stopping early leaves no offset
 * behind.
 */
#include "engine/world/ShakeEffect.h"

#include <cmath>
#include <glm/gtc/constants.hpp>

#include "engine/scene/clock.h"

void ShakeEffect::OnEnable() {
  mTime = 0;
  mCycles = 0;
  mStartPosition = Object().position;
  mStartAngles = Object().Angles();
  if (fCycleCount > 0) cycleCount = int(std::nearbyint(fCycleCount));
}

void ShakeEffect::Restore() {
  if (positionShake != glm::vec3(0)) Object().position = mStartPosition;
  if (angleShake != glm::vec3(0)) Object().SetAngles(mStartAngles);
}

void ShakeEffect::Update() {
  if (mCycles >= cycleCount || cycleTime <= 0) {
    if (autoDisable) SetEnabled(false);
    return;
  }
  mTime += unscaleTime ? gClock.unscaledDelta : gClock.delta;
  // A long frame can finish several cycles: 0.45 seconds at a cycleTime of 0.2 count 2 and leave
  // 0.05.
  const int done = int(mTime / cycleTime);
  mCycles += done;
  mTime -= float(done) * cycleTime;
  if (mCycles >= cycleCount) return Restore();
  // Five cycles have the strengths 1, 0.8, 0.6, 0.4 and 0.2.
  const float strength = fixShake ? 1 : float(cycleCount - mCycles) / float(cycleCount);
  const float swing = strength * std::sin(mTime * (bothDir ? 2 : 1) * glm::pi<float>() / cycleTime);
  if (positionShake != glm::vec3(0)) Object().position = mStartPosition + positionShake * swing;
  if (angleShake != glm::vec3(0)) Object().SetAngles(mStartAngles + angleShake * swing);
}
