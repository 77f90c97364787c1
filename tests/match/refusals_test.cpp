// Rooms and teams when the server says no.
#include "tests/fixtures/refusals.h"
#include "data/global/esports/ban_pick.h"
#include "data/global/esports/rooms.h"
#include "data/global/matches/rooms.h"
#include "data/global/social/social_team.h"
#include "handlers/matches/esports.h"
#include "match/esports/MatchBattleRoomUILogic.h"
#include "match/rooms/BattleRoomMainUILogic.h"
#include "messages/PROTO_CLIENT_GLOBAL_ROOM.h"
#include "messages/PROTO_SOCIAL_ESPORTS.h"
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "messages/PROTO_SOCIAL_TEAM_PVP.h"
#include "social/teams/SocialPVPTeamUILogic.h"
#include "tests/fixtures/lobby_in_time.h"

// Makes the server refuse what a captain asks for by touch, and checks that his room, e-sports
// room or team is as it was. Each test first creates the place and passes time until it has
// arrived, then gives Try the screen, the refusal and the buttons, which are touched one after
// another on that same screen.
struct RefusedCaptain : LobbyInTime, testing::Test {
  template <class Error>
  void Try(UIBase& screen, FromServer<Error> refusal, const List<std::string>& buttons) {
    for (const std::string& button : buttons) {
      SCOPED_TRACE(button);
      // The wait belongs to the action, so that what the touch sets off has time to happen before
      // ExpectRefusal goes on.
      ExpectRefusal(*this, screen, refusal, [&] {
        Touch(screen, button);
        Pass(0.3f);
      });
    }
  }
};

TEST_F(RefusedCaptain, StaysInHisRoomAsItIs) {
  using namespace PROTO_CLIENT_GLOBAL_ROOM;
  SendToServerCreateRoom(111004, "", 3);
  Pass(1);
  Try(GetUI<BattleRoomMainUILogic>(), SM_ERROR, {"StartBattleButton", "TeamB/JoinButton", "JoinWatchingButton"});
  // Two of the buttons ask for another place, so TeamA shows that neither move was carried out.
  EXPECT_EQ(Datas<BattleRoom>().GetMyRoomTeamType(), int(TeamA));
}

TEST_F(RefusedCaptain, StaysInHisEsportsRoomAsItIs) {
  using namespace PROTO_SOCIAL_ESPORTS;
  SendServerEsprotCreateRoom(14, "");
  OpenMatchRoom();
  Pass(1);
  Try(GetUI<MatchBattleRoomUILogic>(), SCM_ESPORTS_ERROR, {"BanPickTeamA", "BanPickTeamB", "GameStartBtn"});
  EXPECT_EQ(GetEsportsMemeberCamp(room.role), int(ESportsCamp_Spare));
}

TEST_F(RefusedCaptain, StaysInHisTeamAsItIs) {
  using namespace PROTO_SOCIAL_TEAM;
  Send(PROTO_SOCIAL_TEAM_PVP::CSM_TEAMPVP_CREATE, {.Team_Mode = 1});
  Pass(1);
  Try(GetUI<SocialPVPTeamUILogic>(), SCM_TEAM_ERROR, {"FindMemberButton"});
  EXPECT_TRUE(Datas<SocialTeam>().SocialTeamInfo);
}
