// A ship in a list of those to look at: who sails her, what is left of her. A touch follows her, for who may look on.
// Fragment `WatchedShip`.
#pragma once
#include "engine/widgets/controls.h"
#include "ui/framework/gui_grid.h"

class ShipController;

class WatchedShip : public GUIGridCell {
 public:
  void Init() override;
  void Show(Weak<ShipController> ship);   // in each frame

 private:
  void OnClick();
  void OnPress(SceneObject& self, bool isDown);   // tells about her
  Click mSelf{this, ".", &WatchedShip::OnClick};
  Child<Label> mName{this, "RoleName"}, mHpLabel{this, "HpLabel"}, mRelive{this, "ReliveTicker"};
  Child<Sprite> mShipType{this, "ShipIcon"}, mHp{this, "Hp"};
  Node mShipElite{this, "ShipElite"}, mSelect{this, "Select"}, mShouJi{this, "ShouJi"};
  Weak<ShipController> mShip;
  int mLastHp = 0;
  float mHitTime = 0;   // seconds that the hit still shows
};
void FollowShip(const Weak<ShipController>& ship);
// room: units from the first one down to what stands below; many ships are shown smaller for it
void ShowShips(GUIGrid<WatchedShip>& grid, const List<Weak<ShipController>>& ships, float room);
