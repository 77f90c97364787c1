// Searches the ground's mesh with Detour.
#include "engine/sim/path_finder.h"

#include <recastnavigation/DetourNavMeshQuery.h>

#include "engine/sim/ground_mesh.h"

// A longer way is cut at 512 polygons. Its last one is then not the target's, so FindPath calls it
// partial.
constexpr int kMostPolygons = 512, kMostCorners = 256;

namespace {

struct GroundPlace {
  dtPolyRef polygon = 0;   // 0: no ground near
  glm::vec3 point{0};
};

}

static dtQueryFilter Filter(std::uint32_t areaMask) {
  dtQueryFilter filter;
  // Detour keeps 16 flags for a polygon, so the upper half of the mask is dropped and kAllAreas
  // becomes 0xffff. A polygon passes if it shares at least one bit with the mask.
  filter.setIncludeFlags(static_cast<unsigned short>(areaMask));
  return filter;
}

static GroundPlace Nearest(const dtNavMeshQuery& query, glm::vec3 place, glm::vec3 reach, const dtQueryFilter& filter) {
  GroundPlace found;
  // The reach goes to both sides of the place. The status isn't looked at: with no ground in reach
  // the polygon stays 0, and that is what callers test.
  query.findNearestPoly(&place.x, &reach.x, &filter, &found.polygon, &found.point.x);
  return found;
}

PathFinder::PathFinder(const List<GroundPiece>& ground, float radius) {
  // Obstacles alone are no ground: the finder then acts like a default one, for which every way is
  // free.
  for (const GroundPiece& piece : ground) mHasGround |= piece.area != GroundPiece::kObstacle;
  if (!mHasGround) return;
  // With a radius of 0.5 and cells of 0.2 a place may lie 2 aside of the ground, but 10 above or
  // below it.
  const float side = 4 * std::max(radius, GroundCell(ground, radius));
  mReach = {side, std::max(side, 10.f), side};
  mMesh = BuildGroundMesh(ground, radius);
  mQuery = {dtAllocNavMeshQuery(), dtFreeNavMeshQuery};
  // If the query can't start, the mesh is dropped too, so the other methods need to test only
  // mMesh.
  if (mMesh && dtStatusFailed(mQuery->init(mMesh.get(), 4096))) mMesh = nullptr;
}

Path PathFinder::FindPath(glm::vec3 from, glm::vec3 to, std::uint32_t areaMask) const {
  // This must come before the test of the mesh. Both cases lack one, but here the way is free,
  // while ground without a mesh has no way at all.
  if (!mHasGround) return {Path::Status::Complete, {from, to}};
  if (!mMesh) return {};
  const dtQueryFilter filter = Filter(areaMask);
  const GroundPlace start = Nearest(*mQuery, from, mReach, filter), end = Nearest(*mQuery, to, mReach, filter);
  if (!start.polygon || !end.polygon) return {};

  dtPolyRef polygons[kMostPolygons];
  int count = 0;
  mQuery->findPath(start.polygon, end.polygon, &start.point.x, &end.point.x, &filter, polygons, &count, kMostPolygons);
  if (!count) return {};
  // If the target can't be reached, Detour gives the way to the polygon it found nearest to it, so
  // the last polygon tells the two cases apart.
  const bool arrives = polygons[count - 1] == end.polygon;
  glm::vec3 last = end.point;
  // The way must end within its last polygon, so the target is drawn to the closest point there.
  if (!arrives) mQuery->closestPointOnPoly(polygons[count - 1], &end.point.x, &last.x, nullptr);

  glm::vec3 corners[kMostCorners];
  int cornerCount = 0;
  mQuery->findStraightPath(&start.point.x, &last.x, polygons, count, &corners[0].x, nullptr, nullptr, &cornerCount,
                           kMostCorners);
  return {arrives ? Path::Status::Complete : Path::Status::Partial, List<glm::vec3>(corners, corners + cornerCount)};
}

std::optional<GroundEdge> PathFinder::NearestEdge(glm::vec3 from, std::uint32_t areaMask) const {
  if (!mMesh) return {};
  const dtQueryFilter filter = Filter(areaMask);
  const GroundPlace start = Nearest(*mQuery, from, mReach, filter);
  GroundEdge edge;
  // Borders to polygons that the filter refuses count as walls too, so the answer depends on the
  // area mask.
  if (!start.polygon || dtStatusFailed(mQuery->findDistanceToWall(start.polygon, &start.point.x, 100000, &filter,
                                                                  &edge.distance, &edge.point.x, &edge.normal.x)))
    return {};
  return edge;
}
