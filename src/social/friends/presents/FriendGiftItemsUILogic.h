// One present for a friend, out of the storage; or one that the player would like from him.
#pragma once
#include "ui/cells/ItemCell.h"
#include "ui/framework/screen.h"

// Declares the screen that picks one present to give or to wish for. It is opened with a Wish that
// names the friend and the direction; a cell passes its index to Choose, and the gift button acts
// on the index kept there. Cells know only whether they can be chosen, while the choice itself
// belongs to the screen.
struct StdPresent;
inline namespace GlobalDatas {
struct FriendItemData;
}

class FriendGiftItemsUILogic : public Screen {
 public:
  enum OpenType { Gift, Ask };
  struct Wish {
    Ref<FriendItemData> of;
    OpenType type = Gift;
  };
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;   // a Wish
  void ReloadDatas() override;

 private:
  struct GiftItem : ItemCell {
    GiftItem();
    void SetInfo(const StdPresent& present, bool isAsked);
    void ShowEffect(bool isChosen) { mSelectEff.SetActive(isChosen); }

   private:
    void OnClick();
    Child<Sprite> mSprBG{this, "SprItemBG"};
    Node mSelectEff{this, "SprEffect"};
    Click mTouch{this, ".", &GiftItem::OnClick};
    bool mCanChoose = false;
  };
  void Choose(int index);
  void OnClickBtnGift();
  void Send();

  Child<Label> mLblTitle{this, "LblTitle"}, mLblDes1{this, "LblDes1"};
  Click mBtnClose{this, "BtnClose", &FriendGiftItemsUILogic::Close};
  Click mBtnGift{this, "BtnGift", &FriendGiftItemsUILogic::OnClickBtnGift};
  GUIGrid<GiftItem> mItems{this, "GrdItems", "Item"};
  Wish mWish;
  List<Row<StdPresent>> mPresents;
  // A place in mPresents, or -1 while nothing is chosen.
  int mChosen = -1;
};
