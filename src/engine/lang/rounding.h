// Numbers as they are shown.
#pragma once
#include <algorithm>
#include <cmath>
#include <limits>

inline float Rounded(float value, int decimals) {   // half to even; 0 for what is no number
  const double unit = std::pow(10.0, decimals);
  return std::isnan(value) ? 0 : float(std::nearbyint(double(value) * unit) / unit);
}
// A product of floats may lie a hair beside the number that is meant: 12.339999 is 12.34, and
// must not be cut to 12.33; 60.000004 per cent are 60, and not 61.
inline float WithoutNoise(float value, int decimals) {
  const float meant = Rounded(value, decimals);
  return std::abs(meant - value) <= std::abs(value) * 2.5e-7f ? meant : value;
}
inline int WholePart(double value) {   // the nearest that there is; 0 for what is no number
  using Range = std::numeric_limits<int>;
  return std::isnan(value) ? 0 : int(std::clamp<double>(value, Range::min(), Range::max()));
}
