// Beans and recorders of played cards, in packs.
#pragma once
#include "handlers/player/lobby_entry.h"
#include "ui/framework/screen.h"

// Declares the window that sells packs of one Kind, with its widgets bound by name: each cell
// redraws its own frame when toggled, and the buy button hands the choice to BuyItemCallBack.
struct StdDDZFastBuy;

class LandBuyTimeCardUILogic : public Screen {
 public:
  // Recorders follows as 4. OnOpen compares these numbers with BuyType directly, so they must stay
  // equal to the table's.
  enum Kind { Beans = 3, Recorders };      // BuyType of StdDDZFastBuy
  void OnOpen(const Any& kind) override;   // a Kind, as a number
  bool IsHidePreUI() const override { return false; }

 private:
  struct PrefabItem : GUIGridCell {
    void Show(const StdDDZFastBuy& offer);
    void OnChosen();
    Child<Label> mName{this, "lblItmeName"}, mCost{this, "lblItemCount"};
    Child<Sprite> mConsume{this, "sprConsume"}, mIcon{this, "sprIcon"}, mFrame{this, "."};
    Child<Texture> mConsumeItem{this, "txtConsume"};
    Child<Toggle> mToggle{this, ".", &PrefabItem::OnChosen};
  };
  void BuyItemCallBack();

  // Row ids in the order of the cells of mItems, one for each.
  List<int> mOffers;   // of StdDDZFastBuy
  Child<Label> mLblDesc{this, "lblDesc"};
  GUIGrid<PrefabItem> mItems{this, "grdItem", "prefabItem"};
  Click mBtnBuy{this, "btnBuy", &LandBuyTimeCardUILogic::BuyItemCallBack, "ID_Shop_BuyTitle"};
  Click mBtnClose{this, "btnClose", &LandBuyTimeCardUILogic::Close};
  WhileShown mLostAnswers{this, &LandBuyTimeCardUILogic::Close, OnReceiveDepotServerEndNext};   // he may have bought
};
