// All that a card player pays with: a touch leads to more of it, held down it explains itself.
#pragma once
#include "ui/common/purchases.h"
#include "ui/framework/screen.h"

constexpr int kCardVoucher = 2137;   // the item that wins bring, and that the exchange takes

void BuyBeans();   // the offers

class CardPurses : public GUIGridCell {
 public:
  void Update();

 private:
  struct Purse : GUIGridCell {
    Child<Label> mLabel{this, "Label"};
  };
  void Init() override;
  void OnPressBean(SceneObject& purse, bool isPressed);
  void OnPressVoucher(SceneObject& purse, bool isPressed);
  Slot<Purse> mGold{this, "btnGold"}, mDiamond{this, "btnDiamond"}, mVouchers{this, "btnDDZ"}, mBeans{this, "btnBean"};
  Click mBuyGold{this, "btnGold", [] { ShowQuickExchangeGoldDialog(0); }};
  Click mBuyDiamond{this, "btnDiamond", [] { OpenByName("RechargeUILogic"); }};
  Click mBuyBeans{this, "btnBean", BuyBeans};
};
