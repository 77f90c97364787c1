// Numbers as they are shown.
#pragma once
#include <cmath>

inline float Rounded(float value, int decimals) {   // half to even; 0 for what is no number
  const double unit = std::pow(10.0, decimals);
  return std::isnan(value) ? 0 : float(std::nearbyint(double(value) * unit) / unit);
}
