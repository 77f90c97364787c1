// One of the player's ships in the older look: her picture in a frame of her quality, and what can be done for her.
// Fragment `ShipCell`.
#pragma once
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "ui/framework/gui_grid.h"

class AWarship;

class PlayerShipItemButton : public GUIGridCell {
 public:
  void Show(const AWarship& ship);   // without a row in the rules she stays as she was

 private:
  Child<Texture> mShipIcon{this, "ShipSprite"};
  Child<Sprite> mShipStage{this, "Quality"}, mShipType{this, "ShipType"}, mShipStar{this, "Star"};
  Child<Label> mShipName{this, "ShipNameLabel"}, mAddLv{this, "AddLV"};
  Node mShipElite{this, "ShipElite"}, mShipState{this, "State"};   // the last one: she can be taken further
};
