// Lists entries of the storage by their order in the rules.
#include "ships/storage/stored_items.h"

#include "core/lookups/items.h"
#include "core/lookups/ship_names.h"
#include "core/text/durations.h"
#include "data/global/items/item_locks.h"
#include "data/global/items/storage.h"
#include "data/global/records.h"
#include "messages/PROTO_ITEM.h"
#include "tables/StdItem_Stuff.h"

// Turns the storage's entries into a sorted list of cells and keeps it current. ReloadDatas
// filters AllItems through Holds, Lists and the search, sorts what is left into mItems and fills
// the grid. The cells read mItems by row, so that list must be complete before the grid is filled.
// Storage changes reload it, a timer redraws entries that last for a time, and a touched cell
// hands its entry to the tab's OnClickItemInfo.
bool IsStuff(const StdItem_Stuff& row) {
  static const List<int> kMaterials{0, 15, 21, 24, 27};
  return kMaterials.Contains(row.item_type);
}

StorageItemItem::StorageItemItem()
    : ItemCell({"ItemIcon|StuffIcon", "ItemName|StuffName", "ItemCount|StuffCounter", "StageStar?", "LimitTime?",
                "LimitTimeValue?"}) {}

void StorageItemItem::UpdateItem(const Ref<PROTO_ITEM::TCltItemInfo>& item) {
  mItemInfo = item;
  // mItemInfo is set before this exit, since UpdateDueTime and OnClickItem read it later. Item()
  // is dereferenced only once ShowItem has succeeded.
  if (!ShowItem(item->StdItemId, ToText(item->Count))) return;
  const StdItem_Stuff& row = *Item();
  mQuality->spriteName = GameUtil::GoodsFrame(row.item_quality);
  mSuitShip.Set(&Sprite::spriteName, GameUtil::GetUIShipType(row.warship_type, 0));
  mSuitShip.SetActive(row.warship_type > 0);
  mExpSprite.SetActive(GameUtil::ItemIsExpMember(row));
  if (GameUtil::ItemIsExpMember(row)) mStar.SetActive(false);
  // WhyLocked is asked only about items of the condition type; an empty reason means that nothing
  // keeps the item closed.
  mLockSprite.SetActive(row.item_type == EItemType_Condition && !WhyLocked(row, *item).empty());
  mRedPoint.SetActive(HadBetterUse(row));
  mCanOpenLabel.SetActive(NeedsKey(row));
  mCanOpenCount.SetActive(NeedsKey(row));
  mCanOpenCount.Set(&Label::text, ToText(CountByKeys(row, *item)));
  mSpecialTips.Set(&Label::text, item->DueTime ? "" : ToText(row.tips_special));
  UpdateDueTime();
}

// A DueTime of 0 means no limit and hides the whole node. The time left is cut to whole seconds,
// so 0.6 left becomes 0 and already reads as expired.
void StorageItemItem::UpdateDueTime() {
  mTimeObj.SetActive(mItemInfo->DueTime != 0);
  const int left = int(GameUtil::RealtimeDelayTimer(float(mItemInfo->DueTime)));
  mTimeLabel->text = left > 0 ? Localise("ID_Email_RetentionTime", GameUtil::FormatTimerString(left))
                              : Localise("ID_Task_StatusExpire");
}
void StorageItemItem::OnClickItem() { Owner<StoredItemsTab>().OnClickItemInfo(mItemInfo); }

StoredItemsTab::StoredItemsTab(const char* grid, const char* cell, const List<Filter>& filters)
    : StorageTab(filters), mGrid(this, grid, &StoredItemsTab::ShowItem, cell) {}

void StoredItemsTab::LoadResource() {
  // Loading again must not start a second timer.
  if (IsInitUI()) return;
  StorageTab::LoadResource();
  RegisteAndStartTimer(1, {this, &StoredItemsTab::CountDown}, true);
}
void StoredItemsTab::OnOpen(const Any& param) {
  CloseDialogs();
  StorageTab::OnOpen(param);
}
const List<Ref<StoredItemsTab::Item>>& StoredItemsTab::AllItems() const { return Datas<Storage>().mStorageItemsList; }
// Lower quality comes first, then the lower kind.
StoredItemsTab::Order StoredItemsTab::OrderOf(const Item&, const StdItem_Stuff& row) const {
  return {row.item_quality, row.id};
}

void StoredItemsTab::ReloadDatas() {
  List<std::tuple<Order, std::uint32_t, Ref<Item>>> found;
  for (const Ref<Item>& item : AllItems()) {
    // An entry whose kind has no row is left out; the row is tested before anything dereferences
    // it.
    const auto row = GetMetaData<StdItem_Stuff>(int(item->StdItemId));
    if (row && Holds(*row) && Lists(*item, *row) && Datas<Storage>().IsSearched(row->item_name))
      found.push_back({OrderOf(*item, *row), item->ItemID, item});
  }
  // Equal orders are settled by ItemID, so entries of one kind keep their places from reload to
  // reload: with order (3, 40), item 7 stands before item 9.
  std::sort(found.begin(), found.end(), [](auto& a, auto& b) {
    return std::tie(std::get<0>(a), std::get<1>(a)) < std::tie(std::get<0>(b), std::get<1>(b));
  });
  mItems.clear();
  for (auto& [order, itemId, item] : found) mItems.push_back(item);
  mGrid.Fill(mItems.size());
  ShowSearchTips(mItems.empty());
}

void StoredItemsTab::OnChange(const StorageUpdataDate& change) {
  if (change.IsWeapon) return;
  const auto row = FindMetaData<StdItem_Stuff>(int(change.StdItemId));
  // A kind without a row counts as this tab's own and closes the dialogs too.
  if (!row || Holds(*row)) CloseDialogs();   // what is in another tab doesn't disturb him
  ReloadDatas();
}

// Redraws the cells without filtering or sorting again, so an entry that runs out stays listed
// until the next ReloadDatas.
void StoredItemsTab::CountDown() {
  if (IsVisible() && AnyOf(mItems, [](auto& item) { return item->DueTime || item->UseTime; }))
    mGrid.Fill(mItems.size());
}
