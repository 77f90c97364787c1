// Stands in for the player's ship when he looks on at somebody else's battle: it holds the camera, opens the battle's
// screen, and follows one of the ships.
#pragma once
#include "battle/ships/AimingFinger.h"
#include "battle/ships/effect_notices.h"
#include "engine/scene/component.h"

class CameraSmoothFollow;
class ShipAirforceManager;
class ShipController;

class GameWatchController : public Component {
 public:
  static Weak<GameWatchController> GetGameWatchController();   // none: the player has a ship, or there is no battle
  static GameWatchController& Create();                        // for a watched battle, with its first ship
  Weak<ShipController> GetTargetShipController() const { return mTargetController; }
  Weak<CameraSmoothFollow> GetCamFollow() const { return mCameraFollower; }

  void ConsiderShip(ShipController& ship);   // has just come; the player may have asked for her
  void ConsiderOthers();                     // all have come, and she may not be among them
  void SwitchGameWatchShipController(Weak<ShipController> ship);
  void OnUpdate();   // once in each frame, after all ships
  void ResetCamera();
  void TriggerCameraTopViewMode();                // on and off, like the other
  void TriggerCameraKickoffMode(bool rightNow);   // the spyglass
  void TriggerCameraAirforceView();               // to her aircraft in the air
  void AirforceViewReset();                       // back to her
  Weak<AudioSource> AddLocEffectNotify(int effectID);

 private:
  void OnShipRemoved(ShipController& ship);
  bool IsWanted(const ShipController& ship) const;

  Weak<CameraSmoothFollow> mCameraFollower;
  Weak<ShipAirforceManager> mFollowedGroup;
  Weak<ShipController> mTargetController;
  AimingFinger mFinger;
  ShipEffectNotifyManager mEffectNotifyManager;
};

void WatchShip(Weak<ShipController> ship);   // who looks on, or was sunk, sees her from now on
