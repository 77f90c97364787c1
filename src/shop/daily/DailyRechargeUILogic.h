// The daily packs on a screen of their own, for the lobby's button.
#pragma once
#include "shop/daily/NewDailyRechargeUIBase.h"
#include "ui/cells/currency_bars.h"

class DailyRechargeUILogic : public Screen {
 public:
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void OnClose() override;   // a window of its page goes first

 private:
  Child<Label> mTitle{this, "Title", "ID_DailyRechargeName"};
  Slot<NewPlayerGoldDimaondUI> mMoney{this, "RoleCommon"};
  Page<NewDailyRechargeUIBase> mPage{this, "DailyRecharge"};
  Click mCloseButton{this, "CloseButton", &DailyRechargeUILogic::OnClose};
};
