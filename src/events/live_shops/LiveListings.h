// Things that run out while many look at them: what is on, what comes next, its history, and a box for one's own offer.
#pragma once
#include "data/global/items/cost.h"
#include "engine/scene/routine.h"
#include "handlers/shops/live_shops.h"
#include "ui/cells/PrizeCell.h"
#include "ui/cells/currency_bars.h"
#include "ui/common/purchases/HeldButton.h"
#include "ui/framework/screen.h"

struct Listing {
  std::uint32_t id = 0;   // StdIndexId
  int order = 0, item = 0, count = 1;
  std::string about, itemAbout;
  bool isOn = false;
  std::int64_t start = 0, end = 0;
  std::string figure, top, own;        // in the list; below the item
  Colour4 colour{1, 1, 1, 1};          // of the figure
  List<CostItem> extras;               // for everybody who takes part
  List<std::string> history;           // the newest last
  int currency = 0, price = 1;         // of one
  int least = 1, most = 1, step = 1;   // that can be offered now
};

class LiveListings : public Screen {
 public:
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnUpdate() override;
  void OnClose() override;   // first the preview and the box

 protected:
  struct Words {
    const char *title, *coming, *history, *startPrice, *offer, *offerTitle, *won, *figure;
  };
  LiveListings(LiveShop shop, const Words& words);
  virtual List<Listing> Listings() const = 0;
  virtual void Offer(std::uint32_t id, int amount) = 0;

 private:
  struct Entry : GUIGridCell {
    void Show(const Listing& listing, const char* figure, bool isChosen);
    void OnClick();
    std::uint32_t mId = 0;
    Child<Label> mName{this, "Name"}, mFigure{this, "Count"}, mFigureName{this, "CountName"};
    Node mChosen{this, "Chosen"};
    Click mClick{this, ".", &Entry::OnClick};
  };
  struct Coming : GUIGridCell {
    void Show(const Listing& listing, const char* startPrice);
    Slot<PrizeCell> mItem{this, "Item"};
    Child<Label> mName{this, "NameLabel"}, mDesc{this, "DescLabel"}, mTime{this, "TimeLabel"},
        mTop{this, "NumberLabel"};
    Child<Label> mPriceName{this, "DijiaLabel"}, mPrice{this, "PriceLabel"};
    Child<Sprite> mCurrency{this, "CurrencySprite"};
  };
  struct Picture : GUIGridCell {   // held, it explains the item
    void Init() override;
    void OnPress(SceneObject& pressed, bool isPressed);
    int mItem = 0;
    Child<Texture> mImage{this, "."};
  };
  struct Line : GUIGridCell {
    Child<Label> mText{this, "Text"};
  };
  static float Pace(int step) { return step == 1 ? 0.35f : 0.05f; }
  const Listing* Chosen() const;
  void ShowChosen(const Listing& listing);
  void ShowBox();
  void OnPreview();
  void OnBox();
  void OnPlus() { Change(1); }
  void OnMinus() { Change(-1); }
  void Change(int steps);
  void OnOffer();
  void OnChange(LiveShop shop);
  void OnWinner(LiveShop shop, std::uint32_t id, const std::string& name);
  void OnChangedOffer(LiveShop shop, bool hasEnded);
  bool HasEnded() const;           // what he looks at, though it is still shown
  Routine AskAgain(float after);   // what else is on sale now

  const LiveShop mShop;
  const Words mWords;
  List<Listing> mListings;     // in their order
  std::uint32_t mChosen = 0;   // survives all that happens to others
  int mAmount = 0, mTicked = 0;
  bool mLooksAhead = false;                  // at what comes next, though something is on
  double mWinnerUntil = 0, mSoldUntil = 0;   // so long its winner, and what has ended, stay in view
  Child<Label> mTitle{this, "Title"}, mComingTitle{this, "CardTitleLabel"}, mHistoryTitle{this, "HistoryTitle"};
  Slot<NewPlayerGoldDimaondUI> mMoney{this, "RoleCommon"};
  Node mPreview{this, "ForeshowNode"}, mSale{this, "SaleNode"};
  GUIGrid<Coming> mComing{this, "CardGrid", "Card"};
  GUIGrid<Entry> mEntries{this, "EntryGrid", "Entry"};
  Slot<Picture> mPicture{this, "SaleNode/Item/Icon"};
  Child<Label> mName{this, "SaleNode/Item/NameLabel"}, mItemDesc{this, "ItemDescLabel"}, mDesc{this, "MainDescLabel"},
      mTimeLeft{this, "TitleTimeLabel"}, mTop{this, "TopPriceLabel"}, mOwn{this, "MyPriceLabel"};
  Child<Label> mLeastPrice{this, "LeastPrice"};   // of an offer
  Child<Sprite> mLeastCurrency{this, "LeastCurrency"};
  Child<Label> mExtraTitle{this, "MoreItemsLabel", "ID_HeartBeat_MoreItmes"};
  GUIGrid<PrizeCell> mExtras{this, "ItemGrid", "Item"};
  GUIGrid<Line> mHistory{this, "HistoryGrid", "Line"};
  Click mPreviewButton{this, "BuyItem4", &LiveListings::OnPreview, "ID_HeartBeat_Auction_Check_ForeShow"};
  Click mOfferButton{this, "BuyItem3", &LiveListings::OnBox};
  Node mBox{this, "AuctionBox"};
  Child<Label> mBoxTitle{this, "PriceTitleLabel"}, mBoxAmount{this, "BuyNumber"}, mBoxPrice{this, "CurrencyNum"};
  Child<Sprite> mBoxCurrency{this, "CurrencyIcon"};
  HeldButton mPlus{this, "PlusButton", &LiveListings::OnPlus, Pace},
      mMinus{this, "MinusButton", &LiveListings::OnMinus, Pace};
  Click mConfirm{this, "AuctionButton", &LiveListings::OnOffer, "ID_OK"};
  Click mCloseBox{this, "CloseButton1", &LiveListings::OnClose};
  Node mWinner{this, "SpecialBox"};
  Child<Label> mWinnerText{this, "SpecialBox/Desc"};
  Click mCloseButton{this, "CloseButton", &LiveListings::OnClose};
  WhileShown mChanges{this, &LiveListings::OnChange, OnLiveShopChange};
  WhileShown mWinners{this, &LiveListings::OnWinner, OnLiveShopWinner};
  WhileShown mOffersChanged{this, &LiveListings::OnChangedOffer, OnLiveShopOffer};
};
