// Angles in degrees, and values that follow others. Headings count from z towards x; a positive pitch lowers the nose.
#pragma once
#include <cmath>
#include <glm/glm.hpp>

inline float Ease(float from, float to, float fraction) { return from + (to - from) * glm::clamp(fraction, 0.f, 1.f); }
inline glm::vec3 Ease(glm::vec3 from, glm::vec3 to, float fraction) {
  return from + (to - from) * glm::clamp(fraction, 0.f, 1.f);
}
// The same, within 180 of `to`
inline float Near(float angle, float to) { return to + std::remainder(angle - to, 360.f); }
inline float TurnBy(float from, float to, float most) {   // the short way
  return from + glm::clamp(Near(to, from) - from, -most, most);
}
inline float EaseAngle(float from, float to, float fraction) { return Ease(from, Near(to, from), fraction); }

// On the water
inline glm::vec3 Flat(glm::vec3 v) { return {v.x, 0, v.z}; }
inline glm::vec3 Normalized(glm::vec3 v) {   // 0 for what is too short to have one
  const float length = glm::length(v);
  return length > 1e-5f ? v / length : glm::vec3(0);
}
inline float HeadingOf(glm::vec3 v) { return glm::degrees(std::atan2(v.x, v.z)); }
inline glm::vec3 Ahead(float heading) { return {std::sin(glm::radians(heading)), 0, std::cos(glm::radians(heading))}; }
inline float AngleBetween(glm::vec3 a, glm::vec3 b) {   // 0 when one of them is nothing
  const float lengths = std::sqrt(glm::dot(a, a) * glm::dot(b, b));
  return lengths < 1e-15f ? 0 : glm::degrees(std::acos(glm::clamp(glm::dot(a, b) / lengths, -1.f, 1.f)));
}
