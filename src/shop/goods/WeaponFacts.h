// What a weapon gives a ship: its properties, and the buffs beside them. Its template has "Propertys" and "WeaponBuff".
#pragma once
#include "shop/goods/ShopWeaponBuffItem.h"
#include "ui/cells/PropertyItem.h"

struct StdItem_Stuff;

class WeaponFacts : public GUIGridCell {
 public:
  enum Stage { New, AtItsBest };
  void Show(const StdItem_Stuff& item, Stage stage);   // hidden for anything but weapons

 private:
  GUIGrid<PropertyItem> mPropertys{this, "Propertys", "PropertyItem"};
  Node mWeaponBuff{this, "WeaponBuff"};
  GUIGrid<ShopWeaponBuffItem> mBuffs{this, "Buffs", "BuffItem"};
};
