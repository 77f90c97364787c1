// What the places of a list pay.
#pragma once
#include "rankings/RankRewardShowUILogic.h"
#include "rankings/rank_lists.h"

struct RankPrizes {
  std::string title;
  List<RankRewardStruct> bands;   // empty: they pay nothing
};
RankPrizes PrizesOf(const RankList& list);
