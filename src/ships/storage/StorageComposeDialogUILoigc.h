// One recipe: what it makes, what it takes, and how many pieces. Its parts are shown as they are sent.
#pragma once
#include "data/global/items/recipes.h"
#include "handlers/items/items.h"
#include "handlers/player/lobby_entry.h"
#include "ui/cells/ItemCell.h"
#include "ui/common/purchases/CountChoice.h"
#include "ui/framework/screen.h"

// Presents a recipe with its target, up to six cells for price and ingredients, and a count that
// scales them. Show has to come first, because the redraw and the order both read the recipe and
// target it stores.
struct StdItemCompose;

class StorageComposeDialogUILoigc : public Screen {
 public:
  StorageComposeDialogUILoigc();
  bool IsHidePreUI() const override { return false; }
  void Show(const Row<StdItemCompose>& recipe);
  void LoadResource() override;
  void ReloadDatas() override;

 private:
  class ComposeItemCell : public ItemCell {
   public:
    ComposeItemCell();
    // needed is already the total here, while ReloadData is given the number of pieces and
    // multiplies by itself.
    void ReloadDataMoney(int type, std::int64_t needed);
    void ReloadData(const Ingredient& ingredient, int held, int times);

   private:
    // What is held comes twice, as a number to compare and as text to draw, because money is
    // formatted differently from items.
    void ShowNeed(int held, std::int64_t needed, const std::string& shownHeld);
    Child<Sprite> mBg{this, "RewardBg"};
    Node mExpSprite{this, "ExpSprite"};
  };

  void ShowTarget();
  void UpdateNeedItems();
  void OnClickComposeButton();
  void Make(int times, const List<std::string>& members);   // who are used up
  void OnClickPreviewBtn();

  // Set together with mStuff in Show. mStuff is the row of this recipe's Target_id; when it is
  // empty the dialog isn't pushed and ReloadDatas does nothing.
  Row<StdItemCompose> mData;
  Row<StdItem_Stuff> mStuff;

  Child<Label> mWeaponName{this, "WeaponName"}, mWeaponDesc{this, "WeaponDesc"}, mItemCounter{this, "ItemCounter"},
      mHaveLabel{this, "HaveLabel"};
  Child<Texture> mWeaponIcon{this, "WeaponIcon"};
  Child<Sprite> mWeaponBgRight{this, "WeaponBgRight"}, mWeaponLevelStar{this, "WeaponLevelStar"};
  Child<Label> mConditions{this, "HeChengTiaoJianLabel", "ID_StorageCompose_HCTJ"};
  Child<Label> mJunGangLvLabel{this, "JunGangLvLabel", "ID_StorageCompose_JGDJ"};
  Child<Sprite> mJunGangLVStar{this, "JunGangLVStar"};
  // Filled from the front without gaps. The last loop of UpdateNeedItems runs to 6 and has to
  // match this size.
  Slot<ComposeItemCell> mItems[6]{{this, "Item1"}, {this, "Item2"}, {this, "Item3"},
                                  {this, "Item4"}, {this, "Item5"}, {this, "Item6"}};
  Slot<CountChoice> mCount{this, "Count"};
  Click mPreviewBtn{this, "PreviewButton", &StorageComposeDialogUILoigc::OnClickPreviewBtn, "ID_ShopDisplay_Title"};
  Click mComposeBtn{this, "ComposeBtn", &StorageComposeDialogUILoigc::OnClickComposeButton, "ID_StorageCompose_HC"};
  Click mCloseButton{this, "CloseSellButton", &StorageComposeDialogUILoigc::Close};
  // A change in the storage can alter how many pieces are possible, so the limit is worked out
  // again along with the picture.
  WhileShown mChanges{this, &StorageComposeDialogUILoigc::ReloadDatas, OnReceiveStorageUpdate};
};
