// Under which lines of the report (EReportFieldID) a battle counts what weapons do.
#pragma once
#include "core/lookups/report_fields.h"
#include "tools/standin/servers/battle/figures.h"

namespace standin {
struct WeaponLines {
  int shots, hits, done, taken;   // the last two: damage. -1: the report has no such line
};

// Gives the four lines for one kind of weapon. Callers must test each for -1 before they count
// under it.
inline WeaponLines LinesOf(int kind) {   // WeaponKind
  switch (kind) {
    case kSecondaryGun:
      return {EReportField_SubCannosAtk, EReportField_SubCannosHit, EReportField_SubCannosDamage,
              EReportField_SubCannosDecHP};
    case kTorpedo:
      return {EReportField_TorpedoFishAtk_Warship, EReportField_TorpedoFishHit_Warship, EReportField_TorpedoDamage,
              EReportField_TorpedoDecHP};
    case kTorpedoPlane:
      return {EReportField_TorpedoFishAtk_Plane, EReportField_TorpedoFishHit_Plane, EReportField_TorpedePlaneDamage,
              EReportField_TorpedePlaneDecHP};
    case kBomber:
      return {EReportField_BomberAtk, EReportField_BomberHit, EReportField_BomberPlaneDamage,
              EReportField_BomberPlaneDecHP};
    case kMine: return {EReportField_MineAtk, EReportField_MineHit, EReportField_MineDamage, EReportField_MineDecHP};
    // Missiles have a line for damage done but none for shots or hits.
    case kMissile: return {-1, -1, EReportField_MissileDamage, EReportField_ArtilleryDecHP};   // taken: as shells
    // Nothing that this kind does is counted.
    case kRing: return {-1, -1, -1, -1};
    // Burning lava shares the lines of any other fire.
    case kLavaBurns:
    case kBurns: return {-1, -1, EReportField_FireDamage, EReportField_FireDecHP};
    case kLeaks: return {-1, -1, EReportField_WaterDamage, EReportField_WaterDecHP};
    // Every kind without a case of its own counts as artillery. A new kind of weapon lands here
    // too, silently, until it is given a case.
    default:
      return {EReportField_ArtilleryAtk, EReportField_ArtilleryHit, EReportField_ArtilleryDamage,
              EReportField_ArtilleryDecHP};
  }
}
}
