// Pools of effects, one for each name.
#include "battle/projectiles/ParticleManager.h"

#include "core/assets/resources.h"
#include "core/device/path_manager.h"
#include "core/scenes/pools.h"
#include "engine/scene/scene_tree.h"

// A particle's object is named for its effect: that leads back to the pool.
static Ref<GameObjectMemoryPool> PoolOf(const std::string& name) {
  const std::string path = PathManager::GetGameParticlePath(name);
  const auto pool = MemoryPoolManager::GetOrCreatePool(path);
  pool->BindFactory([path] { return ResourceManagerSubsystem::LoadResourceInstance(path); });
  return pool;
}

static Weak<SceneObject> SpawnAt(const std::string& name, Weak<SceneObject> parent, glm::vec3 place) {
  const Weak<SceneObject> particle = name.empty() ? nullptr : PoolOf(name)->Spawn();
  if (particle) particle->name = name, particle->SetParent(parent), particle->position = place;
  return particle;
}
Weak<SceneObject> ParticleManager::Spawn(const std::string& name, glm::vec3 place) {
  return SpawnAt(name, nullptr, place);
}
Weak<SceneObject> ParticleManager::SpawnOn(const std::string& name, SceneObject& parent) {
  return SpawnAt(name, &parent, glm::vec3(0));
}
void ParticleManager::RecycleParticle(Weak<SceneObject>& particle) {
  if (particle) PoolOf(particle->name)->DeSpawn(particle);
  particle = nullptr;
}
