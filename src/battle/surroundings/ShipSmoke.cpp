// Lays clouds of smoke and tells who stands in one.
#include "battle/surroundings/ShipSmoke.h"

#include "battle/ships/ShipController.h"
#include "core/assets/resources.h"
#include "core/scenes/pools.h"
#include "engine/world/particle_effect.h"

// In the order they were laid, which is why the first match in FreeShipSmokeEffect is the oldest.
static List<ShipSmokeEffectManager::ShipSmokeEffect> gSmokes;

static Ref<GameObjectMemoryPool> Clouds() {
  static const std::string path = "Models/Items/Smoke/Smoke";
  const auto pool = MemoryPoolManager::GetOrCreatePool(path);
  pool->BindFactory([] { return ResourceManagerSubsystem::LoadResourceInstance(path); });
  return pool;
}

void ShipSmokeEffectManager::CreateShipSmokeEffect(int unit, glm::vec3 place, float radius) {
  // The clouds are held weakly, so entries can outlast them. They are swept here, before a new one
  // is added.
  std::erase_if(gSmokes, [](const ShipSmokeEffect& smoke) { return !smoke.Cloud; });   // their scene has ended
  const Weak<SceneObject> cloud = Clouds()->Spawn();
  if (!cloud) return;
  cloud->SetWorldPosition(place);
  // Sets the size of all the cloud's effects anew at each spawn, since a pooled cloud may come
  // back with the radius of its last use.
  for (auto& effect : cloud->GetBelow<ParticleEffect>()) effect->size = radius;
  gSmokes.push_back({unit, cloud, place, radius});
}

void ShipSmokeEffectManager::FreeShipSmokeEffect(int unit) {
  const auto smoke = std::find_if(gSmokes.begin(), gSmokes.end(), [&](auto& one) { return one.UnitIndex == unit; });
  if (smoke == gSmokes.end()) return;
  // Back to the pool rather than destroyed; a cloud that is already gone only loses its entry.
  if (smoke->Cloud) Clouds()->DeSpawn(smoke->Cloud);
  gSmokes.erase(smoke);
}

// Ends because each call finds at least the first entry and erases one.
void ShipSmokeEffectManager::FreeAllShipSmoke() {
  while (!gSmokes.empty()) FreeShipSmokeEffect(gSmokes[0].UnitIndex);
}

bool ShipSmokeEffectManager::IsInShipSmoke(const ShipController& ship) {
  if (ship.IsTeam()) return false;
  const glm::vec3 place = ship.GetDectectionPostion();
  return std::any_of(gSmokes.begin(), gSmokes.end(), [&](const ShipSmokeEffect& smoke) {
    // The distance counts height too, and a ship exactly on the edge is outside.
    return smoke.Cloud && glm::distance(place, smoke.Position) < smoke.Radius;
  });
}
