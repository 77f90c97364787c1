// Reads the market's tables.
#include "data/global/market/bourse_rules.h"

#include "core/text/server_time.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/player/feature_unlocks.h"
#include "data/tables/feature_ids.h"
#include "data/tables/market.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ACTIVITY.h"
#include "tables/StdBourseItem.h"
#include "tables/StdBourseParam.h"
#include "tables/StdBourseShow.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdWeapon.h"

// Answers questions about the market from the activity list and the tables. It is open only if its
// activity exists, has the open status and is strictly between its start and stop times, and the
// player can see the feature. The functions on goods select rows of StdBourseItem and turn them
// into item ids or an icon.
bool GlobalDatas::CanBourseOpen() {
  constexpr int kMarket = 6601;
  const auto activity = Datas<Activities>().GetActivityByActivityTypeAndId(PROTO_ACTIVITY::ID_ActivityBourse, kMarket);
  return activity && activity->Status == PROTO_ACTIVITY::EActivityStatus_Open &&
         activity->StartTime < CurServerTime() && CurServerTime() < activity->StopTime &&
         FunctionPreviewHelper::GetIsFunctionVisible(FunctionPreviewHelper::Bourse);
}
int GlobalDatas::GetBourseDayLimitSellCount() {
  constexpr int kGoodsInADay = 5;
  const auto row = GetMetaData<StdBourseParam>(kGoodsInADay);
  // A missing row means a limit of 0, not an absence of limits.
  return row ? row->Param : 0;
}
Row<StdBourseShow> GlobalDatas::GetStdBourseShowByType(std::uint32_t type) {
  return FirstRow(&StdBourseShow::Type, type);
}

static List<int> ItemsOf(const List<Row<StdBourseItem>>& rows) {
  List<int> items;
  // Whole division drops the last digit, the mark of the kind: 12341 and 12340 both give 1234.
  // Duplicates are not removed, so an item with both rows is listed twice.
  for (const auto& row : rows) items.push_back(row->ID / 10);
  return items;
}
List<int> GlobalDatas::GetBourseItemIdsByType2(std::uint32_t type2) {
  // Takes rows whether or not they are to be shown; IsShow is not looked at here.
  return ItemsOf(RowsWhere(&StdBourseItem::Type2, type2));
}
List<int> GlobalDatas::GetBourseCanNotShowItemIds(std::uint32_t type, int childType) {
  return ItemsOf(RowsWhere<StdBourseItem>([=](const StdBourseItem& row) {
    // The child type narrows only goods that stack. For other kinds it is ignored, and all hidden
    // rows of the type come back.
    return row.IsShow == 0 && row.Type == int(type) && (type != GoodsKind::Stack || row.Type2 == childType);
  }));
}

static int WeaponTypeOf(int itemId) {   // -1: it is no weapon
  const auto item = GetMetaData<StdItem_Stuff>(itemId);
  // The item's first parameter serves as the weapon's id, so two tables are needed to get from an
  // item to its type. If either row is missing, the result is -1.
  const auto weapon = item ? GetMetaData<StdWeapon>(item->item_to_xxx_param1) : Row<StdWeapon>();
  return weapon ? weapon->Type : -1;
}
std::string GlobalDatas::GetBourseItemChildSortSmallIconName(std::uint32_t type, int childType) {
  if (type != GoodsKind::Weapon) return "";
  const auto row = FirstRow<StdBourseItem>([=](const StdBourseItem& row) {
    // The type is tested first, which spares other goods the two lookups in WeaponTypeOf. The
    // first weapon of the child type lends its icon to the whole group.
    return row.Type == GoodsKind::Weapon && WeaponTypeOf(row.ID / 10) == childType;
  });
  return row ? row->SmallIcon : "";
}
