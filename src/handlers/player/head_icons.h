// The player's portrait, and the head skin around it.
#pragma once
#include "engine/lang.h"

namespace PROTO_HEAD_ICON {
struct THeadIconData;
}

inline namespace NetDataReceiver_Depot {
inline Notification<> OnReceiveUpdateHeadIcon;   // another one is worn
inline Notification<const Ref<PROTO_HEAD_ICON::THeadIconData>&> OnReceiveAppendHeadIcon, OnReceiveFreshHeadIcon;
inline Notification<std::uint32_t> OnReceiveDeleteHeadIcon;
inline Notification<> OnReceiveUpdateObtainSkin;

void SendToServerHeadIconChange(int headIcon);
void SendToServerSKIN_CHANGE(int headSkin);
void SendToServerSKIN_BUY(int headSkin);
void SendToServerSKIN_CHANGE_SHOW(int headSkin);
}
