// Hands the scene's models, weather and camera to the renderer.
#include "engine/world/model.h"

#include <cmath>

#include <glm/gtc/matrix_transform.hpp>

#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "engine/world/camera.h"
#include "engine/world/light_line.h"
#include "engine/world/light_ring.h"
#include "engine/world/particle_effect.h"
#include "engine/world/trail.h"

// Leaves `turrets` as it is; a mount without an entry there stays at its rest angle.
void ModelRenderer::Show(const view::Machine& machine) {
  model = machine.mesh;
  mounts.assign(machine.mounts.begin(), machine.mounts.end());
  radars = machine.radars;
}

// In the scene x runs to the right of a camera that looks along z; the renderer has it to the left.
static glm::vec3 Mirrored(glm::vec3 place) { return {-place.x, place.y, place.z}; }
// Mirroring on both sides turns the model's own x as well. A single mirror would flip the
// handedness and turn its faces inside out.
static glm::mat4 Mirrored(const glm::mat4& pose) {
  const glm::mat4 mirror = glm::scale(glm::mat4(1), {-1, 1, 1});
  return mirror * pose * mirror;
}

void ModelRenderer::Scorch(glm::vec3 place, float width) {
  constexpr std::size_t kMost = 4;
  // The fifth mark pushes out the oldest.
  if (mScorches.size() == kMost) mScorches.erase(mScorches.begin());
  // Kept in the object's own space, so that the mark moves along with it.
  mScorches.push_back({Mirrored(glm::inverse(Object().WorldMatrix()) * glm::vec4(place, 1)), width});
}

static float Number(const Material& material, const char* name, float usual) {
  const float* value = material.numbers.TryGet(name);
  return value ? *value : usual;
}

// Reads the shared material and never asks for an own copy, so drawing doesn't split materials
// that renderers share.
static view::WorldActor ActorOf(const ModelRenderer& renderer, const glm::mat4& toMetres) {
  glm::mat4 pose = toMetres * Mirrored(renderer.Object().WorldMatrix());
  // Applied after the pose, thus about the model's own axes. Only the picture leans: the object
  // and what hangs on it stay upright.
  if (renderer.lean.x != 0) pose = glm::rotate(pose, glm::radians(renderer.lean.x), {1, 0, 0});
  if (renderer.lean.y != 0) pose = glm::rotate(pose, glm::radians(renderer.lean.y), {0, 0, 1});
  view::WorldActor actor{renderer.model, pose, {}, renderer.castsShadows};
  const Material& material = *renderer.material.Shared();
  actor.isGlass = material.shader == ModelRenderer::kGlass;
  // Without any numbers the actor keeps its own defaults. As soon as one is set, the others count
  // as their usual values.
  if (material.numbers.Count()) {
    actor.wear = {Number(material, "_DamageAlpha", 0), Number(material, "_Darkness", 1)};
    actor.shown = Number(material, "_Alpha", 1);
    // "_Metallic" and "_Outline" have no effect unless "_Glossiness" is set.
    if (const float* smooth = material.numbers.TryGet("_Glossiness"))
      actor.finish = {*smooth, Number(material, "_Metallic", 0), Number(material, "_Outline", 0)};
  }
  if (const glm::vec4* line = material.colours.TryGet("_LineColor")) actor.sketch = *line;
  actor.radars = renderer.radars;
  actor.scorches.assign(renderer.Scorches().begin(), renderer.Scorches().end());
  for (std::size_t i = 0; i < renderer.mounts.size(); ++i) {
    const view::Mount& mount = renderer.mounts[i];
    // `turrets` may be shorter than `mounts`, which also holds the radars, and an entry may be
    // empty. The angle changes its sign because x is mirrored: 30 degrees become -0.52 radians.
    const bool turns = i < renderer.turrets.size() && renderer.turrets[i];
    actor.mounts.push_back({mount.pivot, turns ? -glm::radians(renderer.turrets[i]->Angles().y) : mount.rest});
  }
  return actor;
}

static void AddPart(view::World& world, const WorldPart& part, const glm::mat4& toMetres) {
  const glm::vec3 place = toMetres * glm::vec4(Mirrored(part.Object().WorldPosition()), 1);
  const glm::vec3 ahead = Mirrored(glm::mat3(part.Object().WorldMatrix()) * glm::vec3(0, 0, 1));
  // The heading is 0 along z. An object that faces the scene's x axis gets minus a quarter turn,
  // since x is mirrored. Scaling evenly to metres wouldn't change it.
  part.AddTo(world, place, std::atan2(ahead.x, ahead.z));
}

static void AddWake(view::World& world, const Wake& wake, const glm::mat4& toMetres) {
  // toMetres scales all axes alike, so the length of one column is the number of metres in a unit.
  const float metres = glm::length(toMetres[0]);
  const glm::vec3 place = toMetres * glm::vec4(Mirrored(wake.Object().WorldPosition()), 1);
  const glm::vec3 ahead = glm::normalize(Mirrored(glm::mat3(wake.Object().WorldMatrix()) * glm::vec3(0, 0, 1)));
  world.marks.push_back({{place.x, place.z},
                         std::atan2(ahead.x, ahead.z),
                         view::WaterMark::Ship,
                         wake.width * metres / 2,
                         wake.length * metres,
                         wake.speed,
                         0});
  constexpr float kSeen = 700, kSlow = 0.4f;   // metres; part of her speed
  // Needs world.camera, which CollectWorld sets before it adds wakes. A hull of 20 metres has its
  // bow wave 9.6 metres ahead of its object, which is taken to be amidships.
  if (wake.speed > kSlow && glm::distance(place, world.camera.eye) < kSeen)
    AddBowWave(world, place + ahead * wake.length * metres * 0.48f, ahead, wake.width * metres, wake.speed);
}

static void AddTrail(view::World& world, const Trail& trail, const glm::mat4& toMetres) {
  const float width = trail.width * glm::length(toMetres[1]);
  for (const Trail::Point& point : trail.Points()) {
    const float age = std::min(1.f, float(gClock.scaledSeconds - point.made) / trail.time);
    // A puff grows from half the width to one and a half times while it fades out. The value from
    // point.made stays the same in each frame, so a puff doesn't change its look as it ages.
    world.puffs.push_back({toMetres * glm::vec4(Mirrored(point.place), 1),
                           width * (0.5f + age),
                           {},
                           glm::fract(float(point.made) * 7),
                           trail.colour * glm::vec4(1, 1, 1, 1 - age),
                           view::Puff::Smoke});
  }
}

static void AddRing(view::World& world, const LightRing& shown, const glm::mat4& toMetres) {
  const glm::mat4 shape = shown.Object().WorldMatrix();
  // The changes below are for this picture only, so they go into a copy.
  LightRing ring = shown;
  if (ring.scales) {
    const glm::vec3 ahead = Mirrored(shape[2]);
    // An object scaled by 3 in x and 6 in z makes a radius of 40 into 120, with a length of 2.
    ring.radius *= glm::length(shape[0]);
    ring.length = glm::length(shape[2]) / glm::length(shape[0]);
    ring.heading = glm::degrees(std::atan2(ahead.x, ahead.z));
  }
  const glm::vec3 place = toMetres * glm::vec4(Mirrored(glm::vec3(shape[3])), 1);
  AddLightRing(world, ring, place, ring.radius * glm::length(toMetres[0]));
}

// The strongest light that reaches each of them. Land is too large for one.
static void LightUp(view::World& world) {
  for (view::WorldActor& actor : world.actors) {
    if (!actor.shadows || world.lights.empty()) continue;
    // Each light is brought into the actor's own space, where the model's bounds are a plain box.
    const glm::mat4 inverse = glm::inverse(actor.pose);
    float strongest = 0;
    for (const view::Light& light : world.lights) {
      const glm::vec3 place = inverse * glm::vec4(light.place, 1);
      const float away = glm::distance(place, glm::clamp(place, actor.model->low, actor.model->high)) / light.reach;
      // Strength falls evenly to 0 at the light's reach: red 2, reach 100 and a quarter of that
      // away give 150. Beyond it the value is negative and can't beat the 0 at the start. Of equal
      // lights the first one stays.
      if (const float strength = light.tone.r * light.reach * (1 - away); strength > strongest) {
        strongest = strength;
        actor.light = light;
      }
    }
  }
}

// Without a running main camera `world` is left untouched.
bool CollectWorld(view::World& world) {
  const Weak<Camera> camera = Camera::Main();
  if (!camera || !camera->IsRunning()) return false;
  CollectWorld(world, *camera);
  return true;
}

void CollectWorld(view::World& world, const Camera& camera) {
  // Without a WeatherSetting a unit is a metre and the sea lies at 0. If there are several, the
  // last one counts.
  glm::mat4 toMetres(1);
  for (auto& setting : Scene().Top().GetBelow<WeatherSetting>()) {
    world.weather = setting->weather;
    // The shift comes first, in units of the scene, then the scale: with seaLevel 2 and 10 metres
    // a unit, a height of 5 becomes 30.
    toMetres = glm::translate(glm::scale(glm::mat4(1), glm::vec3(setting->metres)), {0, -setting->seaLevel, 0});
  }
  const auto place = [&](glm::vec3 point) { return glm::vec3(toMetres * glm::vec4(Mirrored(point), 1)); };
  // The second place is what the camera looks at: the middle of its view, 100 units ahead. All
  // this must be set before lights and wakes are added, as they measure their distance from the
  // eye.
  world.camera = {place(camera.Object().WorldPosition()), place(camera.ViewportToWorld({0.5f, 0.5f, 100})),
                  camera.fieldOfView};
  world.seconds = float(gClock.scaledSeconds);
  // A chart from an earlier call would otherwise stay after its sheet is gone.
  world.chart = nullptr;
  for (auto& sheet : Scene().Top().GetBelow<ChartSheet>()) {
    world.chart = sheet->chart;
    // The chart lies in the scene's x and y, so the camera's z doesn't matter here; half its
    // height says how much is seen.
    world.chartSight = {glm::vec2(camera.Object().WorldPosition()), camera.orthographicSize};
  }
  // What follows only appends, so a world that is used again must be emptied first.
  world.actors.clear();
  world.marks.clear();
  world.puffs.clear();
  world.lights.clear();
  // These parts are added whatever the camera's cullingMask says; the other kinds below go through
  // isSeen.
  for (auto& part : Scene().Top().GetBelow<WorldPart>())
    if (part->IsRunning()) AddPart(world, *part, toMetres);
  const auto isSeen = [&](const Component& component) {
    // The mask with 31 keeps the shift within the 32 bits.
    return component.IsRunning() && (camera.cullingMask >> (component.Object().layer & 31) & 1);
  };
  for (auto& wake : Scene().Top().GetBelow<Wake>())
    if (isSeen(*wake) && wake->speed > 0) AddWake(world, *wake, toMetres);
  for (auto& renderer : Scene().Top().GetBelow<ModelRenderer>())
    if (isSeen(*renderer) && renderer->model) world.actors.push_back(ActorOf(*renderer, toMetres));
  // The size follows the object's scale along y. Directions and velocities leave out the shift to
  // sea level, which is only for places.
  for (auto& effect : Scene().Top().GetBelow<ParticleEffect>())
    if (isSeen(*effect))
      AddEffect(world, *effect, place(effect->Object().WorldPosition()),
                effect->size * glm::length(toMetres * effect->Object().WorldMatrix()[1]),
                glm::normalize(Mirrored(effect->Object().WorldMatrix()[2])),
                glm::mat3(toMetres) * Mirrored(effect->Velocity()));
  for (auto& ring : Scene().Top().GetBelow<LightRing>())
    if (isSeen(*ring)) AddRing(world, *ring, toMetres);
  // Both ends are places in the scene, so moving the line's object doesn't move its lights.
  for (auto& line : Scene().Top().GetBelow<LightLine>())
    if (isSeen(*line)) AddLightLine(world, *line, place(line->from), place(line->to), glm::length(toMetres[0]));
  for (auto& trail : Scene().Top().GetBelow<Trail>())
    if (isSeen(*trail)) AddTrail(world, *trail, toMetres);
  // Comes last, since it compares all actors with all lights.
  LightUp(world);
}
