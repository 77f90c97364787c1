// The player's ships in a strip over the lobby's bar: a touch brings one to the quay. Filters by type, and tells what
// the one at the quay can do.
#pragma once
#include "handlers/ships/amend_parts.h"
#include "handlers/ships/fight_capacity.h"
#include "handlers/ships/ship_increase.h"
#include "handlers/ships/warships.h"
#include "ui/cells/SelectShipItem.h"
#include "ui/cells/ShipResearchPropertyUI.h"
#include "ui/framework/screen.h"

class ShipSelectUILogic : public Screen {
 public:
  ShipSelectUILogic();
  ~ShipSelectUILogic() override;
  void ShowUI(const Any& param = nullptr) override;
  void ReloadDatas() override;
  void OnUpdate() override;

 private:
  struct Filter;
  struct ShipItem : SelectShipItem {
    void OnClickUserShip() override;
  };

  void OnUpdateItem(ShipItem& item, int row);
  void OnFilter();
  void OnSelectPlayerShip(int shipId);
  void OnResearchNewShip();
  void OnClickProperties();

  GUIGrid<ShipItem> mItemGrid{this, "ShipGrid", &ShipSelectUILogic::OnUpdateItem, "ShipItem"};
  Click mNewShipButton{this, "ZShipItem_New", &ShipSelectUILogic::OnResearchNewShip, "ID_Research1"};
  Click mPropertyButton{this, "PropertyButton", &ShipSelectUILogic::OnClickProperties};
  Node mFigures{this, "Figures"};
  Slot<ShipResearchPropertyUI> mShipPropertyUI{this, "ShipInfoPart"};
  Click mCloseButton{this, "CloseShipListButton", &ShipSelectUILogic::HideUI};
  List<std::unique_ptr<Filter>> mFilters;
  WhileShown mChanges{this,
                      &ShipSelectUILogic::ReloadDatas,
                      OnDelegateReceiveWarShipUpdate,
                      OnDelegateReceiveWarShipDelete,
                      OnDelegateReceiveWarShipLockopt,
                      OnDelegateReceiveMessageShipFightLIST,
                      OnDelegateReceiveAmendpartList,
                      OnDelegateWarshipIncreaseProperty};

  int mCurShipFilterID = 0;   // EWarShipType
  int mFirst = 0;             // the ship in use as the strip opened: they keep their places while he chooses
  List<Ref<AWarship>> mShipLists;
  float mShipItemUpdateTime = 0;   // seconds until the time limits are shown anew
};
