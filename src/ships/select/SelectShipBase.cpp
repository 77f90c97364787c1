// Narrows the fleet down to what was asked for.
#include "ships/select/SelectShipBase.h"

#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "lobby/ship_strip/ship_order.h"

// Lists the ships that pass the filters and the mode's limits, and keeps one chosen. Each reload
// takes the first ship after sorting, then lets the mode choose another in OtherUpdate. A touch
// goes through OnSelectPlayerShip, which moves the highlight before it tells the mode.
void SelectShipBase::OnOpen(const Any&) {
  mIsListed = false;
  if (!mDefaultShip) mDefaultShip = Datas<Warships>().SelectPlayerShip();
}
void SelectShipBase::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  SendWarShipWeaponFight();   // what he trained meanwhile may serve any of them
}

void SelectShipBase::OnClose() {
  // On top of an owner's pages, this one must be popped by that owner; otherwise it closes itself.
  if (GetOwner() && GetOwner()->GetSubTopUI().Get() == this) return GetOwner()->PopUIBase();
  Screen::OnClose();
}

void SelectShipBase::ReloadDatas() {
  mSelectDescLabel->text = "";
  mFilters->Offer(LimitShipStarOrType(), [this](int type) { return !IsLimitType(type); });
  ListShips();
  OtherUpdate();
  mIsListed = true;
}

void SelectShipBase::ListShips() {
  mShipLists = ShipsOf(*mFilters);
  std::erase_if(mShipLists, [this](const Ref<AWarship>& ship) { return IsLimitShip(*ship); });
  SortByStrength(mShipLists, mDefaultShip ? int(mDefaultShip->StdWarshipID()) : 0);
  // Taken before Keep may arrange the rows differently for display. An empty list leaves the
  // earlier choice as it was.
  if (!mShipLists.empty()) mDefaultShip = mShipLists[0];
  mShipLists = mOrder.Keep(std::move(mShipLists), [](auto& ship) { return ship->StdWarshipID(); });
  mNoShip.SetActive(mShipLists.empty());
  mItemGrid.Fill(mShipLists.size());
}
void SelectShipBase::ShowShip(ShipItem& item, int row) {
  item.Show(mShipLists[row], mDefaultShip && mDefaultShip->StdWarshipID() == mShipLists[row]->StdWarshipID());
  item.mMarkText->text = MarkOf(*mShipLists[row]);
  item.mMark.SetActive(!item.mMarkText->text.empty());
}

void SelectShipBase::OnFilter() {
  // Stays false until OtherUpdate has run, so a mode can tell a new filter from a mere refresh.
  mIsListed = false;
  mOrder.Renew();
  ReloadDatas();
  mItemGrid.ShowFromStart();
}

void SelectShipBase::ShipItem::OnClickUserShip() {
  Owner<SelectShipBase>().OnSelectPlayerShip(Datas<Warships>().GetWarship(GetWarShipId()), false);
}
void SelectShipBase::OnSelectPlayerShip(const Ref<AWarship>& ship, bool forceUp) {
  if (!ship) return;
  mDefaultShip = ship;
  Highlight();
  OnSelectPlayShip(ship, forceUp);
}
void SelectShipBase::ChooseNone() {
  mDefaultShip = nullptr;
  Highlight();
}
void SelectShipBase::Highlight() {
  // 0 stands for no choice, which leaves every card without a highlight.
  const int chosen = mDefaultShip ? int(mDefaultShip->StdWarshipID()) : 0;
  for (int i = 0; i < mItemGrid.Size(); ++i) mItemGrid[i].SetHighlight(chosen && mItemGrid[i].GetWarShipId() == chosen);
}
