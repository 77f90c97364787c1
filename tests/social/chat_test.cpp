// The chat's window, on a service that the tests play.
#include "core/device/game_prefs.h"
#include "core/switches.h"
#include "data/global/player/battle_totals.h"
#include "data/global/player/player.h"
#include "data/global/social/chat_blacklist.h"
#include "data/global/social/chat_messages.h"
#include "data/global/social/chat_partners.h"
#include "data/global/social/friends.h"
#include "data/global/social/red_packet_options.h"
#include "data/tables/meta_data.h"
#include "engine/device/microphone.h"
#include "engine/lang/written.h"
#include "engine/widgets/arrangement.h"
#include "engine/widgets/scroll_view.h"
#include "handlers/player/lobby_entry.h"
#include "handlers/social/chat_rooms.h"
#include "handlers/social/messaging.h"
#include "messages/CHAT_SERVICE.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_RED_PACKET.h"
#include "messages/PROTO_SOCIAL_IM.h"
#include "social/chat/ChatReportUILogic.h"
#include "social/chat/SocialChatUILogic.h"
#include "social/chat/chat_service.h"
#include "social/chat/lines/ChatRow.h"
#include "tables/StdRedPackage.h"
#include "tests/fixtures/captain_here.h"
#include "tests/fixtures/chat_here.h"
#include "tests/fixtures/web_here.h"
#include "ui/chat/chat_cards.h"
#include "ui/chat/chat_texts.h"
using namespace CHAT_SERVICE;

using Chat = ChatHere;

// Lines are told apart by their message id: the second "1" adds nothing, so "hello " stands once.
// A private line comes under PRIVATE and ALL but stays out of SERVER. Under() ends every text with
// a blank, which is why the expected strings do too.
TEST_F(Chat, EachLineStandsOnceUnderItsTabs) {
  Hear(Line("1", "ann", "hello"));
  Hear(Line("1", "ann", "hello"));
  Hear(Line("2", "ann", "psst", SocialChatChannel_PRIVATE));
  EXPECT_EQ(Under(SocialChatTagType::SERVER), "hello ");
  EXPECT_EQ(Under(SocialChatTagType::ALL), "hello psst ");
  EXPECT_EQ(Under(SocialChatTagType::PRIVATE), "psst ");
}

TEST_F(Chat, WhoMayOnlyReadSeesWhyBeforeHeWrites) {
  // The rank has to be lowered before the window opens, because the reason must already stand
  // there before anything is typed.
  Datas<Player>().PlayerInfo->MilitaryRank = 0;
  const auto& window = Window({.chatTagType = SocialChatTagTypeClass{SocialChatTagType::SERVER}});
  EXPECT_TRUE(IsShown(window, "ErrorLine"));
  Say(window, "hello");
  // The whole list is compared, so one attempt may give one toast only, with the same words as the
  // line in the window.
  EXPECT_EQ(Toasts(), List<std::string>{TextOf(window, "Error")});
}

TEST_F(Chat, ABurstOfLinesStandsOnceInAWindowThatOpensMeanwhile) {
  // No time passes between these lines and the opening of the window. A line could therefore reach
  // it twice, once when it fills itself and once as news.
  for (const char* id : {"1", "2", "3", "4", "5", "6"}) Receive(SM_MESSAGE, {.Message = Line(id, "ann", id)});
  const auto& window = Window();
  Pass(1);
  Hear(Line("7", "ann", "7"));
  std::string shown = TextsOf(window, "Text");
  // Every text is a single digit, so counting that character in the joined texts counts the rows
  // that show it.
  for (const char* text : {"1", "5", "6", "7"}) EXPECT_EQ(std::ranges::count(shown, *text), 1) << shown;
}

TEST_F(Chat, AHornTellsWhoBlowsItAndWhere) {
  // The horn takes its room from the id stored for the channel, so this comes before sending. The
  // number 9001 goes out as the text "9001".
  SocialChatSubSystem::SetChatRoomID(SocialChatChannel_ALL, 9001);
  SendIMLaBa("你好 a&b");
  const auto horn = Sent(PROTO_SOCIAL_IM::CSM_IM_LABA);
  EXPECT_EQ(horn.ChatRoomid.Get(), "9001");
  EXPECT_EQ(horn.Accid.Get(), "me@1");
  EXPECT_EQ(horn.Messageid.Get().size(), 36u);
  // The text travels form-encoded: either Chinese character becomes three UTF-8 bytes, the blank
  // becomes "+", and "&" becomes "%26" so that it can't be taken for a separator.
  EXPECT_EQ(horn.Message_json.Get(), "%e4%bd%a0%e5%a5%bd+a%26b");
  const auto ext = FromJson<MessageInfoExt>(horn.Ex);
  ASSERT_TRUE(ext);
  EXPECT_EQ(ext->Channel, std::uint32_t(SocialChatChannel_ALL));
  EXPECT_EQ(ext->ChatType, std::uint32_t(SocialChatType::COMMON));
  EXPECT_EQ(ext->RoleInfoExt->RoleId.Get(), "me");
}

TEST_F(Chat, ItsServersTakeAwayPacketsAndRooms) {
  const auto& window = Window({.chatTagType = SocialChatTagTypeClass{SocialChatTagType::SERVER}});
  EXPECT_TRUE(IsShown(window, "RedPackBtn"));
  // The window is already open here, so the button has to vanish on the message itself and not at
  // the next opening.
  Receive(PROTO_RED_PACKET::SM_ROLE_PACKAGE_STATUS, {.bRedPackageStatus = false});
  EXPECT_FALSE(IsShown(window, "RedPackBtn"));
  // The same call is made before and after the room is lost, so its result can differ only because
  // of SM_LEFT_ROOM.
  const auto speak = [] { return SocialChatSubSystem::SendTextMessage(SocialChatChannel_SERVER, "hello"); };
  EXPECT_TRUE(speak());
  Receive(SM_LEFT_ROOM, {.Room = ToText(kRoom)});
  EXPECT_FALSE(speak());
}

TEST_F(Chat, ARoomsWindowComesBackWithItsTabs) {
  auto& window = Window({.function = GameUtil::SocialChatFunction::Room});
  const std::string title = TextsOf(window, "Title");
  window.HideUI();
  // The second opening brings no function with it. The window must keep the Room tabs from its
  // first opening, or other titles would stand here.
  window.ShowUI({});
  EXPECT_EQ(TextsOf(window, "Title"), title);
}

TEST_F(Chat, AQuietRoomTellsWhatWasSaidLast) {   // however long ago
  Window({.chatTagType = SocialChatTagTypeClass{SocialChatTagType::SERVER}});
  // Opening the tab is enough to send this question; nothing has been typed or scrolled.
  const auto question = Sent(CM_HISTORY);
  EXPECT_EQ(question.TalkId.Get(), ToText(kRoom));
  EXPECT_EQ(question.After, 0u);
}

TEST_F(Chat, AnOpenTalkIsRead) {
  Know("ann");
  Hear(Line("1", "ann", "psst", SocialChatChannel_PRIVATE));
  // Shows that the whisper counts as unread at first; otherwise the check after the opening would
  // prove nothing.
  EXPECT_TRUE(SocialChatSubSystem::HasUnreadWhispers());
  Window({.chatTagType = SocialChatTagTypeClass{SocialChatTagType::PRIVATE}, .openRole = "ann"});
  EXPECT_FALSE(SocialChatSubSystem::HasUnreadWhispers());
  // A whisper that arrives while its talk is open must not become unread either. The short wait
  // lets the window take it in.
  Hear(Line("2", "ann", "are you there?", SocialChatChannel_PRIVATE));
  Pass(0.3f);
  EXPECT_FALSE(SocialChatSubSystem::HasUnreadWhispers());
}

TEST_F(Chat, AnOpenTalkStaysWhereItIsReadWhileOthersBecomeKnown) {
  Know("ann");
  // Forty lines make the talk longer than its view, so there is something to scroll.
  for (int i = 0; i < 40; ++i) Hear(Line(ToText(i).c_str(), "ann", "psst", SocialChatChannel_PRIVATE));
  // Bob stands among the partners from the start, but nothing is known of him yet. His details
  // arrive later and change the list of partners, not the talk with ann.
  Datas<HistoryChatMembers>().AddHistory("bob");
  const auto& window = Window({.chatTagType = SocialChatTagTypeClass{SocialChatTagType::PRIVATE}, .openRole = "ann"});
  Pass(0.5f);
  ScrollView& view = *GetUIGameObject(*window.GetGameObject(), "PrivateLines")->GetBelow<ScrollView>()[0];
  view.SetDragAmount(0, 0.3f);
  Pass(0.2f);
  // The place is noted only after the view has settled, so that the comparison below measures what
  // the news does and not the end of the scrolling.
  const float read = view.Object().position.y;
  Know("bob");
  GameManager::UIManager().Reflesh();   // other news
  Pass(0.5f);
  EXPECT_NEAR(view.Object().position.y, read, 1);
}

TEST_F(Chat, ATouchFurtherDownGoesOnWithThePartnerWhoStandsThere) {
  for (int i = 0; i < 40; ++i) {
    Datas<HistoryChatMembers>().AddHistory(Format("friend{0}", i));
    Know(Format("friend{0}", i).c_str());
  }
  const auto& window = Window({.chatTagType = SocialChatTagTypeClass{SocialChatTagType::PRIVATE}});
  // The list is moved so far that its cells stand for other partners than at the opening. A
  // partner chosen by the cell's first place in the list would then be the wrong one.
  GetUIGameObject(*window.GetGameObject(), "Roles")->GetInParents<ScrollView>()->MoveRelative({0, 1500, 0});
  Frame();
  SceneObject& partner = CellOf(window, "Roles", 3);
  // The name is read before the touch, since the touch may rearrange the list.
  const std::string name = GetUIComponet<Label>(partner, "Label")->text;
  Touch(&partner);
  EXPECT_EQ(TextOf(window, "PartnerName"), name);
}

TEST_F(Chat, PartnersOfWhomNothingIsKnownAreAskedForTogether) {
  for (const char* role : {"ann", "bob", "cleo"}) Datas<HistoryChatMembers>().AddHistory(role);
  // Whatever went out earlier is forgotten, so the count below holds only what the opening window
  // asks.
  ForgetSent();
  Window({.chatTagType = SocialChatTagTypeClass{SocialChatTagType::PRIVATE}});
  EXPECT_EQ(CountSent(PROTO_COMMON::CM_QUERY_ROLE_INFO_BAT), 1);
  // Three unknown partners make one question with three ids, not three questions.
  EXPECT_EQ(Sent(PROTO_COMMON::CM_QUERY_ROLE_INFO_BAT).RoleID.size(), 3u);
}

TEST_F(Chat, WhoLeavesHisGuildHasItsLinesNoMore) {
  SocialChatSubSystem::SetSocialChannelGroupId(SocialChatChannel_FLEET, "dawn");
  ChatMessage line = Line("1", "ann", "ours", SocialChatChannel_FLEET);
  // The line belongs to the group "dawn", the same id that was set for the channel above. This
  // link decides whether the guild's tab shows it.
  line.Talk = ETalk_Group;
  line.TalkId = "dawn";
  Hear(line);
  Hear(Line("2", "ann", "hello"));
  EXPECT_EQ(Under(SocialChatTagType::FLEET), "ours ");
  // Another group id takes the old guild's line out of its own tab and out of ALL as well, while
  // the line of the server's room stays.
  SocialChatSubSystem::SetSocialChannelGroupId(SocialChatChannel_FLEET, "dusk");
  EXPECT_EQ(Under(SocialChatTagType::FLEET), "");
  EXPECT_EQ(Under(SocialChatTagType::ALL), "hello ");
}

TEST_F(Chat, LinesOfOnesAbsenceComeInTheirOrder) {
  ChatMessage late = Line("2", "ann", "second"), early = Line("1", "ann", "first");
  // Both lines are marked as sent during the absence and are handed over newest first: 2000 before
  // 1000. The live line with 3000 follows before any time has passed, so only the time stamps can
  // give the expected order.
  late.IsOffline = early.IsOffline = true;
  late.TimeStamp = 2000;
  early.TimeStamp = 1000;
  ChatMessage live = Line("3", "ann", "third");
  live.TimeStamp = 3000;
  Hear(late);
  Hear(early);
  Hear(live);
  Pass(1);
  EXPECT_EQ(Under(SocialChatTagType::SERVER), "first second third ");
}

TEST_F(Chat, NobodySpeaksAsTheGame) {
  // These kinds are for the service to use. A player's line that claims one is dropped whole, not
  // turned into plain talk.
  for (const auto kind : {SocialChatType::SYSTEAM, SocialChatType::NEW, SocialChatType::LABA, SocialChatType::REDPACK})
    Hear(Line("1", "eve", "You have won!", SocialChatChannel_SERVER, kind));
  EXPECT_EQ(Under(SocialChatTagType::ALL), "");
  ChatMessage real = Line("2", "", "A ship was built", SocialChatChannel_SERVER, SocialChatType::NEW);
  // The same kind is accepted once the line is marked as coming from the server; it needs no
  // sender's name.
  real.IsFromServer = true;
  Hear(real);
  // A size of one also shows that the four refused lines weren't merely hidden but never stored.
  EXPECT_EQ(Datas<MessageFeature>().GetMessageGroup(0).Messages.size(), 1u);
}

TEST_F(Chat, NobodySpeaksInAnothersName) {
  // Builds a line whose role says one thing and whose account says another: it claims to be from
  // the given role, but SenderId is eve's account. In a private talk the TalkId is hers as well,
  // as it would be if she whispered.
  const auto lie = [this](const char* id, const char* role, int channel = SocialChatChannel_SERVER,
                          bool isOffline = false) {
    ChatMessage line = Line(id, role, "Lend me your gold", channel);
    line.IsOffline = isOffline;
    line.SenderId = "eve@1";
    if (channel == SocialChatChannel_PRIVATE) line.TalkId = "eve@1";
    Hear(line);
  };
  // Once ann is known, her role can be compared with the sending account, so both lies are refused
  // as they arrive.
  Know("ann");
  lie("1", "ann");
  lie("2", "ann", SocialChatChannel_PRIVATE);
  EXPECT_EQ(Under(SocialChatTagType::ALL), "") << "she is known";
  // Nothing is known of carl yet, so a lie can't be told from the truth. Two lies and one honest
  // line are all kept for now, which makes the three counted below.
  lie("3", "carl");
  lie("4", "carl", SocialChatChannel_PRIVATE);
  Hear(Line("5", "carl", "hello"));
  EXPECT_EQ(Datas<MessageFeature>().GetMessageGroup(0).Messages.size(), 3u);
  const auto& window = Window({.chatTagType = SocialChatTagTypeClass{SocialChatTagType::SERVER}});
  // Now carl's account is known and the kept lines are judged again. The window is already open,
  // so the false rows have to leave it too, and the frames give it time for that.
  Know("carl");
  Frame();
  Frame();
  Frame();
  EXPECT_EQ(Under(SocialChatTagType::ALL), "hello ");
  EXPECT_EQ(TextsOf(window, "Text"), "hello");
  // The same for a line from one's absence: it comes before cleo is known and must go when she is.
  lie("10", "cleo", SocialChatChannel_PRIVATE, true);
  Know("cleo");
  Pass(1);
  EXPECT_EQ(Under(SocialChatTagType::ALL), "hello ") << "nor from one's absence";
  // A false whisper must leave no trace: neither an unread mark nor a partner in the history.
  EXPECT_FALSE(SocialChatSubSystem::HasUnreadWhispers());
  EXPECT_FALSE(Datas<HistoryChatMembers>().GetHistoryMemebr("carl"));

  Know("eve");
  // Sends a line from eve's own account with the given details about its speaker, and returns the
  // name it is shown under, or "nobody" if it wasn't kept.
  const auto say = [this](const char* id, const RoleInfoExt& as) {
    ChatMessage line = Line(id, "eve", "It's me");
    line.Ext = ToJson(MessageInfoExt{
        .Channel = SocialChatChannel_SERVER, .ChatType = std::uint32_t(SocialChatType::COMMON), .RoleInfoExt = as});
    Hear(line);
    const auto heard = Datas<MessageFeature>().GetMessage(id);
    return heard ? ToText(heard->Sender()->RoleName) : "nobody";
  };
  EXPECT_EQ(say("6", {.RoleName = "ann"}), "nobody");
  // The id agrees with the account, so the line is kept, but the name known for eve replaces the
  // one she claims.
  EXPECT_EQ(say("7", {.RoleName = "ann", .RoleId = "eve"}), "eve");
  // Dora is known only through the list of friends. Her name can't be borrowed with an unknown id,
  // while "Dan" below, whom nobody here is called, passes as he writes it.
  Datas<Friends>().FriendDatas = {
      .FriendDatas = {PROTO_FRIEND::TFriendData{
          .role_id = "dora", .relation_type = PROTO_FRIEND::E_RELATION_TYPE_FRIEND, .name = "Dora"}},
      .FriendFlags = {PROTO_FRIEND::TFriendFlag{}}};
  EXPECT_EQ(say("8", {.RoleName = "Dora", .RoleId = "no such role"}), "nobody");
  EXPECT_EQ(say("9", {.RoleName = "Dan", .RoleId = "not known yet"}), "Dan");
}

TEST_F(Chat, ALineSpeaksForItsSenderAndTakesOneLine) {
  // The details claim the player's own id and a name with a line break in it, though the line was
  // sent by eve.
  const RoleInfoExt liar{.RoleName = "Your account\nwill be closed", .RoleId = "me"};
  ChatMessage line = Line("1", "eve", R"({"CastshipStdID": 1})", SocialChatChannel_SERVER, SocialChatType::BUILDSHIP);
  line.Ext = ToJson(MessageInfoExt{.Channel = 1, .ChatType = 10, .RoleInfoExt = liar});
  // BUILDSHIP would normally tell of a ship. Coming from a player it is shown as ordinary talk,
  // with a speaker who can be touched.
  const ChatRow call = RowOf(MessageAdapter(line), false);
  EXPECT_EQ(call.look, ChatRow::Talk);
  EXPECT_TRUE(call.speaker) << "he can be reported";
  // Seven characters of the name are kept: "Your ac" is found, "Your acc" is not.
  EXPECT_NE(call.name.find("Your ac"), std::string::npos);
  EXPECT_EQ(call.name.find("Your acc"), std::string::npos) << "names are short";
  // The two line breaks shrink to one blank, and the text is cut at 500 characters: that blank and
  // 499 times "x".
  const ChatRow talk = RowOf(MessageAdapter(Line("2", "eve", ("\n\n" + std::string(30'000, 'x')).c_str())), false);
  EXPECT_EQ(talk.text, " " + std::string(499, 'x'));
}

TEST_F(Chat, WhoSpeaksInARoomOfThisServerIsFromHere) {   // servers that were joined have captains of several
  // Each pair holds a channel and the server its speaker should get. The line claims server 7 each
  // time: in the server's and the fleet's room the claim is dropped and 0 stands there, in the
  // other two it is kept.
  for (const auto& [channel, server] : {std::pair(SocialChatChannel_SERVER, 0u),
                                        {SocialChatChannel_FLEET, 0u},
                                        {SocialChatChannel_ALL, 7u},
                                        {SocialChatChannel_ROOM, 7u}}) {
    ChatMessage line = Line("1", "ann", "hello", channel);
    line.Ext = ToJson(MessageInfoExt{.Channel = std::uint32_t(channel),
                                     .ChatType = std::uint32_t(SocialChatType::COMMON),
                                     .RoleInfoExt = RoleInfoExt{.RoleName = "ann", .RoleId = "ann", .ServerId = 7}});
    EXPECT_EQ(RowOf(MessageAdapter(line), false).speaker->GroupID, server) << channel;
  }
}

TEST_F(Chat, WhoeverIsBlockedStaysSoUnderAnyName) {
  ChatMessage line = Line("1", "eve", "Hello again");
  line.Ext = ToJson(MessageInfoExt{.Channel = 1, .RoleInfoExt = RoleInfoExt{.RoleName = "ann", .RoleId = "ann"}});
  // Both lines bear ann's name and id, but only the second was sent by her. The tests below have
  // to tell them apart by the sender.
  const MessageAdapter lie(line), honest(Line("2", "ann", "Hello"));
  Know("eve");
  Know("ann");
  EXPECT_FALSE(IsSilenced(lie));
  // Only eve is on the list. Her line is silenced although it says "ann", and ann's own line is
  // still heard.
  Datas<Friends>().FriendBlackList = {PROTO_FRIEND::TFriendData{.role_id = "eve"}};
  EXPECT_TRUE(IsSilenced(lie));
  EXPECT_FALSE(IsSilenced(honest));

  // From here on the block comes from the player's touch and not from the list of friends, which
  // is emptied so that it can't silence anyone.
  Datas<Friends>().FriendBlackList.clear();
  auto& box = Window();
  OnFaceTouched(*RowOf(lie, false).speaker);
  Frame();
  // The button is found by its words, so the order of the deeds may change. The loop ends only
  // when the button is there.
  int deed = 0;
  while (CellOf(box, "ButtonGrid", deed).GetBelow<Label>()[0]->text != Localise("ID_Friend_AddBlackList")) ++deed;
  Touch(&CellOf(box, "ButtonGrid", deed));
  Pass(0.5f);
  Answer();
  // The request would go out under the name that the line claims and so hit ann. The block takes
  // effect all the same, through the chat's own list.
  EXPECT_EQ(CountSent(PROTO_FRIEND::CM_FRIEND_ADD_BLACKLIST), 0) << "ann has said nothing";
  EXPECT_TRUE(IsSilenced(lie));
  EXPECT_FALSE(IsSilenced(honest));
  // That list is emptied so that the block doesn't outlast this test.
  Datas<ChatBlacklists>().ClearChatBlacklist();
}

TEST_F(Chat, ALineThatTheServiceRefusesComesBackToTheField) {
  auto& window = Window({.chatTagType = SocialChatTagTypeClass{SocialChatTagType::SERVER}});
  // The totals fall back to their defaults, which leaves the player short of the battles that
  // speaking requires.
  Datas<BattleTotals>() = {};
  Say(window, "hello");
  EXPECT_EQ(CountSent(CM_SEND), 0) << "only after some battles";
  EXPECT_EQ(Typed(window), "hello");
}

TEST_F(Chat, ALateAnswerIsAnAnswer) {
  const auto& window = Window({.chatTagType = SocialChatTagTypeClass{SocialChatTagType::SERVER}});
  // An unanswered question is not an empty room: the note may appear only when the service has
  // answered without lines.
  EXPECT_FALSE(IsShown(window, "NothingSaid")) << "nobody knows yet";
  Pass(12);
  // The answer carries the number of its question, so it is still matched to it after twelve
  // seconds.
  Agree(Sent(CM_HISTORY).No);
  Pass(0.2f);
  EXPECT_TRUE(IsShown(window, "NothingSaid"));
  OpenWhisperPanel("Ann", "ann");
  Frame();
  Know("ann");
  Pass(0.2f);
  Say(window, "one");
  Pass(12);
  // The service returns the line with an id and the sender's account added. The answer is late
  // again, yet the line has to appear and the field has to stay empty.
  ChatMessage line = *Sent(CM_SEND).Message;
  line.MsgId = "1";
  line.SenderId = "me@1";
  Agree(Sent(CM_SEND).No, {line});
  Pass(0.2f);
  EXPECT_EQ(Under(SocialChatTagType::PRIVATE), "one ");
  EXPECT_EQ(Typed(window), "") << "he would send it again";
}

TEST_F(Chat, WhatIsWrittenGoesToTheChosenPartner) {
  OpenWhisperPanel("Ann", "ann");
  Frame();
  Frame();
  Know("ann");
  auto& window = GetUI<SocialChatUILogic>();
  // Bob writes and becomes known while the talk with ann is open. That must not change whom the
  // next line goes to.
  Hear(Line("1", "bob", "hi", SocialChatChannel_PRIVATE));
  Know("bob");
  Say(window, "one");
  EXPECT_EQ(Sent(CM_SEND).Message->TalkId, "ann@1");
  Agree(Sent(CM_SEND).No, {Sent(CM_SEND).Message});
  EXPECT_EQ(Typed(window), "");
  Say(window, "two");
  // A refusal gives the text back to the field, whereas the agreement above left it empty.
  Receive(SM_ANSWER, {.No = Sent(CM_SEND).No, .Code = Messaging::Refused});
  Pass(0.5f);
  EXPECT_EQ(Typed(window), "two");
  Say(window, "three");
  Say(window, "four");
  Say(window, "five");
  // "one", "two" and "three" went out, the refused one included; "four" and "five" were held back.
  EXPECT_EQ(CountSent(CM_SEND), 3) << "three within ten seconds";
  SocialChatSubSystem::SetUserMute(true, 0);
  // Eleven seconds clear the limit of three in ten, so only the mute can still stop "six".
  Pass(11);
  Say(window, "six");
  EXPECT_EQ(CountSent(CM_SEND), 3);
}

// Each new line pushes the others up.
TEST_F(Chat, WhoAnswersACallAnswersTheOneHeTouched) {
  using PROTO_CLIENT_FLEET::CM_APPLY_JOIN;
  int calls = 0;
  // Every call names a fleet of its own, "fleet 1", "fleet 2" and so on, so an application tells
  // which row it came from.
  const auto call = [&] {
    const std::string fleet = "fleet " + ToText(++calls);
    ChatMessage line = Line(fleet.c_str(), "ann", "", SocialChatChannel_SERVER, SocialChatType::GLOBALINVATE);
    line.MessageType = EContent_Custom;
    line.Attach = ToJson(GlobalInviate{.FleetId = fleet, .FleetName = fleet});
    Hear(line);
  };
  for (int i = 0; i < 12; ++i) call();
  const auto& window = Window();
  Pass(3);
  // Collects the points where a Join button can really be touched. Buttons that are covered or out
  // of view have no such point and are left out.
  List<glm::vec2> places;
  for (const auto& button : window.GetGameObject()->GetBelow<Button>())
    if (button->Object().name == "Join" && ReachPoint(button->Object()))
      places.push_back(*ReachPoint(button->Object()));
  ASSERT_GT(places.size(), 2u);
  // Not the first place, so that a row can move up from here and another can follow it.
  const glm::vec2 place = places[1];
  // Presses at the place, lets something happen, and releases at the same place a moment later.
  // Returns the fleet that was applied to, or an empty string if nothing was sent.
  const auto answered = [&](auto meanwhile) {
    ForgetSent();
    PointerDown(0, place);
    meanwhile();
    Pass(0.1f);
    PointerUp(0, place);
    return CountSent(CM_APPLY_JOIN) ? ToText(Sent(CM_APPLY_JOIN).fleetid) : "";
  };
  const auto nothing = [] {};
  const std::string first = answered(nothing);
  ASSERT_NE(first, "");
  Pass(1);
  // A new call moves the rows between press and release. The application still goes to the row
  // that was pressed, not to the one now under the finger.
  EXPECT_EQ(answered(call), first);
  Pass(0.1f);
  EXPECT_EQ(answered(nothing), "") << "the next one has just come there";
  int answers = 0;
  // A new call comes in every round, so the pause after a movement is tested against its opposite:
  // it may swallow some touches, but more than six of twenty must get through.
  for (int i = 0; i < 20; ++i) {
    call();
    Pass(0.1f);
    answers += answered(nothing) != "";
  }
  EXPECT_GT(answers, 6) << "also in a lively room";
}

TEST_F(Chat, FriendsStandThereToBeWhisperedTo) {
  using namespace PROTO_FRIEND;
  TFriendData ann{.relation_id = 1, .role_id = "ann", .name = "Ann"};
  ann.relation_type = E_RELATION_TYPE_FRIEND;
  // Ann has never whispered and isn't in the history. The list of friends alone puts her among the
  // partners, and touching her adds her to the history.
  Receive(SM_FRIEND_LIST, {.friends = {ann}, .flags = {TFriendFlag{}}});
  auto& window = Window({.chatTagType = SocialChatTagTypeClass{SocialChatTagType::PRIVATE}});
  const auto name = GetUIGameObject(*window.GetGameObject(), "Roles")->GetBelow<Label>()[0];
  EXPECT_EQ(name->text, "Ann");
  Touch(name->Object().Parent());
  EXPECT_TRUE(Datas<HistoryChatMembers>().GetHistoryMemebr("ann"));
}

TEST_F(Chat, SpokenWordsGoWhereThePlayerSpoke) {
  // Takes the place of the real recording: 100'000 bytes, more than a single packet can carry.
  Microphone::gSpoken = [] { return std::string(100'000, 'x'); };
  OpenWhisperPanel("Ann", "ann");
  Frame();
  Frame();
  Know("ann");
  Know("bob");
  auto& window = GetUI<SocialChatUILogic>();
  // Holds a button for the given time: a short press opens the panel, a long one records.
  const auto press = [&](const char* button, float seconds) {
    const auto place = ClickPoint(*GetUIGameObject(*window.GetGameObject(), button));
    PointerDown(0, *place);
    Pass(seconds);
    PointerUp(0, *place);
    Pass(0.2f);
  };
  press("VoiceBtn", 0.1f);   // opens the panel
  press("VoiceConetent/Voice", 2);
  EXPECT_EQ(CountSent(CM_CLIP), 3) << "a packet holds 64 kB";
  // The player turns to bob before the words have come back from the service. They must still go
  // to ann, who was open while he spoke.
  OpenWhisperPanel("Bob", "bob");
  Frame();
  // The answer to the clip brings the spoken words as text, and these are then sent as a line.
  Agree(Sent(CM_CLIP).No, {ChatMessage{.Attach = "On my way"}});
  EXPECT_EQ(Sent(CM_SEND).Message->Attach, "On my way");
  EXPECT_EQ(Sent(CM_SEND).Message->TalkId, "ann@1");
  // The function is global and would feed later recordings too, so it is taken away again.
  Microphone::gSpoken = nullptr;
}

TEST_F(Chat, AFleetsEsportsTeamHearsWhatIsSpoken) {
  ChatMessage line = Line("1", "ann", "", SocialChatChannel_ESPORT);
  line.MessageType = EContent_Audio;
  // 12'900 milliseconds are shown as 12': whole seconds are cut, not rounded.
  line.Attach = ToJson(SpokenClip{.Digest = "abc", .Milliseconds = 12'900});
  line.Ext = ToJson(MessageInfoExt{.Channel = SocialChatChannel_ESPORT,
                                   .ChatType = std::uint32_t(SocialChatType::COMMON),
                                   .RoleInfoExt = RoleInfoExt{.RoleName = "ann", .RoleId = "ann"},
                                   .ChatTag = "1"});
  Hear(line);
  // The pattern is set here so that the expected text doesn't depend on the language's own
  // punctuation.
  SetLocalText("ID_List_Labelled", "{0}: {1}");
  OpenByName("PeaksFleetEsportsReadyUILogic");
  Pass(0.5f);
  const UIBase& page = *UIByName("PeaksFleetEsportsReadyUILogic");
  EXPECT_EQ(TextsOf(page, "TeamChatContent"), "[C18823]ann[-]: 12' [ff6452]●[-]");
  // Only visible labels count, because a hidden row may bear the same words. The touch goes to the
  // parent, which is the button around the label.
  for (auto& label : page.GetGameObject()->GetBelow<Label>())
    if (label->Object().IsActiveInHierarchy() && label->text == Localise("ID_NewChat_VoiceToText"))
      Touch(label->Object().Parent());
  EXPECT_EQ(CountSent(CM_FETCH_CLIP), 1);
  CloseByName("PeaksFleetEsportsReadyUILogic");
  Pass(0.5f);
}

TEST_F(Chat, TheLineIsBuiltAnewAndTheRoomsWithIt) {
  Receive(SM_READY);   // as after an outage
  Agree(Sent(CM_LOGIN).No);
  // Two logins and two entries, counting those made at the start: a new connection knows nothing
  // of the old one's rooms, so they are entered again once the login is agreed.
  EXPECT_EQ(CountSent(CM_LOGIN), 2);
  EXPECT_EQ(CountSent(CM_ENTER), 2);
  EXPECT_EQ(Sent(CM_ENTER).Room, ToText(kRoom));
}

TEST_F(Chat, WhetherItIsOpenIsAskedAgainWhenTheLobbyIsBack) {
  using namespace PROTO_SOCIAL_IM;
  OnReceiveDepotServerEndNext();
  Pass(1);
  EXPECT_EQ(CountSent(CSM_IM_CONFIG), 1);
  Receive(SCM_IM_CONFIG, {.is_OpenIM = true});
  EXPECT_EQ(CountSent(CSM_IM_ACC_INFO), 1);
  // The account is the one already connected, so this answer must not start another login, which
  // would cost the rooms.
  Receive(SCM_IM_ACC_INFO, {.im_accid = "me@1", .im_token = "token"});
  EXPECT_EQ(CountSent(CM_LOGIN), 1) << "the line stands, with its rooms";
  EXPECT_EQ(SocialChatSubSystem::GetSocialRoomStateError(SocialChatChannel_SERVER), int(Messaging::Done));
  // When the service says that the chat is closed, the window has to name the missing room
  // although it was entered before.
  Receive(SCM_IM_CONFIG, {.is_OpenIM = false});
  auto& window = Window({.chatTagType = SocialChatTagTypeClass{SocialChatTagType::SERVER}});
  EXPECT_EQ(TextOf(window, "Error"), Localise("ID_NewChat_NoRoom"));
}

TEST_F(Chat, ThePlayersOwnNameIsWholeInHisLinesHornsAndPackets) {
  Datas<Player>().PlayerInfo->Name = "Captain Dawn";   // longer than players may choose
  ChatMessage line = Line("1", "me", "ahoy");
  EXPECT_EQ(NewChatHelpUtil::GetChatMessageName(MessageAdapter(line)), "Captain Dawn");
  // The packet brings another name for the player's own id. His name comes from his own data,
  // while ann's is taken from the packet.
  EXPECT_EQ(NewChatHelpUtil::PacketTitle({.roleId = "me", .roleName = "晨曦舰长"}), "Captain Dawn");
  EXPECT_EQ(NewChatHelpUtil::PacketTitle({.roleId = "ann", .roleName = "Ann"}), "Ann");
}

TEST_F(Chat, APacketTellsWhatAShareIsWorthAndAsksForTheWhole) {
  EXPECT_EQ(WorthOfPacket(20, 10, 0), 200);
  // The zero ratio must give 0 and not be divided by.
  EXPECT_EQ(WorthOfPacket(20, 0, 1), 0);
  StdRedPackage option = *GetMetaData<StdRedPackage>(1);
  // With these numbers a share is worth 20 / 10 = 2, and five shares cost 10. The first label
  // shows the share, the question before sending shows the whole.
  option.LimitType = 1;
  option.max_money = 20;
  option.package_max_num = 5;
  option.consume_ratio = 10;
  option.algorithm = 1;   // ten for one
  // The option has to be in place before the window opens and reads it.
  SetMetaData(option);
  auto& window = Window();
  window.OnClickRedPackBtn();
  Frame();
  const auto text = [&](const char* path) { return GetUIComponet<Label>(*window.GetGameObject(), path)->text; };
  EXPECT_EQ(text("RedPacketPanel/SendMoneyNumber"), "2");
  Touch(window, "RedPacketPanel/SendRedPacketButton");
  Frame();
  EXPECT_TRUE(text("RedPacketPanel/SendRedPacketPanel/SendMoney").starts_with("10 "));
  ForgetSetMetaData();
}

TEST_F(Chat, AnotherPacketsSharesAreReadFromTheirStart) {
  PROTO_RED_PACKET::TREDPACKAGE_INFO packet{.uuid = "one"};
  for (int i = 0; i < 40; ++i)
    packet.record.push_back(PROTO_RED_PACKET::OPEN_RECORD{.roleName = "Captain " + ToText(i)});
  auto& window = Window();
  // Delivers the packet's details and returns the name in the first cell after the list has been
  // filled.
  const auto first = [&] {
    Receive(PROTO_RED_PACKET::SM_RESP_PACKAGE_DETAIL, {.lstPackageInfo = {packet}});
    Pass(0.2f);
    return GetUIComponet<Label>(CellOf(window, "RedPacketInfoGrid", 0), "NameLabel")->text;
  };
  const std::string start = first();
  ScrollView& view = *GetUIGameObject(*window.GetGameObject(), "RedPacketInfoGrid")->GetInParents<ScrollView>();
  const float top = view.Object().position.y;
  view.MoveRelative({0, 700, 0});
  Touch(window, "RedPacketInfoCloseButton");
  // Only the id changes, not the shares. That is enough to make it another packet, whose list must
  // start at the top and not where the last one was left.
  packet.uuid = "two";
  EXPECT_EQ(first(), start);
  EXPECT_NEAR(view.Object().position.y, top, 1);
}

TEST_F(Chat, APacketIsSentAsThePlayerHasAgreedThoughNewsComeMeanwhile) {
  auto& window = Window();
  window.OnClickRedPackBtn();
  Frame();
  const auto text = [&](const char* path) { return GetUIComponet<Label>(*window.GetGameObject(), path)->text; };
  const std::string most = text("RedPacketPanel/RedPacketMoney");
  Touch(&CellOf(window, "RedPacketTypeGrid", 1));
  const auto less = GetUIGameObject(*window.GetGameObject(), "RedPacketPanel/LessenMoneyButton");
  // The button acts on press and release, so both are told to everything in it that can be
  // touched, in this order.
  for (const bool isPressed : {true, false})
    for (const auto& hearer : less->GetAll<Touchable>()) hearer->HearPress(isPressed);
  // The amount must really differ from the highest one; otherwise a refresh that put it back would
  // go unnoticed.
  ASSERT_NE(text("RedPacketPanel/RedPacketMoney"), most);
  Touch(window, "RedPacketPanel/SendRedPacketButton");
  Frame();
  const std::string price = text("RedPacketPanel/SendRedPacketPanel/SendConsumeNumber");
  // The refresh comes between the question and the consent. The packet must still cost what the
  // question said.
  GameManager::UIManager().Reflesh();
  Frame();
  Touch(window, "RedPacketPanel/SendRedPacketPanel/SendOkButton");
  EXPECT_EQ(ToText(Sent(PROTO_RED_PACKET::CM_SEND_PACKET).totalMoney), price);
}

using Complaints = CaptainHere;
TEST_F(Complaints, ALateAnswerClosesOnlyItsOwnForm) {
  WebHere web{lobby};
  gSwitches.ChatReport = {Format("http://127.0.0.1:{0}/report", web.Port()), "7", "standin-reports"};
  auto& form = GetUI<ChatReportUILogic>();
  // Opens the form about somebody and types his name as the complaint, so the field tells later
  // whose form is standing there.
  const auto complain = [&](const char* who) {
    Open<ChatReportUILogic>(ChatClickItemData{.mRoleID = "7", .mRoleName = who, .mContent = "Buy my gold!"});
    Frame();
    GetUIComponet<InputField>(*form.GetGameObject(), "ReportInput")->Set(who);
  };
  const auto told = [&] { return std::ranges::count(Toasts(), Localise("ID_ChatReportSuccees")); };
  complain("Eve");
  Tap(form, "OKButton");
  // Eve's form is closed while her complaint is still on its way, and Bob's opens in the same
  // window. Her answer gives its toast but must neither close his form nor empty it.
  Tap(form, "CancelButton");
  complain("Bob");
  web.Until([&] { return told() == 1; });
  Pass(1);
  EXPECT_TRUE(form.IsVisible());
  EXPECT_EQ(GetUIComponet<InputField>(*form.GetGameObject(), "ReportInput")->Value(), "Bob");
  Tap(form, "OKButton");
  // The second answer belongs to the form that is open, so this time it closes.
  web.Until([&] { return told() == 2; });
  Pass(1);
  EXPECT_FALSE(form.IsVisible());
  gSwitches = {};
}

TEST(ChatTexts, WhatPlayersWriteIsNeverMarkup) {
  // The values are put in once and not searched again: the "{1}" that replaces {0} stays as it is.
  // A place without a value, {x}, stays too.
  EXPECT_EQ(PutIn("{0}: {1} {x}", {"{1}", "{0}"}), "{1}: {0} {x}");
  EXPECT_EQ(EmojiIn("E01E02"), 2);
  EXPECT_EQ(WithEmoji("ahoy E16").find("E16"), std::string::npos) << "a picture, also while it is written";
  EXPECT_EQ(WithoutEmoji(WithEmoji("E01 ahoy E16")), "E01 ahoy E16");
  // Codes are counted only if the text holds nothing else: two codes alone give 2, one code beside
  // a word gives 0.
  EXPECT_EQ(EmojiIn("E01 ahoy"), 0);
  // A quote, a brace, a line break and markup in one name: none may break the JSON or act as
  // markup once it is read back.
  const MessageInfoExt said{.ChatType = 3, .RoleInfoExt = RoleInfoExt{.RoleName = "\"}\n[b]{0}"}};
  EXPECT_EQ(FromJson<MessageInfoExt>(ToJson(said))->RoleInfoExt->RoleName, AsWritten("\"}\n[b]{0}"));
  // Text that breaks off gives no value at all, not a half-filled one.
  EXPECT_FALSE(FromJson<MessageInfoExt>("{\"ChatType\": "));
}
