// What happens on the world map.
#pragma once
#include "engine/lang.h"

namespace PROTO_SOCIAL_SLG_WAR {
struct TSCM_SLGWAR_MOVE_ALL;
}

inline namespace NetDataReceiver_SLG {
inline Notification<const PROTO_SOCIAL_SLG_WAR::TSCM_SLGWAR_MOVE_ALL&>
    OnReceiveSLGMoveInfoAll;   // the last of its first data
}
