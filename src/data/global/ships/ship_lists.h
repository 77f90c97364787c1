// Ships as handbooks show them, whether the player has them or not.
#pragma once
#include "data/global/store.h"

class AWarship;

inline namespace GlobalDatas {
List<int> AllShipIdArray();              // of the research tree; those that rose in stars by what they are now
int GetLevelUpStarShip(int shipId);      // what she is now
Ref<AWarship> GetAwarShip(int shipId);   // the player's, else one to look at; none: there is no such ship
Ref<AWarship> GetSixShip(const Ref<AWarship>& fiveWarShip);
}
