// The paint workshop: a kind at the left, its paints below, the ship at the quay in the chosen one.
#pragma once
#include "handlers/player/currencies.h"
#include "handlers/ships/skins.h"
#include "ships/paints/PaintFacts.h"
#include "ships/paints/ShipPaintingBuyUI.h"
#include "ships/paints/paint_kinds.h"
#include "ships/paints/paint_list.h"
#include "ships/paints/suit_dialogs.h"
#include "ui/cells/PlayerGoldDimaondUI.h"
#include "ui/cells/PlayerShipItemButton.h"

class AWarship;

class ShipPaintingUILogic : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  void LoadResource() override;
  void ShowUI(const Any& Param) override;   // the Ref<AWarship> to dress; none: the chosen one
  void HideUI() override;
  void ReloadDatas() override;
  void OnUpdate() override;

  void OnSelectPlayerShip(const Ref<AWarship>& SelectShip);
  void OnClickPainting(int Paint);

 private:
  struct PaintCell : ShipPaintItem {
    void OnClickPaint() override { Owner<ShipPaintingUILogic>().OnClickPainting(PaintId()); }
    void ShowOn(int ship);   // instead of its picture; 0: not on a ship
  };
  struct ShipItem : PlayerShipItemButton {
    void OnTouch();
    int mId = 0;
    Node mHighlight{this, "HighlightSprite"};
    Click mTouch{this, ".", &ShipItem::OnTouch};
  };

  void ShowMoney();
  void ListPaints();
  void ChooseWorn();   // else the first
  void ShowPaint(PaintCell& cell, int row);
  void ShowChosen();
  void ShowButtons(const Row<StdPainting>& paint);
  void ListShips();
  void ShowShip(ShipItem& cell, int row);
  void TryChosen();
  void ReceiveChange();
  void ReceiveOpt(const PROTO_SKIN::TSM_SKIN_OPT_SUCCESS& done);
  Row<StdPainting> Chosen() const;

  void OnKind();
  void OnShipType();
  void OnOwned();
  void OnClickSelectShipButton();
  void OnClickBuyPaint();
  void OnClickAppendOrDelete();
  void OnClickViewButton();
  void OnClickPreviewButton();
  void OnClickSuitButton();
  void OnClickSkinMoney();
  void OnClickLuckDraw();
  void OnClickNotBuilt();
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
  // In the order of EWarShipType, then for any ship
  Child<Toggle> mShipTypes[8]{{this, "AllButton", &ShipPaintingUILogic::OnShipType},
                              {this, "XunYangButton", &ShipPaintingUILogic::OnShipType},
                              {this, "QuZhuButton", &ShipPaintingUILogic::OnShipType},
                              {this, "ZhanLieButton", &ShipPaintingUILogic::OnShipType},
                              {this, "HangMuButton", &ShipPaintingUILogic::OnShipType},
                              {this, "QianTingButton", &ShipPaintingUILogic::OnShipType},
                              {this, "SpecialButton", &ShipPaintingUILogic::OnShipType},
                              {this, "TongYongButton", &ShipPaintingUILogic::OnShipType}};
  Node mShipFilter{this, "ShipFilterGrid"};
  Child<Toggle> mOwned{this, "NoOwnButton", &ShipPaintingUILogic::OnOwned};
  Child<Toggle> mAll{this, "OwnButton"};

  Node mPaintList{this, "AllShipPaintList"}, mShipList{this, "AllShipList"};
  GUIGrid<PaintCell> mPaintItems{this, "PaintingGrid", &ShipPaintingUILogic::ShowPaint, "PaintingItem"};
  GUIGrid<ShipItem> mShipItems{this, "ShipGrid", &ShipPaintingUILogic::ShowShip, "ShipItem"};
  Click mSelectShipButton{this, "SelectShipButton", &ShipPaintingUILogic::OnClickSelectShipButton};

  Slot<PaintFacts> mInfo{this, "ShipInfoPart"};
  Slot<BuyItem> mMoneyItem[3]{{this, "MoneyItem1"}, {this, "MoneyItem2"}, {this, "MoneyItem3"}};
  Child<Grid> mMoneyGrid{this, "MoneyGrid"}, mAct{this, "Act"}, mGrdBtn{this, "grdBtn"};
  Node mActivityBuyLabel{this, "ActivityBuyLabel"};
  Click mBuyButton{this, "CommonPaintObj/BuyButton", &ShipPaintingUILogic::OnClickBuyPaint};
  Child<Sprite> mBuyGround{this, "CommonPaintObj/BuyButton/Background"};
  Click mAppendOrDeleteButton{this, "AppendOrDeleteButton", &ShipPaintingUILogic::OnClickAppendOrDelete};
  Child<Sprite> mIsWorn{this, "AppendOrDeleteButton/Info"};

  Click mViewButton{this, "ViewButton", &ShipPaintingUILogic::OnClickViewButton};
  Child<Sprite> mViewCD{this, "ViewButton/CD"};
  Click mPreviewButton{this, "PreviewButton", &ShipPaintingUILogic::OnClickPreviewButton};
  Click mSuitButton{this, "SuitButton", &ShipPaintingUILogic::OnClickSuitButton};
  Click mInlayButton{this, "BtnPaintInlay", &ShipPaintingUILogic::OnClickNotBuilt};
  Click mLuckDrawButton{this, "btnLuckDraw", &ShipPaintingUILogic::OnClickLuckDraw};
  Click mActivityDisplay{this, "ActivityDisplay", &ShipPaintingUILogic::OnClickNotBuilt};
  Click mSkinMoneyButton{this, "SkinMoney", &ShipPaintingUILogic::OnClickSkinMoney};
  Click mSetting{this, "Setting", &ShipPaintingUILogic::OnClickNotBuilt};
  Click mOpenSelectWnd{this, "OpenSelectWnd", &ShipPaintingUILogic::OnClickNotBuilt};
  Click mFantasticButton{this, "OpFantasticButton", &ShipPaintingUILogic::OnClickNotBuilt};
  Click mCloseButton{this, "CloseButton", &ShipPaintingUILogic::Close};
  Part<ShipPaintingBuyUI> mBuy{this, "BuySub"};
  Part<SuitExChangeSubUI> mSuitExChange{this, "ExChangeSub"};

  WhileShown mMoneyChanges{this, &ShipPaintingUILogic::ShowMoney, OnDelegateReceiveUpdateCurrencyInfo};
  WhileShown mChanges{this, &ShipPaintingUILogic::ReceiveChange, OnReceiveSkinUpdate, OnReceiveSkinInlayList};
  WhileShown mDone{this, &ShipPaintingUILogic::ReceiveOpt, OnReceiveSkinOpt};

  PaintFilter mFilter;
  int mSelectPaintId = 0;    // 0: none
  bool mIsSetting = false;   // toggles are set by the code
  double mFiredAt = -1000;   // on the clock
  List<Row<StdPainting>> mPaints;
  List<Ref<AWarship>> mShips;
};
