// What both dialogs that buy goods of the mall share: they ask for the goods anew, show them once their own data are
// there, and close when there is nothing to show.
#pragma once
#include "mall/MallScreen.h"
#include "mall/cells/MallPriceFace.h"

class MallPurchase : public MallScreen {
 public:
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;   // the goods' id
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnGoodsInfo(int id) override;
  void RefreshTimes() override;

 protected:
  Ref<webShopGoodsUnit> Goods() const;
  virtual void ShowGoods(const webShopGoodsUnit& goods) = 0;
  virtual std::string TimeText(const webShopGoodsUnit& goods) const = 0;
  virtual bool MayAsk(const webShopGoodsUnit& goods) const = 0;   // else "Buy" is grey
  virtual void OnClickBuy();

  Child<Label> mLimit{this, "lbl_limitSellStr"};
  Slot<MallPriceFace> mPrice{this, "Price"};
  Click mBuyButton{this, "btn_BuyButton", &MallPurchase::OnClickBuy};
  Click mCloseButton{this, "btn_CloseButton", &MallPurchase::Close};
  int mCount = 1;

 private:
  Node mTime{this, "go_Time"}, mContents{this, "WebShopInfo"};
  Child<Label> mTimeText{this, "lbl_Time"};
  int mGoodsId = 0;
  bool mIsLookedAt = false;
};
