// A ship, or a group of aircraft, on the sea chart.
#pragma once
#include "battle/control/ActorController.h"
#include "engine/widgets/controls.h"
#include "ui/framework/gui_grid.h"

// Holds the widgets of one mark and the switches that decide what they show. Init must come before
// SetReInit, which counts from the depth noted there. ZoomMap, SetNames and SetAimTarget just
// store values, so what they change is seen at the next Update. The actor is held weakly: the mark
// doesn't keep it alive, and whoever asks for Controller must allow for its being gone.
class ShipMapItem : public GUIGridCell {
 public:
  void Init() override { mDepth = mShipSprint->depth; }
  void SetReInit(ActorController& actor);   // shows this one from now on
  Weak<ActorController> Controller() const { return mController; }
  void Update();   // in each frame
  void ZoomMap(bool zoomed) { mZoom = zoomed; }
  void SetNames(bool ofTeam, bool ofEnemy) { mShowTeamName = ofTeam, mShowEnemyName = ofEnemy; }
  void SetAimTarget(bool visible, float size) { blAimTargetVisable = visible, blAimTargetSize = size; }

 private:
  bool IsShown() const;
  void ShowOwnView();
  std::string NameText() const;

  Child<Sprite> mShipSprint{this, "Icon"}, mRange{this, "Range"}, mViewSprint{this, "View"};
  Child<Sprite> mTargetViewSprint{this, "GunLine"}, mTargetAimtSprite{this, "AimTarget"};
  Child<Label> mShipName{this, "ShipName"};
  Weak<ActorController> mController;
  bool mZoom = false, mShowTeamName = true, mShowEnemyName = true, blAimTargetVisable = false;
  float blAimTargetSize = 1;
  int mDepth = 0;
};
