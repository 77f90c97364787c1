// A paint for a friend: he is chosen, then the price is confirmed.
#pragma once
#include "ui/cells/ShipPaintItem.h"
#include "ui/framework/screen.h"

// Declares the gift and the two screens it passes through, one to choose the friend and one to
// confirm the price. The gift arrives as the opening parameter of each screen and is kept there as
// a copy. While the first screen is open, its friendId is the only record of who is chosen, and
// the cells' check marks are drawn from it.
struct Person;

struct PaintGift {
  int paint = 0;
  PaintTime time = Paint_Time_7Day;
  std::string friendId;   // empty: not chosen yet
};

class ShipPaintGiveUI : public Screen {
 public:
  void OnOpen(const Any& param) override;   // a PaintGift
  void ReloadDatas() override;

 private:
  // Show stores the friend's id in the cell, and a touch passes it to the owner, which decides
  // whether that chooses or releases him. Cells are filled anew on each reload, so nothing lasting
  // belongs in them.
  struct PaintFriendItem : GUIGridCell {
    void Show(const Person& person);
    void OnClickCheck() { Owner<ShipPaintGiveUI>().Choose(mId); }
    std::string mId;
    Child<Sprite> mBG{this, "Background"}, mSprotsIcon{this, "SprotsIcon"}, mVIP{this, "VIPIcon"}, mStar{this, "Star"};
    Child<Texture> mFace{this, "Face"};
    Child<Label> mFriendName{this, "FriendName"};
    Child<Sprite> mSelect{this, "Check"};
    Click mSelf{this, ".", &PaintFriendItem::OnClickCheck};
  };
  void Choose(const std::string& id);   // the same one again: nobody
  void ShowChosen();
  void Find(const std::string& name);
  void OnClickSearchButton();
  void OnClickShowAllFirend() { Find(""); }
  void OnClickInviteButton();

  Child<Label> mTitle{this, "SelectFriend", "ID_Team_SelectFriend"};
  Child<InputField> mSearchFriend{this, "FindFriendInput"};
  Click mFind{this, "FindButton", &ShipPaintGiveUI::OnClickSearchButton, "ID_Friends_Find"};
  Click mShowAllFriends{this, "ShowAllButton", &ShipPaintGiveUI::OnClickShowAllFirend, "ID_Paint_ShowAllFriends"};
  GUIGrid<PaintFriendItem> mFriendGrid{this, "FriendGrid", "FriendItem"};
  Click mInvite{this, "InviteButton", &ShipPaintGiveUI::OnClickInviteButton, "ID_OK"};
  Click mCloseButton{this, "InviteCloseButton", &ShipPaintGiveUI::Close};
  PaintGift mGift;
  std::string mSought;   // a part of the name; empty: all
};

// Expects a gift with a friend already in it, since it closes itself when that friend can't be
// found. The paint's cell, the price and the purchase all depend on the same mGift.
class ShipPaintGiveConfirmUI : public Screen {
 public:
  bool IsWindowUI() const override { return true; }
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 private:
  void OnClickBuyAndGive();
  Child<Label> mTitle{this, "GiveTitle", "ID_GiveFriend"}, mFriendLabel{this, "BeGiveName"},
      mCostMoney{this, "TimesLabel", "ID_Match_Consume"}, mMoneyCount{this, "DiamondNumber"};
  Child<Sprite> mVIP{this, "VIPIcon"}, mMoneyIcon{this, "DiamondIcon"};
  Slot<ShipPaintItem> mPaintItem{this, "GivePainting"};
  Click mConfirm{this, "ConfirmButton", &ShipPaintGiveConfirmUI::OnClickBuyAndGive, "ID_Paint_BuyAndGive"};
  Click mCloseButton{this, "GiveCloseButton", &ShipPaintGiveConfirmUI::Close};
  PaintGift mGift;
};
