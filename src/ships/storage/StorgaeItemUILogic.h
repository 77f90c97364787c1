// The storage's tab of items: what can be used, opened or sold, unless it expires.
#pragma once
#include "ships/storage/StoredItemDialog.h"
#include "ships/storage/stored_items.h"

class StorgaeItemUILogic : public StoredItemsTab {
 public:
  StorgaeItemUILogic();
  void OnClickItemInfo(const Ref<Item>& item) override { mItemInfoDialog->UpdateItemInfo(item); }
  void CloseDialogs() override { mItemInfoDialog->Close(); }

 private:
  bool Holds(const StdItem_Stuff& row) const override;
  bool Lists(const Item& item, const StdItem_Stuff& row) const override;
  Part<StorageItemDialog> mItemInfoDialog{this, "ItemDialog"};
};
