// The first row also tells who the fleet's heroes are.
#include "rankings/CubMatchRankUILogic.h"

#include "core/lookups/player_names.h"
#include "engine/lang/parse.h"

// Places among the first row's values
enum { Best = 4, BestFace, Sinker = 7, SinkerFace, Helper = 10, HelperFace };

// The values hold a name and then the number of its icon: 4 and 5, 7 and 8, 10 and 11.
void CubMatchRankUILogic::ReloadDatas() {
  SlidingRank::ReloadDatas();
  const RankRow none;
  const RankRow& first = Data().Rows().empty() ? none : *Data().Rows()[0];
  // A row that is too short shows "-" for the name and no icon. With five values, index 4 exists
  // but 5 does not: a name without a face.
  const auto word = [&](std::size_t n) { return first.values.size() > n ? ToText(first.values[n]) : "-"; };
  const auto face = [&](std::size_t n) {
    return first.values.size() > n ? GameUtil::BigHeadIcon(ParseOrZero(ToText(first.values[n]))) : "";
  };
  mFirstFleetName->text = ToText(first.role_name);
  mMVPName->text = word(Best);
  mMVPHeadIcon->path = face(BestFace);
  mKillRoleName->text = word(Sinker);
  mKillHeadIcon->path = face(SinkerFace);
  mHelpKillRoleName->text = word(Helper);
  mHelpKillHeadIcon->path = face(HelperFace);
}
