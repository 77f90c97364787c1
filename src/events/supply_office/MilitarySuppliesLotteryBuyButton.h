// The button of a draw: how many, what they cost, and the voucher that makes them cheaper. Fragment `DrawButton`.
#pragma once
#include "ui/framework/screen.h"

struct DrawPrice;
struct Quote;

class MilitarySuppliesLotteryBuyButton : public GUIGridCell {
 public:
  void Show(const std::string& caption, const DrawPrice& price);
  void Show(const std::string& caption, const Quote& quote, int tenths);   // of the shop's goods, with their rebate
  std::function<void()> onDraw;

 private:
  void ShowAmount(int item, const std::string& amount, bool isEnough);   // item 0: it is free
  void ShowSecondPart(const DrawPrice& price);                           // some items, then money
  void ShowVoucher(int item, int held);                                  // item 0: none
  void ShowRebate(float tenths);                                         // 10: none
  void NoteOffer(const std::string& caption, const std::string& price, bool isFree);
  void OnClick();

  Click mTouch{this, ".", &MilitarySuppliesLotteryBuyButton::OnClick, nullptr, ""};
  Child<Label> mCaption{this, "Label"}, mPrice{this, "MoneyPrice"}, mVouchers{this, "CouponNum"};
  Child<Texture> mPriceIcon{this, "MoneyPriceIcon"}, mVoucherIcon{this, "CouponIcon"};
  Child<Label> mSecondPrice{this, "SecondPrice"};
  Child<Texture> mSecondIcon{this, "SecondPriceIcon"};
  Node mRebateTag{this, "Rebate"};
  Child<Label> mRebate{this, "ShowDisCount"};
  std::string mRead;   // the offer, as he sees it
};
