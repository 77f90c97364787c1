// The hunted beast in the harbour's sea, in place of the player's ship. It fires now and then.
#pragma once
#include "data/tables/meta_data.h"

struct StdFleetBossRandom;

class BeastAtSea {
 public:
  void Show(const StdFleetBossRandom& beast);   // does nothing where no ship is on show
  void Update();                                // in each frame
  void Hide();                                  // the player's ship is back

 private:
  int mShip = 0;   // StdWarship; 0: it isn't there
  double mNextSalvo = 0;
};
