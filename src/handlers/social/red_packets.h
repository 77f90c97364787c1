// Red packets, gifts of money in the chat: who gives one, and who gets a share.
#pragma once
#include "engine/lang.h"

namespace PROTO_RED_PACKET {
struct TCM_OPEN_RED_PACKET;
struct TCM_SEND_REDPACKAGE;
struct TSM_RESP_PACKAGE_DETAIL;
}

inline namespace NetDataReceiver_Depot {
inline Notification<> OnReceivePacketStatus;   // Datas<RedPackets>().RedPacketStatus
inline Notification<const PROTO_RED_PACKET::TSM_RESP_PACKAGE_DETAIL&> OnReceivePacketDetail;

void SendToServerSendRedPacket(const PROTO_RED_PACKET::TCM_SEND_REDPACKAGE& packet);
void SendToServerOpenPacket(const PROTO_RED_PACKET::TCM_OPEN_RED_PACKET& packet);
}
