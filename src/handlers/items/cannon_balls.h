// What the lobby server says about special ammunition, and what the client asks of it.
#pragma once
#include "engine/lang.h"

namespace PROTO_CANNONBALL {
struct TSM_CANNONBALL_APPEND;
struct TSM_CANNONBALL_CHANGENUM;
struct TSM_CANNONBALL_DELETE;
}

inline namespace NetDataReceiver_Depot {
inline Notification<const PROTO_CANNONBALL::TSM_CANNONBALL_CHANGENUM&> OnDelegateOnReceiveCannonBallUpdate;
inline Notification<const PROTO_CANNONBALL::TSM_CANNONBALL_APPEND&> OnDelegateOnReceiveCannonBallAppend;
inline Notification<const PROTO_CANNONBALL::TSM_CANNONBALL_DELETE&> OnDelegateOnReceiveCannonBallDelete;

void SendToServerCannonBallRankUp(std::uint32_t ballId, std::uint32_t num);
void SendToServerCannonBallExchange(std::uint32_t source, std::uint32_t target, std::uint32_t count);
}
