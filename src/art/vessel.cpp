/*
 * Sets ships on the water. Pose makes the matrix that lifts and rocks the hull, Turrets turns the
 * mounts towards the aim, and Muzzle joins both to find a barrel's end. AddVessel hands mesh, pose
 * and turrets to the world, with a wake only under way. Muzzle needs the same seconds as the drawn
 * pose, or its point leaves the barrel.
 */
#include "art/vessel.h"

#include <cmath>
#include <glm/gtc/constants.hpp>
#include <glm/gtc/matrix_transform.hpp>

namespace view {

mat4 Vessel::Pose(float seconds) const {
  // Short ships rock more: length 60 gives 1, length 30 gives 2. The length must not be zero.
  const float swell = 60 / model->spec.length;
  mat4 pose = glm::translate(mat4(1), vec3(place.x, 0.3f * sinf(seconds * 0.7f + place.x), place.y));
  pose = glm::rotate(pose, heading, vec3(0, 1, 0));
  pose = glm::rotate(pose, 0.022f * swell * sinf(seconds * 0.8f + place.y) * (0.3f + speed), vec3(1, 0, 0));
  return glm::rotate(pose, 0.03f * swell * sinf(seconds * 0.6f + place.x) * (0.3f + speed), vec3(0, 0, 1));
}

std::vector<vec4> Vessel::Turrets() const {
  std::vector<vec4> turrets;
  for (const Mount& mount : model->mounts) {
    float yaw = mount.rest;
    if (aim != vec2(0)) {
      const vec2 to = aim - place;
      yaw = atan2f(to.x, to.y) - heading;
      // Takes the short way round, within pi either side: 3.5 off rest becomes about -2.78, and
      // the clamp stops it at -2.3.
      const float off = std::remainder(yaw - mount.rest, glm::two_pi<float>());
      yaw = mount.rest + glm::clamp(off, -2.3f, 2.3f);   // the ship's own towers are in the way
    }
    turrets.push_back(vec4(mount.pivot, yaw));
  }
  return turrets;
}

vec3 Vessel::Muzzle(int turret, int barrel, float seconds, vec3* direction) const {
  const vec4 mount = Turrets()[turret];
  // Spreads the barrels evenly about the middle: three lie at -1, 0 and 1 times 1.6 guns.
  const float gun = model->spec.gun, x = (barrel - (model->spec.barrels - 1) / 2.f) * gun * 1.6f;
  const mat4 turn = Pose(seconds) * glm::rotate(glm::translate(mat4(1), vec3(mount)), mount.w, vec3(0, 1, 0));
  *direction = glm::normalize(vec3(turn * vec4(0, 0.08f, 1, 0)));
  return turn * vec4(x, gun * 2.6f, model->mounts[turret].reach, 1);
}

void AddVessel(World& world, const Vessel& vessel) {
  const ShipSpec& spec = vessel.model->spec;
  world.actors.push_back({vessel.model->mesh, vessel.Pose(world.seconds), vessel.Turrets()});
  if (vessel.speed > 0)
    world.marks.push_back({vessel.place, vessel.heading, WaterMark::Ship, spec.beam / 2, spec.length, vessel.speed, 0});
}

}

void ShipOnWater::AddTo(view::World& world, glm::vec3 place, float heading) const {
  if (ship.mesh) view::AddVessel(world, {&ship, {place.x, place.z}, heading, speed});
}
