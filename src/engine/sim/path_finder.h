// Finds ways round obstacles over walkable ground, or water. Heights of its answers are right to some centimetres.
#pragma once
#include <glm/glm.hpp>
#include <memory>
#include <optional>

#include "engine/lang/list.h"

class dtNavMesh;
class dtNavMeshQuery;

struct GroundPiece {
  static constexpr int kObstacle = -1;
  glm::vec3 corners[4];   // in order round its top
  float height = 0;       // of an obstacle: it blocks all within this distance below its top
  int area = 0;           // 0 to 15: the bit in an area mask; or an obstacle
};

struct Path {
  enum class Status { None, Partial, Complete };   // partial: ends as near to the target as one can get
  Status status = Status::None;
  List<glm::vec3> corners;   // from the start to the end
};

struct GroundEdge {
  glm::vec3 point{0}, normal{0};   // it looks back at the one who asked
  float distance = 0;
};

constexpr std::uint32_t kAllAreas = ~0u;

class PathFinder {
 public:
  PathFinder() = default;                                      // without ground every way is free and straight
  PathFinder(const List<GroundPiece>& ground, float radius);   // keeps that far from obstacles and edges

  Path FindPath(glm::vec3 from, glm::vec3 to, std::uint32_t areaMask = kAllAreas) const;
  std::optional<GroundEdge> NearestEdge(glm::vec3 from, std::uint32_t areaMask = kAllAreas) const;

 private:
  bool mHasGround = false;
  glm::vec3 mReach{0};                // how far from the ground a place may lie
  std::shared_ptr<dtNavMesh> mMesh;   // none: nothing of the ground is free
  std::shared_ptr<dtNavMeshQuery> mQuery;
};
