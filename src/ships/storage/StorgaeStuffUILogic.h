// The storage's tab of materials, sold by the pile.
#pragma once
#include "ships/storage/StoredItemDialog.h"
#include "ships/storage/stored_items.h"

// A tab of stored items that hands a clicked one to its own sell dialog and closes that dialog on
// request, while private overrides settle what it lists and in which order.
class StorgaeStuffUILogic : public StoredItemsTab {
 public:
  StorgaeStuffUILogic();
  void LoadResource() override;
  void OnClickItemInfo(const Ref<Item>& item) override { mStuffSellComfirmDialog->UpdateItemInfo(item); }
  void CloseDialogs() override { mStuffSellComfirmDialog->Close(); }

 private:
  bool Holds(const StdItem_Stuff& row) const override;
  bool Lists(const Item& item, const StdItem_Stuff& row) const override;
  Order OrderOf(const Item& item, const StdItem_Stuff& row) const override;
  // Also named in the constructor's filters; LoadResource needs the node itself to hide it.
  Node mFilter_ViceEquip_Button{this, "Filter_ViceEquip_Button"};
  Part<StorageStuffSellConfirmDialog> mStuffSellComfirmDialog{this, "StuffSellComfirmDialog"};
};
