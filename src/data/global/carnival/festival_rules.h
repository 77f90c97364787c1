// What the festival's screens ask of its rules and of the player's state: which floor of the tower is next, who has
// sailed there already, what his score and his best time have earned.
#pragma once
#include "data/tables/meta_data.h"
#include "engine/lang.h"

struct StdFestivalPVE;
struct StdFestivalPVEDetail;
struct StdFestivalPVEParam;
struct StdFestivalPVEReward;

enum class FestivalMode { Tower = 1, Survival, Monster };   // PVEType

Row<StdFestivalPVEParam> CurrentFestival();                                   // none: there is none
std::int64_t EndOfFestival();                                                 // the server's, or else the rules'
Row<StdFestivalPVE> FestivalRow(FestivalMode mode);                           // of the current festival
Row<StdFestivalPVEDetail> FestivalBattle(FestivalMode mode, int floor = 1);   // none: it has no such floor
List<Row<StdFestivalPVEDetail>> TowerFloors();                                // the lowest first

int CurrentTowerFloor();                                    // the first that isn't passed, or else the last
int FestivalEntriesLeft(const StdFestivalPVEDetail& row);   // today; below 0 if he came more often than he may
struct TowerCrew {
  List<std::uint32_t> ships, commanders, pets;
};
TowerCrew SailedInTower();   // they can't again

int FestivalTier(std::uint32_t score);       // 1 and up: one whose bonuses are all earned
int ScoreOfFestivalTier(int tier);           // with which it is
Row<StdFestivalPVEReward> SurvivalPrize();   // for the best time
