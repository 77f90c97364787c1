// Reads what the loading message told of the battle.
#include "data/global/matches/arena.h"

#include "data/global/player/player.h"
#include "data/global/records.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_ROOM_WATCH.h"
using PROTO_ARENA_LOADING::ArenaPlayer;

std::uint32_t Arena::GetMyLoadingCamp() const {
  if (!ArenaLoadingInfo) return 0;
  const std::string role =
      GameWatch && GameWatch->battle_info ? ToText(GameWatch->battle_info->role_id) : Datas<Player>().RoleId();
  const Ref<ArenaPlayer> player = FindBy(ArenaLoadingInfo->players, &ArenaPlayer::roleid, role);
  const std::uint32_t camp = player ? player->rolecamp : 0;
  return GameWatch && camp == 0 ? 1 : camp;   // who looks on is always on some side
}

int Arena::ArenaBattleMode() const { return ArenaLoadingInfo ? int(ArenaLoadingInfo->map_type) : 0; }
void Arena::SetArenaBattleMode(int mode) {
  if (ArenaLoadingInfo) ArenaLoadingInfo->map_type = mode;
}
// Handed to the text that says how a flagship battle is won; that text shows no number.
int Arena::ArenaBattleKillCounter() const { return ArenaLoadingInfo ? int(ArenaLoadingInfo->dead_count) : 0; }
int Arena::ArenaBattlebountyCount() const { return ArenaLoadingInfo ? int(ArenaLoadingInfo->bounty_value) : 0; }
