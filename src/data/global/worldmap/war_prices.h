// What supplies and goods of the war cost. Money stands there as its item.
#pragma once
#include "data/global/items/cost.h"

struct StdSLGWarItem;
struct StdSLGWarShop;

CostItem PriceOf(const StdSLGWarItem& supply);
CostItem PriceOf(const StdSLGWarShop& goods);   // the first that they take
