// What newcomers can buy at once. A page of the pop-up for limited gifts, and of the gifts' screen.
#pragma once
#include "handlers/shops/new_player_gifts.h"
#include "handlers/shops/payments.h"
#include "ui/cells/SimpleItemBase.h"
#include "ui/lists/TabPage.h"
#include "ui/lists/TagUI.h"

struct NewGiftsOnly {};   // what the pop-up opens it with

class StraightUpWelfare : public TabPage {
 public:
  void ShowUI(const Any& param) override;   // also with a gift to begin with, an int
  void ReloadDatas() override;
  void OnUpdate() override;   // the time that is left

 private:
  struct PrefabPage : TagItem {
    void Selected(bool isChosen) override { mSelect.SetActive(isChosen); }
    Child<Label> mName{this, "lbl_Name"}, mState{this, "lbl_State"};
    Node mSelect{this, "spr_Select"};
  };
  void OnPage(int page);
  void ShowGift();
  void OnBuy();
  List<Row<StdNewPlayGift>> OnOffer() const;
  Row<StdNewPlayGift> Chosen() const;
  Ref<PROTO_NEW_PLAYER_GIFT::TGiftGroup> Group() const;

  TagUI<PrefabPage> mPages{this, "listGrdPage", &StraightUpWelfare::OnPage, "prefabPage"};
  Child<Texture> mPicture{this, "tex_Advertisement"}, mBackground{this, "tex_BG"};
  Child<Label> mTitle{this, "lbl_DescName"}, mAbout{this, "lbl_Desc"}, mKind{this, "lbl_Limits"},
      mLimit{this, "lbl_limit"}, mTime{this, "lbl_Time"}, mTips{this, "Tips", "ID_StraightUpWelfareTips"},
      mPrice{this, "lbl_Buy"};
  GUIGrid<SimpleItemBase> mPrizes{this, "listGrdReward", "goprefabItem"};
  Child<Sprite> mMoneyIcon{this, "tex_CurrencyIcon"}, mTag{this, "spr_Tag"};   // "Great Value"
  Click mBuyButton{this, "go_Buy", &StraightUpWelfare::OnBuy};
  WhileShown mGroups{this, &StraightUpWelfare::ReloadDatas, OnRefresh, OnRefreshGiftInfo, OnReceiveRechargeItems};
  bool mIsNewOnly = false;
  List<Row<StdNewPlayGift>> mGifts;
  int mGroup = 0;   // whose gift is chosen; StdGiftGroup
  double mTickAt = 0;
};
