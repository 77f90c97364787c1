// Finds and counts what lies in the storage.
#include "data/global/items/storage.h"

#include <limits>

#include "core/lookups/feature_switches.h"
#include "data/global/items/ammunition.h"
#include "data/global/player/player.h"
#include "data/global/player/server_settings.h"
#include "data/global/records.h"
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/weapons.h"
#include "data/tables/meta_data.h"
#include "data/tables/switch_ids.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_ROLE.h"
#include "tables/StdGlobalVariables.h"
#include "tables/StdItem_Stuff.h"
using Item = PROTO_ITEM::TCltItemInfo;

// Keeps the held items in two places at once: a list in order of arrival and a dictionary by entry
// id, which share the same records. Adding, removing and clearing must therefore touch both.
// Questions about a single entry go through the dictionary, while questions about a kind or type
// walk the list and, for types, look up each item's table row. Beside them stands a separate list
// of items for quick use, whose last element is the one on offer. The red point checks at the end
// read the stored items and two flags kept elsewhere.
static Row<StdItem_Stuff> RowOf(const Ref<Item>& item) { return GetMetaData<StdItem_Stuff>(item->StdItemId); }

// Dialogs hold the record that was there before.
void Storage::AddStorageItem(const Ref<Item>& item) {
  Ref<Item>& known = mById[item->ItemID];
  // Overwrites the contents and leaves the record itself in place, so the list needs no change and
  // keeps its order.
  if (known) return void(*known = *item);
  known = item;
  mStorageItemsList.push_back(item);
}
void Storage::RemoveStorageItem(std::uint32_t id) {
  if (mById.Remove(id)) RemoveBy(mStorageItemsList, &Item::ItemID, id);
}

Ref<Item> Storage::GetStorageItemByIndex(int index) const {
  return index >= 0 && index < GetStorageItemCount() ? mStorageItemsList[index] : nullptr;
}
Ref<Item> Storage::GetStuffCountByStdUID(std::uint32_t id) const { return ValueAt(mById, id); }
std::uint32_t Storage::GetStuffCountByUID(std::uint32_t id) const {
  const Ref<Item> item = GetStuffCountByStdUID(id);
  return item ? item->Count : 0;
}
std::uint32_t Storage::GetStuffCountByStdID(std::uint32_t kind) const {
  // The sum runs in 64 bits and is cut only at the end: two entries of 1,500,000,000 give
  // 2,147,483,647, which still fits an int.
  constexpr std::uint64_t kMost = std::numeric_limits<int>::max();   // prices are whole numbers below it
  std::uint64_t count = 0;
  for (const Ref<Item>& item : mStorageItemsList)
    if (item->StdItemId == kind) count += item->Count;
  return std::uint32_t(std::min(count, kMost));
}
// Entries that were used up may stay.
Ref<Item> Storage::GetStuffCountByStdStdID(std::uint32_t kind) const {
  // A need of 1 passes over entries with a count of 0. When none is left the id is 0, so this
  // relies on no entry having that id.
  return GetStuffCountByStdUID(GetStuffServerIDByStdID(kind, 1));
}
bool Storage::IsItemCountEnough(std::uint32_t kind, std::uint32_t need) const {
  const std::uint32_t count = GetStuffCountByStdID(kind);
  // With nothing held the answer is no even for a need of 0.
  return count > 0 && count >= need;
}

// One entry has to cover the whole need: two entries of 3 don't answer a need of 5, though
// IsItemCountEnough adds them up and says yes.
std::uint32_t Storage::GetStuffServerIDByStdID(std::uint32_t kind, std::uint32_t need) const {
  for (const Ref<Item>& item : mStorageItemsList)
    if (item->StdItemId == kind && item->Count >= need) return item->ItemID;
  return 0;
}
List<std::uint32_t> Storage::GetStuffServerIDByStdID(std::uint32_t kind) const {
  List<std::uint32_t> ids;
  // Used up entries are listed too, unlike in the overload that takes a need.
  for (const Ref<Item>& item : AllBy(mStorageItemsList, &Item::StdItemId, kind)) ids.push_back(item->ItemID);
  return ids;
}

List<Ref<Item>> Storage::GetStorageItemListByType(int type) const {
  return Where(mStorageItemsList, [=](const Ref<Item>& item) {
    const auto row = RowOf(item);
    // An item without a table row belongs to no type.
    return row && row->item_type == type;
  });
}
static List<Ref<Item>> OfShopType(const Storage& storage, int type) {
  return Where(storage.mStorageItemsList, [=](const Ref<Item>& item) {
    const auto row = RowOf(item);
    return row && row->globalshoptype == type;
  });
}
std::uint32_t Storage::GetStorageItemByType(int type) const {
  std::uint32_t count = 0;
  for (const Ref<Item>& item : OfShopType(*this, type)) count += item->Count;
  return count;
}
Ref<Item> Storage::GetStorageItemInfoByType(int type) const {
  for (const Ref<Item>& item : OfShopType(*this, type))
    if (item->Count > 0) return item;
  return nullptr;
}

int Storage::GetWeaponCount(int kind) const {
  const auto& weapons = Datas<Weapons>().mWeaponList;
  return int(std::count_if(weapons.begin(), weapons.end(), [=](auto& own) { return int(own->StdWeaponID()) == kind; }));
}

static std::string Plain(const std::string& text) {
  std::string plain = Replace(text, " ", "");
  // The cast matters because tolower is undefined for negative values, which a plain char can hold
  // in names beyond ASCII.
  for (char& letter : plain) letter = char(std::tolower(static_cast<unsigned char>(letter)));
  return plain;
}
bool Storage::IsSearched(const std::string& name) const {
  return Plain(name).find(Plain(StrogeSearchString)) != std::string::npos;
}

// What changed last stands last. An item that was gained and used up again leaves the list.
void Storage::AddQuickUseItemList(int id, int kind, int change) {
  const auto row = GetMetaData<StdItem_Stuff>(kind);
  if (!row || row->IfQuickUse <= 0) return;
  const auto listed =
      std::find_if(mQuickUseItemList.begin(), mQuickUseItemList.end(), [id](auto& item) { return item.Id == id; });
  QuickUseItemData item{id, kind, change};
  if (listed != mQuickUseItemList.end()) {
    // Read the old count before erasing, since the erase makes the iterator invalid. With 3
    // listed, a change of 2 puts 5 at the end, and a change of -3 leaves 0, so the item isn't put
    // back.
    item.Count += listed->Count;
    mQuickUseItemList.erase(listed);
  }
  if (item.Count > 0) mQuickUseItemList.push_back(item);
}
Ref<Item> Storage::HeldFor(const QuickUseItemData& offer) const {
  const Ref<Item> item = GetStuffCountByStdUID(offer.Id);
  // The id alone isn't enough: an entry of another kind under the same id doesn't count as the
  // offered item.
  return item && int(item->StdItemId) == offer.StdId ? item : nullptr;
}
const QuickUseItemData* Storage::GetLastQuickUseItemData() const {
  // Points into the list, so it must not be kept across AddQuickUseItemList or
  // RemoveLastQuickUseItemData.
  return mQuickUseItemList.empty() ? nullptr : &mQuickUseItemList.back();
}
void Storage::RemoveLastQuickUseItemData() {
  if (!mQuickUseItemList.empty()) mQuickUseItemList.pop_back();
}

bool GlobalDatas::HadBetterUse(const StdItem_Stuff& item) {
  constexpr int kDrop = 23, kActivityDraw = 25;   // item_type
  const auto untilLevel = GetMetaData<StdGlobalVariables>(Variable::ShipGroupsLevel);
  const auto& player = Datas<Player>().PlayerInfo;
  // Without the limit's row or the player's data he counts as a beginner. Reaching the limit
  // exactly ends it.
  const bool isBeginner = !untilLevel || !player || int(player->Level) < untilLevel->type_int;
  return isBeginner && (item.item_type == kDrop || item.item_type == kActivityDraw);
}
bool GlobalDatas::HasStorageItemNews() {
  return AnyOf(Datas<Storage>().mStorageItemsList, [](const Ref<Item>& item) {
    const auto row = RowOf(item);
    return row && HadBetterUse(*row);
  });
}

bool HasStorageNews() {   // of the tabs that there are
  const auto isOn = [](int part) { return GameUtil::IsFunctionActive(part); };
  return HasStorageItemNews() ||
         (Datas<LobbyFlags>().StorageViceEquipRedPoint && isOn(FunctionSwitch::ExtraPartStorage)) ||
         (Datas<Ammunition>().StorageCannonBallRedPoint && isOn(FunctionSwitch::SpecialAmmunition));
}
