/*
 * Chooses the ship that the art commands work on, and opens or closes their windows. A window's
 * name serves both to load its template and to find it in the scene, so the scene itself remembers
 * what is open.
 */
#include "arttools/stage_ship.h"

#include "battle/ships/PlayerShipController.h"
#include "core/assets/resources.h"
#include "core/scenes/front_layers.h"
#include "engine/scene/scene_tree.h"
#include "engine/widgets/interface.h"
#include "lobby/showcase/DepotShipController.h"

Weak<ShipController> StageShip() {
  if (const auto own = PlayerShipController::GetMainPlayerController()) return own.Get();
  return DepotShipController::GetDepotShipController().Get();
}

Weak<SceneObject> ToggleWindow(const char* name) {
  if (const auto open = Scene().Find(name)) {
    Destroy(open);
    return nullptr;
  }
  SceneObject& window =
      Scene().Adopt(ResourceManagerSubsystem::LoadResourceInstance(Format("Gui/DepotPrefab/{0}", name)));
  // The next call looks for exactly this name; under another one the window would not be found,
  // and a second would open.
  window.name = name;
  window.Add<UICamera>().depth = FrontLayer::Guide;
  return &window;
}
