// The three towers of a side. One of the player's that is hit lights up and calls, at most once in ten seconds.
// Fragment `Towers`.
#pragma once
#include "engine/widgets/controls.h"
#include "ui/framework/gui_grid.h"

class ShipController;

class Towers : public GUIGridCell {
 public:
  void Update(bool ofTeam);                     // one that is gone stays as she was last
  void SoundAlarm(const ShipController& hit);   // one of the player's

 private:
  struct Tower : GUIGridCell {
    void Show(Weak<ShipController> tower);
    Child<Sprite> mTowerIcon{this, "TowerIcon"}, mFg{this, "Fg"};
    Child<Label> mLabel{this, "Label"};
    Node mAlarm{this, "YRLA_ui_PvPInfoGuard_beiji"};
    double mAlarmed = -100;   // when it was last
  };
  Slot<Tower> mTowers[3]{{this, "LeftTower"}, {this, "MainTower"}, {this, "RightTower"}};
};
