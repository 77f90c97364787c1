/*
 * Shows a ranking that arrives in pages, with the player's own row kept apart. Begin sets the type
 * and empties the list, AskForRanks requests the next page, and OnReceiveSheet adds the answer to
 * mRanking and fills the list again. Begin must come first, since mType decides both what is
 * requested and how a row is read.
 */
#include "events/festival/FestivalRanking.h"

#include "core/text/durations.h"
#include "data/global/player/money.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_RANKING.h"
using namespace PROTO_RANKING;

void FestivalRanking::Begin(int rankingType) {
  constexpr std::size_t kTeam = 6;   // column of the survival's sheet
  mType = rankingType;
  mRanking = Ranking(rankingType, 0, rankingType == eRankingType_TeamSurvival ? kTeam : 0);
  mOwn->SetRootActive(false);
  mRanks.Restart();
  ShowRanks();
}
void FestivalRanking::ShowRanks() { mRanks.Fill(mRanking.Rows().size()); }
void FestivalRanking::AskForRanks(int) {
  // A count of 0 means there is nothing to ask for, and no request goes out.
  if (const auto page = mRanking.NextPage(); page.count)
    SendToServerHeadRankingDataSimple3(mType, page.begin, page.count);
}
void FestivalRanking::OnReceiveSheet(const TSM_RANKING_RESULT_TEMPLATE_3& sheet) {
  // A sheet that the ranking doesn't accept changes nothing on the screen.
  if (!mRanking.AddRankDatas3(sheet)) return;
  const auto& own = mRanking.OwnRow();
  mOwn->SetRootActive(own && !own->custom_values.empty());
  if (own) mOwn->Show(mType, *own, false);
  ShowRanks();
}
void FestivalRanking::ShowRank(Place& place, int row) {
  const auto& rows = mRanking.Rows();
  const Ranking::Row& own = *rows[std::size_t(row)];
  // The test for row 0 keeps the look at the row above inside the list. Ranks 1, 2, 2 leave the
  // third number blank, while rank 0 is not treated as a tie.
  place.Show(mType, own, row > 0 && own.rank && rows[std::size_t(row) - 1]->rank == own.rank);
}
void FestivalRanking::Place::Show(int rankingType, const Ranking::Row& row, bool isShared) {
  // A column that the row lacks reads as 0, so short rows need no special case.
  const auto number = [&](std::size_t column) {
    return row.custom_values.size() > column ? ParseOrZero<std::int64_t>(ToText(row.custom_values[column])) : 0;
  };
  const std::string place = row.custom_values.empty() ? ToText(row.rank) : ToText(row.custom_values[0]);
  mIndex->text = isShared ? "" : place;   // a number, or "not listed"
  mName->text = ToText(row.role_name);
  const bool isTower = rankingType == eRankingType_ClimbingTower;
  mLayer->text = isTower ? Localise("ID_FestivalPve_RankNumber", number(3)) : "";
  mTime->text = isTower ? GameUtil::FormatTimerStringMinuteSecond(number(4)) : GameUtil::FormatNumberString(number(3));
}
