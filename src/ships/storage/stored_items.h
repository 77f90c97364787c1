// What the tabs of items, materials and things that expire share: entries of the storage in a list, and a dialog for
// the one that is touched.
#pragma once
#include "handlers/items/items.h"
#include "ships/storage/StorageTab.h"
#include "ui/cells/ItemCell.h"

// One entry: how many there are, what keeps it closed, and how long it lasts.
class StorageItemItem : public ItemCell {
 public:
  StorageItemItem();
  void Init() override {}   // a touch leads to its dialog
  void UpdateItem(const Ref<PROTO_ITEM::TCltItemInfo>& item);

 private:
  void UpdateDueTime();
  void OnClickItem();

  Child<Sprite> mQuality{this, "ItemStage|StuffStage"}, mSuitShip{this, "Shiptype?"};
  Node mExpSprite{this, "ExpSprite?"}, mLockSprite{this, "Lock?"}, mCanOpenLabel{this, "CanOpenLabel?"},
      mRedPoint{this, "RedPoint?"};
  Child<Label> mCanOpenCount{this, "CanOpenCount?"};
  Node mTimeObj{this, "TimeObj"};
  Child<Label> mTimeLabel{this, "TimeLabel"}, mSpecialTips{this, "SpecialTips?"};
  Click mSelf{this, ".", &StorageItemItem::OnClickItem};
  Ref<PROTO_ITEM::TCltItemInfo> mItemInfo;
};

class StoredItemsTab : public StorageTab {
 public:
  using Item = PROTO_ITEM::TCltItemInfo;
  void LoadResource() override;
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;
  virtual void OnClickItemInfo(const Ref<Item>& item) = 0;
  virtual void CloseDialogs() = 0;

 protected:
  StoredItemsTab(const char* grid, const char* cell, const List<Filter>& filters = {});
  virtual const List<Ref<Item>>& AllItems() const;                            // the storage's
  virtual bool Holds(const StdItem_Stuff&) const { return true; }             // such items; some may be filtered out
  virtual bool Lists(const Item& item, const StdItem_Stuff& row) const = 0;   // of those that it holds
  using Order = std::pair<int, int>;
  virtual Order OrderOf(const Item& item, const StdItem_Stuff& row) const;   // quality and kind, unless the tab says so

 private:
  void ShowItem(StorageItemItem& cell, int row) { cell.UpdateItem(mItems[row]); }
  void OnChange(const StorageUpdataDate& change);
  void CountDown();

  GUIGrid<StorageItemItem> mGrid;
  List<Ref<Item>> mItems;
  WhileShown mChanges{this, &StoredItemsTab::OnChange, OnReceiveStorageUpdate};
};

bool IsStuff(const StdItem_Stuff& row);   // a material
