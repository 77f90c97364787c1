// What others sell, by kind and as the player narrows it, or what he may sell himself.
#pragma once
#include "data/global/market/market_queries.h"
#include "handlers/market/bourse.h"
#include "handlers/market/gateway.h"
#include "market/GoodsCell.h"
#include "market/Pager.h"
#include "ui/cells/DropDown.h"
#include "ui/lists/TabPage.h"
#include "ui/lists/TreeUIManager.h"

struct StdBourseShow;
namespace PROTO_BOURSE {
enum EBourseType : std::int32_t;
}

class BourseUILogic : public TabPage {
 public:
  void LoadResource() override;
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnUpdate() override;
  void OnTraded(PROTO_BOURSE::EBourseType what);   // what is listed has changed

 private:
  struct PrefabChildSort : GUIGridCell {   // a part of a kind
    void OnClick();
    Click mTouch{this, ".", &PrefabChildSort::OnClick};
    Child<Label> mName{this, "lblChildSortName"};
    Child<Sprite> mIcon{this, "sprItemType"};   // of a weapon's type
    Node mSelected{this, "sprSelected"};
    int mPart = 0;
  };
  struct PrefabSort : TreeRow<PrefabChildSort> {   // a kind of goods
    void OnClickNode() override;
    Child<Label> mName{this, "lblSortName"};
    Node mArrow{this, "goChoose"}, mSelected{this, "Chosen"};
    Row<StdBourseShow> mKind;
  };
  struct PrefabItem : GoodsCell {
    void OnClick() override { Owner<BourseUILogic>().RefreshSelectedItem(Index()); }
  };
  bool IsOwnGoods() const { return mSearch.tab == BourseSubUIType::Sell; }
  void InitClassifyType();
  void ReFreshUIItemInfo(const Row<StdBourseShow>& kind, int part);   // the player has chosen it
  void ShowSorts();
  void OpenSort(const PrefabSort& opened);   // no other stays open
  void InitBtnSearch();
  void Search();   // again, from the first page
  void RequestData();
  void ShowGoods();
  void RefreshSelectedItem(int index);
  void RefreshButtons();
  void RefreshTime();
  void OnGoodsList(BourseSubUIType tab);
  void ReceiveourseBourseInfo();

  void OnbtnSureClick();
  void OnbtnSellClick();
  void OnbtnAuctionClick();
  void OnbtnInterestClick();

  TreeUIManager<PrefabSort> mSorts{this, "tblSort", "prefabSort"};
  Slot<DropDown> mNameSearch{this, "btnNameSearch"}, mShipTypeSearch{this, "btnShipType"},
      mPriceSearch{this, "btnTimeAndPriceSearch"}, mStarSearch{this, "btnStarSearch"},
      mPropertySearch{this, "btnWeaponPropertyCountSearch"};
  Node mFilters{this, "Filters"}, mArea{this, "Area"};
  Node mNameHint{this, "NameHint"},
      mPropertyHint{this, "PropertyHint"};   // what they are about, while nothing is chosen
  GUIGrid<PrefabItem> mItems{this, "grdItem", "prefabItem"};
  Slot<Pager> mPager{this, "Pager"};
  Child<Label> mDes{this, "lblDes"}, mRefreshTime{this, "lblRefreshTime"};
  Click mBtnSure{this, "btnSure", &BourseUILogic::OnbtnSureClick, "ID_Bourse_Buy"};
  Click mBtnSell{this, "btnSell", &BourseUILogic::OnbtnSellClick, "ID_Bourse_Sell"};
  Click mBtnAuction{this, "btnAuction", &BourseUILogic::OnbtnAuctionClick, "ID_Bourse_Auction_anniu"};
  Click mBtnInterest{this, "btnInterest", &BourseUILogic::OnbtnInterestClick};
  Node mButtons{this, "grdbtns"};

  GoodsSearch mSearch;
  List<std::uint32_t> mNames;       // items that the search by name offers; the first is 0
  List<BourseOpenWinData> mGoods;   // of this page
  int mSelected = -1;               // of them
  bool mIsKnown = false;            // the gateway has answered
  double mNextTick = 0;
  WhileShown mLists{this, &BourseUILogic::OnGoodsList, OnDelegateBourseGoodsList};
  WhileShown mInfo{this, &BourseUILogic::ReceiveourseBourseInfo, OnDelegateReceiveourseBourseInfo};
  WhileShown mNews{this, &BourseUILogic::ReloadDatas, OnDelegateReceiveourseBourseFollowGoods,
                   OnDelegateReceiveourseBourseRemoveOnShelfGoods};
};
