// The card game's shop: vouchers and beans for goods, so many of each a week.
#pragma once
#include "handlers/items/items.h"
#include "handlers/minigames/card_lobby.h"
#include "minigames/cards/CardPurses.h"
#include "shop/exchange/ComposeExchangeUILogic.h"
#include "ui/cells/ItemCell.h"
#include "ui/lists/TagUI.h"

struct StdDDZShop;
namespace PROTO_SOCIAL_DDZ {
struct TGoodsInfo;
}

// Server answers go into mStates and from there, through ReloadDatas, into the cells. This screen
// and ComposeUILogic read each other: the cells ask the dialog for prices, and the dialog asks
// StateOf how many were bought.
class LandExchangeUILogic : public Screen {
 public:
  void ShowUI(const Any& param = nullptr) override;
  void ReloadDatas() override;
  void OnUpdate() override;
  Ref<PROTO_SOCIAL_DDZ::TGoodsInfo> StateOf(int goods) const;   // none: the server hasn't told

 private:
  struct PrefabBtnType : TagItem {
    void Selected(bool isChosen) override;
    Child<Label> mDesc{this, "lblBtnDesc"}, mChosenDesc{this, "lblBtnDesc2"};
    Node mSelected{this, "goSelected"};
  };
  struct PrefabExchangeItem : ItemCell {
    PrefabExchangeItem() : ItemCell({"texItemIcon", "lblItemName", "lblItemCount", "Star?", "Limit?", "LimitValue?"}) {}
    void LoadData(const StdDDZShop& goods);
    void ShowTime();
    void ClickGo();
    struct Price : GUIGridCell {
      Child<Texture> mIcon{this, "Icon"};
      Child<Label> mAmount{this, "Amount"};
    };
    // Row id in StdDDZShop. The cell keeps only this and looks the state up whenever it needs it,
    // so a newer state is found without binding the cell again.
    int mGoods = 0;
    // Holds up to five prices, as many as ComposeUILogic::Costs reads.
    GUIGrid<Price> mPrices{this, "Prices", "Price"};
    Child<Label> mLimitBuyCount{this, "lblLimitBuyCount"}, mRefreshTimeDown{this, "lblRefreshTimeDown"};
    Click mBtnBuy{this, "btnBuy", &PrefabExchangeItem::ClickGo, "ID_DDZ_userDescribe_009"};
  };
  void OnTab(int tab);
  void ShopInfoSuccess(const PROTO_SOCIAL_DDZ::TSCM_DDZ_SHOP_INFO& shop);
  void ShopInfoUpdate(const PROTO_SOCIAL_DDZ::TSCM_DDZ_UPDATE_SHOP_GOOD& update);

  // By StdShopBuyID, which is looked up with the row id of the goods. Entries come only from the
  // two server messages; a missing one means not told yet, not none bought.
  Dict<std::uint32_t, Ref<PROTO_SOCIAL_DDZ::TGoodsInfo>> mStates;
  // The clock's seconds when the countdowns were last written.
  double mTimeShown = 0;
  Child<Label> mLblTitle{this, "lblTitle", "ID_DDZ_userDescribe_010"};
  Slot<CardPurses> mMoney{this, "Money"};
  // Both the tabs and the goods of the chosen tab are filled in ReloadDatas.
  TagUI<PrefabBtnType> mTypes{this, "grdExchangeType", &LandExchangeUILogic::OnTab, "prefabBtnType"};
  GUIGrid<PrefabExchangeItem> mGoods{this, "grdExchange", "prefabExchangeItem"};
  Click mCloseButton{this, "CloseButton", &LandExchangeUILogic::Close};
  WhileShown mShop{this, &LandExchangeUILogic::ShopInfoSuccess, OnDelegateReceiveDDZShopInfoSuccess};
  WhileShown mBought{this, &LandExchangeUILogic::ShopInfoUpdate, OnDelegateReceiveDDZUpdateInfo};
  // Either event draws the whole list again, as the prices are marked by what the player has in
  // store.
  WhileShown mPurses{this, &LandExchangeUILogic::ReloadDatas, OnDelegateReceiveDDZRoleInfo, OnReceiveDDZChange};
};

// How often to buy one of them.
class ComposeUILogic : public ComposeExchangeUILogic {
 private:
  // Gives what is sold and its limit, -1 for none.
  ShopStruct ShopData(int goods) const override;
  List<ItemStruct> Costs(int goods) const override;
  // Gives -1 while the server hasn't told, so callers must not take the result for a plain count.
  int Bought(int goods) const override;
  bool MayAskForMore() const override { return false; }
  void SendShopBuy(std::uint32_t goods, std::uint32_t count) override { OnSendToServerDDZShopBuy(int(goods), count); }
};
