// Lights that run round a zone of the sea. A part of the ring, from its object's z axis on, may have another colour.
#pragma once
#include "engine/scene/scene_object.h"

namespace view {
struct World;
}

class LightRing : public Component {
 public:
  bool scales = false;   // with its object, whose shape it takes
  float radius = 40;     // units of the scene
  glm::vec4 colour{1}, filling{1};
  float filled = 0;                // 0 to 1
  float length = 1, heading = 0;   // an oval: so many times as long that way as it is wide; degrees
};

void AddLightRing(view::World& world, const LightRing& ring, glm::vec3 place, float radius);   // metres
