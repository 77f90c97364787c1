// Ground becomes squares, free squares become polygons: the usual steps of Recast.
#include "engine/sim/ground_mesh.h"

#include <cmath>

#include <recastnavigation/DetourAlloc.h>
#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshBuilder.h>
#include <recastnavigation/Recast.h>

// Builds a Detour navigation mesh for one agent radius out of ground boxes. Build runs the steps
// in a fixed order, each working on what the one before left in the members: Rasterise fills
// mSquares from the tops of walkable pieces, Carve makes mFree of them and takes out obstacles and
// edges, Outline turns that into mPolygons, and Finish packs these for Detour. The steps share the
// extent and cell sizes set in the constructor. A failed step ends the build with null.
constexpr float kRoom = 2;        // metres that must be free above the ground
constexpr int kMostCells = 512;   // along a side: a finer map costs time and gives no better paths

namespace {

struct Extent {
  glm::vec3 low{1e30f}, high{-1e30f};
  // Starts inside out, so the first corner sets both ends; without walkable ground it stays so.
  explicit Extent(const List<GroundPiece>& ground) {
    for (const GroundPiece& piece : ground)
      if (piece.area != GroundPiece::kObstacle)
        for (const glm::vec3& corner : piece.corners) {
          low = glm::min(low, corner);
          high = glm::max(high, corner);
        }
  }
};

}

float GroundCell(const List<GroundPiece>& ground, float radius) {
  const Extent extent(ground);
  const glm::vec3 size = extent.high - extent.low;
  // With radius 0.5, a side of 100 m gives cells of 0.25, and 300 m gives about 0.59 from the
  // limit on cells.
  return std::max({radius / 2, std::max(size.x, size.z) / kMostCells, 0.05f});
}

template <class T>
static auto Hold(T* made, void (*free)(T*)) {
  return std::unique_ptr<T, void (*)(T*)>(made, free);
}

namespace {

class GroundMeshBuilder {
 public:
  GroundMeshBuilder(const List<GroundPiece>& ground, float radius)
      : mGround(ground), mRadius(radius), mCell(GroundCell(ground, radius)), mExtent(ground) {
    mStep = std::max(0.05f, (mExtent.high.y - mExtent.low.y) / 4000);   // Recast counts to 8191
    mExtent.low.y -= mStep / 2;
    mExtent.high.y += kRoom;
    mExtent.high = glm::max(mExtent.high, mExtent.low + mCell);   // one square at least
  }

  std::shared_ptr<dtNavMesh> Build() {
    // Also null when nothing is left to walk on, as with ground narrower than twice the radius.
    return Rasterise() && Carve() && Outline() && mPolygons->npolys ? Finish() : nullptr;
  }

 private:
  bool Rasterise();
  bool Carve();
  bool Outline();
  std::shared_ptr<dtNavMesh> Finish();
  int Steps(float metres) const { return int(std::ceil(metres / mStep)); }

  const List<GroundPiece>& mGround;
  const float mRadius, mCell;   // metres
  float mStep;                  // height of a cell
  Extent mExtent;
  rcContext mContext{false};
  decltype(Hold(rcAllocHeightfield(), rcFreeHeightField)) mSquares = Hold(rcAllocHeightfield(), rcFreeHeightField);
  decltype(Hold(rcAllocCompactHeightfield(), rcFreeCompactHeightfield)) mFree =
      Hold(rcAllocCompactHeightfield(), rcFreeCompactHeightfield);
  decltype(Hold(rcAllocPolyMesh(), rcFreePolyMesh)) mPolygons = Hold(rcAllocPolyMesh(), rcFreePolyMesh);
};

}

bool GroundMeshBuilder::Rasterise() {
  int width, depth;
  rcCalcGridSize(&mExtent.low.x, &mExtent.high.x, mCell, &width, &depth);
  if (!rcCreateHeightfield(&mContext, *mSquares, width, depth, &mExtent.low.x, &mExtent.high.x, mCell, mStep))
    return false;
  for (const GroundPiece& piece : mGround) {
    if (piece.area == GroundPiece::kObstacle) continue;
    const int triangles[] = {0, 1, 2, 0, 2, 3};
    // Area 0 becomes 1 and 15 becomes 16; Finish turns these into bits 0 to 15 of a flag.
    const auto area = static_cast<unsigned char>((piece.area & 15) + 1);   // 0 is what can't be walked on
    const unsigned char areas[] = {area, area};
    if (!rcRasterizeTriangles(&mContext, &piece.corners[0].x, 4, triangles, areas, 2, *mSquares)) return false;
  }
  return true;
}

bool GroundMeshBuilder::Carve() {
  // Neighbouring squares stay joined if their heights differ by no more than a cell's width,
  // rounded up to whole steps.
  if (!rcBuildCompactHeightfield(&mContext, Steps(kRoom), Steps(mCell), *mSquares, *mFree)) return false;
  for (const GroundPiece& piece : mGround) {
    if (piece.area != GroundPiece::kObstacle) continue;
    float top = piece.corners[0].y;
    for (const glm::vec3& corner : piece.corners) top = std::max(top, corner.y);
    rcMarkConvexPolyArea(&mContext, &piece.corners[0].x, 4, top - piece.height - mStep, top + mStep, RC_NULL_AREA,
                         *mFree);
  }
  // Must follow the obstacles, so that paths keep the radius from them too: 0.5 m at cells of 0.25
  // is 2 squares.
  return rcErodeWalkableArea(&mContext, int(std::ceil(mRadius / mCell)), *mFree);
}

bool GroundMeshBuilder::Outline() {
  constexpr int kJoined = 20;             // squares: smaller regions join their neighbours
  constexpr float kStraightened = 1.3f;   // squares by which an outline may leave the region's edge
  constexpr int kCorners = 6;             // of a polygon, at most
  const auto outlines = Hold(rcAllocContourSet(), rcFreeContourSet);
  // Each call needs what the one before it made, and the chain ends at the first failure.
  return rcBuildDistanceField(&mContext, *mFree) && rcBuildRegions(&mContext, *mFree, 0, 0, kJoined) &&
         rcBuildContours(&mContext, *mFree, kStraightened, 0, *outlines) &&
         rcBuildPolyMesh(&mContext, *outlines, kCorners, *mPolygons);
}

std::shared_ptr<dtNavMesh> GroundMeshBuilder::Finish() {
  for (int i = 0; i < mPolygons->npolys; ++i)
    mPolygons->flags[i] = static_cast<unsigned short>(1 << (mPolygons->areas[i] - 1));
  // Holds bare pointers into mPolygons, which must live until dtCreateNavMeshData has copied from
  // them.
  dtNavMeshCreateParams settings{};
  settings.verts = mPolygons->verts;
  settings.vertCount = mPolygons->nverts;
  settings.polys = mPolygons->polys;
  settings.polyFlags = mPolygons->flags;
  settings.polyAreas = mPolygons->areas;
  settings.polyCount = mPolygons->npolys;
  settings.nvp = mPolygons->nvp;
  settings.walkableHeight = kRoom;
  settings.walkableRadius = mRadius;
  settings.walkableClimb = mCell;
  settings.cs = mCell;
  settings.ch = mStep;
  settings.buildBvTree = true;
  for (int i = 0; i < 3; ++i) {
    settings.bmin[i] = mPolygons->bmin[i];
    settings.bmax[i] = mPolygons->bmax[i];
  }
  // With flat ground at 0 and a step of 0.05, the field starts at -0.025 and the square's top is
  // at 0.025; this brings it back to 0.
  settings.bmin[1] -= mStep / 2;   // a square's top lies half a step above what it was made of

  unsigned char* data = nullptr;
  int size = 0;
  if (!dtCreateNavMeshData(&settings, &data, &size)) return nullptr;
  std::shared_ptr<dtNavMesh> mesh(dtAllocNavMesh(), dtFreeNavMesh);
  // On success the flag makes the mesh own the data and free it; otherwise it must be freed here.
  if (dtStatusSucceed(mesh->init(data, size, DT_TILE_FREE_DATA))) return mesh;
  dtFree(data);
  return nullptr;
}

std::shared_ptr<dtNavMesh> BuildGroundMesh(const List<GroundPiece>& ground, float radius) {
  return GroundMeshBuilder(ground, radius).Build();
}
