// The consumables of a battle: what its mode allows, and what a ship takes of it.
#pragma once
#include "data/tables/meta_data.h"

struct StdArenaItemMode;

struct CarriedItem {
  std::string icon;       // a path
  int limit = 0;          // 0: forbidden
  int stock = -1;         // below 0: no matter
  bool isChosen = true;   // else there is room for it
  bool IsShort() const { return stock >= 0 && stock < limit; }
};

Row<StdArenaItemMode> GetStdArenaItemMode(int match, int pveType);   // MATCH_MODE; none: everything as the ship has it
constexpr int kOtherMatches = 999;                                   // a group; the others are a MATCH_MODE each
int ArenaItemGroup(Row<StdArenaItemMode> mode);                      // under which the player's choice is kept
List<CarriedItem> AllowedItems(Row<StdArenaItemMode> mode);
List<CarriedItem> ItemsForShip(int ship);   // what she has room for
List<CarriedItem> ItemsOfShip(int ship, Row<StdArenaItemMode> mode);
