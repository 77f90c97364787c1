// What an item for sale looks like, on its shelf and large before it is bought. It explains itself while it is held.
#pragma once
#include "ui/cells/ItemCell.h"

class GoodsFace : public ItemCell {
 public:
  GoodsFace();
  void Init() override;
  void Show(const StdItem_Stuff& item);   // and how many the player has

 private:
  Child<Sprite> mQualityBackground{this, "QualityBackground"}, mShipType{this, "ShipType"};
  Child<Label> mKind{this, "WeaponName|WeaponTypeName"};
  Node mExpSprite{this, "ExpSprite?"};
};
