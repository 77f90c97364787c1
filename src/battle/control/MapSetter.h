// The waters of a battle: a square round the scene's middle. Without one there are no edges.
#pragma once
#include "engine/scene/scene_object.h"

class MapSetter : public Component {
 public:
  float MapSize = 1;   // from the middle to each edge, in units
  static Weak<MapSetter> Instance();
  void Start() override;   // lights show where the waters end

  // Places on the map run from -1 to 1.
  glm::vec3 GetNormalizeMapPosition(glm::vec3 WorldPos) const {
    return {WorldPos.x / MapSize, WorldPos.z / MapSize, 0};
  }
  glm::vec3 GetWorldPosition(glm::vec3 NormalizePos) const {
    return {NormalizePos.x * MapSize, 0, NormalizePos.y * MapSize};
  }

  static glm::vec3 CheckMapEdge(glm::vec3 pos);    // the nearest place inside
  static glm::vec3 CheckMapEdgeA(glm::vec3 pos);   // from outside: some units inside
  static bool CheckIsMapEdge(glm::vec3 pos);       // beyond an edge
  static bool IsInMap(glm::vec3 pos);
};
