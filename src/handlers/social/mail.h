// The player's mail.
#pragma once
#include "engine/lang.h"

namespace PROTO_EMAIL {
// Lets other code send mail requests and hear of changes without the message definitions, since
// declared structs are enough for references.
struct TCM_SEND;
struct TSM_ONEKEYGETREWARD;
struct TSM_REMOVEITEM;
}

inline namespace NetDataReceiver_Depot {
// OnReceiveRemoveEmail is also raised for a new list and a cleared box, so a listener should read
// the whole box again.
inline Notification<> OnReceiveRemoveEmail, OnReceiveTotalCount;
inline Notification<const PROTO_EMAIL::TSM_REMOVEITEM&> OnReceiveRemoveItem;   // attachments were taken
inline Notification<const PROTO_EMAIL::TSM_ONEKEYGETREWARD&> OnReceiveEmailOnekeyGetReward;

void SendToServerEmailGetList();
void SendToServerMarkRead(std::uint32_t mailId);
void SendToServerGetItem_1(std::uint32_t mailId);   // all that is attached
void SendToServerEmailRemove(std::uint32_t mailId);
void SendToServerEmailOneKeyDel();
void SendToServerEmailOneKeyGetReward();
void SendToServerSendGuildEmail(const PROTO_EMAIL::TCM_SEND& mail);
}
