// How the kinds of paints differ on their screens: a line for each PaintType.
#pragma once
#include "core/lookups/theme_paintings.h"

struct PaintKind {
  const char* use;     // caption of the button that puts it on
  bool hasShipTypes;   // sorted by types of ships
  int weapon = 0;      // that it changes, and that shows it by firing: EShipWeaponSlotType; 0: none
  float pause = 3;     // seconds until it may fire again
};
const PaintKind& KindOf(int type);   // PaintType
