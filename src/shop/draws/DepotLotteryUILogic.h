// The armoury: one kind of draw, and all that it can give.
#pragma once
#include "handlers/shops/shops.h"
#include "shop/draws/AdItem.h"
#include "ui/cells/CiclePage.h"
#include "ui/cells/SimpleItemBase.h"
#include "ui/cells/currency_bars.h"
#include "ui/framework/screen.h"

struct ShopDraw;
constexpr std::uint32_t kArmoury = 30;   // its shop
ShopDraw ArmouryDraw();
List<std::string> ArmouryWords();   // by its server: a name, and perhaps a text; at least an empty name

class DepotLotteryUILogic : public Screen {
 public:
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;

 private:
  void OnClickOneButton();
  void OnReceiveDepotLotteryReward(const PROTO_SHOP::TSM_SHOP_LOTTERY& result);

  Child<Label> mTitle{this, "Title"}, mAbout{this, "Desc_L"}, mMustDesc{this, "MustDesc", "ID_Depot_LotteryMustItem"};
  Slot<NewPlayerGoldDimaondUI> mMoney{this, "RoleCommon"};
  Child<Label> mOneTotalNumber{this, "OneNumber"}, mOneDesc{this, "Desc"}, mOnePrice{this, "Price"};
  Child<Sprite> mMoneyIcon{this, "MoneyIcon"};
  Click mOneBtn{this, "BuyOneButton", &DepotLotteryUILogic::OnClickOneButton};
  GUIGrid<SimpleItemBase> mItemGrid{this, "ItemGrid", "Item"};
  Click mCloseButton{this, "CloseButton", &DepotLotteryUILogic::Close};
  WhileShown mChanges{this, &DepotLotteryUILogic::ReloadDatas, OnReceiveShopRefresh};
  WhileShown mPrizes{this, &DepotLotteryUILogic::OnReceiveDepotLotteryReward,
                     NetDataReceiver_Depot::OnReceiveDepotLotteryReward};
};

// What can be drawn elsewhere, a picture for each; they take turns.
class DepotLotteryNewUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;

 private:
  Child<Label> mTitle{this, "Title", "ID_Main_LotteryNew"};
  Slot<NewPlayerGoldDimaondUI> mMoney{this, "RoleCommon"};
  Slot<CiclePage> mCircle{this, "ADObj"};
  GUIGrid<AdItem> mAdverts{this, "ZhouQiScrollView/Grid", "AdTextureItem"};
  Click mCloseButton{this, "CloseButton", &DepotLotteryNewUILogic::Close};
};
