// Offers the newest gain.
#include "ui/common/purchases/QuickUseItemUILogic.h"

#include "core/lookups/items.h"
#include "data/global/items/storage.h"
#include "messages/PROTO_ITEM.h"
#include "tables/StdItem_Stuff.h"
using PROTO_ITEM::TCltItemInfo;

// Shows the last entry of the storage's list of offers as a card, and uses or dismisses it. The
// list belongs to Storage and is read anew at each step, so this screen keeps no copy. Dismissing
// removes the last entry and redraws, which brings up the one before.
QuickUseItemUILogic::QuickUseItemUILogic() = default;

static int CountOf(const QuickUseItemData& offer) {
  // Offered 5 with 3 left gives 3. Callers check first that HeldFor() finds the item, as its
  // result is read here unchecked.
  return std::min(offer.Count, int(Datas<Storage>().HeldFor(offer)->Count));
}

void QuickUseItemUILogic::ReloadDatas() {
  const List<QuickUseItemData>& offers = Datas<Storage>().mQuickUseItemList;
  const bool isOffered = !offers.empty() && Datas<Storage>().HeldFor(offers.back());
  mItemQuickUse.SetActive(isOffered);
  if (isOffered) mQuickUseItem->UpdateData(offers.back().StdId, ToText(CountOf(offers.back())));
}

void QuickUseItemUILogic::OnDismiss() {
  List<QuickUseItemData>& offers = Datas<Storage>().mQuickUseItemList;
  if (!offers.empty()) offers.pop_back();
  ReloadDatas();
}

void QuickUseItemUILogic::OnUse() {
  const List<QuickUseItemData>& offers = Datas<Storage>().mQuickUseItemList;
  const auto held = offers.empty() ? Ref<TCltItemInfo>() : Datas<Storage>().HeldFor(offers.back());
  const auto item = held ? GetMetaData<StdItem_Stuff>(held->StdItemId) : Row<StdItem_Stuff>();
  // Items of the type EItemType_Select are not used from this card.
  if (item && item->item_type != EItemType_Select) UseItem(*held, CountOf(offers.back()));
}
