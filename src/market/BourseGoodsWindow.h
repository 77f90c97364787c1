// Puts something of the player's own on sale: how many, and for how much.
#pragma once
#include "data/global/market/goods_views.h"
#include "ui/common/PopUp.h"

// Popup for one thing that is to go on sale, handed over as a BourseOpenWinData and kept in
// mGoods. The player sets a price and a count in two input fields, which share one handler, and
// the plus and minus buttons share another. Around them stand the rows for stock, total, fee,
// shelf cost, sale time and what a sale brings, and Ok leads on to OnOk.
class BourseGoodsWindow : public PopUp {
 public:
  void LoadResource() override;
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;   // a BourseOpenWinData; it doesn't come for what can't be sold
  void ReloadDatas() override;

 private:
  // Takes no argument, so it can't tell which of the two fields called it and has to look at both.
  void OnSubmit();   // price or count have changed
  void OnAddButton() { Step(1); }
  void OnDisButton() { Step(-1); }
  void OnAddMaxButton();
  // Gets 1 or -1 from the two buttons.
  void Step(int by);
  void OnPress(SceneObject& pressed, bool isPressed);
  void OnOk();
  void ToSendOnShelGoods();
  // These three are 64 bit, so a product such as 3000000 * 1000 = 3000000000, too much for a
  // 32-bit int, still fits.
  std::int64_t Price() const;
  std::int64_t Count() const;
  std::int64_t Most() const;

  Child<Label> mTitle{this, "TitleName", "ID_Bourse_Button_Description003"}, mName{this, "GoodsName"},
      mStock{this, "Stock", "ID_Bourse_Button_Description048"}, mStockNum{this, "StockNum"},
      mSalesPrice{this, "SalesPrice", "ID_Bourse_Button_Description041"}, mRange{this, "AuthorityPrice"},
      mTotal{this, "TotalLabel", "ID_Bourse_Button_Description042"}, mTotalNum{this, "TotalNum"},
      mFee{this, "SalesServiceFee", "ID_Bourse_Button_Description006"}, mFeeNum{this, "SalesServiceFeePrice"},
      mShelf{this, "ShelfGoods", "ID_Bourse_Button_Description009"}, mShelfNum{this, "ShelfGoodsPrice"},
      mTime{this, "SalesTime", "ID_Bourse_Button_Description008"}, mTimeValue{this, "SalesTimeValue"},
      mGet{this, "SalesSuccessGet", "ID_Bourse_Button_Description007"}, mGetNum{this, "SalesSuccessGetPrice"},
      mHint{this, "Hint", "ID_Bourse_Button_Description010"};
  Child<Texture> mMoneyIcon{this, "MoneyIcon"}, mTotalIcon{this, "TotalMoneyIcon"},
      mFeeIcon{this, "SalesServiceFeePriceMoneyIcon"}, mShelfIcon{this, "ShelfGoodsPriceMoneyIcon"},
      mGetIcon{this, "SalesSuccessGetPriceMoneyIcon"};
  Child<InputField> mGoodsPrice{this, "GoodsPrice", &BourseGoodsWindow::OnSubmit};
  Child<InputField> mInputNum{this, "InputNum", &BourseGoodsWindow::OnSubmit};
  Click mAdd{this, "AddButton", &BourseGoodsWindow::OnAddButton};
  Click mDis{this, "DisButton", &BourseGoodsWindow::OnDisButton};
  Click mAddMax{this, "AddMaxButton", &BourseGoodsWindow::OnAddMaxButton};
  Node mDetails{this, "DetailedInformation"};
  Click mClose{this, "Close", &BourseGoodsWindow::OnClose};
  Click mOk{this, "Ok", &BourseGoodsWindow::OnOk, "ID_Bourse_Button_Description001"};

  BourseOpenWinData mGoods;
  // May be empty, so test it before reading a name or an icon from it.
  std::optional<GoodsView> mView;
  Row<StdBourseItem> mOffer;
};
