// All about a listing, to buy it or to bid for it.
#pragma once
#include "data/global/market/goods_views.h"
#include "handlers/market/gateway.h"
#include "ui/common/PopUp.h"

// Holds one listing and trades in it in one of two ways, by buying or by bidding. The thing and
// the trade are drawn separately, since only the trade part has to change when bidding opens or
// ends. The bid itself is kept nowhere but in the text of mInput: the step buttons rewrite it, and
// it is read back when it is sent.
class BourseGoodsInfoTips : public PopUp {
 public:
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;   // a BourseOpenWinData of a listing; without one it doesn't come
  void ReloadDatas() override;
  void OnUpdate() override;

 private:
  bool MayBid() const;
  void ShowFace();
  void ShowTrade();
  std::uint32_t Price() const;
  void OnBuy();
  void ToSendBuyGoods();
  void AddAuctionPrice() { StepPrice(1); }
  void DisAuctionPrice() { StepPrice(-1); }
  void StepPrice(int way);
  void OnGoodsList(BourseSubUIType tab);

  Child<Label> mItemName{this, "ItemName"}, mItemNum{this, "ItmeNum"}, mLevel{this, "Level"}, mAbout{this, "About"},
      mPriceTitle{this, "PriceTitle"}, mPrice{this, "PriceIconLable"}, mTime{this, "IconRightTime"},
      mBuyDes{this, "BuyDes"}, mRange{this, "AuthorityPrice"}, mStep{this, "UseCout"};
  Child<Texture> mIcon{this, "Icon"}, mPriceIcon{this, "PriceIcon"}, mMoneyIcon{this, "MoneyIcon"};
  Child<Sprite> mStage{this, "Stage"}, mStars{this, "IconStar"}, mRank{this, "IconRightRank"}, mSex{this, "PetSex"};
  Node mAuction{this, "Auction"};
  Child<InputField> mInput{this, "Input"};
  Click mAdd{this, "AddButton", &BourseGoodsInfoTips::AddAuctionPrice};
  Click mDis{this, "DisButton", &BourseGoodsInfoTips::DisAuctionPrice};
  Click mClose{this, "CloseButton", &BourseGoodsInfoTips::OnClose};
  Click mBuy{this, "BuyButton", &BourseGoodsInfoTips::OnBuy};

  WhileShown mLists{this, &BourseGoodsInfoTips::OnGoodsList, OnDelegateBourseGoodsList};

  // Filled by ShowUI before the base class shows the dialog; OnGoodsList later swaps its Goods for
  // newer ones.
  BourseOpenWinData mGoods;
  // What MayBid said last, for OnUpdate to notice a change.
  bool mWasBid = false;
};
