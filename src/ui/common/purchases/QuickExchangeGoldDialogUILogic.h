// Turns one currency into another at the rate of a row of the rules.
#pragma once
#include "data/tables/meta_data.h"
#include "ui/common/PopUp.h"
#include "ui/common/purchases/HeldButton.h"
#include "ui/framework/asks_player.h"

struct StdCurrencyConver;

class QuickExchangeGoldDialogUILogic : public PopUp, public AsksPlayer {
 public:
  struct Param {
    int count, converterId;
  };
  void OnOpen(const Any& param) override;   // a Param
  void ReloadDatas() override;

 private:
  struct Side : GUIGridCell {   // what is paid, what is received
    Child<Texture> mMoneyType{this, "MoneyType"};
    Child<Label> mMoneyCount{this, "MoneyCount"}, mMaxMoneyCount{this, "MaxMoneyCount?"};
  };
  int Balance() const;
  void Choose(int count);   // in whole units, at most the balance
  void ShowAmounts();
  void OnSlide();
  void OnAdd();
  void OnSub();
  void OnMax();
  void OnMin() { Choose(0); }
  void OnBuy();

  Child<Label> mTitle{this, "DialogTitle"}, mDesc{this, "Desc"};
  Slot<Side> mFrom{this, "SuperDiamonds"}, mTo{this, "Diamonds"};
  Child<Slider> mProgressBar{this, "ProgressBar", &QuickExchangeGoldDialogUILogic::OnSlide};
  HeldButton mAddButton{this, "AddButton", &QuickExchangeGoldDialogUILogic::OnAdd};
  HeldButton mSubButton{this, "SubButton", &QuickExchangeGoldDialogUILogic::OnSub};
  Click mMaxButton{this, "MaxButton", &QuickExchangeGoldDialogUILogic::OnMax, "ID_Maximum"};
  Click mMinButton{this, "MinButton", &QuickExchangeGoldDialogUILogic::OnMin, "ID_Minimum"};
  Click mBuyButton{this, "BuyButton", &QuickExchangeGoldDialogUILogic::OnBuy, "ID_OK"};
  Click mCloseButton{this, "ConfirmCloseButton", &QuickExchangeGoldDialogUILogic::Close};
  Row<StdCurrencyConver> mStdConverter;
  int mnNeedCount = 0;   // of what is paid
};
