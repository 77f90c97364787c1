// A pet in a list of the player's. Fragment `PetCard`.
#pragma once
#include "ui/framework/gui_grid.h"

class Label;
class Sprite;
class Texture;
namespace PROTO_POKEMON {
struct TPokemonData;
}

class PetChooser {   // the screen with the list
 public:
  virtual void OnClickPetItem(std::uint32_t uid) = 0;

 protected:
  ~PetChooser() = default;
};

class PetItem : public GUIGridCell {
 public:
  void UpdateInfo(const PROTO_POKEMON::TPokemonData& pet, bool isSelected);
  void UpdateIsEquip(bool isAboardHere);   // aboard the ship that the list is for
  void ShowShip(const std::string& name);

 private:
  void OnClickItem();
  Child<Texture> mItemIcon{this, "ItemIcon"};
  Child<Label> mItemName{this, "ItemName"}, mItemLevel{this, "ItemLevel"}, mShipName{this, "ShipName"};
  Child<Sprite> mBGSprite{this, "BGSprite"}, mStar{this, "Star"};
  Node mIsGoShip{this, "IsGoShip"}, mIsNew{this, "IsNew"}, mIsLock{this, "IsLock"}, mTopSprite{this, "TopSprite"},
      mIsEquip{this, "IsEquip"}, mSelectSprite{this, "SelectSprite"};
  Click mClick{this, ".", &PetItem::OnClickItem};
  std::uint32_t mUid = 0;
};
