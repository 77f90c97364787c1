// The report of the last battle. It may come in pieces.
#pragma once
#include "data/global/store.h"

namespace PROTO_MATCH {
struct TReportField;
struct TReportPlayer;
struct TSM_ROOM_BATTLE_REPORT;
struct TSM_ROOM_REPORT_SHIP;
}
namespace PROTO_ROOM_WATCH {
struct TSM_WATCH_REPORT;
}

inline namespace GlobalDatas {
struct BattleReports : Facet {
  using Report = PROTO_MATCH::TSM_ROOM_BATTLE_REPORT;
  using Fields = List<Ref<PROTO_MATCH::TReportField>>;

  Ref<Report> MBattleReport;       // whole
  Ref<Report> MTempBattleReport;   // pieces of it have come
  bool MReceiveReportFinish = false;
  bool IsLate = false;   // it came to the lobby, which may have opened without it
  Ref<PROTO_MATCH::TSM_ROOM_REPORT_SHIP> MBattleHurtSupplementReport, MBattleKillSupplementReport;
  Ref<PROTO_ROOM_WATCH::TSM_WATCH_REPORT> WatchReport;   // of a battle that was looked at
  List<std::string> AskedForFriendship;                  // captains of the computer
  List<std::string> ReportsSent, ReportedPlayers;        // of bad conduct: not answered yet; accepted

  void SafeFreeBattleReport();
  Ref<PROTO_MATCH::TReportPlayer> GetReportPlayer(const std::string& playerId) const;
  Fields GetTeamTowerFields() const;    // of the player's camp; empty when there is none
  Fields GetEnemyTowerFields() const;   // of the first other one
  static int GetReportPlayerField(const Ref<PROTO_MATCH::TReportPlayer>& player, std::uint32_t fieldId);   // 0: none
};
}
