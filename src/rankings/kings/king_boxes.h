// What a touch on a king opens: who he is, and for himself the choice of his ship and of his word.
#pragma once
#include "rankings/kings/KingRankLogic.h"
#include "ui/cells/ShipFace.h"

// The boxes share this pair: the list a king stands in and his row there. Tell hands it over and
// must come before ReloadDatas or OnOpen, which read through it without a check for null. The list
// is held by a plain pointer, so it has to outlive the box, while the row is held by a Ref. The
// ship box keeps only the list's type and the chosen ship, not the pair.
struct King {
  const RankList* list = nullptr;
  Ref<RankRow> row;
};

class KingDetailsBoxUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void Tell(const King& king) { mKing = king; }   // shown when it is pushed
  void ReloadDatas() override;

 private:
  struct Fact : GUIGridCell {
    Child<Label> mLabel{this, "Label"}, mValue{this, "Value"};
  };
  void OnClickDetails();
  void OnClickSelectShip();
  void OnClickUpdateSaying();

  Child<Label> mTitle{this, "TitleLabel", "ID_KingInformation"};
  GUIGrid<Fact> mFacts{this, "Grid", "Fact"};
  Click mClose{this, "DetailsCloseButton", &KingDetailsBoxUILogic::Close};
  Click mDetails{this, "DetailsButton", &KingDetailsBoxUILogic::OnClickDetails, "ID_Friends_UserInfo"};
  Click mSelectShip{this, "SelectShipButton", &KingDetailsBoxUILogic::OnClickSelectShip, "ID_KingWarshipShow"};
  Click mUpdateSaying{this, "UpdateSayingButton", &KingDetailsBoxUILogic::OnClickUpdateSaying, "ID_KingModifySayings"};
  King mKing;
};

class KingSelectShipUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void Tell(const King& king);
  void ReloadDatas() override;

 private:
  struct ShipItem : GUIGridCell {
    void OnClickShip();
    Slot<ShipFace> mFace{this, "Card"};
    Node mChosen{this, "Chosen"};
    Click mTouch{this, ".", &ShipItem::OnClickShip};
    // Written when the grid is filled and read on a touch.
    std::uint32_t mShip = 0;
  };
  Click mClose{this, "ShipCloseButton_1", &KingSelectShipUILogic::Close};
  GUIGrid<ShipItem> mShips{this, "ShipGrid", "ShipItem"};
  // mChosen starts as the ship in the row and follows each touch, so it can be ahead of the row
  // until the server answers.
  int mType = 0, mChosen = 0;   // of the list; StdWarshipID
};

class KingUpdateSayingUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void Tell(const King& king) { mKing = king; }
  void LoadResource() override;
  void OnOpen(const Any& param) override;

 private:
  // Rounded up to whole letters. The counter and the check before sending both use it, so they
  // can't disagree.
  int Length() const;   // a letter of the alphabet is half as long as a Chinese one
  void ShowLength();
  void OnClickKingModify();
  Child<Label> mTitle{this, "SayingTitle", "ID_KingIsSayings"}, mCharsNum{this, "CharsNum"};
  Child<InputField> mSayingInput{this, "SayingInput"};
  Click mClose{this, "SayingCloseButton", &KingUpdateSayingUILogic::Close};
  Click mUpdate{this, "UpdateButton", &KingUpdateSayingUILogic::OnClickKingModify, "ID_KingModify"};
  King mKing;
};
