// What lies on a line through the scene. Triggers count like all others (ships are aimed at by theirs): the layers
// decide. A collider that the line starts in doesn't count.
#pragma once
#include "engine/sim/collider.h"

struct RayHit {
  Weak<SceneObject> object;
  glm::vec3 point{0}, normal{0};
  float distance = 0;   // from the start
  explicit operator bool() const { return bool(object); }
};

constexpr float kNoRayLimit = 100000;
constexpr std::uint32_t kAllLayers = ~0u;   // a mask has a bit for each layer

// The first hit; none: no object.
RayHit LineCast(glm::vec3 from, glm::vec3 to, std::uint32_t layerMask = kAllLayers);
RayHit RayCast(glm::vec3 origin, glm::vec3 direction, float distance = kNoRayLimit,
               std::uint32_t layerMask = kAllLayers);
// The nearest `most` hits, nearest first.
List<RayHit> RayCastAll(glm::vec3 origin, glm::vec3 direction, std::size_t most, float distance = kNoRayLimit,
                        std::uint32_t layerMask = kAllLayers);

// Whether any collider touches or holds the sphere.
bool CheckSphere(glm::vec3 center, float radius, std::uint32_t layerMask = kAllLayers);
