// The hall of the mall: its shops at the left, those in them above, and the goods of the open one.
#pragma once
#include "handlers/player/currencies.h"
#include "mall/MallScreen.h"
#include "mall/cells/WebShopGoodsItem.h"
#include "mall/cells/WebShopSubItem.h"
#include "ui/cells/currency_bars.h"
#include "ui/lists/TagUI.h"
#include "ui/lists/UIListManager.h"

// Holds the parts of the mall's main screen and binds them to its methods. Touches on the tabs
// arrive with an index into mShops or mSubShops, so these lists must match what the tabs were last
// filled with. The grid draws its rows through ShowCard and reports its end through OnEnd, while
// the overrides of MallScreen take in shops, goods and the passing of time.
class WebShopMainUILogic : public MallScreen {
 public:
  static void Show(WebShopEntranceEnum entrance, int shop);   // shop less than 1: the first
  void OnOpen(const Any& param) override;                     // an entrance and a shop
  void ShowUI(const Any& param) override;
  // Goes through the whole of ShowUI: the tabs are emptied and the mall is entered again with the
  // mEntrance and mShop held at that moment.
  void OnPushedAgain(const Any& param) override { ShowUI(param); }
  void HideUI() override;
  void OnShops() override;
  void OnGoods(bool isFirst) override;
  void OnGoodsInfo(int id) override;
  void RefreshTimes() override;

 private:
  struct WebShopItem : TagItem {
    void Selected(bool isChosen) override { mSelect.SetActive(isChosen); }
    void Show(const webShopUnit& shop);
    Node mSelect{this, "Select"}, mRedPoint{this, "RedPoint"};
    Child<Label> mNormalLabel{this, "NormalLabel"}, mSelectLabel{this, "SelectLabel"};
  };
  void OnClickShop(int index);
  void OnClickSubShop(int index);
  void MarkShop() const;   // that is shown
  void OpenShop(int shop);
  void ShowShops();
  void ShowFoot();
  void ShowMoney();
  void ShowCard(WebShopGoodsItem& card, int row);
  void OnEnd(int from) { AskForMore(from); }
  void OnbtnYuekaClick();
  void OnbtnFreshClick();
  void UpdateTimeShop();
  Ref<webShopUnit> SelectShop() const;

  Child<Label> mTitle{this, "lbl_Title"};
  Slot<NewPlayerGoldDimaondUI> mMoney{this, "RoleCommon"};
  TagUI<WebShopItem> mShopList{this, "listGrd_shopList", &WebShopMainUILogic::OnClickShop, "ShopItem"};
  Node mSubShopRow{this, "go_SubShopList"};
  TagUI<WebShopSubItem> mSubShopList{this, "listGrd_subShopList", &WebShopMainUILogic::OnClickSubShop, "ShopsubItem"};
  // OnGoods shows one of these two and hides the other. Between OpenShop and the answer both are
  // off, so an empty hall is not announced too early.
  Node mGoodsPart{this, "go_GoodsList"}, mHaveNoGoods{this, "go_HaveNoGoods"};
  UIListManager<WebShopGoodsItem> mGoods{this, "grd_GoodsList", &WebShopMainUILogic::ShowCard,
                                         &WebShopMainUILogic::OnEnd, "GoodsItem"};
  Child<Label> mShopDes{this, "lbl_ShopDes"}, mOtherDes{this, "lbl_OtherDes"},
      mNoGoods{this, "lbl_haveNoGoods", "ID_WebShopHaveNoGoods"};
  // ShowFoot ties each to one storeTemplateType, so they do not appear together; a shop of another
  // type has neither.
  Node mCardFoot{this, "go_YueKaShop"}, mRefreshFoot{this, "go_FreshTime"};
  Click mGoToBuy{this, "go_GoToBuy", &WebShopMainUILogic::OnbtnYuekaClick, "ID_PeaksCombat_GoBuy"};
  Child<Label> mRefreshTimes{this, "lbl_RefreshTimes"}, mRefreshesLeft{this, "lbl_FreshTime"};
  // Share one place on the refresh foot: the free label while free refreshes remain, otherwise the
  // price with its icon.
  Child<Label> mFree{this, "lbl_FreeLabel", "ID_Shop_FreeOne"}, mPrice{this, "lbl_Price"};
  Child<Sprite> mPriceIcon{this, "spr_MoneyIcon"};
  Click mRefreshButton{this, "btn_RefreshButton", &WebShopMainUILogic::OnbtnFreshClick, "ID_Shop_Refresh"};
  Click mCloseButton{this, "btn_CloseButton", &WebShopMainUILogic::Close};
  WhileShown mPurse{this, &WebShopMainUILogic::OnMoneyChanged, OnDelegateReceiveUpdateCurrencyInfo};

  // mShops is taken from the shared list in OnShops. mSubShops is rebuilt in ShowShops from the
  // chosen entry of mShops, and is empty when none is chosen.
  List<Ref<webShopUnit>> mShops, mSubShops;   // behind the tabs
  // Goes up with each call of UpdateTimeShop that finds goods due, not with each request: 16 such
  // calls send 4.
  int mAsked = 0;                             // how often for new goods, since the last ones came
};
