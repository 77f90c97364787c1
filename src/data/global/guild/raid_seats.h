// Who sits where in a raid's team.
#pragma once
#include "engine/lang.h"

namespace PROTO_PVE_ROOM {
struct TMemberInfo;
struct TTeamInfo;
}

// A seat for each who may come; none: it is free. The captain is first, the player second.
List<Ref<PROTO_PVE_ROOM::TMemberInfo>> SeatsOf(const PROTO_PVE_ROOM::TTeamInfo& team);
