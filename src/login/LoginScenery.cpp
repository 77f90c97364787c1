// The sea behind the title screen: the fleet sails into the dawn.
#include "art/showcase.h"
#include "art/vessel.h"
#include "engine/assets/templates.h"

// The heading is in degrees about the vertical axis. The ship's model is built from its class and
// id, and ShipOnWater gets it together with the speed.
static void AddShip(SceneObject& scene, view::ShipClass kind, int id, glm::vec3 place, float heading, float speed) {
  SceneObject& object = scene.NewChild("Ship");
  object.position = place;
  object.SetAngles({0, heading, 0});
  ShipOnWater& afloat = object.Add<ShipOnWater>();
  afloat.ship = view::BuildShip(view::ShipById(kind, 1, id));
  afloat.speed = speed;
}

namespace {
class LoginScenery : public Component {
  // Two ships stand near, at depths of 110 and 150, and two far behind, at 620 and 760. The
  // weather goes on this same object, beside its ships.
  void Awake() override {
    AddShip(Object(), view::ShipClass::Battleship, 13013, {-172, 0, 150}, -157, 0.7f);
    AddShip(Object(), view::ShipClass::Destroyer, 12002, {190, 0, 110}, 162, 0.8f);
    AddShip(Object(), view::ShipClass::Carrier, 14016, {300, 0, 620}, 160, 0.6f);
    AddShip(Object(), view::ShipClass::Destroyer, 12002, {-420, 0, 760}, -160, 0.8f);
    Object().Add<WeatherSetting>().weather = view::DawnAtSea();
  }
};
}   // namespace
static const ComponentWord kWord{"LoginScenery", AddPlain<LoginScenery>};
