// Files red packets with the chat.
#include "handlers/social/red_packets.h"

#include "core/doors/chat.h"
#include "core/doors/toasts.h"
#include "data/global/social/chat.h"
#include "data/global/social/red_packet_options.h"
#include "data/global/social/red_packets.h"
#include "messages/PROTO_RED_PACKET.h"
#include "net/codec/handlers.h"
using namespace PROTO_RED_PACKET;

// Passes red packet messages on to the chat and to those who listen for packets. Packet lists and
// receipts update the chat messages held in Datas<LobbyChat>(); receipts also add a line that only
// the player sees. The status is stored and then announced, while details are handed on without
// being stored.
inline namespace NetDataReceiver_Depot {
static void OnReceiveHandleRedPacketList(const TSM_SEND_RED_PACKAGE& msg) {
  for (const auto& packet : msg.lstPackageInfo) Datas<LobbyChat>().UpdateChatMessage(packet);
}
// In the channel of the packet, but for the player's eyes only.
static int ChannelOf(std::uint32_t channel) {   // -1: none
  switch (channel) {
    case EPacketType_Broadcast: return SocialChatChannel_ALL;
    case EPacketType_Fleet: return SocialChatChannel_FLEET;
    case EPacketType_Public: return SocialChatChannel_SERVER;
    default: return -1;
  }
}
template <class Receipt>
static void Note(SocialChatType type, const Receipt& msg) {
  // A channel that ChannelOf does not know gets no line, but the callers still update the chat
  // message afterwards.
  if (const int channel = ChannelOf(msg.channel); channel >= 0)
    SocialChatSubSystem::SendCoustomMessage(channel, type, msg, {.isToSelf = true, .isSilent = true});
}
static void SayPhrase(const TSM_RESP_PACKAGE_GET& msg) {
  // Only packets of the password type have a phrase to say, and one with an unknown channel is
  // passed over.
  if (msg.type != EType_Password || ChannelOf(msg.channel) < 0) return;
  const bool isForFleet = msg.channel == EPacketType_Fleet;
  // Unlike the receipt, this goes out without isToSelf. A broadcast packet has its receipt in
  // SocialChatChannel_ALL, but its phrase goes to the server channel.
  SocialChatSubSystem::SendTextMessage(isForFleet ? SocialChatChannel_FLEET : SocialChatChannel_SERVER, msg.content,
                                       {.isSilent = true});
}

static void OnRecieveHandleRespPacketGet(const TSM_RESP_PACKAGE_GET& msg) {
  // The phrase is sent before the receipt is noted.
  SayPhrase(msg);
  Note(SocialChatType::REDPACKGET, msg);
  Datas<LobbyChat>().UpdateChatMessage(Ref<TSM_RESP_PACKAGE_GET>(msg));
}
static void OnRecieveHandleRespPacketSender(const TSM_RESP_PACKAGE_SENDER& msg) {
  Note(SocialChatType::REDPACKASKRE, msg);
  Datas<LobbyChat>().UpdateChatMessage(Ref<TSM_RESP_PACKAGE_SENDER>(msg));
}
static void OnReceiveHandlePacketStatus(const TSM_ROLE_PACKAGE_STATUS& msg) {
  // Stored first, since the notification carries no value and listeners have to read it from here.
  Datas<RedPackets>().RedPacketStatus = msg.bRedPackageStatus;
  OnReceivePacketStatus();
}
static void OnReceiveHandleLuckyPacket() {}   // shown nowhere
// Nothing is kept, so the notification is the one chance to take the details.
static void OnReceiveHandlePacketDetail(const TSM_RESP_PACKAGE_DETAIL& msg) { OnReceivePacketDetail(msg); }
static void OnReceiveHandleReceiveRedPacketError(const PROTO_RED_PACKET::TSM_ERROR& msg) {
  ShowErrorMsg(msg.errorCode);
}

void SendToServerSendRedPacket(const TCM_SEND_REDPACKAGE& packet) { Send(CM_SEND_PACKET, packet); }
void SendToServerOpenPacket(const TCM_OPEN_RED_PACKET& packet) { Send(CM_OPEN_PACKET, packet); }

// None of these hides a wait, because both requests above use plain Send.
const Handlers kRedPackets{{SM_SEND_PACKET, OnReceiveHandleRedPacketList},
                           {SM_RESP_PACKAGE_GET, OnRecieveHandleRespPacketGet},
                           {SM_RESP_PACKAGE_SENDER, OnRecieveHandleRespPacketSender},
                           {SM_ROLE_PACKAGE_STATUS, OnReceiveHandlePacketStatus},
                           {SM_LUCKY_LABA, OnReceiveHandleLuckyPacket},
                           {SM_RESP_PACKAGE_DETAIL, OnReceiveHandlePacketDetail},
                           {PROTO_RED_PACKET::SM_ERROR, OnReceiveHandleReceiveRedPacketError}};
}
