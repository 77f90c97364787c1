// Pools of projectiles, and the kinds that there are.
#include "battle/projectiles/BulletManager.h"

#include "core/assets/resources.h"
#include "core/device/game_quality.h"
#include "core/event_points.h"
#include "core/stages/where.h"
#include "engine/scene/scene_tree.h"
#include "tables/StdBullet.h"

// Keeps projectiles in pools keyed by row and kind, so that a spent one can be fired again. Spawn
// and Prespawn get theirs from Take, which reuses a pooled one or builds one through the maker
// registered for its kind. What Spawn hands out stays in mFlying; Update steps it there and moves
// it to its pool once it is no longer alive. The static calls go through Instance, so they share
// the lists of the current scene's manager.
static Dict<int, BulletKind::Make>& Kinds() {
  // Built on the first call, so kinds can register from other files during static initialisation,
  // in whatever order those files come.
  static Dict<int, BulletKind::Make> kinds;
  return kinds;
}
BulletKind::BulletKind(EBulletType type, Make make) { Kinds().Add(type, make); }

BulletManager& BulletManager::Instance() {
  static Weak<BulletManager> manager;
  // The weak pointer goes empty with its component, and the next call then starts over with empty
  // lists.
  if (!manager) manager = &Scene().NewObject("_BulletManager_").Add<BulletManager>();
  return *manager;
}

static const char* UsualModel(int type) {
  switch (type) {
    case BT_TorpedoBullet:
    case BT_HETorpedoBullet:
    case BT_ZSXIBullet: return "Models/Bullets/Torpedo";
    case BT_WaterBombBullet:
    case BT_SpbWaterBombBullet:
    case BT_MoveWaterBombBullet:
    case BT_AdsorbWaterBombBullet: return "Models/Bullets/Mine";
    case BT_CamouflageWaterBombBullet: return "Models/Bullets/Crate";
    case BT_FloatBuoy: return "Models/Bullets/Buoy";
    case BT_MissileAttackBullet:
    case BT_TrackingMissileBullet: return "Models/Bullets/Missile";
    default: return "Models/Bullets/Shell";
  }
}
// Rules may name models that nobody has drawn: their shots strike all the same.
static std::unique_ptr<SceneObject> NewModel(const StdBullet& info, int type) {
  // Decided when a projectile is built; one that comes from the pool keeps the model it has.
  const bool isPlain = !GameQuality::GameOpenEffect() && !IsInLobby();
  auto model = ResourceManagerSubsystem::LoadResourceInstance(isPlain ? info.Default : info.bullet_res);
  return model ? std::move(model) : ResourceManagerSubsystem::LoadResourceInstance(UsualModel(type));
}

Ref<BulletBase> BulletManager::Take(Row<StdBullet> info, const Pool& pool) {
  if (auto& cached = mCached[pool]; !cached.empty()) {
    // Held here before the erase, which drops the pool's own reference.
    const Ref<BulletBase> bullet = cached.front();
    cached.erase(cached.begin());
    return bullet;
  }
  const BulletKind::Make* make = Kinds().TryGet(pool.second);
  if (!make) {
    LogError(App, "there are no projectiles of type {0}", pool.second);
    return nullptr;
  }
  auto object = NewModel(*info, pool.second);
  if (!object) {
    LogWarn(App, "Spawn Bullet : {0} Failed...", info->bullet_res);
    return nullptr;
  }
  const Ref<BulletBase> bullet = (*make)();
  bullet->Init(info, Object().Adopt(std::move(object)));
  return bullet;
}

Weak<BulletBase> BulletManager::Spawn(Row<StdBullet> info, int guid, int type) {
  if (!info) {
    LogWarn(App, "Spawn Bullet :  Failed...");
    return nullptr;
  }
  // One that has struck but still waits in mFlying to be swept doesn't count, so its number is
  // free at once.
  if (const auto flying = guid >= 0 ? GetBulletByGuid(guid) : nullptr) {
    PointEvent(BulletIDRepeat, Format("{0}|{1}|{2}", guid, flying->bRemote, info->id));
    LogWarn(App, "Spawn Bullet : {0} flies already", guid);
    return nullptr;
  }
  // A row of type 3 gives kind 3 with `type` 0, and kind 10 with `type` 10.
  const Pool pool{info->id, type < 1 ? info->type : type};
  const Ref<BulletBase> bullet = Instance().Take(info, pool);
  if (!bullet) return nullptr;
  // Repeats until the number is one that nothing in flight has. The projectile must not be in
  // mFlying yet, or it would find itself.
  do bullet->Spawn(guid);
  while (GetBulletByGuid(bullet->GetBulletGUID()));
  Instance().mFlying.push_back({bullet, pool});
  return &*bullet;
}
void BulletManager::Prespawn(Row<StdBullet> info) {
  if (!info) return;
  auto& cached = Instance().mCached[{info->id, info->type}];
  if (!cached.empty()) return;
  // The pool is empty here, so Take has to build one. It goes straight to the pool and not to
  // mFlying, so Update doesn't step it.
  if (const Ref<BulletBase> bullet = Instance().Take(info, {info->id, info->type})) {
    bullet->Spawn(-1);
    cached.push_back(bullet);
  }
}
void BulletManager::ForEach(const std::function<void(BulletBase&)>& step) {
  // By index and up to the old count: `step` may fire others, and their push_back may move the
  // list.
  for (std::size_t i = 0, count = Instance().mFlying.size(); i < count; ++i)
    if (const Ref<BulletBase> bullet = Instance().mFlying[i].bullet; bullet->IsAlive()) step(*bullet);
}
Weak<BulletBase> BulletManager::GetBulletByGuid(int guid) {
  for (auto& [bullet, pool] : Instance().mFlying)
    if (bullet->IsAlive() && bullet->GetBulletGUID() == guid) return &*bullet;
  return nullptr;
}

// Hits may fire others: those fly from the next frame on.
void BulletManager::Update() {
  for (std::size_t i = 0, count = mFlying.size(); i < count; ++i) {
    const Ref<BulletBase> bullet = mFlying[i].bullet;
    // A step that fails ends this projectile alone; the others still get theirs.
    if (bullet->IsAlive() && !Guard("a projectile", [&] { bullet->UpdateBullet(); })) bullet->Destroy();
  }
  // Sorted out after the loop above, so that its indices hold. Those still alive keep their order.
  List<Flight> flying;
  for (Flight& flight : mFlying)
    if (flight.bullet->IsAlive())
      flying.push_back(std::move(flight));
    else
      mCached[flight.pool].push_back(std::move(flight.bullet));
  mFlying = std::move(flying);
}
