// What stands at the head of the war's pages: how long it lasts, and which sea it is about. Fragments `WarTime` and
// `WarTarget`.
#pragma once
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "ui/framework/gui_grid.h"

class TerritorialWarTime : public GUIGridCell {
 public:
  void UpdataTime();

 private:
  Child<Label> mTime{this, "Time"};
};

class TerritorialWarTarget : public GUIGridCell {
 public:
  void UpdataInfo();

 private:
  void ShowState(bool isAttack);
  Child<Label> mAreaName{this, "AreaName"}, mTargetName{this, "TargetName"}, mTargetState{this, "TargetState"},
      mScoreInfo{this, "ScoreInfo"}, mTargetLabel{this, "TargetLabel", "ID_TerritorialWar_Boss"};
  Child<Sprite> mPicture{this, "AreaIcon"};
};
