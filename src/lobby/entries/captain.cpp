// The captain himself.
#include "core/switches.h"
#include "data/tables/feature_ids.h"
#include "ui/common/lobby_entries.h"
using namespace FunctionPreviewHelper;

// Lists the ranking, which is hidden while gSwitches.IsReView is set, and the medal wall, which
// has no rule of its own.
const LobbyEntry kEntries[]{
    {"RankButton", "ID_Rank_Rank", "RankMainUILogic", PaiHangBang, {.isDue = [] { return !gSwitches.IsReView; }}},
    {"MedalWallButton", "ID_MedalHonorWallStart", "MedalWallUILogic", MedalWall},
};
