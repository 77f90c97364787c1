// The e-sports season: its results, the queue for a match, and the team of the player's guild.
#pragma once
#include "data/global/store.h"

namespace PROTO_ESPORTS_SEASON {
struct TSCM_ESPORTS_SEASON_INFO;
}
namespace PROTO_SOCIAL_ESPORTS {
struct TSCM_ESPORTS_MATCH_INFO;
struct TSCM_ESPORT_FLEET_CAPTAIN_APPLY;
struct TSCM_ESPORT_FLEET_INFO;
struct TSCM_ESPORT_FLEET_LIST_APPEND;
struct TSCM_ESPORT_FLEET_LIST_REMOVE;
struct TSCM_ESPORT_FLEET_TEAM_APPEND;
struct TSCM_ESPORT_FLEET_TEAM_REMOVE;
struct TSCM_ESPORT_FLEET_TEAM_UPDATE;
struct stRole;
struct stTeamMember;
}

inline namespace GlobalDatas {
struct EsportsSeason : Facet {
  Ref<PROTO_ESPORTS_SEASON::TSCM_ESPORTS_SEASON_INFO> EsportSeasonInfo;
  Ref<PROTO_SOCIAL_ESPORTS::TSCM_ESPORTS_MATCH_INFO> EsportMatchInfo;
  Ref<PROTO_SOCIAL_ESPORTS::TSCM_ESPORT_FLEET_INFO> EsportFleetInfo;   // who signed up, and who is in the team
  List<Ref<PROTO_SOCIAL_ESPORTS::stRole>> EsportFleetApplyInfo;        // who wants to be its captain

  Ref<PROTO_SOCIAL_ESPORTS::stTeamMember> GetMineEsportsFleetMemberInfo() const;
  // Without a team they change nothing.
  void AppendEpsortsFleetListRole(const PROTO_SOCIAL_ESPORTS::TSCM_ESPORT_FLEET_LIST_APPEND& append);
  void RemoveEpsortsFleetListRole(const PROTO_SOCIAL_ESPORTS::TSCM_ESPORT_FLEET_LIST_REMOVE& append);
  void AppendEpsortsFleetTeamMember(const PROTO_SOCIAL_ESPORTS::TSCM_ESPORT_FLEET_TEAM_APPEND& append);
  void RemoveEpsortsFleetTeamMember(const PROTO_SOCIAL_ESPORTS::TSCM_ESPORT_FLEET_TEAM_REMOVE& append);
  void UpdateEpsortsFleetTeamMember(const PROTO_SOCIAL_ESPORTS::TSCM_ESPORT_FLEET_TEAM_UPDATE& update);
  void UpdateEpsortsFleetAddApply(const PROTO_SOCIAL_ESPORTS::TSCM_ESPORT_FLEET_CAPTAIN_APPLY& apply);
};
}

// For the lobby's button, and whoever else asks
bool IsCupSeasonDue();
std::string CupSeasonName();
