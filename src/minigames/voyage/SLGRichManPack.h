// The cards of the voyage: buy one, play it at once, or aim it at a space or a player.
#pragma once
#include "ui/framework/screen.h"

// Keeps the state of two windows: the pack of cards, and the list of players on one space. The
// pack holds two separate choices, the number selected in its grid and the table row of the card
// being aimed, which outside code reads through Aimed(). Cancelling an aim leads back to the pack,
// while closing the dice drops the aimed row. Clicks are bound to methods by node path, so these
// strings have to match the names in the scene.
struct StdRichManBoxCard;

class SLGRichManPack : public GUIGridCell {
 public:
  void ShowUI();
  void ReloadDatas();
  void EndAiming();   // without playing it
  bool IsOpen() const { return mPackMainUI.IsActive(); }
  // A reference to the member itself: CloseDice empties it under whoever holds it, so copy the row
  // if it must last longer.
  const Row<StdRichManBoxCard>& Aimed() const { return mAimed; }   // none: no card is aimed
  void Use(const List<std::string>& parameters);                   // the card that is aimed

 private:
  struct SLGRichManPackItem : GUIGridCell {
    void Init() override;
    void Refresh(const Row<StdRichManBoxCard>& card, bool isSelected);
    void OnClick();
    void OnPress(SceneObject& pressed, bool isPressed);
    // OnClick gets no argument, so the cell has to remember which card it shows.
    Row<StdRichManBoxCard> mCard;
    Child<Sprite> mBg{this, "bg"};
    Child<Texture> mIcon{this, "Icon"};
    Child<Label> mCount{this, "Count"}, mName{this, "Name"};
    Click mTouch{this, ".", &SLGRichManPackItem::OnClick};
  };
  void Select(int card);
  void OnUse();
  void OnBuy();
  void Buy(int goods);
  void Slide(bool isIn);
  void Close() { Slide(false); }
  void CancelAim() {
    EndAiming();
    ShowUI();
  }
  // Hiding the window isn't enough: without the reset, Aimed() would go on naming a card whose
  // dice are gone. mSelected stays as it is.
  void CloseDice() {
    mDice.SetActive(false);
    mAimed = Row<StdRichManBoxCard>();
  }
  // Shared by all six faces, so only the object passed in tells which number was wanted.
  void ThrowWanted(SceneObject& die);

  Row<StdRichManBoxCard> mAimed;
  int mSelected = 0;
  Node mPackMainUI{this, "PackMainUI"}, mPack{this, "TweenBotton/Pack"}, mSlide{this, "TweenBotton"},
      mCancel{this, "Cancel"}, mDice{this, "DiceMainUI"};
  Node mPaidWithWon{this, "PaidWithWon"};   // this voyage's points don't count
  GUIGrid<SLGRichManPackItem> mItems{this, "PackGrid", "Packmember"};
  Child<Label> mItemPrice{this, "ItemPrice"}, mCardAbout{this, "CardAbout"};
  Child<Texture> mItemGoldIcon{this, "ItemGoldIcon"};
  Click mPackClose{this, "PackClose", &SLGRichManPack::Close},
      mBtn{this, "PackMainUI/Btn", &SLGRichManPack::OnUse, "ID_RichManUseCard"},
      mBuyButoon{this, "BuyButoon", &SLGRichManPack::OnBuy},
      mCancelBtn{this, "CancelBtn", &SLGRichManPack::CancelAim, "ID_RichManCancelUse"};
  Click mDiceClose{this, "DiceMainUI/Close", &SLGRichManPack::CloseDice},
      mDiceMask{this, "DiceMainUI/PlayerClose", &SLGRichManPack::CloseDice};
  Click mFaces[6]{{this, "Dice1", &SLGRichManPack::ThrowWanted}, {this, "Dice2", &SLGRichManPack::ThrowWanted},
                  {this, "Dice3", &SLGRichManPack::ThrowWanted}, {this, "Dice4", &SLGRichManPack::ThrowWanted},
                  {this, "Dice5", &SLGRichManPack::ThrowWanted}, {this, "Dice6", &SLGRichManPack::ThrowWanted}};
};

// Who of those on one space shall be hit.
class SLGRichManPlayerList : public GUIGridCell {
 public:
  void Show(const List<std::string>& players);
  void ReloadDatas();

 private:
  struct SLGRichManPlayerListMember : GUIGridCell {
    void ReloadDatas(const std::string& player);
    void OnClick();
    std::string mPlayerId;
    Child<Label> mName{this, "Name"}, mCountryName{this, "CountryName"}, mFleetName{this, "FleetName"};
    Click mBtn{this, "Btn", &SLGRichManPlayerListMember::OnClick, "ID_UseItem"};
  };
  // Only hides the root; mPlayerIds keeps the last list.
  void Close() { SetRootActive(false); }
  List<std::string> mPlayerIds;
  GUIGrid<SLGRichManPlayerListMember> mMembers{this, "PlayerGrid", "PlayerMember"};
  Click mClose{this, "Close", &SLGRichManPlayerList::Close}, mMask{this, "PlayerClose", &SLGRichManPlayerList::Close};
};
