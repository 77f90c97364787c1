// Gathers the scene's ground, and moves agents over it.
#include "engine/sim/ground.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/scene/clock.h"

namespace {

// Turns the running Ground components into one PathFinder for each radius, and lets agents walk
// the corners it finds. A Ground that comes or goes empties all paths, and ScenePaths builds the
// one asked for again from the pieces as they then stand. SetDestination stores corners, and
// Update uses them up from the front.
struct SceneGround {
  List<Ground*> running;
  Dict<float, PathFinder> paths;   // by radius; made when first needed
};

}

static SceneGround& Current() {
  static SceneGround ground;
  return ground;
}

void Ground::OnEnable() {
  Current().running.push_back(this);
  Current().paths.Clear();
}

void Ground::OnDisable() {
  std::erase(Current().running, this);
  Current().paths.Clear();
}

GroundPiece Ground::Piece() const {
  const glm::mat4 box = glm::scale(glm::translate(Object().WorldMatrix(), center), size);
  GroundPiece piece{.height = glm::length(glm::vec3(box[1])), .area = area};
  // They go round the top in a ring, as the two triangles made of them in ground_mesh.cpp need.
  const glm::vec2 corners[] = {{-0.5f, -0.5f}, {-0.5f, 0.5f}, {0.5f, 0.5f}, {0.5f, -0.5f}};
  for (int i = 0; i < 4; ++i) piece.corners[i] = box * glm::vec4(corners[i].x, 0.5f, corners[i].y, 1);
  return piece;
}

const PathFinder& ScenePaths(float radius) {
  auto& [running, paths] = Current();
  if (!paths.Contains(radius)) {
    List<GroundPiece> pieces;
    for (const Ground* ground : running) pieces.push_back(ground->Piece());
    paths.Add(radius, PathFinder(pieces, radius));
  }
  return paths[radius];
}

Path PathAgent::FindPath(glm::vec3 to) const {
  return ScenePaths(radius).FindPath(Object().WorldPosition(), to, areaMask);
}

bool PathAgent::SetDestination(glm::vec3 to) {
  mCorners = FindPath(to).corners;
  return IsUnderWay();
}

void PathAgent::Warp(glm::vec3 place) {
  Stop();
  Object().SetWorldPosition(place);
}

void PathAgent::Update() {
  float left = speed * gClock.delta;
  while (left > 0 && IsUnderWay()) {
    const glm::vec3 place = Object().WorldPosition(), way = mCorners[0] - place;
    const float length = glm::length(way);
    // With 0.35 left and a corner 0.2 away, the agent lands on it and spends 0.15 on the next. A
    // length of 0 takes the second branch, so nothing is divided by it.
    Object().SetWorldPosition(length > left ? place + way * (left / length) : mCorners[0]);
    if (length <= left) mCorners.erase(mCorners.begin());
    left -= length;
  }
}
