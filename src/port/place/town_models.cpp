// Puts the town's models into the scene: "Models/NavalBuildings/arsenal_3" and the ground that they stand on.
#include "port/place/town_models.h"

#include <cmath>
#include <map>

#include <glm/gtc/constants.hpp>

#include "art/ships.h"
#include "art/town.h"
#include "core/game_manager.h"
#include "core/scenes/layers.h"
#include "core/text/calendar.h"
#include "data/global/port/port_buildings.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "engine/assets/templates.h"
#include "engine/scene/clock.h"
#include "engine/sim/collider.h"
#include "engine/world/model.h"
#include "tables/StdWarship.h"

constexpr float kUnitsPerMetre = 0.36f;
constexpr float kSeaLevel = -1000;   // far below the lobby's harbour

float TownHeading(int buildingId) {
  constexpr float kToTheSea = -90;
  const int building = buildingId - NavalPortHelper::YI_SHI_TING;
  if (building < 0 || building >= view::kPortBuildings) return kToTheSea;
  return 90 - glm::degrees(view::SiteOf(view::PortBuilding(building)).heading);
}

static ModelRenderer& AddMesh(SceneObject& parent, const char* name, const view::Model& model) {
  SceneObject& object = parent.NewChild(name);
  object.layer = LAYER_PLAYER;
  object.scale = glm::vec3(kUnitsPerMetre);
  ModelRenderer& renderer = object.Add<ModelRenderer>();
  renderer.model = model;
  return renderer;
}

namespace {
// A building by the name of its object; a finger can hit it.
class TownModel : public Component {
  void Awake() override {
    static std::map<std::string, view::Model> models;
    view::Model& model = models[Object().name];
    if (!model) model = view::BuildTownModel(Object().name);
    if (!model) return LogWarn(Assets, "the port has no model {0}", Object().name);
    AddMesh(Object(), "Mesh", model);
    if (Object().name == "scaffold") return;   // a touch goes through it
    constexpr float kRoofs = 25;               // metres: spires and flags don't stand before what lies behind them
    const glm::vec3 low = model->low * kUnitsPerMetre, high = model->high * kUnitsPerMetre;
    Object().Add<Collider>().Fit({-high.x, low.y, low.z}, {-low.x, std::min(high.y, kRoofs * kUnitsPerMetre), high.z});
  }
};

// Ground, hills, light, and the ships that come and go.
class PortScenery : public Component {
  void Awake() override {
    Object().position.y = kSeaLevel;
    SceneObject& town = Object().NewChild("Town");
    town.SetAngles({0, 90, 0});   // the bay opens towards those who arrive
    static const view::Model ground = view::BuildTownGround(), hills = view::BuildTownHills();
    AddMesh(town, "Ground", ground);
    AddMesh(town, "Hills", hills).castsShadows = false;
    mWeather = &Object().Add<WeatherSetting>();
    mWeather->metres = 1 / kUnitsPerMetre;
    mWeather->seaLevel = kSeaLevel;
    mShips.push_back(AddShip("Flagship", view::ShipById(view::ShipClass::Battleship, 1, 13013)));
    for (const char* name : {"Escort", "Patrol"})
      mShips.push_back(AddShip(name, view::ShipById(view::ShipClass::Destroyer, 1, 12002)));
    SetLight();
    Sail();
  }
  void OnEnable() override {
    if (mWeather) SetLight();
  }
  void Update() override { Sail(); }

  void SetLight();
  Weak<SceneObject> AddShip(const char* name, const view::ShipSpec& spec);
  void Sail();
  Weak<WeatherSetting> mWeather;
  List<Weak<SceneObject>> mShips;
};
}   // namespace
static const ComponentWord kModel{"TownModel", AddPlain<TownModel>}, kScenery{"PortScenery", AddPlain<PortScenery>};

void PortScenery::SetLight() {
  view::Weather& light = mWeather->weather;
  light = {};
  light.waves = 0.42f;
  if (GameUtil::IsNight()) {
    light.sun = {0.55f, 0.50f, 0.40f};
    light.sunLight = {0.34f, 0.46f, 0.80f};
    light.zenith = {0.012f, 0.026f, 0.075f};
    light.horizon = {0.05f, 0.09f, 0.19f};
    light.deepWater = {0.004f, 0.022f, 0.045f};
    light.lamps = 1;
    return;
  }
  light.sun = {0.45f, 0.62f, 0.55f};
  light.sunLight = {2.9f, 2.6f, 2.2f};
  light.deepWater = {0.010f, 0.075f, 0.105f};
}

// Ships are as small as the houses.
Weak<SceneObject> PortScenery::AddShip(const char* name, const view::ShipSpec& spec) {
  constexpr float kSmaller = 0.36f;
  const view::ShipModel ship = view::BuildShip(spec);
  ModelRenderer& renderer = AddMesh(Object(), name, nullptr);
  renderer.Show(ship);
  renderer.Object().scale *= kSmaller;
  Wake& wake = renderer.Object().Add<Wake>();
  wake.length = spec.length * kUnitsPerMetre * kSmaller;
  wake.width = spec.beam * kUnitsPerMetre * kSmaller;
  return &renderer.Object();
}

// One lies at anchor at the bay's end; the others go round before her, slowly, one after the other.
void PortScenery::Sail() {
  constexpr float kRound = 150;   // seconds
  constexpr glm::vec2 kMiddle{-19, 0}, kReach{18, 15};
  mShips[0]->position = {9, 0, 0};
  mShips[0]->SetAngles({0, -20, 0});
  for (std::size_t i = 1; i < mShips.size(); ++i) {
    const float angle = (float(gClock.scaledSeconds) / kRound + float(i) * 0.5f) * glm::two_pi<float>();
    mShips[i]->position = {kMiddle.x + kReach.x * std::sin(angle), 0, kMiddle.y + kReach.y * std::cos(angle)};
    mShips[i]->SetAngles({0, glm::degrees(std::atan2(kReach.x * std::cos(angle), -kReach.y * std::sin(angle))), 0});
    mShips[i]->Get<Wake>()->speed = 0.45f;
  }
}
