// Finds and counts what lies in the storage.
#include "data/global/items/storage.h"

#include "data/tables/meta_data.h"
#include "messages/PROTO_ITEM.h"
#include "tables/StdItem_Stuff.h"

void Storage::AddStorageItem(const Ref<Item>& item) {
  if (!GetStuffCountByStdUID(item->ItemID)) mStorageItemsList.push_back(item);
}
void Storage::RemoveStorageItem(std::uint32_t id) {
  std::erase_if(mStorageItemsList, [id](const Ref<Item>& item) { return item->ItemID == id; });
}
Ref<Storage::Item> Storage::GetStuffCountByStdUID(std::uint32_t id) const {
  for (const Ref<Item>& item : mStorageItemsList)
    if (item->ItemID == id) return item;
  return nullptr;
}
std::uint32_t Storage::GetStuffCountByStdID(std::uint32_t kind) const {
  std::uint32_t count = 0;
  for (const Ref<Item>& item : mStorageItemsList)
    if (item->StdItemId == kind) count += item->Count;
  return count;
}
Ref<Storage::Item> Storage::GetStuffCountByStdStdID(std::uint32_t kind) const {
  for (const Ref<Item>& item : mStorageItemsList)
    if (item->StdItemId == kind) return item;
  return nullptr;
}
bool Storage::IsItemCountEnough(std::uint32_t kind, std::uint32_t need) const {
  const std::uint32_t count = GetStuffCountByStdID(kind);
  return count > 0 && count >= need;
}

std::uint32_t Storage::GetStuffServerIDByStdID(std::uint32_t kind, std::uint32_t need) const {
  for (const Ref<Item>& item : mStorageItemsList)
    if (item->StdItemId == kind && item->Count >= need) return item->ItemID;
  return 0;
}
List<std::uint32_t> Storage::GetStuffServerIDByStdID(std::uint32_t kind) const {
  List<std::uint32_t> ids;
  for (const Ref<Item>& item : mStorageItemsList)
    if (item->StdItemId == kind) ids.push_back(item->ItemID);
  return ids;
}
List<Ref<Storage::Item>> Storage::GetStorageItemListByType(int type) const {
  List<Ref<Item>> found;
  for (const Ref<Item>& item : mStorageItemsList) {
    const auto row = GetMetaData<StdItem_Stuff>(item->StdItemId);
    if (row && row->item_type == type) found.push_back(item);
  }
  return found;
}

// What changed last stands last. An item that was gained and used up again leaves the list.
void Storage::AddQuickUseItemList(int id, int kind, int change) {
  const auto row = GetMetaData<StdItem_Stuff>(kind);
  if (!row || row->IfQuickUse <= 0) return;
  const auto listed =
      std::find_if(mQuickUseItemList.begin(), mQuickUseItemList.end(), [id](auto& item) { return item.Id == id; });
  QuickUseItemData item{id, kind, change};
  if (listed != mQuickUseItemList.end()) item.Count += listed->Count, mQuickUseItemList.erase(listed);
  if (item.Count > 0) mQuickUseItemList.push_back(item);
}
