// What an item for sale looks like, on its shelf and large before it is bought. It explains itself while it is held.
#pragma once
#include "ui/cells/ItemCell.h"

class GoodsFace : public ItemCell {
 public:
  GoodsFace();
  void Init() override;
  void Show(const StdItem_Stuff& item);   // and how many the player has
  void ShowAsBundle();                    // of several items: only the ground stays

 private:
  Child<Sprite> mQualityBackground{this, "QualityBackground|spr_ItemQuality"}, mShipType{this, "ShipType|spr_ShipType"};
  Child<Label> mKind{this, "WeaponName|WeaponTypeName|lbl_WeaponTypeName?"};
  Node mExpSprite{this, "ExpSprite?"};
};
