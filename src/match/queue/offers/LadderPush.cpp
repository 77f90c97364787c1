// Editions with two ladders count for the team's once the team is large enough.
#include "match/queue/offers/LadderPush.h"

#include <cmath>

#include "core/lookups/global_variables.h"
#include "core/lookups/ship_grades.h"
#include "data/global/matches/season.h"
#include "data/global/matches/team.h"
#include "data/global/player/player.h"
#include "data/global/social/social_team.h"
#include "data/tables/ladder_ids.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_CLIENT_TEAM.h"
#include "messages/PROTO_LADDER.h"
#include "messages/PROTO_RANKING.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "tables/StdSports.h"
using namespace PROTO_RANKING;

// Draws the ladder panel in one of two layouts, chosen by UpdataInfo. At the top division, with a
// ranking at hand, the player's card stands between those of his neighbours; otherwise it stands
// beside the next division's card. OwnLadder decides which ladder the player's cards count for,
// and OwnScore reads the matching score. Scores and team sizes are read anew on each call, so a
// change shows only after another UpdataInfo, while the count of fights can be refreshed alone.
static bool IsInLargeTeam() {
  // The limit has to be exceeded: with 3, a team of 3 is not large and one of 4 is. Either the
  // social team or the present one may reach it, but only while the player is in a team.
  const auto least = std::size_t(GameUtil::GetStdGlobalVariablesInt(Variable::LargeTeam, 0));
  const auto social = Datas<SocialTeam>().SocialTeamInfo;
  return Datas<Team>().IsTheTeam() && ((social && social->Team && social->Team->Members.size() > least) ||
                                       Datas<Team>().TeamInfo->MemberInfo.size() > least);
}
static int OwnLadder() {
  return !DoubleLadderIsOpen() ? ELadderType_All : IsInLargeTeam() ? ELadderType_Team : ELadderType_Single;
}
static int OwnScore(int ladder) {
  const auto role = Datas<Player>().PlayerInfo;
  if (!role) return 0;
  return int(ladder == ELadderType_Team     ? role->LadderScore_team
             : ladder == ELadderType_Single ? role->LadderScore_single
                                            : role->LadderScore);
}

int GetExpectLadderScore(std::int64_t score) {   // steep at first, then ever flatter
  constexpr std::int64_t kBend = 2000;
  // Meets the next branch smoothly: a score of 1 gives a power below 1, which is cut to 0, and so
  // also -40.
  if (score <= 0) return -40;
  const float worth = float(score);
  // A score of 1000 becomes 220, whose power is about 494, so the result is 454.
  if (score <= kBend) return int(std::pow(double(worth * 0.22f), double(1.15f))) - 40;
  // The curves join at the bend: 2000 gives 1056 above and 2001 gives 1056 here. From there it
  // climbs towards 1511 and doesn't pass it; 3000 gives 1500. Changing a constant in one branch
  // alone would make the estimate jump.
  return int(double(1511.26f) / (1639.28 * std::pow(double(2.71828f), double(worth * -0.00412f)) + 1));
}

// The player's own card

void HighLadderPush::LadderChildOne::ShowScore(int score, int ladder) {
  mDanGradingCount->text = ToText(score);
  mLadderSprite->spriteName = PlayerShipHelper::GetSprotsIconName(score, ladder);
  const std::string paragraph = PlayerShipHelper::GetLadderParagraphName(score, ladder);
  // Some scores have no paragraph name, and the sprite is then hidden.
  mLadderParagraphSprite.SetActive(!paragraph.empty());
  mLadderParagraphSprite->spriteName = paragraph;
  mDanGradingValue->text = PlayerShipHelper::GetSprotsName(score, ladder);
}
void HighLadderPush::LadderChildOne::ShowOwn() {
  const int ladder = OwnLadder();
  const auto role = Datas<Player>().PlayerInfo;
  ShowScore(OwnScore(ladder), ladder);
  mDanGradingLabel->text = Localise(ladder == ELadderType_Team     ? "ID_Match_MyTeamLadderIntegral"
                                    : ladder == ELadderType_Single ? "ID_Match_MypersonalLadderIntegral"
                                                                   : "ID_Match_MyLadderIntegral");
  mReward.SetActive(false);
  mGetAllLabel.SetActive(false);
  // Without the player's data there is no estimate to show, though the score above still reads 0.
  mEstimateIntegral.SetActive(bool(role));
  // With two ladders the better score counts, whichever one the card shows: 1200 alone and 1000 in
  // a team are estimated from 1200.
  if (role)
    mIntegralValue->text = ToText(GetExpectLadderScore(
        DoubleLadderIsOpen() ? std::max(role->LadderScore_single, role->LadderScore_team) : role->LadderScore));
  UpdateLadderFightCount();
}
void HighLadderPush::LadderChildOne::UpdateLadderFightCount() {
  const auto fights = Datas<Season>().LadderFightCount;
  const bool isOver = fights && fights->IsInCurSeason == 0;
  // The casts come before the subtraction, so more fights than the total give a negative number
  // and hide the label instead of wrapping round. A total of 10 with 4 fought leaves 6.
  const int left = fights ? int(fights->totalCount) - int(fights->ladderFightCount_MiniSeason) : 0;
  // Hidden while no count has come, and when none are left, unless the season is over.
  mFirstLabel.SetActive(isOver || left > 0);
  mFirstLabel->text = isOver ? Localise("ID_LadderSeasonOverNoPointsRecorded") : Localise("ID_LadderFightCount", left);
}

// The next division

void HighLadderPush::LadderChildOne::ShowNext() {
  const int ladder = OwnLadder();
  // The card shows the lowest score of the next division, so the name and icon drawn from it are
  // that division's.
  ShowScore(GetMyNextSportMinScore(OwnScore(ladder), ladder), ladder);
  mDanGradingLabel->text = Localise("ID_Match_LadderScoreMax");
  mEstimateIntegral.SetActive(false);
  mFirstLabel.SetActive(false);
  ShowRewards(ladder);
}
void HighLadderPush::LadderChildOne::ShowRewards(int ladder) {
  const auto tier = FindMetaData<StdSports>(Datas<Season>().GetNextStdSportId(ladder));
  mReward.SetActive(bool(tier));
  // With no further division to reach, this label takes the place of the rewards.
  mGetAllLabel.SetActive(!tier);
  if (!tier) return;
  mDanGradingReward->text = Localise("ID_Match_LadderSportsReward", ToText(tier->name));
  const std::pair<int, int> rewards[] = {{tier->rewardid1, tier->rewardnum1}, {tier->rewardid2, tier->rewardnum2}};
  mRewards.Fill(std::size(rewards), [&](NewSimpleItemBase& cell, int i) {
    // The row has two fixed reward columns; one without a positive id is hidden.
    cell.SetActive(rewards[i].first > 0);
    cell.UpdateData(std::uint32_t(rewards[i].first), ToText(rewards[i].second));
  });
}

// Those next to him

void HighLadderPush::LadderChildTwo::Show(const Ref<TRankingResultRow>& row, int ladder, bool isBehind) {
  SetRootActive(bool(row));
  if (!row) return;
  // The first value of a ranking row is its score; a row without values counts as 0.
  const int score = row->values_int.empty() ? 0 : int(row->values_int[0]);
  mDanGradingLabel->text = Localise(isBehind ? "ID_Match_NextLadderIntegral" : "ID_Match_LastLadderIntegral");
  mLadderDesc->text = Localise(isBehind ? "ID_Match_LadderSurpassMe" : "ID_Match_LadderSurpassHis");
  mName->text = row->role_name;
  mDanGradingCount->text = ToText(score);
  mDanGradingValue->text = PlayerShipHelper::GetSprotsName(score, ladder);
  mLadderSprite->spriteName = PlayerShipHelper::GetSprotsIconName(score, ladder);
}
void HighLadderPush::ShowNeighbours(const TSM_RANKING_RESULT& ranking, int ladder) {
  Ref<TRankingResultRow> ahead, behind;
  for (const auto& row : ranking.rows) {
    // An own rank of 0 skips each row, so both neighbours stay hidden.
    if (ranking.own_rank == 0 || row->rank == ranking.own_rank) continue;
    // Relies on rows in rising order of rank: the last lower rank and the first higher one are
    // kept. For own rank 7 and rows 5 to 9 these are 6 and 8.
    if (row->rank < ranking.own_rank)
      ahead = row;
    else if (!behind)
      behind = row;
  }
  mBehind->Show(behind, ladder, true);
  mAhead->Show(ahead, ladder, false);
}

void HighLadderPush::UpdataInfo(const Ref<TSM_RANKING_RESULT>& ranking) {
  const int type = ranking ? int(ranking->ranking_type) : 0;
  // A ranking for one of the two ladders decides which score is tested for the top; any other
  // type, or none, falls back to the player's own ladder.
  const int ladder = type == eRankingType_Ladder_Match_Rank_Role   ? int(ELadderType_Single)
                     : type == eRankingType_Ladder_Match_Rank_Team ? int(ELadderType_Team)
                                                                   : OwnLadder();
  // Being at the top requires a ranking, which is why it can be dereferenced below.
  const bool isAtTop = ranking && IsMaxLadderSport(OwnScore(ladder), ladder);
  mLevelOne.SetActive(!isAtTop);
  mArrow.SetActive(!isAtTop);
  mLevelTwo.SetActive(isAtTop);
  if (!isAtTop) {
    mOwn->ShowOwn();
    return mNext->ShowNext();
  }
  mCentre->ShowOwn();
  ShowNeighbours(*ranking, ladder);
}
void HighLadderPush::UpdateLadderFightCount() {
  // Both cards are refreshed whichever layout is in view, so neither needs a test here.
  mOwn->UpdateLadderFightCount();
  mCentre->UpdateLadderFightCount();
}
