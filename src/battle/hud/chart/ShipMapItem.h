// A ship, or a group of aircraft, on the sea chart.
#pragma once
#include "battle/control/ActorController.h"
#include "engine/widgets/controls.h"
#include "ui/framework/gui_grid.h"

class PlayerShipController;
class ShipController;

Bounds MarkAround(glm::vec2 place);   // of a ship or a flag

class ShipMapItem : public GUIGridCell {
 public:
  void Init() override;
  void SetReInit(ActorController& actor);   // shows this one from now on
  Weak<ActorController> Controller() const { return mController; }
  void Update();   // in each frame
  void ZoomMap(bool zoomed) { mZoom = zoomed; }
  void SetNames(bool ofTeam, bool ofEnemy) {
    mShowTeamName = ofTeam;
    mShowEnemyName = ofEnemy;
  }
  std::optional<Bounds> MarkPlace() const;     // none: she isn't shown
  void KeepNameClearOf(List<Bounds>& taken);   // in a crowd a line leads from the ship to her name

  // Where the guns or a skill of the player's ship will strike: a circle, or a cross on a target.
  void SetAimTargetVisable(bool visible, bool isCross);
  bool AimTagetVisable() const { return blAimTargetVisable; }
  void SetAimTargetSize(float size) { blAimTargetSize = size; }

  void ShowEffect(const std::string& name);
  void HideEffect(const std::string& name);

 private:
  bool IsShown() const;
  void ShowKind();
  void ShowColour(bool isOurs);
  void ShowOwnView(PlayerShipController& ship);
  void ShowBuff();
  void ShowNameLine(glm::vec2 name, glm::vec2 half);
  std::string NameText() const;

  Child<Sprite> mShipSprint{this, "Icon"}, mRange{this, "Range"}, mViewSprint{this, "View"};
  Child<Sprite> mTargetViewSprint{this, "GunLine"}, mTargetAimtSprite{this, "AimTarget"};
  Child<Sprite> mBossShip{this, "BossShip"}, mNameLine{this, "NameLine"};
  Child<Label> mShipName{this, "ShipName"};
  Node mEffects{this, "Effects"};
  Weak<ActorController> mController;
  Dict<std::string, Weak<SceneObject>> mEffectDic;
  std::string mBuffEffect;   // that her buffs show at the moment
  bool mZoom = false, mShowTeamName = true, mShowEnemyName = true, blAimTargetVisable = false;
  float blAimTargetSize = 1, mNamePlace = 0;
  int mDepth = 0;
};
