// The extra rewards of a jackpot.
#include "data/global/minigames/jackpot.h"

#include "data/tables/queries.h"
#include "tables/StdJackpotRewardEx.h"

List<Row<StdJackpotRewardEx>> JackPotData::JackPotRewardExs() const {
  return SortedBy(&StdJackpotRewardEx::index, RowsWhere(&StdJackpotRewardEx::activityid, ActivityID));
}
