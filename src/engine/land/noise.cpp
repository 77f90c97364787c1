/*
 * Hashes whole-numbered grid points to fixed values, blends the four around a place into Noise,
 * and sums finer and finer copies of it in Layered.
 */
#include "engine/land/noise.h"

#include <cstdint>

namespace land {
static float Lattice(int x, int y) {
  std::uint32_t h = std::uint32_t(x) * 374761393u + std::uint32_t(y) * 668265263u;
  h = (h ^ (h >> 13)) * 1274126177u;
  return float((h ^ (h >> 16)) & 0xffff) / 32767.5f - 1;
}

float Noise(glm::vec2 p) {
  const glm::vec2 cell = glm::floor(p), f = p - cell, s = f * f * (3.f - 2.f * f);
  const int x = int(cell.x), y = int(cell.y);
  return glm::mix(glm::mix(Lattice(x, y), Lattice(x + 1, y), s.x),
                  glm::mix(Lattice(x, y + 1), Lattice(x + 1, y + 1), s.x), s.y);
}

float Layered(glm::vec2 p, int octaves) {
  float sum = 0, weight = 0.5f;
  // Each octave has half the weight and is twice as fine: (1.6, 1.2) has length 2, and also turns
  // the grid.
  for (int i = 0; i < octaves; ++i, weight /= 2, p = glm::vec2(p.x * 1.6f - p.y * 1.2f, p.x * 1.2f + p.y * 1.6f) + 7.3f)
    sum += weight * Noise(p);
  return sum;
}
}
