// What the board of voyages says: names of players, lines of its log, and what a reward holds.
#pragma once
#include "data/global/items/cost.h"
#include "engine/lang.h"

namespace PROTO_SOCIAL_RICH_MAN {
struct TAreanRewarInfo;
struct TlogData;
}

std::string GatPlayerName(const std::string& role);   // "You"; who isn't known yet is asked for
// A line by its kind; `pattern`: another one, if the kind has none of its own for this case.
std::string FormReport(const PROTO_SOCIAL_RICH_MAN::TlogData& info, const std::string& pattern = "");

List<CostItem> GetRewardItem(int reward, int times = 1);   // StdRichManReward
List<CostItem> GetRewardItems(const List<Ref<PROTO_SOCIAL_RICH_MAN::TAreanRewarInfo>>& extra,
                              const List<Ref<PROTO_SOCIAL_RICH_MAN::TAreanRewarInfo>>& defence);   // each item once
