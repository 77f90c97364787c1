// What the rules say of the trading market. A row of StdBourseItem goes by ten times its item's id: plus 1 for things
// that are one of a kind (weapons, parts, pets), plus 0 for items that stack.
#pragma once
#include "data/global/store.h"

struct StdBourseShow;

inline namespace GlobalDatas {
bool CanBourseOpen();
int GetBourseDayLimitSellCount();   // goods that the player may offer in a day
Row<StdBourseShow> GetStdBourseShowByType(std::uint32_t type);
List<int> GetBourseItemIdsByType2(std::uint32_t type2);
std::string GetBourseItemChildSortSmallIconName(std::uint32_t classifyType, int childType);   // only weapons have one
List<int> GetBourseCanNotShowItemIds(std::uint32_t classifyType, int childType);
}
