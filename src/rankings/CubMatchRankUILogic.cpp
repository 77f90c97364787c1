// The first row also tells who the fleet's heroes are.
#include "rankings/CubMatchRankUILogic.h"

#include "core/lookups/player_names.h"
#include "engine/lang/parse.h"

void CubMatchRankUILogic::ReloadDatas() {
  SlidingRank::ReloadDatas();
  const RankRow none;
  const RankRow& first = Data().Rows().empty() ? none : *Data().Rows()[0];
  const auto word = [&](std::size_t n) { return first.values.size() > n ? ToText(first.values[n]) : "-"; };
  const auto face = [&](std::size_t n) {
    return first.values.size() > n ? GameUtil::GetHeadIcon(ParseOrZero(ToText(first.values[n])), false) : "";
  };
  mFirstFleetName->text = ToText(first.role_name);
  mMVPName->text = word(4);
  mMVPHeadIcon->path = face(5);
  mKillRoleName->text = word(7);
  mKillHeadIcon->path = face(8);
  mHelpKillRoleName->text = word(10);
  mHelpKillHeadIcon->path = face(11);
}
