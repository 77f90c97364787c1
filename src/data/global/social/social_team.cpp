// Looks up members of the team, and the hours in which PVE gives more.
#include "data/global/social/social_team.h"

#include "core/text/dates.h"
#include "core/text/server_time.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "tables/StdGlobalPVEHotspotTime.h"
using namespace PROTO_SOCIAL_TEAM;

// Edits and queries the one team held in SocialTeamInfo, files chat invitations by PVE id, and
// reads the hotspot hours from a table. The team methods reach the team through TeamOf, which
// gives null both without SocialTeamInfo and when that holds no Team. Updates then do nothing, and
// queries answer 0, null or false. Members are handed out as Refs, so a change made through
// GetSocialTeamMemberInfo shows in the team itself.
static Ref<stTeam> TeamOf(const SocialTeam& datas) {
  return datas.SocialTeamInfo ? datas.SocialTeamInfo->Team : nullptr;
}

void SocialTeam::UpdataTeamName(const TSCM_TEAM_CHANGE_TEAMNAME& msg) {
  if (const Ref<stTeam> team = TeamOf(*this)) team->Team_Name = msg.New_Team_Name;
}
void SocialTeam::UpdataTEAM_CHANGE_COMMANDER(const TSCM_TEAM_CHANGE_COMMANDER& msg) {
  if (const auto member = GetSocialTeamMemberInfo(msg.Member_RoleID)) member->Commander = msg.Commander;
}
void SocialTeam::UpdataTEAM_CHANGE_POKEMONUID(const TSCM_TEAM_CHANGE_POKEMONUID& msg) {
  if (const auto member = GetSocialTeamMemberInfo(msg.Member_RoleID)) member->Pokemon = msg.Pokemon;
}

int SocialTeam::GetSocialETeamType() const {
  const Ref<stTeam> team = TeamOf(*this);
  return team ? int(team->Team_Type) : 0;
}
Ref<stTeamMember> SocialTeam::GetSocialTeamMemberInfo(const std::string& id) const {
  if (const Ref<stTeam> team = TeamOf(*this))
    for (const Ref<stTeamMember>& member : team->Members)
      if (member->Role->RoleID.Get() == id) return member;
  return nullptr;
}
bool SocialTeam::SocialTeamIsCaptain(const std::string& id) const {
  const Ref<stTeam> team = TeamOf(*this);
  return team && team->Captain_RoleID.Get() == id;
}
bool SocialTeam::SocialTeamMemberIsReady(const std::string& id) const {
  const Ref<stTeamMember> member = GetSocialTeamMemberInfo(id);
  return member && member->IsReady;
}
bool SocialTeam::SocialAllMemberIsReady() const {
  const Ref<stTeam> team = TeamOf(*this);
  return team && std::all_of(team->Members.begin(), team->Members.end(), [this](const Ref<stTeamMember>& member) {
           // The captain needs no ready flag: having chosen a ship is enough for him. A team with
           // an empty member list counts as ready, since all_of is true for an empty range.
           return member->IsReady || (SocialTeamIsCaptain(member->Role->RoleID) && member->WarshipStdID != 0);
         });
}

List<Ref<TSCM_TEAM_CHAT_INVITE>> SocialTeam::GetSocialPveInviteInfoList(std::uint32_t pve) const {
  return ValueAt(mSocialPveInviteDic, pve);
}
void SocialTeam::UpdatePveInviteDate(const Any& message) {
  constexpr std::size_t kMost = 40;
  const auto* invitation = message.TryGet<Ref<TSCM_TEAM_CHAT_INVITE>>();
  if (!invitation) return;
  auto& invitations = mSocialPveInviteDic[(*invitation)->Chat_TeamInfo->PVEID];
  invitations.insert(invitations.begin(), *invitation);
  // The new invitation went in at the front, so the last entry is the oldest. The limit holds for
  // each PVE id: the 41st invitation pushes out the first.
  if (invitations.size() > kMost) invitations.pop_back();
}

Row<StdGlobalPVEHotspotTime> GlobalDatas::SocialPVEHotspotTime() {
  const int day = LocalTime(CurServerTime()).DayOfWeek();
  // The week starts at 0 for Sunday here, while the table's rows run from 1 to 7, so 0 becomes 7.
  return GetMetaData<StdGlobalPVEHotspotTime>(day ? day : 7);
}
List<HotspotTimeData> GlobalDatas::GetSocialPveHotspotTimeByWeek(int week) {
  List<HotspotTimeData> times;
  const auto row = GetMetaData<StdGlobalPVEHotspotTime>(week);
  if (!row) return times;
  // The loop has no bound of its own: the first pair with a time below 1 ends it, and later pairs
  // aren't read.
  for (int n = 1;; ++n) {
    const int begin = NumberedColumn(row, "HotSpotBeginTime", n), end = NumberedColumn(row, "HotSpotEndTime", n);
    if (begin < 1 || end < 1) return times;
    // The index joins day and window: the second window of day 3 gets 302.
    times.push_back({week * 100 + n, begin, end});
  }
}
