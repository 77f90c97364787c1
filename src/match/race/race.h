// What the race's screens ask of its rules.
#pragma once
#include "data/tables/meta_data.h"

struct StdIndividualRace;
struct StdWarship;

struct RaceShip {           // that it allows
  int ship = 0, type = 0;   // EWarShipType
  int skills[2] = {};       // of StdIndividualRaceSkill; 0: there is none
};
Row<StdIndividualRace> RaceNow();   // none: the server hasn't told
List<RaceShip> RaceShips();
std::string SkillsName(int skills);
std::int64_t InvitationLeft();   // seconds; below 0: nobody calls him
