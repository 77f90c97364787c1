// What lines say that nobody typed: invitations, links, news, red packets. Other screens show them in one line.
#pragma once
#include <string>

#include "engine/lang/base64.h"
#include "net/codec/record_json.h"

namespace CHAT_SERVICE {
struct ChatMessage;
struct GlobalInviate;
struct SocialTeamInviate;
struct TeamInviate;
}
namespace PROTO_CLIENT_FLEET {
struct TSM_ASK_CHAT_INVITER;
}
namespace PROTO_PLAYERSHARE {
struct TSM_PLAYERSHARE_CHATLINK;
}
namespace PROTO_RED_PACKET {
struct TREDPACKAGE_INFO;
struct TSM_RESP_PACKAGE_GET;
struct TSM_RESP_PACKAGE_SENDER;
}
inline namespace GlobalDatas {
struct MessageAdapter;
}

namespace NewChatHelpUtil {
// The record of a card; none: it can't be read. Players' are JSON, those of the game's servers their bytes.
const std::string& AttachOf(const MessageAdapter& message);
std::string BytesOfTheGame(const MessageAdapter& message);
template <class Record>
Ref<Record> RecordOf(const MessageAdapter& message) {
  return FromJson<Record>(AttachOf(message));
}
template <class Body>
Ref<Body> DeserializeProto(const MessageAdapter& message) {
  const std::string bytes = BytesOfTheGame(message);
  try {
    return bytes.empty() ? nullptr : Ref<Body>(Decode<Body>(bytes));
  } catch (const GameError&) {
    return nullptr;
  }
}

struct Invitation {
  std::string text;   // what the team plays
  int members = 0, most = 0;
};
Invitation TeamInviteItemContent(const CHAT_SERVICE::TeamInviate& invitation);
Invitation SocialTeamInviteItemContent(const CHAT_SERVICE::SocialTeamInviate& invitation);
std::string GuildInviteContent(const PROTO_CLIENT_FLEET::TSM_ASK_CHAT_INVITER& invitation);
std::string GloablGuildInviteContent(const CHAT_SERVICE::GlobalInviate& invitation);
std::string GetShareContent(const PROTO_PLAYERSHARE::TSM_PLAYERSHARE_CHATLINK& share);
std::string FormatTemplateCastShipCateSeek(std::uint32_t castship, const std::string& name,
                                           const char* call = "ID_ChatBuildingShipSeek");

// Whose horn or packet it is. His own name the player reads as everywhere else.
std::string NameOf(const Text& role, const Text& name);
std::string PacketTitle(const PROTO_RED_PACKET::TREDPACKAGE_INFO& packet);     // whose it is
std::string PacketHeading(const PROTO_RED_PACKET::TREDPACKAGE_INFO& packet);   // on its page
std::string PacketContent(const PROTO_RED_PACKET::TREDPACKAGE_INFO& packet);
std::string GetRedPacketTypeName(std::uint32_t type);                            // ERedPacketType of the rules
std::string TakenText(const PROTO_RED_PACKET::TSM_RESP_PACKAGE_GET& got);        // by the player
std::string TakenText(const PROTO_RED_PACKET::TSM_RESP_PACKAGE_SENDER& taken);   // from him

std::string TextOf(const MessageAdapter& message);               // the whole line, whatever it carries
std::string GetChatMessageName(const MessageAdapter& message);   // who says it
}
