// Effects in battles by the names that the rules give them. Those that are over may be used again.
#pragma once
#include "engine/scene/scene_object.h"

namespace ParticleManager {
Weak<SceneObject> Spawn(const std::string& name, glm::vec3 place);         // none: there is no such effect
Weak<SceneObject> SpawnOn(const std::string& name, SceneObject& parent);   // goes along with it
void RecycleParticle(Weak<SceneObject>& particle);                         // takes it away
}
