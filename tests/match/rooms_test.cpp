// Rooms of one's own and for e-sports: what stays of them when the player is out, and who may do what there.
#include "match/rooms/BattleRoomMainUILogic.h"

#include <random>

#include "core/device/game_quality.h"
#include "core/text/chat_ads.h"
#include "data/global/esports/ban_pick.h"
#include "data/global/esports/rooms.h"
#include "data/global/matches/room_hall.h"
#include "data/global/matches/room_kinds.h"
#include "data/global/matches/rooms.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "data/global/social/chat.h"
#include "data/tables/queries.h"
#include "handlers/matches/esports.h"
#include "handlers/matches/reports.h"
#include "match/esports/MatchBattleRoomListMainUILogic.h"
#include "match/esports/MatchBattleRoomUILogic.h"
#include "match/rooms/BattleRoomListMainUILogic.h"
#include "messages/PROTO_CLIENT_GLOBAL_ROOM.h"
#include "messages/PROTO_SOCIAL_ESPORTS.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdESports.h"
#include "tables/StdESportsIdentity.h"
#include "tables/StdESportsMap.h"
#include "tables/StdESportsWarship.h"
#include "tables/StdGlobalRoom.h"
#include "teams/live_voice.h"
#include "tests/fixtures/lobby_in_time.h"

namespace {
// Takes a player through rooms for ship battles and e-sports, and checks his screens, data, voice
// channel and sent commands. A test creates or enters a room, passes time so that answers and
// screens arrive, acts, and passes time again before it looks. Where another player is needed, ann
// or ben acts through a connection of their own, and ann's callback can catch the number by which
// the player enters her room. Some tests send or write a state by hand instead of playing up to
// it.
constexpr int kCoralRing = 111004, kEvenedOut = 121004;   // the same map, with ships as they are or all alike
constexpr int kMatchOfThree = 14;                         // of StdESports

struct RoomsOfPlayers : LobbyInTime, testing::Test {
  // The voice channel belongs to the whole program and not to the fixture, so one that a test has
  // joined would still be there in the next.
  ~RoomsOfPlayers() override { LiveVoice::SDKLeaveChannel(); }
  // Waits a second and then wants three traces gone: the voice channel, the named screen and the
  // room's data. It looks at the data of both kinds of room, so both tests of leaving can use it,
  // and a room of either kind that is still held makes it fail.
  void ExpectOut(const char* screen) {
    Pass(1);
    EXPECT_FALSE(LiveVoice::IsInChannel());
    EXPECT_FALSE(IsOpenByName(screen));
    EXPECT_FALSE(Datas<BattleRoom>().RoomData || Datas<EsportsRooms>().EsprotRoomInfo());
  }
  // Lays the settings over the room, so that what follows reaches a screen that isn't the topmost.
  // The settings stay open, and the caller has to close them.
  void CoverTheRoom() {
    OpenByName("SettingLogic");
    Pass(0.5f);
  }
};
}

TEST_F(RoomsOfPlayers, NothingIsLeftOfARoomOnceHeIsOut) {
  using namespace PROTO_CLIENT_GLOBAL_ROOM;
  using PROTO_CLIENT_GLOBAL_ROOM::CM_KICK;   // teams have one, too
  std::uint32_t number = 0;
  // Her callback writes into number, which is declared before her and therefore outlives her.
  // Commands other than the answer to creating a room are ignored.
  standin::Room ann = Other("ann", [&](Command command, const std::string& body) {
    if (command == SM_CREATE_ROOM) number = Decode<TSM_CREATE_ROOM>(body).RoomInfo->RoomId;
  });
  // Each entry pairs a name for the trace with a way out. The first is the player's own request,
  // the other three come from ann, whose room it is.
  const std::pair<const char*, std::function<void()>> ways[]{
      {"he leaves", [] { SendToServerQuitRoom(); }},
      {"he is kicked", [&] { Ask(ann, CM_KICK, {.KickRoleID = room.role}); }},
      {"he is kicked below another screen",
       [&] {
         // The cover has to be there before the kick, or this would be the same case as the one
         // above.
         CoverTheRoom();
         Ask(ann, CM_KICK, {.KickRoleID = room.role});
       }},
      {"it is closed", [&] { Ask(ann, CM_DISBAND_ROOM, {}); }}};
  for (const auto& [way, leave] : ways) {
    SCOPED_TRACE(way);
    // Each round has a new room and a new number. The answer must have come by the time Ask
    // returns, as the next line already uses the number.
    Ask(ann, CM_CREATE_ROOM, {.StdIndex = kCoralRing, .NumPlayer = 3});
    SendToServerEnterRoom(number, "");
    Pass(0.5f);
    ASSERT_TRUE(IsOpenByName("BattleRoomMainUILogic"));
    EXPECT_TRUE(Datas<LobbyChat>().RoomChatDataList.empty()) << "of the last room";
    // He joins a channel by hand, so that ExpectOut proves it was left; without this it would also
    // pass if he had never been in one.
    LiveVoice::SDKJoinChannel("1", false, false);
    // The checker remembers what was said last. Without this the greeting of the second round
    // would be refused as a repetition of the first round's.
    ChatAdChecker::Clear();
    EXPECT_TRUE(SendToServerRoomChat("hello everybody", WholeRoom));
    EXPECT_FALSE(SendToServerRoomChat("hello everybody!", WholeRoom)) << "too much like the last one";
    // The same room is described to him once more, which must neither empty the chat nor double
    // it. One line is expected, since the second one was refused.
    Receive(SM_INTO_ROOM_INFO, {.RoomInfo = Datas<BattleRoom>().RoomData});   // as after its battle
    EXPECT_EQ(Datas<LobbyChat>().RoomChatDataList.size(), 1u);
    leave();
    ExpectOut("BattleRoomMainUILogic");
    // In three of the four rounds no settings are open here. In the covered one this uncovers what
    // lay below, and the room must not come back into view.
    CloseByName("SettingLogic");
    Pass(0.5f);
    EXPECT_FALSE(IsOpenByName("BattleRoomMainUILogic"));
    // Except where it was closed already, ann still has her room, and she gives it up before she
    // creates the next.
    Ask(ann, CM_DISBAND_ROOM, {});
  }
}

TEST_F(RoomsOfPlayers, ARoomOpensThoughTheServerLeavesOutItsEmptySides) {
  using namespace PROTO_CLIENT_GLOBAL_ROOM;
  const PROTO_CLIENT_GLOBAL_ROOM::TMemberInfo self{.RoleID = room.role, .RoleName = "Mara"};
  const TTeamInfo side{.MemberInfo = {self}};
  // Only TeamA is set in this message. TeamB stays unset, and the screen must treat that as a side
  // without members and still offer its join button.
  room.Send(SM_CREATE_ROOM, {.RoomInfo = TRoomInfo{.stdIndex = kCoralRing, .RoomId = 5, .TeamA = side, .NumLevel = 3}});
  Pass(0.5f);
  EXPECT_TRUE(IsShown(GetUI<BattleRoomMainUILogic>(), "TeamB/JoinButton"));
  // The room came from a message sent by hand, so it is ended in the same way, under the same
  // number 5.
  room.Send(SM_DISBAND_ROOM, {.RoomID = 5});
  Pass(0.5f);
}

TEST_F(RoomsOfPlayers, AChosenShipStaysChosenUnderAnotherPage) {
  // Two ships are needed, because the test compares what the first and the second cell lead to.
  for (const int id : {11018, 12018}) {
    const auto ship = AWarship::CreateDefaultWarship(id, true, 10);
    ship->Warship->Rank = 10;
    ship->Warship->Equiped = 1;
    Datas<Warships>().AddWarship(ship);
  }
  SendToServerCreateRoom(kCoralRing, "", 3);
  Pass(0.5f);
  // Chooses the ship in the given cell, confirms it, and returns the ship that the room then holds
  // for him. It opens the panel anew each time, so both calls start alike.
  const auto sent = [&](int cell) {
    auto& ships = Open<RoomShipSelectPanel>();
    Pass(0.5f);
    Touch(&CellOf(ships, "ShipGrid", cell));
    // The cover comes between choice and confirmation. A panel that went back to a default choice
    // on being uncovered would confirm the wrong ship.
    CoverTheRoom();
    CloseByName("SettingLogic");
    Pass(0.5f);
    Touch(ships, "SureOkButton");
    Pass(0.5f);
    return Datas<BattleRoom>().GetRoomMemberInfo(room.role)->WarshipStdID;
  };
  const std::uint32_t first = sent(0), second = sent(1);
  // Had the choice been lost, both calls would have confirmed the same ship; had nothing been
  // confirmed, the ID could be 0.
  EXPECT_TRUE(first && second && first != second);
}

TEST_F(RoomsOfPlayers, AStakeThatIsRaisedUnderTheFingerIsNotPaid) {
  using namespace PROTO_CLIENT_GLOBAL_ROOM;
  std::uint32_t number = 0;
  standin::Room ann = Other("ann", [&](Command command, const std::string& body) {
    if (command == SM_CREATE_ROOM) number = Decode<TSM_CREATE_ROOM>(body).RoomInfo->RoomId;
  });
  // The mode decides which row is taken, not a fixed ID; at(0) throws if the tables have no room
  // of this mode.
  const auto kind = RowsWhere(&StdGlobalRoom::PlayMode, int(RoomMode_Challenge)).at(0);
  Ask(ann, CM_CREATE_ROOM, {.StdIndex = std::uint32_t(kind->ID), .NumPlayer = 1});
  Ask(ann, CM_SET_BET_COUT, {.BetCount = 1000});
  SendToServerEnterRoom(number, "");
  Pass(0.5f);
  const auto& screen = GetUI<BattleRoomMainUILogic>();
  // He opens the panel while the stake is 1000, and it is still open when ann raises it to 5000.
  Touch(screen, "GuarantyButton");
  Pass(1);
  Ask(ann, CM_SET_BET_COUT, {.BetCount = 5000});
  // The count runs over the whole test. The first touch was meant for 1000 and must send nothing,
  // so 0; the second is made with 5000 in view and pays, so 1.
  for (const int sent : {0, 1}) {
    TouchAtOnce(screen, "GuarantyPanel/GuarantyOkButton");
    Pass(1);
    EXPECT_EQ(CountSent(CM_SET_BET), sent);
  }
}

TEST_F(RoomsOfPlayers, HisVoiceReachesHisSideThenAllAndFollowsHim) {
  using namespace PROTO_CLIENT_GLOBAL_ROOM;
  constexpr float kPause = 16;   // longer than he has to wait
  GameQuality::RealVoice.Set(true);
  Ask(room, CM_CREATE_ROOM, {.StdIndex = kCoralRing, .NumPlayer = 3});
  Pass(0.5f);
  // For a room with number 7 the channel of all is "7" and that of his side "7_TeamA".
  const std::string all = ToText(Datas<BattleRoom>().RoomData->RoomId);
  EXPECT_EQ(LiveVoice::ChannelName(), all + "_TeamA");
  const auto touch = [&] {
    Touch(GetUI<BattleRoomMainUILogic>(), "VoiceButton");
    Pass(kPause);
  };
  // The button goes round in three steps: closed to his side, his side to all, all to closed.
  // These are the first two, and the microphone is open after both.
  for (const auto& [speaks, channel] : {std::pair{true, all + "_TeamA"}, {true, all}}) {
    touch();
    EXPECT_EQ(LiveVoice::IsMicOpen(), speaks);
    EXPECT_EQ(LiveVoice::ChannelName(), channel);
  }
  // Changing sides moves him only if he speaks to his side. He speaks to all here, so the channel
  // stays, and the new side shows after two more touches, one that closes the microphone and one
  // that opens it.
  SendToServerJoinTeam(TeamB);
  Pass(0.5f);
  EXPECT_EQ(LiveVoice::ChannelName(), all) << "he still speaks to all";
  touch();
  EXPECT_FALSE(LiveVoice::IsMicOpen());
  touch();
  EXPECT_EQ(LiveVoice::ChannelName(), all + "_TeamB");
  // The last touch left the microphone open. It and the setting are put back, so that later tests
  // don't start with them.
  LiveVoice::SDKMuteLocalAudioStream(true);
  GameQuality::RealVoice.Set(false);
}

TEST_F(RoomsOfPlayers, WhoFindsNoPlaceLooksOnAndWhoLeavesABattleIsBackInTheRoom) {
  using namespace PROTO_CLIENT_GLOBAL_ROOM;
  std::uint32_t number = 0;
  standin::Room ann = Other("ann", [&](Command command, const std::string& body) {
    if (command == SM_CREATE_ROOM) number = Decode<TSM_CREATE_ROOM>(body).RoomInfo->RoomId;
  });
  standin::Room ben = Other("ben", [](Command, const std::string&) {});
  // With one player a side, ann and ben fill the room. Ben has to enter before the player does, or
  // there would still be a place for him.
  Ask(ann, CM_CREATE_ROOM, {.StdIndex = kCoralRing, .NumPlayer = 1});
  Ask(ben, CM_ENTER_ROOM, {.RoomID = number});
  SendToServerEnterRoom(number, "");
  Pass(0.5f);
  EXPECT_EQ(Datas<BattleRoom>().GetMyRoomTeamType(), int(TeamC));
  EXPECT_EQ(Toasts().back(), Localise("ID_Room_FullSoYouWatch"));
  EXPECT_TRUE(IsShown(GetUI<BattleRoomMainUILogic>(), "StartBattleButton")) << "some servers wait for onlookers, too";
  for (const char* button : {"TeamA/JoinButton", "TeamB/JoinButton"})
    EXPECT_FALSE(IsShown(GetUI<BattleRoomMainUILogic>(), button)) << button;
  // The screen is closed by name and no quit is sent, as he still belongs to the room during a
  // battle. The battle's report is then what has to bring the screen back.
  CloseByName("BattleRoomMainUILogic");
  Pass(0.5f);
  SendServerBattleReportTimeOut(1, 0, 2);
  Pass(0.5f);
  EXPECT_TRUE(IsOpenByName("BattleRoomMainUILogic"));
}

TEST_F(RoomsOfPlayers, APickedShipLiesInViewOfThoseWhoLookOn) {
  using namespace PROTO_SOCIAL_ESPORTS;
  SendServerEsprotCreateRoom(kMatchOfThree, "");
  Pass(0.5f);
  // This is the client's own data, held by reference. Writing to it changes what the screen reads
  // without a message from the server.
  auto& match = *Datas<EsportsRooms>().EsprotRoomInfo();
  // Nobody chooses a map here, so the first one of the table is entered by hand before the
  // statuses that come after that choice.
  match.ES_Base->ES_MapStdid = std::uint32_t(EveryRow<StdESportsMap>()[0]->id);
  OpenMatchRoom();
  Pass(0.5f);
  const auto& screen = GetUI<MatchBattleRoomUILogic>();
  for (const bool looksOn : {false, true}) {
    if (looksOn) SendServerEsprotRoomPos(ESportsCamp_Watcher, 1);
    for (const int status : {ESportStatus_BP, ESportStatus_VSPre_Wait}) {
      match.ES_Base->ES_Status = ESportsStatus(status);
      // Writing the status tells nobody, so the update is announced by hand; without it the screen
      // would still show the status before.
      OnDelegateReciveEsportRoomUpdate();
      Pass(0.2f);
      const bool isPicking = status == ESportStatus_BP;
      // Four cases are run. A player who picks sees the grid and the map of picks, and one who
      // waits for the battle sees the map part instead. An onlooker sees none of the three in
      // either status, as they would lie over the ships.
      EXPECT_EQ(IsShown(screen, "ShipGrid"), isPicking && !looksOn);
      EXPECT_EQ(IsShown(screen, "MapOfPicks"), isPicking && !looksOn);
      EXPECT_EQ(IsShown(screen, "MapPart"), !isPicking && !looksOn);
    }
    // The room is put back to rest, so that the move to the onlookers and the quitting at the end
    // aren't asked for in the middle of a match.
    match.ES_Base->ES_Status = ESportsStatus_Idle;
  }
  SendServerEsportQuitRoom();
  Pass(0.5f);
}

TEST_F(RoomsOfPlayers, WhoGetsAShipIsAskedWhileTheTurnLasts) {
  using namespace PROTO_SOCIAL_ESPORTS;
  SendServerEsprotCreateRoom(kMatchOfThree, "");
  SendServerEsprotRoomPos(ESportsCamp_Blue, 1);
  Pass(0.5f);
  const std::uint32_t number = Datas<EsportsRooms>().EsprotRoomInfo()->ES_Base->ESportsID;
  OpenMatchRoom();
  Pass(0.5f);
  auto& screen = GetUI<MatchBattleRoomUILogic>();
  // Status and turn are sent by hand, so he is in the middle of picking without a map choice or
  // bans before it.
  room.Send(SCM_ESPORTS_UPDATE_STATUS, {.ESportsID = number, .ES_Status = ESportStatus_BP});
  room.Send(SCM_ESPORTS_BP_TURN, {.BP_Turn = 1, .BP_Type = EBPType_Pick});
  screen.ShowChosePanel(std::uint32_t(EveryRow<StdESportsWarship>()[0]->id));
  Pass(0.5f);
  Touch(screen, "ChoseMemberPanel/WatchCloseButton");
  Pass(0.5f);
  // Closing the panel doesn't close it yet but asks first, so panel and question are open
  // together.
  EXPECT_TRUE(IsShown(screen, "ChoseMemberPanel") && IsOpenByName("DialogUILogic"));
  // The turn ends while the question is unanswered. Both have to go, since an answer given now
  // would concern a turn that is over.
  room.Send(SCM_ESPORTS_UPDATE_STATUS, {.ESportsID = number, .ES_Status = ESportStatus_VSPre_Wait});
  Pass(0.5f);
  EXPECT_FALSE(IsShown(screen, "ChoseMemberPanel") || IsOpenByName("DialogUILogic"));
  SendServerEsportQuitRoom();
  Pass(0.5f);
}

TEST_F(RoomsOfPlayers, AnEsportsRoomOpensWhateverTheServerTellsFirst) {
  using namespace PROTO_SOCIAL_ESPORTS;
  SendServerEsprotCreateRoom(kMatchOfThree, "");
  Pass(0.5f);
  auto& rooms = Datas<EsportsRooms>();
  // Both are taken from a room that he really had, and before he quits it, because the messages
  // below are built from them when the client no longer holds that room.
  const Ref<stESports> own = rooms.EsprotRoomInfo();
  const Ref<stESMember> self = rooms.GetEsportRoomMemebr(room.role);
  SendServerEsportQuitRoom();
  Pass(0.5f);
  const Callback describe = [&] { room.Send(SCM_ESPORTS_INFO, {.ESPorts_info = own}); };
  const Callback create = [&] { room.Send(SCM_ESPORTS_CREATE, {.ESportsID = own->ES_Base->ESportsID}); };
  const Callback enter = [&] { room.Send(SCM_ESPORTS_ENTER, {.Member = self}); };
  // SCM_ESPORTS_INFO carries the whole room, while the messages for creating and entering carry
  // only a number or a member. Each of these two is paired with it in both orders.
  const std::pair<Callback, Callback> orders[]{
      {describe, create}, {create, describe}, {describe, enter}, {enter, describe}};
  for (const auto& [first, second] : orders) {
    SCOPED_TRACE(&first - &orders[0].first);
    Open<MatchBattleRoomListMainUILogic>();
    Pass(0.5f);
    // No time passes between the two messages, so the screen may not count on a frame in which it
    // could prepare for the second.
    first();
    second();
    Pass(0.5f);
    EXPECT_TRUE(IsOpenByName("MatchBattleRoomUILogic"));
    // This turn leaves something behind in the ban and pick data, so that the check for an empty
    // list below has something to prove.
    room.Send(SCM_ESPORTS_BP_TURN, {.BP_Turn = 1, .BP_Type = EBPType_Pick});
    room.Send(SCM_ESPORTS_QUIT, {.Member_RoleID = room.role});
    Pass(0.5f);
    EXPECT_FALSE(IsOpenByName("MatchBattleRoomUILogic"));
    EXPECT_TRUE(Datas<EsportsBanPick>().EsportTurnInfo.empty());
  }
}

TEST_F(RoomsOfPlayers, NothingIsLeftOfAnEsportsRoomEither) {
  using namespace PROTO_SOCIAL_ESPORTS;
  std::uint32_t number = 0;
  standin::Room ann = Other("ann", [&](Command command, const std::string& body) {
    if (command == SCM_ESPORTS_CREATE) number = Decode<TSCM_ESPORTS_CREATE>(body).ESportsID;
  });
  const auto kind = FirstRow<StdESports>(&StdESports::IsOpen, 1);
  const std::pair<const char*, std::function<void()>> ways[]{
      {"he leaves", [] { SendServerEsportQuitRoom(); }},
      {"he is kicked", [&] { Ask(ann, CSM_ESPORTS_KICK, {.Member_RoleID = room.role}); }},
      {"he is kicked below another screen",
       [&] {
         CoverTheRoom();
         Ask(ann, CSM_ESPORTS_KICK, {.Member_RoleID = room.role});
       }},
      {"it is closed", [&] { Ask(ann, CSM_ESPORTS_DELETE, {}); }}};
  for (const auto& [way, leave] : ways) {
    SCOPED_TRACE(way);
    Ask(ann, CSM_ESPORTS_CREATE, {.ESportsStdid = std::uint32_t(kind->id)});
    SendServerEsprotEnterRoom(number, "");
    Pass(0.5f);
    // The match room is opened directly and not through the list, so leaving must not lead to the
    // list either.
    OpenMatchRoom();
    Pass(0.5f);
    ASSERT_TRUE(IsOpenByName("MatchBattleRoomUILogic"));
    LiveVoice::SDKJoinChannel("1", false, false);
    leave();
    ExpectOut("MatchBattleRoomUILogic");
    CloseByName("SettingLogic");
    Pass(0.5f);
    EXPECT_FALSE(IsOpenByName("MatchBattleRoomUILogic"));
    EXPECT_FALSE(IsOpenByName("MatchBattleRoomListMainUILogic")) << "he hasn't come from there";
    Ask(ann, CSM_ESPORTS_DELETE, {});
  }
}

TEST_F(RoomsOfPlayers, OtherRulesKeepTheMap) {
  using namespace PROTO_CLIENT_GLOBAL_ROOM;
  SendToServerCreateRoom(kCoralRing, "", 3);
  Pass(0.5f);
  const auto& screen = GetUI<BattleRoomMainUILogic>();
  ASSERT_TRUE(screen.IsVisible());
  // The label is remembered as it is shown, so the test needn't know the map's name in any
  // language.
  const std::string map = TextOf(screen, "MapSelect/Button/Label");
  Touch(screen, "MapSelect/Button");
  Frame();
  EXPECT_GT(PlaceOnScreen(CellOf(screen, "MapSelect/Box/List", 10)).y, 23 - 360) << "the last map can be reached";
  // The open box is closed by a touch beside it before the other selection is opened, so the map
  // isn't changed by this.
  Touch(screen, "MapSelect/Box/Beside");
  Touch(screen, "ModeSelect/Button");
  Touch(&CellOf(screen, "ModeSelect/Box/List", 1));
  Pass(0.5f);
  // The rules have changed, from 111004 to 121004, and the label shows that the map has not.
  EXPECT_EQ(Datas<BattleRoom>().RoomData->stdIndex, std::uint32_t(kEvenedOut));
  EXPECT_EQ(TextOf(screen, "MapSelect/Button/Label"), map);
}

TEST_F(RoomsOfPlayers, TheHallHoldsEachOfManyRoomsOnce) {
  using namespace PROTO_CLIENT_GLOBAL_ROOM;
  Open<BattleRoomListMainUILogic>();
  Pass(1);
  const auto& hall = Datas<RoomHall>();
  // 450 rooms in pages of 200 make 200, 200 and 50, so three requests are enough and a fourth
  // would be one too many.
  EXPECT_EQ(hall.rooms.size(), 450u);
  EXPECT_EQ(CountSent(CM_ASK_ROOM_LIST), 3) << "pages of 200";
  Touch(&CellOf(GetUI<BattleRoomListMainUILogic>(), "FilterGrid", 3));
  for (const auto& one : hall.Shown({RoomFilter_Waiting})) EXPECT_NE(one->RoomStatus, std::uint32_t(Fighting));
  // Two minutes later the list must not have been asked for again, and no room may be in it twice.
  Pass(120);
  EXPECT_EQ(hall.rooms.size(), 450u);
  EXPECT_EQ(CountSent(CM_ASK_ROOM_LIST), 3);
}

// Identities come in any mixture: each button goes by what the rules allow to one of them.
TEST_F(RoomsOfPlayers, ButtonsGoByTheRights) {
  using namespace PROTO_SOCIAL_ESPORTS;
  // The seed is fixed, so each run tries the same mixtures and a failure can be repeated.
  std::mt19937 random(31);
  standin::Room ann = Other("ann", [](Command, const std::string&) {});
  for (const auto& kind : RowsWhere<StdESports>([](const StdESports& row) { return row.IsOpen == 1; })) {
    SendServerEsprotCreateRoom(std::uint32_t(kind->id), "");
    Pass(0.5f);
    const std::uint32_t number = Datas<EsportsRooms>().EsprotRoomInfo()->ES_Base->ESportsID;
    Ask(ann, CSM_ESPORTS_ENTER, {.ESportsID = number});
    OpenMatchRoom();
    Pass(0.5f);
    const auto& screen = GetUI<MatchBattleRoomUILogic>();
    for (int i = 0; i < 60; ++i) {
      // The value is even and lies between 0 and 126, so the lowest bit is never set. If random()
      // % 64 is 5, the identity is 10, which is 8 and 2 together.
      const std::uint32_t identity = (random() % 64) << 1;   // of ESIdentity
      // This gives a status from 1 to 6.
      const auto status = ESportsStatus(1 + random() % 6);
      SCOPED_TRACE(Format("kind {0}, identity {1}, status {2}", kind->id, identity, int(status)));
      room.Send(SCM_ESPORTS_UPDATE_STATUS, {.ESportsID = number, .ES_Status = status});
      room.Send(SCM_ESPORTS_UPDATE_IDENTITY, {.ESportsID = number, .Member_RoleID = room.role, .Identity = identity});
      // Takes a pointer to one of the rights' columns and tells whether any identity he has grants
      // it. Only rows of this kind's own group count. With identity 10, a right above 0 in the row
      // for 2 or the row for 8 is enough; with 0 he may do nothing.
      const auto may = [&](auto right) {
        return std::ranges::any_of(
            RowsWhere(&StdESportsIdentity::ESIdentityGroupID, kind->ESIdentityGroupID),
            [&](const auto& row) { return (identity & std::uint32_t(row->ESIdentityID)) && (*row).*right > 0; });
      };
      // Status and right must both fit. Starting belongs to the idle room and stopping to any
      // later status, so these two buttons are never expected together.
      EXPECT_EQ(IsShown(screen, "GameStartBtn"), status == ESportsStatus_Idle && may(&StdESportsIdentity::IsCanStart));
      EXPECT_EQ(IsShown(screen, "QuitRoomButton"), status > ESportsStatus_Idle && may(&StdESportsIdentity::IsCanStop));
      EXPECT_EQ(IsShown(screen, "MapSelect"),
                status == ESportStatus_ChooseMap && may(&StdESportsIdentity::IsCanSelectMap));
    }
    // Both leave, so that the next kind starts with a new room and with neither of them still in
    // the old one.
    SendServerEsportQuitRoom();
    Ask(ann, CSM_ESPORTS_QUIT);
    Pass(0.5f);
  }
}

TEST_F(RoomsOfPlayers, WhoIsLateLosesHisTurnAndGetsSomeShip) {
  using namespace PROTO_SOCIAL_ESPORTS;
  const auto kind = GetMetaData<StdESports>(kMatchOfThree);
  SendServerEsprotCreateRoom(std::uint32_t(kind->id), "");
  SendServerEsprotRoomPos(ESportsCamp_Blue, 1);
  const auto& rooms = Datas<EsportsRooms>();
  const auto status = [&] { return int(rooms.EsprotRoomInfo()->ES_Base->ES_Status); };
  // The others have to be ready before he starts the match, and the wait ends after 20 at the
  // latest.
  PassUntil([&] { return rooms.EsprotRoomInfo()->ES_Base->ReadyCount_now == 6; }, 20);
  SendServerEsportReady(true);
  SendServerEsportsStart();
  SendServerEsportSelectMapOk(std::uint32_t(GetEsportsRoomMaps(kind->ESMapGroupID)[0]->id));
  std::uint32_t turn = 0;
  // From here on he does nothing, so each of his turns runs out. The condition also notes the
  // latest turn whenever it is checked, and skips that while there is none yet.
  PassUntil(
      [&] {
        if (const auto last = Datas<EsportsBanPick>().GetLastEsportBPInfo()) turn = last->BP_Turn;
        return status() == ESportStatus_VSPre_Wait;
      },
      300);
  // The wait above may also have ended by its limit of 300, in which case the checks below would
  // mean nothing.
  ASSERT_EQ(status(), ESportStatus_VSPre_Wait);
  EXPECT_EQ(turn, 8u) << "two bans and six picks";
  EXPECT_EQ(GetEsportsBanWarships(ESportsCamp_Blue).size(), 0u) << "he let it pass";
  EXPECT_EQ(GetEsportsBanWarships(ESportsCamp_Red).size(), 1u);
  // A missed ban is simply lost, but a missed pick is not: he must have been given a ship,
  // whichever it is.
  EXPECT_NE(rooms.GetEsportRoomMemebr(room.role)->ESWarshipStdid, 0u);
}

TEST_F(RoomsOfPlayers, TheLastOneClosesTheRoom) {
  using namespace PROTO_SOCIAL_ESPORTS;
  // The two questions are replaced by single words, so the test can tell them apart whatever the
  // tables say.
  SetLocalText("ID_Room_QuitTeam_Owner_Desc", "owner");
  SetLocalText("ID_Room_QuitTeam_Member_Desc", "member");
  standin::Room ann = Other("ann", [](Command, const std::string&) {});
  const auto& screen = GetUI<MatchBattleRoomUILogic>();
  // Goes through the question twice. Answering no must keep the room, and only then does answering
  // yes take him out of it.
  const auto leave = [&](const char* question) {
    OpenMatchRoom();
    Pass(0.5f);
    Touch(screen, "QuitRoom");
    Pass(0.5f);
    EXPECT_EQ(TextOf(screen, "QuitDesc"), question);
    Touch(screen, "QuitNoButton");
    Pass(0.5f);
    EXPECT_TRUE(Datas<EsportsRooms>().EsprotRoomInfo());
    Touch(screen, "QuitRoom");
    Pass(0.5f);
    Touch(screen, "QuitOkButton");
    Pass(0.5f);
    EXPECT_FALSE(Datas<EsportsRooms>().EsprotRoomInfo());
  };
  SendServerEsprotCreateRoom(kMatchOfThree, "");
  leave("owner");
  // He was alone, so leaving closes the room instead of sending a quit.
  EXPECT_EQ(CountSent(CSM_ESPORTS_DELETE), 1);
  SendServerEsprotCreateRoom(kMatchOfThree, "");
  const std::uint32_t number = Datas<EsportsRooms>().EsprotRoomInfo()->ES_Base->ESportsID;
  Ask(ann, CSM_ESPORTS_ENTER, {.ESportsID = number});
  leave("owner");
  // With ann in the room the owner merely quits. The room lives on, which is why he can enter it
  // again below under the same number, now as a member.
  EXPECT_EQ(CountSent(CSM_ESPORTS_QUIT), 1);
  SendServerEsprotEnterRoom(number, "");
  leave("member");
  // The count runs over the whole test, so the 1 is still that of the first room, and neither
  // later leaving closed the second.
  EXPECT_EQ(CountSent(CSM_ESPORTS_DELETE), 1);
}
