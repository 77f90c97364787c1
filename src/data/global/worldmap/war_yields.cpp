/*
 * Turns a grid of the world map into what it pays: the grid's row names a reward row, and that
 * row's numbered columns hold the items and amounts. The items, the unpaid periods of a team and
 * the text for a page all start from this one lookup.
 */
#include "data/global/worldmap/war_yields.h"

#include "core/text/server_time.h"
#include "data/global/player/money.h"
#include "data/tables/queries.h"
#include "engine/lang/format.h"
#include "messages/PROTO_SOCIAL_SLG_WAR.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdSLGWarMap.h"
#include "tables/StdSLGWarMapReward.h"

static Row<StdSLGWarMapReward> RewardOf(int grid) {
  const auto place = FindMetaData<StdSLGWarMap>(grid);
  return place ? FindMetaData<StdSLGWarMapReward>(place->MapRewardID) : Row<StdSLGWarMapReward>();
}
List<WarYield> YieldsOf(int grid, std::int64_t periods) {
  List<WarYield> yields;
  const auto reward = RewardOf(grid);
  // Without a reward row the condition fails at once, and the list stays empty.
  for (int i = 1; reward && i <= 5; ++i) {
    const int item = NumberedColumn(reward, "FixedRewardTypeID", i);
    if (item < 1) break;
    yields.push_back(
        {std::uint32_t(GameUtil::GetCurrencyItemID(item)), periods * NumberedColumn(reward, "FixedRewardTypeNum", i)});
  }
  return yields;
}
std::int64_t PeriodsHeld(const PROTO_SOCIAL_SLG_WAR::TSLGWarTeam& team) {
  const auto reward = RewardOf(int(team.GridID));
  if (!team.RewardTime || !reward || reward->FixedRewardTimes < 1) return 0;
  // With a RewardTime of 1000, a FixedRewardTimes of 600 and a clock at 2500, 1500 / 600 gives 2.
  // A RewardTime ahead of the clock counts as 0.
  return std::max<std::int64_t>(CurServerTime() - std::int64_t(team.RewardTime), 0) / reward->FixedRewardTimes;
}
std::string YieldText(int grid) {
  std::string text;
  for (const WarYield& yield : YieldsOf(grid))
    if (const auto item = FindMetaData<StdItem_Stuff>(int(yield.item)))
      text += (text.empty() ? "" : "   ") + Format("{0} {1}", ToText(item->item_name), yield.count);
  return text;
}
