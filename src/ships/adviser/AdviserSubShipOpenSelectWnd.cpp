// Tells the adviser.
#include "ships/adviser/AdviserSubShipOpenSelectWnd.h"

#include "data/global/ships/AWarship.h"
#include "ships/adviser/AdviserUILogic.h"

const TemplateOf<AdviserSubShipOpenSelectWnd> kTemplate{"AdviserFrameSub/AdviserShipList"};

bool AdviserSubShipOpenSelectWnd::IsLimitShip(const AWarship& ship) const { return !ship.IsUsable(); }
void AdviserSubShipOpenSelectWnd::OnSelectPlayShip(const Ref<AWarship>& ship, bool) {
  Owner<AdviserUILogic>().OnSelectPlayerShip(int(ship->StdWarshipID()));
  OnClose();
}
