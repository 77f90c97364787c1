// Lists the ships of the research tree, with a search and a filter.
#include "ships/workshop/CultivateSelectShipSubUILogic.h"

#include "data/global/ships/AWarship.h"
#include "data/global/ships/ship_lists.h"
#include "tables/StdWarship.h"

// Lists the ships that match a name and a filter, and shows how many of them the player owns.
// ListShips rebuilds mShips, which the cards and the count then read, so RefreshShipNum has to run
// after it.
const TemplateOf<CultivateSelectShipSubUILogic> kTemplate{"Cultivate/CultivateSelectShipSubFrame"};

void CultivateSelectShipSubUILogic::OnOpen(const Any&) {
  mFilter->onConfirmed = [this] {
    OnSearch();
    RefreshShipNum();
  };
  mFilter->HideUI();
  // A search or filter from an earlier opening isn't carried over into this one.
  mFilter->Clear();
  mSearch->SetQuietly("");
}
void CultivateSelectShipSubUILogic::ReloadDatas() {
  ListShips();
  RefreshShipNum();
}
void CultivateSelectShipSubUILogic::OnSearch() {
  ListShips();
  // The new list may be shorter than the old one, so it is shown from its first row.
  mCards.ShowFromStart();
}

void CultivateSelectShipSubUILogic::ListShips() {
  mShips.clear();
  // An id without a ship is skipped. The name may match in any place, but case counts: "York"
  // finds "New York", "york" doesn't.
  for (const int id : AllShipIdArray())
    if (const Ref<AWarship> ship = GetAwarShip(id);
        ship && ToText(ship->GetStdWarship()->name).find(mSearch->Value()) != std::string::npos &&
        mFilter->Passes(*ship))
      mShips.push_back(ship);
  mShips = InWorkshopOrder(mShips);
  mNoShip.SetActive(mShips.empty());
  mCards.Fill(mShips.size());
}

void CultivateSelectShipSubUILogic::ShowShip(Common2025UIShip& card, int row) {
  card.SetShip(int(mShips[row]->StdWarshipID()));
}

void CultivateSelectShipSubUILogic::RefreshShipNum() {
  // With 3 owned of 12 listed the text is "3/12" and the bar fills to 0.25.
  const auto owned = std::count_if(mShips.begin(), mShips.end(), [](auto& ship) { return ship->Rank() != 0; });
  mProgress->text = Format("{0}/{1}", owned, mShips.size());
  // The test also keeps the division from zero, since an empty list has no owned ships.
  mProgressBar.SetActive(owned > 0);
  if (owned > 0) mProgressBar->fillAmount = float(owned) / float(mShips.size());
}
