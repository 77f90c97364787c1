// Picks of the day: packs with all that is in them, one or several on a picture. A touch on a price asks, and buys.
#pragma once
#include "handlers/shops/shops.h"
#include "ui/cells/SimpleItemBase.h"
#include "ui/framework/screen.h"

namespace PROTO_SHOP {
struct TShopGoods;
struct TShopItem;
}

class ShopRecommendUILogic : public Screen {
 public:
  void ShowUI(const Any& param) override;   // the shop's id
  void ReloadDatas() override;
  void OnUpdate() override;

 private:
  struct Offer : GUIGridCell {
    void UpdateInfo(const Ref<PROTO_SHOP::TShopItem>& item, const Ref<PROTO_SHOP::TShopGoods>& goods);
    void OnClickBuyBtn();
    bool IsLeft() const;
    GUIGrid<SimpleItemBase> mContents{this, "CommodityGrid", "Item"};
    Click mBuyBtn{this, "BuyButton", &Offer::OnClickBuyBtn};
    Child<Label> mPrice{this, "BuyButton/Price"}, mDiscount{this, "Discount"};
    Child<Sprite> mMoneyIcon{this, "BuyButton/MoneyIcon"};
    Node mDiscountBG{this, "DiscountBG"};
    Ref<PROTO_SHOP::TShopItem> mItem;
    Ref<PROTO_SHOP::TShopGoods> mGoods;
  };
  struct RecommendItem : GUIGridCell {
    void UpdataInfo(const Ref<PROTO_SHOP::TShopItem>& item);
    Child<Texture> mBG{this, "BG"};
    Child<Label> mTitleName{this, "TitleName"}, mDesc{this, "One/Desc"};
    Node mOne{this, "One"}, mMany{this, "Many"};
    Slot<Offer> mOneOffer{this, "One"};
    GUIGrid<Offer> mManyOffers{this, "ManyGrid", "ManyItem"};
  };
  GUIGrid<RecommendItem> mRecommends{this, "RecommendGrid", "RecommendItem"};
  Node mLeft{this, "LeftDir"}, mRight{this, "RightDir"};   // there is more
  WhileShown mChanges{this, &ShopRecommendUILogic::ReloadDatas, OnReceiveShopRefresh};
  std::uint32_t mShopId = 0;
};
