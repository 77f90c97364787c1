// What goes into battle with a ship, one entry for each thing that the player can change: paint, skills, crew …
#pragma once
#include "core/callback.h"

struct LoadoutEntry {
  std::string name;
  List<std::string> lines;    // what is fitted; empty: nothing
  Callback change;            // leads to its screen
  bool isOpen = true;         // the player has this feature
  bool isShown = true;        // it makes sense for that ship
  std::uint32_t figure = 0;   // StdHeadSkin: who stands beside it
};
LoadoutEntry LoadoutOf(int entry, int ship);   // of StdFunctionPrepareRank, of StdWarship

std::string NothingFitted();
