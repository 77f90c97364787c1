/*
 * Switches the camera of an onlooker. Update sets the buttons by the active ship and by where the
 * camera is; the clicks for spyglass and top view go to the spectator if there is one, and
 * otherwise to the player's own ship.
 */
#include "battle/hud/watching/WatchViews.h"

#include "battle/aircraft/ShipAirforceManager.h"
#include "battle/ships/GameWatchController.h"
#include "battle/ships/PlayerShipController.h"
#include "core/doors/toasts.h"
#include "engine/lang/localise.h"

static bool IsWithAircraft() {
  const auto camera = CameraSmoothFollow::Running();
  return camera && !camera->IsCameraLookAtShip();
}

void WatchViews::Update() {
  const auto watched = PlayerShipController::GetActivePlayerController();
  mAircraft.SetActive(watched && watched->IsHangMu());
  // The picture shows where a click leads, not where the camera is.
  mAircraft->normalSprite = IsWithAircraft() ? "disc/ship" : "disc/strike";
  mZoom->isEnabled = !IsWithAircraft();   // the spyglass is on her bridge
}

void WatchViews::OnClickAircraft() {
  const auto watched = PlayerShipController::GetActivePlayerController();
  // Only the way out to the aircraft needs a flying group; the way back to the ship is open even
  // when the group is gone.
  if (!IsWithAircraft() && !(watched && watched->GetFlyingGroup()))
    return ShowToast(Localise("ID_Battle_WatchAircraft_Hint"), Refusal);
  // Comes before the switch, so that the aircraft aren't met in the top view.
  if (CameraSmoothFollow::Running()->CameraTopViewMode()) OnClickFromAbove();   // there they would be dots
  SwitchAirforceView();
}
void WatchViews::OnClickZoom() {
  if (const auto spectator = GameWatchController::GetGameWatchController())
    spectator->TriggerCameraKickoffMode(false);
  else if (const auto own = PlayerShipController::GetMainPlayerController())
    own->TriggerCameraKickoffMode(false);
}
void WatchViews::OnClickFromAbove() {
  if (const auto spectator = GameWatchController::GetGameWatchController())
    spectator->TriggerCameraTopViewMode();
  else if (const auto own = PlayerShipController::GetMainPlayerController())
    own->TriggerCameraTopViewMode();
}
