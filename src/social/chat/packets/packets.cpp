// Opens packets, and draws them as a card.
#include "social/chat/packets/packets.h"

#include "data/global/player/player.h"
#include "data/global/social/red_packet_options.h"
#include "engine/lang/localise.h"
#include "handlers/social/red_packets.h"
#include "messages/PROTO_RED_PACKET.h"
#include "messages/PROTO_ROLE.h"
#include "social/chat/lines/ChatRow.h"
#include "ui/chat/chat_cards.h"
#include "ui/chat/chat_texts.h"
using namespace PROTO_RED_PACKET;

// Turns red packets into chat rows and opens them. PacketIn gets the packet out of a stored
// message, ShowPacket dresses a row with it, and a touch on that row either asks for the phrase
// first or goes straight to OpenPacket. A bundle may hold several packets, but PacketIn returns
// its first, and null when there is none.
Ref<TREDPACKAGE_INFO> PacketIn(const MessageAdapter& message) {
  if (message.ChatType() != SocialChatType::REDPACK) return nullptr;
  const auto packets = NewChatHelpUtil::DeserializeProto<TSM_SEND_RED_PACKAGE>(message);
  return packets && !packets->lstPackageInfo.empty() ? packets->lstPackageInfo[0] : nullptr;
}

// The server gets back the packet's own id, channel, server and content; role_id stays blank.
void OpenPacket(const TREDPACKAGE_INFO& packet) {
  SendToServerOpenPacket(TCM_OPEN_RED_PACKET{.uuid = packet.uuid,
                                             .channel = packet.channel,
                                             .svrGroupId = packet.svrGroupId,
                                             .svrGroupName = packet.svrGroupName,
                                             .content = packet.content,
                                             .role_id = ""});
}

void ShowPacket(ChatRow& row, const TREDPACKAGE_INFO& packet) {
  static constexpr const char* kPouches[] = {"pouch:red.gift", "pouch:red.gold", "pouch:violet.star",
                                             "pouch:blue.mail"};
  row.icon = kPouches[packet.type < std::size(kPouches) ? packet.type : 0];
  row.name = NewChatHelpUtil::PacketTitle(packet);
  // A packet that a player sent to all servers bears the name of his server.
  if (packet.Rtype == ERedPacketType_non && packet.channel == EPacketType_Broadcast)
    row.name += NewChatHelpUtil::ServerMark(packet.svrGroupName);
  row.text = "[ffe6a8]" + NewChatHelpUtil::PacketContent(packet) + "[-]";
  row.note = NewChatHelpUtil::GetRedPacketTypeName(packet.type);
  row.head = HeadPathOf(packet.HeadIcon);
  // The packet is captured by value, since the touch comes long after the reference is gone.
  row.act = [packet] { packet.type == EType_Password ? OnAskForPhrase(packet) : OpenPacket(packet); };
  const auto& player = Datas<Player>().PlayerInfo;
  // For a broadcast from server 12, a player on server 7 gets GroupID 12; for a guild packet he
  // gets 0.
  const bool isElsewhere =   // fleets and the world are of this server
      packet.channel == EPacketType_Broadcast && player && packet.svrGroupId != player->SvrID;
  // The look must be set before this call: only a Talk row sent by a player gets a speaker to
  // touch, so his own packets and those of the game have none.
  if (packet.Rtype == ERedPacketType_non && row.look == ChatRow::Talk)
    row.speaker = ChatClickItemData{.mRoleID = packet.roleId,
                                    .mRoleName = packet.roleName,
                                    .mFleetName = packet.fleetName,
                                    .mVip = packet.vipLevel,
                                    .GroupID = isElsewhere ? packet.svrGroupId : 0};
}
