// Arrows round the middle of the screen: there are enemies that the player has found but doesn't look at. They stand
// closer in where keys or news are.
#pragma once
#include "ui/framework/screen.h"

class ShipController;

class BattleEnemyDirController : public Screen {
 public:
  void OnUpdate() override;
  bool IsBaseUI() const override { return true; }

 private:
  struct EnemyDir : GUIGridCell {
    void SetTarget(Weak<ShipController> ship);   // none: it disappears
    void UpdateDir(float factor);                // follows so eagerly
    Child<Sprite> mDir{this, "Sprite"};
    Weak<ShipController> mTarget;
    float mPart = 1;   // of the way to the rim
  };
  void ChooseTargets();
  void HideCovered();
  Slot<EnemyDir> mDirs[3]{{this, "Dir0"}, {this, "Dir1"}, {this, "Dir2"}};
  float mUpdateTime = 0;   // until they are chosen again
};
