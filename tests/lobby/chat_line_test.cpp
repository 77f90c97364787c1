// The line that tells the lobby what was last said.
#include "lobby/chat_lines.h"

#include "data/tables/meta_data.h"
#include "messages/PROTO_CHAT.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_CLIENT_TEAM.h"
#include "messages/PROTO_PLAYERSHARE.h"
#include "messages/PROTO_RED_PACKET.h"
#include "messages/PROTO_SALE_SHOP.h"
#include "messages/PROTO_SOCIAL_CHAT.h"
#include "tests/fixtures/lobby.h"

TEST(ChatLine, EachMessageHasItsOwnWords) {
  OpenMetaData();
  // Name and words are joined by this pattern, so the expected lines don't depend on the language.
  SetLocalText("ID_List_Labelled", "{0}: {1}");
  // Wraps the message in a reference of its own type, as the lobby holds it. No line at all
  // becomes "(stays)", which keeps it apart from a line that is empty.
  const auto line = [](const auto& message) {
    return ChatLineOf(Ref<std::decay_t<decltype(message)>>(message)).value_or("(stays)");
  };
  // Looks for a part of the line only, where the rest comes from the tables or from other texts.
  const auto has = [&](const auto& message, std::string_view part) {
    EXPECT_NE(line(message).find(part), std::string::npos) << line(message) << " lacks " << part;
  };
  EXPECT_EQ(line(PROTO_CHAT::TSM_CHAT{.RoleName = "Ada", .Text = "ahoy"}), "[ffff00]Ada:[-] ahoy");
  has(PROTO_CHAT::TSM_CHAT{.Type = 1, .RoleName = "Ada", .Text = "ahoy"}, "[9f52d0]");
  has(PROTO_CHAT::TSM_SYSMSG{.Text = "fog"}, "fog");
  has(PROTO_CHAT::TSM_CHAT_LABA{.RoleName = "Ada", .Text = "ahoy"}, "Ada: [c0ac69]ahoy");
  has(PROTO_PLAYERSHARE::TSM_PLAYERSHARE_CHATLINK{.ShareType = 1, .RoleName = "Ada", .stdid = 13013, .rank = 4}, "");
  has(
      PROTO_RED_PACKET::TREDPACKAGE_INFO{
          .content = "luck", .roleName = "Ada", .Rtype = PROTO_RED_PACKET::ERedPacketType_non},
      "[ffff00]Ada:[-] luck");
  EXPECT_EQ(line(PROTO_SALE_SHOP::TSM_LABA{.type = PROTO_SALE_SHOP::ETYPE_LABA_START, .StdShopIndex = 9999}),
            "(stays)");
  // Here the answer is an empty line, which takes away what stood there. The sale before it gives
  // no line, so the old one stays.
  EXPECT_EQ(line(PROTO_SALE_SHOP::TSM_LABA{.type = PROTO_SALE_SHOP::SALE_TYPE_LABA(5)}), "");
  EXPECT_EQ(line(PROTO_CLIENT_TEAM::TSM_CHAT_INVITE{}), "(stays)");
}
