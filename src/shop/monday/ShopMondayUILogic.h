// The Monday shop: today's goods in columns. A touch shows more of one, and a question that makes it cheaper still.
#pragma once
#include <optional>

#include "core/local_messages.h"
#include "engine/scene/routine.h"
#include "handlers/player/currencies.h"
#include "handlers/shops/monday_shop.h"
#include "shop/monday/ShopModayQuestUILogic.h"
#include "shop/monday/ShopModayStuffInfoUILogic.h"
#include "ui/cells/currency_bars.h"

// Declares the Monday shop's screen and two price helpers that its panels share. The screen owns
// the choice and the reveal step, and exposes both through getters, so cells and panels look them
// up in their owner instead of keeping copies. Server answers come in through the WhileShown
// members, which lead to a redraw, the reveal or closing.
std::string RebateText(int tenths);   // "Free" for none
void ShowMondayPrice(int price, int currency, Label& label);

class ShopMondayUILogic : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void ReloadDatas() override;
  int GetCurSelectedItemId() const { return mCurSelectdId; }   // 0: none
  int RevealStep() const { return mQuestAnimatingStep; }       // 1 to 3 while a price falls, else 0

 private:
  // One cell of goods. It shows the old and the new price side by side, and touching it asks the
  // screen to select its row.
  struct ShopMondayItem : GoodsFace {
    void UpdateShopItem(Row<StdMondayShopGoods> goods);
    void OnClickItem();
    Child<Label> mPriceNumber{this, "PriceNumber"}, mPriceNumberNow{this, "PriceNumberNow"};
    Child<Label> mLimitLabel{this, "LimitLabel"}, mDiscountLabel{this, "Discount/Label"};
    Child<Label> mOld{this, "MoneyIcon/Label", "ID_ShopMondayOldPrice"};
    Child<Label> mNew{this, "MoneyIconNow/Label", "ID_ShopMondayNewPrice"};
    Child<Label> mTip{this, "DisCountTips/Label", "ID_ShopMondayDiscountTip"};
    Child<Sprite> mMoneyIcon{this, "MoneyIcon"}, mMoneyIconNow{this, "MoneyIconNow"}, mDiscount{this, "Discount"};
    Node mDisCountTips{this, "DisCountTips"}, mSelected{this, "Selected"};
    // In the order of the reveal: step 1 lights the first, step 2 the second, step 3 the third,
    // and step 0 none.
    Node mFlashes[3]{{this, "DisCountTips/ParticleBind"}, {this, "Discount/ParticleBind"}, {this, "PriceFlash"}};
    Click mTouch{this, ".", &ShopMondayItem::OnClickItem};
    Row<StdMondayShopGoods> mItemData;
  };
  // A column is a cell of the outer grid and holds a grid of its own, one for each group that
  // MondayGoods returns.
  struct ShopModayStuffGridItem : GUIGridCell {
    GUIGrid<ShopMondayItem> mShopItems{this, "StuffGrid", "Item"};
  };
  void Select(Row<StdMondayShopGoods> goods);   // none: both panels go
  void ClickMask();
  void OnShopModayAnswerd();
  Routine StartAskQuestRight();

  Child<Label> mTitle{this, "UITitle", "ID_ShopMonday"}, mDesc{this, "Desc", "ID_ShopMondayDesc"},
      mTip{this, "Tip", "ID_ShopMondayTip"};
  Slot<NewPlayerGoldDimaondUI> mMoney{this, "RoleCommon"};
  Child<ScrollView> mGoods{this, "StuffScroll"};
  GUIGrid<ShopModayStuffGridItem> mColumns{this, "TypeGrid", "GridBg"};
  Node mWelcome{this, "Welcome"};
  Part<ShopModayQuestUILogic> mQuest{this, "DisCountQuest"};
  Part<ShopModayStuffInfoUILogic> mStuffInfo{this, "StuffInfo"};
  Click mMask{this, "Mask", &ShopMondayUILogic::ClickMask};
  Click mCloseButton{this, "CloseButton", &ShopMondayUILogic::Close};
  WhileShown mChanges{this, &ShopMondayUILogic::ReloadDatas, OnReciveModayShopListCallBack,
                      OnReciveBuyMondayShopItemCallBack, OnDelegateReceiveUpdateCurrencyInfo};
  // Kept apart from mChanges, because a right answer starts the reveal where the other messages
  // just redraw.
  WhileShown mAnswer{this, &ShopMondayUILogic::OnShopModayAnswerd, OnReciveAnswerMondayShopItemIdCallBack};
  WhileShown mEnd{this, &ShopMondayUILogic::Close, MsgType_Logic, MsgCmd_ShopMondayStateChange};
  // Both use 0 for none: no goods chosen, and no reveal running.
  int mCurSelectdId = 0, mQuestAnimatingStep = 0;
  // Held so that HideUI or a newer answer can stop the routine midway.
  std::optional<Routine> mReveal;
};
