// The room of the player's team, and the invitations that lead into one.
#include "core/device/game_quality.h"
#include "core/doors/dialogs.h"
#include "core/doors/screens.h"
#include "core/lookups/player_names.h"
#include "core/lookups/ship_names.h"
#include "data/global/esports/rooms.h"
#include "data/global/guild/guild.h"
#include "data/global/matches/match_records.h"
#include "data/global/matches/rooms.h"
#include "data/global/matches/season.h"
#include "data/global/matches/team.h"
#include "data/global/player/player.h"
#include "data/global/player/server_settings.h"
#include "data/global/social/chat.h"
#include "data/global/social/chat_blacklist.h"
#include "data/global/social/chat_messages.h"
#include "data/global/social/friends.h"
#include "data/global/social/social_team.h"
#include "data/global/social/team_ships.h"
#include "data/tables/meta_data.h"
#include "data/tables/variable_ids.h"
#include "engine/widgets/scroll_view.h"
#include "handlers/matches/esports.h"
#include "handlers/matches/rooms.h"
#include "handlers/player/role_queries.h"
#include "handlers/social/social_team.h"
#include "handlers/social/team.h"
#include "match/invitations/InviteDialogUILogic.h"
#include "match/invitations/InviteUILogic.h"
#include "messages/CHAT_SERVICE.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_CLIENT_TEAM.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_MATCH.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "messages/PROTO_SOCIAL_TEAM_PVE.h"
#include "messages/PROTO_WARSHIP.h"
#include "net/codec/record_json.h"
#include "social/teams/SocialPVPTeamSelectShipFrame.h"
#include "social/teams/SocialPVPTeamUILogic.h"
#include "social/teams/TeamMainUILogic.h"
#include "social/teams/TeamModeUILogic.h"
#include "tables/StdGlobalVariables.h"
#include "tables/StdHeadSkin.h"
#include "tables/StdWarship.h"
#include "teams/SocialTeamChat.h"
#include "teams/live_voice.h"
#include "tests/fixtures/captain_here.h"
#include "tests/fixtures/lobby.h"
#include "tests/fixtures/lost_line.h"
#include "tools/standin/servers/world/whole.h"
#include "ui/notices/ClickPlayerCheckInfoUILogic.h"
using namespace PROTO_SOCIAL_TEAM;

namespace {
// Server messages are handed to the client here with Receive, time is moved on with Pass, and what
// the screens show or send is then read back. Come puts the player "me" into a team of three, and
// many of the tests start from it and then change that team with further messages. An older kind
// of team, with its own messages, data and screen, is tested beside the newer one, for the two
// exist together in the client. The last test uses another fixture and asks for teams and rooms
// through the client's own calls. Order matters throughout: a message must arrive and some time
// must pass before the screen is read.
struct TeamsOfMatches : Lobby, testing::Test {
  TeamsOfMatches() { Datas<Player>().PlayerInfo = PROTO_ROLE::TcltRoleInfo{.Id = "me"}; }
  // Id and name are the same text, so a test can compare the names read from the room with the ids
  // that it sent.
  static stTeamMember Member(const char* role, std::uint32_t place, bool isCaptain = false) {
    return {.Role = stRole{.RoleID = role, .RoleName = role}, .Position = place, .IsCaptain = isCaptain};
  }
  // The argument should be "me" or "other": the captain's mark goes to one of these two, and with
  // another name it would disagree with Captain_RoleID. The player stands at place 2, behind
  // "third", so that an order by place alone can be told from the room's own order.
  void Come(const char* captain) {
    // Turned into a std::string first, since comparing two char pointers would compare addresses
    // and not the text.
    const bool isOwn = std::string(captain) == "me";
    Receive(SCM_TEAM_INFO,
            {.Team = stTeam{.TeamID = "1",
                            .Team_Type = ETeamType_PVP,
                            .Team_Mode = 1,
                            .Member_CountMax = 6,
                            .Captain_RoleID = captain,
                            .Members = {Member("other", 0, !isOwn), Member("third", 1), Member("me", 2, isOwn)}}});
    // The room opens in the frames after the message, so a test that reads it at once would find
    // it still closed.
    Pass(1);
  }
  // A single label gives its bare text without a separator, which lets a test compare the whole
  // result with one mode's name.
  static std::string ModesIn(const SceneObject& list) {
    std::string modes;
    for (const auto& label : list.GetBelow<Label>()) modes += (modes.empty() ? "" : ", ") + label->text;
    return modes;
  }
  SocialPVPTeamUILogic& room = GetUI<SocialPVPTeamUILogic>();
};
}

// The places sent are other 0, third 1, me 2, yet "me" must be read before "third": the captain
// comes first, then the player, and the rest follow.
TEST_F(TeamsOfMatches, ShowsTheCaptainThenThePlayerThenTheOthers) {
  Datas<LobbyFlags>().MemberInfoDetialState = 1;   // by an invitation in the chat
  Come("other");
  ASSERT_TRUE(room.IsVisible());
  EXPECT_EQ(Datas<LobbyFlags>().MemberInfoDetialState, 0) << "else it would open by itself some time later";
  EXPECT_EQ(TextsOf(room, "PlayerName"), "other, me, third");
  // The player isn't captain yet, so his touch on this button mustn't ask for a match.
  Touch(room, "ReadyButton");
  EXPECT_EQ(CountSent(CSM_TEAM_MATCH_ENTER), 0);
  // The captain's leaving names no successor; that comes in a message of its own. Three members
  // less one make the "2" below, and the new captain moves to the front.
  Receive(SCM_TEAM_QUIT, {.Member_RoleID = "other"});
  Receive(SCM_TEAM_CAPTAIN_SWAP, {.OldCaptain_RoleID = "other", .NewCaptain_RoleID = "me"});
  EXPECT_EQ(TextsOf(room, "PlayerName"), "me, third");
  EXPECT_EQ(TextOf(room, "TeamNumber"), "2");
  EXPECT_EQ(TextOf(room, "ChangeTeamName/Label"), Localise("ID_ChangeRoomName"));
}

TEST_F(TeamsOfMatches, ATalkStaysWhereItIsRead) {
  Come("other");
  const auto say = [&](const char* who) {
    Receive(SCM_TEAM_CHAT, {.Chat_Role = stRole{.RoleID = who, .RoleName = who}, .Chat_Text = "hello"});
    Pass(0.2f);
  };
  // Thirty lines are meant to fill more than the view has room for, otherwise there would be
  // nothing to scroll and both halves of the test would prove nothing.
  for (int i = 0; i < 30; ++i) say("other");
  // The table holds just the lines. What moves is the scroll view above it, so its position is
  // what tells where the reader is.
  ScrollView& view = *GetUIGameObject(*room.GetGameObject(), "ChatTable")->GetInParents<ScrollView>();
  const float end = view.Object().position.y;
  say("third");
  EXPECT_GT(view.Object().position.y, end) << "who reads its end follows it";
  // This takes the reader away from the end, as if he were looking for an earlier line. From here
  // a new line mustn't move the view at all, hence the exact comparison below.
  view.SetDragAmount(0, 0.3f);
  const float read = view.Object().position.y;
  say("third");
  EXPECT_EQ(view.Object().position.y, read);
}

// The voice channel of a team bears the team's id. Joining the team must replace the channel
// "fleet" that is still open, or the player would go on talking to people who aren't in the room.
TEST_F(TeamsOfMatches, HearAMateWhoTalkedToHisFleetBefore) {
  Datas<Guild>().GuildInfo = PROTO_CLIENT_FLEET::TSM_FLEET_INFO{.fleetid = "fleet"};
  // The setting and the channel are reached through static names and not through the fixture, so
  // the test puts both back at its end.
  GameQuality::RealVoice.Set(true);
  LiveVoice::SDKJoinChannel("fleet", false, true);   // in the cup's room, which is closed by now
  Come("other");
  EXPECT_EQ(LiveVoice::ChannelName(), "1");
  LiveVoice::SDKLeaveChannel();
  GameQuality::RealVoice.Set(false);
}

TEST_F(TeamsOfMatches, TheCaptainIsOfferedOpenModesOnly) {
  using PROTO_MATCH::TModeStatus;
  OpenMetaData();
  // The first touch opens the box with the modes and the second closes it again, so that the next
  // call starts from a closed box. The texts are read in between, while the list is there.
  const auto offered = [&] {
    Come("me");
    Touch(room, "BattleType/Button");
    Pass(0.5f);
    const std::string modes = ModesIn(*GetUIGameObject(*room.GetGameObject(), "BattleType/Box/List"));
    Touch(room, "BattleType/Button");
    Pass(0.5f);
    return modes;
  };
  // Both names come from the tables, so the test holds for whatever the modes are called there.
  const std::string normal = GetMatchModeData(1)->ModeName, ladder = GetMatchModeData(2)->ModeName;
  EXPECT_NE(offered().find(ladder), std::string::npos) << "nothing was told";
  // Mode 2 is listed without is_open, which counts as closed. Before this message no mode has a
  // state, and then the ladder is still offered: silence isn't taken for a refusal.
  Receive(PROTO_MATCH::SM_ROOM_MATCH_INIT,
          {.Mode = {TModeStatus{.mode_id = 1, .is_open = true}, TModeStatus{.mode_id = 2}}});
  // Equality and not a search: a second mode in the list would add a separator and its own name,
  // and so fail.
  EXPECT_EQ(offered(), normal);
}

// A ship's own table row says which types she may stand in for, while the member's record says
// which of them was chosen. The choice counts only if the row allows it.
TEST_F(TeamsOfMatches, OnlyAShipThatMayStandInCountsAsAnotherType) {
  // "2|3" lists the types that ship 1 may replace; ship 2 has no such list.
  SetMetaData(StdWarship{.id = 1, .type = Ship_Type_Special, .ReplaceShipType = "2|3"});
  SetMetaData(StdWarship{.id = 2, .type = Ship_Type_QuZhuJian});
  const auto counts = [](std::uint32_t ship, std::uint32_t replaces) {
    return CountShipTypes(stTeam{.Members = {stTeamMember{.WarshipStdID = ship, .ReplaceShipType = replaces}}});
  };
  // Types count from 1 and places in the result from 0. Ship 1 standing in for type 3 adds one to
  // the third place; without a choice she is counted in the sixth, that of her own type. Ship 2
  // keeps the second place, although a 3 is left in the member's record.
  EXPECT_EQ(counts(1, 3), (ShipCounts{0, 0, 1}));
  EXPECT_EQ(counts(1, 0), (ShipCounts{0, 0, 0, 0, 0, 1}));
  EXPECT_EQ(counts(2, 3), (ShipCounts{0, 1})) << "he had another ship before";
}

// The player owns one ship of each of two kinds. Whichever kind the two others have taken, the
// frame must propose the other one.
TEST_F(TeamsOfMatches, AShipIsProposedThatTheTeamStillHasRoomFor) {
  using PROTO_WARSHIP::TWarshipData;
  constexpr std::uint32_t kCarrier = 14013, kDestroyer = 12001, kAnyLevel = 6;
  OpenMetaData();
  Receive(PROTO_WARSHIP::SM_WARSHIP_LIST,
          {.Warships = {TWarshipData{.StdWarshipID = kCarrier, .Rank = 9, .Equiped = 1},
                        TWarshipData{.StdWarshipID = kDestroyer, .Rank = 1, .Equiped = 1}}});
  // Both directions are tried, since a frame that simply proposed the first or the strongest ship
  // would pass one of them by chance. Only the first pair is spelt out; the second takes its type
  // from it.
  for (const auto& [others, proposed] : {std::pair(kDestroyer, kCarrier), {kCarrier, kDestroyer}}) {
    stTeam team{.TeamID = "1",
                .Team_Type = ETeamType_PVP,
                .Team_Mode = kAnyLevel,
                .Match_Mode = 1,
                .Captain_RoleID = "other",
                .Members = {Member("other", 0, true), Member("third", 1), Member("me", 2)}};
    // When the frame opens, just the captain has a ship. The other member's choice comes later, so
    // the proposal has to follow the team's changes and can't be settled once at opening.
    team.Members[0]->WarshipStdID = others;
    Receive(SCM_TEAM_INFO, {.Team = team});
    Pass(1);
    auto& ships = Open<SocialPVPTeamSelectShipFrame>();
    Pass(0.5f);   // the third one chooses meanwhile
    Receive(SCM_TEAM_CHANGE_WARSHIP, {.Member_RoleID = "third", .Warship_StdID = others});
    Pass(0.5f);
    // Nothing was picked by hand, so what is sent now is what the frame itself proposed.
    Touch(ships, "SureOkButton");
    Pass(0.5f);
    EXPECT_EQ(Sent(CSM_TEAM_CHANGE_WARSHIP).WarshipStdID, proposed);
  }
}

// IsOpenSearchMember stays true in both rounds. What hides the sign of the search is the number of
// places alone.
TEST_F(TeamsOfMatches, MembersAreSoughtOnlyWhileThereIsRoom) {
  Come("me");
  stTeam team = *Datas<SocialTeam>().SocialTeamInfo->Team;
  team.IsOpenSearchMember = true;
  // The team has three members: of 4 places one is free and the search is shown, of 3 none is left
  // and it disappears.
  for (const std::uint32_t places : {4, 3}) {
    team.Member_CountMax = places;
    Receive(SCM_TEAM_INFO, {.Team = team});
    Pass(1);
    EXPECT_EQ(IsShown(room, "FindMemberIng"), places > 3);
  }
}

// Two times run here. The one that is shown counts from the start of the search, while the one
// that leads to the question begins again whenever somebody joins.
TEST_F(TeamsOfMatches, WhoWaitsForMembersIsAskedOnceNobodyHasComeForLong) {
  // The question is due after 30 seconds without a newcomer.
  SetMetaData(StdGlobalVariables{.ID = Variable::LongSearch, .type_int = 30});
  Come("me");
  stTeam team = *Datas<SocialTeam>().SocialTeamInfo->Team;
  team.IsOpenSearchMember = true;
  Receive(SCM_TEAM_INFO, {.Team = team});
  Pass(20);
  Receive(SCM_TEAM_JOIN, {.Member = Member("fourth", 3)});
  // The search is now 20 + 15 = 35 seconds old, which is past the limit of 30, but the last
  // newcomer came just 15 seconds ago. So the label reads 00:35 and nothing is asked yet.
  Pass(15);
  EXPECT_EQ(TextOf(room, "FindTimeValue"), "00:35") << "the search goes on";
  EXPECT_FALSE(IsOpenByName("DialogUILogic"));
  // 15 + 16 = 31 seconds since "fourth" joined, so the question must be open now.
  Pass(16);
  EXPECT_TRUE(IsOpenByName("DialogUILogic"));
}

// Both the start of the search and the player's consent belong to one team. If either outlived it,
// the next team would show a wrong time or wouldn't let him go at once.
TEST_F(TeamsOfMatches, ANewTeamKnowsNothingOfTheLastOne) {
  using namespace PROTO_SOCIAL_TEAM_PVE;
  Come("other");
  stTeam info = *Datas<SocialTeam>().SocialTeamInfo->Team;
  info.IsOpenSearchMember = true;
  const auto search = [&](const char* team) {
    info.TeamID = team;
    Receive(SCM_TEAM_INFO, {.Team = info});
    // The half second keeps the reading away from the change of a second, so that the label is
    // steadily 00:05.
    Pass(5.5f);
  };
  search("2");
  // The player agrees in team 2. Leaving team 3 with a single touch, further down, shows that this
  // consent ended with team 2.
  Receive(SCM_TEAMPVE_BATTLECONFIRMINFO, {.roleid = "me", .isready = true});
  Dispatch(SCM_TEAM_DELETE, "");
  // A minute passes without a team. A start time kept from team 2 would give well over a minute
  // below instead of five seconds.
  Pass(60);
  search("3");
  EXPECT_EQ(TextOf(room, "FindTimeValue"), "00:05");
  Touch(room, "ExitButton");
  EXPECT_EQ(CountSent(CSM_TEAM_QUIT), 1) << "he had agreed to sail with the others";
}

TEST_F(TeamsOfMatches, WhoSearchesForATeamFindsItsWindowAgain) {
  auto& modes = Open<TeamModeUILogic>();
  Pass(0.5f);
  // A PVEId marks a search for an operation, which this window must leave alone although IsSearch
  // is set.
  Receive(SCM_TEAM_MEMBER_INFO, {.IsSearch = true, .PVEId = 4});
  Pass(30);
  EXPECT_FALSE(IsShown(modes, "TeamMatch")) << "operations have a page of their own";
  Receive(SCM_TEAM_MEMBER_INFO, {.Match_Mode = 1, .IsSearch = true});
  Pass(70);
  // The window closes while the search goes on, so the time can't be kept in the window's own
  // counting alone.
  modes.OnClose();
  Pass(1);
  Open<TeamModeUILogic>();
  Pass(1);
  // 70 seconds of search and about two for closing and opening give 01:1 and one more digit. Had
  // the 30 seconds of the operation been counted as well, it would read about 01:42. The last
  // digit is left open because frames don't fall exactly on seconds.
  EXPECT_TRUE(TextOf(modes, "TimeLabel").starts_with("01:1")) << TextOf(modes, "TimeLabel");
  Dispatch(SCM_TEAM_SERVER_CLOSE, "");
  Pass(0.5f);
  EXPECT_FALSE(IsShown(modes, "TeamMatch")) << "nobody is left to ask for its end";
}

// What is known of them comes late, or never.
TEST_F(TeamsOfMatches, CallsForCompanyAreWhole) {
  using namespace PROTO_CLIENT_TEAM;
  // First the older team, whose call goes out from its own room and in its own message; the newer
  // one follows below.
  Receive(SM_TEAM_INFO, {.Captain_RoleId = "me", .MemberInfo = {TMemberInfo{.RoleID = "me"}}});
  Pass(1);
  Touch(GetUI<TeamMainUILogic>(), "SendInviteButton");
  ASSERT_EQ(CountSent(CM_CHAT_INVITE), 1);
  // The message is encoded again as it was sent and searched for texts that were left out. A gap
  // is reported as a fault, which would fail the test.
  standin::TellMissingTexts(CM_CHAT_INVITE, Encode(Sent(CM_CHAT_INVITE)));

  Come("me");
  Touch(room, "SendInviteButton");
  ASSERT_EQ(CountSent(CSM_TEAM_CHAT_INVITE), 1);
  standin::TellMissingTexts(CSM_TEAM_CHAT_INVITE, Encode(Sent(CSM_TEAM_CHAT_INVITE)));

  // A call without any text must be reported. This proves that the two checks above can fail at
  // all, and ExpectFault then takes the fault as wanted.
  standin::TellMissingTexts(CM_CHAT_INVITE, Encode(TCM_CHAT_INVITE{}));
  ExpectFault("TCM_CHAT_INVITE.Text is required");
}

TEST_F(TeamsOfMatches, NewcomersAreGreetedOneByOne) {
  using PROTO_COMMON::TRoleInfo;
  SetMetaData(StdHeadSkin{.HeadSkin_ID = 7});   // without a greeting of its own
  Come("me");
  const std::string unknown = GameUtil::BigHeadIcon(1);
  // Berths count from 0 and leave out the captain, who has a place of his own. What is compared is
  // the path of the picture and not its content.
  const auto faceOf = [&](int berth) {
    return Weak<Texture>(GetUIComponet<Texture>(CellOf(room, "MembersGrid", berth), "Member/Face"))->path;
  };
  // The record is put where the client keeps what it knows of others, and the handler is then
  // called with an empty answer, just to let the room look again.
  const auto tell = [&](const char* role, std::uint32_t head, std::uint32_t skin) {
    Datas<Friends>().SocialOtherPlayerInfo[role] = TRoleInfo{.HeadIcon = head, .HeadSkinStdid = skin};
    OnReceiveQueryRoleInfoBat({});
  };
  // The first letter's code serves as the place: 97, 98 and 99. The three thus differ from each
  // other and stand behind the places 0 to 2 that are taken.
  for (const char* role : {"ann", "ben", "cid"})
    Receive(SCM_TEAM_JOIN, {.Member = Member(role, std::uint32_t(role[0]))});
  tell("ann", 4, 0);
  tell("ben", 0, 7);
  std::string greeted;
  // Twelve seconds in steps of a tenth, enough to see the greetings come and go. A greeting stands
  // for many steps but is noted once, as a name isn't added right after itself.
  for (int i = 0; i < 120; ++i) {
    Pass(0.1f);
    const std::string text = IsShown(room, "Greeting") ? TextOf(room, "GreetingText") : "";
    for (const char* role : {"ann", "ben", "cid"})
      if (text.starts_with(role) && !greeted.ends_with(role)) greeted += role;
  }
  // All three are greeted in the order of their coming, also "cid", of whom nothing is known yet:
  // a missing answer mustn't hold up the queue.
  EXPECT_EQ(greeted, "annbencid");
  const int last = 4;   // of five berths beside the captain's: other, third, ann, ben, cid
  EXPECT_EQ(faceOf(last), unknown);
  // The answer comes after the greeting is over, and the face must still change from the unknown
  // one to his own.
  tell("cid", 5, 0);
  Pass(0.1f);
  EXPECT_EQ(faceOf(last), GameUtil::BigHeadIcon(5));
}

// Another screen lies above the room when the player is put out. Closing just the topmost one
// would leave the room of a lost team below it.
TEST_F(TeamsOfMatches, WhoWasKickedFindsNoRoomBelowOtherScreens) {
  Come("other");
  EXPECT_TRUE(Datas<Team>().IsTheTeam());
  room.ShowInvitePlayerFrame();
  Pass(1);
  // The same message tells of anybody's leaving. With the player's own id it ends the team for
  // him.
  Receive(SCM_TEAM_QUIT, {.Member_RoleID = "me"});
  Pass(2);
  EXPECT_FALSE(Datas<Team>().IsTheTeam());
  EXPECT_FALSE(room.IsVisible());
  EXPECT_FALSE(IsOpenByName("SocialPVPTeamUILogic") || IsOpenByName("SocialPveInvitePlayerFrame"));
}

// Each inviter's name is his team's id too, so the answers show which of the two invitations was
// meant.
TEST_F(TeamsOfMatches, InvitationsAreAnsweredOneByOne) {
  for (const char* inviter : {"ann", "ben"})
    Receive(SCM_TEAM_INVITE, {.Inviter_Role = stRole{.RoleID = inviter, .RoleName = inviter},
                              .TeamID = inviter,
                              .Team_Type = ETeamType_PVP});
  auto& list = GetUI<InviteUILogic>();
  list.ShowUI(nullptr);
  Touch(list, "OpenInviteButton");
  EXPECT_EQ(TextsOf(list, "PlayerName"), "ann, ben");
  // It is the first cell each time: once "ann" is refused her line goes, "ben" moves up into cell
  // 0, and the next touch meets him.
  const auto answer = [&](const char* button) { Touch(GetUIGameObject(CellOf(list, "InviteGrid", 0), button)); };
  answer("NoButton");
  EXPECT_EQ(Sent(CSM_TEAM_REFUSE).Inviter_RoleID.Get(), "ann");
  answer("YesButton");
  EXPECT_EQ(Sent(CSM_TEAM_JOIN).Inviter_RoleID.Get(), "ben");
  // With the last invitation answered the list is empty and closes by itself.
  EXPECT_FALSE(list.IsVisible());
}

TEST_F(TeamsOfMatches, OneInvitationCanAskByItself) {
  // Both answers write into one text, so it also shows their order and whether one was called
  // twice.
  std::string said;
  const auto& dialog = GetUI<InviteDialogUILogic>();
  const auto show = [&](const Ref<TeamInviteData>& invitation) {
    ShowInviteDialog({invitation, [&] { said += "yes "; }, [&] { said += "no "; }});
    Pass(0.5f);
  };
  const auto invitation = [](const char* inviter) {
    return Ref<TeamInviteData>(TeamInviteData{
        .InviteType = SocialPve_Invite,
        .PlayerInviteData = Ref<TSCM_TEAM_INVITE>(TSCM_TEAM_INVITE{.Inviter_Role = stRole{.RoleName = inviter}})});
  };
  // Each button must close the dialog, but closing it by the third is no answer. That is why three
  // rounds leave just "yes no " behind.
  for (const char* button : {"YesButton", "NoButton", "CloseButton"}) {
    show(invitation("ann"));
    ASSERT_TRUE(dialog.IsVisible()) << button;
    EXPECT_EQ(TextOf(dialog, "RoleName"), "ann");
    Touch(dialog, button);
    Pass(0.5f);
    EXPECT_FALSE(dialog.IsVisible());
  }
  EXPECT_EQ(said, "yes no ");
  show(nullptr);
  EXPECT_FALSE(dialog.IsVisible()) << "there is nothing to ask";
}

// The level is chosen by its place in the list, which starts at 0, while levels start at 1: cell 3
// is level 4, both on the button and in the message.
TEST_F(TeamsOfMatches, AnOlderTeamIsFoundedForShipsOfSomeStars) {
  using namespace PROTO_CLIENT_TEAM;
  OpenByName("TeamCreateUILogic");
  Pass(0.5f);
  // The page was opened by its name, so it is taken from the top of the screens. This works only
  // while nothing else has opened above it.
  const UIBase& page = *GameManager::UIManager().GetTopUI();
  Touch(page, "SelectLevel/Button");
  Pass(0.2f);
  Touch(&CellOf(page, "SelectLevel/Box/List", 3));
  Pass(0.2f);
  EXPECT_EQ(TextOf(page, "SelectLevel/Button/Label"), Localise("ID_Team_Level_4"));
  Touch(page, "CreateButton");
  EXPECT_EQ(Sent(CM_CREATE_TEAM).Team_Mode, 4u);
  EXPECT_EQ(Sent(CM_CREATE_TEAM).Battle_Mode, 0u);
  // The answer to the request does two things: it opens the team's room and closes the page on
  // which the team was made.
  Receive(SM_TEAM_INFO, {.Captain_RoleId = "me", .MemberInfo = {TMemberInfo{.RoleID = "me"}}});
  Pass(1);
  EXPECT_TRUE(IsOpenByName("TeamMainUILogic"));
  EXPECT_FALSE(IsOpenByName("TeamCreateUILogic"));
}

// The room has to open over a page and a question that are already there, take its state from the
// message alone, and give everything back when the team ends.
TEST_F(TeamsOfMatches, AnOlderTeamIsDrawnFromItsRecordsAndLeavesNothing) {
  using namespace PROTO_CLIENT_TEAM;
  constexpr std::uint32_t kCruiser = 11012, kRank = 7;
  OpenMetaData();
  auto& party = GetUI<TeamMainUILogic>();
  OpenByName("DepotMainUILogic");
  Pass(0.5f);
  ShowDialog(DialogData("Buy this?", "OK", {}, "Cancel"));
  Pass(0.5f);
  // Left over from an earlier battle, it would keep the new team waiting. The message about the
  // team must set it back to ready.
  Datas<Team>().METeamBattleStatus = ETeamBattleStatus_WaitingBattle;   // for the last battle
  Receive(SM_TEAM_INFO,
          {.Battle_Mode = 1,
           .Team_Mode = 1,
           .Captain_RoleId = "me",
           .Max_Team_Count = 3,
           .MemberInfo = {TMemberInfo{.RoleID = "me", .WarshipStdID = kCruiser},
                          TMemberInfo{.Position = 1, .RoleID = "ann", .RoleName = "ann", .MilitaryRank = kRank}}});
  Pass(1);
  EXPECT_TRUE(party.IsVisible()) << "whatever is asked";
  EXPECT_EQ(Datas<Team>().METeamBattleStatus, ETeamBattleStatus_ReadyBattle);
  EXPECT_NE(TextsOf(party, "RankLevel").find(GameUtil::GetMilitaryRankName(kRank)), std::string::npos);
  const Weak<Button> start = GetUIComponet<Button>(*party.GetGameObject(), "ReadyButton");
  // The captain can't start while a member isn't ready. "ann" is the one who is missing here; his
  // own readiness is never told and isn't asked for.
  EXPECT_EQ(start->GetState(), Button::State::Disabled);
  Receive(SM_UPDATE_REDAY, {.updateReady = {TReadyState{.RoleID = "ann", .Ready = true}}});
  Pass(0.2f);
  EXPECT_EQ(start->GetState(), Button::State::Normal);
  Touch(GetUIGameObject(CellOf(party, "MembersGrid", 0), "Member/Face"));
  Pass(0.2f);
  EXPECT_TRUE(GetUI<ClickPlayerCheckInfoUILogic>().IsVisible());
  GetUI<ClickPlayerCheckInfoUILogic>().HideUI();
  // The room is closed but the team still exists, so chat that comes afterwards must still be
  // kept.
  party.OnClose();
  Pass(1);
  EXPECT_TRUE(UIByName("DialogUILogic")->IsVisible()) << "it waits below the room";

  Receive(SM_CHAT, {.Name = "Ann", .Chat_Text = "aye"});
  EXPECT_EQ(Datas<LobbyChat>().TeamDataList.size(), 1u);
  // The end of the team empties its chat as well as closing its room.
  Dispatch(SM_DISBAND_TEAM, "");
  Pass(1);
  EXPECT_TRUE(Datas<LobbyChat>().TeamDataList.empty()) << "the next team isn't to read it";
  EXPECT_FALSE(party.IsVisible());
}

namespace {
// A screen with nothing but the chat on it, so that the chat can be tried without a room around it
// that would bring messages and rules of its own.
struct HostOfTalk : Screen {
  Slot<SocialTeamChat> mChat{this, "Chat"};
};
const TemplateOf<HostOfTalk> kHost{"TeamFrame"};
}
// With no team nothing is sent, with the older team alone its message is used, and once the newer
// team exists that one is preferred, though the older one still has its member.
TEST_F(TeamsOfMatches, ATalkGoesToTheTeamElseToTheOlderOne) {
  using namespace PROTO_CLIENT_TEAM;
  auto& host = GetUI<HostOfTalk>();
  Open<HostOfTalk>();
  Pass(0.5f);
  const auto say = [&](const char* text) {
    GetUIComponet<InputField>(*host.GetGameObject(), "ChatContentInput")->Set(text);
    Touch(host, "SendButton");
    // The field is emptied whether or not there was somebody to send to.
    EXPECT_EQ(GetUIComponet<InputField>(*host.GetGameObject(), "ChatContentInput")->Value(), "");
  };
  say("nobody");
  // The older team's record is there even without a team; having members is what makes it one.
  Datas<Team>().TeamInfo->MemberInfo = {TMemberInfo{.RoleID = "me"}};
  say("[a]");
  // Just one message after two attempts, so the word spoken without a team never went out. Square
  // brackets became stars on the way: "[a]" was sent as "*a*".
  EXPECT_EQ(CountSent(CM_CHAT), 1);
  EXPECT_EQ(Sent(CM_CHAT).Chat_Text, "*a*");
  Receive(SM_CHAT, {.Name = "Ann", .Chat_Text = "aye"});
  Pass(0.2f);
  EXPECT_NE(TextsOf(host, "TeamChatContent"), "");
  host.mChat->ClearChatItem();
  Pass(0.2f);
  EXPECT_EQ(TextsOf(host, "TeamChatContent"), "");
  Come("me");
  // The arrival of the team brought its room to the front, so the host is opened again before it
  // is touched.
  Open<HostOfTalk>();
  Pass(0.5f);
  say("[b]");
  EXPECT_EQ(Sent(CSM_TEAM_CHAT).Chat_Text, "*b*");
}

namespace {
// The same kind of host for the other chat, which reads its messages from the chat service's
// store.
struct HostOfService : Screen {
  Slot<Chat> mChat{this, "Chat"};
};
const TemplateOf<HostOfService> kServiceHost{"TeamFrame"};
}
TEST_F(TeamsOfMatches, WhoIsBlockedIsNotReadInTheTeamEither) {
  using namespace CHAT_SERVICE;
  SetLocalText("ID_List_Labelled", "{0}: {1}");
  SocialChatSubSystem::SetChatRoomID(SocialChatChannel_ROOMTEAM, 7);
  Datas<ChatBlacklists>().AddToChatBlacklist("eve", "Eve");
  // Both messages are alike except for the role, so the blacklist alone can decide which is shown.
  // Channel and speaker travel as JSON in Ext, and the channel must be that of the team for the
  // message to belong here.
  for (const char* role : {"ann", "eve"})
    Datas<MessageFeature>().AddMessage(New<MessageAdapter>(
        ChatMessage{.MsgId = role,
                    .Attach = role,
                    .Ext = ToJson(MessageInfoExt{.Channel = SocialChatChannel_ROOMTEAM,
                                                 .RoleInfoExt = RoleInfoExt{.RoleName = role, .RoleId = role}})}));
  auto& host = GetUI<HostOfService>();
  Open<HostOfService>();
  Pass(0.5f);
  host.mChat->UpdateChatData();
  Pass(0.2f);
  const std::string talk = TextsOf(host, "TeamChatContent");
  EXPECT_NE(talk.find("ann"), std::string::npos) << talk;
  EXPECT_EQ(talk.find("eve"), std::string::npos) << talk;
  // The entry for "eve" is removed again, so that it doesn't hide her messages elsewhere.
  Datas<ChatBlacklists>().ClearChatBlacklist();
}

TEST_F(CaptainHere, WhoLeftAsTheLineBrokeCanLeave) {
  constexpr std::uint32_t kCoralRing = 111004, kMatchOfThree = 14;
  // Four kinds of company share one course of the test, so each brings its own way in, its way out
  // and its sign of being inside.
  struct Way {
    const char* name;
    std::function<void()> enter, leave;
    std::function<bool()> isIn;
  };
  // Three of them are over when their record is gone. The older team keeps its record and just
  // loses its members, so there the list is looked at.
  const Way ways[]{{"a team", [] { SendToServerSocialTeamCreate(1, 0); }, SendToServerSocialTeamQuit,
                    [] { return bool(Datas<SocialTeam>().SocialTeamInfo); }},
                   {"an older team", [] { SendToServerCreateTeam({.Team_Mode = 6}); }, SendToServerOuitTeam,
                    [] { return !Datas<Team>().TeamInfo->MemberInfo.empty(); }},
                   {"a room", [] { SendToServerCreateRoom(kCoralRing, "", 3); }, SendToServerQuitRoom,
                    [] { return bool(Datas<BattleRoom>().RoomData); }},
                   {"an e-sports room", [] { SendServerEsprotCreateRoom(kMatchOfThree, ""); }, SendServerEsportQuitRoom,
                    [] { return bool(Datas<EsportsRooms>().EsprotRoomInfo()); }}};
  for (const Way& way : ways) {
    SCOPED_TRACE(way.name);
    way.enter();
    ASSERT_TRUE(way.isIn());
    // The line breaks around the first request to leave, so the player can't count on its answer.
    // Asking a second time must free him, whatever became of the first request.
    LoseTheLineAfter(lobby, way.leave);
    way.leave();
    EXPECT_FALSE(way.isIn());
  }
  ForgetFaults();   // the lobby asks for more than a stand-in without a scenario knows
}
