// An event that takes presents and other things, and gives prizes: what it offers, and which battles bring what it
// takes.
#pragma once
#include "handlers/items/items.h"
#include "handlers/player/currencies.h"
#include "handlers/shops/exchange.h"
#include "ui/cells/CostCell.h"
#include "ui/cells/SimpleItemBase.h"
#include "ui/framework/screen.h"

// Declares the event's screen and its two parts, one for the offers and one for where items come
// from. The outer screen holds both parts and shows one of them, as its toggles say. The offers
// part keeps the filtered list that its grid rows index, and reloads while shown when exchanges,
// storage or currencies change. The other part keeps no data and is rebuilt from tables.
struct StdDropTap;
namespace PROTO_EXCHANGE {
struct TExchangeData;
}

class GiftItemExchangeSubLogic : public Screen {
 public:
  void ReloadDatas() override;

 private:
  // Keeps its offer, so that a later click still knows which exchange it means. SetInfo has to run
  // before either button is used.
  struct FriendExchangeItem : GUIGridCell {
    void SetInfo(const Ref<PROTO_EXCHANGE::TExchangeData>& data);
    void OnClickmBtnExchange();
    void OnClickBtnRemind();

    GUIGrid<CostCell> mCosts{this, "SVItems/GrdItems", "Item"};
    GUIGrid<SimpleItemBase> mPrizes{this, "SVExchangeItems/GrdItems", "Item"};
    Child<Label> mLbl1{this, "Lbl1"}, mLblCount{this, "LblCount"};
    Node mSprRemindSelect{this, "SprSelect"};
    Click mBtnExchange{this, "BtnExchange", &FriendExchangeItem::OnClickmBtnExchange, "ID_GiftAsk_ItemExchange"};
    Click mBtnRemind{this, "BtnRemind", &FriendExchangeItem::OnClickBtnRemind, "ID_FriendGift_ExchangeRemind"};
    Ref<PROTO_EXCHANGE::TExchangeData> mExchangeData;
  };
  // The index is a place in mOffers, so whoever changes that list must fill the grid again.
  void ShowOffer(FriendExchangeItem& row, int index) { row.SetInfo(mOffers[index]); }
  GUIGrid<FriendExchangeItem> mRows{this, "OfferGrid", &GiftItemExchangeSubLogic::ShowOffer, "ExchangeItem"};
  // A row shows counts and whether the exchange can be made, which can change with the player's
  // goods and money as well as with the offers.
  WhileShown mChanges{this, &GiftItemExchangeSubLogic::ReloadDatas, DelegateOnReceiveExChange, OnReceiveStorageUpdate,
                      OnDelegateReceiveUpdateCurrencyInfo};
  List<Ref<PROTO_EXCHANGE::TExchangeData>> mOffers;
};

class GiftItemInfoSubLogic : public Screen {
 public:
  void ReloadDatas() override;

 private:
  struct Group : GUIGridCell {   // of ship classes that bring the same
    Child<Label> mShips{this, "Ships"};
    GUIGrid<SimpleItemBase> mItems{this, "GrdItems", "Item"};
  };
  // One battle mode, with grids nested in it: the mode holds groups, and each group holds its
  // items.
  struct GiftItemInfo2 : GUIGridCell {
    void ReFreshInfo4(const StdDropTap& mode);
    Child<Label> mLblModel{this, "LblModel"};
    GUIGrid<Group> mGroups{this, "GrdSplitItems", "Group"};
  };
  GUIGrid<GiftItemInfo2> mModes{this, "ModeGrid", "ExchangeItem2"};
};

class FriendGiftItemsInfoLogic : public Screen {
 public:
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;

 private:
  // Serves both toggles and OnOpen, and decides by mBtnExchange alone.
  void OnTab();
  Click mCloseButton{this, "CloseButton", &FriendGiftItemsInfoLogic::Close};
  Node mClock{this, "Clock"};
  Child<Label> mTitle{this, "Title", "ID_FriendExchange_Title"}, mLblLimitTime{this, "LblLimitTime"};
  Child<Toggle> mBtnExchange{this, "BtnExchange", &FriendGiftItemsInfoLogic::OnTab, "ID_GiftAsk_ItemExchange"};
  Child<Toggle> mBtnItemInfo{this, "BtnItemsInfo", &FriendGiftItemsInfoLogic::OnTab, "ID_GiftAsk_ItemInfo"};
  Part<GiftItemExchangeSubLogic> mExchange{this, "GiftItemExchangeSubUI"};
  Part<GiftItemInfoSubLogic> mInfo{this, "GiftItemInfoSubUI"};
};
