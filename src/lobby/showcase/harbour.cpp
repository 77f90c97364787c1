// What stands round the ship in the lobby's scene: quay, hills, a neighbour, and the evening.
#include "lobby/showcase/harbour.h"

#include <cmath>

#include "art/showcase.h"
#include "battle/ships/ship_model.h"
#include "core/stages/depot_stage.h"
#include "engine/assets/templates.h"
#include "engine/scene/scene_tree.h"
#include "engine/view/land.h"
#include "engine/world/model.h"
#include "lobby/showcase/CastingShip.h"
#include "lobby/showcase/DepotShipController.h"
#include "lobby/showcase/showcase.h"

constexpr float kGap = 0.5f;           // between ship and quay
constexpr float kSeaLevel = 0.0875f;   // the middle of a showcase ship's way up and down

static SceneObject& AddModel(SceneObject& parent, const char* name, const view::Model& model, glm::vec3 metres,
                             float heading) {
  SceneObject& object = parent.NewChild(name);
  object.position = metres / kMetresPerUnit;
  object.scale = glm::vec3(1 / kMetresPerUnit);
  object.SetAngles({0, heading, 0});
  object.Add<ModelRenderer>().model = model;
  return object;
}

namespace {
// The quay runs along its own z; the ship lies with her port side to it.
class HarbourScenery : public Component {
  void Awake() override {
    Object().position.y = kSeaLevel;
    SceneObject& quay = Object().NewChild("Quay");
    constexpr float kFarEnd = -190;
    AddModel(quay, "Land", view::BuildQuay(0), {0, 0, kFarEnd}, 180);
    for (const glm::vec3 foot : view::kCranes)
      AddModel(quay, "Crane", view::BuildCrane(foot), {foot.x, foot.y, kFarEnd - foot.z}, 180);
    const view::ShipModel neighbour = view::BuildShip(view::TypicalShip(view::ShipClass::Destroyer));
    AddModel(quay, "Neighbour", neighbour.mesh, {11, 0, -220}, 0).Get<ModelRenderer>()->Show(neighbour);
    AddModel(Object(), "Hills", view::BuildIsland({6.1f, {2600, 5200}, 300}), {-1875, -20, -2232}, -19)
        .Get<ModelRenderer>()
        ->castsShadows = false;
    WeatherSetting& evening = Object().Add<WeatherSetting>();
    evening.metres = kMetresPerUnit;
    evening.seaLevel = kSeaLevel;
    evening.weather = view::EveningAtTheQuay({-0.605f, 0.16f, -0.775f});
  }
  // Until a screen asks for another ship, the chosen one lies here.
  void Update() override {
    if (DepotStage::DepotReady && !DepotShipController::GetDepotShipController()) ShowSelectedShip();
  }
  void OnDestroy() override {   // all ships in sight end with it
    DepotShipController::DestoryDepotShipController();
    CastingShip::sCurrent = nullptr;
  }
};
}   // namespace
static const ComponentWord kWord{"HarbourScenery", AddPlain<HarbourScenery>};

float LookOverSheds(glm::vec3 eye) {
  constexpr float kBegin = 1.8f, kSheds = 3.4f, kQuayEnds = 40, kOverRoofs = 26;   // units from the edge; degrees
  const Weak<SceneObject> quay = Scene().Find("Quay");
  if (!quay) return 0;
  const glm::vec3 place = glm::inverse(quay->rotation) * (eye - quay->WorldPosition());
  return std::abs(place.z) < kQuayEnds ? kOverRoofs * glm::smoothstep(kBegin, kSheds, -place.x) : 0;
}

// Seen from above. What stands beyond the part hides nothing.
static bool IsInTheWay(glm::vec3 place, glm::vec3 eye, glm::vec3 part) {
  constexpr float kWidth = 2.6f;   // that a crane takes of the view to either side, in units
  const glm::vec3 level{1, 0, 1}, way = (part - eye) * level, there = (place - eye) * level;
  const float along = glm::dot(there, way) / std::max(glm::dot(way, way), 0.001f);
  return along < 1 && glm::distance(there, way * std::max(along, 0.f)) < kWidth;
}
void ClearViewOf(Weak<SceneObject> part, glm::vec3 eye) {
  const Weak<SceneObject> quay = Scene().Find("Quay");
  if (!quay) return;
  for (const auto& crane : quay->Children())
    if (crane->name == "Crane")
      crane->SetActive(!part || !IsInTheWay(crane->WorldPosition(), eye, part->WorldPosition()));
}

// Its cranes stand clear of her bow, however long she is.
void MoveQuayBeside(float heading, glm::vec2 size) {
  constexpr float kLongest = 25;
  const Weak<SceneObject> quay = Scene().Find("Quay");
  if (!quay) return;
  quay->SetAngles({0, heading, 0});
  quay->position = quay->rotation * glm::vec3(-size.x / 2 - kGap, 0, (size.y - kLongest) / 2);
}
