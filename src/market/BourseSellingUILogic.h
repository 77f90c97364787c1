// What the player watches, has on sale, and bids for.
#pragma once
#include "handlers/market/bourse.h"
#include "handlers/market/gateway.h"
#include "market/GoodsCell.h"
#include "market/Pager.h"
#include "ui/cells/DropDown.h"
#include "ui/lists/TabPage.h"

namespace PROTO_BOURSE {
// Giving the underlying type lets OnTraded take the enum by value without the messages header. It
// has to be the same type as in the full definition.
enum EBourseType : std::int32_t;
}

// Page below the tabs for watched goods, own listings and bids; mTab says which of them it is at
// the moment. Gateway answers and changes in what is followed reach it through the two WhileShown
// hooks, and the main screen calls OnTraded after a trade.
class BourseSellingUILogic : public TabPage {
 public:
  void LoadResource() override;
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnUpdate() override;
  void OnTraded(PROTO_BOURSE::EBourseType what);

 private:
  // Passes on its place in the grid, which is also the place of its goods in mGoods.
  struct PrefabItem : GoodsCell {
    void OnClick() override { Owner<BourseSellingUILogic>().RefreshSelectedItem(Index()); }
  };
  void RequestData();
  void OnGoodsList(BourseSubUIType tab);
  void ReceiveourseBourseFollowGoods();
  void SetShopList();
  void RefreshSelectedItem(int index);
  void RefreshButtons();
  void ShowCounts();
  Ref<BourseGoodsInfo> Selected() const;   // none: nothing is

  void OnbtnShelfDownClick();
  void OnbtnDisInterestClick();
  void OnbtnClearDisableClick();
  void OnbtnSureClick();
  void OnbtnAuctionClick();

  GUIGrid<PrefabItem> mItems{this, "grdItem", "prefabItem"};
  Slot<Pager> mPager{this, "Pager"};
  Slot<DropDown> mStateSearch{this, "btnStateSearch"};
  Child<Label> mDes{this, "lblDes"}, mCounts{this, "lblRefreshTime"};
  Node mButtons{this, "grdBtns"}, mArea{this, "Area"};
  Click mClearDisable{this, "btnClearDisable", &BourseSellingUILogic::OnbtnClearDisableClick, "ID_Bourse_ClearDisable"};
  Click mShelfDown{this, "btnShelfDown", &BourseSellingUILogic::OnbtnShelfDownClick, "ID_BourseSelling_ShelfDown"};
  Click mDisInterest{this, "btnDisInterest", &BourseSellingUILogic::OnbtnDisInterestClick, "ID_Bourse_DisInterest"};
  Click mSure{this, "btnSure", &BourseSellingUILogic::OnbtnSureClick, "ID_Bourse_Buy"};
  Click mAuction{this, "btnAuction", &BourseSellingUILogic::OnbtnAuctionClick, "ID_Bourse_Auction_anniu"};

  // Read from the main screen at each OnOpen; the value here only holds until then.
  BourseSubUIType mTab = BourseSubUIType::Selling;
  // Refilled by SetShopList, after the state filter.
  List<Ref<BourseGoodsInfo>> mGoods;   // of this page
  std::string mSelected;               // its number; empty: nothing
  int mState = 0;                      // ListingState + 1 that is shown; 0: all
  // Goes from OnSale to OnceMore at most once per opening, which limits the repeated request to
  // one.
  int mInterestAction = 0;             // a MarketAction
  // False from OnOpen until there is an answer, or nothing to ask for; holds back the pager's
  // total and the empty tip.
  bool mIsKnown = false;
  double mNextTick = 0;
  std::int64_t mMoney = 0;   // that he had a second ago
  WhileShown mLists{this, &BourseSellingUILogic::OnGoodsList, OnDelegateBourseGoodsList};
  WhileShown mFollowed{this, &BourseSellingUILogic::ReceiveourseBourseFollowGoods,
                       OnDelegateReceiveourseBourseFollowGoods};
};
