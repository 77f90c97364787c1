// Shows the ship that an e-sports team sails.
#include "lobby/showcase/EsportsShipController.h"

#include "data/global/ships/AWarship.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdWeapon.h"

// Keeps the controller that is already there if it shows an e-sports ship with the same
// StdWarshipID, and merely hands it the new warship; otherwise a new one takes its place. Her
// paint comes from that warship's own skins.
Weak<DepotShipController> EsportsShipController::NewEsportsShipController(const Ref<AWarship>& warship) {
  if (!warship) return nullptr;
  const auto current = dynamic_cast<EsportsShipController*>(GetDepotShipController().Get());
  if (!current || current->Warship()->StdWarshipID() != warship->StdWarshipID())
    return Show(std::make_unique<EsportsShipController>(warship, ""));
  current->ShowAgain(warship);
  return current;
}

void EsportsShipController::CreatePainting(const Ref<AWarship>& warship) { Dress(warship, warship->Warship->Skins); }
Row<StdWeapon> EsportsShipController::MainGun() const { return Row<StdWeapon>(); }
