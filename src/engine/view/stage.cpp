/*
 * Turns events such as shots, splashes and fires into puffs and water marks that are appended to
 * the world. Nothing is remembered here: shapes follow from the arguments alone, with variation
 * looked up in noise by index and salt, so a caller can build the same event again for each frame.
 */
#include "engine/view/stage.h"

#include <cmath>
#include <glm/gtc/constants.hpp>
#include <glm/gtc/matrix_transform.hpp>

namespace view {

using glm::mix;

// Maps noise from -1..1 to 0..1. The factors and offsets keep neighbouring indices and salts well
// apart in the noise.
static float Dice(int i, float salt) { return 0.5f + 0.5f * Noise(vec2(i * 7.13f + 0.37f, salt * 3.7f + 0.61f)); }

void AddMuzzleBlast(World& world, vec3 muzzle, vec3 direction, float size) {
  world.puffs.push_back({muzzle + direction * size * 0.9f,
                         size * 0.46f,
                         direction * size * 1.7f,
                         Dice(1, muzzle.x),
                         {19, 6.6f, 1.5f, 1},
                         Puff::Fire});
  world.puffs.push_back({muzzle + direction * size * 0.35f, size * 0.5f, {}, 0.7f, {26, 15, 6, 1}, Puff::Fire});
  // Each puff lies further out, larger and thinner than the one before: the last is at about 2.94
  // sizes with an opacity of 0.32.
  for (int i = 0; i < 7; ++i) {
    const vec3 spread(Dice(i, 1) - 0.5f, Dice(i, 2) * 0.6f, Dice(i, 3) - 0.5f);
    world.puffs.push_back({muzzle + direction * size * (0.9f + i * 0.34f) + spread * size * 0.9f,
                           size * (0.55f + 0.1f * i),
                           {},
                           Dice(i, muzzle.x),
                           {0.42f, 0.36f, 0.31f, 0.62f - i * 0.05f},
                           Puff::Smoke});
  }
}

void AddSplash(World& world, vec2 place, float height, float age) {
  // Starts at about 0.52 of the height at age 0, is full at 0.65 and stays there.
  const float rise = height * sinf(glm::half_pi<float>() * std::min(0.35f + age, 1.f));
  for (int i = 0; i < 9; ++i) {
    const vec3 lean((Dice(i, place.x) - 0.5f) * 0.5f, 1, (Dice(i, place.y) - 0.5f) * 0.5f);
    const float tall = rise * (0.45f + 0.55f * Dice(i, 4));
    // The zero in the middle shifts a jet sideways without lifting it off its half height.
    world.puffs.push_back({vec3(place.x, tall * 0.5f, place.y) + lean * vec3(tall, 0, tall) * 0.35f,
                           tall * 0.17f,
                           lean * tall * 0.62f,
                           Dice(i, place.x + place.y),
                           {0.93f, 0.96f, 1, 0.9f},
                           Puff::Jet});
  }
  for (int i = 0; i < 8; ++i) {
    const float angle = glm::two_pi<float>() * i / 8;
    world.puffs.push_back(
        {vec3(place.x + cosf(angle) * height * 0.16f, height * 0.06f, place.y + sinf(angle) * height * 0.16f),
         height * 0.17f,
         {},
         Dice(i, place.y),
         {0.92f, 0.95f, 1, 0.6f},
         Puff::Smoke});
  }
  world.marks.push_back({place, 0, WaterMark::Splash, 1, height * 0.8f, 0, age});
}

void AddSmoke(World& world, vec3 from, vec3 drift, float size, int puffs, vec4 tone) {
  for (int i = 0; i < puffs; ++i) {
    // Stays below 1 even for the last puff, so the power and the root below are defined; with no
    // puffs the loop never divides.
    const float t = (i + Dice(i, from.x) * 0.6f) / puffs;
    const vec3 wobble = vec3(Dice(i, 5) - 0.5f, Dice(i, 6) - 0.4f, Dice(i, 7) - 0.5f) * size * (0.4f + 2.2f * t);
    vec4 fading = tone;
    // The second factor thins the smoke at its source and is full from t = 0.09; the first fades
    // it out towards the end.
    fading.a *= powf(1 - t, 1.2f) * std::min(1.f, 0.45f + t * 6);
    world.puffs.push_back({from + drift * t + vec3(0, size * 2.5f * sqrtf(t), 0) + wobble,
                           size * (0.75f + 3.4f * t),
                           {},
                           Dice(i, from.z),
                           fading,
                           Puff::Smoke});
  }
}

void AddFire(World& world, vec3 place, float size) {
  for (int i = 0; i < 9; ++i) {
    const vec3 offset = vec3(Dice(i, 8) - 0.5f, Dice(i, 9) * 0.9f, Dice(i, 10) - 0.5f) * size * 1.7f;
    // Higher flames are smaller, down to about 0.41 of the size at the top. The size must not be
    // 0, as it divides here.
    world.puffs.push_back({place + offset,
                           size * (0.75f - offset.y / size * 0.22f),
                           {},
                           Dice(i, place.x),
                           {9, 4.2f, 1.2f, 0.8f},
                           Puff::Fire});
  }
}

void AddTracer(World& world, vec3 from, vec3 to, float part, float length) {
  // The height above the straight line in the middle of the path: 90 m for a shot over 1000 m.
  const float arc = glm::distance(from, to) * 0.09f;
  const auto at = [&](float t) { return mix(from, to, t) + vec3(0, arc * 4 * t * (1 - t), 0); };
  // The direction comes from a small step ahead, which also works at the end of the path. The two
  // ends must differ, or there is nothing to normalise.
  const vec3 along = glm::normalize(at(part + 0.01f) - at(part));
  world.puffs.push_back({at(part), 0.9f, along * length, 0, {14, 6.5f, 2, 1}, Puff::Streak});
}

}
