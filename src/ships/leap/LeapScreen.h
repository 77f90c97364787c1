// How far a ship has leapt, what the next leap gives and what it costs. Who derives from it says which ship.
#pragma once
#include "handlers/items/items.h"
#include "handlers/player/currencies.h"
#include "handlers/ships/ship_increase.h"
#include "ui/cells/CellProperty.h"
#include "ui/cells/CostCell.h"
#include "ui/framework/screen.h"

// Shares one leap page between screens that differ in how they find their ship. The deriving class
// supplies her through Ship(), while the base draws, sends the request and listens for the answer.
// The watched events all lead to ReloadDatas, directly or by way of ReceiveZoom.
class AWarship;

class LeapScreen : public Screen {
 public:
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;

 protected:
  // Asked anew at each use and not kept by the base; null makes ReloadDatas leave the page as it
  // is.
  virtual Ref<AWarship> Ship() const = 0;
  void ClickHelp();

 private:
  void ShowCost(const AWarship& ship);
  void OnClickJump();
  void OnClickGetItem();
  void ReceiveZoom(std::uint32_t ship);

  GUIGrid<CellJumpLv> mLevels{this, "grdJumpLv", "goprefabJumpLv"};
  Child<Label> lblProperty{this, "goProperty/lblProperty"};
  GUIGrid<CellProperty> mProperties{this, "grdPropertys", "goprefabProperty"};
  Node mGains{this, "goProperty"}, goMaxLv{this, "goMaxLv"}, goMaxPar{this, "goMaxPar"};
  Child<Label> lblMaxLv{this, "lblMaxLv", "ID_ShipZoom_MaxLv"};
  GUIGrid<CostCell> mCosts{this, "listGrdItems", "prefabItem"};
  Click btnJump{this, "btnJump", &LeapScreen::OnClickJump, "ID_Cultivate_BtnJump"},
      btnGetItem{this, "btnGetItem", &LeapScreen::OnClickGetItem, "ID_Cultivate_GetItem"};
  // A leap has its own listener because it is celebrated; ReceiveZoom then calls ReloadDatas
  // itself.
  WhileShown mLeaps{this, &LeapScreen::ReceiveZoom, OnDelegateWarshipZOOM_WARSHIP};
  // A reset changes the level, storage and currency what can be paid, so a plain redraw is enough.
  WhileShown mChanges{this, &LeapScreen::ReloadDatas, OnDelegateWarshipZOOM_WARSHIP_RESET, OnReceiveStorageUpdate,
                      OnDelegateReceiveUpdateCurrencyInfo};
};
