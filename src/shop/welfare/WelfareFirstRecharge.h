// What the first purchase with real money brings: a ship, other things, and the first VIP level.
#pragma once
#include "shop/welfare/PrizeShip.h"
#include "shop/welfare/WelfareItemCell.h"
#include "ui/framework/screen.h"

class WelfareFirstRecharge : public Screen {
 public:
  void ReloadDatas() override;

 private:
  void OnClickRechargeButton();
  Slot<PrizeShip> mShip{this, "Ship"};
  Child<Label> mVIPLabel{this, "VIPLVLabel"}, mPrivileges{this, "NoticeMsg"},
      mMoreItems{this, "MoreItemsLabel", "ID_FirstRecharge_More"};
  GUIGrid<WelfareItemCell> mItems{this, "ItemGrid", "Item"};
  Click mRechargeButton{this, "RechargeButton", &WelfareFirstRecharge::OnClickRechargeButton};
};
