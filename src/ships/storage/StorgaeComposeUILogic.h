// What can be made of materials, items and crew: all recipes, the possible ones first, and a dialog that makes it.
#pragma once
#include "data/global/items/recipes.h"
#include "handlers/player/currencies.h"
#include "ships/storage/StorageComposeDialogUILoigc.h"
#include "ships/storage/StorageTab.h"
#include "ui/cells/PlayerGoldDimaondUI.h"
#include "ui/lists/TagUI.h"

class StorgaeComposeUILogic : public StorageTab {
 public:
  void OnClose() override { Close(); }      // back to where it was opened
  void OnOpen(const Any& param) override;   // a kind of recipes (StdItemComposeRank); none: those that were left
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;

 private:
  struct Recipe {
    Row<StdItemCompose> row;
    Row<StdItem_Stuff> target;
    int times;   // how often it can be made
  };
  class StorageComposeItemCell : public ItemCell {
   public:
    StorageComposeItemCell();
    void Init() override {}   // a touch leads to its dialog
    void UpdateItem(const Recipe& recipe, int held);

   private:
    void OnClick();
    Child<Sprite> mStuffQuality{this, "StuffStage"};
    Node mExpSprite{this, "ExpSprite"};
    Node mCanCompseSprite{this, "CanCompseSprite"};   // it can't
    Click mSelf{this, ".", &StorageComposeItemCell::OnClick};
  };
  struct Kind {
    int id;   // kAll: every kind
    std::string name;
  };
  static constexpr int kAll = -1;

  static List<Kind> Kinds();
  void SortRecipes();
  void ShowKinds();
  void OnClickSelectType(int index);
  void ShowRecipe(StorageComposeItemCell& cell, int row);
  void OnComposeUpdate(const PROTO_ITEM::TSM_ITEM_COMPOSE& made);

  int mCurrentSelect = kAll;
  List<Recipe> mSorted;      // all; while he works here they stay where they are
  List<Recipe> mCardDatas;   // that are shown
  HeldIngredients mHeld;

  Slot<PlayerGoldDimaondUI> mPlayerGoldDiamond{this, "RoleCommon"};
  Child<Label> mTitle{this, "Title", "ID_StorageCompose_CLHC"};
  TagUI<LabelledTag> mSelectGrid{this, "CompseTypeGrid", &StorgaeComposeUILogic::OnClickSelectType, "CompseButton1"};
  GUIGrid<StorageComposeItemCell> mItemGrid{this, "ItemGrid", &StorgaeComposeUILogic::ShowRecipe, "ItemItem"};
  Click mCloseButton{this, "CloseButton", &StorgaeComposeUILogic::Close};
  Part<StorageComposeDialogUILoigc> mComposeDialog{this, "ComposeDialog"};
  WhileShown mChanges{this, &StorgaeComposeUILogic::ReloadDatas, OnReceiveStorageUpdate,
                      OnDelegateReceiveUpdateCurrencyInfo};
  WhileShown mMade{this, &StorgaeComposeUILogic::OnComposeUpdate, OnReceiveComposedItem};
};
