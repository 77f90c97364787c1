// The storage's tab of what expires.
#include "ships/storage/LimitTimeSubUILogic.h"

#include "data/global/items/storage.h"
#include "data/global/records.h"
#include "messages/PROTO_ITEM.h"
#include "ships/storage/StorageUILogic.h"
#include "tables/StdItem_Stuff.h"
using PROTO_ITEM::TCltItemInfo;

// Gathers what has a DueTime other than 0, and uses the same test on the whole storage for the tab
// itself. A click hands the item to one of two dialogs, depending on its kind.
static bool HasExpiringItems() {
  return AnyOf(Datas<Storage>().mStorageItemsList, [](auto& item) { return item->DueTime != 0; });
}
const TemplateOf<LimitTimeSubUILogic> kTemplate{"StorageFrameSub/LimitTimeSubFrame"};
const TabOf<StorageUILogic> kTab{LimitTime, "btnLimitTimeItem", "ID_LimitTime", typeid(LimitTimeSubUILogic), nullptr,
                                 nullptr,   HasExpiringItems};

bool LimitTimeSubUILogic::Lists(const Item& item, const StdItem_Stuff&) const { return item.DueTime != 0; }

void LimitTimeSubUILogic::OnClickItemInfo(const Ref<Item>& item) {
  const auto row = GetMetaData<StdItem_Stuff>(int(item->StdItemId));
  // An item without a row goes to the general item dialog, like those that aren't stuff.
  if (row && IsStuff(*row))
    mStuffSellComfirmDialog->UpdateItemInfo(item);
  else
    mItemInfoDialog->UpdateItemInfo(item);
}
void LimitTimeSubUILogic::CloseDialogs() {
  // The kind of item decided which one was opened, so both are closed.
  mStuffSellComfirmDialog->Close();
  mItemInfoDialog->Close();
}
