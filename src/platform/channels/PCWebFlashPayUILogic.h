// A code that the player scans with his phone, to pay there.
#pragma once
#include "handlers/shops/payments.h"
#include "ui/framework/screen.h"

// Shows a code to be paid by phone, with the goods' name and price. The opener passes a PayCode to
// OnOpen, which changes nothing when it is given something else. The close button, the background
// and the success event all lead to Close.
struct PayCode {
  std::string picture;   // as textures know it
  int width = 0, height = 0;
  std::string goods, price;
};

class PCWebFlashPayUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;   // a PayCode

 private:
  Child<Texture> mCode{this, "texQrcode"};
  Child<Label> mTitle{this, "lblTitle", "ID_PCWebFlash_Title"}, mTipsPay{this, "lblTipsPay", "ID_PCWebFlash_PayTips"},
      mDesName{this, "lblDesName", "ID_PCWebFlash_GoodsName"}, mDesPrice{this, "lblDesPrice", "ID_PCWebFlash_Price"},
      mTips1{this, "lblTips1", "ID_PCWebFlash_Tips1"}, mTips2{this, "lblTips2", "ID_PCWebFlash_Tips2"},
      mTips3{this, "lblTips3", "ID_PCWebFlash_Tips3"};
  // Unlike the labels above, these have no text id: OnOpen fills them from the PayCode.
  Child<Label> mName{this, "lblName"}, mPrice{this, "lblPrice"};
  Click mCloseButton{this, "btnCloseButton", &PCWebFlashPayUILogic::Close};
  Click mBeside{this, "sprBG", &PCWebFlashPayUILogic::Close};
  WhileShown mPaid{this, &PCWebFlashPayUILogic::Close, OnReceiveRechargeSuccess};
};
