// What costs something about a suit: to raise its own property, to draw another, and to wear another paint over it.
#pragma once
#include "handlers/items/items.h"
#include "handlers/ships/skins.h"
#include "ui/cells/CostCell.h"
#include "ui/framework/screen.h"

// Declares the price cell and the three suit dialogs that hold one. SuitDialog gives them the cost
// slot, a mask that closes the dialog, and a subscription that reloads it when the suit or the
// storage changes. Each dialog adds its own ReloadDatas, and an OnClick bound to its own UpButton.
struct StdPaintingSuitNew;

// Items, and money from those who have too few. Fragment `SuitPrice`.
class SuitPrice : public GUIGridCell {
 public:
  // An id whose cost is not known hides the whole cell.
  void Show(int expendId, const Click& payButton);   // of StdPaintingSuitNewExpend

 private:
  Slot<CostCell> mGoods{this, "Goods"};
  Node mPrice{this, "Price"};
  Child<Sprite> mMoneyType{this, "Money"};
  Child<Label> mMoneyValue{this, "Value"};
};

class SuitDialog : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }

 protected:
  // Protected, so that this class serves only as a base.
  SuitDialog();
  ~SuitDialog() override;
  Slot<SuitPrice> mCost{this, "Cost"};

 private:
  Click mMask{this, "Mask", &SuitDialog::Close};
  // ReloadDatas is virtual, so this one subscription redraws whichever dialog is open, its price
  // included.
  WhileShown mChanges{this, &SuitDialog::ReloadDatas, OnReceiveChangeNewSuit, OnReceiveStorageUpdate};
};

class SuitUpGradeSubUI : public SuitDialog {
 public:
  void ReloadDatas() override;

 private:
  void OnClick();
  Child<Label> mTitle{this, "TtileValue", "ID_SuitUpGradeTitle"}, mFourTips{this, "FourTips", "ID_SuitFourPropActive"};
  Child<Label> mCurrentLevel{this, "CurrentLevel"}, mCurrentProp{this, "CurrentProp"};
  Child<Label> mNextLevel{this, "NextLevel", "ID_SuitNextLevel"}, mNextProp{this, "NextProp"};
  Click mUpButton{this, "UpButton", &SuitUpGradeSubUI::OnClick};
};

class SuitRefreshSubUI : public SuitDialog {
 public:
  void ReloadDatas() override;

 private:
  void OnClick();
  Child<Label> mTitle{this, "TtileValue", "ID_SuitRefreshConsume"},
      mTips{this, "Tips", "ID_SuitConsumeMaterialRefresh"}, mCurrentProp{this, "CurrentProp"};
  Click mUpButton{this, "UpButton", &SuitRefreshSubUI::OnClick, "ID_Refersh"};
};

class SuitExChangeSubUI : public SuitDialog {
 public:
  void OnOpen(const Any& param) override;   // the paint's id
  void ReloadDatas() override;

 private:
  void OnClick();
  Child<Label> mTitle{this, "TtileValue", "ID_Common_Prompt"}, mTips{this, "Tips", "ID_SuitPutOnOtherPaint"};
  Click mUpButton{this, "UpButton", &SuitExChangeSubUI::OnClick, "ID_Suit_SurePutOn"};
  // Goes out with the request; it stays 0 until OnOpen receives an int.
  std::uint32_t mPaint = 0;
};
