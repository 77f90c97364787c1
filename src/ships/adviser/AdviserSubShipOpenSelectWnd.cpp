// Tells the adviser.
#include "ships/adviser/AdviserSubShipOpenSelectWnd.h"

#include "data/global/records.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "ships/adviser/AdviserUILogic.h"
#include "tables/StdWarship.h"

// Lists the player's ships by type and stars, and hands the id of the chosen one to the adviser
// before it closes.
const TemplateOf<AdviserSubShipOpenSelectWnd> kTemplate{"AdviserFrameSub/AdviserShipList"};

List<Ref<AWarship>> AdviserSubShipOpenSelectWnd::ShipsOf(const ShipFilterTabs& chosen) const {
  // The store narrows by type, the filter here by stars. Each ship needs her row in the rules,
  // since her level comes from there.
  return Where(Datas<Warships>().GetWarShipListByType(chosen.Type()),
               [&](const Ref<AWarship>& ship) { return chosen.HasStars(ship->GetStdWarship()->level); });
}
bool AdviserSubShipOpenSelectWnd::IsLimitShip(const AWarship& ship) const { return !ship.IsUsable(); }
void AdviserSubShipOpenSelectWnd::OtherUpdate() {   // whatever the filters leave, she is asked about until a touch
  OnSelectPlayerShip(Owner<AdviserUILogic>().Warship(), true);
}
void AdviserSubShipOpenSelectWnd::OnSelectPlayShip(const Ref<AWarship>& ship, bool isShownOnly) {
  // A ship that is only shown must not reach the adviser, or the window would close without a
  // choice.
  if (isShownOnly) return;
  Owner<AdviserUILogic>().OnSelectPlayerShip(int(ship->StdWarshipID()));
  OnClose();
}
