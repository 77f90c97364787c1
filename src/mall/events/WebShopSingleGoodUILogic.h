// What an event's own shops sell: the shops stand below each other, and fold open.
#pragma once
#include "handlers/player/currencies.h"
#include "mall/MallScreen.h"
#include "mall/cells/WebShopGoodsItem.h"
#include "ui/cells/currency_bars.h"
#include "ui/lists/TreeUIManager.h"

// Describes a page whose shops are rows of a tree with cards of goods beneath them. A row knows
// just its shop's id and turns to the page to see whether the goods are there or to ask for them.
// News of goods and of money both lead to ReloadDatas, which redraws the whole page from the
// stored data.
class WebShopSingleGoodUILogic : public MallScreen {
 public:
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnShops() override;
  void OnGoods(bool isFirst) override;
  void OnGoodsInfo(int) override { ReloadDatas(); }

 private:
  struct PrefabShopInfo : TreeRow<WebShopGoodsItem> {
    void TreeOnOrOff(bool isOpen) override;
    Child<Label> mShopTitle{this, "lbl_ShopTitle"};
    Child<Texture> mPicture{this, "tex_ShopTitle"};
    Node mFold{this, "spr_fold"};
    // Set by ReloadDatas whenever it fills the rows; OnGoods compares it with the shop whose goods
    // came, to find the row to unfold.
    int mShop = 0;
  };
  void Open(int shop);
  void OnClickHelp();
  void OnClickHome();

  Slot<NewPlayerGoldDimaondUI> mMoney{this, "RoleCommon"};
  Child<Label> mShopRunTime{this, "lbl_ShopRunTime"};
  TreeUIManager<PrefabShopInfo> mShops{this, "listGrd_ShopList", "prefabShopInfo"};
  Node mHaveNoGoods{this, "go_HaveNoGoods"};
  Click mCloseButton{this, "btn_CloseButton", &WebShopSingleGoodUILogic::Close};
  Click mHomeButton{this, "btn_HomeButton", &WebShopSingleGoodUILogic::OnClickHome};
  Click mHelpButton{this, "btn_HelpButton", &WebShopSingleGoodUILogic::OnClickHelp};
  WhileShown mPurse{this, &WebShopSingleGoodUILogic::ReloadDatas, OnDelegateReceiveUpdateCurrencyInfo};

  // A key means that the shop's goods have come, even if its list is empty. The goods themselves
  // are looked up by id in the shared data.
  Dict<int, List<int>> mGoodsDic;   // of the shops that were opened: ids
};
