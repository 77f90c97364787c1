// What both welfare screens are. Each page says beside its class whose it is:
//   const WelfareTab kTab{MONTHCARD, "ID_FuLi_TAG3", typeid(NewWelfareMonthCard)};
#pragma once
#include "data/global/shops/welfare_tabs.h"
#include "handlers/activities/funds.h"
#include "handlers/ships/ship_increase.h"
#include "handlers/shops/subscription.h"
#include "shop/OfferHub.h"

struct WelfareTab {
  WelfareTab(WELFARE_TAG tag, const char* caption, const std::type_info& page);
  const char* const caption;
  const std::type_info& page;
};

class WelfareHub : public OfferHub {
 public:
  void OnOpen(const Any& param) override;   // a WelfarePage; none: the tab that was left last
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;

 protected:
  WelfareHub(WELFARE_TAG first, const char* title) : mName(title) { mTab = first; }

 private:
  const char* const mName;
  virtual List<int> Tabs() = 0;   // WELFARE_TAG
  List<Offer> Offers() override;
  Offer OfferOf(int tag) const;
  std::optional<Offer> OfferWithoutTab(int tag) override;
  WhileShown mFunds{this,
                    &WelfareHub::ReloadDatas,
                    DelegateOnReceiveSubcriptionStatus,
                    DelegateOnReceiveSubcriptionReward,
                    OnDelegateReceiveFundList,
                    OnDelegateReceiveFundUpdate,
                    OnDelegateReceiveFundTaskList,
                    OnDelegateReceiveFundBuyNumUpdate};
  WhileShown mShips{this, &WelfareHub::ReloadDatas, DelegateOnReceiveFirstRechargeUpdate,
                    OnDelegateReceiveTryDriveCount};
};
