// One of the player's ships in the older look: her picture in a frame of her quality, and what can be done for her.
// Fragments `ShipCell`, and `PickedShip` where she is picked for something.
#pragma once
#include "ui/cells/ShipFace.h"

class PlayerShipItemButton : public GUIGridCell {
 public:
  // IsStrict: marked only when her whole next rank can be paid, as where she is picked for something.
  void Show(const AWarship& ship, bool isStrict = false);
  void Update();   // once a second, for ships on loan

 private:
  Slot<ShipFace> mFace{this, "."};
  Node mShipState{this, "State?"};   // she can be taken further
  Node mLock{this, "Lock?"};         // she is fighting
  Node mTimeBase{this, "LimitTime?"};
  Child<Label> mTime{this, "LimitTimeValue?"};
  int mShipId = 0;
};
