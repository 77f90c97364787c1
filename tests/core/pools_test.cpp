// Objects that are used again.
#include "core/scenes/pools.h"

#include <gtest/gtest.h>

#include "engine/scene/scene_tree.h"

TEST(Pools, WhatCameBackLastIsUsedFirst) {
  ResetScene();
  const auto pool = MemoryPoolManager::GetOrCreatePool("a");
  EXPECT_EQ(MemoryPoolManager::GetOrCreatePool("a"), pool);
  EXPECT_FALSE(pool->Spawn()) << "nothing to make one with";
  int made = 0;
  pool->BindFactory([&] { return std::make_unique<SceneObject>(Format("{0}", ++made)); });
  pool->BindFactory([] { return nullptr; });
  const auto first = pool->Spawn(), second = pool->Spawn();
  pool->DeSpawn(first);
  pool->DeSpawn(second);
  pool->DeSpawn(second);
  EXPECT_FALSE(first->IsActive());
  EXPECT_EQ(pool->Spawn(), second);
  EXPECT_EQ(pool->Spawn(), first);
  EXPECT_TRUE(first->IsActive());
  pool->DeSpawn(first);
  Destroy(first);
  EXPECT_EQ(pool->Spawn()->name, "3") << "the first went with its scene";
  MemoryPoolManager::RemovePool("a");
  ResetScene();
}
