/*
 * Splits a battle's players into the viewer's side and the others. ViewersName gives the name that
 * ViewersCamp looks for among the players, and SidesOf divides them by the camp it finds. It then
 * renames some computer players and sorts both lists by type of ship.
 */
#include "battle/hud/loading_sides.h"

#include "battle/hud/modes.h"
#include "data/global/player/player.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_BATTLE_MANAGER.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_ROOM_WATCH.h"
#include "messages/WARSHIP.h"
#include "tables/StdWarship.h"
using namespace PROTO_ARENA_LOADING;

std::string ViewersName() {
  const auto watched = Datas<Arena>().GameWatch;
  if (watched && watched->battle_info) return watched->battle_info->role_name.Get();
  const auto me = Datas<Player>().PlayerInfo;
  return me ? me->Name.Get() : "";
}

static int PlaceOf(const Ref<ArenaPlayer>& player) {   // carriers come first, destroyers and special ships last
  const auto ship = FindMetaData<StdWarship>(int(player->StdWarShipID));
  // A lower number stands further up: type 4 has 1 and leads, type 5 has 2 and follows. Unknown
  // ships and types get 5, at the end.
  static constexpr int places[] = {5, 4, 5, 3, 1, 2};   // by EWarShipType
  return ship && ship->type >= 0 && ship->type < 6 ? places[ship->type] : 5;
}

// An entry with camp 999 doesn't settle the side. If no other bears the viewer's name, the first
// player's camp counts as his.
static std::uint32_t ViewersCamp(const TSM_LOADING_INFO& battle) {
  constexpr std::uint32_t kOnlooker = 999;
  const std::string name = ViewersName();
  for (auto& player : battle.players)
    if (player->rolename.Get() == name && player->rolecamp != kOnlooker) return player->rolecamp;
  return battle.players.empty() ? 0 : std::uint32_t(battle.players[0]->rolecamp);
}

// Summed in 64 bits, so that large scores don't overflow. The fraction is dropped: 1500 and 1501
// give 1500.
int AverageScore(const LoadingSides::Players& players) {
  std::int64_t sum = 0;
  for (auto& player : players) sum += player->LadderScore;
  return players.empty() ? 0 : int(sum / std::int64_t(players.size()));
}

LoadingSides SidesOf(const TSM_LOADING_INFO& battle) {
  LoadingSides sides{.camp = ViewersCamp(battle)};
  // Computer players whose AISource is 1 appear on neither side.
  for (auto& player : battle.players)
    if (!(player->is_ai == 1 && player->AISource == 1))
      (player->rolecamp == sides.camp ? sides.team : sides.others).push_back(player);
  // Comes after ViewersCamp, which needs the names as they were sent.
  if (battle.BattleManagerBattleType == PROTO_BATTLE_MANAGER::EMatch_Type_Festival_PVE ||
      IsOneOf(int(battle.map_type), {WARSHIP::emBattleType_FleetBoss, WARSHIP::emBattleType_WorldBoss}))
    for (auto& player : sides.team)   // ships of his own that the computer sails
      if (player->is_ai == 1 && player->rolename.Get() != ViewersName())
        player->rolename = Localise("ID_GuildBossMyAiName");
  for (LoadingSides::Players* side : {&sides.team, &sides.others})
    Sort(*side, [](auto& a, auto& b) { return PlaceOf(a) < PlaceOf(b); });
  return sides;
}
