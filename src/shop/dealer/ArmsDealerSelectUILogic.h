// A box of the arms dealer: four cards lie face down, and the player keeps one. Scrolls let him look at some before.
#pragma once
#include <optional>

#include "engine/scene/routine.h"
#include "handlers/items/items.h"
#include "handlers/shops/arms_dealer.h"
#include "ui/cells/currency_bars.h"
#include "ui/common/purchases/QuickBuyMaterialUILogic.h"
#include "ui/framework/screen.h"

namespace PROTO_MUNITION_STORE {
struct TCardInfo;
}

// A screen whose cards and receivers share the store's box and its IsMunitionBoxGet flag. The
// cards reach the screen through Owner, to find their number and to change the selection; the
// screen tells them when to lie, turn or stop. The WhileShown members bring in the server's
// answers, and these, not the clicks, change what the cards show.
class ArmsDealerSelectUILogic : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void ReloadDatas() override;   // what a look costs, and whether there is another box

 private:
  // Bounds the loops and the checks on numbers from the server. The list of slots in mCards has to
  // grow or shrink with it.
  static constexpr int kCards = 4;
  // A card changes in two ways: Lay puts it in its final state at once, Turn gets there through a
  // routine. Both stop a running show first, so two can't work on the same nodes.
  struct ArmsDealerCardItem : GUIGridCell {
    void Init() override;
    void Lay(const Ref<PROTO_MUNITION_STORE::TCardInfo>& card);   // face up if it is known, without a show
    // The card must not be null, since turning it face up reads its item. The delay is in seconds.
    void Turn(const Ref<PROTO_MUNITION_STORE::TCardInfo>& card, bool isTaken, float delay = 0);
    void SetSelected(bool isSelected);
    // Works out the buttons from mState, mIsSelected, the looks left and whether the box is taken.
    // Call it after changing one of these, as it isn't told by itself.
    void SetCardBtnStatus();
    // Also hides the effects and restores the size, so a card can be stopped at any point of its
    // show.
    void Stop();

   private:
    Routine OpenByAnimate(float delay);
    // Hides the marks of a taken card whichever way it lies; call Rest afterwards to bring them
    // back.
    void Uncover(bool isOpen);
    void Rest();
    void OnClickSelf();
    void OnClickAuthen();
    void OnClickItem();
    std::uint32_t Number() const;   // from 1 on

    Child<Label> mItemName{this, "CardItemName"}, mAuthenLabel{this, "AuthenDesc", "ID_MunitionStore_Authen"};
    Child<Label> mHasGetLabel{this, "HasGetLabel", "ID_CarnivalInvation_LotteryHasGet"}, mItemCount{this, "ItemCount"};
    Child<Texture> mItemIcon{this, "CardItemIcon"};
    Child<Sprite> mCardSprite{this, "CardBg"}, mQuality{this, "Quality"};
    Node mPicture{this, "Card"}, mFace{this, "Face"}, mCardBoxSelectd{this, "CardBox"}, mHasGetObj{this, "HasGet"};
    Node mEffectBullet{this, "YRLA_fx_ui_ArmsDealerSelectFrame_paodan"};
    Node mEffectAuthen{this, "YRLA_fx_ui_ArmsDealerSelectFrame_jianding"};
    Node mEffectGet{this, "YRLA_fx_ui_ArmsDealerSelectFrame_huode"};
    Click mTouch{this, "Card", &ArmsDealerCardItem::OnClickSelf};
    Click mGetBtn{this, "CardGetBtn", &ArmsDealerCardItem::OnClickItem, "ID_MunitionStore_BoxGet"};
    Click mAuthen{this, "AuthenSp", &ArmsDealerCardItem::OnClickAuthen};
    // Null while the card is unknown. Turn fills it before the face is shown, so it can be set on
    // a card that still lies face down.
    Ref<PROTO_MUNITION_STORE::TCardInfo> mCardInfo;
    bool mState = false, mGetted = false, mIsSelected = false;   // it lies face up; it is the player's
    // Stays filled after the routine has run out, until the next Stop; a value here doesn't mean
    // that a show is running.
    std::optional<Routine> mShow;
  };
  void Refersh();
  void Clear();
  void SelectCard(int place);   // -1: none
  Routine ShowNextBox();
  void OnReciveMuntionCardSelectd(const PROTO_MUNITION_STORE::TSCM_MUNITION_STORE_BOX& msg);
  void OnReciveMuntionCardGet(const PROTO_MUNITION_STORE::TSCM_MUNITION_STORE_GET& msg);
  void ClickLotteryOpenQuickBuy();
  void ClickNext();
  // A touch on the background gives up the selection without asking the server.
  void ClickMask() { SelectCard(-1); }
  void ClickHelp();

  Child<Label> mTitle{this, "Title", "ID_StdMunitionStore_miaoshu001"};
  Child<Label> mDesc{this, "DescLabel", "ID_StdMunitionStore_miaoshu007"};
  Child<Label> mLotteryDesc{this, "AuthenDescTitle", "ID_StdMunitionStore_miaoshu005"};
  Slot<NewPlayerGoldDimaondUI> mPlayerGoldDiamond{this, "RoleCommon"};
  // The order matters: place 0 is the server's card 1, and Number works from the place in this
  // array.
  Slot<ArmsDealerCardItem> mCards[kCards]{
      {this, "CardIndex1"}, {this, "CardIndex2"}, {this, "CardIndex3"}, {this, "CardIndex4"}};
  Child<Label> mLotteryDrawLabel{this, "AuthenNum"}, mCurrenAuthenNeed{this, "CurrenAuthenNeed"};
  Node mAuthenScroll{this, "AuthenScroll"};
  Child<Label> mAuthenScrollLabel{this, "AuthenScrollNum"};
  Click mAuthenObj{this, "Authen", &ArmsDealerSelectUILogic::ClickLotteryOpenQuickBuy, "ID_PartMaterialQuickBuy"};
  Click mOpenNext{this, "OpenNextBtn", &ArmsDealerSelectUILogic::ClickNext, "ID_MunitionStore_Next"};
  Click mBackground{this, "Bg", &ArmsDealerSelectUILogic::ClickMask};
  Click mHelp{this, "HelpButton", &ArmsDealerSelectUILogic::ClickHelp};
  Click mCloseButton{this, "CloseButton", &ArmsDealerSelectUILogic::Close};
  Page<QuickBuyMaterialUILogic> mShopBuyPanel{this, "QucikBuy"};
  // Lays all four cards anew, which also ends any show in progress.
  WhileShown mBox{this, &ArmsDealerSelectUILogic::Refersh, OnDelegateReciveMunitionBoxInfo};
  WhileShown mLook{this, &ArmsDealerSelectUILogic::OnReciveMuntionCardSelectd, OnDelegateReciveMunitionBoxSelected};
  WhileShown mTaken{this, &ArmsDealerSelectUILogic::OnReciveMuntionCardGet, OnDelegateReciveMunitionBoxGet};
  // Bought scrolls arrive as a storage update. ReloadDatas changes labels and buttons of the
  // screen but no cards, so a show goes on undisturbed.
  WhileShown mChanges{this, &ArmsDealerSelectUILogic::ReloadDatas, OnReceiveStorageUpdate,
                      OnDelegateReciveMunitionStore};
  // Counted from 0, one less than the card's number; -1 while none is selected. Change it through
  // SelectCard, which keeps the cards' own marks in step.
  int mCurSelectedItem = -1;
};
