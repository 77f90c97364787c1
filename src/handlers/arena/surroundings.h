// Changes of BattleRounds, for the screens that show them.
#pragma once
#include "engine/lang.h"

namespace PROTO_ARENA_LOGIC {
struct TSM_ADJUST_ENV_VALUE;
}

inline namespace NetDataReceiver_Arena {
inline Notification<const PROTO_ARENA_LOGIC::TSM_ADJUST_ENV_VALUE&> OnReceiveHandleAdjustEnvValueWaves,
    OnReceiveHandleAdjustEnvValueChange, OnReceiveHandleAdjustEnvValueTimeTips, OnReceiveHandleAdjustEnvValueZombieTime;
}
