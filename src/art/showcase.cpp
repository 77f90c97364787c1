/*
 * Puts ship models into finished scenes, each a World with its time, weather and camera. The
 * harbour and the login sea keep their models in static variables, so later calls only place them
 * again. Portraits and plans become named picture sources, whose function builds the ship and her
 * world when it is called; a plan is the portrait's scene with other light and a sketch colour.
 */
#include "art/showcase.h"

#include <algorithm>
#include <glm/gtc/matrix_transform.hpp>

#include "art/vessel.h"
#include "engine/view/land.h"

namespace view {

namespace {

struct Harbour {
  ShipModel ship, neighbour;
  Model quay, hills;
};

// Kept for the ship shown last.
const Harbour& HarbourFor(const ShipSpec& ship) {
  static Harbour harbour;
  // quay is empty until the first build, so it is tested first. The reference leads to the one
  // static harbour, whose content changes when another ship is asked for.
  if (harbour.quay && harbour.ship.spec == ship) return harbour;
  if (!harbour.hills) {
    harbour.hills = BuildIsland({6.1f, {2600, 5200}, 300});
    harbour.neighbour = BuildShip(TypicalShip(ShipClass::Destroyer));
  }
  harbour.ship = BuildShip(ship);
  // Depends on her beam, so it is built again with each new ship: a beam of 20 gives -15, which is
  // 5 beyond her side.
  harbour.quay = BuildHarbour(-ship.beam / 2 - 5);
  return harbour;
}

}

Weather EveningAtTheQuay(vec3 sun) {
  return {.sun = sun,
          .sunLight = {4.6f, 2.55f, 1.15f},
          .zenith = {0.09f, 0.19f, 0.47f},
          .horizon = {1.00f, 0.50f, 0.24f},
          .deepWater = {0.006f, 0.026f, 0.042f},
          .clouds = 0.56f,
          .haze = 0.00013f,
          .waves = 0.22f,
          .lamps = 1};
}

// The sun stands just above the horizon towards +z, which is where the camera of LoginWorld looks.
Weather DawnAtSea() {
  return {.sun = {0.0f, 0.022f, 1},
          .sunLight = {4.4f, 2.3f, 1.1f},
          .zenith = {0.10f, 0.20f, 0.46f},
          .horizon = {1.05f, 0.50f, 0.27f},
          .deepWater = {0.008f, 0.034f, 0.055f},
          .clouds = 0.50f,
          .haze = 0.00016f,
          .waves = 0.55f,
          .lamps = 1};
}

World HarbourWorld(const ShipSpec& ship, float seconds) {
  const Harbour& harbour = HarbourFor(ship);
  World world;
  world.seconds = seconds;
  world.weather = EveningAtTheQuay({0.32f, 0.16f, -0.93f});
  world.camera = {{ship.length * 0.55f, 19, ship.length * 0.80f}, {0, 14, ship.length * 0.15f}, 36};
  AddVessel(world, {&harbour.ship, {0, 0}, 0, 0});
  // Leaves 95 between her stern and the neighbour's middle, whatever her length: a ship of 200
  // puts it at z -195.
  AddVessel(world, {&harbour.neighbour, {4, -ship.length * 0.5f - 95}, 0, 0});
  world.actors.push_back({harbour.quay, mat4(1), {}, true});
  world.actors.push_back({harbour.hills, glm::translate(mat4(1), vec3(-2500, -20, -1500)), {}, false});
  return world;
}

World LoginWorld(float seconds) {
  // Built at the first call and then kept; the one escort model serves two places in the scene.
  static const ShipModel flagship = BuildShip(ShipById(ShipClass::Battleship, 1, 13013));
  static const ShipModel escort = BuildShip(ShipById(ShipClass::Destroyer, 1, 12002));
  static const ShipModel carrier = BuildShip(ShipById(ShipClass::Carrier, 1, 14016));
  World world;
  world.seconds = seconds;
  world.weather = DawnAtSea();
  world.camera = {{0, 17, -330}, {0, 46, 100}, 40};
  AddVessel(world, {&flagship, {172, 150}, 2.74f, 0.7f});
  AddVessel(world, {&escort, {-190, 110}, 3.45f, 0.8f});
  AddVessel(world, {&carrier, {-300, 620}, 3.5f, 0.6f});
  AddVessel(world, {&escort, {420, 760}, 2.8f, 0.8f});
  return world;
}

static World PortraitWorld(const ShipSpec& ship, ivec2 size) {
  // Ends with this function, so the returned world must not point to this object.
  const ShipModel model = BuildShip(ship);
  World world;
  // From 3 to 11, fixed by her number, so her picture shows the same moment whenever it is drawn.
  world.seconds = 3 + ship.number % 9;
  world.weather.sun = {0.30f, 0.42f, 0.86f};
  AddVessel(world, {&model, {0, 0}, 0, 0.8f});
  // If 200 is typical, a ship of 180 is viewed as if she had 186: the camera comes closer by less
  // than she shrinks.
  const float length = glm::mix(TypicalShip(ship.kind).length, ship.length, 0.7f);   // smaller sisters look smaller
  world.camera = {{length * 0.80f, length * 0.17f, length * 0.80f}, {0, length * 0.05f, length * 0.075f}, 26};
  if (size.x < 200)   // the middle is where ships differ most
  {
    world.camera.fieldOfView = 19;
    world.camera.target.y *= 1.35f;
  } else if (size.x > size.y)   // long ones need the width of a wide picture
    world.camera.fieldOfView *= std::max(1.f, 1.7f * float(size.y) / float(size.x));
  // Comes last because it replaces the whole camera: at 150 by 200, the narrow view set above is
  // dropped.
  if (size.y > size.x)
    world.camera = {{length * 0.36f, length * 0.23f, length * 1.08f}, {0, length * 0.045f, length * 0.19f}, 33};
  return world;
}

static World PlanWorld(const ShipSpec& ship, ivec2 size) {
  World world = PortraitWorld(ship, size);
  world.marks.clear();
  world.weather = {.sun = {0.1f, 0.9f, 0.3f},
                   .sunLight = vec3(0.05f),
                   .zenith = {0.006f, 0.025f, 0.08f},
                   .horizon = {0.02f, 0.09f, 0.22f},
                   .deepWater = {0.002f, 0.012f, 0.035f},
                   .clouds = 0.2f,
                   .waves = 0.15f};
  for (WorldActor& actor : world.actors) actor.sketch = {0.74f, 0.84f, 1};
  return world;
}
PictureId ShipPlan(const ShipSpec& ship, ivec2 size) {
  // The inner function copies ship and size, so it can run after this call has returned. The outer
  // one refers to them and has to run before that.
  return PictureNamed(Format("plan {0} {1} {2}x{3}", int(ship.kind), ship.id, size.x, size.y),
                      [&] { return PictureSource{.size = size, .world = [=] { return PlanWorld(ship, size); }}; });
}

PictureId ShipPicture(const ShipSpec& ship, ivec2 size) {
  // Ships with the same id can differ in length, tower, paint or livery, so these are part of the
  // name too.
  const std::string name = Format("ship {0} {1} {2} {3} {4} {5} {6}x{7}", int(ship.kind), ship.id, ship.length,
                                  ship.tower, ship.paint.x, int(ship.livery.pattern), size.x, size.y);
  return PictureNamed(name,
                      [&] { return PictureSource{.size = size, .world = [=] { return PortraitWorld(ship, size); }}; });
}

}
