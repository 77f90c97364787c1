// Fills the strip, and brings the chosen ship to the quay.
#include "lobby/ship_strip/ShipSelectUILogic.h"

#include "core/lookups/ship_names.h"
#include "data/global/player/whole_datas.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warship_increase.h"
#include "data/global/ships/warships.h"
#include "engine/scene/clock.h"
#include "handlers/ships/ship_increase.h"
#include "lobby/DepotMainUILogic.h"
#include "lobby/entries/research.h"
#include "lobby/ship_strip/ship_filters.h"
#include "lobby/ship_strip/ship_order.h"
#include "lobby/showcase/showcase.h"
#include "messages/PROTO_WARSHIP.h"

// Keeps a grid of the player's ships, narrowed by type and sorted, in step with the fleet.
// ReloadDatas() rebuilds tabs, list and figures when one of the fleet's messages comes, and
// OnFilter() goes through it too after changing the type. A touch on an item reaches
// OnSelectPlayerShip(), which shows the ship, asks the server for her capacity and moves the
// highlight. Each Filter ties a toggle to a row of ShipFilters(); it may hold a reference because
// that table is static.
struct ShipSelectUILogic::Filter {
  Filter(ShipSelectUILogic* strip, const ShipFilter& row)
      : row(row), toggle(strip, row.node, &ShipSelectUILogic::OnFilter, row.caption) {}
  const ShipFilter& row;
  Child<Toggle> toggle;
};

ShipSelectUILogic::ShipSelectUILogic() {
  mShipPropertyUI->SetMode(ShipResearchPropertyUI::Totals);
  for (const ShipFilter& row : ShipFilters()) mFilters.push_back(std::make_unique<Filter>(this, row));
}
// Defined here because destroying the unique_ptrs needs the whole of Filter, which the header only
// declares.
ShipSelectUILogic::~ShipSelectUILogic() = default;

void ShipSelectUILogic::ShowUI(const Any& Param) {
  mFirst = Datas<Warships>().SelectPlayerShipID();
  Screen::ShowUI(Param);
  mItemGrid.ShowFromStart();
  SendWarShipWeaponFight();   // what he trained meanwhile may serve any of them
}

void ShipSelectUILogic::ReloadDatas() {
  auto& fleet = Datas<Warships>();
  // Tab 0, all ships, depends on neither loans nor a switch, so falling back to it can't lead into
  // this branch again.
  for (const auto& filter : mFilters)   // the last ship of a kind has gone: OnFilter comes back here
    if (filter->row.type == mCurShipFilterID && !filter->row.IsOffered()) return mFilters[0]->toggle->Set(true);
  for (const auto& filter : mFilters) filter->toggle.SetActive(filter->row.IsOffered());
  mShipLists = fleet.GetWarShipListByType(mCurShipFilterID);
  if (Datas<WholeDatas>().GuideFinish)
    SortByStrength(mShipLists, mFirst);
  else
    SortForBeginners(mShipLists);
  mItemGrid.Fill(mShipLists.size());
  mNewShipButton.SetActive(mCurShipFilterID != Ship_Type_Limit);
  mShipPropertyUI->UpdateShipInfo(fleet.SelectPlayerShip());
}

void ShipSelectUILogic::OnUpdate() {
  Screen::OnUpdate();
  // Starts at 0, so the first update shows the limits at once. After that it is set to a full
  // second again, whatever the last frame overshot.
  if ((mShipItemUpdateTime -= gClock.delta) > 0) return;
  mShipItemUpdateTime = 1;
  for (int i = 0; i < mItemGrid.Size(); ++i) mItemGrid[i].ShowTimeLimit();
}

void ShipSelectUILogic::OnFilter() {
  for (const auto& filter : mFilters) {
    // Toggles that are off and the tab already in use are passed over, so a call that brings no
    // change reloads nothing.
    if (!filter->toggle->Value() || filter->row.type == mCurShipFilterID) continue;
    // Set before the reload, which picks the ships by it.
    mCurShipFilterID = filter->row.type;
    ReloadDatas();
    mItemGrid.ShowFromStart();
  }
}

void ShipSelectUILogic::OnSelectPlayerShip(int shipId) {
  if (shipId == Datas<Warships>().SelectPlayerShipID()) return;
  ShowShip(shipId);
  OnSendToServerShipCapacity(std::uint32_t(shipId), PROTO_WARSHIP::EFIGHT_CAPACITY_Total);
  CheckWarshipIncreaseProps(std::uint32_t(shipId));
  // Only the highlight moves; list and order stay as they are.
  for (int i = 0; i < mItemGrid.Size(); ++i) mItemGrid[i].SetHighlight(mItemGrid[i].GetWarShipId() == shipId);
  if (auto* lobby = FindOwner<DepotMainUILogic>()) lobby->ReloadDatas();
}

void ShipSelectUILogic::OnClickProperties() { mFigures.SetActive(!mFigures.IsActive()); }

void ShipSelectUILogic::OnResearchNewShip() { OpenResearch(mCurShipFilterID); }

// `row` is an index into mShipLists, so a change of that list must be followed by Fill() with its
// new size, as in ReloadDatas().
void ShipSelectUILogic::OnUpdateItem(ShipItem& item, int row) {
  item.Show(mShipLists[row], mShipLists[row] == Datas<Warships>().SelectPlayerShip());
}

void ShipSelectUILogic::ShipItem::OnClickUserShip() { Owner<ShipSelectUILogic>().OnSelectPlayerShip(GetWarShipId()); }
