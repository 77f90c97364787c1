// Reads the player's rank off the role.
#include "data/global/player/player.h"

#include "data/tables/meta_data.h"
#include "messages/PROTO_ROLE.h"
#include "tables/StdRoleInfo.h"
#include "tables/StdRoleRank.h"

int Player::MilitaryRank() const { return PlayerInfo ? int(PlayerInfo->MilitaryRank) : 0; }

// The role counts experience from its level on, the rules count each rank's from the very start.
RankProgress GlobalDatas::GetRankProgress() {
  const auto role = Datas<Player>().PlayerInfo;
  if (!role) return {};
  const auto level = GetMetaData<StdRoleInfo>(role->Level);
  const auto rank = GetMetaData<StdRoleRank>(role->MilitaryRank);
  if (!level || !rank) return {};
  return {std::max(0, int(role->Exp) + level->lvexp - rank->lvexp), rank->exp};
}
