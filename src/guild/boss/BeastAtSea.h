// The hunted beast in the harbour's sea, in place of the player's ship. It fires now and then.
#pragma once
#include "lobby/showcase/DepotShipController.h"

struct StdFleetBossRandom;

class BeastAtSea {
 public:
  void Show(const StdFleetBossRandom& beast);   // does nothing where no ship is on show
  void Update();                                // in each frame
  void Hide();                                  // the player's ship is back

 private:
  Weak<DepotShipController> mShip;   // none: it isn't there, or another one took its place
  int mHull = 0;                     // its kind
  double mNextSalvo = 0;
};
