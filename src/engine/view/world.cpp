#include "engine/view/world.h"

#include <glm/gtc/matrix_transform.hpp>

namespace view {

mat4 WorldCamera::Projection(float aspect) const {
  return glm::perspective(glm::radians(fieldOfView), aspect, 1.f, 40000.f) * glm::lookAt(eye, target, vec3(0, 1, 0));
}

}
