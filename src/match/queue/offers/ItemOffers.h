// Helps that pay in this battle, and what the next military rank will bring.
#pragma once
#include "match/queue/offers/PushShipItem.h"
#include "ui/cells/SimpleItemBase.h"

// Shows the items offered for a normal match beside a preview of the next military rank. The owner
// passes the whole list of offers to UpdataPushItemInfo, which shares them out between two item
// cells, or gives them all to the first when the rank cell needs the room. UpdataItemUseTime must
// then be called regularly, as it both draws the countdown and ends offers whose time has run out.
struct StdMatchBuyItem;
namespace PROTO_MATCH {
struct TRecommendItem;
}

class NomalMatchItemPush : public GUIGridCell {
 public:
  using Offer = PROTO_MATCH::TRecommendItem;
  void UpdataPushItemInfo(const List<Ref<Offer>>& offers, int ship);
  void UpdataItemUseTime();   // in each frame

 private:
  class NomalPushItem : public GUIGridCell {   // one of them; alone it leafs through all
   public:
    // Alone, the cell keeps its own position if the list's length is unchanged; otherwise it shows
    // the offer at index.
    void UpdataInfo(const List<Ref<Offer>>& offers, int index, int ship, bool isAlone);
    void UpdataItemUseTime();

   private:
    void UpdataItem();
    void ShowActive(const StdMatchBuyItem& row);
    void ShowIdle(const StdMatchBuyItem& row);
    void OnClickLastButton() { Turn(-1); }
    void OnClickNextButton() { Turn(1); }
    void Turn(int step);
    void OnClickActive();
    // The references are shared with the search data, so an expiry noted here is seen there.
    List<Ref<Offer>> mOffers;
    // The ship's table id is used only to work out what an active item yields.
    int mIndex = 0, mShip = 0;
    bool mCountsDown = false;   // else what he has lasts as long as the server says so

    Child<Label> mItemName{this, "ItemName"}, mItemCount{this, "ItemCount"}, mItemDesc{this, "ItemDesc"};
    Child<Label> mUseTime{this, "UseTime"}, mCurrencyValue{this, "Currency/Value"};
    Child<Texture> mItemIcon{this, "ItemIcon"};
    Child<Sprite> mCurrencyIcon{this, "Currency/Icon"};
    Node mItemActive{this, "ProgressHight"}, mCurrency{this, "Currency"}, mShowSwitch{this, "ShowSwitch"};
    Click mActiveButton{this, "ActiveButton", &NomalPushItem::OnClickActive};
    Click mLastButton{this, "LastButton", &NomalPushItem::OnClickLastButton},
        mNextButton{this, "NextButton", &NomalPushItem::OnClickNextButton};
  };
  struct MMilitaryRankInfoPush : GUIGridCell {
    // Fills the cell as well, except at the highest rank.
    bool ShowNextRank();   // false: it brings nothing
    Child<Label> mTitle{this, "NextMilitaryRankTitle", "ID_NextMilitaryRank"}, mName{this, "NextMilitaryRankName"};
    Child<Label> mNextMilitaryRankUnLock{this, "NextMilitaryRankUnLock"};
    Child<Texture> mMilitaryRankIcon{this, "MilitaryRankIcon"};
    GUIGrid<NewSimpleItemBase> mRewards{this, "RewardItemGrid", "RewardItem"};
  };

  Node mGrid{this, "Grid"};
  Slot<NomalPushItem> mItem1{this, "Item1"}, mItem2{this, "Item2"};
  Slot<MMilitaryRankInfoPush> mNextRank{this, "MilitaryRankInfo"};
};
