// Using an item: each kind has its own request, and its own reasons to refuse.
#include "core/doors/toasts.h"
#include "core/lookups/items.h"
#include "data/global/items/item_locks.h"
#include "handlers/items/items.h"
#include "messages/PROTO_ITEM.h"
#include "tables/StdItem_Stuff.h"

void NetDataReceiver_Depot::UseItem(const PROTO_ITEM::TCltItemInfo& held, int count) {
  const auto item = GetMetaData<StdItem_Stuff>(int(held.StdItemId));
  if (!item) return;
  if (const std::string why = WhyLocked(*item, held); !why.empty()) return ShowToast(why);
  if (item->item_type == EItemType_Condition) return OnSendToServerUseConditionItem(held);
  if (item->item_type == EItemType_Stamina) count = CountByFuel(*item, count);
  if (count <= 0) return ShowToast(Localise("ID_UseFualMaxValue"));
  OnSendToServerUseItem(held, std::uint32_t(count));
}
