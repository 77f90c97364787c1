/*
 * Turns a camera into its matrix and tells whether two cameras give nearly the same picture.
 */
#include "engine/view/world.h"

#include <glm/gtc/matrix_transform.hpp>

namespace view {

mat4 WorldCamera::Projection(float aspect) const {
  return glm::perspective(glm::radians(fieldOfView), aspect, 1.f, 40000.f) * glm::lookAt(eye, target, vec3(0, 1, 0));
}

bool WorldCamera::SeesTheSame(const WorldCamera& other) const {
  constexpr float kStep = 0.06f, kTurn = 0.0003f;   // metres, radians
  // Between unit vectors, a small distance is nearly the angle in radians.
  const vec3 way = glm::normalize(target - eye), otherWay = glm::normalize(other.target - other.eye);
  return fieldOfView == other.fieldOfView && glm::distance(eye, other.eye) < kStep &&
         glm::distance(way, otherWay) < kTurn;
}

}
