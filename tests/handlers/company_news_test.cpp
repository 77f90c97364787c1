// News of teams, rooms, fleets and friends that the stand-in's servers have no reason to tell: what the player sees.
#include "core/doors/screens.h"
#include "data/global/guild/guild.h"
#include "data/global/matches/room_kinds.h"
#include "data/global/player/player.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_CHAT.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_CLIENT_GLOBAL_ROOM.h"
#include "messages/PROTO_CLIENT_TEAM.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_EMAIL.h"
#include "messages/PROTO_FLEET_BOSS.h"
#include "messages/PROTO_FLEET_CLANWARS.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_GLOBAL_PVE.h"
#include "messages/PROTO_INDIVIDUAL_RACE.h"
#include "messages/PROTO_MATCH.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "messages/PROTO_SEASON.h"
#include "messages/PROTO_SOCIAL_MAIN.h"
#include "tables/StdGlobalRoom.h"
#include "tests/fixtures/lobby.h"

// Shows news to an open screen and compares the texts of its labels before and after, so the whole
// way from message to store to screen is covered. Further tests look at toasts for refusals and
// for changed sums, and at a list that has to be emptied when a login begins. The constructor
// gives what these share: a player called "me", a kind of room and a guild.
struct CompanyNews : Lobby, testing::Test {
  CompanyNews() {
    Receive(PROTO_ROLE::SM_ROLE_INFO, {.RoleInfo = PROTO_ROLE::TcltRoleInfo{.Id = "me"}});
    SetMetaData(StdGlobalRoom{.ID = 3, .PlayMode = RoomMode_Challenge});
    Datas<Guild>().GuildInfo = PROTO_CLIENT_FLEET::TSM_FLEET_INFO{};
  }
};

TEST_F(CompanyNews, AreSeenOnTheOpenScreen) {
  namespace Rooms = PROTO_CLIENT_GLOBAL_ROOM;
  namespace Teams = PROTO_CLIENT_TEAM;
  using namespace PROTO_FLEET_BOSS;
  using namespace PROTO_FRIEND;
  using namespace PROTO_INDIVIDUAL_RACE;
  // Makes the room anew with its first names at each call. The case that syncs the room needs this
  // to bring "Terns" back after "Petrels".
  const auto enterRoom = [&] {
    const auto side = [](const char* name, const char* member) {
      return Rooms::TTeamInfo{.FleetName = name,
                              .MemberInfo = {Rooms::TMemberInfo{.RoleID = member, .RoleName = member}}};
    };
    return Rooms::TRoomInfo{.stdIndex = 3,
                            .RoomId = 5,
                            .TeamA = side("Gulls", "me"),
                            .TeamB = side("Terns", "ann"),
                            .TeamC = Rooms::TTeamInfo{},
                            .NumLevel = 1};
  };
  // Both cases of the friends' screen start from this list. The first raises the limit from 50 to
  // 60; the second gives ann an offline time, which moves her behind ben.
  const auto meetFriends = [&] {
    const auto named = [](int id, const char* name) {
      return TFriendData{.relation_id = id, .role_id = name, .relation_type = E_RELATION_TYPE_FRIEND, .name = name};
    };
    Receive(SM_FRIEND_LIST, {.friends = {named(1, "ann"), named(2, "ben")},
                             .flags = {TFriendFlag{.relation_id = 1}, TFriendFlag{.relation_id = 2}},
                             .friend_max_count = 50});
  };
  // Names are ranked by damage: ann's 20 stands above ben's 10 until his update to 30 puts him
  // first.
  const auto hunter = [](const char* name, std::uint32_t damage) {
    return TPERSONAINFO{.roleid = name, .rolename = name, .fleetbossdamage = damage};
  };
  // The name goes into the {0} of the text set below, so a victory over ann reads "beat ann".
  const auto victory = [](const char* over) { return TLog{.type = LogType_FightWinPlayer, .params = {over}}; };
  SetLocalText("ID_BattlePeaks_LogType_FightWinPlayer", "beat {0}");

  // In each case "before" sets the scene and "shown" is what the label then reads; "news" comes
  // while the screen is open, and "then" is the text after it. The order of the cases matters for
  // the battle room: its later cases have an empty "before" and go on from what the earlier ones
  // left, such as the name "Petrels".
  const struct {
    const char *screen, *label;
    std::function<void()> before;
    const char* shown;
    std::function<void()> news;
    const char* then;
  } cases[] = {
      {"TeamMainUILogic", "PlayerName",
       [&] {
         Receive(Teams::SM_TEAM_INFO, {.Captain_RoleId = "me",
                                       .Max_Team_Count = 2,
                                       .MemberInfo = {Teams::TMemberInfo{.RoleID = "me", .RoleName = "me"},
                                                      Teams::TMemberInfo{.RoleID = "ann", .RoleName = "ann"}}});
       },
       "me, ann", [&] { Receive(Teams::SM_UPDATE_MEM_INFO, {.role_id = "ann", .name = "Anna"}); }, "me, Anna"},
      {"BattleRoomMainUILogic", "TeamNameLabel", [&] { Receive(Rooms::SM_INTO_ROOM_INFO, {.RoomInfo = enterRoom()}); },
       "Gulls, Terns",
       [&] { Receive(Rooms::SM_SET_FLEET_NAME, {.RoomId = 5, .TeamType = Rooms::TeamB, .FleetName = "Petrels"}); },
       "Gulls, Petrels"},
      {"BattleRoomMainUILogic", "Name", [] {}, "me, ann",
       [&] {
         // The member is found by RoleID and only the name differs, so Anna takes ann's place in
         // the line instead of joining it as a third.
         Receive(Rooms::SM_UPDATE_MEM_INFO, {.MemInfo = Rooms::TMemberInfo{.RoleID = "ann", .RoleName = "Anna"}});
       },
       "me, Anna"},
      {"BattleRoomMainUILogic", "TeamNameLabel", [] {}, "Gulls, Petrels",
       [&] { Receive(Rooms::SM_SYNC_ROOMINFO, {.RoomInfo = enterRoom()}); }, "Gulls, Terns"},
      {"GuildBossMemberRankUILogic", "NameValue",
       [&] { Receive(SM_BOSS_PERSONAL_INFO, {.info = {hunter("ann", 20), hunter("ben", 10)}}); }, "ann, ben",
       [&] { Receive(SM_BOSS_PERSONAL_INFO_UPDATE, {.info = hunter("ben", 30)}); }, "ben, ann"},
      {"BattlePeaksReadyUILogic", "NameLabel",
       [&] {
         Receive(SM_IR_MATCH_TEAM_INFO, {.member = {PROTO_INDIVIDUAL_RACE::TMember{.RoleId = "me", .Name = "me"}}});
       },
       "me",
       [&] {
         // One member is sent and not the whole team, so "me" has to stay in the list.
         Receive(SM_ADD_IRM_TEAM_MEMBER, {.member = PROTO_INDIVIDUAL_RACE::TMember{.RoleId = "ann", .Name = "ann"}});
       },
       "me, ann"},
      {"BattlePeaksUILogic", "MessageNRLabel",
       [&] {
         Receive(SM_INDIVIDUAL_RACE, {.game_status = TIRStatus{.status = EGameStatus_Game}});
         // A single entry is added first. The list sent afterwards replaces it, so ann is gone,
         // and it is shown from its end: ben and cid are sent, and cid is on top.
         Receive(SM_ADD_LOG, {.log = victory("ann")});
       },
       "beat ann", [&] { Receive(SM_LOG_LIST, {.log_list = {victory("ben"), victory("cid")}}); }, "beat cid\nbeat ben"},
      {"EmailUILogic", "EmailTitleName",
       [&] { Receive(PROTO_EMAIL::SM_LIST, {.Emails = {PROTO_EMAIL::TEmail{.EmailId = 1, .title = "Prizes"}}}); },
       "Prizes", [] { Dispatch(PROTO_EMAIL::SM_CLEAR, ""); }, ""},
      {"NewFriendUILogic", "FriendNumber", meetFriends, "2/50",
       [&] { Receive(SM_FRIEND_UPDATE_COUNT_MAX, {.friend_max_count = 60}); }, "2/60"},
      {"NewFriendUILogic", "FriendName", meetFriends, "ann, ben",
       [&] { Receive(SM_FRIEND_FLAG, {.friends = {TFriendFlag{.relation_id = 1, .offline_time = 100}}}); }, "ben, ann"},
  };
  for (const auto& one : cases) {
    // Screens occur more than once, so the expected text is added to tell which case failed.
    SCOPED_TRACE(Format("{0}: {1}", one.screen, one.then));
    one.before();
    Pass(0.5f);
    // The message itself may have opened the screen already, and it is opened by name only if it
    // hasn't.
    if (!IsOpenByName(one.screen)) {
      OpenByName(one.screen);
      Pass(0.7f);
    }
    const UIBase& screen = *UIByName(one.screen);
    EXPECT_EQ(TextsOf(screen, one.label), one.shown);
    // The same screen stays open through the news. It has to redraw itself, as opening it again
    // would hide a missing update.
    one.news();
    Pass(0.5f);
    EXPECT_EQ(TextsOf(screen, one.label), one.then);
    // Closed with time to finish, so the next case, perhaps on the same screen, opens it from the
    // records anew.
    CloseByName(one.screen);
    Pass(0.7f);
  }
}

TEST_F(CompanyNews, RefusalsSayWhy) {
  // One number is sent through five different messages, and each must lead to the same text.
  constexpr std::uint32_t kBusy = 613;
  SetLocalText("ID_eError_Match_You_In_Team", "busy");
  const std::function<void()> refusals[] = {[&] { Receive(PROTO_MATCH::SM_ROOM_MATCH_ERROR, {.Error = kBusy}); },
                                            [&] { Receive(PROTO_SEASON::SM_SEASON_ERROR, {.Error = kBusy}); },
                                            [&] { Receive(PROTO_CHAT::SM_CHAT_ERROR, {.Error = kBusy}); },
                                            [&] { Receive(PROTO_SOCIAL_MAIN::SM_SOCIAL_ERROR, {.error = kBusy}); },
                                            [&] { Receive(PROTO_GLOBAL_PVE::SM_PVE_ERROR, {.errorid = kBusy}); }};
  // Toasts are counted on from those already there, so each refusal has to add exactly one. A
  // silent refusal ends the test at once, before an older toast could be taken for its answer.
  std::size_t told = Toasts().size();
  for (const auto& refuse : refusals) {
    refuse();
    ASSERT_EQ(Toasts().size(), ++told) << &refuse - refusals;
    EXPECT_EQ(Toasts().back(), "busy");
  }
}

TEST_F(CompanyNews, WhatTheBoardGamePaysIsTold) {
  SetLocalText("ID_Info_GainNavigation", "{0} more");
  SetLocalText("ID_Info_UseNavigation", "{0} less");
  Datas<Player>().HaveArriveDepotSence = true;
  // The message carries the new sum and the toast the difference: 30 after nothing is "30 more",
  // then 25 after 30 is "5 less". The second step relies on the first having been stored.
  for (const auto& [wealth, change] : {std::pair(30u, "30 more"), {25u, "5 less"}}) {
    Receive(PROTO_ROLE::SM_CURRENCY_RICHMAN_WEALTH, {.currency = wealth});
    EXPECT_EQ(Toasts().back(), change);
  }
}

TEST_F(CompanyNews, ApplicationsAnsweredWhileTheLineWasLostAreGone) {
  using namespace PROTO_CLIENT_FLEET;
  // Replays the start of a login: the beginning of the data, the guild, then one message for each
  // applicant. It returns how many the store holds afterwards.
  const auto login = [&](const std::vector<const char*>& applicants) {
    Dispatch(PROTO_ROOM_MAIN::SM_DATA_BEGIN, "");
    Receive(SM_FLEET_INFO, {});
    for (const char* role : applicants) Receive(SM_APPLY_INFO, {.applyInfo = {TApply{.roleid = role}}});
    return Datas<Guild>().GuildApply.size();
  };
  // Within one login the applications add up, so a message must not replace the one before it.
  EXPECT_EQ(login({"ann", "ben"}), 2u) << "in two messages";
  // Ann was answered in the meantime. Had the new login not emptied the list, she would still be
  // in it.
  EXPECT_EQ(login({"ben"}), 1u);
  // No message about applicants comes at all here, so the list has to be emptied by the start of
  // the login and not by the first application.
  EXPECT_EQ(login({}), 0u) << "the server needn't tell of none";
}
