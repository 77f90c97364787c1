// The storage's tab of materials.
#include "ships/storage/StorgaeStuffUILogic.h"

#include "core/lookups/feature_switches.h"
#include "data/global/items/recipes.h"
#include "data/tables/switch_ids.h"
#include "messages/PROTO_ITEM.h"
#include "ships/storage/StorageUILogic.h"
#include "tables/StdItem_Stuff.h"

// Narrows the shared items tab to materials and two kinds of vouchers, with filters by
// material_class. Holds judges a kind by its table row, Lists judges the single item against the
// filter, and OrderOf supplies the sort key.
const TemplateOf<StorgaeStuffUILogic> kTemplate{"StorageFrameSub/StuffSub"};
const TabOf<StorageUILogic> kTab{StuffSub, "StuffButton", "ID_Stuff", typeid(StorgaeStuffUILogic),
                                 GetHasCanComposeItem};

// By material_class
StorgaeStuffUILogic::StorgaeStuffUILogic()
    : StoredItemsTab("StuffGrid", "StuffItem",
                     {{"Filter_All_Button", 0},
                      {"Filter_JainTi_Button", 1},
                      {"Filter_Weapon_Button", 2},
                      {"Filter_Other_Button", 3},
                      {"Filter_ViceEquip_Button", 4},
                      {"Filter_SpecialDevice_Button", 6}}) {}

void StorgaeStuffUILogic::LoadResource() {
  StoredItemsTab::LoadResource();
  // The filter for class 4 is in the constructor's list regardless; its button is shown or hidden
  // here, by a switch that is read as the resource loads.
  mFilter_ViceEquip_Button.SetActive(GameUtil::IsFunctionActive(FunctionSwitch::ExtraPartFilter));
}

bool StorgaeStuffUILogic::Holds(const StdItem_Stuff& row) const {
  const bool isVoucher = row.item_type == 53 || row.item_type == 75;   // for munitions, for the crew's experience
  return IsStuff(row) || isVoucher;
}
bool StorgaeStuffUILogic::Lists(const Item& item, const StdItem_Stuff& row) const {
  // An item with a DueTime is left out whatever the filter says.
  return item.DueTime == 0 && IsFiltered(row.material_class);
}
StorgaeStuffUILogic::Order StorgaeStuffUILogic::OrderOf(const Item&, const StdItem_Stuff& row) const {
  // showsort counts first and the id settles ties, so kinds with equal showsort keep a fixed
  // order.
  return {row.showsort, row.id};
}
