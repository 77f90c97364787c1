// Builds the four sides of each area.
#include "battle/surroundings/battle_areas.h"

#include "core/game_manager.h"
#include "core/scenes/layers.h"
#include "data/tables/meta_data.h"
#include "engine/scene/scene_tree.h"
#include "engine/sim/collider.h"
#include "engine/world/light_line.h"
#include "tables/StdPVEArena.h"

// Turns a row of StdPVEArena into one object of the scene, with a line of light for each of the
// four sides and, when the area is fenced, a wall with a collider beside each line. No handle is
// kept: the name that NameOf makes from the id is what ties Create to DisappearAre, so both must
// go on using it.
constexpr float kLineOff = 10, kWallOff = 5, kWallHeight = 50, kWallWidth = 3;   // units
constexpr float kBeyond = 5;                 // that walls reach beyond the corners: no ship slips out between two
constexpr int kInvisible = 1, kFenced = 0;   // ShowType, ArenaType

static std::string NameOf(std::uint32_t area) { return "CreateArenaRect" + std::to_string(area); }

static glm::vec4 ColourOf(int type) {   // ShowType
  switch (type) {
    case 2: return {0.1f, 0.3f, 1, 1};
    case 3: return {1, 0.15f, 0.1f, 1};
    case 4: return {1, 0.92f, 0.1f, 1};
    default: return glm::vec4(1);
  }
}

void CreateArenaManager::Create(std::uint32_t id) {
  const auto row = GetMetaData<StdPVEArena>(int(id));
  if (!row) return;
  // An id that is open already loses its former object first, or two would share the name and
  // DisappearAre would take away one of them for each call.
  DisappearAre(id);
  // The table may give the corners in either order. Sorted on each axis, they make the outward
  // directions of the four sides below hold.
  const glm::vec3 low{std::min(row->LeftTopX, row->RightBottomX), 0, std::min(row->LeftTopZ, row->RightBottomZ)},
      high{std::max(row->LeftTopX, row->RightBottomX), 0, std::max(row->LeftTopZ, row->RightBottomZ)};
  SceneObject& area = Scene().NewObject(NameOf(id));
  // The area still exists by name, but it is empty: it gets no walls either, whatever its
  // ArenaType.
  if (row->ShowType == kInvisible) return;
  const auto addSide = [&](glm::vec3 from, glm::vec3 to, glm::vec3 out) {
    LightLine& line = area.NewChild("Line").Add<LightLine>();
    line.from = from + out * kLineOff;
    line.to = to + out * kLineOff;
    line.colour = ColourOf(row->ShowType);
    if (row->ArenaType != kFenced) return;
    SceneObject& wall = area.NewChild("Wall");
    wall.layer = LAYER_BUNKER_VIRTUAL;
    wall.position = (from + to) / 2.f + out * kWallOff;
    // Only the axis along the side is lengthened, and only the outward one gets the thickness. A
    // side from (0, 0, 100) to (200, 0, 100) that faces +z has its line at z 110, its wall centred
    // on (100, 0, 105) and a size of (210, 50, 3).
    wall.Add<Collider>().size = glm::abs(to - from) + (glm::vec3(1, 0, 1) - glm::abs(out)) * (2 * kBeyond) +
                                glm::abs(out) * kWallWidth + glm::vec3(0, kWallHeight, 0);
  };
  addSide({low.x, 0, high.z}, high, {0, 0, 1});
  addSide(low, {high.x, 0, low.z}, {0, 0, -1});
  addSide(low, {low.x, 0, high.z}, {-1, 0, 0});
  addSide({high.x, 0, low.z}, high, {1, 0, 0});
}

void CreateArenaManager::DisappearAre(std::uint32_t id) {
  // The return ends the walk at the first match, so the loop does not go on over children that
  // Destroy may have changed.
  for (auto& object : Scene().Top().Children())
    if (object->name == NameOf(id)) return Destroy(Weak<SceneObject>(object.get()));
}
