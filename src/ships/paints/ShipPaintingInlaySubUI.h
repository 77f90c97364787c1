// Properties that are set into a paint: drawn for one of its places, kept or refused, and raised.
#pragma once
#include "engine/widgets/layout.h"
#include "handlers/ships/skins.h"
#include "ui/cells/ShipPaintItem.h"
#include "ui/common/PopUp.h"

// Lays out a screen for the inlay places of one paint and, as a part of it, a pop-up that sets the
// property just drawn beside the one already there. A click on a place cell goes to the screen as
// a position, and mSkinId and mPosition hold what the rest of the screen works on. Both draw
// buttons lead into Draw, told apart by a flag. While the screen is shown, either of two inlay
// events makes it reload.
struct StdInlay;
struct StdInlayGroup;
struct StdPainting;

class InlayRow : public GUIGridCell {   // a property in the colour of its rarity
 public:
  void Show(const Row<StdInlayGroup>& inlay);   // none: the place is free

 private:
  Child<Sprite> mSprBG{this, "SprBG"};
  Child<Label> mLblName{this, "LblName"};
};

// One was drawn: it waits until the player has chosen between it and the old one.
class ShipPaintingInlayPropChoose : public PopUp {
 public:
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 private:
  // Holds nothing that tells old from new: mOld and mNew share this type and differ by the object
  // they are bound to.
  struct Half : InlayRow {
    void OnClick();
    Child<Label> mLblLv{this, "LblLv"};
    Node mFlag{this, "SprFlag"};
    Click mSelect{this, "BtnSelectProFlag", &Half::OnClick};
  };
  void Select(bool isNew);
  void OnBtnConfirmClick();

  Child<Label> mTitle{this, "LblTitleValue", "ID_PaintingInlay_LblChoosePropTitle"};
  Child<Grid> mHalves{this, "Halves"};
  Slot<Half> mOld{this, "InlaidProperty"}, mNew{this, "NewProperty"};
  Child<Label> mNewFlag{this, "LblNewProFlag", "ID_PaintingInlay_LblNewProFlag"};
  Click mConfirm{this, "BtnConfirm", &ShipPaintingInlayPropChoose::OnBtnConfirmClick, "ID_OK"};
  // The choice starts on the new property until Select or another step changes it.
  bool mIsNew = true;
};

class ShipPaintingInlaySubUI : public Screen {
 public:
  void OnOpen(const Any& param) override;   // the paint's id
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void ReloadDatas() override;
  void ShowPaint(int skin);
  Ref<PROTO_SKIN::TSkinInlayData> Chosen() const;   // what is in the chosen place; none: nothing was ever drawn for it
  InlayPlace Place() const;

 private:
  struct PrefabInlayPorpertyItem : GUIGridCell {
    // The cell's index in the grid is passed on as the position, so mPlaces must be filled in the
    // order of the paint's places.
    void OnClick() { Owner<ShipPaintingInlaySubUI>().ResetSelectInlayProperty(Index()); }
    Child<Label> mLblName{this, "LblName"}, mLblNum{this, "LblNum"};
    Node mFlag{this, "sprFlag"};
    Click mSelf{this, ".", &PrefabInlayPorpertyItem::OnClick};
  };
  struct Price : GUIGridCell {
    void Show(const StdInlay& rules, bool isSenior);
    Child<Sprite> mIcon{this, "SprCostIcon"}, mRedLine{this, "SprRedLine"};
    Child<Label> mFull{this, "LblCostNum"}, mLast{this, "LblLastCostNum"}, mDiscount{this, "LblDiscount"};
    Node mTag{this, "Discount"};
  };
  struct Level : InlayRow {
    Child<Label> mLblTitle{this, "LblTitle"}, mLblNum{this, "LblNum"};
  };
  struct Candidate : InlayRow {
    void Init() override;
    void OnPress(SceneObject& pressed, bool isPressed);
    std::string mDesc;
  };
  void Take(int skin);
  bool AskToChoose();   // between what was drawn and what was there; false: nothing waits
  void ResetSelectInlayProperty(int position);
  int FirstFreePlace(const StdInlay& rules) const;
  void ShowLevels(const StdInlay& rules);
  void ShowCandidates(const StdPainting& paint, const StdInlay& rules);
  // Both buttons end in one method, so a rule that holds for both draws belongs in Draw and not in
  // these two.
  void OnClickOrdinary() { Draw(false); }
  void OnClickSenior() { Draw(true); }
  void Draw(bool isSenior);
  void OnBtnUpGradeClick();
  void OnClickHelp();
  void Fold(const Node& content);
  void OnGroupPropertyClick() { Fold(mLevels); }
  void OnGroupPropertyListClick() { Fold(mCandidateGrid); }

  Slot<ShipPaintItem> mPaint{this, "Paint"};
  GUIGrid<PrefabInlayPorpertyItem> mPlaces{this, "grdPropertys", "prefabInlayPorpertyItem"};
  // Bound to the same two objects as the clicks below: each button carries its own price, so a
  // renamed button has to be changed in both declarations.
  Slot<Price> mOrdinaryPrice{this, "BtnOrdinaryInlay"}, mSeniorPrice{this, "BtnSeniorInlay"};
  Click mOrdinary{this, "BtnOrdinaryInlay", &ShipPaintingInlaySubUI::OnClickOrdinary};
  Click mSenior{this, "BtnSeniorInlay", &ShipPaintingInlaySubUI::OnClickSenior};

  Child<Table> mTable{this, "TableGroup"};
  // The click sits on the group and mLevels on a child of it, so folding the content away leaves
  // the header there to be clicked again.
  Click mInlaid{this, "GroupProperty", &ShipPaintingInlaySubUI::OnGroupPropertyClick};
  Node mLevels{this, "GroupProperty/GridItem"};
  Slot<Level> mNow{this, "CurProperty"}, mNext{this, "NextProperty"};
  Click mUpLevel{this, "BtnInlayUpLevel", &ShipPaintingInlaySubUI::OnBtnUpGradeClick};
  Child<Sprite> mUpIcon{this, "BtnInlayUpLevel/SprCostIcon"};
  Child<Label> mUpPrice{this, "BtnInlayUpLevel/LblCostNum"};
  Click mList{this, "GroupPropertyList", &ShipPaintingInlaySubUI::OnGroupPropertyListClick};
  // The same object as the grid below, held a second time as a plain node because Fold takes a
  // Node.
  Node mCandidateGrid{this, "GroupPropertyList/GridItem"};
  GUIGrid<Candidate> mCandidates{this, "GroupPropertyList/GridItem", "PropertyItem"};

  Click mHelp{this, "BtnHelp", &ShipPaintingInlaySubUI::OnClickHelp};
  Click mCloseButton{this, "BtnClose", &ShipPaintingInlaySubUI::Close};
  Part<ShipPaintingInlayPropChoose> mChoose{this, "PnlInlayProChoose"};
  // Bound to the time the screen is shown, so an inlay event that comes while it is hidden does
  // not reach ReloadDatas through this member.
  WhileShown mChanges{this, &ShipPaintingInlaySubUI::ReloadDatas, OnReceiveSkinInlayUpdate, OnReceiveSkinInlayList};

  // Positions come from cell indices and count from 0, so 0 is the first place and not a mark for
  // none.
  int mSkinId = 0, mPosition = 0;
};
