// Friends, the chat, and whom the player doesn't want to hear.
#include "core/text/server_time.h"
#include "data/global/matches/rooms.h"
#include "data/global/social/chat.h"
#include "data/global/social/chat_blacklist.h"
#include "data/global/social/companions.h"
#include "data/global/social/presents.h"
#include "data/global/social/social_team.h"
#include "handlers/player/role_queries.h"
#include "messages/PROTO_CHAT.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_CLIENT_GLOBAL_ROOM.h"
#include "messages/PROTO_CLIENT_TEAM.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_COMPANION.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_RED_PACKET.h"
#include "messages/PROTO_SOCIAL_CHAT.h"
#include "messages/PROTO_SOCIAL_FRIEND.h"
#include "messages/PROTO_SOCIAL_PRESENT.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "tests/fixtures/state.h"

using SocialState = State;

// The chat keeps a message as an Any holding a Ref to its exact type, and reading it back with Get
// needs that same Ref type. Wrapping a bare message instead wouldn't match.
template <class T>
static Any Message(T message) {
  return Ref<T>(std::move(message));
}

TEST_F(SocialState, WhoIsBlockedStaysBlockedWhateverTheName) {
  // The name contains signs that could pass for separators. If it were split, its pieces would
  // look like blocked ids, which is what the check for "b" and "c" rules out.
  Datas<ChatBlacklists>().AddToChatBlacklist("1001", "a|b,c");
  Datas<ChatBlacklists>().AddToChatBlacklist("1002", "Beta");
  // The blacklist isn't bound to one login: whoever was blocked before is still blocked under
  // another account.
  Login("another account");
  EXPECT_TRUE(ChackBlacklist("1001") && ChackBlacklist("1002"));
  EXPECT_FALSE(ChackBlacklist("b") || ChackBlacklist("c"));
  // Since the list outlives a login, it has to be emptied explicitly. The login that follows shows
  // that the old entries don't come back.
  Datas<ChatBlacklists>().ClearChatBlacklist();
  Login();
  EXPECT_FALSE(ChackBlacklist("1001"));
  using namespace PROTO_SOCIAL_FRIEND;
  // The relations from the server are a second source: an id of type Black counts as blocked
  // without being in the chat's own list, while a friend doesn't.
  Datas<Friends>().FriendDatas.SocialFriendRelationDatas = {
      TRelation{.RelationID = "friend", .RelationType = ERELATION_TYPE_Friend},
      TRelation{.RelationID = "foe", .RelationType = ERELATION_TYPE_Black}};
  EXPECT_TRUE(ChackBlacklist("foe"));
  EXPECT_FALSE(ChackBlacklist("friend"));
}

TEST_F(SocialState, AFullChannelForgetsWhatIsOldest) {
  auto& chat = Datas<LobbyChat>();
  // Vip serves as a running number to tell the messages apart. The world channel keeps 50, so
  // number 1 is dropped and 2 moves to the front, while the list of all channels still holds all
  // 51.
  for (std::uint32_t i = 1; i <= 51; ++i) chat.UpdateChatMessage(Message(PROTO_CHAT::TSM_CHAT{.Type = 0, .Vip = i}));
  EXPECT_EQ(chat.WorldDataList.size(), 50u);
  EXPECT_EQ(chat.WorldDataList[0].Get<Ref<PROTO_CHAT::TSM_CHAT>>()->Vip, 2u);
  EXPECT_EQ(chat.ComplexDataList.size(), 51u);
}

TEST_F(SocialState, EachMessageFindsItsChannels) {
  using namespace PROTO_RED_PACKET;
  using RoomChat = PROTO_CLIENT_GLOBAL_ROOM::TSM_CHAT;
  auto& chat = Datas<LobbyChat>();
  // The six numbers follow the order of the heading in the table below, so a message in a wrong
  // channel shows up at its place in the text.
  const auto counts = [&] {
    return Format("{0} {1} {2} {3} {4} {5}", chat.ComplexDataList.size(), chat.WorldDataList.size(),
                  chat.BroadcastDatList.size(), chat.GuildDataList.size(), chat.WhisperDataList.size(),
                  chat.RoomChatDataList.size());
  };
  // One message can go to several lists: that of the fleet counts as guild and room at once. The
  // red packets come in one message but make an entry each, so three stand in the list of all, one
  // of them in the horn's and one in the guild's.
  const std::pair<Any, const char*> messages[] = {
      // all, world, horn, guild, private, room
      {Message(PROTO_CHAT::TSM_SYSMSG{}), "0 0 0 0 0 0"},
      {Message(PROTO_CHAT::TSM_CHAT{.Type = 5}), "1 0 0 0 0 0"},
      {Message(PROTO_CHAT::TSM_CHAT{.Type = 2}), "1 0 0 0 1 0"},
      {Message(PROTO_CHAT::TSM_CHAT_LABA{}), "1 0 1 0 0 0"},
      {Message(PROTO_CLIENT_FLEET::TSM_CHAT{}), "1 0 0 1 0 1"},
      {Message(RoomChat{.ChatType = 2}), "0 0 0 0 0 0"},   // of the other team
      {Message(RoomChat{.ChatType = 1}), "0 0 0 0 0 1"},
      {Message(TSM_SEND_RED_PACKAGE{.lstPackageInfo = {TREDPACKAGE_INFO{.channel = 1}, TREDPACKAGE_INFO{.channel = 2},
                                                       TREDPACKAGE_INFO{.channel = 4}}}),
       "3 0 1 1 0 0"}};
  for (const auto& [message, channels] : messages) {
    // Each message starts with empty lists, so the numbers are those of that message alone.
    chat = {};
    using namespace PROTO_CLIENT_GLOBAL_ROOM;
    // A room message is judged by the player's own team. With "me" in TeamA, ChatType 1 is heard
    // and 2 is dropped.
    Datas<BattleRoom>().RoomData = TRoomInfo{
        .TeamA = TTeamInfo{.MemberInfo = {TMemberInfo{.RoleID = "me"}}}, .TeamB = TTeamInfo{}, .TeamC = TTeamInfo{}};
    chat.UpdateChatMessage(message);
    EXPECT_EQ(counts(), channels);
  }
}

TEST_F(SocialState, WhoIsBlockedIsHeardNowhere) {
  auto& chat = Datas<LobbyChat>();
  Datas<ChatBlacklists>().AddToChatBlacklist("eve", "Eve");
  // The blocked speaker comes first and must leave nothing behind, so the lists are still empty
  // when "ann" begins and her numbers need no correction.
  for (const auto& [speaker, lines] : {std::pair("eve", 0u), {"ann", 5u}}) {
    // Each type names its speaker in a field of its own, such as RoleID, SendRoleID or a role
    // within Chat_Role. The check has to look in the right one for each, or a blocked player would
    // be heard there.
    for (const Any& message :
         {Message(PROTO_CHAT::TSM_CHAT_COUNTRY{.RoleID = speaker}),
          Message(PROTO_SOCIAL_CHAT::TSCM_CHAT_TEXT_PRIVATE{.SendRoleID = speaker}),
          Message(PROTO_SOCIAL_SLG_COUNTRY::TSCM_COUNTRY_CHAT{.RoleId = speaker}),
          Message(PROTO_CLIENT_TEAM::TSM_CHAT{.RoleId = speaker}),
          Message(PROTO_CLIENT_FLEET::TSM_CHAT{.RoleId = speaker}),
          Message(PROTO_SOCIAL_TEAM::TSCM_TEAM_CHAT{.Chat_Role = PROTO_SOCIAL_TEAM::stRole{.RoleID = speaker}})})
      chat.UpdateChatMessage(message);
    // Of the six messages five reach the common list. The sixth, from the country, goes to
    // SLGMessageList only.
    EXPECT_EQ(chat.ComplexDataList.size(), lines);
    EXPECT_EQ(chat.SLGMessageList.size(), lines ? 1u : 0u) << "the world map has a channel of its own";
  }
  // The blocked id would otherwise still count in the tests that follow.
  Datas<ChatBlacklists>().ClearChatBlacklist();
}

TEST_F(SocialState, FriendsOfOtherServersAreListedOnceTheirRolesAreKnown) {
  using namespace PROTO_SOCIAL_FRIEND;
  SetServerTime(1'000'000);
  auto& friends = Datas<Friends>();
  friends.FriendDatas.SocialFriendRelationDatas = {
      TRelation{.RelationID = "ann", .RelationType = ERELATION_TYPE_Friend},
      TRelation{.RelationID = "bob", .RelationType = ERELATION_TYPE_Friend}};
  friends.SocialOtherPlayerInfo["ann"] = PROTO_COMMON::TRoleInfo{.ID = "ann", .Name = "Ann"};
  friends.SocialOtherPlayerLiveTime["ann"] = 700'000;
  // "bob" is a friend as well, but nothing is known of his role yet, so he is left out of the
  // list.
  EXPECT_EQ(friends.GetSocialFriendRelationList(ERELATION_TYPE_Friend).size(), 1u);
  EXPECT_EQ(friends.IsHasSocialFriendByName("Ann"), "ann");
  // Gives the first role that was asked for, or no text if there was none.
  const auto asked = [&] {
    const auto roles = Sent(PROTO_COMMON::CM_QUERY_ROLE_INFO_BAT).RoleID;
    return roles.empty() ? "" : ToText(roles[0]);
  };
  EXPECT_TRUE(GetSocialOtherPlayerInfo("ann", false));
  EXPECT_EQ(asked(), "") << "still fresh";
  // The age is now 1'000'000 - 699'999 = 300'001. At exactly 300'000 the role still counted as
  // fresh; one more and it is asked for again, while the old data is returned in the meantime.
  friends.SocialOtherPlayerLiveTime["ann"] = 699'999;
  EXPECT_TRUE(GetSocialOtherPlayerInfo("ann", false));
  EXPECT_EQ(asked(), "ann");
  // There is nothing to return for an unknown role, but the call sends the question, so a later
  // one can find the answer.
  EXPECT_FALSE(GetSocialOtherPlayerInfo("bob", false));
  EXPECT_EQ(asked(), "bob");
}

TEST_F(SocialState, ThePartnerIsAFriendToo) {
  using namespace PROTO_FRIEND;
  using PROTO_COMPANION::CompanionUnit;
  auto& friends = Datas<Friends>().FriendDatas;
  // FriendDatas and FriendFlags grow together, one flag for each friend. The stranger is in the
  // list too, but with a relation that isn't friendship.
  for (const char* id : {"comrade", "partner", "stranger"}) {
    const auto type = std::string(id) == "stranger" ? E_RELATION_TYPE(0) : E_RELATION_TYPE_FRIEND;
    friends.FriendDatas.push_back(TFriendData{.role_id = id, .relation_type = type});
    friends.FriendFlags.push_back(TFriendFlag{});
  }
  auto& companions = Datas<Companions>();
  EXPECT_FALSE(companions.GetPartnerData());
  companions.CompanionDict["comrade"] = CompanionUnit{.unRelationType = PROTO_COMPANION::ERelationShip_Battle};
  // Companion2 makes a partner and Battle doesn't. The comrade stands earlier among the friends,
  // so taking the first companion found would give the wrong one.
  companions.CompanionDict["partner"] = CompanionUnit{.unRelationType = PROTO_COMPANION::ERelationShip_Companion2};
  // Both have applied, but only friends are listed, so the comrade's 3 remains and the stranger's
  // 2 is left out.
  companions.CompanionApplyDict = {{"stranger", 2}, {"comrade", 3}};
  EXPECT_EQ(companions.GetPartnerData()->Data->role_id, "partner");
  EXPECT_EQ(companions.GetCompanionDataList(PROTO_COMPANION::ERelationShip_Battle).size(), 1u);
  ASSERT_EQ(companions.GetCompanionApplyList().size(), 1u);
  EXPECT_EQ(companions.GetCompanionApplyList()[0]->ApplyType, 3);
}

TEST_F(SocialState, NewRequestsForPresentsShowUntilTheyWereSeen) {
  using namespace PROTO_SOCIAL_PRESENT;
  auto& presents = Datas<Presents>();
  // The repeated PtCltID 2 makes no second entry: three requests come in and two are kept.
  for (std::uint32_t id : {1, 2, 2}) presents.UpdataRecvAskPresent(TPresent{.PtCltID = id});
  EXPECT_EQ(presents.MySelfRecvAskPresentList.size(), 2u);
  EXPECT_TRUE(presents.AskPresentFriendPoint());
  presents.SeeAskPresents();
  EXPECT_FALSE(presents.AskPresentFriendPoint());
  presents.AddGifgPresentMySelfAction("ann", 1);
  presents.AddGifgPresentMySelfAction("ann", 1);
  EXPECT_EQ(presents.CheckMySelfGiftPresentForRole("ann"), 2u);
  // Presents are counted per role and added up, but never below zero: 2 - 5 gives 0.
  presents.AddGifgPresentMySelfAction("ann", -5);
  EXPECT_EQ(presents.CheckMySelfGiftPresentForRole("ann"), 0u);
}

TEST_F(SocialState, ATeamIsReadyWhenItsCaptainHasAShip) {
  using namespace PROTO_SOCIAL_TEAM;
  auto& datas = Datas<SocialTeam>();
  EXPECT_FALSE(datas.SocialAllMemberIsReady());
  // The Ref is kept so that the ship set further down reaches the member inside the team. With a
  // copy, the team would never become ready.
  const Ref<stTeamMember> captain = stTeamMember{.Role = stRole{.RoleID = "me"}};
  datas.SocialTeamInfo = TSCM_TEAM_INFO{
      .Team = stTeam{.Captain_RoleID = "me",
                     .Members = {captain, stTeamMember{.Role = stRole{.RoleID = "ann"}, .IsReady = true}}}};
  // "ann" is ready, so it is the captain who holds the team back. His own IsReady is never set:
  // having a ship is what counts for him. Without a team the answer is false as well.
  EXPECT_FALSE(datas.SocialAllMemberIsReady());
  captain->WarshipStdID = 5;
  EXPECT_TRUE(datas.SocialAllMemberIsReady());
}
