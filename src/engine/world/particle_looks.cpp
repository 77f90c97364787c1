// How effects look in the 3D picture.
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

void AddEffect(view::World& world, const ParticleEffect& effect, vec3 place, float size) {
  if (!effect.IsAlive()) return;
  const float whole = effect.duration + effect.lifetime;
  switch (effect.look) {
    case ParticleEffect::Look::Smoke: return AddPlume(world, effect, place, size);
    case ParticleEffect::Look::Fire: return AddFlames(world, effect, place, size);
    case ParticleEffect::Look::Spray: return AddSpray(world, effect, place, size);
    case ParticleEffect::Look::Splash:
      return view::AddSplash(world, {place.x, place.z}, size, std::fmod(effect.Seconds(), whole) / whole);
    case ParticleEffect::Look::Bank: return AddBank(world, effect, place, size);
    case ParticleEffect::Look::Rain: return AddFalling(world, effect, place, 26, {0, 0.9f, 0}, 0.02f);
    case ParticleEffect::Look::Snow: return AddFalling(world, effect, place, 2.5f, {}, 0.07f);
    default: return;
  }
}
