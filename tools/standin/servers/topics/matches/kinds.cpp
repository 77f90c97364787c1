/*
 * Settles the mode, kind and map of a battle from what was chosen in the lobby. The usual kind,
 * the kinds that come by turns and those of global rooms pass through one helper, where a mode in
 * gWishes replaces the chosen one; a row of StdGlobalPVE is taken as it stands. The turns are
 * counted in a number kept with the captain, so asking for his next kind also moves him on by one.
 */
#include "tools/standin/servers/topics/matches/kinds.h"

#include "core/lookups/match_modes.h"
#include "data/tables/queries.h"
#include "messages/PROTO_BATTLE_MANAGER.h"
#include "messages/WARSHIP.h"
#include "tables/StdGhostMatchRules.h"
#include "tables/StdGlobalPVE.h"
#include "tables/StdGlobalRoom.h"
#include "tools/standin/servers/topics/matches/ladder.h"
#include "tools/standin/servers/world/wishes.h"
using namespace WARSHIP;

namespace standin {
// A mode of 0 means that no mode is wished for. Only the mode is replaced here; kind and map stay
// as the caller set them.
static BattleKind Wished(BattleKind chosen) {
  if (gWishes.mode) chosen.mode = gWishes.mode;
  return chosen;
}

BattleKind UsualKind() { return Wished({.kind = gWishes.kind}); }

bool IsInWaves(std::uint32_t mode) {
  return mode == emBattleType_PVE || mode == emBattleType_MobaPVE || mode == emBattleType_ClimbingTower ||
         mode == emBattleType_ClimbingTowerSingle;
}

const NumberName kTurns{"battles of match mode {0}"};
BattleKind NextKind(Room& captain, std::uint32_t match) {
  static constexpr std::uint32_t kLadder[] = {emBattleType_Die, emBattleType_Die, emBattleType_Moba,
                                              emBattleType_Zombie},
                                 kUsual[] = {emBattleType_Die, emBattleType_Die, emBattleType_Die,
                                             emBattleType_Crystal};
  const bool isLadder = match == emMatchMode_Athletics;
  // A wished mode leaves the count alone, so his turns go on later where they stopped. On the
  // ladder turn 6 gives 6 % 4 = 2, which is Moba.
  const std::int64_t turn = gWishes.mode ? 0 : captain.Number(kTurns, match)++;
  BattleKind next =
      Wished({.mode = (isLadder ? kLadder : kUsual)[turn % 4], .kind = isLadder ? kLadderMatch : gWishes.kind});
  // Checked after the wish, so a wished Zombie battle gets this map too. The table must have at
  // least one row.
  if (next.mode == emBattleType_Zombie) next.map = std::uint32_t(EveryRow<StdGhostMatchRules>()[0]->GhostMap);
  return next;
}

BattleKind KindOf(const StdGlobalRoom& room) {
  constexpr int kSparring = 1, kBounties = 9;             // PlayMode; PlayType, where all others are battle types
  constexpr std::uint32_t kFriendly = 6, kForStake = 7;   // EMATCH_TYPE
  return Wished({.mode = room.PlayType == kBounties ? std::uint32_t(emBattleType_Bounty) : std::uint32_t(room.PlayType),
                 .kind = room.PlayMode == kSparring ? kFriendly : kForStake,
                 .map = std::uint32_t(room.MapId)});
}

BattleKind KindOf(const StdGlobalPVE& battle) {
  using namespace PROTO_BATTLE_MANAGER;
  // Only the cases that name a match type of their own depart from the global one.
  const auto kind = [&](std::uint32_t mode, std::uint32_t match = EMatch_Type_Global_PVE) {
    return BattleKind{.mode = mode, .kind = match, .map = std::uint32_t(battle.Mapid)};
  };
  switch (battle.PVEType) {
    case 3: return kind(emBattleType_MobaPVE);
    case 5: return kind(emBattleType_ClimbingTower);
    case 6: return kind(emBattleType_MonsterNian, EMatch_Type_Festival_PVE);
    case 7: return kind(emBattleType_WeekPve, EMatch_Type_Week_PVE);
    case 9: return kind(emBattleType_TeamSurvival);
    // Any type not listed above is fought as an ordinary battle against waves.
    default: return kind(emBattleType_PVE);
  }
}
}
