// Records that start with empty messages.
#include "data/global/matches/match_records.h"

#include "messages/PROTO_CLIENT_ARENA_RANDOM_TASK.h"
#include "messages/PROTO_PVE_ROOM.h"

// Fills the Refs on construction, so a new record can be read through them without a null test.
PveInfo::PveInfo() : pve(PROTO_PVE_ROOM::TPVE{}), Cd(PROTO_PVE_ROOM::TPlayerCD{}) {}
RandomTaskConditionData::RandomTaskConditionData() : TaskInfo(PROTO_CLIENT_ARENA_RANDOM_TASK::RANDOM_TASK_INFO{}) {}
