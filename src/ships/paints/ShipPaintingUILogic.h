// The paint workshop: a kind at the left, its paints below, the ship at the quay in the chosen one. Its other panels
// lie on its own stack.
#pragma once
#include "handlers/player/currencies.h"
#include "handlers/ships/skins.h"
#include "ships/paints/CostumeViews.h"
#include "ships/paints/PaintFacts.h"
#include "ships/paints/PaintFilterBar.h"
#include "ships/paints/ShipPaintAdUI.h"
#include "ships/paints/ShipPaintArenaSettingUILogic.h"
#include "ships/paints/ShipPaintGiveUI.h"
#include "ships/paints/ShipPaintingBuyUI.h"
#include "ships/paints/paint_kinds.h"
#include "ships/paints/paint_list.h"
#include "ships/paints/restyle.h"
#include "ships/paints/suit_dialogs.h"
#include "ui/cells/PlayerGoldDimaondUI.h"
#include "ui/cells/PlayerShipItemButton.h"

class AWarship;
class ShipPaintActivityDisplayUILogic;
class ShipPaintingInlaySubUI;
class ShipPaintingOpenSelectWnd;

class ShipPaintingUILogic : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  void LoadResource() override;
  ShipPaintingUILogic();
  ~ShipPaintingUILogic() override;
  // The Ref<AWarship> to dress; none: the chosen one. A Row<StdPainting> or a shelf (an int) opens the showcase.
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void OnPushedAgain(const Any& param) override { ShowUI(param); }   // a way from one of its tabs to another
  void HideUI() override;
  void ReloadDatas() override;
  void OnUpdate() override;

  void OnSelectPlayerShip(const Ref<AWarship>& selectShip);
  void OnClickPainting(int paint);
  void Find(const StdPainting& paint);     // closes what lies above, and chooses it
  void Choose(const StdPainting& paint);   // in the list of its kind, unless it is never offered
  void TryChosen();
  void SetShipType(int type);
  void SetOwned(bool isOwned);

  // The strip, for whoever shows the same list or takes its room
  struct PaintCell : ShipPaintItem {
    void OnClickPaint() override { Owner<ShipPaintingUILogic>().OnClickPainting(PaintId()); }
  };
  struct ShipItem : PlayerShipItemButton {
    virtual void OnTouch();
    int mId = 0;
    Node mHighlight{this, "HighlightSprite"};
    Click mTouch{this, "Ship", &ShipItem::OnTouch};
  };
  void ShowPaint(PaintCell& cell, int row);
  void ShowShip(ShipItem& cell, int row);
  const PaintFilter& Filter() const { return mFilter; }
  const List<Row<StdPainting>>& Paints() const { return mPaints; }
  const List<Ref<AWarship>>& Ships() const { return mShips; }
  bool ListsShips() const { return mShipList.IsActive(); }
  int PlaceOfChosen() const;                // -1: it isn't in the list
  void ShowBehind(bool strip, bool head);   // what a panel on top leaves in view
  void ShowStrip(bool isShown);             // the list and its filters: picks of the day take their place
  void ListForInlays(bool isOpen);          // only the strip stays, with paints that take them

  void ChooseFriend(const PaintGift& gift);
  void ConfirmGift(const PaintGift& gift);
  void ChooseFor(PaintFilter::Purpose purpose);
  void ConfirmRestyling(const Restyling& restyling);
  std::string Hint() const;   // what to choose now; empty: whatever he likes

 private:
  void ShowMoney();
  void ListPaints();
  void ChooseWorn();   // else the first
  void ScrollToChosen();
  void ShowChosen();
  void ShowButtons(const Row<StdPainting>& paint);
  void ListShips();
  void ReceiveChange();
  void ReceiveOpt(const PROTO_SKIN::TSM_SKIN_OPT_SUCCESS& done);
  Row<StdPainting> Chosen() const;

  void OnKind();
  void EndPicks();   // whoever goes on in the workshop needs its lists
  void ShowKind(int kind);
  void ReloadWindow();
  void ShowRestyled();
  void OnClickSelectShipButton();
  void OnClickBuyPaint();
  void OnClickAppendOrDelete();
  void OnClickViewButton();
  void OnClickPreviewButton();
  void OnClickSuitButton();
  void OnClickSkinMoney();
  void OnClickLuckDraw();
  void OnClickDrawChosen();   // where the chosen paint is drawn
  void OnClickActivityDisplay();
  void OnClickSetting();
  void OnClickOpenSelectWnd();
  void OnClickClose();   // of the topmost panel, or all
  void OnClickInlay();
  void OnClickShowFantastic();
  void OnPressMoney(SceneObject& pressed, bool isPressed);

  Slot<PlayerGoldDimaondUI> mPlayerGoldDiamond{this, "RoleCommon"};
  Node mSkinMoneyObj{this, "UserSkinMoney"}, mStartsMoneyObj{this, "UserStartsMoney"};
  Child<Label> mSkinMoney{this, "UserSkinMoney/Count"}, mStartsMoney{this, "UserStartsMoney/Count"};

  // In the order of PaintType
  Child<Toggle> mKinds[Paint_Max]{
      {this, "OpPaintButton", &ShipPaintingUILogic::OnKind},    {this, "OpFlagButton", &ShipPaintingUILogic::OnKind},
      {this, "OpDecalButton", &ShipPaintingUILogic::OnKind},    {this, "OpBatteryButton", &ShipPaintingUILogic::OnKind},
      {this, "OpAirforceButton", &ShipPaintingUILogic::OnKind}, {this, "OpTorpedButton", &ShipPaintingUILogic::OnKind},
      {this, "OpCosplayButton", &ShipPaintingUILogic::OnKind},  {this, "OpMineButton", &ShipPaintingUILogic::OnKind},
      {this, "OpChimneyButton", &ShipPaintingUILogic::OnKind},  {this, "OpPendantButton", &ShipPaintingUILogic::OnKind},
      {this, "OpViceButton", &ShipPaintingUILogic::OnKind}};
  Slot<PaintFilterBar> mFilterBar{this, "Choice"};

  Node mHead{this, "Head"}, mMain{this, "Close"};   // Close: all that stands over the harbour
  Node mBesideStrip[4]{{this, "TweenLeft"}, {this, "TweenUp"}, {this, "Choice"}, {this, "TweenRight"}};
  Node mStrip{this, "Strip"}, mPaintList{this, "AllShipPaintList"}, mShipList{this, "AllShipList"};
  GUIGrid<PaintCell> mPaintItems{this, "PaintingGrid", &ShipPaintingUILogic::ShowPaint, "PaintingItem"};
  GUIGrid<ShipItem> mShipItems{this, "ShipGrid", &ShipPaintingUILogic::ShowShip, "ShipItem"};
  Click mSelectShipButton{this, "SelectShipButton", &ShipPaintingUILogic::OnClickSelectShipButton};

  Slot<PaintFacts> mInfo{this, "ShipInfoPart"};
  Slot<CostumeViews> mCostume{this, "CosPlay"};
  Slot<BuyItem> mMoneyItem[3]{{this, "MoneyItem1"}, {this, "MoneyItem2"}, {this, "MoneyItem3"}};
  Child<Grid> mMoneyGrid{this, "MoneyGrid"}, mAct{this, "Act"}, mGrdBtn{this, "grdBtn"};
  Click mActivityBuyLabel{this, "ActivityBuyLabel", &ShipPaintingUILogic::OnClickDrawChosen};
  Click mBuyButton{this, "CommonPaintObj/BuyButton", &ShipPaintingUILogic::OnClickBuyPaint};
  Child<Sprite> mBuyGround{this, "CommonPaintObj/BuyButton/Background"};
  Click mAppendOrDeleteButton{this, "AppendOrDeleteButton", &ShipPaintingUILogic::OnClickAppendOrDelete};
  Child<Sprite> mIsWorn{this, "AppendOrDeleteButton/Info"};

  Click mViewButton{this, "ViewButton", &ShipPaintingUILogic::OnClickViewButton};
  Child<Sprite> mViewCD{this, "ViewButton/CD"};
  Click mPreviewButton{this, "PreviewButton", &ShipPaintingUILogic::OnClickPreviewButton};
  Click mSuitButton{this, "SuitButton", &ShipPaintingUILogic::OnClickSuitButton};
  Click mInlayButton{this, "BtnPaintInlay", &ShipPaintingUILogic::OnClickInlay};
  Click mLuckDrawButton{this, "btnLuckDraw", &ShipPaintingUILogic::OnClickLuckDraw};
  Click mActivityDisplay{this, "ActivityDisplay", &ShipPaintingUILogic::OnClickActivityDisplay};
  Click mSkinMoneyButton{this, "SkinMoney", &ShipPaintingUILogic::OnClickSkinMoney};
  Click mSetting{this, "Setting", &ShipPaintingUILogic::OnClickSetting};
  Click mOpenSelectWnd{this, "OpenSelectWnd", &ShipPaintingUILogic::OnClickOpenSelectWnd};
  Click mFantasticButton{this, "OpFantasticButton", &ShipPaintingUILogic::OnClickShowFantastic, "ID_Fantastic"};
  Node mFantasticLock{this, "OpFantasticButton/Lock"}, mFantasticMark{this, "OpFantasticButton/Highlight"};
  Child<Label> mHint{this, "FanstaticHintsLabel"};
  Node mCommon{this, "CommonPaintObj"};
  Slot<RestyleSlots> mRestyle{this, "FantasticObj"};
  Click mCloseButton{this, "CloseButton", &ShipPaintingUILogic::OnClickClose};
  Part<ShipPaintingBuyUI> mBuy{this, "BuySub"};
  Part<SuitExChangeSubUI> mSuitExChange{this, "ExChangeSub"};
  Part<ShipPaintGiveUI> mGive{this, "GiveSub"};
  Part<ShipPaintGiveConfirmUI> mGiveConfirm{this, "GiveConfirmSub"};
  Part<ShipPaintAdUI> mAd{this, "AdSub"};
  Part<ShipPaintArenaSettingUILogic> mArenaSetting{this, "SettingSub"};
  Part<ShipPaintFantasticUI> mFantastic{this, "FantasticSub"};
  Page<ShipPaintingOpenSelectWnd> mSelectWnd{this, "MainCenterAnchor"};
  Page<ShipPaintingInlaySubUI> mInlay{this, "MainCenterAnchor"};
  Page<ShipPaintActivityDisplayUILogic> mShowcase{this, "MainCenterAnchor"};

  WhileShown mMoneyChanges{this, &ShipPaintingUILogic::ShowMoney, OnDelegateReceiveUpdateCurrencyInfo};
  WhileShown mChanges{this, &ShipPaintingUILogic::ReceiveChange, OnReceiveSkinUpdate, OnReceiveSkinInlayList};
  WhileShown mDone{this, &ShipPaintingUILogic::ReceiveOpt, OnReceiveSkinOpt};

  PaintFilter mFilter;
  int mSelectPaintId = 0;    // 0: none
  double mFiredAt = -1000;   // on the clock
  List<Row<StdPainting>> mPaints;
  List<Ref<AWarship>> mShips;
};
