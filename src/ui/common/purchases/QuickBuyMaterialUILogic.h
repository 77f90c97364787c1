// How many of a material to buy. A screen that sells it keeps one, and pushes it with a QuickBuyParam:
//   Page<QuickBuyMaterialUILogic> mQuickBuy{this, "CenterAnchor"};
#pragma once
#include "data/tables/meta_data.h"
#include "ui/cells/Common2023Item.h"
#include "ui/common/PopUp.h"
#include "ui/common/purchases.h"
#include "ui/common/purchases/HeldButton.h"

class QuickBuyMaterialUILogic : public PopUp {
 public:
  void OnOpen(const Any& param) override;   // a QuickBuyParam
  void SetMax(int max) { Max = max; }       // 0: nothing is left to buy

 protected:
  struct Price {
    int currency, each;
  };
  virtual Price PriceOf(const StdItem_Stuff& item) const;
  virtual void Buy(const StdItem_Stuff& item, int count);   // as it was typed
  int Allowed(int count) const;                             // from 1 to the most

 private:
  int Count() const;
  void Choose(int count);
  void ShowPrice();
  void OnAdd();
  void OnDis();
  void OnSubmit();
  void OnBuy();

  Child<Label> mTitle{this, "DialogTitle", "ID_PartMaterialQuickBuy"},
      mSellTitle{this, "SellTitle", "ID_Shop_SellTitle"};
  Slot<Common2023Item> mMaterialItem{this, "Material"};
  Child<InputField> mInput{this, "Input"};
  Child<Texture> mMoneyType{this, "MoneyType"};
  Child<Label> mMoneyCount{this, "MoneyCount"};
  HeldButton mAddButton{this, "AddButton", &QuickBuyMaterialUILogic::OnAdd};
  HeldButton mDisButton{this, "DisButton", &QuickBuyMaterialUILogic::OnDis};
  Click mBuyButton{this, "BuyButton", &QuickBuyMaterialUILogic::OnBuy, "ID_Shop_BuyTitle"};
  Click mCloseButton{this, "ConfirmCloseButton", &QuickBuyMaterialUILogic::Close};
  Row<StdItem_Stuff> mStuff;
  int Max = 999;
};
