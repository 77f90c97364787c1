// Suits of the chosen ship: their four pieces, and what they bring together.
#pragma once
#include "handlers/player/currencies.h"
#include "ships/paints/ShipPaintingBuyUI.h"
#include "ships/paints/suit_dialogs.h"
#include "ui/cells/PlayerGoldDimaondUI.h"

namespace PROTO_WARSHIP {
// Declares the suit screen and the small list from which another suit is picked. The screen owns
// the list of suits and the index of the shown one; SuitChangeSubUI reads both through its owner
// and hands a choice back with ShowSuit, so there is a single copy to keep right. Buying, raising
// and refreshing are parts of the screen, pushed on top of it by its click handlers.
struct TNewSkinSuit;
}
struct StdPropertyPool;

// All suits of the ship, to choose from.
class SuitChangeSubUI : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void ReloadDatas() override;

 private:
  struct ShipPaintChangeItem : GUIGridCell {
    void OnClick();
    Child<Label> mPaintName{this, "SkinName"};
    Child<Texture> mPaintTex{this, "Texture"};
    Node mHightlight{this, "HightlightSprite"};
    Click mSelf{this, ".", &ShipPaintChangeItem::OnClick};
  };
  GUIGrid<ShipPaintChangeItem> mGrid{this, "PaintingGrid", "PaintingItem"};
  Click mMask{this, "Mask", &SuitChangeSubUI::Close};
};

class ShipPaintingSuitUILogic : public Screen {
 public:
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;

  const List<Row<StdPaintingSuitNew>>& Suits() const { return mSuits; }
  int Index() const { return mIndex; }
  Row<StdPaintingSuitNew> Shown() const;   // none: the ship has no suit
  // The index is stored as given and must come from Suits(). One past the end makes Shown() empty,
  // and the screen then looks as if the ship had no suit.
  void ShowSuit(int index);

 private:
  struct ShipPaintSuitItem : ShipPaintItem {
    // A touch is passed to the screen, because what follows depends on ownership and on how many
    // suits there are, which the cell does not hold.
    void OnTouch() override { Owner<ShipPaintingSuitUILogic>().OnClickPaint(PaintId()); }
    void Show(int paint);
    Node mProgress{this, "Progress"};   // it is owned for ever
  };
  struct PropTemp : GUIGridCell {
    void Init() override;
    void OnPress(SceneObject& pressed, bool isPressed);
    Child<Label> mName{this, "Name"};
    // Filled by ReloadDatas and read by OnPress; empty means there is no tip.
    std::string mDesc;
  };

  void ShowMoney();
  void ShowThree(const StdPaintingSuitNew& suit, bool isActive);
  void ShowFour(const StdPaintingSuitNew& suit, const PROTO_WARSHIP::TNewSkinSuit& worn, bool isActive);
  void ReceiveChangeNewsuit();
  void OnClickPaint(int paint);
  void OnClickBind();
  void OnClickChange();
  // Has no check of its own: ShowFour enables the button only while the suit is active and whole.
  void OnClickRefresh() { PushUIBase(&*mRefresh); }
  void OnClickUp() { PushUIBase(&*mUpGrade); }
  void OnClickRepalceButton();
  void OnClickHelp();

  Slot<PlayerGoldDimaondUI> mPlayerGoldDiamond{this, "RoleCommon"};
  Child<Label> mTitle{this, "Title", "ID_SuitUITitle"}, mSkinMoney{this, "UserSkinMoney/Count"};
  // Both are shown when there is a suit, and mNone in their place when there is not.
  Node mSuit{this, "Suit"}, mPool{this, "Pool"};
  Child<Label> mNone{this, "None"};
  // In the order of skin1 to skin4, which ReloadDatas relies on when it walks both arrays with one
  // index.
  Slot<ShipPaintSuitItem> mPieces[4]{
      {this, "PaintItem"}, {this, "DecalItem"}, {this, "FlagItem"}, {this, "SpecialItem"}};
  Child<Label> mTitleLeft{this, "TitleLeft1", "ID_SuitSkill"}, mThreeTitle{this, "ThreeProperTitle"},
      mThreeDesc{this, "ThreeProperDesc"}, mFourTitle{this, "FourProperTitle"}, mFourDesc{this, "FourProperDesc"},
      mHaveGetTitle{this, "HaveGetProperTitle", "ID_HaveGetPropCanExchange"}, mHaveGetDesc{this, "HaveProperDesc"};
  Click mUpButton{this, "UpButton", &ShipPaintingSuitUILogic::OnClickUp};
  Click mReplaceButton{this, "ReplaceButton", &ShipPaintingSuitUILogic::OnClickRepalceButton, "ID_ReplaceButton"};
  Click mBindButton{this, "BindButton", &ShipPaintingSuitUILogic::OnClickBind};
  Click mChangeButton{this, "ChangeButton", &ShipPaintingSuitUILogic::OnClickChange, "ID_Change"};
  Click mRefreshButton{this, "RefreshButton", &ShipPaintingSuitUILogic::OnClickRefresh, "ID_Refersh"};
  Child<Label> mTitleRight{this, "TitleRight1", "ID_Suit_RandomList"};
  GUIGrid<PropTemp> mProperties{this, "Properties"};
  Click mPreviewButton{this, "PreviewButton", &ShipPaintingSuitUILogic::OnClickHelp};
  Click mCloseButton{this, "CloseButton", &ShipPaintingSuitUILogic::Close};
  Part<ShipPaintingBuyUI> mBuy{this, "BuySub"};
  Part<SuitChangeSubUI> mChange{this, "ChangeSub"};
  Part<SuitUpGradeSubUI> mUpGrade{this, "UpGradeSub"};
  Part<SuitRefreshSubUI> mRefresh{this, "RefreshSub"};
  // Replayed by ReceiveChangeNewsuit after each change of suit, not on a plain reload.
  Node mChanged{this, "Changed"};
  // Three events with three costs: a suit change reloads with sound and effect, a paint change
  // reloads quietly, and a currency change rewrites the money label alone.
  WhileShown mSuitChanges{this, &ShipPaintingSuitUILogic::ReceiveChangeNewsuit, OnReceiveChangeNewSuit};
  WhileShown mChanges{this, &ShipPaintingSuitUILogic::ReloadDatas, OnReceiveSkinUpdate};
  WhileShown mMoneyChanges{this, &ShipPaintingSuitUILogic::ShowMoney, OnDelegateReceiveUpdateCurrencyInfo};

  List<Row<StdPaintingSuitNew>> mSuits;   // of the chosen ship
  // Starts at 0, which is also the id ShowUI uses for no ship, so without a ship the list is never
  // built and stays empty.
  std::uint32_t mShipId = 0;              // for which they were listed
  int mIndex = 0;
};
