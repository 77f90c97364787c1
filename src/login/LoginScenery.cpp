// The sea behind the title screen: the fleet sails into the dawn.
#include "engine/assets/templates.h"
#include "engine/world/model.h"

static void AddShip(SceneObject& scene, view::ShipClass kind, int id, glm::vec3 place, float heading, float speed) {
  SceneObject& object = scene.NewChild("Ship");
  object.position = place;
  object.SetAngles({0, heading, 0});
  ShipOnWater& afloat = object.Add<ShipOnWater>();
  afloat.ship = view::BuildShip(view::ShipById(kind, 1, id));
  afloat.speed = speed;
}

class LoginScenery : public Component {
  void Awake() override {
    AddShip(Object(), view::ShipClass::Battleship, 13013, {-172, 0, 150}, -157, 0.7f);
    AddShip(Object(), view::ShipClass::Destroyer, 12002, {190, 0, 110}, 162, 0.8f);
    AddShip(Object(), view::ShipClass::Carrier, 14016, {300, 0, 620}, 160, 0.6f);
    AddShip(Object(), view::ShipClass::Destroyer, 12002, {-420, 0, 760}, -160, 0.8f);
    Object().Add<WeatherSetting>().weather = {.sun = {0.0f, 0.022f, 1},
                                              .sunLight = {4.4f, 2.3f, 1.1f},
                                              .zenith = {0.10f, 0.20f, 0.46f},
                                              .horizon = {1.05f, 0.50f, 0.27f},
                                              .deepWater = {0.008f, 0.034f, 0.055f},
                                              .clouds = 0.50f,
                                              .haze = 0.00016f,
                                              .waves = 0.55f,
                                              .lamps = 1};
  }
};
static const ComponentWord kWord{"LoginScenery", AddPlain<LoginScenery>};
