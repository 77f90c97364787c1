// The player goes along with the aircraft of the own ship, or of one that he looks on at: once they are in the air the
// camera follows them.
#include "battle/aircraft/ShipAirforceManager.h"
#include "battle/control/controller_manager.h"
#include "battle/hud/BattleUILogic.h"
#include "battle/ships/GameWatchController.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/ships/RemoteShipController.h"
#include "battle/weapons/SteeredTorpedo.h"
#include "core/game_manager.h"
#include "core/timers.h"
#include "ui/framework/ui_manager.h"

// Moves the camera from the hull to a flying group or a steered torpedo, and back when there is
// nothing left to follow. Both take-off methods wait, then check again whether the change is still
// wanted. The two Trigger methods work as switches: a second call returns to the ship.
// SwitchAirforceCamera keeps the group in mFollowedGroup, by which Quarry measures distances and
// UpdateAircraftView notices the landing.
constexpr float kFollowsAfter = 2;   // seconds

void PlayerShipController::AirforceStartFly(EAirforceType type) {
  ShipController::AirforceStartFly(type);
  const auto group = GetAirforceManager(type);
  if (!group || group->IsInShip()) return;
  // The flight is noted at take-off and compared after the wait. A group that landed and rose
  // again within the two seconds has another flight, and this call leaves it alone.
  const auto follow = [this, group, flight = group->Flight()] {   // unless that flight is over, or the player aims
    const bool aims = IsCameraAntiAircraftGun() || mCameraFollower->CameraKickoffMode();
    if (group && group->Flight() == flight && !group->IsInShip() && !aims) SwitchAirforceCamera(*group);
  };
  GameManager::TimeManager().RegisteTime(kFollowsAfter, {this, follow});
}

void RemoteShipController::AirforceStartFly(EAirforceType type) {   // who looks on at her goes along, too
  ShipController::AirforceStartFly(type);
  const auto group = GetAirforceManager(type);
  if (!group || group->IsInShip()) return;
  const auto follow = [this, group, flight = group->Flight()] {
    const auto camera = CameraSmoothFollow::Running();
    // SwitchAirforceView would return to the ship if the aircraft were already in view, so the
    // camera has to be on the hull before it is called.
    const bool looksAtHull = camera && camera->IsCameraLookAtShip() && !camera->CameraTopViewMode();
    if (group && group->Flight() == flight && !group->IsInShip() && IsWatched() && looksAtHull &&
        !camera->CameraKickoffMode())
      SwitchAirforceView();
  };
  GameManager::TimeManager().RegisteTime(kFollowsAfter, {this, follow});
}

void PlayerShipController::LeaveHelm() {   // she sails on
  // Half speed is set only if she is moving ahead and no automatic course is on; a ship lying
  // still or going astern is not set in motion.
  const bool isUnderWay = mMovStrategy.GetMoveDir() > 0 && GetShipMoveSpeed() > 0.1f;
  if (isUnderWay && AutoMoveType() == AutoMove_None) SetAutoMoveDirectionHalfSpeed();
}
void PlayerShipController::SwitchAirforceCamera(ShipAirforceManager& group) {
  mFollowedGroup = &group;
  // Comes before the camera changes, since afterwards the stick belongs to the craft.
  LeaveHelm();
  CameraView view = kAircraftView;
  if (group.GetAirforceType() == Fighter) view.follow = Fighter_Type;
  SwitchCraftCamera(group.GetAirforceCamTarget(), view);
  mHeadFollow.ShowCollimationLine(false);
  const auto screen = GameManager::UIManager().GetStackUI<BattleUILogic>();
  if (!screen) return;
  screen->GetBattleJoystick().OnPressRotateLeft(false);   // the rudder would steer the aircraft
  screen->GetBattleJoystick().OnPressRotateRight(false);
}
void PlayerShipController::TriggerCameraAirforceView() {
  if (IsCameraAirforceView()) return AirforceViewReset();
  // While another ship is watched, her group is followed and not the own one.
  const ShipController& ship = mGameWatchTargetController ? *mGameWatchTargetController : *this;
  if (const auto group = ship.GetFlyingGroup()) SwitchAirforceCamera(*group);
}
void PlayerShipController::TriggerCameraOpenSkyTorpedoView() {
  constexpr CameraView kBehindIt{.follow = Torpedo_Type, .offset = 1, .distance = 3, .height = 0};
  const SteeredTorpedo& torpedo = SteeredTorpedo::Of(*this);
  // Asked before IsRunning, so that the player can leave the view even when the torpedo has
  // stopped.
  if (IsCameraOpenSkyTorpedoView()) return AirforceViewReset();
  if (!torpedo.IsRunning()) return;
  LeaveHelm();
  SwitchCraftCamera(torpedo.CameraTarget(), kBehindIt);
  mHeadFollow.ShowCollimationLine(false);
}
Weak<ShipController> PlayerShipController::Quarry() const {
  Weak<ShipController> nearest;
  if (!IsCameraAirforceView() || !mFollowedGroup || mFollowedGroup->GetAirforceState() != AirforceState_Fly)
    return nearest;
  const auto distance = [&](const ShipController& ship) {
    // Measured from the aircraft, not from the ship that sent them.
    return glm::distance(ship.GetPosition(), mFollowedGroup->GetPosition());
  };
  // The first living enemy is taken as it comes, later ones only if strictly nearer; at equal
  // distances the earlier one stays.
  for (const auto& enemy : Battle().GetEnemyControllers())
    if (enemy && !enemy->IsDie() && (!nearest || distance(*enemy) < distance(*nearest))) nearest = enemy;
  return nearest;
}
void PlayerShipController::UpdateAircraftView() {
  if (IsCameraOpenSkyTorpedoView() && (IsDie() || !SteeredTorpedo::Of(*this).IsToBeWatched())) AirforceViewReset();
  if (!IsCameraAirforceView()) return;
  // If the group itself is gone, its state can't be asked; then the view ends once the camera has
  // lost its target.
  if (mFollowedGroup ? mFollowedGroup->IsInShip() : !mCameraFollower->GetTarget()) AirforceViewReset();
}

void SwitchAirforceView() {
  // The player's own controller goes first; the spectator's is asked only where there is none.
  if (const auto ship = PlayerShipController::GetMainPlayerController())
    ship->TriggerCameraAirforceView();
  else if (const auto spectator = GameWatchController::GetGameWatchController())
    spectator->TriggerCameraAirforceView();
}
