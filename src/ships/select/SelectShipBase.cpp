// Narrows the fleet down to what was asked for.
#include "ships/select/SelectShipBase.h"

#include "core/lookups/ship_names.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "engine/lang/localise.h"
#include "lobby/ship_strip/ship_filters.h"
#include "lobby/ship_strip/ship_order.h"
#include "tables/StdWarship.h"

void SelectShipBase::ShowUI(const Any& param) {
  if (!mDefaultShip) mDefaultShip = Datas<Warships>().SelectPlayerShip();
  Screen::ShowUI(param);
  mItemGrid.ShowFromStart();
}

void SelectShipBase::OnClose() {
  if (GetOwner() && GetOwner()->GetSubTopUI().Get() == this) return GetOwner()->PopUIBase();
  Screen::OnClose();
}

void SelectShipBase::ReloadDatas() {
  mSelectDescLabel->text = "";
  mAllowed = LimitShipStarOrType();
  ShowFilters();
  ListShips();
  OtherUpdate();
}

void SelectShipBase::ShowFilters() {
  const int chosen = mOffered.empty() ? int(Ship_Type_ALL) : mOffered[mTypes.CurTagIndex()];
  List<const char*> captions;
  mOffered.clear(), mTypes.SetCurTagIndex(0);
  for (const ShipFilter& filter : ShipFilters()) {
    if (!filter.IsOffered()) continue;   // the last ship on loan has gone: back to all
    if (filter.type == chosen) mTypes.SetCurTagIndex(int(mOffered.size()));
    mOffered.push_back(filter.type), captions.push_back(filter.caption);
  }
  mTypes.Fill(captions.size(), [&](LabelledTag& tab, int i) { tab.mLabel->text = Localise(captions[i]); });
  std::erase_if(mChosenStars, [&](int stars) { return stars < mAllowed.least || stars > mAllowed.most; });
  mStars.Fill(mAllowed.most - mAllowed.least + 2, [&](StarToggle& toggle, int i) {
    const int stars = mAllowed.least + i - 1;
    toggle.mLabel->text = i == 0 ? Localise("ID_ALL") : Format("{0}★", stars);
    toggle.mToggle->Set(i == 0 ? mChosenStars.empty() : mChosenStars.Contains(stars), false);
  });
}

bool SelectShipBase::HasStars(int level) const {
  return level >= mAllowed.least && level <= mAllowed.most && (mChosenStars.empty() || mChosenStars.Contains(level));
}
void SelectShipBase::ListShips() {
  mShipLists = Datas<Warships>().GetWarShipListByType(mOffered[mTypes.CurTagIndex()]);
  std::erase_if(mShipLists, [&](const Ref<AWarship>& ship) {
    return !HasStars(ship->GetStdWarship()->level) || IsLimitShip(*ship);
  });
  SortByStrength(mShipLists, mDefaultShip ? int(mDefaultShip->StdWarshipID()) : 0);
  if (!mShipLists.empty()) mDefaultShip = mShipLists[0];
  mNoShip.SetActive(mShipLists.empty());
  mItemGrid.Fill(mShipLists.size());
}
void SelectShipBase::ShowShip(ShipItem& item, int row) {
  item.Show(mShipLists[row], mDefaultShip && mDefaultShip->StdWarshipID() == mShipLists[row]->StdWarshipID());
}

void SelectShipBase::OnFilter(int) {
  ReloadDatas();
  mItemGrid.ShowFromStart();
}
void SelectShipBase::OnStar(int index) {
  const int stars = mAllowed.least + index - 1;
  if (index == 0)
    mChosenStars.clear();
  else if (mChosenStars.Contains(stars))
    std::erase(mChosenStars, stars);
  else
    mChosenStars.push_back(stars);
  OnFilter(0);
}

void SelectShipBase::ShipItem::OnClickUserShip() {
  Owner<SelectShipBase>().OnSelectPlayerShip(Datas<Warships>().GetWarship(GetWarShipId()), false);
}
void SelectShipBase::OnSelectPlayerShip(const Ref<AWarship>& ship, bool forceUp) {
  if (!ship) return;
  mDefaultShip = ship;
  for (int i = 0; i < mItemGrid.Size(); ++i)
    mItemGrid[i].SetHighlight(mItemGrid[i].GetWarShipId() == int(ship->StdWarshipID()));
  OnSelectPlayShip(ship, forceUp);
}
