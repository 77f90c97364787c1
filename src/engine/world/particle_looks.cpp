// How effects look in the 3D picture.
#include <cmath>

#include <glm/gtc/constants.hpp>

#include "engine/view/stage.h"
#include "engine/world/particle_effect.h"

using glm::vec3, glm::vec4;

using Particle = ParticleEffect::Particle;

static vec3 Scattered(const Particle& particle) {
  return vec3(particle.Dice(1), particle.Dice(2), particle.Dice(3)) - 0.5f;
}

static void AddPlume(view::World& world, const ParticleEffect& effect, vec3 place, float size) {
  for (const Particle& one : effect.Particles(40)) {
    const vec3 drift = vec3(4, 9, 2) * one.age + Scattered(one) * (0.4f + 2 * one.age);
    const float thick = std::pow(1 - one.age, 1.1f) * std::min(1.f, 0.4f + one.age * 6);
    world.puffs.push_back({place + drift * size,
                           size * (0.7f + 2.2f * one.age),
                           {},
                           one.Dice(4),
                           effect.colour * vec4(0.08f, 0.075f, 0.075f, 0.85f * thick),
                           view::Puff::Smoke});
  }
}

static void AddExhaust(view::World& world, const ParticleEffect& effect, vec3 place, float size) {
  for (const Particle& one : effect.Particles(9)) {
    const vec3 drift = vec3(3, 3.5f, 1.5f) * one.age + Scattered(one) * (0.3f + 1.5f * one.age);
    const float thick = std::min(1.f, one.age * 8) * (1 - one.age);
    world.puffs.push_back({place + drift * size,
                           size * (0.6f + 1.7f * one.age),
                           {},
                           one.Dice(4),
                           effect.colour * vec4(vec3(0.6f), 0.4f * thick),
                           view::Puff::Smoke});
  }
}

static void AddFlames(view::World& world, const ParticleEffect& effect, vec3 place, float size) {
  for (const Particle& one : effect.Particles(14)) {
    const vec3 drift = Scattered(one) * vec3(1.5f, 0.5f, 1.5f) * (1 - one.age * 0.5f) + vec3(0, 1.8f * one.age, 0);
    const float heat = std::sin(glm::pi<float>() * std::min(1.f, 0.2f + one.age * 0.8f));
    world.puffs.push_back({place + drift * size,
                           size * (0.85f - 0.5f * one.age),
                           {},
                           one.Dice(4),
                           effect.colour * vec4(3.6f, 1.5f, 0.45f, 0.8f * heat),
                           view::Puff::Fire});
  }
}

static void AddSpray(view::World& world, const ParticleEffect& effect, vec3 place, float size) {
  for (const Particle& one : effect.Particles(18)) {
    const vec3 way = Scattered(one) * vec3(1.6f, 0, 1.6f);
    const float height = 2.4f * one.age * (1.25f - one.age);   // up, and partly down again
    world.puffs.push_back({place + (way * one.age + vec3(0, height, 0)) * size, size * (0.22f + 0.3f * one.age),
                           (way * 0.3f + vec3(0, 0.6f, 0)) * size, one.Dice(4),
                           effect.colour * vec4(0.93f, 0.96f, 1, 0.9f * (1 - one.age)), view::Puff::Spray});
  }
}

// Short streaks of light on a ring that rises.
static void AddLights(view::World& world, const ParticleEffect& effect, vec3 place, float radius) {
  for (const Particle& one : effect.Particles(22)) {
    const float angle = one.Dice(1) * glm::two_pi<float>(), away = 0.55f + 0.45f * one.Dice(2);
    const vec3 at{std::cos(angle) * away, 0.1f + 0.9f * one.age, std::sin(angle) * away};
    world.puffs.push_back({place + at * radius, radius * 0.022f, vec3(0, radius * 0.13f, 0), 0,
                           effect.colour * vec4(5, 5, 5, std::sin(glm::pi<float>() * one.age)), view::Puff::Streak});
  }
}

// Thick puffs that hardly move; those near the middle stand higher.
static void AddBank(view::World& world, const ParticleEffect& effect, vec3 place, float radius) {
  for (const Particle& one : effect.Particles(48)) {
    const float angle = one.Dice(1) * glm::two_pi<float>() + one.age * 0.3f, away = std::sqrt(one.Dice(2)) * 0.8f;
    const vec3 way{std::cos(angle) * away, (0.12f + 0.2f * one.Dice(3)) * (1.2f - away), std::sin(angle) * away};
    const float thick = std::sin(glm::pi<float>() * one.age);
    world.puffs.push_back({place + way * radius,
                           radius * 0.34f,
                           {},
                           one.Dice(4),
                           effect.colour * vec4(0.42f, 0.44f, 0.46f, 0.9f * std::min(1.f, thick * 3)),
                           view::Puff::Smoke});
  }
}

// Falls through a box round the effect, which goes along with the camera. `speed`: metres a second.
static void AddFalling(view::World& world, const ParticleEffect& effect, vec3 place, float speed, vec3 streak,
                       float size) {
  constexpr int kDrops = 220;
  constexpr float kBox = 36;   // metres
  for (int i = 0; i < kDrops; ++i) {
    const Particle drop{i, 0};
    const float fall = glm::fract(drop.Dice(2) + effect.Seconds() * speed / kBox * (0.8f + 0.4f * drop.Dice(4)));
    const vec3 in{drop.Dice(1) - 0.5f, 0.5f - fall, drop.Dice(3) - 0.5f};
    world.puffs.push_back({place + in * kBox, size, streak, drop.Dice(5),
                           effect.colour * vec4(0.75f, 0.8f, 0.86f, 0.34f), view::Puff::Spray});
  }
}

// What comes at once and changes as a whole. `age`: 0 to 1.

static vec3 Thrown(const Particle& particle) {   // upwards and to all sides
  const float angle = particle.Dice(1) * glm::two_pi<float>(), flat = 0.35f + 0.65f * particle.Dice(2);
  return {std::cos(angle) * flat, 0.5f + 0.9f * particle.Dice(3), std::sin(angle) * flat};
}

// A column of water shoots up, stands, and falls back as mist.
static void AddColumn(view::World& world, const ParticleEffect& effect, vec3 place, float height, float age) {
  const float up = std::min(1.f, std::pow(age / 0.28f, 0.6f)), down = glm::smoothstep(0.55f, 1.f, age);
  const float tall = height * up * (1 - 0.45f * down), thick = 1 - down;
  for (int i = 0; i < 11; ++i) {   // the outer jets lean out and stay low
    const Particle jet{i + int(place.x * 7), age};
    const float off = i / 10.f, angle = jet.Dice(1) * glm::two_pi<float>(), lean = off * (0.16f + 0.35f * down);
    const float top = tall * (1 - 0.65f * off) * (0.85f + 0.15f * jet.Dice(4));
    const vec3 way{std::cos(angle) * lean, 1, std::sin(angle) * lean};
    world.puffs.push_back({place + way * top * 0.5f, height * (0.075f + 0.05f * down), way * top * 0.55f, jet.Dice(5),
                           effect.colour * vec4(0.93f, 0.96f, 1, 0.8f * thick), view::Puff::Spray});
  }
  for (int i = 0; i < 9; ++i) {   // foam round its foot, then mist
    const float angle = glm::two_pi<float>() * i / 9, away = height * (0.08f + 0.16f * std::sqrt(age));
    world.puffs.push_back(
        {place + vec3(std::cos(angle) * away, height * (0.05f + 0.12f * down), std::sin(angle) * away),
         height * (0.12f + 0.12f * age),
         {},
         glm::fract(angle * 3),
         effect.colour * vec4(0.92f, 0.95f, 1, 0.5f * (1 - age)),
         view::Puff::Smoke});
  }
  world.marks.push_back({{place.x, place.z}, 0, view::WaterMark::Splash, 1, height * 0.8f, 0, age});
}

// A flash, glowing splinters, wreckage that falls, and smoke that rises.
static void AddBlast(view::World& world, const ParticleEffect& effect, vec3 place, float size, float age) {
  const float flash = 1 - glm::smoothstep(0.f, 0.22f, age);
  for (int i = 0; flash > 0 && i < 6; ++i) {
    const Particle lick{i, age};
    world.puffs.push_back({place + (Thrown(lick) - vec3(0, 0.4f, 0)) * size * (0.2f + 1.6f * age),
                           size * (0.5f + 1.2f * age),
                           {},
                           lick.Dice(5),
                           effect.colour * vec4(15, 6, 1.6f, flash),
                           view::Puff::Fire});
  }
  for (int i = 0; i < 16; ++i) {
    const Particle piece{i + 20, age};
    const float fall = 3.4f * age * age, far = size * 3.2f * (0.6f + 0.8f * piece.Dice(6));
    const vec3 at = place + (Thrown(piece) * age - vec3(0, fall * 0.5f, 0)) * far;
    if (at.y < 0) continue;
    const bool glows = i % 2 == 0;
    const vec3 way = (Thrown(piece) - vec3(0, fall / std::max(age, 0.05f), 0)) * size * 0.5f;
    if (glows && age < 0.5f)
      world.puffs.push_back(
          {at, size * 0.05f, way, 0, effect.colour * vec4(12, 5, 1.2f, 1 - age * 2), view::Puff::Streak});
    if (!glows)
      world.puffs.push_back({at,
                             size * (0.1f + 0.1f * piece.Dice(7)),
                             {},
                             piece.Dice(5),
                             vec4(0.05f, 0.045f, 0.04f, 0.95f * (1 - age)),
                             view::Puff::Smoke});
  }
  for (int i = 0; i < 9; ++i) {
    const Particle cloud{i + 50, age};
    const vec3 drift = Scattered(cloud) * (0.5f + 1.2f * age) + vec3(1.2f, 2.4f, 0.5f) * age;
    world.puffs.push_back({place + drift * size,
                           size * (0.4f + 0.9f * std::sqrt(age)),
                           {},
                           cloud.Dice(5),
                           vec4(0.13f, 0.12f, 0.12f, 0.55f * std::min(1.f, age * 12) * (1 - age)),
                           view::Puff::Smoke});
  }
}

// Fire from the barrels for a moment, and brown smoke that drifts away.
static void AddMuzzle(view::World& world, const ParticleEffect& effect, vec3 place, float size, vec3 ahead, float age) {
  const float flash = 1 - glm::smoothstep(0.04f, 0.16f, age);
  if (flash > 0) {
    world.puffs.push_back({place + ahead * size * 0.9f, size * 0.46f, ahead * size * 1.7f, 0.3f,
                           effect.colour * vec4(19, 6.6f, 1.5f, flash), view::Puff::Fire});
    world.puffs.push_back({place + ahead * size * 0.35f,
                           size * 0.5f,
                           {},
                           0.7f,
                           effect.colour * vec4(26, 15, 6, flash),
                           view::Puff::Fire});
  }
  for (int i = 0; i < 9; ++i) {
    const Particle cloud{i, age};
    const float gone = std::sqrt(age);
    const vec3 drift = ahead * (0.7f + i * 0.3f) * (0.7f + 1.4f * gone) +
                       vec3(cloud.Dice(1) - 0.5f, cloud.Dice(2) * 0.6f, cloud.Dice(3) - 0.5f) * (0.8f + gone) +
                       vec3(0.9f, 1.1f, 0.4f) * age;
    world.puffs.push_back({place + drift * size,
                           size * (0.42f + 0.07f * i + 1.1f * gone),
                           {},
                           cloud.Dice(5),
                           vec4(0.42f, 0.36f, 0.31f, (0.62f - i * 0.04f) * (1 - age)),
                           view::Puff::Smoke});
  }
}

static void AddRounds(view::World& world, const ParticleEffect& effect, vec3 place, float length, vec3 ahead) {
  for (const Particle& round : effect.Particles(16))
    world.puffs.push_back({place + (ahead + Scattered(round) * 0.04f) * length * round.age, length * 0.0016f,
                           ahead * length * 0.02f, 0, effect.colour * vec4(9, 9, 9, 1 - 0.6f * round.age),
                           view::Puff::Streak});
}

static void AddCourse(view::World& world, const ParticleEffect& effect, vec3 place, float length, vec3 ahead) {
  constexpr int kDashes = 30;
  constexpr float kWidth = 1.5f, kPace = 0.5f;   // metres; dashes a second
  for (int i = 0; i < kDashes; ++i) {
    const float part = (i + glm::fract(effect.Seconds() * kPace)) / kDashes;
    const float seen = std::min(1.f, part * 12) * (1 - part * part);
    world.puffs.push_back({vec3(place.x, 1.2f, place.z) + ahead * length * part, kWidth,
                           ahead * (length / kDashes * 0.3f), 0, effect.colour * vec4(2.2f, 2.2f, 2.2f, seen),
                           view::Puff::Streak});
  }
}

void AddEffect(view::World& world, const ParticleEffect& effect, vec3 place, float size, vec3 ahead) {
  if (!effect.IsAlive()) return;
  const float whole = effect.duration + effect.lifetime, age = std::fmod(effect.Seconds(), whole) / whole;
  switch (effect.look) {
    case ParticleEffect::Look::Smoke: return AddPlume(world, effect, place, size);
    case ParticleEffect::Look::Exhaust: return AddExhaust(world, effect, place, size);
    case ParticleEffect::Look::Fire: return AddFlames(world, effect, place, size);
    case ParticleEffect::Look::Spray: return AddSpray(world, effect, place, size);
    case ParticleEffect::Look::Splash: return AddColumn(world, effect, place, size, age);
    case ParticleEffect::Look::Blast: return AddBlast(world, effect, place, size, age);
    case ParticleEffect::Look::Muzzle: return AddMuzzle(world, effect, place, size, ahead, age);
    case ParticleEffect::Look::Tracer:
      world.puffs.push_back(
          {place, size * 0.06f, ahead * size, 0, effect.colour * vec4(14, 14, 14, 1), view::Puff::Streak});
      return;
    case ParticleEffect::Look::Track:
      world.marks.push_back(
          {{place.x, place.z}, std::atan2(ahead.x, ahead.z), view::WaterMark::Torpedo, size * 0.014f, size, 1, 0});
      return;
    case ParticleEffect::Look::Flak: return AddRounds(world, effect, place, size, ahead);
    case ParticleEffect::Look::Course: return AddCourse(world, effect, place, size, ahead);
    case ParticleEffect::Look::Lights: return AddLights(world, effect, place, size);
    case ParticleEffect::Look::Bank: return AddBank(world, effect, place, size);
    case ParticleEffect::Look::Rain: return AddFalling(world, effect, place, 26, {0, 0.9f, 0}, 0.02f);
    case ParticleEffect::Look::Snow: return AddFalling(world, effect, place, 2.5f, {}, 0.07f);
    default: return;
  }
}
