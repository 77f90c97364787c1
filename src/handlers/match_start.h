// A match has been found: its battle waits.
#pragma once
#include "engine/lang.h"

namespace PROTO_MATCH {
struct TSM_ROOM_MATCH_START;
}

inline namespace NetDataReceiver_Depot {
inline Notification<const PROTO_MATCH::TSM_ROOM_MATCH_START&> OnGameMatchStart;
}
