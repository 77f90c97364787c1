/*
 * Converts between grid cells and points on the flat chart, both ways, and pulls points from
 * outside back onto the border of the map's diamond.
 */
#include "data/global/worldmap/war_grids.h"

#include <cmath>

glm::vec2 CellToWorld(Cell cell) { return {(cell.x - cell.y) / 2.f, (cell.x + cell.y) / 4.f}; }
glm::vec2 CellCenterToPos(Cell cell) { return CellToWorld(cell) + glm::vec2(0, 0.25f); }
Cell PosToCellCenter(glm::vec2 p) { return {int(std::floor(p.x + 2 * p.y)), int(std::floor(2 * p.y - p.x))}; }

glm::vec2 OntoMap(glm::vec2 point) {
  // Cells 1 to 64 have their corners at 1 to 65, so the middle is the corner of cell 33.
  const glm::vec2 middle = CellToWorld({kMapSide / 2 + 1, kMapSide / 2 + 1}), off = point - middle;
  const float far = std::abs(off.x) / (kMapSide / 2.f) + std::abs(off.y) / (kMapSide / 4.f);
  return far <= 1 ? point : middle + off / far;
}
