// A pool for each effect, and how effects find their way back.
#include "battle/projectiles/ParticleManager.h"

#include "core/assets/resources.h"
#include "core/device/game_quality.h"
#include "core/device/path_manager.h"
#include "engine/assets/templates.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "engine/world/particle_effect.h"

// Spawning takes an idle instance from the pool of its path, or makes one, hangs it under its root
// or under the pool, and plays it. From then on a component on the instance watches it and hands
// it back when it is over, unless the owner has to do that. Instances are switched off and kept,
// so whatever one use changes must be set again at the next. The level of quality acts twice: on
// the parts when an instance is made, on its share of particles and its time at each use.
bool ParticleOptimized::IsKept() const {
  switch (GameQuality::Quality()) {
    case Quality_Low: return Low;
    case Quality_Middle: return Middle;
    case Quality_None: return true;
    default: return High;
  }
}
// The three words are plain flags. A part that has none of them is left out at every level except
// Quality_None.
static const ComponentWord kOptimized{"ParticleOptimized", [](SceneObject& object, const TemplateSettings& settings) {
                                        auto& part = object.Add<ParticleOptimized>();
                                        part.High = settings.Has("high");
                                        part.Middle = settings.Has("middle");
                                        part.Low = settings.Has("low");
                                      }};

namespace {
class ParticleRecycle : public Component {
 public:
  std::string path;   // of its pool
  glm::vec3 scale;    // in its template
  int uses = 0;
  void Begin(ParticlePlayType loop);
  void Update() override;

 private:
  ParticlePlayType mLoopType = Play_Default;
  float mLiveTime = 0;   // seconds until it goes, whatever it shows
  // Filled at the first Begin, in the order in which GetBelow lists the effects. Index i has to
  // mean the same effect at each later use.
  List<bool> mLoopsInTemplate;
};

namespace {
class Pools : public Component {
 public:
  Dict<std::string, List<Weak<SceneObject>>> idle;   // by path; the one that came back last stands first
  static Pools& Instance() {
    static Weak<Pools> pools;   // made anew in each scene
    if (!pools) pools = &Scene().NewObject("_ParticleManager_").Add<Pools>();
    return *pools;
  }
  // An effect that is idle already is left alone. Otherwise one that went by itself and is then
  // recycled by its owner would be listed twice, and two users would get the same object.
  void Return(ParticleRecycle& particle) {
    SceneObject& object = particle.Object();
    if (idle[particle.path].Contains(&object)) return;
    object.SetActive(false);
    // Taken off its root, so that it does not go when the root is destroyed.
    object.SetParent(&Object());
    // Take reads from the other end, so the one that has rested longest is used first.
    idle[particle.path].insert(idle[particle.path].begin(), &object);
  }
};
}   // namespace

void ParticleRecycle::Begin(ParticlePlayType loop) {
  ++uses;
  mLoopType = loop;
  mLiveTime = GameQuality::Quality() == Quality_Low ? 1.5f : 2;
  const auto effects = Object().GetBelow<ParticleEffect>(true);
  // Must come before the loops are written below, or the setting of an earlier use would pass for
  // the template's.
  if (mLoopsInTemplate.empty())
    for (auto& effect : effects) mLoopsInTemplate.push_back(effect->loop);
  for (auto& effect : effects) effect->share = GameQuality::Quality() == Quality_Low ? 0.6f : 1;
  // Play_NotLoop gives false for each effect, Play_NotRecycleSelf gives true, and Play_Default
  // brings back what the template had.
  for (std::size_t i = 0; i < effects.size(); ++i)
    effects[i]->loop = loop == Play_Default ? mLoopsInTemplate[i] : loop == Play_NotRecycleSelf;
}
void ParticleRecycle::Update() {
  if (mLoopType == Play_NotRecycleSelf) return;
  mLiveTime -= gClock.delta;
  // The time limit counts for Play_NotLoop alone. Play_Default may run past it, until its effect
  // is no longer alive.
  const bool isOver = mLoopType == Play_NotLoop && mLiveTime < 0;
  if (isOver || !Object().Get<ParticleEffect>()->IsAlive()) Pools::Instance().Return(*this);
}
}

// Parts that the level of quality leaves out, and names that nobody takes for parts of a ship.
static void Prepare(SceneObject& effect) {
  // The root stays even when it is marked, because it is what the pool keeps and hands out.
  for (auto& part : effect.GetBelow<ParticleOptimized>(true))
    if (part && !part->IsKept() && &part->Object() != &effect) Destroy(Weak<SceneObject>(&part->Object()));
  effect.Walk([](const SceneObject& part) {
    if (part.name.find("_PS") == part.name.npos && part.name.find("Bone") == part.name.npos)
      const_cast<SceneObject&>(part).name = "_PS" + part.name;
    return true;
  });
}

// The new instance hangs under the pool but is not listed as idle: Take hands it straight out, and
// Prespawn lists it.
static Weak<SceneObject> Make(const std::string& path) {
  auto made = ResourceManagerSubsystem::LoadResourceInstance(path);
  if (!made || !made->Get<ParticleEffect>()) {
    LogWarn(App, "Particle : {0} NOT found!!!", path);
    return nullptr;
  }
  Prepare(*made);
  auto& way = made->Add<ParticleRecycle>();
  way.path = path;
  way.scale = made->scale;
  made->SetActive(false);
  return &Pools::Instance().Object().Adopt(std::move(made));
}
static Weak<SceneObject> Take(const std::string& path) {
  auto& idle = Pools::Instance().idle[path];
  while (!idle.empty()) {   // some may have gone with what they stood on
    const Weak<SceneObject> particle = idle.back();
    idle.pop_back();
    if (particle) return particle;
  }
  return Make(path);
}

static std::string PathOf(const std::string& name) {   // rules may give the whole path
  return name.find("Particles/") == name.npos ? PathManager::GetGameParticlePath(name) : name;
}

static Weak<SceneObject> SpawnInner(ParticlePlayType loop, const std::string& name, Weak<SceneObject> root,
                                    glm::vec3 place, glm::vec3 angles) {
  if (name.empty() || (root && !root->IsActiveInHierarchy())) return nullptr;
  const Weak<SceneObject> particle = Take(PathOf(name));
  if (!particle) return nullptr;
  particle->SetParent(root ? root : Weak<SceneObject>(&Pools::Instance().Object()));
  particle->position = place;
  particle->SetAngles(angles);
  // Back to the template's scale, so that no change from an earlier use lasts.
  particle->scale = particle->Get<ParticleRecycle>()->scale;
  // Before SetActive and PlayParticles, so that loops and share are set when the effects start.
  particle->Get<ParticleRecycle>()->Begin(loop);
  particle->SetActive(true);
  ParticleManager::PlayParticles(*particle, true);
  return particle;
}
Weak<SceneObject> ParticleManager::Spawn(const std::string& name, glm::vec3 place, ParticlePlayType loop) {
  return SpawnInner(loop, name, nullptr, place, glm::vec3(0));
}
Weak<SceneObject> ParticleManager::SpawnOn(const std::string& name, SceneObject& root, ParticlePlayType loop,
                                           glm::vec3 place, glm::vec3 angles) {
  return SpawnInner(loop, name, &root, place, angles);
}
void ParticleManager::RecycleParticle(Weak<SceneObject>& particle) {
  const auto way = particle ? particle->Get<ParticleRecycle>() : nullptr;
  if (way)
    Pools::Instance().Return(*way);
  else if (particle)   // of the interface: it is kept where it stands
    particle->SetActive(false);
  particle = nullptr;
}
// An owner that noted 3 and now reads 4 has lost its effect to another use, and should not recycle
// it.
int ParticleManager::UseOf(const SceneObject& particle) {
  const auto way = particle.Get<ParticleRecycle>();
  return way ? way->uses : 0;
}
void ParticleManager::Prespawn(const std::string& name) {
  if (name.empty()) return;
  auto& idle = Pools::Instance().idle[PathOf(name)];
  if (!idle.empty()) return;
  if (const auto particle = Make(PathOf(name))) idle.push_back(particle);
}
void ParticleManager::PlayParticles(SceneObject& object, bool play) {
  for (auto& effect : object.GetBelow<ParticleEffect>())
    if (play) {
      effect->Rewind();
      effect->Play();
    } else
      effect->Stop();
}
