// What the player has bought, or sold.
#pragma once
#include "handlers/market/gateway.h"
#include "market/Pager.h"
#include "ui/lists/TabPage.h"

// Page of past trades, used for both the bought and the sold tab. A request goes out when it is
// shown or its pager turns, and OnGoodsList redraws the grid when the answer belongs to mTab.
struct BourseGoodsInfo;

class BourseTransactionNotes : public TabPage {
 public:
  void LoadResource() override;
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;

 private:
  struct BourseTransactionNotesMember : GUIGridCell {
    void Init() override;
    void Refresh(const Ref<BourseGoodsInfo>& goods, bool isBought);
    void OnPress(SceneObject& pressed, bool isPressed);
    // Kept beyond Refresh, because the tip is built when the icon is pressed.
    Ref<BourseGoodsInfo> mGoods;
    Child<Texture> mIcon{this, "Icon"}, mCurrency{this, "SellCurrency"};
    Child<Sprite> mStage{this, "Stage"};
    Child<Label> mName{this, "Name"}, mIndex{this, "Index"}, mPrice{this, "Price"}, mTime1{this, "Time1"},
        mTime2{this, "Time2"}, mNum{this, "Num"};
  };
  void RequestData();
  void OnGoodsList(BourseSubUIType tab);

  GUIGrid<BourseTransactionNotesMember> mGrid{this, "Grid", "Member"};
  Slot<Pager> mPager{this, "Pager"};
  Node mArea{this, "Area"};
  BourseSubUIType mTab = BourseSubUIType::Buyed;
  // False until this tab's first answer, so the empty tip and the pager don't go by totals from
  // before.
  bool mIsKnown = false;
  WhileShown mLists{this, &BourseTransactionNotes::OnGoodsList, OnDelegateBourseGoodsList};
};
