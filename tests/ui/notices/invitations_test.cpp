// The card that invites: what it says, how long it waits, what an answer does.
#include "tests/fixtures/lobby.h"

#include "data/global/matches/team.h"
#include "data/global/social/friend_records.h"
#include "handlers/matches/invitations.h"
#include "login/DownloadResUILogic.h"
#include "messages/PROTO_CLIENT_GLOBAL_ROOM.h"
#include "messages/PROTO_CLIENT_TEAM.h"
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "tables/StdGlobalPVE.h"
#include "tables/StdGlobalRoom.h"
#include "tests/fixtures/reef_elsewhere.h"
#include "tests/fixtures/strange_names.h"
#include "ui/notices/InviteNotice.h"

namespace {
struct InviteSample : Screen {
  Slot<InviteNotice> mCard{this, "Card"};
};
const TemplateOf<InviteSample> kSample{"InviteSample"};
struct WindowOverIt : Screen {
  bool IsHidePreUI() const override { return false; }
};
const TemplateOf<WindowOverIt> kWindow{"WindowOverIt"};

struct InvitationCard : Lobby, testing::Test {
  InvitationCard() {
    AddTemplates(
        "@ InviteSample new screen\n  Card use=InvitePanel at=0,0\n@ WindowOverIt new screen\n  Ground fill tap\n",
        "test");
    SetLocalText("ID_RoomQieCuoModel", "Sparring");
    SetMetaData(StdGlobalRoom{.ID = 3, .PlayMode = 1, .MapName = {"Reef"}});
    Open<InviteSample>();
    Pass(0.5f);
  }
  template <class Message>
  void Invite(AllInviteType type, const std::string& key, const Message& message) {
    KeepInvitation(type, key, Ref<Message>(message));
  }
  InviteSample& screen = GetUI<InviteSample>();
};
}   // namespace

TEST_F(InvitationCard, WaitsTenSecondsAndThenTurnsIntoAButton) {
  Invite(GlobalRoom_Invite, "room1",
         PROTO_CLIENT_GLOBAL_ROOM::TSM_INVITE_MEMBER{.RoomID = 8, .RoleID = "7", .RoleName = "Ann", .StdIndex = 3});
  EXPECT_EQ(TextOf(screen, "RoomRoleName"), "Ann");
  EXPECT_EQ(TextOf(screen, "RoomInviteDesc"), "Sparring    Reef");
  for (int i = 0; i < 99; ++i) {
    Pass(0.1f, 0.1f);
    screen.mCard->DisplayTimer();
  }
  EXPECT_TRUE(IsShown(screen, "InvitePoint"));
  Pass(0.2f, 0.2f);
  screen.mCard->DisplayTimer();
  EXPECT_FALSE(IsShown(screen, "InvitePoint"));
  EXPECT_TRUE(IsShown(screen, "InviteBtn"));
}

TEST_F(InvitationCard, ItsTimeBeginsWhenNothingCoversIt) {
  Open<WindowOverIt>();
  Pass(0.5f);
  Invite(NomalTeam_Invite, "t", PROTO_CLIENT_TEAM::TSM_TEAM_INVITE{.Inviter_RoleID = "9"});
  const auto wait = [&](int tenths) {
    for (int i = 0; i < tenths; ++i) {
      Pass(0.1f, 0.1f);
      screen.mCard->DisplayTimer();
    }
    return IsShown(screen, "InvitePoint");
  };
  EXPECT_TRUE(wait(150));
  CloseByName("WindowOverIt");
  Pass(0.5f);
  EXPECT_TRUE(wait(90));
  EXPECT_FALSE(wait(20));
}

TEST_F(InvitationCard, AnAnswerTakesTheInvitationAway) {
  Invite(NomalTeam_Invite, "team1",
         PROTO_CLIENT_TEAM::TSM_TEAM_INVITE{.Inviter_RoleID = "7", .Inviter_RoleName = "Ann", .TeamID = "t"});
  PROTO_SOCIAL_TEAM::TSCM_TEAM_INVITE social{.Inviter_Role =
                                                 PROTO_SOCIAL_TEAM::stRole{.RoleID = "9", .RoleName = "Ben"}};
  Invite(SocialPve_Invite, "pve1", social);
  EXPECT_EQ(TextOf(screen, "PveRoleName"), "Ben");
  Touch(screen, "YesButton");
  EXPECT_EQ(Sent(PROTO_SOCIAL_TEAM::CSM_TEAM_JOIN).Inviter_RoleID, "9");
  EXPECT_EQ(Datas<Invitations>().TeamInviteDatas.Count(), 1u);
  screen.mCard->Refresh();
  EXPECT_EQ(TextOf(screen, "TeamRoleName"), "Ann");
  screen.mCard->Show(nullptr);
  Touch(screen, "NoButton");
  EXPECT_EQ(Sent(PROTO_CLIENT_TEAM::CM_REFUSE_INVITE).Inviter_RoleID, "7");
  EXPECT_EQ(Datas<Invitations>().TeamInviteDatas.Count(), 0u);
  EXPECT_FALSE(IsShown(screen, "InviteBtn"));
}

TEST_F(InvitationCard, AWithdrawnOneGivesWayToTheNext) {
  Invite(GlobalRoom_Invite, "5", PROTO_CLIENT_GLOBAL_ROOM::TSM_INVITE_MEMBER{.RoleID = "7", .RoleName = "Ann"});
  Invite(NomalTeam_Invite, "t", PROTO_CLIENT_TEAM::TSM_TEAM_INVITE{.Inviter_RoleID = "9", .Inviter_RoleName = "Ben"});
  EXPECT_EQ(TextOf(screen, "TeamRoleName"), "Ben");
  Receive(PROTO_CLIENT_TEAM::SM_REMOVE_TEAM_INVITE, {.TeamId = "t"});
  EXPECT_TRUE(IsShown(screen, "InvitePoint"));
  Touch(screen, "YesButton");
  EXPECT_EQ(Sent(PROTO_CLIENT_GLOBAL_ROOM::CM_ACCEPT_INVITE).InviterRoleID, "7");
  Invite(NomalTeam_Invite, "t", PROTO_CLIENT_TEAM::TSM_TEAM_INVITE{.Inviter_RoleID = "9"});
  Receive(PROTO_CLIENT_TEAM::SM_REMOVE_TEAM_INVITE, {.TeamId = "t"});
  EXPECT_FALSE(IsShown(screen, "InvitePoint") || IsShown(screen, "InviteBtn"));
}

TEST_F(InvitationCard, WhoInvitesAndWhoRefusesIsNamedAsHeWroteIt) {
  using namespace PROTO_CLIENT_GLOBAL_ROOM;
  Receive(SM_INVITE_MEMBER, {.RoomID = 8, .RoleID = "7", .RoleName = kStrange, .StdIndex = 3});
  EXPECT_EQ(ExpectAsWritten(*screen.GetGameObject()), 1);
  SetLocalText("ID_Room_RefuseInvice", "[ffff00]{0}[-] refuses");
  Receive(SM_REFUSE_INVITE, {.InviterRoleName = kStrange});
  EXPECT_EQ(StripMarkup(Toasts().back()), kStrange + " refuses");
}

TEST_F(InvitationCard, AMapThatIsntHereIsOfferedFirst) {
  const ReefElsewhere reef;
  SetMetaData(StdGlobalPVE{.Id = 4, .DownloadMapid = "Reef"});
  using namespace PROTO_SOCIAL_TEAM;
  Invite(SocialPve_Invite, "pve1", TSCM_TEAM_INVITE{.Inviter_Role = stRole{.RoleID = "9"}, .MapId = 4});
  Touch(screen, "YesButton");
  EXPECT_TRUE(IsShown(GetUI<DownloadResUILogic>(), "goChoose"));
  EXPECT_EQ(CountSent(CSM_TEAM_JOIN), 0);
}
