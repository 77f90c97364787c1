// Ships as handbooks show them, whether the player has them or not.
#pragma once
#include "data/global/store.h"

class AWarship;

inline namespace GlobalDatas {
// Of the research tree, in its order; those that rose in stars by what they are now. `type`: EWarShipType, 0 for all
List<int> AllShipIdArray(int type = 0);
int GetLevelUpStarShip(int shipId);      // what she is now
Ref<AWarship> GetAwarShip(int shipId);   // the player's, else one to look at; none: there is no such ship
Ref<AWarship> GetSixShip(const Ref<AWarship>& fiveWarShip);
// Those that have fought most, then the player's own, then by quality and power: handbooks go by the scores that they
// ask the server for, the workshop by what it has told of each source.
List<Ref<AWarship>> InHandbookOrder(List<Ref<AWarship>> ships);
List<Ref<AWarship>> InWorkshopOrder(List<Ref<AWarship>> ships);
}
