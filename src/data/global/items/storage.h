// The items that the player holds, in the order in which they came. The same kind may lie in several entries.
#pragma once
#include "data/global/store.h"

namespace PROTO_ITEM {
struct TCltItemInfo;
}
struct StdItem_Stuff;

inline namespace GlobalDatas {
// A usable item that came lately: the lobby offers to use it.
struct QuickUseItemData {
  int Id, StdId, Count;   // Count: gained since it was listed
};

struct Storage : Facet {
  using Item = PROTO_ITEM::TCltItemInfo;

  List<Ref<Item>> mStorageItemsList;
  List<QuickUseItemData> mQuickUseItemList;   // the one to offer is the last
  std::string StrogeSearchString;             // emptied when the storage is left

  void AddStorageItem(const Ref<Item>& item);   // one that is there already takes over what this one says
  void RemoveStorageItem(std::uint32_t itemID);
  void ClearStorageItems() {
    mStorageItemsList.clear();
    mById.Clear();
  }

  int GetStorageItemCount() const { return int(mStorageItemsList.size()); }
  Ref<Item> GetStorageItemByIndex(int index) const;                  // none behind the last
  Ref<Item> GetStuffCountByStdUID(std::uint32_t itemID) const;       // the entry with that id
  std::uint32_t GetStuffCountByUID(std::uint32_t uId) const;         // how many lie in it
  std::uint32_t GetStuffCountByStdID(std::uint32_t stuffID) const;   // how many of a kind
  Ref<Item> GetStuffCountByStdStdID(std::uint32_t stdID) const;      // the first entry of a kind that holds some
  bool IsItemCountEnough(std::uint32_t stuffID, std::uint32_t needCount) const;
  // Of the first entry that holds as many; 0: none does.
  std::uint32_t GetStuffServerIDByStdID(std::uint32_t stuffID, std::uint32_t neetCount) const;
  List<std::uint32_t> GetStuffServerIDByStdID(std::uint32_t stuffID) const;   // of all entries

  List<Ref<Item>> GetStorageItemListByType(int type) const;   // item_type of StdItem_Stuff
  std::uint32_t GetStorageItemByType(int type) const;         // how many of its globalshoptype
  Ref<Item> GetStorageItemInfoByType(int type) const;         // the first of them that holds some

  int GetWeaponCount(int weaponID) const;   // weapons of a kind

  bool IsSearched(const std::string& name) const;   // it fits StrogeSearchString; capitals and blanks don't count

  void AddQuickUseItemList(int id, int stdId, int count);    // only what the rules call quick to use
  Ref<Item> HeldFor(const QuickUseItemData& offer) const;    // none: he has used it
  const QuickUseItemData* GetLastQuickUseItemData() const;   // the one to offer; none: there is nothing
  void RemoveLastQuickUseItemData();

 private:
  Dict<std::uint32_t, Ref<Item>> mById;
};

bool HadBetterUse(const StdItem_Stuff& item);   // a beginner: its cell bears a red point
bool HasStorageItemNews();                      // he holds such an item
}

// For the lobby's button, and whoever else asks
bool HasStorageNews();
