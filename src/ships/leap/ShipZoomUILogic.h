// Leaps on a screen of their own, with the ship in view: `Open<ShipZoomUILogic>(ship)`.
#pragma once
#include "ships/leap/LeapScreen.h"
#include "ui/cells/PlayerGoldDimaondUI.h"
#include "ui/cells/currency_bars.h"

class ShipZoomUILogic : public LeapScreen {
 public:
  bool IsBaseUI() const override { return true; }
  void OnOpen(const Any& param) override;   // a Ref<AWarship>; none: the one before
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;

 private:
  Ref<AWarship> Ship() const override;
  void OnClickReset();

  Slot<TopBarUI> mTopBar{this, "goprefabTopBar"};
  Slot<PlayerGoldDimaondUI> mMoney{this, "RoleCommon"};
  Click btnReSet{this, "btnReSet", &ShipZoomUILogic::OnClickReset, "ID_ShipZoomReset_Title"};
  int mShipId = 0;
};
