// The storage's tab of all that expires, whatever its kind. It is there only while something does.
#pragma once
#include "ships/storage/StoredItemDialog.h"
#include "ships/storage/stored_items.h"

class LimitTimeSubUILogic : public StoredItemsTab {
 public:
  LimitTimeSubUILogic() : StoredItemsTab("grdItems", "prefabLimitTime") {}
  void OnClickItemInfo(const Ref<Item>& item) override;
  void CloseDialogs() override;

 private:
  bool Lists(const Item& item, const StdItem_Stuff& row) const override;
  Part<StorageStuffSellConfirmDialog> mStuffSellComfirmDialog{this, "StuffSellComfirmDialog"};
  Part<StorageItemDialog> mItemInfoDialog{this, "ItemDialog"};
};
