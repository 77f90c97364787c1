// Gifts of a mall as a page of the gifts' screen: tabs for the shops in it, and a card for each gift.
#pragma once
#include "mall/MallScreen.h"
#include "mall/cells/WebShopGoodsItem.h"
#include "mall/cells/WebShopSubItem.h"
#include "ui/lists/UIListManager.h"

class WebShopGiftUILogic : public MallScreen {
 public:
  void ShowUI(const Any& param) override;   // the tab's row, or the ids of a shop and of one in it
  void OnShops() override;
  void OnGoods(bool isFirst) override;
  void OnGoodsInfo(int id) override;
  void RefreshTimes() override;

 private:
  void OnClickShop(int index);
  void ShowTabs();
  void OpenShop(int shop);
  void ShowCard(WebShopGoodsItem& card, int row);
  void OnEnd(int from) { AskForMore(from); }

  TagUI<WebShopSubItem> mChildShops{this, "grd_ChildShopGrid", &WebShopGiftUILogic::OnClickShop, "ShopsubItem"};
  UIListManager<WebShopGoodsItem> mGifts{this, "sv_GoodsGrid", &WebShopGiftUILogic::ShowCard,
                                         &WebShopGiftUILogic::OnEnd, "go_GoodsItem"};
  Child<Label> mRemark{this, "Remark"};   // where no tabs stand
  Node mHaveNoGoods{this, "go_HaveNoGoods"}, mGiftsPart{this, "sv_GoodsScrollView"};
  List<Ref<webShopUnit>> mShops;
  int mParent = 0;
  bool mIsOpen = false;   // a shop has been opened since it came up
};
struct MallShopPath {   // a shop, and one in it: how the hall of gifts opens this page
  int parent = 0, child = 0;
};
