// Reads the rules' switches.
#include "core/lookups/feature_switches.h"

#include "core/lookups/global_variables.h"
#include "core/lookups/match_modes.h"
#include "data/global/matches/arena.h"
#include "data/global/player/player.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_ROLE.h"
#include "tables/StdFunctionSwitch.h"
#include "tables/StdGlobalPVE.h"

constexpr int kAreaSwitch = 1, kCannonBalls = 68, kCupSeason = 83;
constexpr int kHonourVariable = 98, kTipsVariable = 161, kAuditVariable = 158;

bool GlobalDatas::AuditIsOpen() { return GameUtil::GetStdGlobalVariablesInt(kAuditVariable) == 1; }

bool GameUtil::IsFunctionActive(int id) {
  if ((id == kCannonBalls || id == kCupSeason) && AuditIsOpen()) return false;
  const auto feature = GetMetaData<StdFunctionSwitch>(id, false);
  return !feature || feature->active == 1;
}
bool GameUtil::IsFunctionFinished(int id) {
  const auto feature = GetMetaData<StdFunctionSwitch>(id, false);
  return !feature || feature->status == 1;
}
bool GameUtil::IsDomesticArea() {
  const auto area = GetMetaData<StdFunctionSwitch>(kAreaSwitch, false);
  return area && area->AreaMark == 0;
}

bool GameUtil::IsUseNewTips() { return GetStdGlobalVariablesInt(kTipsVariable) == 2; }

static bool IsHonourShown(std::size_t place) {
  const List<std::string> switches = Split(GameUtil::GetStdGlobalVariablesString(kHonourVariable), "|");
  return place < switches.size() && ParseOrZero(switches[place]) == 1;
}
bool GameUtil::IsShowHonorInMatchMode(int mode) {
  switch (mode) {
    case emMatchMode_Normal: return IsHonourShown(1);
    case emMatchMode_Athletics: return IsHonourShown(0);
    case emMatchMode_GlobalPVE: return IsHonourShown(4);
    case emMatchMode_DiamondBattle: return IsHonourShown(3);
    default: return false;
  }
}
bool GameUtil::IsShowHonorInRoomMode() { return IsHonourShown(2); }
bool GameUtil::IsShowHonorInBattleMode() { return true; }

bool GameUtil::SetLoadingTextrue(const std::string& condition) {
  const List<std::string> fields = Split(condition, "&");
  if (fields.size() < 2) return true;
  const auto field = [&](std::size_t i) { return i < fields.size() ? ParseOrZero(fields[i]) : -1; };
  const auto& player = Datas<Player>();
  const int level = player.PlayerInfo ? int(player.PlayerInfo->Level) : 0;
  const bool hasVip = player.PlayerVIPLevel >= field(1), hasLevel = level >= field(2),
             hasRank = player.MilitaryRank() >= field(3);
  switch (field(0)) {
    case 1: return !(hasVip && hasLevel && hasRank);
    case 2: return !(hasVip || hasLevel || hasRank);
    default: return true;
  }
}

// Everywhere, or only on some maps against the computer.
bool GameUtil::IsAntiAircraftGunOpen(bool hasGuns) {
  constexpr int kEverywhere = 171;          // of StdGlobalVariables
  constexpr std::uint32_t kGlobalPve = 4;   // of map_mode
  const auto battle = Datas<Arena>().ArenaLoadingInfo;
  if (!battle || !hasGuns) return false;
  if (GetStdGlobalVariablesInt(kEverywhere, 1) >= 1) return true;
  const auto map = battle->map_mode == kGlobalPve ? GetMetaData<StdGlobalPVE>(battle->map_id) : Row<StdGlobalPVE>();
  return map && map->Air_Defense == 1;
}

int GameUtil::GetVersion(const std::string& version) { return ParseOrZero(Replace(version, ".", "")); }
