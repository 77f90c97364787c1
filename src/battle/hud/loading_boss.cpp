// Each kind of battle has its own table.
#include "battle/hud/loading_boss.h"

#include "art/posters.h"
#include "core/device/path_manager.h"
#include "core/lookups/match_modes.h"
#include "data/tables/meta_data.h"
#include "data/tables/queries.h"
#include "engine/lang.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_BATTLE_MANAGER.h"
#include "tables/StdCampaignCheckPoint.h"
#include "tables/StdFestivalPVE.h"
#include "tables/StdFestivalPVEDetail.h"
#include "tables/StdFleetBossRandom.h"
#include "tables/StdGlobalPVE.h"
#include "tables/StdPVE.h"
#include "tables/StdWarship.h"
#include "tables/StdWorldBossType.h"

// The picture always comes from the ship, the name only where the caller gave none. An unknown
// ship leaves the rest as it was, so title and text can still be shown.
static LoadingBoss WithShip(int ship, LoadingBoss boss) {
  const auto row = FindMetaData<StdWarship>(ship);
  if (!row) return boss;
  boss.picture = PathManager::GetShipIconPath(row->icon_id);
  if (boss.name.empty()) boss.name = row->name;
  return boss;
}

// Row needs LoadingBossId, LoadingTitle and LoadingInfo, and its table must be keyed by the map's
// id. No name is passed on, so WithShip supplies the ship's.
template <class Row>
static std::optional<LoadingBoss> Mission(int map) {
  const auto row = FindMetaData<Row>(map);
  if (!row) return std::nullopt;
  return WithShip(row->LoadingBossId, {.title = row->LoadingTitle, .info = row->LoadingInfo});
}

// The map is no key of this table, so the first row with that InstanceId counts.
static std::optional<LoadingBoss> FleetBoss(int map) {
  const auto row = FirstRow(&StdFleetBossRandom::InstanceId, map);
  if (!row) return std::nullopt;
  return WithShip(
      row->WarShipID,
      {.name = Localise(row->Name), .title = Localise(row->LoadingTitle), .info = Localise(row->LoadingInfo)});
}
// A poster made for the boss goes before the ship's icon: row 7 looks for "boss_7", and only
// without it does WithShip choose the picture.
static std::optional<LoadingBoss> WorldBoss(int map) {
  const auto row = FirstRow(&StdWorldBossType::mapId, map);
  if (!row) return std::nullopt;
  LoadingBoss boss{.name = row->bossName, .title = row->LoadingTitle, .info = row->LoadingInfo};
  const std::string portrait = Format("boss_{0}", row->id);
  if (!view::HasPoster(portrait)) return WithShip(row->shipId, boss);
  boss.picture = "Gui/Textures/" + portrait;
  return boss;
}
// Goes from the map to its detail row, and by that row's PVEType to the festival. If either is
// missing, the one check of mode catches it.
static std::optional<LoadingBoss> Festival(int map) {
  const auto battle = FirstRow<StdFestivalPVEDetail>([=](auto& row) { return row.LogicMapID == map; });
  const auto mode = battle ? FindMetaData<StdFestivalPVE>(battle->PVEType) : Row<StdFestivalPVE>();
  if (!mode) return std::nullopt;
  return LoadingBoss{.name = mode->Name,
                     .info = mode->Describe,
                     .picture = Format("Gui/Textures/FestivalMain/{0}", mode->LoadingResource)};
}
// The only kind that fills goal; name and title stay empty.
static std::optional<LoadingBoss> Career(int map) {
  const auto row = FindMetaData<StdCampaignCheckPoint>(map);
  if (!row) return std::nullopt;
  return LoadingBoss{.info = row->des, .goal = row->text, .picture = Format("Gui/Icons/Ship/{0}", row->pic)};
}

// Lists the same modes as BossOf, so a mode added to one belongs in the other as well.
bool IsAgainstComputer(const PROTO_ARENA_LOADING::TSM_LOADING_INFO& battle) {
  if (battle.BattleManagerBattleType == PROTO_BATTLE_MANAGER::EMatch_Type_Festival_PVE) return true;
  switch (battle.map_mode) {
    case emMatchMode_FleetPVE:
    case emMatchMode_GlobalPVE:
    case emMatchMode_FleetBoss:
    case emMatchMode_MyCareer:
    case emMatchMode_WorldBoss:
    case emMatchMode_FestivalWeekPVE: return true;
    default: return false;
  }
}

// The festival's type goes before map_mode, whatever that says. An empty result can also mean that
// the table has no row for the map, so IsAgainstComputer is the one to ask about the kind of
// battle.
std::optional<LoadingBoss> BossOf(const PROTO_ARENA_LOADING::TSM_LOADING_INFO& battle) {
  const int map = int(battle.map_id);
  if (battle.BattleManagerBattleType == PROTO_BATTLE_MANAGER::EMatch_Type_Festival_PVE) return Festival(map);
  switch (battle.map_mode) {
    case emMatchMode_FleetPVE: return Mission<StdPVE>(map);
    case emMatchMode_GlobalPVE:
    case emMatchMode_FestivalWeekPVE: return Mission<StdGlobalPVE>(map);
    case emMatchMode_FleetBoss: return FleetBoss(map);
    case emMatchMode_MyCareer: return Career(map);
    case emMatchMode_WorldBoss: return WorldBoss(map);
    default: return std::nullopt;
  }
}
