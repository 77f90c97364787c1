// A team of three: the captain, whose ship is chosen, one who is ready, and one who still chooses.
#include "../opener.h"
#include "core/doors/match.h"
#include "data/global/matches/team.h"
#include "data/global/player/player.h"
#include "data/global/ships/warships.h"
#include "data/global/social/friend_records.h"
#include "data/global/social/social_team.h"
#include "data/tables/queries.h"
#include "engine/scene/routine.h"
#include "match/invitations/InviteDialogUILogic.h"
#include "messages/PROTO_CLIENT_GLOBAL_ROOM.h"
#include "messages/PROTO_CLIENT_TEAM.h"
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "social/teams/SocialPVPTeamUILogic.h"
#include "social/teams/SocialTeamMemberInfo.h"
#include "social/teams/TeamMainUILogic.h"
#include "social/teams/operations/SocialPveTeamUILogic.h"
#include "tables/StdGlobalPVE.h"
using namespace PROTO_SOCIAL_TEAM;

// Puts a made-up team or invitation into the stores and then opens the page that shows it. The
// social pages are fed by GatherTeam, the main team page by GatherParty, and both put the player
// at place 0 as captain. The invitation is either handed straight to its dialog or stored as
// waiting, in which case a routine takes it back later. Data must be in the store before the page
// opens.
static void GatherTeam() {
  const std::string self = Datas<Player>().RoleId();
  // The place decides the role: 0 is captain, 1 is ready, 2 is neither. The third member also gets
  // ship 0, as one who hasn't chosen.
  const auto member = [](const std::string& role, const char* name, std::uint32_t place, std::uint32_t ship) {
    return stTeamMember{.Role = stRole{.RoleID = role, .RoleName = name, .SvrName = "晨曦海域", .SvrID = 1},
                        .Position = place,
                        .WarshipStdID = ship,
                        .WarshipRank = 4,
                        .IsCaptain = place == 0,
                        .IsReady = place == 1,
                        .FightCapcity = 48200};
  };
  // The whole team is replaced on each call. This matters because the PVE opener changes the
  // stored team in place, and a later opener would otherwise find its type and mode.
  Datas<SocialTeam>().SocialTeamInfo = TSCM_TEAM_INFO{
      .Team = stTeam{.TeamID = "team-1",
                     .Team_Type = ETeamType_PVP,
                     .Team_Mode = 1,
                     .Match_Mode = 1,
                     .Member_CountMax = 5,
                     .Team_Ctrl_ID = 1,
                     .Captain_RoleID = self,
                     .Members = {member(self, "晨曦舰长", 0, std::uint32_t(Datas<Warships>().SelectPlayerShipID())),
                                 member("1000077", "潮汐", 1, 12007), member("1000102", "灯塔守夜人", 2, 0)}}};
}

// Fills the Team store, which has message types of its own, with the same three people as
// GatherTeam. Here the captain is marked by Captain_RoleId and by the status set at the end, not
// by a flag on the member.
static void GatherParty() {   // the same on older servers
  using namespace PROTO_CLIENT_TEAM;
  const std::string self = Datas<Player>().RoleId();
  // MilitaryRank falls with the place, so the three get 20, 19 and 18 and their rows can be told
  // apart. Ready is true for place 1 alone.
  const auto member = [](const std::string& role, const char* name, std::uint32_t place, std::uint32_t ship) {
    return PROTO_CLIENT_TEAM::TMemberInfo{.Position = place,
                                          .RoleID = role,
                                          .RoleName = name,
                                          .Ready = place == 1,
                                          .WarshipStdID = ship,
                                          .WarshipRank = 4,
                                          .level = 5,
                                          .MilitaryRank = 20 - place,
                                          .LadderScore = 1480,
                                          .ship_collect = {1, 2},
                                          .frameid = 2,
                                          .Ladder_type = 3};
  };
  Team& team = Datas<Team>();
  team.TeamInfo =
      TSM_TEAM_INFO{.Battle_Mode = 1,
                    .Team_Mode = 1,
                    .Captain_RoleId = self,
                    .Max_Team_Count = 5,
                    .MemberInfo = {member(self, "晨曦舰长", 0, std::uint32_t(Datas<Warships>().SelectPlayerShipID())),
                                   member("1000077", "潮汐", 1, 12007), member("1000102", "灯塔守夜人", 2, 0)}};
  team.METeamStatus = ETeamStatus_Header;
}

// Makes a new object on each call, so Withdraw can recognise its own by comparing references.
// KeyId is left unset here, and whoever stores the invitation has to set it.
static Ref<TeamInviteData> Invitation() {
  using PROTO_CLIENT_GLOBAL_ROOM::TSM_INVITE_MEMBER;
  return TeamInviteData{.InviteType = GlobalRoom_Invite,
                        .PlayerInviteData = Ref<TSM_INVITE_MEMBER>(
                            TSM_INVITE_MEMBER{.RoomID = 1450, .RoleName = "潮汐", .StdIndex = 111004})};
}
// Takes the invitation by value, so that the routine still holds it after BeInvited has returned.
static Routine Withdraw(Ref<TeamInviteData> invitation) {   // else every later screen would show it
  co_await Seconds(5);
  auto& waiting = Datas<Invitations>().TeamInviteDatas;
  const auto* own = waiting.TryGet(invitation->KeyId);
  // Within the five seconds the entry may have been removed or replaced by another invitation.
  // Then there is nothing of its own to withdraw.
  if (!own || own->front() != invitation) co_return;
  waiting.Clear();
  OnReceiveRemoveTeamInvite();
}
static void BeInvited() {
  const auto invitation = Invitation();
  // The key is set before storing, since Withdraw finds the entry through the invitation's own
  // KeyId. The entry is in the store before the interface is told to show it.
  invitation->KeyId = "room";
  Datas<Invitations>().TeamInviteDatas[invitation->KeyId] = {invitation};
  ShowTeamInviteUI();
  Withdraw(invitation);
}

// Constructing these entries is what registers them: Opener's constructor adds the function under
// the class name.
const Opener kOpeners[] = {
    {"InviteUILogic", BeInvited},
    {"InviteDialogUILogic", [] { ShowInviteDialog({Invitation(), {}, {}}); }},
    {"SocialPVPTeamUILogic",
     [] {
       GatherTeam();
       Open<SocialPVPTeamUILogic>();
     }},
    {"SocialPveTeamUILogic",
     [] {
       GatherTeam();
       // A reference into the store, not a copy, so the page opened below sees the changed type
       // and mode.
       stTeam& team = *Datas<SocialTeam>().SocialTeamInfo->Team;
       team.Team_Type = ETeamType_PVE;
       // The mode is the id of a row in the PVE table. Taking the first row gives one that exists,
       // whatever ids the table holds.
       team.Team_Mode = std::uint32_t(EveryRow<StdGlobalPVE>()[0]->Id);
       Open<SocialPveTeamUILogic>();
     }},
    {"TeamMainUILogic",
     [] {
       GatherParty();
       Open<TeamMainUILogic>();
     }},
    {"SocialTeamMemberInfo",
     [] {
       GatherTeam();
       // This is the role id of the second member in GatherTeam, the one who is ready. The two
       // have to be changed together.
       Open<SocialTeamMemberInfo>(SocialTeamMemberInfo::Shown{"1000077"});
     }},
};
