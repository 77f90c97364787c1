// Points of the voyage for cards and goods.
#pragma once
#include "handlers/items/items.h"
#include "handlers/worldmap/rich_man.h"
#include "shop/exchange/ComposeExchangeUILogic.h"
#include "ui/cells/currency_bars.h"

struct StdRichManBoxShop;

// In these overrides a row is an ID of StdRichManBoxShop, the one a cell hands over when its
// button is pressed, and not a position in the list.
class RichManGameShopCompose : public ComposeExchangeUILogic {
 private:
  ShopStruct ShopData(int row) const override;
  List<ItemStruct> Costs(int row) const override;
  int Bought(int) const override { return -1; }
  int HeldOf(int row) const override;
  void SendShopBuy(std::uint32_t row, std::uint32_t count) override;
  // HeldOf reads cards from the voyage's data and other goods from the storage, so a change in
  // either has to reload the dialog.
  WhileShown mNews{this, &RichManGameShopCompose::ReloadDatas, OnDelegateReceiveRichManCARD_ITEM_UPDATASuccess,
                   OnReceiveStorageUpdate};
};

class RichManGameShopUILogic : public Screen {
 public:
  void ReloadDatas() override;

 private:
  struct ItemMember : ItemCell {   // RichManGameShopItem
    ItemMember() : ItemCell({"ItemIcon", "ItemName", "Count", "Star?", "Limit?", "LimitValue?"}) {}
    void Show(const StdRichManBoxShop& goods);
    void OnBuyItem();
    // 0 until Show has filled the cell; a cell filled again with other goods takes over their ID.
    int mStdID = 0;
    Child<Label> mPrice{this, "Price"};
    Child<Texture> mPriceIcon{this, "PriceIcon"};
    Click mBuy{this, "BuyButoon", &ItemMember::OnBuyItem};
  };
  Child<Label> mPanelName{this, "PanelName", "ID_RichManShop"}, mHelp{this, "Help", "ID_RichManShopPrompt"},
      mScore{this, "ScoreLabel"};
  Slot<NewPlayerGoldDimaondUI> mMoney{this, "Money"};
  GUIGrid<ItemMember> mGoods{this, "Grid", "ItemMember"};
  Click mHideButton{this, "HideButton", &RichManGameShopUILogic::Close};
};
