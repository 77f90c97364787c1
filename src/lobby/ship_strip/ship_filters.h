// Kinds by which lists of the player's ships can be narrowed.
#pragma once
#include <span>

struct ShipFilter {
  const char *node, *caption;   // of its tab
  int type;                     // EWarShipType
  int abroad = 0;   // in StdFunctionSwitch: what shows it outside the domestic edition; 0: it is always there
  bool IsOffered() const;
};
std::span<const ShipFilter> ShipFilters();   // all ships first
