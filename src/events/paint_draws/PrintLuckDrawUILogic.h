// Workshops that give paints for tickets, one or ten at a time, and boxes for many draws.
#pragma once
#include <set>

#include "handlers/shops/paint_draws.h"
#include "ships/storage/StorageItemSelectDialog.h"
#include "ui/cells/PrizeCell.h"
#include "ui/cells/currency_bars.h"
#include "ui/lists/TagUI.h"

struct StdPaintingShop;
struct StdPaintingShopBox;

// Answers come back as events: mChanges redraws the screen, and mDraws hands the drawn gifts to
// OnDrawn, which relies on the mOwned that Draw left behind.
class PrintLuckDrawUILogic : public Screen {
 public:
  void OnOpen(const Any& param) override;   // the id of a paint: where it is drawn; none: the first workshop
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnClose() override;   // the choice goes first

 private:
  struct Best : GUIGridCell {   // a paint that is worth drawing for
    Slot<PrizeCell> mItem{this, "Item"};
    Node mIsUp{this, "Up"}, mIsOwned{this, "Owned"};
  };
  // Show works out the state of the box, and OnClick acts on what the last Show found.
  struct Box : GUIGridCell {
    void Show(const Row<StdPaintingShopBox>& row, int draws, bool isOpen);
    void OnClick();
    Row<StdPaintingShopBox> mRow;
    // At most one of them is true, since Show lets a box be due only if it isn't taken. Both are
    // false while draws are still lacking.
    bool mIsDue = false, mIsTaken = false;
    Child<Label> mCount{this, "Count"};
    Node mGlow{this, "Glow"}, mDone{this, "Done"};
    Click mClick{this, ".", &Box::OnClick};
  };
  Row<StdPaintingShop> Shop() const;
  // The index isn't needed, as Shop() asks mShops for the current tab.
  void OnTab(int) { ReloadDatas(); }
  void OnPreview();
  void OnOnce() { Draw(false); }
  void OnTen() { Draw(true); }
  void Draw(bool isTenfold);
  void OnDrawn(const List<std::uint32_t>& gifts);

  // Draw refills it just before the request, and OnDrawn adds each paint that comes, so a repeat
  // within one draw is noticed too.
  std::set<int> mOwned;   // paints, before the draw
  // In the order of the tabs: ReloadDatas fills both from one query, and Shop() depends on that.
  List<Row<StdPaintingShop>> mRows;
  Child<Label> mTitle{this, "Title", "ID_PaintDraw_5"}, mToday{this, "Today"}, mPeriod{this, "Period"};
  Slot<NewPlayerGoldDimaondUI> mMoney{this, "RoleCommon"};
  TagUI<LabelledTag> mShops{this, "Shops", &PrintLuckDrawUILogic::OnTab, "Shop"};
  Child<Label> mName{this, "ShopName"};
  GUIGrid<Best> mBest{this, "BestGrid", "Best"};
  GUIGrid<Box> mBoxes{this, "BoxGrid", "Box"};
  Child<Texture> mOnceIcon{this, "OnceIcon"}, mTenIcon{this, "TenIcon"};
  Child<Label> mOncePrice{this, "OncePrice"}, mTenPrice{this, "TenPrice"};
  Click mOnce{this, "OnceButton", &PrintLuckDrawUILogic::OnOnce};
  Click mTen{this, "TenButton", &PrintLuckDrawUILogic::OnTen};
  Click mPreview{this, "PreviewButton", &PrintLuckDrawUILogic::OnPreview, "ID_PeaksCombat_PreviewReward"};
  Part<StorageItemSelectDialog> mChoice{this, "SelectItemDialog"};
  // Bound to OnClose instead of Close, so that the button also hides an open choice before it
  // closes the screen.
  Click mCloseButton{this, "CloseButton", &PrintLuckDrawUILogic::OnClose};
  WhileShown mChanges{this, &PrintLuckDrawUILogic::ReloadDatas, OnPaintDrawChange};
  WhileShown mDraws{this, &PrintLuckDrawUILogic::OnDrawn, OnPaintsDrawn};
};
