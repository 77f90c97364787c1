// Likenesses of ships, which their skills let go to draw fire.
#include "battle/control/controller_manager.h"
#include "battle/ships/ConfuseShipController.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/ships/ship_model.h"
#include "core/device/path_manager.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "tables/StdWarship.h"

// Decoys carry the number of the ship they copy, so one unit number can stand for two objects:
// this look-up searches the decoys alone, and GetShipController answers for the ship herself.
Weak<ConfuseShipController> ControllerManagerSubSystem::GetConfuseShipController(int unit) const {
  for (auto& decoy : mConfuseControllers)
    if (decoy->RemoteIndex == unit) return decoy.get();
  return nullptr;
}

// The decoy gets a clone of the ship's NetInfo, so pointing Controller at the decoy leaves the
// real ship's info alone. The model takes the scale that the ship has now rather than the one in
// her table row.
static std::unique_ptr<ConfuseShipController> LikenessOf(const ShipController& ship) {
  const Row<StdWarship> row = ship.ShipData();
  const auto info = ship.Player().NetInfo->Clone();
  auto decoy = std::make_unique<ConfuseShipController>(info, row);
  info->Controller = decoy.get();
  SceneObject& model = ShipControllerRoot().Adopt(NewShipModel(*row, decoy->PlainLook()));
  model.scale = ship.GetTransform()->scale;
  decoy->RemoteIndex = ship.RemoteIndex;
  decoy->Init(nullptr, &model, PathManager::GetShipModeNewPath(row->res_id));
  decoy->Wear(info->Warship->Skins);
  return decoy;
}

// Her own side knows her: there she is a shape of light.
static void ShowAsOutline(const ConfuseShipController& decoy) {
  constexpr glm::vec4 kLight{0.4f, 0.85f, 0.9f, 0.75f};
  constexpr float kThickness = 0.5f;   // 0 to 1
  for (auto& material : decoy.GetCachedMaterials()) {
    material->colours["_LineColor"] = kLight;
    material->numbers["_Alpha"] = kThickness;
  }
}

void ControllerManagerSubSystem::CreateDiffuseBodyWarship(int unit, float speed, std::uint32_t skill) {
  const auto ship = GetShipController(unit);
  // A second request for a unit is ignored while her first decoy lives, because look-up and
  // removal both stop at the first match.
  if (!ship || !ship->GetTransform() || GetConfuseShipController(unit)) return;
  mConfuseControllers.push_back(LikenessOf(*ship));
  ConfuseShipController& decoy = *mConfuseControllers.back();
  decoy.SetPosition(ship->GetPosition());
  decoy.SetRotation(ship->GetBodyRotation());
  decoy.ShipDivingDown(true);
  // The speed arrives in hundredths: 1250 becomes 12.5.
  decoy.MoveSpeed = speed / 100;
  decoy.BornSkillId = skill;
  decoy.Player().SetMaxHp(ship->Player().MaxHp());
  decoy.Player().SetCurHp(ship->Player().CurHp());
  decoy.SetReady(bGameStart);
  if (decoy.IsTeam()) ShowAsOutline(decoy);
  // If the player was aiming at the real ship, his aim slides over to the decoy. An aim at
  // anything else stays.
  const auto own = PlayerShipController::GetMainPlayerController();
  if (own && own->GetTarget().Get() == ship.Get()) own->SetTarget(&decoy, decoy.GetPosition());
}

void ControllerManagerSubSystem::DestroyConfusePlayer(int unit) {
  const auto at = std::find_if(mConfuseControllers.begin(), mConfuseControllers.end(),
                               [&](auto& decoy) { return decoy->RemoteIndex == unit; });
  if (at == mConfuseControllers.end()) return;
  // Listeners must let go while the decoy is still whole. Ownership then passes to Destroy, and
  // the emptied slot is erased last, since the iterator is needed until then.
  OnShipRemoved(**at);
  Guard("the end of a decoy", [&] { (*at)->DestroyController(); });
  ::Destroy(std::move(*at));
  mConfuseControllers.erase(at);
}
