// The player goes along with the aircraft of the own ship: once they are in the air the camera follows them.
#include "battle/aircraft/ShipAirforceManager.h"
#include "battle/ships/PlayerShipController.h"
#include "core/game_manager.h"
#include "core/timers.h"
#include "ui/doors.h"

constexpr CameraView kGroupView{.follow = Airforce_Type, .offset = -0.25f, .distance = 6.5f, .height = 2.5f, .damping = 10};
constexpr float kFollowsAfter = 2;   // seconds

void PlayerShipController::AirforceStartFly(EAirforceType type) {
  ShipController::AirforceStartFly(type);
  const auto group = GetAirforceManager(type);
  if (!group || group->IsInShip()) return;
  const auto follow = [this, group, flight = group->Flight()] {   // unless that flight is over
    if (group && group->Flight() == flight && !group->IsInShip() && !IsCameraAntiAircraftGun())
      SwitchAirforceCamera(*group);
  };
  GameManager::TimeManager().RegisteTime(kFollowsAfter, {this, follow});
}

void PlayerShipController::SwitchAirforceCamera(ShipAirforceManager& group) {
  mFollowedGroup = &group;
  SwitchCraftCamera(group.GetAirforceCamTarget(), kGroupView);
  mHeadFollow.ShowCollimationLine(false);
}
void PlayerShipController::TriggerCameraAirforceView() {
  if (IsCameraAirforceView()) return AirforceViewReset();
  for (const EAirforceType type : {TorpedoAirforce, BomberAirforce})
    if (const auto group = GetAirforceManager(type); group && !group->IsInShip()) return SwitchAirforceCamera(*group);
}
void PlayerShipController::UpdateAircraftView() {
  if (IsCameraAirforceView() && mFollowedGroup && mFollowedGroup->IsInShip()) AirforceViewReset();
}

static const bool kView = (gSwitchAirforceView = [] {
  if (const auto ship = PlayerShipController::GetMainPlayerController()) ship->TriggerCameraAirforceView();
}, true);
