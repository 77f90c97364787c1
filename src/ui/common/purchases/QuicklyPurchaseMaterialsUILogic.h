// The materials that a part needs, and a button to buy what is missing of each, or of all.
#pragma once
#include "core/doors/items.h"
#include "ui/cells/Common2023Item.h"
#include "ui/common/PopUp.h"
#include "ui/common/purchases.h"

// Holds the list of needed materials and shows a cell for each, with a button below for all of
// them. OnOpen() stores the list, and ReloadDatas() draws cells and total from it, again whenever
// the storage reports a change. The cells keep their own copy of their material, so they can buy
// without asking the screen.
class QuicklyPurchaseMaterialsUILogic : public PopUp {
 public:
  void OnOpen(const Any& param) override;   // a List<QuickBuyParam>
  void ReloadDatas() override;

 private:
  struct QuicklyMaterialItem : GUIGridCell {
    void ReloadDatas(const QuickBuyParam& param);
    void OnBuy();
    Slot<Common2023Item> mCommon2023Item{this, "prefabItemLarge"};
    Child<Sprite> msprpice{this, "sprpice"};
    Child<Label> mlblprice{this, "lblprice"};
    Click mBuyButton{this, "BuyButton", &QuicklyMaterialItem::OnBuy, "ID_Shop_BuyTitle"};
    QuickBuyParam mQuickBuyParam;
  };
  void OnAllbuyToggle();
  void OnAllbuyButton();

  Child<Label> mTitle{this, "DescriptionLabel", "ID_QuicklyBuyMaterialTitleTxt"};
  GUIGrid<QuicklyMaterialItem> mMaterialGrid{this, "StuffGrid", "Item"};
  // When on, the button for all buys without a question; the choice is remembered between
  // openings.
  Child<Toggle> mAllbuyToggle{this, "AllbuyToggle", &QuicklyPurchaseMaterialsUILogic::OnAllbuyToggle,
                              "ID_Toggle_AllBuy"};
  Click mAllbuyButton{this, "AllbuyButton", &QuicklyPurchaseMaterialsUILogic::OnAllbuyButton};
  Click mGetCloseButton{this, "GetCloseButton", &QuicklyPurchaseMaterialsUILogic::Close};
  WhileShown mStorage{this, &QuicklyPurchaseMaterialsUILogic::ReloadDatas, OnReceivePartMaterialUpdate};
  List<QuickBuyParam> mBuyMateriallist;
  // The total as last drawn, so that a click can be checked against what the player saw.
  std::string mPrice;   // of all that is missing
};
