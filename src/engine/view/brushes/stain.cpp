/*
 * Softens a stain by replacing each pixel with the mean of its neighbours. Blurred copies the
 * stain into a larger one with room for the spread, then runs BlurAcross on each row and BlurDown
 * on the whole, twice over and in place. Beyond the border both repeat the outermost pixels.
 */
#include "engine/view/brushes/stain.h"

#include <algorithm>

namespace view {

static void BlurAcross(float* row, int count, int reach, std::vector<float>& sums) {
  // sums[i] is the total of the samples before i, so each window costs one subtraction and the row
  // can be overwritten.
  sums.resize(std::size_t(count + 2 * reach + 1));
  float sum = 0;
  for (int i = 0; i < int(sums.size()); ++i) {
    sums[i] = sum;
    sum += row[std::clamp(i - reach, 0, count - 1)];
  }
  const float part = 1.f / (2 * reach + 1);
  for (int i = 0; i < count; ++i) row[i] = (sums[i + 2 * reach + 1] - sums[i]) * part;
}

static void BlurDown(Stain& stain, int reach) {   // whole rows at once: much quicker than one column after the other
  const int wide = stain.size.x, high = stain.size.y;
  // A copy, as rows already overwritten must still be subtracted.
  const std::vector<float> from = stain.cover;
  std::vector<float> sums(wide);
  const auto add = [&](int y, float times) {
    const float* row = &from[std::size_t(std::clamp(y, 0, high - 1)) * wide];
    for (int x = 0; x < wide; ++x) sums[x] += row[x] * times;
  };
  const float part = 1.f / (2 * reach + 1);
  for (int y = -reach; y < reach; ++y) add(y, 1);
  for (int y = 0; y < high; ++y) {
    add(y + reach, 1);
    float* row = &stain.cover[std::size_t(y) * wide];
    // Rounding can leave a sum just below zero.
    for (int x = 0; x < wide; ++x) row[x] = std::max(sums[x], 0.f) * part;
    add(y - reach, -1);
  }
}

// Two running means, across and down, twice: close to a bell curve.
Stain Blurred(const Stain& stain, int reach, ivec2 whole, int margin) {
  if (stain.cover.empty()) return stain;
  // Each pass spreads by reach. Corner 10, size 5, reach 2 become corner 6, size 13, unless the
  // picture ends sooner.
  margin += 2 * reach;
  Stain soft{glm::max(stain.corner - margin, 0), {}, {}, stain.outline};
  soft.size = glm::min(stain.corner + stain.size + margin, whole) - soft.corner;
  soft.cover.resize(std::size_t(soft.size.x) * soft.size.y);
  const ivec2 inner = stain.corner - soft.corner;
  for (int y = 0; y < stain.size.y; ++y)
    std::copy_n(&stain.cover[std::size_t(y) * stain.size.x], stain.size.x,
                &soft.cover[std::size_t(y + inner.y) * soft.size.x + inner.x]);
  std::vector<float> sums;
  for (int pass = 0; pass < 2; ++pass) {
    for (int y = 0; y < soft.size.y; ++y)
      BlurAcross(&soft.cover[std::size_t(y) * soft.size.x], soft.size.x, reach, sums);
    BlurDown(soft, reach);
  }
  return soft;
}

}
