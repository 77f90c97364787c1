// Merges what was received.
#include "ui/common/rewards/reward_list.h"

#include "core/lookups/items.h"
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/weapons.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_WEAPON.h"
#include "tables/StdItem_Stuff.h"

// The pointer leads into the list, so it must be used before the next push_back, which may move
// the elements. Null if the item isn't there yet.
static ItemToastData* SameItem(List<ItemToastData>& rewards, int itemId) {
  for (ItemToastData& reward : rewards)
    if (reward.itemId == itemId) return &reward;
  return nullptr;
}

// It came with the ship that carries it.
static bool IsMounted(const ItemToastData& reward) {
  const auto weapon = Datas<Weapons>().GetWeapon(int(reward.InsId));
  return weapon && weapon->Weapon->EquipedWarshipStdID != 0;
}

void RewardList::Add(const List<ToastData>& toasts, bool heaps) {
  for (const ToastData& toast : toasts) {
    const Ref<ItemToastData>& reward = toast.mItemToastData;
    const auto item = reward ? GetMetaData<StdItem_Stuff>(reward->itemId) : Row<StdItem_Stuff>();
    // Toasts without item data and items that the table doesn't know are passed over too.
    if (!item || (item->item_type == EItemType_Weapon && IsMounted(*reward))) continue;
    const bool isSingle = item->item_type == EItemType_Warship || item->item_type == EItemType_Weapon;
    // Only main is searched: 3 and then 2 of an item there become one cell of 5. A ship is never
    // looked up, so two equal ones give two cells.
    if (ItemToastData* same = heaps && !isSingle ? SameItem(main, item->id) : nullptr)
      same->mNumber += reward->mNumber;
    else
      (reward->itemType == ItemToastData::ItemType_Must ? added : main).push_back(*reward);
  }
}
