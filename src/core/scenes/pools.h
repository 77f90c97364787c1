// Scene objects that come and go often, kept for reuse: the models that skills show for a moment.
//   Ref<GameObjectMemoryPool> pool = MemoryPoolManager::GetOrCreatePool(path);
//   pool->BindFactory([path] { return ResourceManagerSubsystem::LoadResourceInstance(path); });
//   Weak<SceneObject> model = pool->Spawn();   … later: pool->DeSpawn(model);
#pragma once
#include <functional>
#include <memory>
#include <string>

#include "engine/scene/scene_object.h"

class GameObjectMemoryPool {
 public:
  using Factory = std::function<std::unique_ptr<SceneObject>()>;
  void BindFactory(Factory factory);   // the first one stays
  Weak<SceneObject> Spawn();           // active; none when nothing is idle and nothing could be made
  void DeSpawn(Weak<SceneObject> object);
  void Clear() { mIdle.clear(); }   // the idle objects go with their scene

 private:
  Factory mFactory;
  List<Weak<SceneObject>> mIdle;   // the one returned last is reused first
};

namespace MemoryPoolManager {
Ref<GameObjectMemoryPool> GetPool(const std::string& poolName);   // none: there isn't one
Ref<GameObjectMemoryPool> GetOrCreatePool(const std::string& poolName);
void RemovePool(const std::string& poolName);
}
