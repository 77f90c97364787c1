/*
 * Writes the names and scores of both camps, or who won once a winner is known.
 */
#include "events/camps/CampTotals.h"

#include "engine/lang/localise.h"
#include "engine/view/controls.h"
#include "events/camps/camps.h"
#include "messages/PROTO_CAMP_FIGHT.h"

void CampTotals::ShowScores() {
  for (int i = 0; i < 2; ++i) {
    mNames[i]->text = CampText(kCamps[i].name);
    const auto camp = CampNow(kCamps[i].id);
    mScores[i]->text = camp ? view::GroupedNumber(std::int64_t(camp->score)) : "";
  }
}
void CampTotals::ShowResult() {
  // Sets the names too, which the result needs; a winner then overwrites both scores. With winner
  // 0 the loop doesn't run.
  ShowScores();
  const auto& data = Datas<CampFight>().mCampBaseData;
  const std::uint32_t winner = data ? data->WinCampId : 0;   // 0: it isn't over
  for (int i = 0; winner && i < 2; ++i)
    mScores[i]->text = Localise(winner == kCamps[i].id ? "ID_Battle_ReportWin" : "ID_Battle_ReportLose");
}
