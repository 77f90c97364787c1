// A weapon, a device or a part at the side of its dialogs: picture, name, rank, level, and how far it can go. Fragment
// `ArmInfo`.
#pragma once
#include "core/text/colours.h"
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "ui/framework/gui_grid.h"

struct ArmFacts {
  std::string name;
  Colour4 colour;   // of its name
  std::string about, kind;
  std::string icon;                           // of an item
  std::string frame, stars, rank, lastRank;   // sprites
  int level = 1;
  int shipType = 0;   // EWarShipType
  int owned = 1;
};

class ArmSummary : public GUIGridCell {
 public:
  void Show(const ArmFacts& facts);

 private:
  Child<Label> mItemName{this, "WeaponName"}, mItemDesc{this, "Extras/WeaponDesc|WeaponDesc"},
      mWeaponLv{this, "WeaponLV"}, mWeaponTypeName{this, "WeaponTypeName"},
      mHaveLabel{this, "HaveLabel", "ID_Shop_Have"}, mWeaponOwner{this, "ItemCounter"},
      mMaxDesc{this, "MaxLevelDesc", "ID_MaxArrvial"}, mMaxLV{this, "MaxWeaponLV"};
  Child<Texture> mItemIcon{this, "WeaponIcon"};
  Child<Sprite> mItemStage{this, "WeaponBgRight"}, mItemRank{this, "WeaponRank"}, mLevelStar{this, "WeaponLevelStar"},
      mSuitShip{this, "Weapontype"}, mMaxRank{this, "MaxWeaponRank"};
};
