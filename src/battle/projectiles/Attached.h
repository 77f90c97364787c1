// An effect that its owner shows and takes away again: `mShield.Show("shield_bubble", *body);`. It goes back to its
// pool by itself when the owner ends.
#pragma once
#include "battle/projectiles/ParticleManager.h"

class Attached {
 public:
  Attached() = default;
  Attached(const Attached&) = delete;
  ~Attached() { Hide(); }
  bool IsShown() const { return bool(mEffect); }
  Weak<SceneObject> Effect() const { return mEffect; }

  // Instead of what it showed before. On: it goes along with that.
  void Show(const std::string& name, SceneObject& on, glm::vec3 place = glm::vec3(0),
            ParticlePlayType loop = Play_NotRecycleSelf) {
    Take(name, ParticleManager::SpawnOn(name, on, loop, place));
  }
  void ShowAt(const std::string& name, glm::vec3 place, ParticlePlayType loop = Play_NotRecycleSelf) {
    Take(name, ParticleManager::Spawn(name, place, loop));
  }
  void Keep(const std::string& name, SceneObject& on, glm::vec3 place = glm::vec3(0)) {   // the same goes on
    if (!mEffect || name != mName) Show(name, on, place);
  }
  void Hide() { Take("", nullptr); }
  void SetSeen(bool seen) {   // hidden for a while, with what it goes along with
    if (mEffect && mEffect->IsActive() != seen) mEffect->SetActive(seen);
  }

 private:
  void Take(const std::string& name, Weak<SceneObject> effect) {
    if (mEffect && ParticleManager::UseOf(*mEffect) == mUse) ParticleManager::RecycleParticle(mEffect);
    mEffect = effect;
    mUse = effect ? ParticleManager::UseOf(*effect) : 0;
    mName = name;
  }
  Weak<SceneObject> mEffect;
  int mUse = 0;
  std::string mName;
};
