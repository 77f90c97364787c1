// The goods of one shop: a page for any screen, which also has the dialog that sells them.
//   Page<ShopStuffUILogic> mGoods{this, "Pages"};
//   Part<ShopBuyUILogic> mBuy{this, "Buy"};          // fragment `ShopPurchase`
//   mGoods->ShowUI(int(shopId));
// For a template of its own, the screen derives a class from it and names that.
#pragma once
#include "handlers/items/items.h"
#include "handlers/shops/shops.h"
#include "shop/goods/ShopStuffCardItem.h"
#include "ui/framework/screen.h"

class ShopStuffUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void ShowUI(const Any& param) override;   // the shop's id; none: the same again
  void OnUpdate() override;
  void ReloadDatas() override;
  void ShowCategory(int id);   // by its place, of CategoriesOf(shop); 0: all goods
  void Offer(const Ref<PROTO_SHOP::TShopItem>& item);

 private:
  void OnUpdateItem(ShopStuffCardItem& card, int index);
  void AskWhenDue();
  void ShowMonthCards();
  void ClickMonthCard();

  GUIGrid<ShopStuffCardItem> mStuffGrid{this, "StuffGrid", &ShopStuffUILogic::OnUpdateItem, "StuffItem"};
  Child<Label> mTips{this, "Tips"};
  Click mMonthCard{this, "MonthCard", &ShopStuffUILogic::ClickMonthCard, "ID_YKSC_miaoshu004"};
  Node mDiscountVolumes{this, "DiscountVolumes"};
  Child<Label> mHave{this, "DiscountVolumes/Have", "ID_Shop_Discount_Have"}, mNumber{this, "DiscountVolumes/Number"};
  Child<Label> mUnit{this, "DiscountVolumes/Unit", "ID_Shop_Discount_Unit"};
  WhileShown mChanges{this, &ShopStuffUILogic::ReloadDatas, OnReceiveShopRefresh, OnReceiveDiscountUpdate};
  std::uint32_t mShopId = 0;
  int mCategory = 0;
  List<Ref<PROTO_SHOP::TShopItem>> mItems;
  List<int> mNeeded;   // by his ships, for their next step
  double mAskAgainAt = 0, mTickAt = 0;
};
