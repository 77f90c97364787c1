// An e-sports team's ship in place of the player's: as she leaves the yard, in the team's paint, seen more from her
// side.
#pragma once
#include "lobby/showcase/DepotShipController.h"

class EsportsShipController : public DepotShipController {
 public:
  static Weak<DepotShipController> NewEsportsShipController(const Ref<AWarship>& warship);   // none for none
  using DepotShipController::DepotShipController;
  void CreatePainting(const Ref<AWarship>& shipMD) override;

 protected:
  Row<StdWeapon> MainGun() const override;
  float Heading() const override { return -60; }
  void ShowWaves() override {}
};
