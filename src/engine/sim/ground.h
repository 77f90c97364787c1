// Where things may go in the scene, and those that go there.
#pragma once
#include "engine/scene/scene_object.h"
#include "engine/sim/path_finder.h"

constexpr float kUsualRadius = 0.5f;

// A box: agents go over its top, or round it when it is an obstacle. Taken as it stands when a path is first asked for;
// switch it off and on after a change.
class Ground : public Component {
 public:
  glm::vec3 center{0}, size{1};
  int area = 0;   // as in GroundPiece
  GroundPiece Piece() const;
  void OnEnable() override;
  void OnDisable() override;
};

// Of the scene in use; one for each radius. Without any ground, ways are straight.
const PathFinder& ScenePaths(float radius = kUsualRadius);

// Goes along paths by itself, or just asks for them. Agents don't avoid each other.
class PathAgent : public Component {
 public:
  float speed = 3.5f;   // metres a second
  float radius = kUsualRadius;
  std::uint32_t areaMask = kAllAreas;

  Path FindPath(glm::vec3 to) const;
  bool SetDestination(glm::vec3 to);   // false: no way leads there or nearer
  bool IsUnderWay() const { return !mCorners.empty(); }
  void Stop() { mCorners.clear(); }
  void Warp(glm::vec3 place);   // and stops there

  void Update() override;

 private:
  List<glm::vec3> mCorners;   // still ahead
};
