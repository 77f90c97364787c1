// The items that the player holds, in the order in which they came. The same kind may lie in several entries.
#pragma once
#include "data/global/store.h"

namespace PROTO_ITEM {
struct TCltItemInfo;
}

inline namespace GlobalDatas {
struct Storage : Facet {
  using Item = PROTO_ITEM::TCltItemInfo;

  List<Ref<Item>> mStorageItemsList;
  std::string StrogeSearchString;                       // emptied when the storage is left

  void AddStorageItem(const Ref<Item>& item);           // one that is there already stays as it is
  void RemoveStorageItem(std::uint32_t ItemID);
  Ref<Item> GetStuffCountByStdUID(std::uint32_t ItemID) const;          // the entry with that id
  std::uint32_t GetStuffCountByStdID(std::uint32_t StuffID) const;      // how many of a kind
  Ref<Item> GetStuffCountByStdStdID(std::uint32_t StdID) const;         // the first entry of a kind
  bool IsItemCountEnough(std::uint32_t StuffID, std::uint32_t NeedCount) const;
};
}
