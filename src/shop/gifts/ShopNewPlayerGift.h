// Gifts for new players: each group sells one after another. A page of the shop and of the gifts' screen.
#pragma once
#include "handlers/shops/new_player_gifts.h"
#include "handlers/shops/payments.h"
#include "ui/cells/SimpleItemBase.h"
#include "ui/cells/SimplePreviewWindowUILogic.h"
#include "ui/framework/screen.h"

// Has one cell for each group on offer. Each cell keeps its group, so the tick each second can
// renew the times without asking for the list again, whereas the three events below fill the whole
// grid anew.
class ShopNewPlayerGift : public Screen {
 public:
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void ReloadDatas() override;
  void OnUpdate() override;
  void ShowLastGift(const StdNewPlayGift& gift);   // what comes after it

 private:
  struct NewPlayerGiftItemCell : GUIGridCell {
    void ReloadData(const Ref<PROTO_NEW_PLAYER_GIFT::TGiftGroup>& group);
    void RefreshMinuts();
    void OnclickBuy();
    void OnclickLookButon();
    Child<Texture> mPicture{this, "toplg"};
    Child<Label> mBadge{this, "labelstate1"}, mKind{this, "gifttype1"}, mItemName{this, "ItemName"},
        mDescript{this, "descript"}, mWorth{this, "typeprice"};
    GUIGrid<SimpleItemBase> mGoods{this, "GiftGrid", "goodsitem"}, mHighlights{this, "Highlights", "giftMiddleItem"};
    Child<Label> mTime{this, "ResetTimes"}, mForFree{this, "BuyButton/ForFree"};
    Child<Sprite> mMoneyIcon{this, "BuyButton/MoneyIcon"};
    Click mBuyButton{this, "BuyButton", &NewPlayerGiftItemCell::OnclickBuy};
    Click mLookButton{this, "LookButton", &NewPlayerGiftItemCell::OnclickLookButon};
    // Shown exactly when the buy button is disabled.
    Node mGray{this, "GrayBG"};
    // Null until the first ReloadData; the clicks take the current gift's id from it.
    Ref<PROTO_NEW_PLAYER_GIFT::TGiftGroup> mGroup;
  };
  GUIGrid<NewPlayerGiftItemCell> mGifts{this, "giftGrid", "GiftItem"};
  Page<SimplePreviewWindowUILogic> mNext{this, "CenterAnchor"};
  WhileShown mList{this, &ShopNewPlayerGift::ReloadDatas, OnRefresh};
  // This listens for news; the cell's member of the same name is the data.
  WhileShown mGroup{this, &ShopNewPlayerGift::ReloadDatas, OnRefreshGiftInfo};
  WhileShown mProducts{this, &ShopNewPlayerGift::ReloadDatas, OnReceiveRechargeItems};
  // The clock time, in seconds, of the next refresh; 0 lets the first frame through.
  double mTickAt = 0;
};

// Shared with StraightUpWelfare. It also switches the icon, which is active only for prices in a
// game currency.
void ShowPrice(const StdNewPlayGift& gift, Label& amount, Sprite& icon);
