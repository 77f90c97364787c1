// The server counts the layers that have fallen.
#include "data/global/guild/hunted_boss.h"

#include <algorithm>

#include "data/global/guild/bosses.h"
#include "messages/PROTO_FLEET_BOSS.h"
#include "tables/StdFleetBossRandom.h"
#include "tables/StdTeamMode.h"

// Follows the boss's life message to its row in the rules, and from there to the ships allowed and
// the layer being fought. A missing message, or an id of 0, ends the chain with no row and layer
// 0.
Row<StdFleetBossRandom> HuntedBoss() {
  const auto life = Datas<GuildBoss>().FleetBOSSHP;
  return life && life->randst_id ? GetMetaData<StdFleetBossRandom>(int(life->randst_id)) : Row<StdFleetBossRandom>();
}
Row<StdTeamMode> HuntersShips() {
  const auto boss = HuntedBoss();
  return boss ? FindMetaData<StdTeamMode>(boss->ShipLimitId) : Row<StdTeamMode>();
}
int HuntedLayer() {
  const auto boss = HuntedBoss();
  // The layer after the fallen ones, up to the last: with a HighestLevel of 5, 2 fallen give 3,
  // and 5 fallen still give 5. A boss was found, so FleetBOSSHP is set here.
  return boss ? std::clamp(int(Datas<GuildBoss>().FleetBOSSHP->layer) + 1, 0, boss->HighestLevel) : 0;
}
