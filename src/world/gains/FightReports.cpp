/*
 * Lists reports of fights and tells the chosen one in full. The derived page supplies the reports
 * and the fights; a touch stores a copy of the report in mChosen, asks for the fight if it isn't
 * there yet, and draws everything again.
 */
#include "world/gains/FightReports.h"

#include "core/text/dates.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_SOCIAL_SLG_FIGHT.h"

void FightReports::OnOpen(const Any&) { mChosen.reset(); }
void FightReports::ReloadDatas() {
  mReports.Fill(std::size_t(Count()));
  ShowFight();
}
// Reports come oldest first, so the rows are turned round: of 5 reports, row 0 shows index 4 and
// row 4 index 0.
void FightReports::ShowItem(Item& item, int row) { item.Show(ReportAt(Count() - 1 - row)); }
void FightReports::ShowFight() {
  // Null while the fight is still on its way: the log stays hidden, but the prompt to choose is
  // gone already.
  const auto fight = mChosen ? FightOf(mChosen->fight) : nullptr;
  mFight.SetActive(Count() > 0);
  mLog.SetActive(bool(fight));
  mChooseOne.SetActive(!mChosen);
  if (fight) mLog->Show(*fight, OutcomeOf(*mChosen));
}
std::string FightReports::OutcomeOf(const Report& report) const {
  const char* text = report.isDefence ? (report.isWon ? "ID_SLG_PlunderDefenseWin" : "ID_SLG_PlunderDefenseFailed")
                     : report.isWon   ? mOutcomes.won
                                      : mOutcomes.lost;
  return (report.isWon ? "[FFEB04]" : "[FF6050]") + Localise(text);
}

void FightReports::Item::Show(const Report& report) {
  const auto& screen = Owner<FightReports>();
  mReport = report;
  mDesc->text = report.text;
  mResult->text = screen.OutcomeOf(report);
  mTime->text = ToText(LocalTime(report.time), Localise("ID_SLG_TimeReportString"));
  mPos->text = report.place;
  mChosen.SetActive(screen.mChosen && screen.mChosen->fight == report.fight);
}
void FightReports::Item::OnClick() {
  auto& screen = Owner<FightReports>();
  if (!mReport.hasRounds) return;
  screen.mChosen = mReport;
  if (!screen.FightOf(mReport.fight)) screen.AskForFight(mReport.fight);
  screen.ReloadDatas();
}
