// All gifts in one place. Each page says beside its class which kind it shows:
//   const GiftPage kPage{GiftKind::MonthCards, typeid(NewWelfareMonthCard)};
#pragma once
#include "data/global/shops/gift_tabs.h"
#include "handlers/shops/chain_packs.h"
#include "handlers/shops/daily_recharge.h"
#include "handlers/shops/limited_gifts.h"
#include "handlers/shops/mall.h"
#include "handlers/shops/new_player_gifts.h"
#include "shop/OfferHub.h"

struct GiftPage {
  GiftPage(GiftKind kind, const std::type_info& page);
};

class NewAllWelfareUILogic : public OfferHub {
 public:
  void OnOpen(const Any& param) override;   // a GiftPath; none: the tab that was left last

 private:
  List<Offer> Offers() override;   // each page is shown with the row of its tab, or of one of its events
  WhileShown mGifts{this,
                    &NewAllWelfareUILogic::ReloadDatas,
                    OnRefresh,
                    OnRefreshGiftInfo,
                    OnDelegateReceiveGIFT_LISTSuccess,
                    OnDelegateReceiveChainPackPackList,
                    OnDelegateDailyRechargeListInfo,
                    WebShopRequest::OnDelegateWebShopList,
                    WebShopRequest::OnDelegateWebShopRedPoint};
};
