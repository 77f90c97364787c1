// What captains say to each other on one server, and who hears it.
#include "tools/standin/servers/topics/social/talk.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "engine/lang/base64.h"
#include "engine/lang/parse.h"
#include "messages/CHAT_SERVICE.h"
#include "messages/PROTO_CHAT.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_CLIENT_TEAM.h"
#include "messages/PROTO_EMAIL.h"
#include "messages/PROTO_RED_PACKET.h"
#include "messages/PROTO_SOCIAL_CHAT.h"
#include "messages/PROTO_SOCIAL_IM.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "tables/StdRedPackage.h"
#include "tests/fixtures/captains_at_sea.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/strangers.h"
using namespace standin;

namespace {
// Three captains of one world send requests to their rooms, and what each of them is told comes
// back through Hear, which adds chat lines to a text by role and keeps the latest decoded country
// room, call and team. The tests compare those records after their requests, and clear the heard
// lines where earlier ones would get in the way. To hear a chat room, a captain must first log in
// to chat and then enter the room by its id.
struct Talking : CaptainsAtSea {
  Talking() : CaptainsAtSea({"ann", "ben", "cid"}) {
    ann = RoomOf("ann");
    ben = RoomOf("ben");
    cid = RoomOf("cid");
  }
  void Hear(const std::string& role, Command command, const std::string& body) override {
    using namespace PROTO_SOCIAL_CHAT;
    std::string& mine = heard[role];
    // The space after each line makes a repetition visible: a line that came twice reads "ahoy
    // ahoy " and fails an exact comparison.
    if (command == CHAT_SERVICE::SM_MESSAGE)
      mine += ToText(Decode<CHAT_SERVICE::TSM_MESSAGE>(body).Message->Attach) + " ";
    if (command == PROTO_RED_PACKET::SM_SEND_PACKET) mine += "packet ";
    if (command == PROTO_SOCIAL_IM::SCM_IM_CHATROOM_SOCIAL_COUNTRY)
      countryTalk[role] = Decode<PROTO_SOCIAL_IM::TSCM_IM_CHATROOM_SOCIAL_COUNTRY>(body).im_room_id;
    if (command == PROTO_CLIENT_TEAM::SM_CHAT_INVITE) call = Decode<PROTO_CLIENT_TEAM::TSM_CHAT_INVITE>(body);
    if (command == PROTO_CLIENT_TEAM::SM_TEAM_INFO) team = Decode<PROTO_CLIENT_TEAM::TSM_TEAM_INFO>(body);
    if (command != SCM_CHAT_TEXT_PRIVATE) return;
    const auto line = Decode<TSCM_CHAT_TEXT_PRIVATE>(body);
    // The speaker gets his own words back marked as an echo, so one whisper reads "echo:psst " for
    // him and "from <his role>:psst " for the one it was meant for.
    mine += (line.ChatType == EChatType_Private_echo ? "echo:" : "from " + ToText(line.SendRoleID) + ":") +
            ToText(line.TextContent) + " ";
  }

  Room ann, ben, cid;
  std::map<std::string, std::string> heard, countryTalk;   // by role
  PROTO_CLIENT_TEAM::TSM_CHAT_INVITE call;
  PROTO_CLIENT_TEAM::TSM_TEAM_INFO team;
};
}

TEST_F(Talking, WhispersReachFriendsOfOtherServers) {
  const auto whisper = [&](const std::string& to) {
    // Cleared for each whisper, so that the second comparison doesn't begin with the lines of the
    // first.
    heard.clear();
    Ask(ann, PROTO_SOCIAL_CHAT::CSM_CHAT_TEXT_PRIVATE,
        {.ChatType = PROTO_SOCIAL_CHAT::EChatType_Private, .TextContent = "psst", .RecvRoleId = {to}});
    Pass(1);
  };
  whisper(ben.role);
  EXPECT_EQ(heard[ann.role], "echo:psst ");
  EXPECT_EQ(heard[ben.role], "from " + ann.role + ":psst ");
  whisper("elsewhere-7");
  // Only the beginning is compared, because the words of the answer are left open; the order
  // matters, first the echo and then the line of the role that was addressed.
  EXPECT_TRUE(heard[ann.role].starts_with("echo:psst from elsewhere-7:")) << "whom nobody plays answers";
}

TEST_F(Talking, ACountrysCaptainsHearEachOtherOnce) {
  using namespace PROTO_SOCIAL_SLG_COUNTRY;
  // Two share a country and the third is in another, so one line of talk shows both who must hear
  // it and who must not.
  for (const auto& [room, country] : {std::pair{&ann, 1u}, {&ben, 1u}, {&cid, 2u}}) {
    // The role info may be missing, hence the test; a country of 0 lets each of them enter from
    // the same state, whatever the scenario gave him.
    if (const auto& role = room->Kept(SCM_COUNTRY_ROLE_INFO).Role_Info) role->CountryID = 0;
    Ask(*room, CSM_COUNTRY_ENTER, {.CountryID = country});
    Ask(*room, CHAT_SERVICE::CM_LOGIN, {.Account = ChatAccountOf(room->role), .Token = ToText(ChatTokenOf(*room))});
    // Hear must have noted the country's room by now; without that message the lookup would make
    // an empty id.
    Ask(*room, CHAT_SERVICE::CM_ENTER, {.Room = countryTalk[room->role]});
  }
  heard.clear();
  Ask(ann, CSM_COUNTRY_CHAT, {.Text = "ahoy"});
  // An exact match also proves that she hears herself only once, though she is both the speaker
  // and a listener in the room.
  EXPECT_EQ(heard[ann.role], "ahoy ");
  EXPECT_EQ(heard[ben.role], "ahoy ");
  EXPECT_EQ(heard[cid.role], "");
  Ask(ben, CSM_COUNTRY_LEAVE, {.CountryID = 1});
  EXPECT_EQ(countryTalk[ben.role], "0");
}

TEST_F(Talking, AHornIsHeardAsItWasWritten) {
  constexpr std::uint32_t kHorn = 3215;
  // Ben has to be logged in and inside the room for all servers before the horn is blown, or there
  // would be nothing for him to hear.
  Ask(ben, CHAT_SERVICE::CM_LOGIN, {.Account = ChatAccountOf(ben.role), .Token = ToText(ChatTokenOf(ben))});
  Ask(ben, CHAT_SERVICE::CM_ENTER, {.Room = kAllServers});
  Give(ann, kHorn, 1);
  heard.clear();
  // The text is percent-encoded UTF-8: %e4%bd%a0 and %e5%a5%bd are the two Chinese characters, +
  // is a space and %26 the ampersand, so the listener must read "你好 a&b" and not the codes.
  Ask(ann, PROTO_SOCIAL_IM::CSM_IM_LABA, {.Message_json = "%e4%bd%a0%e5%a5%bd+a%26b"});
  // Hear put a space after the attachment, which is trimmed here. The attachment is a JSON
  // envelope whose Msg is the Base64 of an encoded message, so it is unpacked in two steps.
  const auto card = FromJson<CHAT_SERVICE::ChatEnvelope>(std::string(Trim(heard[ben.role])));
  ASSERT_TRUE(card);
  EXPECT_EQ(Decode<PROTO_CHAT::TSM_CHAT_LABA>(*FromBase64(card->Msg.Get())).Text.Get(), "你好 a&b");
}

TEST_F(Talking, WhoSpeaksAndWhoseRedPacketItIsEachOneReadsInHisLanguage) {
  using namespace CHAT_SERVICE;
  using namespace PROTO_RED_PACKET;
  constexpr std::uint32_t kRedPacket = 3;
  const Text name = "晨曦舰长";
  // The same name travels twice, inside the encoded packet and in the JSON beside it; both places
  // have to change with the reader's language.
  const TSM_SEND_RED_PACKAGE packet{.lstPackageInfo = {TREDPACKAGE_INFO{.roleName = name}}};
  const TSM_MESSAGE said{
      .Message = ChatMessage{
          .Attach = ToJson(ChatEnvelope{.Msg = ToBase64(Encode(packet))}),
          .Ext = ToJson(MessageInfoExt{.ChatType = kRedPacket, .RoleInfoExt = RoleInfoExt{.RoleName = name}}),
          .IsFromServer = true}};
  // This is a copy, so switching its language leaves the world's own captain as he was.
  Captain reader = world.Of(ben.role);
  for (const bool english : {false, true}) {
    reader.readsEnglish = english;
    const auto line = Decode<TSM_MESSAGE>(world.ToldTo(reader, SM_MESSAGE, Encode(said))).Message;
    const auto read = Decode<TSM_SEND_RED_PACKAGE>(*FromBase64(FromJson<ChatEnvelope>(line->Attach)->Msg.Get()));
    const Text his = english ? Text("Captain Dawn") : name;
    EXPECT_EQ(read.lstPackageInfo[0]->roleName, his);
    EXPECT_EQ(FromJson<MessageInfoExt>(line->Ext)->RoleInfoExt->RoleName, his);
  }
  // The reader still reads English here, as the last turn of the loop above left him. One speaker
  // is a stranger, the other a captain who is played.
  for (const std::string& speaker : {Stranger(14).role_id.Get(), ann.role}) {
    const TSM_MESSAGE advice{
        .Message = ChatMessage{.Attach = "看见白浪就提前转舵",
                               .Ext = ToJson(MessageInfoExt{.RoleInfoExt = RoleInfoExt{.RoleId = speaker}})}};
    const auto line = Decode<TSM_MESSAGE>(world.ToldTo(reader, SM_MESSAGE, Encode(advice))).Message;
    // Two truths are compared: for the stranger the text must have changed, for Ann it must be the
    // same as before.
    EXPECT_EQ(line->Attach == advice.Message->Attach, speaker == ann.role) << "what a player types stays so";
  }
}

TEST_F(Talking, ARedPacketForAFleetIsItsOwn) {
  using namespace PROTO_RED_PACKET;
  for (const auto& [room, fleet] : {std::pair{&ann, "fleet-7"}, {&ben, "fleet-7"}, {&cid, "fleet-8"}})
    room->Kept(PROTO_CLIENT_FLEET::SM_FLEET_INFO).fleetid = fleet;
  // Channel 2 and type 1 are the same values that the request below sends, so the limits of this
  // row are those that apply to it.
  const auto row = FirstRow<StdRedPackage>([](auto& one) { return one.channel_type == 2 && one.packet_type == 1; });
  const auto size = std::uint32_t(row->package_min_num);
  Earn(ann, std::uint32_t(row->consume_type), 1'000'000);
  // With LimitType 1 the least money counts for each share, otherwise for the whole packet: a
  // min_money of 10 and 5 shares make 50 in the first case and 10 in the second.
  Ask(ann, CM_SEND_PACKET,
      {.consumeCurrencyType = std::uint32_t(row->consume_type),
       .sendCurrencyType = std::uint32_t(row->currency_type),
       .totalMoney = std::uint32_t(row->min_money) * (row->LimitType == 1 ? size : 1),
       .type = 1,
       .channel = 2,
       .totalSize = size,
       .package_id = std::uint32_t(row->id)});
  EXPECT_EQ(heard[ben.role], "packet ");
  EXPECT_EQ(heard[cid.role], "");
  // Tells success by the purse alone: a refused opening leaves the amount as it was.
  const auto opened = [&](Room& room) {
    const std::uint32_t before = AmountOf(room, std::uint32_t(row->currency_type));
    Ask(room, CM_OPEN_PACKET, {.uuid = "packet-1"});
    return AmountOf(room, std::uint32_t(row->currency_type)) > before;
  };
  // Cid tries first, while the packet is still full, so his failure can only come from his being
  // in another fleet.
  EXPECT_FALSE(opened(cid));
  EXPECT_TRUE(opened(ben));

  // Read after Ben took his share and before the clock moves, since this rest is what must come
  // back to Ann by letter.
  const std::uint32_t left = ann.To("red-packets").Kept(SM_SEND_PACKET).lstPackageInfo[0]->remainMoney;
  world.MoveClock("2 days");
  const auto letter = FindBy(ann.Kept(PROTO_EMAIL::SM_LIST).Emails, &PROTO_EMAIL::TEmail::Template, 66u);
  ASSERT_TRUE(letter);
  EXPECT_EQ(letter->items.at(0)->count, left);
  EXPECT_FALSE(opened(ann)) << "nothing is left in it";
}

TEST_F(Talking, ACallLeadsIntoTheOlderTeam) {
  using namespace PROTO_CLIENT_TEAM;
  Ask(ann, CM_CREATE_TEAM, {.Team_Mode = 1});
  Ask(ann, CM_CHAT_INVITE, {});
  // Checked before going on, because Ben's acceptance uses the team's id from this call.
  ASSERT_EQ(call.RoleID, ann.role);
  Ask(ben, CM_CHAT_ACCEPT, {.TeamID = call.TeamID, .Inviter_RoleID = ann.role});
  ASSERT_EQ(team.MemberInfo.size(), 2u);
  EXPECT_EQ(team.MemberInfo[1]->RoleID, ben.role);
}
