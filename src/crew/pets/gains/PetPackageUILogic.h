// What the player has for his pets: treats and favourites.
#pragma once
#include "handlers/items/items.h"
#include "ui/cells/ItemCell.h"
#include "ui/lists/TabPage.h"

namespace PROTO_ITEM {
struct TCltItemInfo;
}

// Keeps the list of held items behind a grid and rebuilds both in ReloadDatas, which mChanges also
// ties to storage updates.
class PetPackageUILogic : public TabPage {
 public:
  void ReloadDatas() override;

 private:
  struct PetPackageItem : ItemCell {
    PetPackageItem();
    void UpdateItem(const PROTO_ITEM::TCltItemInfo& item);
    Child<Sprite> mItemBG{this, "ItemBG"};
    Child<Label> mItemExp{this, "ItemExp"}, mItemExp1{this, "ItemExp1"};
  };
  void ShowRow(PetPackageItem& cell, int row);
  Child<Label> mPetPackageDesc{this, "PetPackageDesc", "ID_PetPackageDesc"};
  GUIGrid<PetPackageItem> mGrid{this, "ItemGrid", &PetPackageUILogic::ShowRow, "BagItem"};
  WhileShown mChanges{this, &PetPackageUILogic::ReloadDatas, OnReceiveStorageUpdate};
  // Row n of the grid reads entry n here, so a change of size or order needs a new Fill.
  List<Ref<PROTO_ITEM::TCltItemInfo>> mItems;
};
