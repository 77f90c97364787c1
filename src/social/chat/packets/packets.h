// Red packets in the chat's lines.
#pragma once
#include "engine/lang.h"

namespace PROTO_RED_PACKET {
struct TREDPACKAGE_INFO;
}
inline namespace GlobalDatas {
struct MessageAdapter;
}
struct ChatRow;

Ref<PROTO_RED_PACKET::TREDPACKAGE_INFO> PacketIn(const MessageAdapter& message);   // none: the line carries no packet
void ShowPacket(ChatRow& row, const PROTO_RED_PACKET::TREDPACKAGE_INFO& packet);   // a touch opens it
void OpenPacket(const PROTO_RED_PACKET::TREDPACKAGE_INFO& packet);                 // without further questions
inline Notification<const PROTO_RED_PACKET::TREDPACKAGE_INFO&> OnAskForPhrase;     // it opens for its phrase only
