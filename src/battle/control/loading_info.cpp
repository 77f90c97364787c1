// Reads the loading message.
#include "battle/control/loading_info.h"

#include "data/global/arena.h"
#include "data/global/player.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_ROLE.h"

int BattleMode() {
  const auto info = Datas<Arena>().ArenaLoadingInfo;
  return info ? int(info->map_type) : 0;
}
// Finds the local player's entry by role id. 0 also comes back when the loading info, the player's
// data or a matching entry is absent.
std::uint32_t MyCamp() {
  const auto info = Datas<Arena>().ArenaLoadingInfo;
  const auto me = Datas<Player>().PlayerInfo;
  if (info && me)
    for (auto& player : info->players)
      if (player->roleid == me->Id) return player->rolecamp;
  return 0;
}
