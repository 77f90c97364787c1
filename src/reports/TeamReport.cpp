// Fills what these reports share, and watches the time for complaints.
#include "reports/TeamReport.h"

#include "core/text/server_time.h"
#include "data/global/matches/battle_reports.h"
#include "messages/PROTO_MATCH.h"

bool AreComplaintsTaken() {
  constexpr std::int64_t kTaken = 180;   // seconds
  const auto report = Datas<BattleReports>().MBattleReport;
  // A battle that ended at 1000 takes complaints up to 1179, not at 1180. Without a report there
  // are none.
  return report && CurServerTime() - std::int64_t(report->FightEndTime) < kTaken;
}

void TeamReport::Fill(const Report& report, const Ref<ReportPlayer>& own) {
  TabbedReport::Fill(report, own);
  mTianTiScore->Show(TeamScoresOf(report.Camps, own ? int(own->Camp) : -1));
  mBattleTotal->Show(report, own);
}

void TeamReport::OnUpdate() {
  const bool areTaken = AreComplaintsTaken();
  // Acts only when the answer changes. The flag starts true, so a report opened after the time
  // refreshes its buttons at the first update.
  if (std::exchange(mWereComplaintsTaken, areTaken) == areTaken) return;
  if (!areTaken) CloseByName("BattleReportDialogUILogic");
  mBattleTotal->RefreshOperation();
}
