// Lists what pets like.
#include "crew/pets/gains/PetPackageUILogic.h"

#include "core/lookups/items.h"
#include "crew/pets/PetUILogic.h"
#include "data/global/items/storage.h"
#include "engine/lang/localise.h"
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "messages/PROTO_ITEM.h"
#include "tables/StdItem_Stuff.h"

// Fills a tab page with the stored items of one type, in ascending order of item id. ReloadDatas
// takes the list from Storage, sorts it and sizes the grid; the grid hands ShowRow a cell and a
// row number, which is an index into that same list.
const TemplateOf<PetPackageUILogic> kTemplate{"PetFrameSub/PetPackage"};
const TabOf<PetUILogic> kTab{Type_PackButton, "PackButton", "ID_Pet_PackButtonName", typeid(PetPackageUILogic)};

void PetPackageUILogic::ReloadDatas() {
  constexpr int kTreats = 41;   // item_type
  mItems = Datas<Storage>().GetStorageItemListByType(kTreats);
  Sort(mItems, [](auto& a, auto& b) { return a->StdItemId < b->StdItemId; });
  // Comes last, because ShowRow reads mItems[row] and relies on the count given here to keep row
  // in range.
  mGrid.Fill(mItems.size());
}
void PetPackageUILogic::ShowRow(PetPackageItem& cell, int row) { cell.UpdateItem(*mItems[std::size_t(row)]); }

PetPackageUILogic::PetPackageItem::PetPackageItem()
    : ItemCell({"ItemIcon", "ItemName", "ItemCount", "ItemStar?", "LimitTime?", "LimitTimeValue?"}) {}
void PetPackageUILogic::PetPackageItem::UpdateItem(const PROTO_ITEM::TCltItemInfo& held) {
  // The lines below read Item(), so a false from ShowItem ends the update here and leaves the
  // frame and both labels as they were.
  if (!ShowItem(held.StdItemId, Localise("ID_PetPackageItemHaveCount", held.Count))) return;
  mItemBG->spriteName = GameUtil::GoodsFrame(Item()->item_quality);
  mItemExp->text = Localise("ID_PetPackageItemExp", Item()->item_to_xxx_param1);
  mItemExp1.SetActive(Item()->item_to_xxx_param2 > 0);
  mItemExp1->text = Localise("ID_PetPackageItemExp1", Item()->item_to_xxx_param2);
}
