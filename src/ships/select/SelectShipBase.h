// The player's ships, by type and by stars, to choose one of them. Game modes derive from it:
//   const TemplateOf<TeamShips> kTemplate{"SelectShipFrame"};
// Opened by itself, or below an owner that pushes it.
#pragma once
#include "ui/cells/SelectShipItem.h"
#include "ui/framework/screen.h"
#include "ui/lists/TagUI.h"

class SelectShipBase : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void ShowUI(const Any& Param) override;
  void ReloadDatas() override;
  void OnClose() override;

 protected:
  struct Stars {   // of ships; none when most is 0
    int least = 1, most = 6;
  };
  // What a mode says.
  virtual Stars LimitShipStarOrType() { return {}; }   // which it takes; it may write its rule into mSelectDescLabel
  virtual bool IsLimitShip(const AWarship&) const { return false; }   // true: this one is left out
  virtual void OtherUpdate() {}   // the list is new, and its first ship chosen: choose another with OnSelectPlayerShip
  virtual void OnSelectPlayShip(const Ref<AWarship>& ship, bool ForceUp) { (void)ship, (void)ForceUp; }
  virtual void OnClickSureOk() = 0;

  void OnSelectPlayerShip(const Ref<AWarship>& SelectShip, bool ForceUp);   // ForceUp: the player didn't touch her
  List<Ref<AWarship>> mShipLists;                                           // those that are shown
  Ref<AWarship> mDefaultShip;                                               // the chosen one
  Child<Label> mSelectDescLabel{this, "SelectDescLabel"};

 private:
  struct ShipItem : SelectShipItem {
    void OnClickUserShip() override;
  };
  struct StarToggle : GUIGridCell {
    void OnClick() { Owner<SelectShipBase>().OnStar(Index()); }
    Child<Label> mLabel{this, "Label"};
    Child<Toggle> mToggle{this, "."};
    Click mTouch{this, ".", &StarToggle::OnClick};
  };
  void ShowFilters();
  void ListShips();
  void ShowShip(ShipItem& item, int row);
  void OnFilter(int);
  void OnStar(int index);
  void OnSure() { OnClickSureOk(); }
  bool HasStars(int level) const;

  Child<Label> mTitle{this, "ShipTitle", "ID_Room_ShipSelectTitle"};
  TagUI<LabelledTag> mTypes{this, "ShipFilterGrid", &SelectShipBase::OnFilter};
  GUIGrid<StarToggle> mStars{this, "ShipStarGrid"};
  GUIGrid<ShipItem> mItemGrid{this, "ShipGrid", &SelectShipBase::ShowShip, "ShipItem"};
  Child<Label> mNoShip{this, "NoShip", "ID_ShipSelectNotFindRuleShip"};
  Click mShipCloseButton{this, "ShipCloseButton_1", &SelectShipBase::OnClose};
  Click mSureOkButton{this, "SureOkButton", &SelectShipBase::OnSure, "ID_RoomSureSelectShip"};
  List<int> mOffered;       // EWarShipType of each tab
  List<int> mChosenStars;   // none: all
  Stars mAllowed;
};
