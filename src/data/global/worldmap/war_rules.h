// The numbers that the war on the world map goes by.
#pragma once
#include <string>

struct SLGMapParam {
  float MapGridProctedTime = 0;   // seconds for which a grid can't be attacked once it was taken
  int MapHUDShowLevel = 0;        // from which on a place bears its name
  int ShipMinStar = 0, ShipMaxStar = 0, ShipMinRank = 0, ShipMaxRank = 0;   // of ships in war teams
  int ActionNumMax = 0;                                                     // orders a day
  int FightGroupFreeNum = 0, FightGroupCostNum = 0;                         // gatherings a day, free and paid
  int FightGroupCostItem = 0, FightGroupCostItemNum = 0;                    // what a paid one takes
  int SelfOccopedMax = 0;                       // grids on which the player's teams may stay
  int MapLineMax = 10;                          // marches that are drawn
  int IsAttackOpen = 1, IsSelfAttackOpen = 2;   // 1: on others, on the own country's grids
  int GridMaxStationed = 0;                     // teams that a grid has room for
};
SLGMapParam GetSLGMapParam();

int WarParam(int id, int usual = 0);                // one of the rules; `usual` without it
std::string GetSLGMapBuildName(int buildingType);   // "Fishery"
constexpr bool MayBeHeld(int buildingType) { return buildingType != 0 && buildingType != 999; }   // not uncharted
