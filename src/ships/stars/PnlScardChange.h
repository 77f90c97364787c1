// Free cards that fit a place of a star map. One is laid into it, or the best ones into all empty places of its kind.
#pragma once
#include "data/global/ships/star_cards.h"
#include "ui/cells/StarCardFace.h"
#include "ui/framework/screen.h"

class PnlScardChange : public Screen {
 public:
  void Open(int cardType, std::uint32_t slotId);   // StarCard::Kind
  void ReloadDatas() override;

 private:
  struct CardItem : StarCardFace {
    void OnClick() { Owner<PnlScardChange>().Choose(Index()); }
    void OnBtnChange() { Owner<PnlScardChange>().Inlay(Index()); }
    Click mTouch{this, ".", &CardItem::OnClick};
    Click mBtnChange{this, "BtnChange", &CardItem::OnBtnChange, "ID_StarMap_CardInlay_BtnChangeTex"};
  };
  struct SuitButton : GUIGridCell {
    void OnClick() { Owner<PnlScardChange>().OnBtnSuitClick(suit); }
    Node mState{this, "SprState"};
    Click mTouch{this, ".", &SuitButton::OnClick};
    int suit = 0;
  };
  void Search();
  void ShowCard(CardItem& cell, int row);
  bool IsChosen(int row) const;
  void Choose(int row);
  void Inlay(int row);
  void OnBtnSuitClick(int suit);
  void OnBtnOneKeyInlayClick();

  Child<Label> mTitle{this, "LblChangeTitle", "ID_StarMap_CardInlay_ChangeCard"};
  Child<InputField> mInpSearch{this, "InpSearch", &PnlScardChange::Search};
  Slot<SuitButton> mSuits[4]{
      {this, "BtnChangeSuit1"}, {this, "BtnChangeSuit2"}, {this, "BtnChangeSuit3"}, {this, "BtnChangeSuit4"}};
  GUIGrid<CardItem> mCards{this, "CardGrid", &PnlScardChange::ShowCard, "CardItem"};
  Click mBtnOneKeyInlay{this, "BtnOneKeyInlay", &PnlScardChange::OnBtnOneKeyInlayClick,
                        "ID_StarAtlasInlay_OneKeyInlay"};
  Click mBtnClose{this, "BtnClose", &PnlScardChange::HideUI};
  int mCardType = StarCard::Main;
  std::uint32_t mCardSlotId = 1;
  List<int> mSuitList{1, 2, 3, 4};   // never empty; stays as it is from one opening to the next
  StarCards mCardDataList;
  std::string mChosen;   // StarCardSId
};
