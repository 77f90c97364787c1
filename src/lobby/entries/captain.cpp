// The captain himself.
#include "core/switches.h"
#include "data/global/player/feature_ids.h"
#include "data/global/player/role_titles.h"
#include "handlers/player/battle_totals.h"
#include "handlers/player/role.h"
#include "handlers/player/role_titles.h"
#include "ui/common/lobby_entries.h"
#include "ui/framework/screen.h"
using namespace FunctionPreviewHelper;

static void OnClickShowUserInfo() {
  SendToServerGET_CURRENCY();
  OnSendToServerQueryAdept();
  SendToServerRoleTitleList();
  SendToServerRoleTitleConditionList();
  OpenByName("UserInfoUILogic");
}

const LobbyEntry kEntries[]{
    {"RankButton", "ID_Rank_Rank", "RankMainUILogic", PaiHangBang, {.isDue = [] { return !gSwitches.IsReView; }}},
    {"UserInfo", nullptr, OnClickShowUserInfo, 0, {.hasNews = HasRoleTitleNews}},
    {"MedalWallButton", "ID_MedalHonorWallStart", "MedalWallUILogic", MedalWall},
};
