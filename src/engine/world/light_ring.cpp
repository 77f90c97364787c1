/*
 * Sets streaks round an oval and appends them to world.puffs. The clock moves all of them on by a
 * part of one step, and SlimWidth thins them by the distance to world.camera, which must be set
 * before.
 */
#include "engine/world/light_ring.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/constants.hpp>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/scene/clock.h"
#include "engine/view/world.h"
#include "engine/world/light_line.h"

constexpr float kGap = 38, kHeight = 3.5f;   // metres from light to light; over the waves
constexpr float kPace = 7;                   // metres a second

void AddLightRing(view::World& world, const LightRing& ring, glm::vec3 place, float radius) {
  // A radius of 200 gives 33 lights; small rings still have 12.
  const int count = std::clamp(int(glm::two_pi<float>() * radius / kGap), 12, 120);
  const glm::mat3 turn(glm::rotate(glm::mat4(1), glm::radians(ring.heading), glm::vec3(0, 1, 0)));
  // After a whole step each light stands where the next one began, so starting over at 0 doesn't
  // show.
  const float shift = glm::fract(float(gClock.scaledSeconds) * kPace / kGap);
  for (int i = 0; i < count; ++i) {
    const float part = (i + shift) / count, angle = part * glm::two_pi<float>();
    // `along` is how `out` changes with the angle, so streaks grow longer where the oval is
    // stretched.
    const glm::vec3 out = turn * glm::vec3(-std::sin(angle), 0, std::cos(angle) * ring.length),
                    along = turn * glm::vec3(-std::cos(angle), 0, -std::sin(angle) * ring.length);
    const bool isFilled = part < ring.filled;
    const glm::vec4 tone = (isFilled ? ring.filling : ring.colour) * glm::vec4(3, 3, 3, isFilled ? 1.4f : 0.8f);
    const glm::vec3 middle = place + out * radius + glm::vec3(0, kHeight, 0), half = along * kGap * 0.46f;
    world.puffs.push_back(
        {middle, SlimWidth(world, isFilled ? 3.2f : 2.2f, middle, half), half, 0, tone, view::Puff::Streak});
  }
}
