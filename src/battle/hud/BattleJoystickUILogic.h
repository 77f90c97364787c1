// Steering: the stick, or a lever with four speeds and two buttons that turn the ship. The settings say which.
#pragma once
#include <functional>

#include "battle/hud/BattleCompassLogic.h"
#include "battle/hud/Hears.h"
#include "ui/framework/screen.h"

class PlayerShipController;

enum AutoRotateType { AutoRotate_None, AutoRotate_Left, AutoRotate_Right };

class BattleJoystickUILogic : public Screen {
 public:
  static bool bManualType();   // by hand, with the stick
  void LoadResource() override;
  void ReloadDatas() override;
  void OnUpdate() override;
  bool IsBaseUI() const override { return true; }

  // A guide for beginners: whether a gear may be taken; that the right button was pressed or let go.
  static inline std::function<bool()> onDeleteBoolGuideStep;
  static inline std::function<void(bool)> onDeleteBoolGuideStepPressRight;

  void OnClickSwitchType();   // the setting has changed
  void ShowOrHide(bool bShow);
  void OnClickFullSpeedMove() { Engage(2); }
  void OnClickHalfSpeedMove() { Engage(1); }
  void OnClickAutoMoveStop() { Engage(0); }
  void OnClickAutoMoveBack() { Engage(-1); }
  void OnPressRotateLeft(bool press) { PressRotate(AutoRotate_Left, press); }
  void OnPressRotateRight(bool press) { PressRotate(AutoRotate_Right, press); }
  void Shift(int gears);                                // ahead, from where the lever stands
  int GetHandleState() const { return mHandleState; }   // -1 astern, 0 stop, 1 half, 2 full
  void SetShipAutoMoveByFlag(bool flag);                // a fortress holds the ship: she can only turn

 private:
  struct Step : GUIGridCell {
    Child<Sprite> mFace{this, "."}, mGlow{this, "Glow"};
    Child<Label> mLabel{this, "Label"};
  };
  void OnAutoMoveFlag(const Any& flag) { SetShipAutoMoveByFlag(flag.Get<bool>()); }
  void OnRotateLeft(SceneObject&, bool press) { OnPressRotateLeft(press); }
  void OnRotateRight(SceneObject&, bool press) { OnPressRotateRight(press); }
  void OnDragHandle(SceneObject& to, SceneObject& from);
  void Engage(int gear);
  void Ask(int gear);   // by hand: a guide may say no
  void OnTapFull() { Ask(2); }
  void OnTapHalf() { Ask(1); }
  void OnTapStop() { Ask(0); }
  void OnTapBack() { Ask(-1); }
  void PressRotate(AutoRotateType side, bool press);
  void ShowRudder();
  void UpdateAutoMoveRotate(PlayerShipController& ship);
  void FollowShip(PlayerShipController& ship);
  void ShowGear(int gear);
  void ShowWayOut(const PlayerShipController& ship);
  void UpdateJoyStickBGDirection(const PlayerShipController& ship);
  void UpdateNeedle(PlayerShipController& ship);
  void ShowControls(const PlayerShipController& ship);
  void ShowCompass(bool isAtHelm);

  Node mManualType{this, "ManualType"}, mAutoType{this, "AutoType"}, mKeys{this, "Keys"};
  Part<BattleCompassLogic> mBattleCompass{this, "SteeringWheel"};   // over the stick, while keys steer
  double mKeysUntil = 0;
  bool mHasKeyboard = false;   // not a gamepad
  Node mUIJoystickTrans{this, "JoyStickBG"}, mRotateFPoint{this, "RotatePoint"};
  Slot<Step> mSteps[4]{{this, "MoveB"}, {this, "MoveS"}, {this, "MoveH"}, {this, "MoveF"}};   // from -1 on
  Click mBack{this, "MoveB", &BattleJoystickUILogic::OnTapBack};
  Click mStop{this, "MoveS", &BattleJoystickUILogic::OnTapStop};
  Click mHalf{this, "MoveH", &BattleJoystickUILogic::OnTapHalf};
  Click mFull{this, "MoveF", &BattleJoystickUILogic::OnTapFull};
  Child<Sprite> mRotateLeft{this, "RotateLeft"}, mRotateRight{this, "RotateRight"};
  Child<Sprite> mLeftGlow{this, "RotateLeft/Glow"}, mRightGlow{this, "RotateRight/Glow"};

  Hears mFlag{this, MsgCmd_SetShipAutoMoveByFlag, &BattleJoystickUILogic::OnAutoMoveFlag};
  int mHandleState = 0, mShownGear = -2;
  std::optional<int> mFirstGear;   // asked for before the battle begins
  AutoRotateType eAutoRotateType = AutoRotate_None;
  bool mIsShown = true, bAutoRotateRelease = false, SpecialSetAutoMove = false;
  float mHeading = 0;          // of her bow, a frame ago
  float mAutoRotateTime = 0;   // seconds that the rudder stays over after its button was let go
};
