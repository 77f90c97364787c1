// Lights in a row over the water, that run from one place to another.
#pragma once
#include "engine/scene/scene_object.h"

namespace view {
struct World;
}

class LightLine : public Component {
 public:
  glm::vec3 from{0}, to{0};   // in the scene
  glm::vec4 colour{1};
  float width = 0.15f, gap = 6;   // of a light, and from light to light; units of the scene
  float pace = 0;                 // units a second
};

// How wide a light may be: near ones are as thin as those far off. `half`: from its middle to its end; metres.
float SlimWidth(const view::World& world, float width, glm::vec3 middle, glm::vec3 half);
void AddLightLine(view::World& world, const LightLine& line, glm::vec3 from, glm::vec3 to, float scale);   // metres
