// How far each line of a ship's development has been pushed, for the ship adviser: in levels, ranks, stars and filled
// places, which fight capacity isn't.
#pragma once
#include "engine/lang.h"

class AWarship;
namespace PROTO_KEEPSAKE {
struct TKeepsake;
}

inline namespace GlobalDatas {
struct CapacityProgress {
  float Max = 0, Cur = 0;   // Max 0: there is nothing to develop. What is still to be had counts as 0 of 1
  float Share() const { return Max > 0 ? Cur / Max : 0; }
};

CapacityProgress GetShipCapacityProgress(const AWarship& ship);   // her hull
CapacityProgress GetShipWeaponCapacity(const AWarship& ship);     // weapons of six stars count in full
CapacityProgress GetShipWeaponRebuildCapacity(const AWarship& ship);
CapacityProgress GetShipSubPartCapacity(const AWarship& ship);
CapacityProgress GetShipPetCapacity(const AWarship& ship);
CapacityProgress GetShipSpecialDeviceCapacity(const AWarship& ship);

// Of what a type of ship shares
CapacityProgress GetShipSkillCapacity(int shipType);
CapacityProgress GetShipSkillRunesCapacity(int shipType);
CapacityProgress GetShipMemberCapacity(int shipType);
CapacityProgress GetShipCommonderCapacity(int shipType);
CapacityProgress GetShipCommonderEauipCapacity(int shipType);
CapacityProgress GetShipCommonderEauipStarCapacity(int shipType);

CapacityProgress GetShipStarAtlasLevelCapacity(int starMap);
CapacityProgress GetShipStarAtlasCardCapacity(int starMap);
CapacityProgress GetShipKeepsakeStarCapacity(const PROTO_KEEPSAKE::TKeepsake& keepsake);
CapacityProgress GetShipKeepsakeRankCapacity(const PROTO_KEEPSAKE::TKeepsake& keepsake);
CapacityProgress GetShipKeepsakeLevelCapacity(const PROTO_KEEPSAKE::TKeepsake& keepsake);
}
