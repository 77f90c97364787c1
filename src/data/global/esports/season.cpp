// Changes the guild's e-sports team as its messages come.
#include "data/global/esports/season.h"

#include "core/switches.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_ESPORTS_SEASON.h"
#include "messages/PROTO_SOCIAL_ESPORTS.h"
using namespace PROTO_SOCIAL_ESPORTS;

// Server messages about the guild's team are applied here to two stores: EsportFleetInfo, with the
// roles that signed up and the team's members, and EsportFleetApplyInfo, with the wishes to be
// captain. Changes to members find their entry through MemberOf, which needs each member to have a
// Role. Until EsportFleetInfo has come, changes to the team are dropped, while wishes are still
// kept and forgotten. The two functions at the end decide whether the cup season is on offer and
// what it is called.
static Ref<stTeamMember> MemberOf(const TSCM_ESPORT_FLEET_INFO& team, const std::string& roleId) {
  for (const auto& member : team.Members)
    if (ToText(member->Role->RoleID) == roleId) return member;
  return nullptr;
}
Ref<stTeamMember> EsportsSeason::GetMineEsportsFleetMemberInfo() const {
  return EsportFleetInfo ? MemberOf(*EsportFleetInfo, Datas<Player>().RoleId()) : nullptr;
}

void EsportsSeason::AppendEpsortsFleetListRole(const TSCM_ESPORT_FLEET_LIST_APPEND& added) {
  if (EsportFleetInfo) PutBy(EsportFleetInfo->Roles, added.Role, &stRole::RoleID);
}
void EsportsSeason::RemoveEpsortsFleetListRole(const TSCM_ESPORT_FLEET_LIST_REMOVE& removed) {
  if (EsportFleetInfo) RemoveBy(EsportFleetInfo->Roles, &stRole::RoleID, removed.RoleID);
}
void EsportsSeason::AppendEpsortsFleetTeamMember(const TSCM_ESPORT_FLEET_TEAM_APPEND& added) {
  // A member without a Role is refused, since MemberOf would read through it at the next search.
  if (!EsportFleetInfo || !added.Member || !added.Member->Role) return;
  std::erase(EsportFleetInfo->Members, MemberOf(*EsportFleetInfo, added.Member->Role->RoleID));   // told twice
  EsportFleetInfo->Members.push_back(added.Member);
}
static void ForgetWish(EsportsSeason& season, const Text& roleId) {   // to be captain
  // Repeats until nothing is left to remove, so a role listed twice goes entirely.
  while (RemoveBy(season.EsportFleetApplyInfo, &stRole::RoleID, roleId)) {
  }
}
void EsportsSeason::RemoveEpsortsFleetTeamMember(const TSCM_ESPORT_FLEET_TEAM_REMOVE& removed) {
  ForgetWish(*this, removed.RoleID);
  if (EsportFleetInfo) std::erase(EsportFleetInfo->Members, MemberOf(*EsportFleetInfo, removed.RoleID));
}
void EsportsSeason::UpdateEpsortsFleetTeamMember(const TSCM_ESPORT_FLEET_TEAM_UPDATE& update) {
  if (!EsportFleetInfo) return;
  for (const auto& changed : update.Members)
    if (const auto member = changed->Role ? MemberOf(*EsportFleetInfo, changed->Role->RoleID) : nullptr) {
      // Copied into the entry at hand, which keeps its place in the list and its other fields.
      // Members that aren't in the team are skipped, not added.
      member->Role = changed->Role;
      member->IsCaptain = changed->IsCaptain;
      member->IsReady = changed->IsReady;
      // A captain's wish has been granted, so it leaves the list.
      if (member->IsCaptain) ForgetWish(*this, member->Role->RoleID);
    }
}
void EsportsSeason::UpdateEpsortsFleetAddApply(const TSCM_ESPORT_FLEET_CAPTAIN_APPLY& apply) {
  PutBy(EsportFleetApplyInfo, apply.Role, &stRole::RoleID);
}

bool IsCupSeasonDue() {
  using namespace FunctionPreviewHelper;
  // Either feature is enough, but in review mode neither counts.
  return !gSwitches.IsReView && (FunctionPreviewHelper::GetIsFunctionVisible(StarRoadNew) ||
                                 FunctionPreviewHelper::GetIsFunctionVisible(PeaksBattle));
}
std::string CupSeasonName() {
  // With both features visible, the title of PeaksBattle wins.
  return Localise(FunctionPreviewHelper::GetIsFunctionVisible(FunctionPreviewHelper::PeaksBattle)
                      ? "ID_PeaksBattle_MatchTitle"
                      : "ID_CupMatchSeason_MainBtnTxt");
}
