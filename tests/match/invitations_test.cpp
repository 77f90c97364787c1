// Invitations into another captain's team: both sides hear what becomes of them.
#include "core/device/game_prefs.h"
#include "core/text/server_time.h"
#include "data/global/matches/team.h"
#include "data/tables/queries.h"
#include "engine/assets/interface_check.h"
#include "engine/widgets/interface.h"
#include "handlers/social/team.h"
#include "match/invitations/InviteUILogic.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_CLIENT_GLOBAL_ROOM.h"
#include "messages/PROTO_CLIENT_TEAM.h"
#include "tables/StdTeamMode.h"
#include "tables/StdWarship.h"
#include "tests/fixtures/lobby_in_time.h"
#include "ui/common/dialogs/DialogUILogic.h"
using namespace PROTO_CLIENT_TEAM;

struct InvitedCaptain : LobbyInTime, testing::Test {
  InvitedCaptain() {
    ann.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo = PROTO_ROLE::TcltRoleInfo{.Id = ann.role, .Name = "Ann"};
    Ask(ann, CM_CREATE_TEAM, {.Team_Mode = 1});
  }
  void Invite() {
    // The half second lets the request go to the server and on to the player, so callers can look
    // at Waiting() or heard right away.
    Ask(ann, CM_INVITE_MEMBER, {.RoleID = {room.role}});
    Pass(0.5f);
  }
  static std::size_t Waiting() { return Datas<Invitations>().TeamInviteDatas.Count(); }
  // Declared ahead of ann because her handler writes to it: members are initialised in order, and
  // a later one would be set to 0 after she is already listening.
  std::uint32_t heard = 0;   // by Ann: an error
  standin::Room ann = Other("ann", [this](Command command, const std::string& body) {
    if (command == SM_ERROR) heard = Decode<TSM_ERROR>(body).error_code;
  });
};

TEST_F(InvitedCaptain, AnswersUntilTheTeamIsNoMore) {
  // An hour is far longer than an invitation lasts, so an expiry that mixed the two clocks would
  // show at once.
  SetServerTime(CurServerTime() + 3600);   // its clock isn't the device's
  Invite();
  auto& list = GetUI<InviteUILogic>();
  list.ShowUI(nullptr);
  Pass(0.5f);
  Touch(list, "OpenInviteButton");
  Pass(1);
  EXPECT_EQ(Waiting(), 1u);
  Ask(ann, CM_DISBAND_TEAM);
  Pass(0.5f);
  EXPECT_EQ(Waiting(), 0u);
  EXPECT_FALSE(list.IsVisible());
}

TEST_F(InvitedCaptain, TheButtonCoversNoControlOfAnyPage) {
  Invite();
  auto& list = GetUI<InviteUILogic>();
  list.ShowUI(nullptr);
  for (const char* name : {"StorageUILogic", "StarAtlasUILogic", "ResearchTreeUILogic"}) {
    OpenByName(name);
    Pass(2);
    const auto page = UIByName(name);
    ASSERT_TRUE(page->IsVisible()) << name;
    // CheckReach() lists the controls that can't be touched, so an empty list means the button
    // hides none of them. The next check asks the reverse: the button itself must stay within
    // reach above the page.
    EXPECT_EQ(CheckReach(*page->GetGameObject()), List<std::string>()) << name;
    EXPECT_TRUE(ClickPoint(*GetUIGameObject(*list.GetGameObject(), "OpenInviteButton"))) << name;
  }
}

TEST_F(InvitedCaptain, WhoIsInvitedOnceMoreHasTimeFromThenOn) {
  Invite();
  auto& list = GetUI<InviteUILogic>();
  list.ShowUI(nullptr);
  Pass(20);
  Invite();
  Touch(list, "OpenInviteButton");
  // By now the first invitation is about 36 s old and the second 15.5 s. One entry is left, so the
  // second renewed the first instead of adding to it; 20 s later that one has run out as well.
  Pass(15);
  EXPECT_EQ(Waiting(), 1u);
  Pass(20);
  EXPECT_EQ(Waiting(), 0u);
}

TEST_F(InvitedCaptain, AnswersAllWhoCallHimIntoTheSameRoom) {
  namespace Rooms = PROTO_CLIENT_GLOBAL_ROOM;
  // Both calls name room 7, so they share one entry, and a single touch on its YesButton settles
  // them together.
  for (const char* inviter : {"ben", "cid"})
    Receive(Rooms::SM_INVITE_MEMBER, {.RoomID = 7, .RoleID = inviter, .RoleName = inviter});
  EXPECT_EQ(Waiting(), 1u);
  auto& list = GetUI<InviteUILogic>();
  list.ShowUI(nullptr);
  Pass(0.5f);
  Touch(list, "OpenInviteButton");
  Pass(0.5f);
  Touch(GetUIGameObject(CellOf(list, "InviteGrid", 0), "YesButton"));
  Pass(0.5f);
  EXPECT_EQ(Waiting(), 0u);
}

TEST_F(InvitedCaptain, HasNoWayIntoARoomThatWasClosed) {
  namespace Rooms = PROTO_CLIENT_GLOBAL_ROOM;
  constexpr int kCoralRing = 111004;
  Ask(ann, Rooms::CM_CREATE_ROOM, {.StdIndex = kCoralRing, .NumPlayer = 3});
  Ask(ann, Rooms::CM_INVITE_MEMBER, {.RoleID = {room.role}});
  Pass(0.5f);
  EXPECT_EQ(Waiting(), 1u);
  // Nobody has answered and only half a second passes, so it is the closing of the room that takes
  // the entry away.
  Ask(ann, Rooms::CM_DISBAND_ROOM, {});
  Pass(0.5f);
  EXPECT_EQ(Waiting(), 0u);
}

TEST_F(InvitedCaptain, TellsWhyHeDoesntCome) {
  // With both settings at 0 the invitation is turned down without being listed, and ann gets a
  // code of her own for that.
  GamePrefs::SetIntValue(PrefsType_FriendTeam, 0);
  GamePrefs::SetIntValue(PrefsType_GuildTeam, 0);
  Invite();
  EXPECT_EQ(Waiting(), 0u);
  EXPECT_EQ(heard, std::uint32_t(PROTO_ERROR::eError_Team_Refuse_All));
  // heard isn't reset in between. The refusal by hand has another code, so the last check can't
  // pass on the earlier error.
  GamePrefs::SetIntValue(PrefsType_FriendTeam, 1);
  GamePrefs::SetIntValue(PrefsType_GuildTeam, 1);
  Invite();
  auto& list = GetUI<InviteUILogic>();
  list.ShowUI(nullptr);
  Pass(0.5f);
  Touch(list, "OpenInviteButton");
  Pass(0.5f);
  Touch(GetUIGameObject(CellOf(list, "InviteGrid", 0), "NoButton"));
  Pass(0.5f);
  EXPECT_EQ(heard, std::uint32_t(PROTO_ERROR::eError_Team_Target_Refuse));
}

TEST_F(InvitedCaptain, AModeThatBarsAShipNamesHerCaptain) {
  SetLocalText("ID_Team_UpdateModeDesc", "not with {0}");
  const auto ship = FirstRow<StdWarship>(&StdWarship::level, 5);
  // The ship is of level 5 and this mode ends below that, so the change must be refused. The team
  // then stays in mode 6, in which it was created.
  const auto mode = FirstRow<StdTeamMode>([](const StdTeamMode& row) { return row.max_ship_level < 5; });
  SendToServerCreateTeam({.WarshipStdID = std::uint32_t(ship->id), .Team_Mode = 6});
  Pass(1);
  SendToServerChangeMode(std::uint32_t(mode->battle_mode), std::uint32_t(mode->mode_id));
  Pass(0.5f);
  EXPECT_EQ(TextOf(GetUI<DialogUILogic>(), "Description"), "not with Mara");
  EXPECT_EQ(Datas<Team>().TeamRoomMode, 6u);
}
