// What the sea chart shows in a battle-royale besides the rest: skill packages, supplies from the air, areas with
// effects, the ring of poison. Whoever looks after them calls these whenever something changes.
#pragma once
#include <glm/glm.hpp>

#include "engine/lang.h"

struct RoyaleRing {
  glm::vec3 mDrugRing{0}, mSafeRing{0};   // their middles
  float mDrugRange = 0, mSafeRange = 0;   // units
};
struct RoyaleArea {
  int UintIndex = 0, ParticleType = 0;   // of StdBattleCircleEffects
  std::uint32_t Camp = 0;
  glm::vec3 Postion{0};
  float Range = 0;
};

inline namespace DiamondBattleMapItemLogic {
void UpdateSkillPackages(int unit, int packageID, glm::vec3 place, bool isShown);   // packageID: its row in the rules
void UpdateDiamondBattleAir(int unit, glm::vec3 place, float heading, bool flies);
void UpdateDrugCricle(const RoyaleRing* ring);   // none: there is no ring
void UpdateFogArean(const RoyaleArea& area, bool add);
void UpdateFogAreanRange(int unit, float range);
}
