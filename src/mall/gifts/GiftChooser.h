// What the pages of gifts with several packages share: the gifts at the left, and the chosen one beside them.
#pragma once
#include "mall/MallScreen.h"
#include "mall/cells/WebShopSubItem.h"

class GiftChooser : public MallScreen {
 public:
  void OnOpen(const Any&) override { ForgetChoices(); }
  void ShowUI(const Any& param) override;   // the row of its tab
  void ReloadDatas() override;
  void OnGoods(bool isFirst) override;
  void OnGoodsInfo(int) override { ReloadDatas(); }

 protected:
  Ref<webShopGoodsUnit> Gift() const { return Datas<WebShop>().GetWebShopGoodsUnit(mCurSelectGoodID); }
  virtual void ShowGift(const webShopGoodsUnit& gift) = 0;
  virtual void ForgetChoices() {}

 private:
  void OnClickGift(int index);
  void Choose(const webShopGoodsUnit& gift);

  TagUI<WebShopSubItem> mGoodItems{this, "grd_GoodList", &GiftChooser::OnClickGift, "GoodItem"};
  Child<Texture> mPicture{this, "tex_Advertise"};
  Child<Label> mTitle{this, "lbl_oversealb1"}, mActiveDes{this, "lbl_ActiveDes"}, mActiveTime{this, "lbl_ActiveTime"},
      mLimit{this, "lbl_limitSellStr"};
  Node mHaveNoGoods{this, "go_HaveNoGoods"}, mChosen{this, "Chosen"};
  List<Ref<webShopGoodsUnit>> mGifts;
  int mCurSelectGoodID = 0;
};
