// What screens of the mall share: they enter by an entrance, hear of its shops and goods, ask for more when the player
// nears the end of a list, and keep their times going.
#pragma once
#include "data/global/shops/gift_tabs.h"
#include "handlers/shops/mall.h"
#include "ui/framework/screen.h"

struct Std_ALLGift_Classify;

constexpr int kMallCoins = 29;   // of StdCurrency: what a shop takes that names no money

class MallScreen : public Screen {
 public:
  void OnUpdate() override;

 protected:
  // False: this player has no such entrance. `shop` 0: its own.
  bool Enter(int entrance, int shop = 0);
  bool EnterTab(const Any& param);   // the entrance that a tab of the gifts' screen names; its row comes as parameter
  void OpenShop(int shop, int pageSize);
  void OpenGifts(int pageSize);                  // of the entrance, before its mall has told its shops
  void AskForMore(int from);                     // of a UIListManager
  static void LookAt(webShopGoodsUnit& goods);   // it is new no more, and the visit is marked

  virtual void OnShops() {}   // they have come
  virtual void OnGoods(bool isFirst) { (void)isFirst; }
  virtual void OnGoodsInfo(int id) { (void)id; }   // 0: several
  virtual void RefreshTimes() {}                   // once a second
  void OnMoneyChanged() { OnGoodsInfo(0); }

  int mEntrance = 0, mShop = 0;   // that it showed last

 private:
  WhileShown mShopNews{this, &MallScreen::OnShops, WebShopRequest::OnDelegateWebShopList,
                       WebShopRequest::OnDelegateWebShopRedPoint};
  WhileShown mListNews{this, &MallScreen::OnGoods, WebShopRequest::OnDelegateWebShopGoodsList};
  WhileShown mGoodsNews{this, &MallScreen::OnGoodsInfo, WebShopRequest::OnDelegateWebShopGoodsInfo};
  double mTickAt = 0;
};
