// How effects look in the 3D picture.
#include <glm/gtc/constants.hpp>

#include "engine/view/stage.h"
#include "engine/world/particle_effect.h"

using glm::vec3, glm::vec4;

static float Dice(int number, int salt) {
  return glm::fract(std::sin(number * 12.9898f + salt * 78.233f) * 43758.547f);
}
static vec3 Scattered(int number) { return vec3(Dice(number, 1), Dice(number, 2), Dice(number, 3)) - 0.5f; }

static void AddPlume(view::World& world, const ParticleEffect& effect, vec3 place, float size) {
  for (const auto& [number, age] : effect.Particles(28)) {
    const vec3 drift = vec3(1.6f, 6.5f * std::sqrt(age), 0.9f) * age + Scattered(number) * (0.4f + 1.8f * age);
    const float thick = std::pow(1 - age, 1.2f) * std::min(1.f, 0.3f + age * 6);
    world.puffs.push_back({place + drift * size,
                           size * (0.6f + 1.9f * age),
                           {},
                           Dice(number, 4),
                           effect.colour * vec4(0.16f, 0.15f, 0.15f, 0.75f * thick),
                           view::Puff::Smoke});
  }
}

static void AddFlames(view::World& world, const ParticleEffect& effect, vec3 place, float size) {
  for (const auto& [number, age] : effect.Particles(14)) {
    const vec3 drift = Scattered(number) * vec3(1.5f, 0.5f, 1.5f) * (1 - age * 0.5f) + vec3(0, 1.8f * age, 0);
    const float heat = std::sin(glm::pi<float>() * std::min(1.f, 0.2f + age * 0.8f));
    world.puffs.push_back({place + drift * size,
                           size * (0.85f - 0.5f * age),
                           {},
                           Dice(number, 4),
                           effect.colour * vec4(9, 4.2f, 1.2f, 0.8f * heat),
                           view::Puff::Fire});
  }
}

static void AddSpray(view::World& world, const ParticleEffect& effect, vec3 place, float size) {
  for (const auto& [number, age] : effect.Particles(16)) {
    const vec3 way = Scattered(number) * vec3(2.4f, 0, 2.4f) + vec3(0, 4 * (1 - age), 0);
    world.puffs.push_back({place + way * age * size,
                           size * (0.4f + 0.6f * age),
                           {},
                           Dice(number, 4),
                           effect.colour * vec4(0.93f, 0.96f, 1, 0.8f * (1 - age)),
                           view::Puff::Spray});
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
    default: return;
  }
}
