// The player's ships, by type and by stars, to choose one of them. Game modes derive from it:
//   const TemplateOf<TeamShips> kTemplate{"SelectShipFrame"};
// Opened by itself, or below an owner that pushes it.
#pragma once
#include "handlers/ships/fight_capacity.h"
#include "ships/select/ShipFilterTabs.h"
#include "ui/cells/SelectShipItem.h"
#include "ui/framework/screen.h"
#include "ui/lists/SteadyOrder.h"

class SelectShipBase : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnClose() override;

 protected:
  using Stars = ShipFilterTabs::Stars;
  // What a mode says.
  virtual Stars LimitShipStarOrType() { return {}; }   // which it takes; it may write its rule into mSelectDescLabel
  virtual bool IsLimitType(int /*type*/) const { return false; }   // true: none of these may sail, nor has a tab
  virtual List<Ref<AWarship>> ShipsOf(const ShipFilterTabs& chosen) const { return chosen.Ships(); }
  virtual bool IsLimitShip(const AWarship&) const { return false; }   // true: this one is left out
  virtual std::string MarkOf(const AWarship&) const { return ""; }    // a word on her card
  virtual void OtherUpdate() {}   // the list is new, and its first ship chosen: choose another with OnSelectPlayerShip
  virtual void OnSelectPlayShip(const Ref<AWarship>& ship, bool ForceUp) {
    (void)ship;
    (void)ForceUp;
  }
  virtual void OnClickSureOk() = 0;

  void OnSelectPlayerShip(const Ref<AWarship>& selectShip, bool forceUp);   // forceUp: the player didn't touch her
  void ChooseNone();                                                        // until he touches one
  List<Ref<AWarship>> mShipLists;                                           // those that are shown
  Ref<AWarship> mDefaultShip;                                               // the chosen one
  bool mIsListed = false;   // since its opening or a new filter: news change no choice then
  Child<Label> mSelectDescLabel{this, "SelectDescLabel"}, mTitle{this, "ShipTitle", "ID_Room_ShipSelectTitle"};

 private:
  struct ShipItem : SelectShipItem {
    void OnClickUserShip() override;
    Node mMark{this, "Mark"};
    Child<Label> mMarkText{this, "Mark/Label"};
  };
  void ListShips();
  void ShowPowers() { mItemGrid.Fill(mShipLists.size()); }
  void Highlight();
  void ShowShip(ShipItem& item, int row);
  void OnFilter();
  void OnSure() { OnClickSureOk(); }

  Slot<ShipFilterTabs> mFilters{this, "."};
  SteadyOrder mOrder{this};
  WhileShown mChoice{this, &SelectShipBase::OnFilter, mFilters->onChange};
  GUIGrid<ShipItem> mItemGrid{this, "ShipGrid", &SelectShipBase::ShowShip, "ShipItem"};
  WhileShown mPowers{this, &SelectShipBase::ShowPowers, OnDelegateReceiveMessageShipFightLIST};
  Child<Label> mNoShip{this, "NoShip", "ID_ShipSelectNotFindRuleShip"};
  Click mShipCloseButton{this, "ShipCloseButton_1", &SelectShipBase::OnClose};
  Click mSureOkButton{this, "SureOkButton", &SelectShipBase::OnSure, "ID_RoomSureSelectShip"};
};
