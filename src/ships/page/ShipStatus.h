// The line that says how far a ship is: her rank, or what keeps the player from her.
#pragma once
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "ui/framework/gui_grid.h"

class AWarship;

enum class ShipResearchStatus { CanNotResearch, StageUpResearch, NotBuy, NotResearch };
ShipResearchStatus StatusOf(const AWarship& ship);

class ShipStatus : public GUIGridCell {
 public:
  void Show(const AWarship& ship);

 private:
  Child<Sprite> mShipStatusBg{this, "Background?"}, mShipStageSprite{this, "Stage"};
  Child<Label> mShipStatusLabel{this, "StatusLabel"}, mFrom{this, "From"};
};
