// What the player may put on sale, as the browser's search narrows it.
#pragma once
#include "data/global/market/goods_views.h"
#include "data/global/market/market_queries.h"

inline namespace GlobalDatas {
List<BourseOpenWinData> GoodsToSell(const GoodsSearch& search);
}
