// Numbers as they are shown.
#pragma once
#include <algorithm>
#include <cmath>
#include <limits>

inline float Rounded(float value, int decimals) {   // half to even; 0 for what is no number
  const double unit = std::pow(10.0, decimals);
  return std::isnan(value) ? 0 : float(std::nearbyint(double(value) * unit) / unit);
}
inline int WholePart(double value) {   // the nearest that there is; 0 for what is no number
  using Range = std::numeric_limits<int>;
  return std::isnan(value) ? 0 : int(std::clamp<double>(value, Range::min(), Range::max()));
}
