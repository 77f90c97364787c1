// Keeps what isn't in use switched off.
#include "core/scenes/pools.h"

#include "engine/scene/scene_tree.h"

// A pool hands out objects and takes them back switched off, and calls its factory only when no
// living idle one is left. New objects are adopted by the scene, which owns them; the pool holds
// weak references, so an idle object may vanish. Named pools are shared through gPools.
void GameObjectMemoryPool::BindFactory(Factory factory) {
  if (!mFactory) mFactory = std::move(factory);
}

Weak<SceneObject> GameObjectMemoryPool::Spawn() {
  Weak<SceneObject> object;
  while (!object && !mIdle.empty()) {   // some may have gone with their scene
    object = mIdle.back();
    mIdle.pop_back();
  }
  if (!object && mFactory)
    if (auto made = mFactory()) object = &Scene().Adopt(std::move(made));
  if (object) object->SetActive(true);
  return object;
}

void GameObjectMemoryPool::DeSpawn(Weak<SceneObject> object) {
  // An object listed twice would be handed to two callers.
  if (!object || mIdle.Contains(object)) return;
  object->SetActive(false);
  mIdle.push_back(object);
}

static Dict<std::string, Ref<GameObjectMemoryPool>> gPools;

Ref<GameObjectMemoryPool> MemoryPoolManager::GetPool(const std::string& poolName) {
  const auto* pool = gPools.TryGet(poolName);
  return pool ? *pool : nullptr;
}

Ref<GameObjectMemoryPool> MemoryPoolManager::GetOrCreatePool(const std::string& poolName) {
  Ref<GameObjectMemoryPool>& pool = gPools[poolName];
  if (!pool) pool = New<GameObjectMemoryPool>();
  return pool;
}

void MemoryPoolManager::RemovePool(const std::string& poolName) {
  // Others may still hold this pool, so it is emptied as well as forgotten.
  if (const auto pool = GetPool(poolName)) pool->Clear();
  gPools.Remove(poolName);
}
