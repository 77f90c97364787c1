// The goods that the player has touched in the Monday shop: how many of them, for how much.
#pragma once
#include "shop/goods/GoodsFace.h"
#include "ui/common/purchases/HeldButton.h"
#include "ui/framework/objects.h"
#include "ui/framework/screen.h"

struct StdMondayShopGoods;

class ShopModayStuffInfoUILogic : public Screen {
 public:
  void Offer(Row<StdMondayShopGoods> goods);
  void ReloadDatas() override;
  void PlayCheaper() { Replay(mParticle); }   // the price has just fallen

 private:
  int Tenths() const;
  int Price() const;
  void Choose(int count);   // in whole packs, as far as the limit allows, but at least one
  void OnClickAddBuyNum();
  void OnClickSubBuyNum();
  void OnClickBuyStuff();
  void Buy();

  struct Face : GoodsFace {
    void Init() override {
      GoodsFace::Init();
      mListsContents = true;   // a button buys
    }
  };

  Child<Label> mTitle{this, "TitleLabel", "ID_ShopMondayInfoTitle"};
  Slot<Face> mFace{this, "Item"};
  Child<Label> mDiscount{this, "Item/Discount/Label"}, mItemDesc{this, "ItemDesc"};
  HeldButton mPlus{this, "PlusButton", &ShopModayStuffInfoUILogic::OnClickAddBuyNum};
  HeldButton mLess{this, "LessButton", &ShopModayStuffInfoUILogic::OnClickSubBuyNum};
  Child<Label> mBuyNumber{this, "BuyNumber"}, mSellTitle{this, "SellTitle", "ID_Shop_SellTitle"};
  Child<Sprite> mMoneyIcon{this, "MoneyIcon"};
  Child<Label> mMoneyNumber{this, "MoneyNumber"};
  Node mParticle{this, "YRLA_fx_ui_MondayShopFrame_tisheng_big"};
  Click mBuy{this, "BuyButton", &ShopModayStuffInfoUILogic::OnClickBuyStuff, "ID_Shop_BuyTitle"};
  Row<StdMondayShopGoods> mSelectedGoods;
  int mCurBuyNum = 0;
};
