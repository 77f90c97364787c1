// One of the player's ships in the older look: her picture in a frame of her quality, and what can be done for her.
// Fragment `ShipCell`.
#pragma once
#include "ui/cells/ShipFace.h"

class PlayerShipItemButton : public GUIGridCell {
 public:
  // IsStrict: marked only when her whole next rank can be paid, as where she is picked for something.
  void Show(const AWarship& ship, bool IsStrict = false);

 private:
  Slot<ShipFace> mFace{this, "."};
  Node mShipState{this, "State?"};   // she can be taken further
};
