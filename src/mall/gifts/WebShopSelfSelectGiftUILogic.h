// Gifts that the player puts together: a place for each package, and one thing of it in each place.
#pragma once
#include "mall/cells/MallPriceFace.h"
#include "mall/gifts/GiftChooser.h"
#include "ui/cells/Common2023Item.h"

struct GiftChoice {
  int pkgSortNo = 0;
  Ref<itemVo> thing;   // none: it is still to be chosen
};

class ShowRewardUILogic : public Screen {   // a last look at all of them
 public:
  void Offer(const Ref<webShopGoodsUnit>& gift, const List<GiftChoice>& choices);   // opens it

 private:
  void OnClickSure();
  Child<Label> mTitle{this, "lblTitle"}, mHelpDesc{this, "lbl_HelpDesc"};
  GUIGrid<Common2023Item> mRewards{this, "listGrdReward", "go_Item"};
  Slot<MallPriceFace> mPrice{this, "Price"};
  Click mSure{this, "btn_Sure", &ShowRewardUILogic::OnClickSure, "ID_Shop_BuyTitle"};
  Click mCloseButton{this, "btnClose", &ShowRewardUILogic::Close};
  Ref<webShopGoodsUnit> mGift;
  List<GiftChoice> mChoices;
};

class WebShopSelfSelectGiftUILogic : public GiftChooser {
 private:
  void ShowGift(const webShopGoodsUnit& gift) override;
  void ForgetChoices() override {
    mSelectData.clear();
    mPlace = 0;
  }
  void OnBought(const PROTO_SOCIAL_GMDP_SHOP::TSCM_GMDP_SHOP_BUY_RESULT& result);
  void BeginAnew();
  void AddTo(const itemVo& thing);
  void Onbtn_BuyButtonClick();

  struct SelectItem : GUIGridCell {
    void OnClickItem();
    Node mAddBtn{this, "AddBtn"}, mSelectState{this, "SelectState"};
    Slot<Common2025Item> mThing{this, "goprefabItem"};
    Click mTouch{this, ".", &SelectItem::OnClickItem};
  };
  struct ChildRewardItem : Common2023Item {
    void OnClickChild();
    Node mSelectState{this, "SelectState"};
    Click mTouch{this, ".", &ChildRewardItem::OnClickChild};
    itemVo mVo;
  };
  GUIGrid<SelectItem> mPlaces{this, "grd_SelectListScrollView", "go_SelectRewardItem"};
  GUIGrid<ChildRewardItem> mThings{this, "grd_RewardGrid", "goprefabRewardItem"};
  Child<Label> mItemSelect{this, "lbl_ItemSelect", "ID_anniu_daojuxuanze"}, mLastBuyTime{this, "lbl_lastBuyTime"};
  Slot<MallPriceFace> mPrice{this, "Price"};
  Click mBuyButton{this, "btn_BuyButton", &WebShopSelfSelectGiftUILogic::Onbtn_BuyButtonClick, "ID_Shop_BuyTitle"};
  Part<ShowRewardUILogic> mSureWindow{this, "winShowReward"};
  WhileShown mResults{this, &WebShopSelfSelectGiftUILogic::OnBought, OnDelegateReceiveMessageWebShopBuyGoodsBack};
  WhileShown mLostAnswers{this, &WebShopSelfSelectGiftUILogic::BeginAnew, OnMallAnswerLost};   // he may have it
  List<GiftChoice> mSelectData;   // by place; empty: not begun
  int mPlace = 0;                 // that is being filled
};
