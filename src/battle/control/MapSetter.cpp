// Keeps units inside the map. Templates of battle scenes say MapSetter(size=450) and Island(seed=3 size=900,500
// height=120), with lengths in metres.
#include "battle/control/MapSetter.h"

#include <cmath>

#include "battle/control/CameraCollider.h"
#include "battle/ships/ship_model.h"
#include "core/game_manager.h"
#include "core/scenes/layers.h"
#include "engine/assets/templates.h"
#include "engine/lang/parse.h"
#include "engine/scene/scene_tree.h"
#include "engine/sim/collider.h"
#include "engine/sim/ground.h"
#include "engine/view/land.h"
#include "engine/world/light_line.h"
#include "engine/world/model.h"

constexpr float kInset = 5;

// The search through the scene runs only while the weak pointer is empty: at first, and again
// after the map has gone with its scene. The result is empty if the scene has no map, so callers
// must check it.
Weak<MapSetter> MapSetter::Instance() {
  static Weak<MapSetter> map;   // ends with its scene
  if (!map)
    if (const auto found = Scene().Top().GetBelow<MapSetter>(); !found.empty()) map = found[0];
  return map;
}

void MapSetter::Start() {
  constexpr float kOutside = 10;
  const float edge = MapSize + kOutside;
  // The corners go round in order, so each side runs from one to the next, and the remainder by 4
  // leads the last side back to the first corner. With a MapSize of 450 they lie at 460, outside
  // the edge that Bound keeps.
  const glm::vec3 corners[] = {{-edge, 0.1f, edge}, {edge, 0.1f, edge}, {edge, 0.1f, -edge}, {-edge, 0.1f, -edge}};
  for (int side = 0; side < 4; ++side) {
    LightLine& line = Object().NewChild("MapSide").Add<LightLine>();
    line.from = corners[side];
    line.to = corners[(side + 1) % 4];
    line.colour = {1, 0.36f, 0.08f, 0.9f};
    line.width = 0.6f;
    line.gap = 14;
  }
}

// Treats x and z apart and leaves the height alone. With a MapSize of 450 and an inset of 5, x =
// 470 becomes 445 and x = -470 becomes -445, while 447 stays, as it is not beyond the edge.
// Without a map the place comes back unchanged.
static glm::vec3 Bound(glm::vec3 place, float inset) {
  const auto map = MapSetter::Instance();
  if (!map) return place;
  for (float* side : {&place.x, &place.z})
    if (std::abs(*side) > map->MapSize) *side = std::copysign(map->MapSize - inset, *side);
  return place;
}
glm::vec3 MapSetter::CheckMapEdge(glm::vec3 place) { return Bound(place, 0); }
glm::vec3 MapSetter::CheckMapEdgeA(glm::vec3 place) { return Bound(place, kInset); }
// An exact comparison is enough here, because Bound returns coordinates inside the map untouched.
// A place right on the edge does not count as beyond it.
bool MapSetter::CheckIsMapEdge(glm::vec3 place) { return CheckMapEdge(place) != place; }
// Without a map this is false, and so is CheckIsMapEdge; the two are opposites only while there is
// a map.
bool MapSetter::IsInMap(glm::vec3 place) { return Instance() && !CheckIsMapEdge(place); }

// What scenes are made of

static const ComponentWord kMap{"MapSetter", [](SceneObject& object, const TemplateSettings& settings) {
                                  object.Add<MapSetter>().MapSize = settings.Number("size");
                                  Ground& water = object.Add<Ground>();
                                  // MapSize reaches from the middle to an edge, so the water is
                                  // twice as wide: a size of 450 gives 900 each way.
                                  water.size = {2 * settings.Number("size"), 0, 2 * settings.Number("size")};
                                }};

// Reads "900,500" as 900 and 500. The text needs a comma, since the second part is taken without a
// check.
static glm::vec2 Pair(const std::string& text) {
  const List<std::string> parts = Split(text, ",");
  return {ParseStrict<float>(parts[0]), ParseStrict<float>(parts[1])};
}

namespace {
class Land : public Component {   // built when its sea is entered, and gone with it: templates are kept
 public:
  land::Island island;

  void Awake() override {
    ModelRenderer& land = Object().GetOrAdd<ModelRenderer>();
    land.model = view::BuildIsland(island);
    land.castsShadows = false;
    // The function keeps its own copy of the island, so it does not depend on this component
    // living on.
    Object().GetOrAdd<CameraCollider>().height = [island = island](glm::vec2 place) { return island.HeightAt(place); };
  }
};
}

static const ComponentWord kLighthouse{"Lighthouse", [](SceneObject& object, const TemplateSettings& settings) {
                                         ModelRenderer& tower = object.Add<ModelRenderer>();
                                         tower.model = view::BuildLighthouse();
                                         // The scale shrinks the model from metres to units, but
                                         // not the object's own position, so place and foot are
                                         // divided separately. The second number of place becomes
                                         // z.
                                         object.scale = glm::vec3(1 / kMetresPerUnit);
                                         const glm::vec2 place = Pair(settings.Text("place")) / kMetresPerUnit;
                                         object.position = {place.x, settings.Number("foot") / kMetresPerUnit, place.y};
                                       }};

// The shore is a child of the island and shares its scale, so the box stays in metres here. Ground
// and collider get the same size, twice the half extents: a half of 40 gives 80.
static void AddShore(SceneObject& island, const land::ShoreBox& box, float height) {
  SceneObject& shore = island.NewChild("Shore");
  shore.layer = LAYER_BUNKER;
  shore.position = {box.middle.x, 0, box.middle.y};
  Ground& obstacle = shore.Add<Ground>();
  obstacle.size = shore.Add<Collider>().size = {2 * box.half.x, height, 2 * box.half.y};
  obstacle.area = GroundPiece::kObstacle;
}
static const ComponentWord kIsland{"Island", [](SceneObject& object, const TemplateSettings& settings) {
                                     const land::Island island{settings.Number("seed"), Pair(settings.Text("size")),
                                                               settings.Number("height", 80)};
                                     // Land only keeps the description, and its Awake builds the
                                     // model from it; the shore boxes below are added at once.
                                     // Both use the same island, so they agree on its outline and
                                     // height.
                                     object.Add<Land>().island = island;
                                     object.scale = glm::vec3(1 / kMetresPerUnit);
                                     const glm::vec2 place = Pair(settings.Text("place")) / kMetresPerUnit;
                                     object.position = {place.x, 0, place.y};
                                     for (const land::ShoreBox& box : land::ShoreOf(island))
                                       AddShore(object, box, island.height);
                                   }};
