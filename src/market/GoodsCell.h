// A thing in one of the market's lists: its face, its price, and how long it stays. Fragment `MarketGoods`.
#pragma once
#include "data/global/market/bourse.h"
#include "data/global/market/goods_views.h"
#include "engine/widgets/controls.h"
#include "ui/framework/gui_grid.h"

class GoodsCell : public GUIGridCell {
 public:
  void Init() override;
  void UpdateInfo(const BourseOpenWinData& goods, BourseSubUIType tab, bool isSelected);
  void RefreshState();   // once a second

 protected:
  virtual void OnClick() = 0;

 private:
  void ShowFace(const GoodsView& view);
  void ShowPrice();
  std::string TimeText() const;
  void RefreshAuctionState();
  void OnTouch() { OnClick(); }
  void OnPress(SceneObject& pressed, bool isPressed);   // what is held tells about itself

  Click mTouch{this, ".", &GoodsCell::OnTouch};
  Child<Texture> mIcon{this, "texIcon"}, mMoney{this, "texMoney"};
  Child<Sprite> mFrame{this, "Stage"}, mRank{this, "sprRank"}, mShipType{this, "sprShipType"},
      mItemType{this, "sprItemType"}, mStars{this, "sprStar"}, mMostStars{this, "sprStarGay"},
      mTimepiece{this, "sprTimepiece"}, mPriceLine{this, "sprPriceLine"};
  Child<Label> mName{this, "lblName"}, mProp{this, "lblProp"}, mLevel{this, "lblLevel"}, mTime{this, "lblTime"},
      mPrice{this, "lblMoneyCount"}, mBid{this, "lblAuction"}, mState{this, "lblState"};
  Node mCost{this, "Cost"}, mInterest{this, "sprInterest"};
  Node mSelected{this, "sprSelected"}, mStateBG{this, "sprStateBG"};
  Node mAuctionTag{this, "sprAuctionTag"}, mAuctionSuccess{this, "sprAuctionSuccess"},
      mAuctionFail{this, "sprAuctionFail"};
  BourseOpenWinData mGoods;
  BourseSubUIType mTab = BourseSubUIType::None;
  std::string mRunning;   // the lot whose bids are still open
};

enum class ListingState { Noticeing, Selling, Selled, Overdue };
ListingState StateOf(const BourseGoodsInfo& goods);
bool MayBuy(const BourseGoodsInfo& goods);        // the gateway holds some back
bool MayBidFor(const BourseOpenWinData& goods);   // until its sale begins
void ShowGoodsTip(const BourseOpenWinData& goods, SceneObject& pressed);
void ShowStars(const Child<Sprite>& sprite, int stars);   // of five; more have another colour
