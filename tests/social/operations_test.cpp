// Battles of a team against the computer.
#include "data/global/player/player.h"
#include "data/global/social/social_team.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "messages/PROTO_SOCIAL_TEAM_PVE.h"
#include "tests/fixtures/lobby.h"
using namespace PROTO_SOCIAL_TEAM;
using namespace PROTO_SOCIAL_TEAM_PVE;

namespace {
struct Operations : Lobby, testing::Test {
  Operations() {
    Datas<Player>().PlayerInfo = PROTO_ROLE::TcltRoleInfo{.Id = "me"};
    Receive(SCM_TEAM_INFO, {.Team = stTeam{.TeamID = "1",
                                           .Team_Type = ETeamType_PVE,
                                           .Team_Mode = 1011,
                                           .Member_CountMax = 5,
                                           .Captain_RoleID = "ann",
                                           .Members = {stTeamMember{.Role = stRole{.RoleID = "ann"}, .IsCaptain = true},
                                                       stTeamMember{.Role = stRole{.RoleID = "me"}, .Position = 1}}}});
    Pass(1);
  }
};
}

TEST_F(Operations, AMemberIsAskedUntilItIsCalledOff) {
  Receive(SCM_TEAMPVE_BATTLECONFIRM, {.time = 30});
  Answer();
  EXPECT_TRUE(Sent(CSM_TEAMPVE_BATTLECONFIRM).isready);
  Receive(SCM_TEAMPVE_BATTLECONFIRM, {.time = 30});
  Pass(1);
  EXPECT_TRUE(IsOpenByName("DialogUILogic"));
  Receive(SCM_TEAMPVE_BATTLECONFIRMINFO, {.roleid = "ann"});
  Dispatch(SCM_TEAMPVE_BATTLECONFIRMCANCL, "");
  Pass(1);
  EXPECT_FALSE(IsOpenByName("DialogUILogic"));
  EXPECT_EQ(CountSent(CSM_TEAMPVE_BATTLECONFIRM), 1);
}
