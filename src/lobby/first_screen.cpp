// Which screen the lobby opens first: what the battle that just ended leaves to be told, or the main screen.
#include "lobby/first_screen.h"

#include "core/doors/guild.h"
#include "core/doors/lobby.h"
#include "core/doors/match.h"
#include "core/doors/territorial_war.h"
#include "core/lookups/match_modes.h"
#include "data/global/career/career.h"
#include "data/global/guild/bosses.h"
#include "data/global/guild/guild.h"
#include "data/global/matches/arena.h"
#include "data/global/matches/battle_reports.h"
#include "data/global/matches/clan_war.h"
#include "data/global/matches/rooms.h"
#include "data/global/matches/team.h"
#include "data/global/minigames/small_games.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/player/lobby_state.h"
#include "data/global/player/player.h"
#include "data/global/social/social_team.h"
#include "data/tables/feature_ids.h"
#include "lobby/DepotMainUILogic.h"
#include "messages/PROTO_BATTLE_MANAGER.h"
#include "messages/PROTO_CLIENT_TEAM.h"
#include "messages/PROTO_LADDER.h"
#include "messages/PROTO_MATCH.h"
#include "messages/PROTO_ROOM_WATCH.h"
#include "messages/PROTO_SHOOTING.h"
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "messages/WARSHIP.h"

// Shots that the player has won in the battle.
static bool IsOilLotteryDue() {
  const auto shots = Datas<SmallGames>().StInfo;
  return shots && shots->DayShootingTimes_Total != shots->ShootingTimes_Total &&
         FunctionPreviewHelper::GetIsFunctionUnlock(FunctionPreviewHelper::XingYunDaBa) &&
         OpenByName("SmallGameOilLotteryUILogic", 1);
}

static std::string ReportScreen(const BattleReports::Report& report) {
  if (report.BattleType == WARSHIP::emBattleType_Zombie) return "BattleAthleticsReportUILogic";
  switch (report.BattleManagerBattleType) {
    case PROTO_BATTLE_MANAGER::EMatch_Type_Ladder_Match:
    case PROTO_BATTLE_MANAGER::EMatch_Type_FailedCamp_VS_AI_Ladder:
    case PROTO_BATTLE_MANAGER::EMatch_Type_Ladder_NewPlayerCamp:
    case PROTO_BATTLE_MANAGER::EMatch_Type_Ladder_Limit_ShipLevel: return "BattleAthleticsReportUILogic";
    case PROTO_BATTLE_MANAGER::EMatch_Type_Fleet_PVE: return "BattlePveRepotUILogic";
    case PROTO_BATTLE_MANAGER::EMatch_Type_Global_PVE:
    case PROTO_BATTLE_MANAGER::EMatch_Type_Festival_PVE:
    case PROTO_BATTLE_MANAGER::EMatch_Type_Week_PVE: return "BattleSocialPveRepotUILogic";
    case PROTO_BATTLE_MANAGER::EMatch_Type_FleetBoss: return "BattleBossPveReportUILogic";
    case PROTO_BATTLE_MANAGER::EMatch_Type_Custom_Room_Practice:
    case PROTO_BATTLE_MANAGER::EMatch_Type_Custom_Room_Defiance:
    case PROTO_BATTLE_MANAGER::EMatch_Type_IndividualRace: return "RoomBattleAthleticsReportUILogic";
    case PROTO_BATTLE_MANAGER::EMatch_Type_TestDrive: return "BattleTryDriveReportUILogic";
    case PROTO_BATTLE_MANAGER::EMatch_Type_DiamondBattle: return "DiamondBattleReportLogic";
    case PROTO_BATTLE_MANAGER::EMatch_Type_MyCareer: return "PveCarrerBattleReport";
    case PROTO_BATTLE_MANAGER::EMatch_Type_Cwcup: return "BattleTerritorialWar2ReportUILogic";
    case PROTO_BATTLE_MANAGER::EMatch_Type_WorldBoss: return "BattleWorldBossReportUILogic";
    default: return "BattleReportUILogic";
  }
}

// Each answers whether it had something to open.
static bool OpenWar() {
  if (!std::exchange(Datas<Arena>().IsReturnFromClanBattle, false)) return false;
  Open<DepotMainUILogic>();
  if (std::exchange(Datas<ClanWar>().ClanWarsFakeReturnBattle, false))   // it ended meanwhile
    OpenByName("TerritorialWarBattleUILogic");
  else
    OpenTerritorialWar();
  return true;
}
static bool OpenBattleReport() {
  Datas<BattleReports>().IsLate = false;
  const auto report = Datas<BattleReports>().MBattleReport;
  if (!report) return false;
  const std::string screen = ReportScreen(*report);
  const bool isOpen = (screen == "BattleReportUILogic" && IsOilLotteryDue()) || OpenByName(screen);
  if (const auto rise = std::exchange(Datas<LobbyState>().NewLadderRankUp, nullptr))
    OpenByName("LadderRankUpFrameUILogic", rise);
  return isOpen;
}
bool OpenLateReport() { return Datas<BattleReports>().IsLate && OpenBattleReport(); }
static bool OpenWatchReport() {
  const auto report = Datas<BattleReports>().WatchReport;
  return report && OpenByName("BattleWatchReportUILogic", report);
}

static std::string TeamScreen() {
  switch (Datas<SocialTeam>().GetSocialETeamType()) {
    case PROTO_SOCIAL_TEAM::ETeamType_PVP: return "SocialPVPTeamUILogic";
    case PROTO_SOCIAL_TEAM::ETeamType_PVE: return "SocialPveTeamUILogic";
    default:
      return Datas<GuildBoss>().BossTeamInfo              ? "GuildBossTeamUILogic"
             : Datas<Team>().TeamInfo->MemberInfo.empty() ? ""
                                                          : "TeamMainUILogic";
  }
}
static bool OpenTeam() {
  auto& team = Datas<Team>();
  if (!team.IsTheTeam() || !std::exchange(team.MInitTeam, false)) return false;
  const std::string screen = TeamScreen();
  return !screen.empty() && OpenByName(screen);
}

void ReturnFromBattle() {
  const bool isInTeam = Datas<Team>().IsTheTeam(), isInRoom = !isInTeam && Datas<BattleRoom>().RoomData;
  const std::string screen = isInTeam ? TeamScreen() : isInRoom ? "BattleRoomMainUILogic" : "";
  const auto report = Datas<BattleReports>().MBattleReport;
  const bool wasRaid = report && report->BattleManagerBattleType == PROTO_BATTLE_MANAGER::EMatch_Type_Fleet_PVE;
  if (screen.empty() || !OpenByName(screen)) Open<DepotMainUILogic>();
  if (wasRaid && Datas<Guild>().GuildInfo) OpenGuild(T_Duplicate_Id);   // the others are there
}

void ShowMatchUILogic() {
  using namespace PROTO_MATCH;
  auto& search = Datas<MatchSearch>();
  const auto match = search.MatchEnterData;
  if (!match) return;
  search.MMatchEnter = true;
  const char* screen = match->Mode == emMatchMode_DiamondBattle  ? "GameEasyMatchUILogic"
                       : match->Recomm_Type > ERecommendType_Not ? "GamePushMatchUILogic"
                                                                 : "GameMatchUILogic";
  if (!OpenByName(screen)) OpenByName("GameMatchUILogic");   // at least a way out of the queue
}

void OpenLobbyScreens() {
  if (!OpenWar() && !OpenBattleReport() && !OpenWatchReport() && !OpenTeam()) Open<DepotMainUILogic>();
  ShowMatchUILogic();
  Datas<Career>().PopAllPveCarrerAction();
}
