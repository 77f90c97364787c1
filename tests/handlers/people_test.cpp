// What the lobby server says of other people: who is close to the player, what they give each other, with whom he sails
// and what they say.
#include "core/doors/chat.h"
#include "core/text/chat_ads.h"
#include "data/global/matches/team.h"
#include "data/global/player/login_account.h"
#include "data/global/player/player.h"
#include "data/global/social/chat.h"
#include "data/global/social/chat_blacklist.h"
#include "data/global/social/companions.h"
#include "data/global/social/friends.h"
#include "data/global/social/presents.h"
#include "data/global/social/social_team.h"
#include "handlers/player/lobby_entry.h"
#include "handlers/ships/player_share.h"
#include "handlers/social/presents.h"
#include "handlers/social/social_team.h"
#include "messages/PROTO_CHAT.h"
#include "messages/PROTO_COMPANION.h"
#include "messages/PROTO_COMPANION_TASK.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_PLAYERSHARE.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "messages/PROTO_SOCIAL_MAIN.h"
#include "messages/PROTO_SOCIAL_PRESENT.h"
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "messages/PROTO_SVRLIST.h"
#include "tests/fixtures/lobby.h"

namespace {
// Plays messages of the lobby server into a client and then checks the shared data behind Datas,
// the toasts and what the client sends back. Each test starts as the role "me" of country 3, which
// later decides what counts as the player himself and as his own nation. The order of the messages
// matters throughout: an application comes before its acceptance, a team before its changes, and a
// sign of a new connection before the lists that replace the old ones.
struct People : Lobby, testing::Test {
  People() {
    Receive(PROTO_ROLE::SM_ROLE_INFO, {.RoleInfo = PROTO_ROLE::TcltRoleInfo{.Id = "me", .Country = 3}});
    // With the text cut down to its placeholder, a toast about intimacy is the bare number and can
    // be compared as such.
    for (const char* key : {"ID_Partner_Send_Intimacy", "ID_Partner_Receive_Intimacy"}) SetLocalText(key, "{0}");
  }
};
}

TEST_F(People, WhoIsNoFriendAnyMoreAsksNothing) {
  using namespace PROTO_COMPANION;
  Receive(PROTO_FRIEND::SM_FRIEND_LIST, {.friends = {PROTO_FRIEND::TFriendData{.relation_id = 4, .role_id = "ann"}},
                                         .flags = {PROTO_FRIEND::TFriendFlag{.relation_id = 4}}});
  Receive(SM_COMPANION_APPLY, {.roleid = "ann", .type = ERelationShip_Companion});
  Receive(SM_COMPANION_APPLY2, {.roleid = "ann", .type = ERelationShip_Companion});
  // The message names only the relation, 4, while the applications came under the role id. Ann has
  // to be found through the friend list received above, or her applications would stay behind.
  Receive(PROTO_FRIEND::SM_FRIEND_DELETE, {.relation_id = 4});
  EXPECT_EQ(Datas<Companions>().CompanionApplyDict.Count() + Datas<Companions>().CompanionApplyDict2.Count(), 0u);
}

TEST_F(People, WhoLeftWhileTheLineWasLostIsGone) {
  Datas<Account>().SvrListLoginData = PROTO_SVRLIST::TSM_LOGIN2{};
  Receive(PROTO_SOCIAL_MAIN::SM_SOCIAL_ONLINE, {.roleid = {"ann", "ben"}});
  // SM_READY separates the two connections. The list after it is a fresh start, so ann, whom it
  // leaves out, no longer counts as online, though no message ever said that she left.
  Receive(PROTO_ROOM_MAIN::SM_READY, {.serverid = 1});
  Receive(PROTO_SOCIAL_MAIN::SM_SOCIAL_ONLINE, {.roleid = {"ben"}});
  EXPECT_FALSE(Datas<Friends>().SocialFriendIsOnline("ann"));
  EXPECT_TRUE(Datas<Friends>().SocialFriendIsOnline("ben"));
}

TEST_F(People, CompanionsBeginGrowAndShareWhatTheyGive) {
  using namespace PROTO_COMPANION;
  const auto unit = [](int type, std::uint32_t level, std::uint32_t intimacy) {
    return CompanionUnit{
        .friendid = "ann", .unIntimacy = intimacy, .unRelationType = ERelationShip(type), .unLevel = level};
  };
  Companions& all = Datas<Companions>();
  Receive(SM_COMPANION_APPLY2, {.roleid = "ann", .type = ERelationShip_Companion});
  EXPECT_EQ(all.CompanionApplyDict["ann"], ERelationShip_Companion);
  // Accepting takes ann's application away and makes her a companion of level 1 with an intimacy
  // of 50, the value from which the next gift is reckoned.
  Receive(SM_COMPANION_ACCEPT2, {.companion = unit(ERelationShip_Companion, 1, 50)});
  EXPECT_EQ(all.CompanionApplyDict.Count(), 0u);
  EXPECT_TRUE(all.FirstTimePartnerOpen);
  // Ann is known already, so neither level 9 nor intimacy 9 may replace what the acceptance
  // brought.
  Receive(SM_COMPANION_LIST, {.companion_list = {unit(ERelationShip_Companion, 9, 9)}});
  EXPECT_EQ(all.CompanionDict["ann"]->unLevel, 1u) << "a list only adds";
  // The message carries what is left, not what was given. The toast tells the difference from the
  // stored value: 50 - 30 = 20.
  Receive(SM_COMPANION_SEND_INTIMACY, {.companion = unit(ERelationShip_Companion, 1, 30)});
  EXPECT_EQ(Toasts().back(), "20");
  const std::size_t told = Toasts().size();
  // Now 45 is left where 30 was stored. The difference would be below zero, which an unsigned
  // number can't hold, so nothing is told.
  Receive(SM_COMPANION_SEND_INTIMACY, {.companion = unit(ERelationShip_Companion, 1, 45)});
  EXPECT_EQ(Toasts().size(), told) << "a gain in between has eaten up the gift";
  // Three updates in a row raise the level, yet ann must stand in the list of level-ups once and
  // not three times.
  for (const std::uint32_t level : {3u, 4u, 5u})
    Receive(SM_COMPANION_UPDATE, {.companion = unit(ERelationShip_Battle, level, 45)});
  EXPECT_EQ(all.ComradeLevelUpList, List<std::string>{"ann"});

  using namespace PROTO_COMPANION_TASK;
  const auto tasks = [](std::uint32_t id, std::uint32_t progress) {
    return TTaskInfo{.friendid = "ann", .tasks = {TTaskUint{.taskid = id, .progress = progress}}};
  };
  // Both entries are for ann, so the later one takes the place of the first and only task 7
  // remains.
  Receive(SM_TASK_LIST, {.tasks = {tasks(1, 0), tasks(7, 2)}});
  Receive(SM_TASK_STATUS, {.task = tasks(7, 3)});
  // Ann has no task 8. A status changes a task that is held and adds none, so task 7 stays alone
  // with its progress of 3.
  Receive(SM_TASK_STATUS, {.task = tasks(8, 1)});
  ASSERT_EQ(all.CompanionTaskDict["ann"]->tasks.size(), 1u);
  EXPECT_EQ(all.CompanionTaskDict["ann"]->tasks[0]->progress, 3u);
}

TEST_F(People, ACommanderIsShownWithHisCaptainsNameAndAShipWithout) {
  using namespace PROTO_PLAYERSHARE;
  Datas<Player>().PlayerInfo->Name = "Mara";
  // The first entry spells out the tuple type, and the second, a bare braced list, takes it over.
  for (const auto& [kind, id, name] : {std::tuple(E_ShareType_Member, "me", "Mara"), {E_ShareType_Warship, "", ""}}) {
    SendToServerOneKeyShare(kind, 7);
    const auto shared = Sent(CM_PLAYERSHARE_KEYSHARE);
    EXPECT_EQ(shared.RoleID, Text(id));
    EXPECT_EQ(shared.RoleName, Text(name));
    EXPECT_EQ(shared.Text, Text("")) << "empty, but there";
  }
}

TEST_F(People, APresentThatIsToldTwiceIsThereOnce) {
  using namespace PROTO_SOCIAL_PRESENT;
  Presents& all = Datas<Presents>();
  const auto gift = [](std::uint32_t id, EGetStatus status) {
    return TPresentGive{.PresentBase_Info = TPresent{.PtCltID = id, .Action_RoleID = "ann"}, .GetStatus = status};
  };
  for (int twice = 0; twice < 2; ++twice) {
    // Present 1 is in this list and in the one of requests below, to show later that a removal
    // reaches both. Present 2 was taken already and is left out, so one entry remains even after
    // the second round.
    Receive(SCM_PRESENT_LIST_GIVE_RECV, {.PresentGives = {gift(1, EGetStatus_CanGet), gift(2, EGetStatus_Geted)}});
    Receive(SCM_PRESENT_LIST_BLAG_RECV, {.Presents = {TPresent{.PtCltID = 1, .Action_RoleID = "bob"},
                                                      TPresent{.PtCltID = 5, .Action_RoleID = "bob"}}});
  }
  EXPECT_EQ(all.MySelfRecvPresentList.size(), 1u) << "what was taken before isn't listed";
  EXPECT_EQ(all.MySelfRecvAskPresentList.size(), 2u);
  // Taking a present only changes its status. The entry stays until SCM_PRESENT_REMOVE comes.
  Receive(SCM_PRESENT_GET, {.PtCltID = 1, .GetStatus = EGetStatus_Geted});
  EXPECT_EQ(all.MySelfRecvPresentList[0]->GetStatus, EGetStatus_Geted);
  for (int twice = 0; twice < 2; ++twice)
    Receive(SCM_PRESENT_GIVE_RECV_SELF, {.Present_Info = TPresent{.PtCltID = 9, .Action_RoleID = "ann"}});
  EXPECT_EQ(all.MySelfGiftPresentList.size(), 1u);
  // The id is looked for among the received presents and among the requests: the first list
  // becomes empty, the second keeps only present 5.
  Receive(SCM_PRESENT_REMOVE, {.PtCltID = 1});
  EXPECT_TRUE(all.MySelfRecvPresentList.empty());
  EXPECT_EQ(all.MySelfRecvAskPresentList.size(), 1u);
  // From here the next list replaces what is held. Present 3 takes the place of present 9, where
  // merely adding it would give two.
  NewData::Begin();
  Receive(SCM_PRESENT_LIST_GIVE_SEND, {.Presents = {TPresent{.PtCltID = 3}}});
  EXPECT_EQ(all.MySelfGiftPresentList.size(), 1u) << "after a reconnection only the server counts";
}

TEST_F(People, ATeamFollowsTheServerUntilThePlayerLeaves) {
  using namespace PROTO_SOCIAL_TEAM;
  const auto member = [](const char* role) { return stTeamMember{.Role = stRole{.RoleID = role, .RoleName = role}}; };
  const auto team = [] { return Datas<SocialTeam>().SocialTeamInfo->Team; };
  Receive(SCM_TEAM_JOIN, {.Member = member("bob")});
  EXPECT_FALSE(Datas<SocialTeam>().SocialTeamInfo) << "of a team that isn't his";
  // The role "me" is among the members but isn't the captain, hence the status of a member checked
  // next.
  Receive(SCM_TEAM_INFO, {.Team = stTeam{.TeamID = "t",
                                         .Team_Type = ETeamType_PVE,
                                         .Captain_RoleID = "ann",
                                         .Members = {member("ann"), member("me")}}});
  EXPECT_EQ(Datas<Team>().METeamStatus, ETeamStatus_Member);
  // The second message about bob must not add him again: ann, me and bob make three. He was
  // appended last, which is why he is found at index 2 below.
  for (int twice = 0; twice < 2; ++twice) Receive(SCM_TEAM_JOIN, {.Member = member("bob")});
  EXPECT_EQ(team()->Members.size(), 3u);
  Receive(SCM_TEAM_READY, {.Member_RoleID = "bob", .Is_Ready = true});
  EXPECT_TRUE(team()->Members[2]->IsReady);
  Receive(SCM_TEAM_CAPTAIN_SWAP, {.NewCaptain_RoleID = "me"});
  EXPECT_EQ(Datas<Team>().METeamStatus, ETeamStatus_Header);
  Receive(SCM_TEAM_QUIT, {.Member_RoleID = "ann"});
  EXPECT_EQ(team()->Members.size(), 2u);
  struct Ear : Tracked {
    void Hear(int type) { last = type; }
    int last = 0;
  } ear;
  // The listener is added before the player leaves, as the type of the team is told at that moment
  // and can't be read from SocialTeamInfo afterwards.
  OnDelegateReceiveSocialTeamDelete += {&ear, &Ear::Hear};
  // When another member quits, the team only shrinks. When the player himself does, the whole team
  // is dropped, in SocialTeam as well as in Team.
  Receive(SCM_TEAM_QUIT, {.Member_RoleID = "me"});
  EXPECT_EQ(ear.last, ETeamType_PVE);
  EXPECT_FALSE(Datas<SocialTeam>().SocialTeamInfo);
  EXPECT_FALSE(Datas<Team>().IsTheTeam());
}

TEST_F(People, WhatBlockedPlayersAndOtherNationsSayIsDropped) {
  using namespace PROTO_CHAT;
  Datas<ChatBlacklists>().AddToChatBlacklist("rude", "Rude");
  const auto count = [] { return Datas<LobbyChat>().ComplexDataList.size(); };
  Receive(SM_CHAT, {.RoleId = "rude"});
  Receive(SM_CHAT_LABA, {.RoleID = "rude"});
  EXPECT_EQ(count(), 0u);
  Receive(SM_CHAT_COUNTRY, {.RoleID = "ann", .Country = 3});
  Receive(SM_CHAT_COUNTRY, {.RoleID = "ann", .Country = 4});
  // A private message of the player's own kind is kept even with a blocked role id. With the one
  // from country 3 that makes two, as country 4 isn't the player's.
  Receive(SM_CHAT, {.Type = emChatType_Private_self, .RoleId = "rude"});
  EXPECT_EQ(count(), 2u);
  EXPECT_TRUE(Datas<LobbyChat>().ChatRedPointSstatus);
  // The blacklist is emptied again so that "rude" isn't still blocked in a later test.
  Datas<ChatBlacklists>().ClearChatBlacklist();
}

TEST_F(People, AnAdvertIsSaidOnce) {
  // The checker remembers adverts beyond a single call, so it is cleared before and after to keep
  // tests apart.
  ChatAdChecker::Clear();
  SendToServerChatContent("Buy my old cannons!");
  // A changed ending doesn't make it a new advert, so this one is held back. The short greeting
  // may be repeated: 1 + 2 = 3 messages go out.
  SendToServerChatContent("Buy my old cannons! E07");
  SendToServerChatContent("hello");
  SendToServerChatContent("hello");
  EXPECT_EQ(CountSent(PROTO_CHAT::CM_CHAT_PUBLIC), 3);
  ChatAdChecker::Clear();
}
