// Whom the adviser is asked about: a touch chooses one of the player's ships.
#pragma once
#include "ships/select/SelectShipBase.h"

class AdviserSubShipOpenSelectWnd : public SelectShipBase {
 public:
  void BeginWith(const Ref<AWarship>& ship) { mDefaultShip = ship; }

 private:
  List<Ref<AWarship>> ShipsOf(const ShipFilterTabs& chosen) const override;   // those on loan have no type here
  bool IsLimitShip(const AWarship& ship) const override;
  void OtherUpdate() override;
  void OnSelectPlayShip(const Ref<AWarship>& ship, bool isShownOnly) override;
  void OnClickSureOk() override { OnClose(); }
};
