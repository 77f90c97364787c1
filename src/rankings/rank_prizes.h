// What the places of a list pay.
#pragma once
#include "rankings/RankRewardShowUILogic.h"
#include "rankings/rank_lists.h"

RankPrizes PrizesOf(const RankList& list);
