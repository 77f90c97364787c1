// The storage's tab of items.
#include "ships/storage/StorgaeItemUILogic.h"

#include "data/global/items/storage.h"
#include "messages/PROTO_ITEM.h"
#include "ships/storage/StorageUILogic.h"
#include "tables/StdItem_Stuff.h"

// Decides which stored goods belong to the tab of items and which of them are listed. Holds goes
// by the item type and turns away the types named in its list; Lists then applies the chosen
// filter button to material_class_2.
const TemplateOf<StorgaeItemUILogic> kTemplate{"StorageFrameSub/ItemSub"};
const TabOf<StorageUILogic> kTab{ItemSub, "ItemButton", "ID_Item", typeid(StorgaeItemUILogic), HasStorageItemNews};

// By material_class_2
StorgaeItemUILogic::StorgaeItemUILogic()
    : StoredItemsTab("ItemGrid", "ItemItem",
                     {{"Filter_All_Button", 0},
                      {"Filter_BaoXiang_Button", 1},
                      {"Filter_HuoBi_Button", 2},
                      {"Filter_Tuzhi_Button", 3},
                      {"Filter_TuZhuang_Button", 4},
                      {"Filter_XianShi_Button", 5},
                      {"Filter_Other_Button", 6}}) {}

bool StorgaeItemUILogic::Holds(const StdItem_Stuff& row) const {
  // Static, so the list is built at the first call and not again for every row.
  static const List<int> kElsewhere{0, 15, 21, 24, 27, 41, 43, 75};
  return !kElsewhere.Contains(row.item_type);
}
bool StorgaeItemUILogic::Lists(const Item& item, const StdItem_Stuff& row) const {
  // Entries with a due time stay out whatever the filter says.
  return item.DueTime == 0 && IsFiltered(row.material_class_2);
}
