// The storage's tab of battle items, which a ship takes along and uses up.
#pragma once
#include "core/type_events.h"
#include "messages/PROTO_ARENA_ITEM.h"
#include "ships/storage/StoredItemDialog.h"
#include "ships/storage/stored_items.h"

class StorageAreanItemSellConfirmDialog : public StorageStuffSellConfirmDialog {
  void Sell(std::uint32_t count) override;
};

class WarehouseAreanItemUILogic : public StoredItemsTab {
 public:
  WarehouseAreanItemUILogic() : StoredItemsTab("StuffGrid", "StuffItem") {}
  void ReloadDatas() override;
  void OnClickItemInfo(const Ref<Item>& item) override { mAreanItemSellComfirmDialog->UpdateItemInfo(item); }
  void CloseDialogs() override { mAreanItemSellComfirmDialog->Close(); }

 private:
  const List<Ref<Item>>& AllItems() const override { return mItems; }
  bool Holds(const StdItem_Stuff& row) const override;
  bool Lists(const Item& item, const StdItem_Stuff&) const override;
  Order OrderOf(const Item& item, const StdItem_Stuff& row) const override;
  void OnARENA_ITEM_UPDATE();

  List<Ref<Item>> mItems;   // as entries of the storage would be: ItemID is that of the battle item
  Part<StorageAreanItemSellConfirmDialog> mAreanItemSellComfirmDialog{this, "StuffSellComfirmDialog"};
  WhileShown mArenaChanges{this, &WarehouseAreanItemUILogic::OnARENA_ITEM_UPDATE,
                           TypeEvent<PROTO_ARENA_ITEM::TSM_ARENA_ITEM_UPDATE>()};
};
