// Every ship there is, from within the workshop. A touch leads to her page.
#pragma once
#include "ships/handbook/ShipFilterPanel.h"
#include "ui/cells/Common2025UIShip.h"

// Keeps the list of ships with its search field, filter panel and count. The search button and a
// confirmed filter both lead to ListShips, and the grid calls ShowShip for a card with its row in
// mShips. Closing is passed to the owner, which takes the list off its page.
class CultivateSelectShipSubUILogic : public Screen {
 public:
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;
  void OnClose() override { GetOwner()->OnClose(); }   // the workshop leads back

 private:
  void OnSearch();
  void ListShips();
  void ShowShip(Common2025UIShip& card, int row);
  void RefreshShipNum();
  // Only shows the panel; the list changes when it calls onConfirmed.
  void OnFilter() { mFilter->ShowUI(); }

  Click mClose{this, "btnClose", &CultivateSelectShipSubUILogic::OnClose};
  Child<InputField> mSearch{this, "inpSearch"};
  Click mSearchButton{this, "btnSearch", &CultivateSelectShipSubUILogic::OnSearch, "ID_collection_28_system"},
      mFilterButton{this, "btnFilter", &CultivateSelectShipSubUILogic::OnFilter, "ID_collection_27_system"};
  Child<Label> mProgressTips{this, "lblProgressTips", "ID_collection_29_system"}, mProgress{this, "lblProgress"},
      mNoShip{this, "lblNoHave", "ID_collection_26_system"};
  Child<Sprite> mProgressBar{this, "sprProgress"};
  // Rows index mShips, so the grid must be filled anew whenever that list changes.
  GUIGrid<Common2025UIShip> mCards{this, "wrapexShip", &CultivateSelectShipSubUILogic::ShowShip};
  Part<ShipFilterPanel> mFilter{this, "prefabFilter"};
  // Holds what passed search and filter, in the order given by InWorkshopOrder.
  List<Ref<AWarship>> mShips;
};
