// What a ship's next rank brings: her figures with their growth, and the places for weapons that it opens.
//   Slot<RankGains> mGains{this, "."};   then   mGains->Show(*ship);
#pragma once
#include "engine/scene/routine.h"
#include "engine/widgets/picture.h"
#include "ui/cells/PropertyItem.h"

class AWarship;

class RankGains : public GUIGridCell {
 public:
  void Show(AWarship& ship);
  bool OpensPlaces() const { return mWeaponItem.Size() > 0; }
  Routine Celebrate();   // it is reached: what has grown lights up, and the next places slide in, one after the other
  void StopAnimation();

 private:
  struct WarshipRankWeaponItem : GUIGridCell {
    Child<Texture> mIcon{this, "WeaponIcon"};
    Child<Label> mName{this, "WeaponName"};
  };
  void ShowWeapons(const AWarship& ship);
  GUIGrid<PropertyItem> mPropertyList{this, "Propertys", "PropertyItem"};
  GUIGrid<WarshipRankWeaponItem> mWeaponItem{this, "WeaponGrid", "ShipWeaponResearch"};
};
