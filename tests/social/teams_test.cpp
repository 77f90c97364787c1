// The room of the player's team, and the invitations that lead into one.
#include "data/global/matches/team.h"
#include "data/global/player/player.h"
#include "match/invitations/InviteUILogic.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "social/teams/SocialPVPTeamUILogic.h"
#include "tests/fixtures/lobby.h"
using namespace PROTO_SOCIAL_TEAM;

namespace {
struct TeamsOfMatches : Lobby, testing::Test {
  TeamsOfMatches() { Datas<Player>().PlayerInfo = PROTO_ROLE::TcltRoleInfo{.Id = "me"}; }
  static stTeamMember Member(const char* role, std::uint32_t place, bool isCaptain = false) {
    return {.Role = stRole{.RoleID = role, .RoleName = role}, .Position = place, .IsCaptain = isCaptain};
  }
  void Come(const char* captain) {
    const bool isOwn = std::string(captain) == "me";
    Receive(SCM_TEAM_INFO,
            {.Team = stTeam{.TeamID = "1",
                            .Team_Type = ETeamType_PVP,
                            .Team_Mode = 1,
                            .Member_CountMax = 3,
                            .Captain_RoleID = captain,
                            .Members = {Member("other", 0, !isOwn), Member("third", 1), Member("me", 2, isOwn)}}});
    Pass(1);
  }
  SocialPVPTeamUILogic& room = GetUI<SocialPVPTeamUILogic>();
};
}

TEST_F(TeamsOfMatches, ShowsTheCaptainThenThePlayerThenTheOthers) {
  Come("other");
  ASSERT_TRUE(room.IsVisible());
  EXPECT_EQ(TextsOf(room, "PlayerName"), "other, me, third");
  Touch(room, "ReadyButton");
  EXPECT_EQ(CountSent(CSM_TEAM_MATCH_ENTER), 0);
  Receive(SCM_TEAM_QUIT, {.Member_RoleID = "other"});
  Receive(SCM_TEAM_CAPTAIN_SWAP, {.OldCaptain_RoleID = "other", .NewCaptain_RoleID = "me"});
  EXPECT_EQ(TextsOf(room, "PlayerName"), "me, third");
  EXPECT_EQ(TextOf(room, "TeamNumber"), "2");
}

TEST_F(TeamsOfMatches, WhoWasKickedFindsNoRoomBelowOtherScreens) {
  Come("other");
  EXPECT_TRUE(Datas<Team>().IsTheTeam());
  room.ShowInvitePlayerFrame();
  Pass(1);
  Receive(SCM_TEAM_QUIT, {.Member_RoleID = "me"});
  Pass(2);
  EXPECT_FALSE(Datas<Team>().IsTheTeam());
  EXPECT_FALSE(room.IsVisible());
  EXPECT_FALSE(IsOpenByName("SocialPVPTeamUILogic") || IsOpenByName("SocialPveInvitePlayerFrame"));
}

TEST_F(TeamsOfMatches, InvitationsAreAnsweredOneByOne) {
  for (const char* inviter : {"ann", "ben"})
    Receive(SCM_TEAM_INVITE, {.Inviter_Role = stRole{.RoleID = inviter, .RoleName = inviter},
                              .TeamID = inviter,
                              .Team_Type = ETeamType_PVP});
  auto& list = GetUI<InviteUILogic>();
  list.ShowUI(nullptr);
  Touch(list, "OpenInviteButton");
  EXPECT_EQ(TextsOf(list, "PlayerName"), ":ann, :ben");
  const auto answer = [&](const char* button) { Touch(GetUIGameObject(CellOf(list, "InviteGrid", 0), button)); };
  answer("NoButton");
  EXPECT_EQ(Sent(CSM_TEAM_REFUSE).Inviter_RoleID.Get(), "ann");
  answer("YesButton");
  EXPECT_EQ(Sent(CSM_TEAM_JOIN).Inviter_RoleID.Get(), "ben");
  EXPECT_FALSE(list.IsVisible());
}
