// The lobby's buttons, by place.
#include "lobby/entries.h"

#include "core/lookups/feature_switches.h"
#include "data/global/player/player.h"
#include "data/tables/meta_data.h"
#include "lobby/feature_unlocks.h"
#include "tables/StdRoleRank.h"

static constexpr LobbyEntry kEntries[] = {
    // The bar at the bottom
    {"ResearchButton", "ID_Research1", "ResearchTreeUILogic", 1000},
    {"WeaponButton", "ID_Qianghua", "ShipResearchBaseUILogic", 1100},
    {"MemberButton", "ID_Member", "NewMemberMainUILogic", 1200, 8},
    {"SkillButton", "ID_Skill", "SkillUILogic", 1300, 7},
    {"PaintingButton", "ID_Paint", "ShipPaintingUILogic", 1400, 9},
    {"StorageButton", "ID_Storage", "StorageUILogic", 1500},
    {"GuildButton", "ID_Guild_Title", "GuildMainUILogic", 1600},
    {"ShopButton", "ID_Shop", "ShopUILogic", 7001},

    // The left side
    {"ActivityButton", "ID_Activity", "ActivityMainLogic", 2100},
    {"DayTaskButton", "ID_DayTask", "DayTaskUILogic", 2000, 10},
    {"ShowTaskButton", "ID_Task", "TaskUILogic", 3000},
    {"RankButton", "ID_Rank_Rank", "RankMainUILogic", 3200},
    {"FriendsButton", "ID_Friends_Friend", "NewFriendUILogic", 3300},

    // The right side
    {"NavalButton", "ID_NavalPort_Entrance", "the way to the home port", 6001},
    {"SLGButton", "ID_MainUI_WorldMap", "DazuZaVareMainUILogic", 22002},
    {"LotteryButton", "ID_Main_MinLottery", "DepotLotteryUILogic", 2200},
    {"PetButton", "ID_Pet", "PetUILogic", 21000},
    {"StarMapButton", "ID_Pet_StarAtlasName", "StarMapUILogic", 22000},

    // The corner
    {"ShowChatButton", nullptr, "ChatMainUILogic", 8001},
    {"ShowEmailButton", nullptr, "EmailUILogic", 3100},
    {"SettingButton", nullptr, "SettingLogic", 3500},
    {"UserInfo", nullptr, "UserInfoUILogic"},
    {"VIPButton", nullptr, "VIPUILogic"},

    // Into battle
    {"PlayButton", "ID_Main_StartBattle", "MatchModeUILogic"},
    {"TeamPlayButton", "ID_Team_InviteTitle", "TeamModeUILogic", 4000},
};
std::span<const LobbyEntry> LobbyEntries() { return kEntries; }

std::string LobbyEntryLock(const LobbyEntry& entry) {
  if (entry.published && !GameUtil::IsDomesticArea() && !GameUtil::IsFunctionFinished(entry.published))
    return Localise("ID_WorkNotPublic");
  const int needed = FunctionPreviewHelper::GetFunctionUnlockLevel(entry.feature);
  if (Datas<Player>().MilitaryRank() >= needed) return "";
  const auto rank = GetMetaData<StdRoleRank>(needed);
  return Format(Localise("ID_LockFunc_Level_Militray"), rank ? ToText(rank->rankname) : "");
}
