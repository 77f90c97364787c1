// The shops: a tab for each, the page that belongs to its kind, and when there are new goods.
#pragma once
#include "data/global/shops/shelves.h"
#include "handlers/shops/new_player_gifts.h"
#include "handlers/shops/shops.h"
#include "shop/draws/ShopRewardUILogic.h"
#include "shop/goods/ShopBuyUILogic.h"
#include "shop/shop_pages.h"
#include "ui/cells/currency_bars.h"
#include "ui/lists/TagUI.h"

struct ShopUIOpenParam {
  int openShopId = -1;   // -1: the one that was left last
  int openFrom = -1;     // Cards::MonthCardOpenFrom
};

class ShopUILogic : public Screen {
 public:
  ~ShopUILogic() override;
  bool IsBaseUI() const override { return true; }
  void OnOpen(const Any& param) override;                            // a ShopUIOpenParam, or none
  void OnPushedAgain(const Any& Param) override { ShowUI(Param); }   // a jump from one shop to another
  void HideUI() override;
  void OnUpdate() override;
  void ReloadDatas() override;
  void OnClose() override;
  std::uint32_t GetShopID() const { return mShopID; }   // that is shown
  void Draw(const ShopDraw& draw);                      // and shows what it brings

 private:
  struct GridButton : LabelledTag {
    Node mRedPoint{this, "RedPoint"}, mFreeMark{this, "FreeMark"};
  };
  std::uint32_t FillTabs();   // and which shop is chosen
  void ShowTabs() { ShowPage(FillTabs()); }
  void ForgetPages();
  void ShowPage(std::uint32_t shop);
  void ShowCategories();
  void ShowMoney();
  void SetRefreshObjActive();
  Ref<sShopDatas> ShopData() const;
  UIBase& PageOf(int showType);

  void OnClickGridButton(int index);
  void OnClickSportsButton(int index);
  void OnClickSortItem(int index);
  void OnClickRefresh();
  void OnClickCompose();
  void OnReceiveLottery(const PROTO_SHOP::TSM_SHOP_LOTTERY& result);

  Child<Label> mTitle{this, "Title"}, mSource{this, "Source"};
  Slot<NewPlayerGoldDimaondUI> mMoney{this, "RoleCommon"};
  TagUI<GridButton> mGridButtonList{this, "ShopTypeGrid", &ShopUILogic::OnClickGridButton, "GridButton"};
  Node mSportsPanel{this, "SportsShopButtonPanel"};
  TagUI<LabelledTag> mSportsShopList{this, "SportsShopTypeGrid", &ShopUILogic::OnClickSportsButton, "SportsGridButton"};
  Node mSortRoot{this, "BottomAnchor"};
  TagUI<LabelledTag> mSortItems{this, "StuffTypeGrid", &ShopUILogic::OnClickSortItem, "SortItemButton"};
  Node mPages{this, "Pages"}, mShelves{this, "Shelves"};
  Part<ShopBuyUILogic> mShopBuyUI{this, "Buy"};
  Page<ShopRewardUILogic> mShopRewardUI{this, "Pages"};
  WhileShown mPrizes{this, &ShopUILogic::OnReceiveLottery, OnReceiveShopLotteryReward};

  Node mTimeBackground{this, "TimeBackground"}, mFreeBG{this, "FreeBG"};
  Child<Label> mRefreshTimes{this, "RefreshTimes"}, mFree{this, "Free"};
  Click mRefreshButton{this, "RefreshButton", &ShopUILogic::OnClickRefresh};
  Child<Label> mRefreshLabel{this, "RefreshButton/Label", "ID_Shop_Refresh"},
      mRefreshPrice{this, "RefreshButton/Price"};
  Child<Sprite> mRefreshIcon{this, "RefreshButton/MoneyIcon"};
  Click mComposeButton{this, "ComposeButton", &ShopUILogic::OnClickCompose, "ID_StorageCompose_CLHC"};
  Click mCloseButton{this, "CloseButton", &ShopUILogic::OnClose};
  WhileShown mChanges{this, &ShopUILogic::ReloadDatas, OnReceiveShopRefresh, OnReceiveShopStatusRefresh};
  WhileShown mAllGifts{this, &ShopUILogic::ShowTabs, OnRefresh};
  WhileShown mGifts{this, &ShopUILogic::ShowTabs, OnRefreshGiftInfo};

  List<std::uint32_t> mShops, mLadderShops;   // behind the tabs; 0 leads to the ladder's
  List<ShopCategory> mCategories;
  int mCategory = 0;                                   // its place
  std::map<int, std::unique_ptr<UIBase>> mMadePages;   // by ShowType
  Weak<UIBase> mPage;                                  // that is open
  std::uint32_t mShopID = 0;                           // whose page it is; 0: none is
  std::uint32_t mLastShopID = 0;                       // whose it was before something covered it
  double mTickAt = 0;
};
