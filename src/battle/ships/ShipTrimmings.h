// What is about a ship besides her paint: parts that turn, smoke over her funnels, an ornament over her deck, and rings
// of light on the water while skills reach that far.
#pragma once
#include <list>
#include <optional>

#include "battle/projectiles/Attached.h"
#include "battle/ships/AutoRotater.h"

class LightRing;
class ShipController;

class ShipTrimmings {
 public:
  void CreateAddtionParticles(const ShipController& ship, const std::string& chimneyId);   // StdChimney; "": as usual
  void CreatePendantParticles(const ShipController& ship, const std::string& name);
  void HidePendantParticles() { mHidesPendant = true; }
  void Update(const ShipController& ship);   // in each frame
  void Clear();
  glm::vec2 RingSkillRadii{0};   // inner and outer, units; the server tells them

 private:
  struct Ring {
    float radius = 0;   // 0: none
    glm::vec3 colour{1};
  };
  void Show(Weak<LightRing>& shown, const ShipController& ship, const Ring& wanted);
  std::list<Attached> mSmokeParticles;   // one for each funnel
  Attached mPendantParticles;
  bool mHidesPendant = false;
  std::optional<AutoRotater> mRotater;
  Weak<LightRing> mBlockade, mRingSkill[2], mRingSkillWarning[2];
};
