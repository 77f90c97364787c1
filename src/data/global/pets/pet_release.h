// What comes back when pets are let go: a part of what they ate, and tokens of their kinds.
#pragma once
#include "data/global/items/cost.h"

inline namespace GlobalDatas {
List<CostItem> GetDecomposeAllItem(const List<std::uint32_t>& pets);   // pokemon_uid; each item once
}
