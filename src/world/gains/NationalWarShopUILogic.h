// The war shop: goods for the medals that places and nobility bring.
#pragma once
#include "handlers/items/items.h"
#include "ui/cells/SimpleItemBase.h"
#include "ui/framework/screen.h"
#include "ui/lists/TagUI.h"

struct StdSLGWarShop;

// mGoods and the cells of mMembers go together by index: ShowMember and OnBuyItem both look up the
// goods by the cell's position. Whoever changes mGoods must fill the grid again.
class NationalWarShopUILogic : public Screen {
 public:
  NationalWarShopUILogic();
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;

 private:
  struct Member : GUIGridCell {
    void OnBuyItem();
    Slot<SimpleItemBase> mItem{this, "Item"};
    Child<Label> mLimitCount{this, "LimitCount"}, mPrice{this, "Price"};
    Child<Texture> mGoldIcon{this, "GoldIcon"};
    // The button and the rest of the cell do the same, and neither buys at once: OnBuyItem opens
    // the exchange window.
    Click mBuy{this, "BuyButoon", &Member::OnBuyItem, "ID_NationalWarShopUILogic_Btn"},
        mTouch{this, ".", &Member::OnBuyItem};
  };
  void ShowMember(Member& cell, int row);
  // The index isn't needed, because ReloadDatas asks mTypes for the current tab.
  void OnTab(int);

  Child<Label> mPanelName{this, "PanelName", "ID_NationalWarShopUILogic_PlanelName"}, mMedals{this, "Medals"};
  Child<Texture> mMedalIcon{this, "MedalIcon"};
  TagUI<LabelledTag> mTypes{this, "TypeGrid", &NationalWarShopUILogic::OnTab, "TypeMember"};
  GUIGrid<Member> mMembers{this, "SkinTypeGrid", &NationalWarShopUILogic::ShowMember, "RewardItem"};
  Click mClose{this, "HideButton", &NationalWarShopUILogic::OnClose};
  WhileShown mNews;
  List<Row<StdSLGWarShop>> mGoods;   // of the chosen tab
};
