// Pools of projectiles, and the kinds that there are.
#include "battle/projectiles/BulletManager.h"

#include "core/assets/resources.h"
#include "engine/scene/scene_tree.h"
#include "settings/game_quality.h"
#include "tables/StdBullet.h"

static Dict<int, BulletKind::Make>& Kinds() {
  static Dict<int, BulletKind::Make> kinds;
  return kinds;
}
BulletKind::BulletKind(int type, Make make) { Kinds().Add(type, make); }

BulletManager& BulletManager::Instance() {
  static Weak<BulletManager> manager;
  if (!manager) manager = &Scene().NewObject("_BulletManager_").Add<BulletManager>();
  return *manager;
}

Ref<BulletBase> BulletManager::Take(Row<StdBullet> info) {
  if (auto& cached = mCached[info->id]; !cached.empty()) {
    Ref<BulletBase> bullet = std::move(cached.front());
    cached.erase(cached.begin());
    return bullet;
  }
  const BulletKind::Make* make = Kinds().TryGet(info->type);
  if (!make) return NOT_BUILT_YET(Format("projectiles of type {0}", info->type)), nullptr;
  auto object =
      ResourceManagerSubsystem::LoadResourceInstance(GameQuality::GameOpenEffect() ? info->bullet_res : info->Default);
  if (!object) return LogWarn(App, "Spawn Bullet : {0} Failed...", info->bullet_res), nullptr;
  Ref<BulletBase> bullet = (*make)();
  bullet->Init(info, Object().Adopt(std::move(object)));
  return bullet;
}

Weak<BulletBase> BulletManager::Spawn(Row<StdBullet> info, int guid) {
  Ref<BulletBase> bullet = info ? Instance().Take(info) : nullptr;
  if (!bullet) return nullptr;
  bullet->Spawn(guid);
  return &*Instance().mFlying.emplace_back(std::move(bullet));
}
Weak<BulletBase> BulletManager::GetBulletByGuid(int guid) {
  for (auto& bullet : Instance().mFlying)
    if (bullet->IsAlive() && bullet->GetBulletGUID() == guid) return &*bullet;
  return nullptr;
}

// Hits may fire others: those fly from the next frame on.
void BulletManager::Update() {
  for (std::size_t i = 0, count = mFlying.size(); i < count; ++i)
    if (mFlying[i]->IsAlive()) Guard("a projectile", [&] { mFlying[i]->UpdateBullet(); });
  List<Ref<BulletBase>> flying;
  for (auto& bullet : mFlying)
    (bullet->IsAlive() ? flying : mCached[bullet->BulletInfo()->id]).push_back(std::move(bullet));
  mFlying = std::move(flying);
}
