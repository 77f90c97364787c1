// Draws for one type of ship after another: what they can give, one draw, and ten.
#pragma once
#include "handlers/items/items.h"
#include "handlers/shops/shops.h"
#include "shop/draws/AdItem.h"
#include "shop/draws/ShopDraw.h"
#include "ui/cells/CiclePage.h"
#include "ui/framework/screen.h"
#include "ui/lists/TagUI.h"

// A page with a row of ship types, of which one is chosen, and two buttons for its single and
// tenfold draws. Tabs call ShowType with their index, while news from the shop calls ReloadDatas,
// which rebuilds the tabs and ends in ShowType too. ShowType accepts an index past the end of the
// list, and then hides both buttons. OnUpdate must keep running for the wait until a free draw to
// count down.
class ShopLotteryUILogic : public Screen {
 public:
  void OnOpen(const Any&) override { mShownType = 0; }   // its first picture
  void ShowUI(const Any& param) override;                // the shop's id
  void OnUpdate() override;
  void ReloadDatas() override;
  void BeginAnew();   // the shop was closed: the first type again, and the pages turn though he had moved them

 private:
  struct LotteryTypeItem : TagItem {
    void Show(int shipType);
    Child<Label> mShipName{this, "ShipName"}, mDiscountLabel{this, "DiscountLabel", "ID_Shop_Discount_Tips"};
    Child<Sprite> mIcon{this, "Icon"};
    Node mDiscountSprite{this, "DiscountSprite"}, mMain{this, "Main"};
  };
  struct DrawButton : GUIGridCell {
    void Show(const ShopDraw& draw);
    void ShowFreeDraws();   // once a second
    void ShowQuote(const Quote& quote);
    void OnClick();
    // Both buttons share this struct: each name lists what the part is called in either layout,
    // split by a bar.
    Child<Label> mPrice{this, "OnePrice|TenPrice"}, mLeft{this, "OneBuyNumber|TenBuyNumber"};
    Child<Sprite> mMoneyIcon{this, "OneMoneyIcon|TenMoneyIcon"};
    Child<Label> mFreeNumber{this, "OneFreeNumber?"}, mRebate{this, "OneDiscountNumber|TenDiscountNumber"};
    Node mRebateBackground{this, "OneDiscountBackground|TenDiscountBackground"}, mRedPoint{this, "RedPoint"};
    Node mVouchers{this, "TenDiscountVolumes?"};
    Child<Label> mVoucherUse{this, "TenDiscountVolumes/Number?"};
    Click mButton{this, "OneBuyButton|TenBuyButton", &DrawButton::OnClick};
    // Holds ids only, no goods, so each look-up sees the store as it is then.
    ShopDraw mDraw;
  };
  void ShowType(int index);
  static void ShowDraw(const Slot<DrawButton>& button, const ShopDraw& draw);
  void OnClickDisplayButton();

  TagUI<LotteryTypeItem> mTypes{this, "LotteryTypeGrid", &ShopLotteryUILogic::ShowType, "LotteryTypeItem"};
  Slot<CiclePage> mCircle{this, "Adverts"};
  GUIGrid<AdItem> mAdverts{this, "ZhouQiScrollView/Grid", "AdTextureItem"};
  Slot<DrawButton> mOne{this, "BuyButtonItem"}, mTen{this, "BuyTen"};
  Child<Label> mTenDesc{this, "TenDesLabel"}, mGuarantee{this, "CombatBuyTips"}, mWeapon{this, "WeaponLabel"};
  Node mTenWords{this, "Guarantee"}, mSparkles{this, "Sparkles"}, mNothing{this, "Nothing"};
  Click mScanButton{this, "ScanButton", &ShopLotteryUILogic::OnClickDisplayButton, "ID_ShopDisplay_Title"};
  WhileShown mChanges{this, &ShopLotteryUILogic::ReloadDatas, OnReceiveShopRefresh, OnReceiveDiscountUpdate};
  std::uint32_t mShopId = 0, mShownItem = 0;
  // The type whose pictures are in mAdverts; 0 lets the next type fill them again.
  int mShownType = 0;
  // The clock second from which OnUpdate may refresh again; 0 lets the first update through.
  double mTickAt = 0;
};
