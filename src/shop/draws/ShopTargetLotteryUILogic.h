// Chosen draws: the player names a type of ship, and draws ships, weapons or crew for it.
#pragma once
#include "handlers/items/items.h"
#include "handlers/shops/shops.h"
#include "shop/draws/ShopDraw.h"
#include "ui/framework/screen.h"
#include "ui/lists/TagUI.h"

// Lets one ship type be chosen by tab and offers a button for each aimed draw on it. Both OnTarget
// and news from the shop lead to ReloadDatas, the one place that matches mShipType to a tab. The
// type is kept between reloads until ForgetType sets it to 0, after which the next reload picks
// the usual one.
class ShopTargetLotteryUILogic : public Screen {
 public:
  void ShowUI(const Any& param) override;   // the shop's id
  void ReloadDatas() override;
  void ForgetType() { mShipType = 0; }   // the shop was closed

 private:
  struct TargetItem : TagItem {
    void UpdateData(int shipType);
    void Selected(bool isChosen) override;
    Child<Texture> mBG{this, "ShipBG"};
    Child<Sprite> mIcon{this, "ShipIcon"};
    Child<Label> mTitle{this, "ShipTitleLabel"};
    Node mDark{this, "ShipDownBG"}, mSelect{this, "Select"};
  };
  struct BuyBtnItem : GUIGridCell {
    // The place is the position in the list, which picks the name; draw must have goods.
    void UpdateInfo(const ShopDraw& draw, int place);
    void OnClickItem();
    Child<Label> mName{this, "Label_1"}, mPrice{this, "Price"}, mBuyCount{this, "ItemBuyCount"},
        mDiscountNumber{this, "DiscountNumber"};
    Child<Sprite> mMoneyIcon{this, "MoneyIcon"};
    Click mTouch{this, ".", &BuyBtnItem::OnClickItem};
    // Which draw a touch asks for; UpdateInfo sets it anew as cells are refilled.
    ShopDraw mDraw;
  };
  void OnTarget(int index);
  void ShowTarget();
  void OnClickDisplayButton();

  TagUI<TargetItem> mTargets{this, "TargetLotteryGrid", &ShopTargetLotteryUILogic::OnTarget, "TargetIten"};
  Child<Label> mItemDesc{this, "ItemDesc"};
  GUIGrid<BuyBtnItem> mBuyItems{this, "BuyBtnGrid", "BuyButton"};
  Click mDisplayButton{this, "DisplayButton", &ShopTargetLotteryUILogic::OnClickDisplayButton, "ID_ShopDisplay_Title"};
  Node mVouchers{this, "DiscountVolumes"};
  Child<Label> mVoucherNumber{this, "DiscountVolumes/Number"};
  WhileShown mChanges{this, &ShopTargetLotteryUILogic::ReloadDatas, OnReceiveShopRefresh, OnReceiveDiscountUpdate};
  std::uint32_t mShopId = 0;
  int mShipType = 0;   // 0: none chosen yet
};
