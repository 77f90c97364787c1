// The team in which the player goes into matches, how a match is found, and who invites the player.
#pragma once
#include "core/text/dates.h"
#include "data/global/store.h"

struct StdTeamMode;
struct StdTeamShipLimit;
namespace PROTO_CLIENT_TEAM {
struct TSM_TEAM_INFO;
}
namespace PROTO_MATCH {
struct TSM_ROOM_MATCH_BUY_RESULT;
struct TSM_ROOM_MATCH_ENTER;
}
namespace PROTO_SOCIAL_TEAM {
struct stMatchSvr;
}

inline namespace GlobalDatas {
struct TeamInviteData;
enum ETeamStatus { ETeamStatus_Create, ETeamStatus_Header, ETeamStatus_Member };   // no team, captain, member
enum ETeamBattleStatus { ETeamBattleStatus_ReadyBattle, ETeamBattleStatus_WaitingBattle };

struct Team : Facet {
  Team();

  bool IsTheTeam() const;   // in a team of any kind: with friends, against the computer, of the fleet
  Ref<PROTO_CLIENT_TEAM::TSM_TEAM_INFO> TeamInfo;   // never none; that of the last team after its end
  std::string TeamID;
  ETeamStatus METeamStatus = ETeamStatus_Create;
  ETeamBattleStatus METeamBattleStatus = ETeamBattleStatus_ReadyBattle;
  bool MInitTeam = false;   // waits for the lobby to open the screen of teams
  std::uint32_t TeamRoomMode = 1, TeamBattleMode = 1;
  std::uint32_t CurTeamSelectWarShipId = 0;

  // The server on which the team's matches are found
  std::uint32_t MatchServerKey = 0;   // 0: none is chosen
  List<Ref<PROTO_SOCIAL_TEAM::stMatchSvr>> mMatchServerList;
  List<Ref<PROTO_SOCIAL_TEAM::stMatchSvr>>& GetMatchServerList() { return mMatchServerList; }
  Ref<PROTO_SOCIAL_TEAM::stMatchSvr> GetMatchServer(std::uint32_t serverId) const;
};

struct MatchSearch : Facet {
  bool MMatchEnter = false;   // a match is being looked for
  Ref<PROTO_MATCH::TSM_ROOM_MATCH_ENTER> MatchEnterData;
  bool MatchPushShow = false;    // its screen is there
  bool bGiveUpThePush = false;   // the player wants no recommendations
  DateTime TimeToMatch;          // when the search began or ended
  bool FilterCountry = false;    // the player wants matches within his country

  void UpdataMatchBuyEnterData(
      const PROTO_MATCH::TSM_ROOM_MATCH_BUY_RESULT& matchByResult);   // a recommended thing was bought
};

// Invitations by what the player is invited to: "NomalTeam_Invite" and the team's id.
struct Invitations : Facet {
  Dict<std::string, List<Ref<TeamInviteData>>> TeamInviteDatas;
  List<std::string> InviteListIds;   // their keys; the last one came last
};
std::string InviterOf(const TeamInviteData& invitation);   // his role
bool FindOutInvitationData(const Ref<TeamInviteData>& invitedata,
                           const std::string& roleId);   // it comes from that role

float TeamInvoteCDTime();   // seconds between two invitations in the chat; -1: unknown
Row<StdTeamShipLimit> GetTeamShipLimitData(int teamMode, int battleMode, int memberNumber);
List<Row<StdTeamMode>> GetStdTeamModeFileData();
List<Row<StdTeamMode>> GetStdTeamModeFileData(int battleMode);
}
