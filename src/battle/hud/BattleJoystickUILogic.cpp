// Gives the player's orders to the ship, and shows the gear that she is in.
#include "battle/hud/BattleJoystickUILogic.h"

#include <cmath>

#include "battle/control/angles.h"
#include "battle/control/controller_manager.h"
#include "battle/control/joystick.h"
#include "battle/hud/WidgetJoystick.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/skills/SkillManager.h"
#include "battle/skills/one_press_skills.h"
#include "battle/weapons/traverse.h"
#include "core/device/game_prefs.h"
#include "engine/device/keyboard.h"
#include "engine/scene/clock.h"
#include "engine/widgets/interface.h"
#include "engine/world/camera.h"
#include "ui/framework/touch.h"

constexpr float kRudderStays = 3, kRudderStaysAway = 0.25f;   // seconds; while the camera is with aircraft
// ShowGear lights step gear + 1, so 9 matches none of the four and the whole lever goes dark.
constexpr int kNoGear = 9;                                    // the stick says how fast she goes
constexpr float kNeedle = 23.5f;                              // degrees, when she turns as fast as she can
constexpr Colour4 kRefused{1, 0.435f, 0.435f, 1};

namespace {
struct Gear {
  const char* name;
  void (PlayerShipController::*order)();
  int notice;   // of StdEffectNotify: the engine telegraph rings
};
}   // namespace
// Ordered by gear from -1 up, so the row is gear + 1: Engage(2) takes row 3, full speed. mSteps
// keeps the same order, and LoadResource labels the steps by it; change both together.
constexpr Gear kGears[] = {{"ID_Battle_MoveS", &PlayerShipController::SetAutoMoveDirectionBack, 1011},
                           {"ID_Battle_MoveP", &PlayerShipController::SetAutoMoveDirectionStop, 1012},
                           {"ID_Battle_MoveH", &PlayerShipController::SetAutoMoveDirectionHalfSpeed, 1010},
                           {"ID_Battle_MoveF", &PlayerShipController::SetAutoMoveDirectionFullSpeed, 1009}};

static Weak<PlayerShipController> Own() { return PlayerShipController::GetMainPlayerController(); }

bool BattleJoystickUILogic::bManualType() { return !GamePrefs::GetBoolValue(PrefsType_GameAutoControllMode, true); }

// A second call returns at once, or the drop and press handlers would be added twice.
void BattleJoystickUILogic::LoadResource() {
  if (bInitUI) return;
  Screen::LoadResource();
  for (int i = 0; i < 4; ++i) {
    mSteps[i]->mLabel->text = Localise(kGears[i].name);
    mSteps[i]->mFace.Object().GetOrAdd<EventListener>().onDrop += {this, &BattleJoystickUILogic::OnDragHandle};
  }
  AddPressCallback(mRotateLeft, {this, &BattleJoystickUILogic::OnRotateLeft});
  AddPressCallback(mRotateRight, {this, &BattleJoystickUILogic::OnRotateRight});
  OnClickSwitchType();
}

void BattleJoystickUILogic::ReloadDatas() {
  const auto ship = Own();
  ActiveRoot(ship && !ship->IsDie());
}

// A turn begun under the old setting must not run on under the new one, so the rudder state is
// cleared before the stick is switched. Her automatic gear is dropped just for the stick, and not
// before the screen has loaded.
void BattleJoystickUILogic::OnClickSwitchType() {
  eAutoRotateType = AutoRotate_None;
  mAutoRotateTime = 0;
  WidgetJoystick::EnableJoystick(bManualType(), true);
  const auto ship = Own();
  if (ship && bInitUI && bManualType()) ship->StopAutoMove();
  if (ship) ship->OnStopMove();
}

void BattleJoystickUILogic::ShowOrHide(bool show) {
  mIsShown = show;
  WidgetJoystick::EnableJoystick(show && bManualType(), true);
}

// The lever

void BattleJoystickUILogic::Engage(int gear) {
  // Gear must be -1 to 2, as nothing checks the index into kGears. While the camera is away from
  // the ship the order is dropped without a notice.
  const auto ship = Own();
  if (!ship || !ship->IsCameraLookAtShip()) return;
  // Before the start she may not be able to move yet. The wish is kept, and FollowShip gives the
  // order again once she can.
  if (!Battle().IsGameStart() && !ship->CanMove()) mFirstGear = gear;
  const Gear& wanted = kGears[gear + 1];
  ((*ship).*wanted.order)();
  ship->AddLocEffectNotify(wanted.notice);
  mHandleState = gear;
}
// Half speed does not count as a way out: with way Ahead, gear 1 gives false and gear 2 gives
// true.
static bool LeadsOut(WayOut way, int gear) {
  return (way == WayOut::Ahead && gear == 2) || (way == WayOut::Astern && gear == -1);
}
// Without a guide any gear passes. With one, a gear that frees the ship still passes; otherwise
// the guide is asked, and stop and astern are refused whatever it answers. The guide is called
// just when it is set, since an empty std::function would throw.
void BattleJoystickUILogic::Ask(int gear) {
  const bool isFree = !onDeleteBoolGuideStep || (Own() && LeadsOut(Own()->FindWayOut(), gear));
  if (isFree || (onDeleteBoolGuideStep() && gear > 0)) Engage(gear);
}
void BattleJoystickUILogic::Shift(int gears) {
  // The lowest step answers for the whole lever. At the ends the gear is clamped, so one up from
  // full asks for full again.
  if (CanBeTouched(mSteps[0]->mFace.Object())) Ask(std::clamp(mHandleState + gears, -1, 2));
}
void BattleJoystickUILogic::OnDragHandle(SceneObject& to, SceneObject& from) {   // the lever, pulled to another gear
  // Something dropped here from outside the lever has another parent and gives no order.
  if (to.Parent() != from.Parent()) return;
  for (int i = 0; i < 4; ++i)
    if (&mSteps[i]->mFace.Object() == &to) Ask(i - 1);
}

// Reads the gear back from the ship, so the lever also follows orders given elsewhere, such as a
// course set on the chart, which stands as full speed.
void BattleJoystickUILogic::FollowShip(PlayerShipController& ship) {
  switch (ship.AutoMoveType()) {
    case AutoMove_MoveToTarget:
    case AutoMove_MoveFrontFull: mHandleState = 2; break;
    case AutoMove_MoveFrontHalf: mHandleState = 1; break;
    case AutoMove_MoveBack: mHandleState = -1; break;
    default: mHandleState = 0;
  }
  const bool isSteered = ship.AutoMoveType() == AutoMove_None && ship.GetShipMoveSpeed() > 0.1f;
  // The optional is tested for being set, not for its value, so a waiting stop (0) counts too. It
  // is emptied first, so the order is given once.
  if (mFirstGear && ship.CanMove()) Engage(*std::exchange(mFirstGear, std::nullopt));
  // A waiting gear is shown ahead of the ship's own state; next comes the dark lever for a ship
  // moving with no automatic order.
  ShowGear(mFirstGear ? *mFirstGear : isSteered ? kNoGear : mHandleState);
}

void BattleJoystickUILogic::ShowGear(int gear) {
  // Repaints on a change alone. mShownGear starts at -2, which is no gear, so the first call
  // paints.
  if (std::exchange(mShownGear, gear) == gear) return;
  for (int i = 0; i < 4; ++i) {
    const bool isOn = i == gear + 1;
    mSteps[i]->mFace->spriteName = isOn ? "speedstep/on" : "speedstep";
    mSteps[i]->mLabel->color = isOn ? Colour4{0.03f, 0.07f, 0.11f, 1} : Colour4{0.71f, 0.78f, 0.84f, 1};
  }
}

void BattleJoystickUILogic::ShowWayOut(const PlayerShipController& ship) {
  const WayOut way = ship.FindWayOut();
  const auto glow = [](Child<Sprite>& sign, bool isOn) {
    sign.SetActive(isOn);
    // Swings between 0.5 and 1, about once a second.
    sign->SetAlpha(0.75f + 0.25f * std::sin(float(gClock.seconds) * 6));
  };
  for (int i = 0; i < 4; ++i) glow(mSteps[i]->mGlow, LeadsOut(way, i - 1));
  for (Child<Sprite>* sign : {&mLeftGlow, &mRightGlow}) glow(*sign, way == WayOut::Rudder);
}

// The rudder

void BattleJoystickUILogic::PressRotate(AutoRotateType side, bool press) {
  const auto ship = Own();
  // A ship that can't turn makes a press count as a release, and the guide below hears it so.
  if (ship && !ship->CanRotate()) {
    eAutoRotateType = AutoRotate_None;
    press = false;
  }
  const bool isAtHelm = ship && ship->IsCameraLookAtShip();
  // Touching the rudder ends a course to a point on the chart, which would otherwise go on
  // steering her.
  if (isAtHelm && ship->AutoMoveType() == AutoMove_MoveToTarget) ship->SetAutoMoveDirectionStop();
  if (press) eAutoRotateType = side;
  // With left held and then right pressed, the side is right; letting go of left now changes
  // nothing.
  if (side == eAutoRotateType) {   // another finger may still hold the other one
    bAutoRotateRelease = !press;
    // Set on press and release alike, but it runs down after the release alone, so the full time
    // counts from there.
    mAutoRotateTime = ship && !ship->IsCameraLookAtShip() ? kRudderStaysAway : kRudderStays;
  }
  ShowRudder();
  if (side == AutoRotate_Right && onDeleteBoolGuideStepPressRight) onDeleteBoolGuideStepPressRight(press);
}
// The button looks let go at once, though the rudder may stay over for some seconds more.
void BattleJoystickUILogic::ShowRudder() {
  const AutoRotateType held = bAutoRotateRelease ? AutoRotate_None : eAutoRotateType;
  mRotateLeft->spriteName = held == AutoRotate_Left ? "rudder/lefton" : "rudder/left";
  mRotateRight->spriteName = held == AutoRotate_Right ? "rudder/righton" : "rudder/right";
}

void BattleJoystickUILogic::UpdateAutoMoveRotate(PlayerShipController& ship) {
  if (!ship.CanMove() && ship.IsCameraLookAtShip()) eAutoRotateType = AutoRotate_None;
  if (eAutoRotateType == AutoRotate_None) return;
  // A ship held by a fortress gets the full speed order to turn; it is taken back when the rudder
  // time runs out.
  if (SpecialSetAutoMove && ship.AutoMoveType() != AutoMove_MoveFrontFull) ship.SetAutoMoveDirectionFullSpeed();
  // Going astern swaps the sides: left gives 1 ahead and -1 astern, right the opposite.
  const float way = (eAutoRotateType == AutoRotate_Left) != ship.IsReverse() ? 1 : -1;
  ship.UpdateAutoMoveRotate({way, 0}, !bAutoRotateRelease);
  if (!bAutoRotateRelease) return;
  mAutoRotateTime -= gClock.delta;
  if (mAutoRotateTime >= 0) return;
  eAutoRotateType = AutoRotate_None;
  bAutoRotateRelease = false;
  // A zero order comes before the reset, so that no turn is left behind in the ship.
  ship.UpdateAutoMoveRotate({0, 0}, false);
  ship.MovementStrategy().ResetAutoRotate();
  if (SpecialSetAutoMove) bManualType() ? ship.StopAutoMove() : ship.SetAutoMoveDirectionStop();
}

// A ship stopped by a fortress counts as held when the skill is in state 1, or when she has no
// such skill herself.
static bool IsHeldByFortress(PlayerShipController& ship) {
  const auto fortress = ship.ASkillManager().GetSkillByType<WaterFortressSkill>();
  return ship.WaterFortressStopShip() && (!fortress || fortress->SkillState == 1);
}
void BattleJoystickUILogic::SetShipAutoMoveByFlag(bool flag) {
  SpecialSetAutoMove = flag;
  // With the stick back, the rudder buttons go from view, so a turn they began is dropped.
  if (!flag && bManualType()) eAutoRotateType = AutoRotate_None;
  WidgetJoystick::EnableJoystick(!flag && bManualType(), true);
}

// What shows her state

// The mark on the rim: where her bow points, seen from the camera.
void BattleJoystickUILogic::UpdateJoyStickBGDirection(const PlayerShipController& ship) {
  // A camera heading of 90 and a bow at 60 turn the mark by 30.
  const float view = HeadingOf(ActorController::GetCachedCamera().Object());
  mUIJoystickTrans->SetAngles({0, 0, view - HeadingOf(*ship.GetActorBody())});
}
void BattleJoystickUILogic::UpdateNeedle(PlayerShipController& ship) {   // as she turns, whoever steers her
  constexpr float kTurns = 0.1f;                                         // degrees a second
  const float heading = HeadingOf(*ship.GetActorBody()), turned = Near(heading, mHeading) - mHeading;
  mHeading = heading;
  // The limit is scaled by the frame time: at 0.02 seconds a frame, less than 0.002 degrees counts
  // as sailing straight and the needle eases back to the middle.
  const float way = std::abs(turned) < kTurns * gClock.delta ? 0
                    : turned < 0                             ? 1
                                                             : -1,
              turn = ship.MovementStrategy().GetRotateAccSpeed() * way;
  mRotateFPoint->SetAngles({0, 0, EaseAngle(mRotateFPoint->Angles().z, kNeedle * turn, gClock.delta * 3)});
}

// With the camera at her aircraft only the rudder stays: it steers them.
void BattleJoystickUILogic::ShowControls(const PlayerShipController& ship) {
  const bool isAtHelm = mIsShown && ship.IsCameraLookAtShip(), isFree = isAtHelm && !SpecialSetAutoMove,
             isByHand = isFree && bManualType();
  // The node's state from the last frame tells whether anything changed, so the stick is switched
  // just then and not each frame. It must be read before the next line sets it.
  if (mManualType.IsActive() != isByHand) WidgetJoystick::EnableJoystick(isByHand, true);
  mManualType.SetActive(isByHand);
  mAutoType.SetActive(mIsShown && !isByHand);
  mUIJoystickTrans.SetActive(isAtHelm);
  for (auto& step : mSteps) {
    step->SetRootActive(isFree);
    step->mFace->color = ship.CanMove() ? Colour4{} : kRefused;
  }
  for (const Child<Sprite>* side : {&mRotateLeft, &mRotateRight})
    (*side)->color = ship.CanRotate() ? Colour4{} : kRefused;
}

void BattleJoystickUILogic::ShowCompass(bool isAtHelm) {
  constexpr double kStays = 20;   // seconds after the last key
  if (Joystick::IsByKeys()) {
    // A last key at second 100 keeps the compass until second 120, while a finger on the stick
    // sets the limit to 0 and hides it at once.
    mKeysUntil = gClock.seconds + kStays;
    mHasKeyboard = !gHeldKeys.empty();
  }
  if (Joystick::IsHeld() && !Joystick::IsByKeys()) mKeysUntil = 0;   // a finger has the stick
  const bool isShown = isAtHelm && bManualType() && gClock.seconds < mKeysUntil;
  if (isShown != mBattleCompass->IsVisible()) isShown ? mBattleCompass->ShowUI(nullptr) : mBattleCompass->HideUI();
  mKeys.SetActive(isShown && mHasKeyboard);
}

// The order matters: the fortress flag comes first, as the turning and the controls read it; the
// turn comes before FollowShip, so the lever shows the gear ordered in this frame; ShowControls
// sets the node that ShowCompass is given.
void BattleJoystickUILogic::OnUpdate() {
  const auto ship = Own();
  if (!ship) return;
  if (const bool isHeld = IsHeldByFortress(*ship); isHeld != SpecialSetAutoMove) SetShipAutoMoveByFlag(isHeld);
  UpdateJoyStickBGDirection(*ship);
  UpdateAutoMoveRotate(*ship);
  ShowRudder();
  UpdateNeedle(*ship);
  FollowShip(*ship);
  ShowWayOut(*ship);
  ShowControls(*ship);
  ShowCompass(mManualType.IsActive());
}
