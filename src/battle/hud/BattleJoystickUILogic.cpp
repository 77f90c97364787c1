// Gives the player's orders to the ship, and shows the gear that she is in.
#include "battle/hud/BattleJoystickUILogic.h"

#include "battle/control/controller_manager.h"
#include "battle/hud/WidgetJoystick.h"
#include "battle/ships/PlayerShipController.h"
#include "core/device/game_prefs.h"
#include "engine/scene/clock.h"
#include "ui/framework/touch.h"

constexpr float kRudderStays = 3;   // seconds

struct Gear {
  const char* name;
  void (PlayerShipController::*order)();
  int notice;
};
constexpr Gear kGears[] = {{"ID_Battle_MoveS", &PlayerShipController::SetAutoMoveDirectionBack, 1011},
                           {"ID_Battle_MoveP", &PlayerShipController::SetAutoMoveDirectionStop, 1012},
                           {"ID_Battle_MoveH", &PlayerShipController::SetAutoMoveDirectionHalfSpeed, 1010},
                           {"ID_Battle_MoveF", &PlayerShipController::SetAutoMoveDirectionFullSpeed, 1009}};

static Weak<PlayerShipController> Own() { return PlayerShipController::GetMainPlayerController(); }

bool BattleJoystickUILogic::bManualType() { return !GamePrefs::GetBoolValue(PrefsType_GameAutoControllMode, true); }

void BattleJoystickUILogic::LoadResource() {
  if (bInitUI) return;
  Screen::LoadResource();
  for (int i = 0; i < 4; ++i) mSteps[i]->mLabel->text = Localise(kGears[i].name);
  AddPressCallback(mRotateLeft, {this, &BattleJoystickUILogic::OnRotateLeft});
  AddPressCallback(mRotateRight, {this, &BattleJoystickUILogic::OnRotateRight});
  OnClickSwitchType();
}

void BattleJoystickUILogic::ReloadDatas() {
  const auto ship = Own();
  ActiveRoot(ship && !ship->IsDie());
}

void BattleJoystickUILogic::OnClickSwitchType() {
  mManualType.SetActive(bManualType()), mAutoType.SetActive(!bManualType());
  eAutoRotateType = AutoRotate_None, mAutoRotateTime = 0;
  WidgetJoystick::EnableJoystick(bManualType(), true);
  if (const auto ship = Own()) ship->OnStopMove();
}

void BattleJoystickUILogic::ShowOrHide(bool show) {
  (bManualType() ? mManualType : mAutoType).SetActive(show);
  WidgetJoystick::EnableJoystick(show && bManualType(), true);
}

// The lever

void BattleJoystickUILogic::Engage(int gear) {
  const auto ship = Own();
  if (!ship || !ship->IsCameraLookAtShip()) return;
  const Gear& wanted = kGears[gear + 1];
  ((*ship).*wanted.order)();
  ship->AddLocEffectNotify(wanted.notice);
  mHandleState = gear;
}
void BattleJoystickUILogic::StepHandle(int by) { Engage(std::clamp(mHandleState + by, -1, 2)); }

void BattleJoystickUILogic::FollowShip(PlayerShipController& ship) {
  switch (ship.AutoMoveType()) {
    case AutoMove_MoveToTarget:
    case AutoMove_MoveFrontFull: mHandleState = 2; break;
    case AutoMove_MoveFrontHalf: mHandleState = 1; break;
    case AutoMove_MoveBack: mHandleState = -1; break;
    default: mHandleState = 0;
  }
  ShowGear();
}

void BattleJoystickUILogic::ShowGear() {
  if (std::exchange(mShownGear, mHandleState) == mHandleState) return;
  for (int i = 0; i < 4; ++i) {
    const bool isOn = i == mHandleState + 1;
    mSteps[i]->mFace->spriteName = isOn ? "speedstep/on" : "speedstep";
    mSteps[i]->mLabel->color = isOn ? Colour4{0.03f, 0.07f, 0.11f, 1} : Colour4{0.71f, 0.78f, 0.84f, 1};
  }
}

// The rudder

void BattleJoystickUILogic::PressRotate(AutoRotateType side, bool press) {
  const auto ship = Own();
  if (ship && !ship->CanRotate()) eAutoRotateType = AutoRotate_None, press = false;
  if (ship && ship->AutoMoveType() == AutoMove_MoveToTarget) ship->SetAutoMoveDirectionStop();
  if (press) eAutoRotateType = side;
  bAutoRotateRelease = !press, mAutoRotateTime = kRudderStays;
  const bool isLeft = side == AutoRotate_Left;
  (isLeft ? mRotateLeft : mRotateRight)->spriteName =
      std::string(isLeft ? "rudder/left" : "rudder/right") + (press ? "on" : "");
}

void BattleJoystickUILogic::UpdateAutoMoveRotate(PlayerShipController& ship) {
  if (!ship.CanMove()) eAutoRotateType = AutoRotate_None;
  if (eAutoRotateType == AutoRotate_None) return;
  if (SpecialSetAutoMove && ship.AutoMoveType() != AutoMove_MoveFrontFull) ship.SetAutoMoveDirectionFullSpeed();
  const float way = (eAutoRotateType == AutoRotate_Left) != ship.IsReverse() ? 1 : -1;
  ship.UpdateAutoMoveRotate({way, 0}, !bAutoRotateRelease);
  if (!bAutoRotateRelease) return;
  mAutoRotateTime -= gClock.delta;
  if (mAutoRotateTime >= 0) return;
  eAutoRotateType = AutoRotate_None, bAutoRotateRelease = false;
  ship.UpdateAutoMoveRotate({0, 0}, false);
  if (SpecialSetAutoMove) ship.SetAutoMoveDirectionStop();
}

void BattleJoystickUILogic::SetShipAutoMoveByFlag(bool flag) {
  SpecialSetAutoMove = flag;
  for (auto& step : mSteps) step->SetRootActive(!flag);
  mManualType.SetActive(!flag && bManualType()), mAutoType.SetActive(flag || !bManualType());
  if (!flag) eAutoRotateType = AutoRotate_None;
  WidgetJoystick::EnableJoystick(!flag && bManualType(), true);
}

void BattleJoystickUILogic::OnUpdate() {
  const auto ship = Own();
  if (!ship) return;
  UpdateAutoMoveRotate(*ship);
  FollowShip(*ship);
}
