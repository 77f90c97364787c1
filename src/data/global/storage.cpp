// Finds and counts what lies in the storage.
#include "data/global/storage.h"

#include "messages/PROTO_ITEM.h"

// Keeps the storage as one flat list that each lookup scans from the front. ItemID names a single
// entry, StdItemId its kind. Adding looks for the ItemID first, so it stays unique, and appends,
// which keeps the order of arrival.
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
  // Entries of 3 and 4 make 7, enough for 5. A need of 0 still fails when none is held.
  return count > 0 && count >= need;
}
