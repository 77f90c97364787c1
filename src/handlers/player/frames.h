// Frames around the player's portrait. Those that are owned stand in Datas<HeadIcons>().
#pragma once
#include "engine/lang.h"

namespace PROTO_FRAME {
struct TSM_FRAME_DEL;
}

inline namespace NetDataReceiver_Depot {
inline Notification<> OnDelegateOnReceiveFrameList, OnDelegateOnReceiveFrameUpdate;
inline Notification<const PROTO_FRAME::TSM_FRAME_DEL&> OnDelegateOnReceiveFrameDel;

enum FrameState { Frame_Wear = 0, Frame_TakeOff = 1 };
void SendToServerFrameList();
void SendToServerFrameGet(std::uint32_t stdId);                                 // buys it
void SendToServerFrameAdorn(const std::string& frameid, std::uint32_t state);   // FrameState
}
