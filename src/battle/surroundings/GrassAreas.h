// Patches of the sea with an effect of their own: some move, some grow. Torpedoes of the other sides end in a few.
#pragma once
#include <map>

#include "battle/hud/chart/DiamondBattleMapItemLogic.h"
#include "engine/scene/component.h"

namespace PROTO_ARENA_LOGIC {
struct TMoveInfo;
struct TSM_CHANGE_GRASS;
struct TSM_INIT_GRASS;
}

class GrassAreas : public Component {
 public:
  static GrassAreas& Here();
  void Update() override;
  void Add(const PROTO_ARENA_LOGIC::TSM_INIT_GRASS& area);
  void Remove(std::uint32_t unit);
  void RemoveAll();
  void Resize(const PROTO_ARENA_LOGIC::TSM_CHANGE_GRASS& change);
  void Move(std::uint32_t unit, const Ref<PROTO_ARENA_LOGIC::TMoveInfo>& way);
  bool EndsTorpedo(glm::vec3 place, std::uint32_t camp) const;   // of a ship of that camp
  struct Zone {
    std::uint32_t unit = 0, skill = 0;   // `skill` goes back to the server, which offers them
  };
  Zone ZoneAt(glm::vec3 place) const;   // the first one where skills are offered; 0: none

 private:
  struct Way {
    glm::vec3 from{0}, to{0};
    float moved = 0, moves = 0;   // seconds; 0: it lies still
  };
  struct Growth {
    float from = 0, to = 0;   // radii
    double since = 0;
    float seconds = 0;   // 0: it keeps its size
  };
  struct Area {
    RoyaleArea seen;
    glm::vec2 half{0};   // of a rectangle
    float heading = 0;
    std::uint32_t shape = 0, skill = 0, use = 0;
    Way way;
    Growth growth;
    Weak<SceneObject> effect;
  };
  bool Holds(const Area& area, glm::vec3 place) const;
  void Place(Area& area);
  static void ShowOnChart(const Area& area);
  std::map<std::uint32_t, Area> mAreas;
};
