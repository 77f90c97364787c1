// The team that the player has formed with players of any server, for PVE and for matches.
#pragma once
#include "data/global/store.h"
#include "engine/lang/any.h"

struct StdGlobalPVEHotspotTime;
namespace PROTO_GLOBAL_PVE {
struct TChallengeCount;
struct TINSTANCE;
}
namespace PROTO_SOCIAL_TEAM {
struct TSCM_TEAM_CHANGE_COMMANDER;
struct TSCM_TEAM_CHANGE_POKEMONUID;
struct TSCM_TEAM_CHANGE_TEAMNAME;
struct TSCM_TEAM_CHAT_INVITE;
struct TSCM_TEAM_INFO;
struct TSCM_TEAM_MEMBER_INFO;
struct stTeamMember;
}
namespace PROTO_SOCIAL_TEAM_PVE {
struct TSCM_TEAMPVE_SEARCH_NUM;
}

inline namespace GlobalDatas {
struct SocialTeam : Facet {
  Ref<PROTO_SOCIAL_TEAM::TSCM_TEAM_INFO> SocialTeamInfo;   // none: no team
  bool IsNewcomer = false;                                 // he has just come to others: his team's room greets him
  Ref<PROTO_SOCIAL_TEAM::TSCM_TEAM_MEMBER_INFO> SocialMemberMatchInfo;   // the player's own search
  float SearchBegan = 0;                                                 // by GameTime()
  Dict<std::string, bool> SocialPVETeamCofirmDic;                        // who has agreed to begin, by role id

  Dict<std::uint32_t, Ref<PROTO_GLOBAL_PVE::TINSTANCE>> SocialPveInfoDic;          // by InstanceStdID
  Dict<std::uint32_t, Ref<PROTO_GLOBAL_PVE::TChallengeCount>> SocialPveChallent;   // by group
  Dict<std::uint32_t, Ref<PROTO_SOCIAL_TEAM_PVE::TSCM_TEAMPVE_SEARCH_NUM>>
      SocialTeamPveSearchNum;   // who is looking for one

  void UpdataTeamName(const PROTO_SOCIAL_TEAM::TSCM_TEAM_CHANGE_TEAMNAME& msg);
  void UpdataTEAM_CHANGE_COMMANDER(const PROTO_SOCIAL_TEAM::TSCM_TEAM_CHANGE_COMMANDER& msg);
  void UpdataTEAM_CHANGE_POKEMONUID(const PROTO_SOCIAL_TEAM::TSCM_TEAM_CHANGE_POKEMONUID& msg);

  int GetSocialETeamType() const;   // 0: no team
  Ref<PROTO_SOCIAL_TEAM::stTeamMember> GetSocialTeamMemberInfo(const std::string& roleId) const;
  bool SocialTeamIsCaptain(const std::string& roleId) const;
  bool SocialAllMemberIsReady() const;
  bool SocialTeamMemberIsReady(const std::string& roleId) const;

  // Invitations that players post in the chat, the newest first.
  List<Ref<PROTO_SOCIAL_TEAM::TSCM_TEAM_CHAT_INVITE>> GetSocialPveInviteInfoList(std::uint32_t pveId) const;
  void UpdatePveInviteDate(const Any& message);   // anything but an invitation changes nothing

 private:
  Dict<std::uint32_t, List<Ref<PROTO_SOCIAL_TEAM::TSCM_TEAM_CHAT_INVITE>>> mSocialPveInviteDic;
};

// Hours in which PVE gives more, in seconds of the local day.
struct HotspotTimeData {
  int Index = 0, HotSpotBeginTime = 0, HotSpotEndTime = 0;
};
Row<StdGlobalPVEHotspotTime> SocialPVEHotspotTime();             // today's
List<HotspotTimeData> GetSocialPveHotspotTimeByWeek(int week);   // 1 Monday to 7 Sunday
}
