// One thing that a weapon gives beside its properties, on screens that show it before it is bought.
//   GUIGrid<ShopWeaponBuffItem> mBuffs{this, "Buffs", "BuffItem"};   then   cell.InitWeaponBuff(buff);
#pragma once
#include "ui/framework/gui_grid.h"

class Label;
class Sprite;
class Texture;
struct WeaponBuff;

class ShopWeaponBuffItem : public GUIGridCell {
 public:
  void InitWeaponBuff(const WeaponBuff& buff);   // without a property it is an empty place

 private:
  Child<Texture> mBuffIcon{this, "Icon"};
  Child<Label> mBuffDesc{this, "Desc"};
  Child<Sprite> mBg{this, "IconBg"};
};
