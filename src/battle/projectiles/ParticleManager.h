// Effects in battles by the names that the rules give them. They are made once and used again; most return by
// themselves.
#pragma once
#include "engine/scene/scene_object.h"

enum ParticlePlayType {
  Play_NotLoop,          // once; gone when its particles are, and after two seconds at the latest
  Play_Default,          // as its template has it; gone when its particles are
  Play_NotRecycleSelf,   // again and again, until its owner returns it
};

namespace ParticleManager {
// None: there is no such effect, or what it should go along with is hidden. `locPos` and `locRot` are relative to that.
Weak<SceneObject> Spawn(const std::string& name, glm::vec3 place, ParticlePlayType loop = Play_NotLoop);
Weak<SceneObject> SpawnOn(const std::string& name, SceneObject& root, ParticlePlayType loop = Play_Default,
                          glm::vec3 locPos = glm::vec3(0), glm::vec3 locRot = glm::vec3(0));
void RecycleParticle(Weak<SceneObject>& particle);    // takes it away
int UseOf(const SceneObject& particle);               // counts: one that went by itself may show for somebody else now
void Prespawn(const std::string& name);               // so that the first one finds it made
void PlayParticles(SceneObject& object, bool play);   // all effects on it and below, from their beginning
}

// Marks a part of an effect that only some levels of quality show: `ParticleOptimized(high middle)`.
class ParticleOptimized : public Component {
 public:
  bool High = false, Middle = false, Low = false;
  bool IsKept() const;
};
