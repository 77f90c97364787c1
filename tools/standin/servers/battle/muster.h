// Who meets in a battle. Opposite places have ships of the same type and stars, and captains of the same temper:
// neither side is the stronger one.
#pragma once
#include <memory>
#include <random>

#include "engine/lang.h"

namespace standin {
struct SeaCaptain;
struct Temper {
  float boldness = 1, aim = 1;   // how near he goes to enemies, and how long he stays; how wide he aims
};
enum Order {   // of who leads them: orders.h
  kFreeHand,
  kSameTarget,   // as the flagship's
  kEscorts,      // between her and the enemy
  kSkirmishes,   // round the enemy, at a distance
  kGuardsAir,
  kTorpedoRun,   // past the enemy, and away
  kLongRange,
  kAirRaids,
  kAmbushes   // under water until she is near
};
struct Sailor {
  std::string name;
  int ship = 0;   // by the rules' number
  int level = 1;
  Temper temper;
  int rank = 0;         // of his ship; 0: like the captains'
  float strength = 1;   // of her hull, as a share of what such a ship has
  Order order = kFreeHand;
  std::string fleet;                         // that he sails for; may be empty
  bool isSummoned = false;                   // by a skill, for a while
  std::shared_ptr<const SeaCaptain> owner;   // has made her what she is; none: she is as the yard builds them
};
struct Fleets {   // of a battle against the computer: who sails with its captain, and against him
  List<Sailor> friends, enemies;
  bool areRivals = false;   // each enemy is a side of her own
  bool isHunt = false;      // of one great enemy, who is as strong as her hunters are good
  float apart = 1;          // when they begin: of the usual way between both sides
};
struct Pair {
  Sailor sailors[2];
};
// One for each entry of `models`: a ship that a captain brings, or 0. Stars: the others'.
List<Pair> Muster(std::mt19937& random, const List<int>& models, int stars);
int StarsOf(int ship);
int LevelFor(int stars);   // of captains who command such ships
}
