// Where the world map's grids lie: 64 by 64 diamonds, each 1 wide and half as high. Their ids are x * 1000 + y, and
// both count from 1.
#pragma once
#include <glm/glm.hpp>

struct Cell {
  int x = 0, y = 0;
  bool operator==(const Cell&) const = default;
};
constexpr int kMapSide = 64;

constexpr int SLGWarMapPosToDataId(Cell cell) { return cell.x * 1000 + cell.y; }
constexpr Cell SLGWarMapDataIdToPos(int gridId) { return {gridId / 1000, gridId % 1000}; }
constexpr bool IsGridInMap(Cell cell) { return cell.x >= 1 && cell.x <= kMapSide && cell.y >= 1 && cell.y <= kMapSide; }

// On the flat chart, with y upwards.
glm::vec2 CellToWorld(Cell cell);   // its lower corner
glm::vec2 CellCenterToPos(Cell cell);
Cell PosToCellCenter(glm::vec2 point);   // the grid that it lies in
glm::vec2 OntoMap(glm::vec2 point);      // from outside up to the border
