// Words for scenes:
//   harbour, islands     what lies behind the ship; in a harbour she lies still
//   bow, side, high      from where one looks; otherwise from ahead and near the water
//   fleet                two ships follow
//   salvo, splashes      she fires; she is fired at
//   podium               for a thing to stand on
//   bust                 of somebody: it goes on below the picture
#include "art/poster_scene.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/matrix_transform.hpp>
#include <sstream>

#include "art/poster_kit.h"
#include "art/vessel.h"
#include "engine/view/land.h"
#include "engine/view/stage.h"

namespace view {

// A scene word missing here would be taken for a layer or for the thing on show, and Shows would
// not find it.
static constexpr std::string_view kWords[] = {"harbour", "islands", "bow",      "side",   "high",
                                              "fleet",   "salvo",   "splashes", "podium", "bust"};
// The place in this list is the number of the metal, so its order matters; 0 is also what a plan
// has when no metal is named.
static constexpr std::string_view kMetals[] = {"gold", "ice", "rose", "jade", "fire"};

// The place of a word in a list, or -1.
template <std::size_t N>
static int IndexOf(const std::string_view (&words)[N], std::string_view word) {
  const auto found = std::find(std::begin(words), std::end(words), word);
  return found == std::end(words) ? -1 : int(found - std::begin(words));
}

// The name has to be in `kPosters`, or the lookup throws. Words are tested in a fixed order and
// what fits nowhere becomes the thing; of several skies, metals or things the last one stays.
// "13013 harbour jade" gives ship 13013, the scene word harbour and metal 3.
PosterPlan PlanOf(const std::string& name) {
  PosterPlan plan;
  std::istringstream recipe(kPosters.at(name));
  for (std::string word; recipe >> word;) {
    if (std::isdigit(static_cast<unsigned char>(word[0])))
      plan.ships.push_back(std::stoi(word));
    else if (const int metal = IndexOf(kMetals, word); metal >= 0)
      plan.metal = metal;
    else if (kPosterSkies.contains(word))
      plan.sky = word;
    else if (IndexOf(kWords, word) >= 0)
      plan.scene.push_back(word);
    else if (kPosterLayers.contains(word))
      plan.layers.push_back(word);
    else
      plan.thing = word;
  }
  return plan;
}

bool PosterPlan::Shows(std::string_view word) const {
  return std::find(scene.begin(), scene.end(), word) != scene.end();
}

// The first line of a layer tells whether it lies behind or before, so a ground is looked for in
// the second.
bool PosterPlan::IsFlat() const {
  return ships.empty() && std::any_of(layers.begin(), layers.end(), [](const std::string& layer) {
           const auto& lines = kPosterLayers.at(layer);
           return lines.size() > 1 && std::string_view(lines[1]).starts_with("ground");
         });
}

ShipSpec ShipNumbered(int id) {
  static constexpr ShipClass kinds[] = {ShipClass::Cruiser, ShipClass::Destroyer, ShipClass::Battleship,
                                        ShipClass::Carrier, ShipClass::Submarine};
  // The thousands choose the class, clamped so that odd ids still give one: 13013 gives 13 - 11 =
  // 2, a battleship, and 13013 % 6 + 1 = 6.
  return ShipById(kinds[std::clamp(id / 1000 - 11, 0, 4)], id % 6 + 1, id);
}

bool IsTitleAbove(vec2 size) { return size.x < size.y * 1.45f; }

vec2 PosterFocus(vec2 size) { return IsTitleAbove(size) ? vec2(0.5f, 0.6f) : vec2(0.7f, 0.54f); }

// Looks at a ship that heads along z, so that she fills her part of the picture and the rest stays free for texts.
WorldCamera PosterCamera(const PosterPlan& plan, const ShipSpec& ship, vec2 size) {
  // `flat` goes from 0 for tall posters to 1 for wide ones and blends the angles and the field of
  // view between them.
  const float wide = size.x / size.y, length = ship.length, flat = glm::smoothstep(0.6f, 1.6f, wide);
  const float turn = glm::radians(plan.Shows("bow") ? 26.f : plan.Shows("side") ? 74.f : glm::mix(22.f, 42.f, flat));
  const float rise = glm::radians(plan.Shows("high") ? 17.f : glm::mix(6.f, 3.2f, flat));
  // Half the width and half the height of the view at a distance of 1; the camera's own field of
  // view is the vertical one.
  const float across = std::tan(glm::radians(glm::mix(17.f, 28.f, flat))), up = across / wide;
  const vec3 from(std::sin(turn) * std::cos(rise), std::sin(rise), std::cos(turn) * std::cos(rise));
  const vec3 right = glm::normalize(glm::cross(-from, vec3(0, 1, 0))), above = glm::cross(right, -from);
  // The top of the bow, the stern at the waterline and a point above the tower stand for the whole
  // ship.
  const vec3 corners[] = {
      {0, ship.freeboard, length / 2}, {0, 0, -length / 2}, {0, ship.freeboard + ship.tower * 1.25f, 0}};
  const vec2 part = IsTitleAbove(size) ? vec2(0.90f, 0.44f) : vec2(0.66f, 0.76f);
  WorldCamera camera{{}, {}, glm::degrees(2 * std::atan(up))};
  float aside = 0, tilt = 0;
  float distance = length * 1.4f;
  for (int i = 0; i < 16; ++i) {   // nearer and aside until she fits; the horizon stays low
    camera.eye = from * distance + right * aside;
    camera.target = camera.eye - from + above * tilt;
    vec2 low(9), high(-9);
    for (const vec3& corner : corners) {
      const vec4 seen = camera.Projection(wide) * vec4(corner, 1);
      // From clip space to parts of the picture, with y downwards. The lower bound of `w` keeps
      // points beside or behind the eye from flipping or blowing up.
      const vec2 at = vec2(seen.x, -seen.y) / std::max(seen.w, 1.f) / 2.f + 0.5f;
      low = glm::min(low, at);
      high = glm::max(high, at);
    }
    const vec2 filled = (high - low) / part, off = (low + high) / 2.f - PosterFocus(size);
    // Moves by half of the error, since the view is twice `across` wide. With the power of 0.4 on
    // the distance below, this lets place and size settle together instead of swinging.
    aside += off.x * across * distance;
    tilt -= off.y * up;
    distance *= std::pow(std::clamp(std::max(filled.x, filled.y), 0.5f, 2.f), 0.4f);
    // Seen from 26 degrees off the bow, the least distance is 0.45 + 0.27 = 0.72 of her length.
    distance = std::max(distance, length * (0.5f * std::cos(turn) + 0.27f));   // or the bow would lie behind one
  }
  return camera;
}

static vec3 Bearing(const WorldCamera& camera, float side, float height) {
  const vec3 ahead = camera.target - camera.eye;
  // `side` is subtracted because the right lies towards -x when one looks along +z.
  const float turn = std::atan2(ahead.x, ahead.z) - glm::radians(side), up = glm::radians(height);
  return {std::sin(turn) * std::cos(up), std::sin(up), std::cos(turn) * std::cos(up)};
}

static void AddLand(World& world, const PosterPlan& plan, const ShipSpec& ship) {
  // Built on the first call and shared by later posters, as their shape doesn't depend on the
  // plan.
  static const Model quay = BuildHarbour(-40), hills = BuildIsland({6.1f, {2600, 5200}, 300}),
                     island = BuildIsland({3.3f, {900, 620}, 130});
  const auto put = [&](const Model& model, vec3 place, float turn) {
    world.actors.push_back({model, glm::rotate(glm::translate(mat4(1), place), turn, vec3(0, 1, 0)), {}, false});
  };
  if (plan.Shows("harbour")) {
    put(quay, {-ship.beam / 2 - 60, 0, -60}, 0);
    put(hills, {-2700, -20, -1500}, 0);
  }
  // The same model stands in three places; its z, taken as radians, turns each copy differently.
  if (plan.Shows("islands"))
    for (const vec3 place : {vec3(-1500, -6, -400), vec3(-2300, -8, -2100), vec3(-600, -6, -2600)})
      put(island, place, place.z);
}

World PosterWorld(const PosterPlan& plan, ivec2 size, const ShipSpec& hero) {
  World world;
  const PosterSky& sky = kPosterSkies.at(plan.sky);
  world.weather = sky.weather;
  // From 4 to 12 seconds by the ship's number, so ships are caught at different moments, but one
  // ship at the same one each time.
  world.seconds = 4 + float(hero.number % 9);
  world.camera = PosterCamera(plan, hero, size);
  // The sun is placed against the view, so the camera has to be set before.
  world.weather.sun = Bearing(world.camera, sky.side, sky.height);
  AddLand(world, plan, hero);
  if (plan.ships.empty()) return world;
  const ShipModel model = BuildShip(hero);
  const float speed = plan.Shows("harbour") ? 0 : 0.9f, length = hero.length;
  const vec2 enemy(-length * 0.5f, length * 3);
  const Vessel vessel{&model, {0, 0}, 0, speed, plan.Shows("salvo") ? enemy : vec2(0)};
  AddVessel(world, vessel);
  // Counts to 3 at least, so two ships follow even when the recipe names one, which is then
  // repeated.
  if (plan.Shows("fleet"))
    for (std::size_t i = 1; i < std::max<std::size_t>(plan.ships.size(), 3); ++i) {
      const ShipModel next = BuildShip(ShipNumbered(plan.ships[i % plan.ships.size()]));
      AddVessel(world, {&next, vec2(-0.9f, -1.5f) * length * float(i), 0, speed});
    }
  if (plan.Shows("salvo"))
    for (int turret = 0; turret < hero.turretsFore; ++turret)
      for (int barrel = 0; barrel < hero.barrels; ++barrel) {
        vec3 direction;
        // Uses the same seconds as the world, so flashes sit where the barrels are at that moment.
        const vec3 muzzle = vessel.Muzzle(turret, barrel, world.seconds, &direction);
        AddMuzzleBlast(world, muzzle, direction, 7 * hero.gun);
        AddFire(world, muzzle + direction * 6.f * hero.gun, 1.6f * hero.gun);
      }
  if (plan.Shows("splashes"))
    for (const vec2 place : {vec2(-0.30f, 0.30f), vec2(-0.55f, -0.2f), vec2(0.1f, -0.75f), vec2(-0.35f, 0.8f)})
      AddSplash(world, place * length, length * 0.26f, 0.5f);
  // A ship that lies still in a harbour makes no smoke.
  if (speed > 0)
    for (const vec3 funnel : model.funnels)
      AddSmoke(world, funnel, vec3(-0.1f, 0.06f, -0.45f) * length, 3.5f, 12, {0.2f, 0.21f, 0.24f, 0.45f});
  return world;
}

}
