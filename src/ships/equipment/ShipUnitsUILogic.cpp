// Leads from one part to the next, and to what could replace it.
#include "ships/equipment/ShipUnitsUILogic.h"

#include "messages/PROTO_EXTRAPART.h"

// Switches the middle of the screen between work on the chosen part and offers to replace it.
// Choose decides by whether the place holds a part: if so, the tab that is on picks what is
// pushed, and if not, the offers come up. Closing the offers leads back to the part if there is
// one, and otherwise closes the screen.
const TemplateOf<ShipUnitsUILogic> kTemplate{"ShipUnitsFrame"};

void ShipUnitsUILogic::OnOpen(const Any& param) {
  if (const auto* place = param.TryGet<PartPlace>()) mPlace = *place;
  PopAllUI();
}
void ShipUnitsUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  // A sub-screen that is already on top stays as it is; without one the place decides what to
  // show.
  if (!GetSubTopUI()) Choose(mPlace);
}

void ShipUnitsUILogic::Choose(const PartPlace& place) {
  // Set first, because OnTab and ShowOffers read the place from here.
  mPlace = place;
  if (!place.Part()) return ShowOffers();
  mPlayerShips.SetActive(true);
  OnTab();
}
void ShipUnitsUILogic::OnTab() {
  if (!mPlace.Part()) return;
  for (int i = 0; i < 3; ++i)
    if (mTabs[i]->mToggle->Value()) {
      // The work page stays on the stack when only the tab changes; it is pushed again with the
      // new number, 1 for the first tab to 3 for the last.
      if (GetSubTopUI().Get() != &*mWork) PopAllUI();
      return PushUIBase(&*mWork, i + 1);
    }
}
void ShipUnitsUILogic::ShowOffers() {
  mPlayerShips.SetActive(false);
  PopAllUI();
  PushUIBase(&*mOffers, mPlace);
}

void ShipUnitsUILogic::OnClose() {
  const bool isOffering = GetSubTopUI().Get() == &*mOffers;
  if (isOffering && mPlace.Part()) return Choose(mPlace);
  PopAllUI();
  Close();
}
