// Scenery of many small models that never move: it becomes one model for each material when its scene begins, so that
// it is drawn at once. Templates name it at the root of the scenery: StaticMeshBatcher(lod=1).
#pragma once
#include "engine/scene/scene_object.h"

class StaticMeshBatcher : public Component {
 public:
  bool GenerateLOD = false;   // what would be small on the screen isn't drawn
  void Start() override;
};

// The models below an object as one, in their order; none: there are no models. The first one says what it is made of.
Weak<SceneObject> CombinedStaticMesh(SceneObject& obj);
