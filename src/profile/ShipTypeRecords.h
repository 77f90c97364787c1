// How a captain fared with each type of ship: those he has come first, the others lie in the dark.
#pragma once
#include <array>

#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "ui/framework/gui_grid.h"

struct UserInfoData;

class WarshipStatisticsItem : public GUIGridCell {
 public:
  void SetInfo(int type, int owned, const UserInfoData& profile);

 private:
  Child<Texture> mBGSprite{this, "BGSprite"};
  Node mCombatNumPanel{this, "CombatNumPanel"}, mLock{this, "Lock"};
  Child<Label> mWarshipCombatNum{this, "WarshipCombatNum"}, mWarshipWin{this, "WarshipWin"},
      mWarshipLose{this, "WarshipLose"}, mOwnNum{this, "OwnNum"}, mShipNameLabel{this, "ShipNameLabel"};
  Child<Sprite> mWarshipType{this, "WarshipType"};
};

void ShowShipTypes(GUIGrid<WarshipStatisticsItem>& cells, const UserInfoData& profile);
