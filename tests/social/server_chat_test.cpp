// The chat of the game's own server.
#include "core/device/game_prefs.h"
#include "core/switches.h"
#include "data/global/player/player.h"
#include "data/tables/meta_data.h"
#include "data/tables/switch_ids.h"
#include "engine/widgets/scroll_view.h"
#include "messages/CHAT_SERVICE.h"
#include "messages/PROTO_CHAT.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_CLIENT_TEAM.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_RED_PACKET.h"
#include "messages/PROTO_SOCIAL_CHAT.h"
#include "messages/PROTO_SOCIAL_FRIEND.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "social/chat/SocialChatUILogic.h"
#include "social/chat/chat_service.h"
#include "social/chat/lines/ChatRow.h"
#include "social/chat/server/ChatMainUILogic.h"
#include "social/chat/server/server_lines.h"
#include "tables/StdFleetMemLimit.h"
#include "tables/StdFunctionSwitch.h"
#include "tables/StdRoleTitle.h"
#include "tables/StdTeamMode.h"
#include "tests/fixtures/chat_here.h"
#include "ui/chat/chat_texts.h"

using ServerChat = ChatHere;

// Checks the chat window that belongs to the game's own server, which OpenSocialChatUI opens once
// gSwitches.IsUseNewChat is false, so tests that need it turn that off beforehand. Messages come
// in through Receive and turn into lines, Frame() lets the window take them up, and the touched
// tab decides which are shown; the checks read the texts or the command that went out. Some tests
// need no window and look at the row that LineOf makes of a message. The first one follows unsent
// words from one channel to another, in both chat windows.
TEST_F(ServerChat, WhatWasTypedFirstGoesWhereverItIsSentThen) {
  OpenWhisperPanel("Ann", "ann");
  Know("ann");
  auto& window = Window({.chatTagType = SocialChatTagTypeClass{SocialChatTagType::SERVER}});
  const auto write = [&](const UIBase& where, const char* text) {
    GetUIComponet<InputField>(*where.GetGameObject(), "RoomInput/Input")->Set(text);
  };
  write(window, "hello");
  OpenWhisperPanel("Ann", "ann");
  Frame();
  Frame();
  EXPECT_EQ(Typed(window), "hello");
  Touch(window, "SendBtn");
  // The words were typed under the server's tag, yet they go to ann, since hers is the chat that
  // is open when the button is touched.
  EXPECT_EQ(Sent(CHAT_SERVICE::CM_SEND).Message->TalkId, "ann@1");
  window.Close();
  Frame();

  gSwitches.IsUseNewChat = false;
  OpenSocialChatUI();
  Frame();
  Frame();
  auto& own = GetUI<ChatMainUILogic>();
  write(own, "ahoy");
  // The tabs touched here share one field for unsent words, save the whispers, tab 2, which have
  // their own: "psst" stays there, and "ahoy" is back under tab 1.
  Touch(&CellOf(own, "ChatTag", 5));
  Frame();
  EXPECT_EQ(Typed(own), "ahoy") << "now by horn";
  Touch(&CellOf(own, "ChatTag", 2));
  Frame();
  EXPECT_EQ(Typed(own), "") << "whispers have a field of their own";
  write(own, "psst");
  Touch(&CellOf(own, "ChatTag", 1));
  Frame();
  EXPECT_EQ(Typed(own), "ahoy");
}

TEST_F(ServerChat, TheServerOfAllServersBefriendsAndBlocksItsOwnPeople) {
  using namespace PROTO_SOCIAL_FRIEND;
  gSwitches.IsUseNewChat = false;
  OpenSocialChatUI();
  Frame();
  Frame();
  const auto& box = GetUI<ChatMainUILogic>();
  // Opens the menu of a speaker through a whisper made for the purpose and touches the button with
  // the given text. The answer false means that the menu doesn't offer the deed to this speaker,
  // so it is a result to check and no failure.
  const auto choose = [&](const char* deed) {
    const Ref<PROTO_SOCIAL_CHAT::TSCM_CHAT_TEXT_PRIVATE> whisper =
        PROTO_SOCIAL_CHAT::TSCM_CHAT_TEXT_PRIVATE{.TextContent = "psst", .SendRoleID = "ann"};
    OnFaceTouched(*LineOf(whisper)->row.speaker);
    Frame();
    for (auto& label : GetUIGameObject(*box.GetGameObject(), "ButtonGrid")->GetBelow<Label>())
      if (label->Object().IsActiveInHierarchy() && label->text == Localise(deed)) {
        Touch(label->Object().Parent());
        return true;
      }
    return false;
  };
  const auto confirm = [&] {
    Pass(0.5f);
    Touch(*UIByName("DialogUILogic"), "OKButton");
    Pass(0.5f);
  };
  EXPECT_FALSE(choose("ID_Friend_AddBlackList")) << "a stranger";
  EXPECT_TRUE(choose("ID_Add_Friend"));
  EXPECT_EQ(Sent(CSM_FRIEND_APPEND).RoleID, "ann");
  Receive(SCM_FRIEND_LIST, {.Friends = {TRelation{"ann", ERELATION_TYPE_Friend}}});
  Know("ann");
  EXPECT_FALSE(choose("ID_Add_Friend")) << "he is one";
  EXPECT_TRUE(choose("ID_Friend_AddBlackList"));
  // Blocking takes two questions, each answered with a yes, before the command is looked for.
  confirm();
  confirm();
  EXPECT_EQ(Sent(CSM_FRIEND_BLACK_APPEND).RelationID, "ann");
  Receive(SCM_FRIEND_LIST, {});
}

TEST_F(ServerChat, CallsForOtherStarsStandUnderTheTeamsTabAlone) {
  gSwitches.IsUseNewChat = false;
  SetMetaData(StdTeamMode{.mode_id = 1, .min_ship_level = 2, .max_ship_level = 3});
  OpenSocialChatUI();
  Frame();
  Frame();
  const auto& window = GetUI<ChatMainUILogic>();
  const auto call = [&] {
    Receive(PROTO_CLIENT_TEAM::SM_CHAT_INVITE, {.RoleID = "ann", .RoleName = "Ann", .TeamID = "1", .TeamMode = 1});
    Frame();
  };
  // The call comes in once and is kept, whether it is shown or not: tab 0 hides it, the teams' tab
  // shows it, and tab 0 shows it too once three stars are ticked, as 3 lies within 2 to 3.
  call();
  EXPECT_EQ(TextsOf(window, "Text"), "") << "he has chosen no stars yet";
  Touch(&CellOf(window, "ChatTag", 4));
  Frame();
  EXPECT_NE(TextsOf(window, "Text"), "");
  GamePrefs::SetIntValue(PrefsType_ThreeStar, 1);
  Touch(&CellOf(window, "ChatTag", 0));
  Frame();
  EXPECT_NE(TextsOf(window, "Text"), "");
  // The preference would outlast the window, so it is taken back by hand.
  GamePrefs::SetIntValue(PrefsType_ThreeStar, 0);
}

TEST_F(ServerChat, TheServersOwnChatHasTabsWhisperAndHorns) {
  gSwitches.IsUseNewChat = false;
  OpenSocialChatUI();
  Frame();
  Frame();
  auto& window = GetUI<ChatMainUILogic>();
  Receive(PROTO_CHAT::SM_CHAT, {.RoleId = "ann", .RoleName = "Ann", .Text = "[ff0000]{0}"});
  Receive(PROTO_CHAT::SM_CHAT,
          {.Type = PROTO_CHAT::emChatType_Private, .RoleId = "bob", .RoleName = "Bob", .Text = "psst"});
  Frame();
  Frame();
  // The newest line comes first. The brackets and the {0} of a player's text must appear as typed,
  // neither colouring the line nor waiting to be filled in.
  EXPECT_EQ(TextsOf(window, "Text"), "psst, " + AsTyped("[ff0000]{0}"));
  Say(window, "[b]hello");
  EXPECT_EQ(Sent(PROTO_CHAT::CM_CHAT_PUBLIC).Text, "*b*hello");

  OpenWhisperPanel("Bob", "bob");
  Frame();
  Frame();
  EXPECT_EQ(TextsOf(window, "Text"), "psst");
  Say(window, "yes?");
  EXPECT_EQ(Sent(PROTO_CHAT::CM_CHAT_PRIVATE_NAME).RoleName, "Bob");
  using namespace PROTO_FRIEND;
  TFriendData bob{.relation_id = 1, .role_id = "bob", .name = "Benno"};   // somebody else may be called Bob now
  bob.relation_type = E_RELATION_TYPE_FRIEND;
  // A whisper is addressed by name, not by id, so the name has to be looked up when it is sent:
  // the panel was opened for Bob, but this list calls role "bob" Benno, and the next whisper must
  // go to that name.
  Receive(SM_FRIEND_LIST, {.friends = {bob}, .flags = {TFriendFlag{}}});
  Say(window, "still you?");
  EXPECT_EQ(Sent(PROTO_CHAT::CM_CHAT_PRIVATE_NAME).RoleName, "Benno");

  using namespace PROTO_SOCIAL_FRIEND;   // a friend on another server may be called so, too
  Receive(SCM_FRIEND_LIST, {.Friends = {TRelation{"far away", ERELATION_TYPE_Friend}}});
  Receive(PROTO_COMMON::SM_QUERY_ROLE_INFO_BAT,
          {.roles = {PROTO_COMMON::TRoleInfo{.ID = "far away", .Name = "Benno"}}});
  // Two whispers have gone out already; forgotten here, they can't be taken for the third. The
  // name Benno now fits two people, and the whisper must still go by the own server's command to
  // bob.
  ForgetSent();
  Pass(0.2f);
  Say(window, "between us");
  EXPECT_EQ(CountSent(PROTO_CHAT::CM_CHAT_PRIVATE_NAME), 1);
  Receive(SCM_FRIEND_LIST, {});
}

TEST_F(ServerChat, ALineOfTheServerTellsWhoSpeaks) {
  gSwitches.IsUseNewChat = false;
  OpenSocialChatUI();
  Frame();
  Frame();
  const auto& window = GetUI<ChatMainUILogic>();
  Receive(PROTO_CHAT::SM_CHAT, {.RoleId = "ann",
                                .RoleName = "Ann",
                                .Text = "ahoy",
                                .Sport = 1500,
                                .FeetName = "Dawn",
                                .FeetLevel = 5,
                                .RoleTitleStdID = 1,
                                .FleetJob = 0,
                                .Ladder_type = 1});
  Frame();
  Frame();
  const SceneObject& line = CellOf(window, "Lines", 1);   // below the list's extent
  const std::string name = GetUIComponet<Label>(line, "Label")->text;
  EXPECT_NE(name.find("Ann [ffffff]【" + ToText(GetMetaData<StdRoleTitle>(1)->listname)), name.npos);
  // The job is counted from 0 and the table's rows from 1, so job 0 is looked up in row 1, while
  // the title's number 1 is its row as it stands.
  EXPECT_NE(name.find("【Dawn—" + ToText(GetMetaData<StdFleetMemLimit>(1)->Postname)), name.npos);
  EXPECT_TRUE(GetUIGameObject(line, "Ladder")->IsActive());
  EXPECT_FALSE(GetUIGameObject(line, "Flag")->IsActive()) << "at home";
}

TEST_F(ServerChat, ABusyServersLinesAreReadAgainWhereThePlayerReads) {
  constexpr int kMoreThanAreKept = 110;
  gSwitches.IsUseNewChat = false;
  OpenSocialChatUI();
  Pass(0.5f);
  const auto& window = GetUI<ChatMainUILogic>();
  for (int i = 0; i < kMoreThanAreKept; ++i)
    Receive(PROTO_CHAT::SM_CHAT, {.RoleId = "ann", .Text = "line " + ToText(i)});
  ScrollView& view = *GetUIGameObject(*window.GetGameObject(), "ChatRoom")->GetBelow<ScrollView>()[0];
  // Scrolled away from the end, he reads older lines. Other news makes the window draw itself
  // again, and the place must stay within 1 of where it was instead of jumping back to the newest
  // line.
  view.SetDragAmount(0, 0.3f);
  Pass(0.2f);
  const float read = view.Object().position.y;
  Receive(PROTO_CLIENT_TEAM::SM_CHAT_TEAM_FULL, {.TeamID = "another"});
  GameManager::UIManager().Reflesh();   // other news
  Pass(0.2f);
  EXPECT_NEAR(view.Object().position.y, read, 1);
}

TEST_F(ServerChat, WhatComesFromAllServersNamesThem) {
  const auto nameOf = [](const Any& message) { return LineOf(message)->row.name; };
  const std::string mark = NewChatHelpUtil::ServerMark("Reef");
  const PROTO_CHAT::TSM_CHAT_LABA horn{.GroupName = "Reef", .RoleID = "ann", .RoleName = "Ann"};
  EXPECT_TRUE(nameOf(Ref<PROTO_CHAT::TSM_CHAT_LABA>(horn)).starts_with("Ann" + mark));
  PROTO_RED_PACKET::TREDPACKAGE_INFO packet{.channel = EPacketType_Broadcast,
                                            .roleName = "Ann",
                                            .svrGroupName = "Reef",
                                            .Rtype = PROTO_RED_PACKET::ERedPacketType_non};
  EXPECT_EQ(nameOf(Ref<PROTO_RED_PACKET::TREDPACKAGE_INFO>(packet)), "Ann" + mark);
  packet.channel = EPacketType_Fleet;
  EXPECT_EQ(nameOf(Ref<PROTO_RED_PACKET::TREDPACKAGE_INFO>(packet)), "Ann") << "a fleet is of one server";
  using namespace PROTO_SOCIAL_TEAM;   // its members are looked up where they play
  const TSCM_TEAM_CHAT chat{.Chat_Role = stRole{.RoleID = "ann", .SvrID = 7}};
  EXPECT_EQ(LineOf(Ref<TSCM_TEAM_CHAT>(chat))->row.speaker->GroupID, 7u);
}

TEST_F(ServerChat, WhoIsReportedIsReportedForWhatHeSaid) {
  // Four kinds of message name the same things differently: Text or Chat_Text, and Lv,
  // MilitaryRank or military_rank. Each must reach the speaker's mContent and mLevel, or a report
  // on him would lack what he said and his level.
  const Any lines[] = {
      Ref<PROTO_CHAT::TSM_CHAT>(PROTO_CHAT::TSM_CHAT{.RoleId = "eve", .Text = "gold!", .Lv = 9}),
      Ref<PROTO_CHAT::TSM_CHAT_LABA>(PROTO_CHAT::TSM_CHAT_LABA{.RoleID = "eve", .Text = "gold!", .Lv = 9}),
      Ref<PROTO_CLIENT_TEAM::TSM_CHAT>(
          PROTO_CLIENT_TEAM::TSM_CHAT{.RoleId = "eve", .Chat_Text = "gold!", .MilitaryRank = 9}),
      Ref<PROTO_CLIENT_FLEET::TSM_CHAT>(
          PROTO_CLIENT_FLEET::TSM_CHAT{.RoleId = "eve", .Chat_Text = "gold!", .military_rank = 9})};
  for (const Any& line : lines) {
    const auto who = LineOf(line)->row.speaker;
    EXPECT_EQ(who->mContent, "gold!");
    EXPECT_EQ(who->mLevel, 9u);
  }
}

TEST_F(ServerChat, AbroadThePlayerReadsOtherNationsAndWritesToHisOwn) {
  gSwitches.IsUseNewChat = gSwitches.NationalFlagShow = false;
  SetMetaData(StdFunctionSwitch{.id = FunctionSwitch::Area, .AreaMark = 1});
  SetMetaData(StdFunctionSwitch{.id = FunctionSwitch::NationChat, .active = 1});
  Datas<Player>().PlayerInfo->Country = 1;
  const auto hear = [&](std::uint32_t nation, const char* text) {
    Receive(PROTO_CHAT::SM_CHAT_COUNTRY, {.RoleID = "ann", .RoleName = "Ann", .Text = text, .Country = nation});
    Frame();
  };
  OpenSocialChatUI();
  Frame();
  Frame();
  auto& window = GetUI<ChatMainUILogic>();
  Touch(&CellOf(window, "ChatTag", 6));
  Frame();
  hear(1, "ours");
  hear(2, "theirs");
  EXPECT_EQ(TextsOf(window, "Text"), "ours");
  Say(window, "hello");
  EXPECT_EQ(CountSent(PROTO_CHAT::CM_CHAT_COUNTRY), 1);
  Touch(window, "SelectFlagButton");
  Frame();
  Touch(&CellOf(window, "FlagGrid", 1));
  Frame();
  hear(1, "ours");
  hear(2, "theirs");
  // "theirs" was heard twice but stands here once: the first came while nation 1, his own, was
  // chosen and was not kept. The flag touched is nation 2, as cells count from 0.
  EXPECT_EQ(TextsOf(window, "Text"), "theirs");
  Pass(1);
  Say(window, "hello");
  // The count runs on from the first hello, so 1 means that the second went nowhere.
  EXPECT_EQ(CountSent(PROTO_CHAT::CM_CHAT_COUNTRY), 1) << "he may only read there";
}

TEST_F(ServerChat, CaptainsOfACountryHaveATabOfTheirOwn) {
  using namespace PROTO_SOCIAL_SLG_COUNTRY;
  gSwitches.IsUseNewChat = false;
  // Belonging to a country is what gives him tab 6 here, so this comes before the window opens.
  Lobby::Receive(SCM_COUNTRY_ROLE_INFO, {.Role_Info = TRoleInfo{.RoleID = "me", .CountryID = 2}});
  OpenSocialChatUI();
  Frame();
  Frame();
  auto& window = GetUI<ChatMainUILogic>();
  Touch(&CellOf(window, "ChatTag", 6));
  const auto hear = [&] {
    Receive(SCM_COUNTRY_CHAT, {.RoleId = "ann", .RoleName = "Ann", .Text = "To the capital!"});
    Frame();
  };
  hear();
  EXPECT_EQ(TextsOf(window, "Text"), "To the capital!");
  Say(window, "Aye");
  EXPECT_EQ(Sent(CSM_COUNTRY_CHAT).Text, "Aye");
  Touch(&CellOf(window, "ChatTag", 0));
  hear();
  EXPECT_EQ(TextsOf(window, "Text"), "") << "among all channels it would push the others out";
  EXPECT_TRUE(IsShown(window, "RedPackBtn"));
  Receive(PROTO_RED_PACKET::SM_ROLE_PACKAGE_STATUS, {.bRedPackageStatus = false});
  // No frame passes before this check: the message itself has to hide the button, not the next
  // time the window is drawn.
  EXPECT_FALSE(IsShown(window, "RedPackBtn")) << "the server has just taken it away";
}
