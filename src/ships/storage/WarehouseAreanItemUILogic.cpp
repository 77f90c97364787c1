// Battle items lie in a store of their own, but look and sell like materials.
#include "ships/storage/WarehouseAreanItemUILogic.h"

#include "data/global/battle/arena_items.h"
#include "data/tables/queries.h"
#include "handlers/battle/arena_items.h"
#include "messages/PROTO_ITEM.h"
#include "ships/storage/StorageUILogic.h"
#include "tables/StdArenaItem.h"
#include "tables/StdItem_Stuff.h"

// Turns battle items into entries like those of the storage, so that the shared tab can list them.
// ReloadDatas builds these entries in mItems, and the base gets them through AllItems. An update
// from the server closes the dialog and builds them again.
const TemplateOf<WarehouseAreanItemUILogic> kTemplate{"StorageFrameSub/AreanItemSub"};
const TabOf<StorageUILogic> kTab{AreanItemSub, "AreanItemButton", "ID_ArenaItem_desc130001",
                                 typeid(WarehouseAreanItemUILogic)};

void WarehouseAreanItemUILogic::ReloadDatas() {
  mItems.clear();
  for (const auto& held : Datas<ArenaItems>().GetAllArenaItems())
    if (const auto row = GetMetaData<StdArenaItem>(int(held->ID)))
      mItems.push_back(Item{.ItemID = held->ID, .StdItemId = std::uint32_t(row->item_id), .Count = held->Num});
  // mItems has to be complete before this call, as the base lists from it.
  StoredItemsTab::ReloadDatas();
}
bool WarehouseAreanItemUILogic::Holds(const StdItem_Stuff& row) const {
  // Looks backwards: a kind belongs here if some StdArenaItem row names it as its item_id.
  return bool(FirstRow(&StdArenaItem::item_id, row.id));
}
bool WarehouseAreanItemUILogic::Lists(const Item& item, const StdItem_Stuff&) const { return item.Count > 0; }
WarehouseAreanItemUILogic::Order WarehouseAreanItemUILogic::OrderOf(const Item& item, const StdItem_Stuff&) const {
  // Negated, so higher quality sorts first. The row exists, because ReloadDatas takes in no item
  // without one.
  return {-GetMetaData<StdArenaItem>(int(item.ItemID))->item_quality, int(item.ItemID)};
}

void WarehouseAreanItemUILogic::OnARENA_ITEM_UPDATE() {
  // The dialog may still show an entry that the reload replaces.
  CloseDialogs();
  ReloadDatas();
}

void StorageAreanItemSellConfirmDialog::Sell(std::uint32_t count) {
  // ItemID is the battle item's own id, set in ReloadDatas, and not that of the material it looks
  // like.
  OnSendToServerARENA_ITEM_SELL(mItemInfo->ItemID, count);
}
