// Finds players and camps in the report.
#include "data/global/matches/battle_reports.h"

#include "data/global/player/player.h"
#include "data/global/records.h"
#include "messages/PROTO_MATCH.h"
using namespace PROTO_MATCH;

// Frees the last battle's report and answers questions about it, with none, 0 or an empty list
// when something isn't there. The camp fields are found through the player's own entry, so they
// need a report that lists him.
void BattleReports::SafeFreeBattleReport() {
  MBattleReport = nullptr;
  WatchReport = nullptr;
  MBattleKillSupplementReport = nullptr;
  MBattleHurtSupplementReport = nullptr;
  MReceiveReportFinish = IsLate = false;
  ReportsSent.clear();
  ReportedPlayers.clear();
}

Ref<TReportPlayer> BattleReports::GetReportPlayer(const std::string& id) const {
  return MBattleReport ? FindBy(MBattleReport->Players, &TReportPlayer::RoleID, id) : nullptr;
}
int BattleReports::GetReportPlayerField(const Ref<TReportPlayer>& player, std::uint32_t id) {
  const Ref<TReportField> field = player ? FindBy(player->Fields, &TReportField::id, id) : nullptr;
  return field ? field->value : 0;
}

static BattleReports::Fields FieldsOfCamp(const BattleReports& reports, bool isOwn) {
  // A player is found only if MBattleReport is set, so the loop may read it. With camps 1, 2 and 3
  // and the player in 2, isOwn false gives camp 1.
  if (const auto player = reports.GetReportPlayer(Datas<Player>().RoleId()))
    for (const Ref<TReportCamp>& camp : reports.MBattleReport->Camps)
      if ((camp->Camp == player->Camp) == isOwn) return camp->Fields;
  return {};
}
BattleReports::Fields BattleReports::GetTeamTowerFields() const { return FieldsOfCamp(*this, true); }
BattleReports::Fields BattleReports::GetEnemyTowerFields() const { return FieldsOfCamp(*this, false); }
