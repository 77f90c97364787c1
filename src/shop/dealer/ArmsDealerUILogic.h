// The arms dealer: goods that run out, and the boxes that the player earns by buying them.
#pragma once
#include "handlers/items/items.h"
#include "handlers/shops/arms_dealer.h"
#include "shop/dealer/ArmDealersShopBuyUILogic.h"
#include "ui/cells/currency_bars.h"

// The dealer's main screen, which owns the list of goods, the grid that shows it and a single buy
// dialog for all cards. Both delegates in mChanges lead to ReloadDatas, which renews list, grid
// and box counter together. The box screen is opened separately and shares data with this one
// through the store.
class ArmsDealerUILogic : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;

 private:
  // Keeps its own copy of the goods, so a touch offers what the card was last filled with and
  // needs no index into mGoods.
  struct ArmsDealerShopItem : GoodsFace {
    void UpdateItem(const ArmsShopItemData& goods);
    void OnClickItem();
    Child<Label> mItemPrice{this, "PriceNumber"}, mPieces{this, "Pieces"};
    Child<Label> mLimitTimes{this, "TimesLeft"}, mRestTime{this, "TimeLabel"};
    Child<Sprite> mItemPriceIcon{this, "MoneyIcon"};
    Node mSoldOutBG{this, "SoldOutBG"}, mTimeBG{this, "TimeBG"};
    Click mTouch{this, ".", &ArmsDealerShopItem::OnClickItem};
    ArmsShopItemData mShopItemData;
  };
  // Called by the grid for a cell; the index is the place in mGoods.
  void OnUpdateItems(ArmsDealerShopItem& card, int index);
  void UpdateLotteryDraw();
  void ClickLotteryDraw();
  void ClickHelp();

  Child<Label> mTitle{this, "Title", "ID_StdMunitionStore_miaoshu001"};
  Slot<NewPlayerGoldDimaondUI> mPlayerGoldDiamond{this, "RoleCommon"};
  GUIGrid<ArmsDealerShopItem> mShopItems{this, "StuffGrid", &ArmsDealerUILogic::OnUpdateItems, "StuffItem"};
  // Shared by all cards: each Offer replaces the goods that it held before.
  Part<ArmDealersShopBuyUILogic> mShopBuyPanel{this, "Buy"};
  Child<Label> mLotteryDrawLabel{this, "NumLabel"}, mTodayLeftTime{this, "ArmsDealerLeftTime"};
  Child<Label> mArmsDealerDesc{this, "ArmsDealerDesc", "ID_StdMunitionStore_miaoshu004"};
  Click mLotteryDraw{this, "LotteryDraw", &ArmsDealerUILogic::ClickLotteryDraw, "ID_StdMunitionStore_miaoshu003"};
  Node mEffectBullet{this, "YRLA_fx_ui_ArmsDealerSelectFrame_paodan"};
  Click mHelp{this, "HelpButton", &ArmsDealerUILogic::ClickHelp};
  Click mCloseButton{this, "CloseButton", &ArmsDealerUILogic::Close};
  WhileShown mChanges{this, &ArmsDealerUILogic::ReloadDatas, OnDelegateReciveMunitionStore, OnReceiveStorageUpdate};
  // Goods whose rules are known, in the server's order. It has to match the size last given to the
  // grid.
  List<ArmsShopItemData> mGoods;
};
