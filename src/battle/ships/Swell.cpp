// Her bow dips while she sinks into a trough.
#include "battle/ships/Swell.h"

#include "battle/control/angles.h"
#include "engine/scene/clock.h"

// Moves a ship up and down between 0 and -depth, turning at either end, and eases her pitch
// towards 0.75 degrees while sinking and -0.5 while rising. It runs once a frame; depth must be
// above 0, as it divides.
void Swell::Move(SceneObject& ship, float height, float speed, float depth) {
  const float seconds = gClock.delta;
  mWaveHeight += seconds * mWaveDir * speed;
  if (mWaveHeight > 0 || mWaveHeight < -depth) {
    // Put just inside the bound, so that the next frame doesn't turn her round again.
    mWaveHeight = mWaveHeight > 0 ? -0.001f : 0.001f - depth;
    mWaveDir = -mWaveDir;
  }
  const glm::vec3 place = ship.WorldPosition(), angles = ship.Angles();
  const float sunk = glm::smoothstep(0.f, 1.f, -mWaveHeight / depth) * depth;   // she lingers on top and below
  ship.SetWorldPosition({place.x, height - sunk * 0.5f, place.z});
  const float dip =
      mWaveDir < 1 ? Ease(Near(angles.x, 0), 0.75f, seconds * 0.25f) : Ease(Near(angles.x, 0), -0.5f, seconds * 0.5f);
  ship.SetAngles({dip, angles.y, angles.z});
}
