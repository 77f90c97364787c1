// What fragments of capsules buy.
#pragma once
#include "ui/cells/PrizeCell.h"
#include "ui/cells/currency_bars.h"
#include "ui/framework/screen.h"
#include "ui/lists/TagUI.h"

// A shop screen inside a CapsuleMachine: ShowMachine picks whose goods it sells and opens it, and
// a change of tab just runs ReloadDatas again.
struct StdCapsuleCommodity;
struct StdCapsuleExchange;

class CapsuleShop : public Screen {   // a part of a machine
 public:
  void ShowMachine(int machine);
  void ReloadDatas() override;

 private:
  struct Goods : GUIGridCell {
    void Show(int machine, const StdCapsuleCommodity& goods);
    void OnClick();
    // Set by Show whenever the cell is filled; OnClick passes it to Buy.
    int mId = 0;
    Slot<PrizeCell> mItem{this, "Item"};
    Child<Label> mLimit{this, "Limit"}, mPrice{this, "Price"};
    Child<Texture> mMoney{this, "Money"};
    Node mSoldOut{this, "SoldOut"}, mExpires{this, "Expires"};
    Click mClick{this, "Buy", &Goods::OnClick};
  };
  void OnTab(int) { ReloadDatas(); }
  void Buy(int goods);
  int mMachine = 0;
  // In the order of the tabs, so the current tab's index is also an index into this list.
  // ReloadDatas rebuilds it before it fills the tabs.
  List<Row<StdCapsuleExchange>> mRows;   // a tab each
  Child<Label> mTitle{this, "ShopTitle", "ID_QuickUIJump_1013"};
  Slot<NewPlayerGoldDimaondUI> mMoney{this, "Have"};
  TagUI<LabelledTag> mTabs{this, "Tabs", &CapsuleShop::OnTab, "Tab"};
  GUIGrid<Goods> mGoods{this, "GoodsGrid", "Goods"};
  Click mClose{this, "CloseShop", [this] { HideUI(); }};
};
