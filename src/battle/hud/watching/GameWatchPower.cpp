// The rules have a line for each kind of battle and each way into it (StdPower).
#include "battle/hud/watching/GameWatchPower.h"

#include "battle/control/controller_manager.h"
#include "battle/hud/modes.h"
#include "battle/ships/PlayerShipController.h"
#include "core/lookups/match_modes.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_BATTLE_MANAGER.h"
#include "messages/PROTO_ROOM_WATCH.h"
#include "tables/StdPower.h"
using namespace PROTO_BATTLE_MANAGER;
using namespace WARSHIP;

namespace {
// These values are the keys with which StdPower is searched, so the order must not change. The
// number at the end of each name repeats its value. None is 0.
enum WatchID {
  None,
  HaoYouChanggui1,
  HaoYouJingJi2,
  HaoYouFangJian3,
  HaoYouGeRenSai4,
  JingJiSiWangJingJi5,
  JingJiSiWangFangJian6,
  FangJianChangGui7,
  FangJianJingJi8,
  HaoYouPve9,
  PveSiWangPve10,
  HaoYouHaiXiaZhan11,
  JingJiHaiXiaZhan12,
  FangJianHaiXiaZhan13,
  HaoYouShiJia14
};
enum WatchTeamType { MyTeam = 1, EnemyTeam = 2 };
}   // namespace

// Without loading info the kind is 0.
static int MatchKind() {
  const auto battle = Datas<Arena>().ArenaLoadingInfo;
  return battle ? int(battle->BattleManagerBattleType) : 0;
}
static bool IsPve() { return IsOneOf(BattleMode(), {emBattleType_PVE, emBattleType_MyCareer}); }
static bool IsMoba() { return IsOneOf(BattleMode(), {emBattleType_Moba, emBattleType_MobaPVE}); }

// Also while he waits for his return
static bool WatchesFleetsWhileSunk() {
  const auto ship = PlayerShipController::GetMainPlayerController();
  // A player who is still afloat, or has no ship of his own, isn't counted as an onlooker here.
  if (!ship || !ship->IsDie()) return false;
  const auto battle = Datas<Arena>().ArenaLoadingInfo;
  // A crystal battle needs the athletics map mode as well; the others are enough by themselves.
  return HasFlagRow() || IsMoba() || BattleMode() == emBattleType_Zombie ||
         (BattleMode() == emBattleType_Crystal && battle && battle->map_mode == emMatchMode_Athletics);
}

bool SeesFleets() {
  // Without a GameWatch he is a player in this battle, and only the loss of his ship can open the
  // fleets to him.
  if (!Datas<Arena>().GameWatch) return WatchesFleetsWhileSunk();
  return !IsOneOf(BattleMode(), {emBattleType_PVE, emBattleType_FleetBoss, emBattleType_WorldBoss});
}

static WatchID RightOfTheSunk() {
  // Asked first, because a mode with a flag row is then split by the kind of match, which the
  // modes below don't look at.
  if (HasFlagRow())
    return IsOneOf(MatchKind(), {EMatch_Type_Custom_Room_Practice, EMatch_Type_Custom_Room_Defiance})
               ? JingJiSiWangFangJian6
               : JingJiSiWangJingJi5;
  if (IsPve()) return PveSiWangPve10;
  if (IsMoba()) return JingJiSiWangJingJi5;
  return BattleMode() == emBattleType_Crystal ? JingJiHaiXiaZhan12 : None;
}
static WatchID RightOfFriend() {
  // The mode goes before the kind: a ladder match fought as a crystal battle gives 11 and not 2.
  if (BattleMode() == emBattleType_Crystal) return HaoYouHaiXiaZhan11;
  switch (MatchKind()) {
    case EMatch_Type_Ladder_Match: return HaoYouJingJi2;
    case EMatch_Type_Fleet_PVE: return HaoYouPve9;
    case EMatch_Type_Custom_Room_Practice:
    case EMatch_Type_Custom_Room_Defiance: return HaoYouFangJian3;
    case EMatch_Type_IndividualRace: return HaoYouGeRenSai4;
    case EMatch_Type_TestDrive: return HaoYouShiJia14;
    default: return HaoYouChanggui1;
  }
}
static WatchID RightOfVisitor(bool byItem) {
  if (BattleMode() == emBattleType_Crystal) return FangJianHaiXiaZhan13;
  if (IsPve() || IsMoba() || IsOneOf(MatchKind(), {EMatch_Type_Ladder_Match, EMatch_Type_Custom_Room_Defiance}))
    return FangJianJingJi8;
  // How he came matters only for an individual race: by item it gives 4, through the global room
  // 7.
  return byItem && MatchKind() == EMatch_Type_IndividualRace ? HaoYouGeRenSai4 : FangJianChangGui7;
}
static WatchID Right() {
  const auto watched = Datas<Arena>().GameWatch;
  if (!watched) return RightOfTheSunk();
  switch (int(watched->watch_type)) {
    case PROTO_ROOM_WATCH::EWatchType_Friend: return RightOfFriend();
    case PROTO_ROOM_WATCH::EWatchType_GlobalRoom: return RightOfVisitor(false);
    case PROTO_ROOM_WATCH::EWatchType_Item: return RightOfVisitor(true);
    default: return None;
  }
}

bool MayWatch(const ShipController& ship) {
  // A sunk player in a Moba battle may read about the ships but can't follow them, while an
  // onlooker from outside may do both.
  return (!IsMoba() || Datas<Arena>().GameWatch) && MayReadAbout(ship);   // there he waits for his return
}
bool MayReadAbout(const ShipController& ship) {
  const auto watched = Datas<Arena>().GameWatch;
  const auto rule = FindMetaData<StdPower>(Right());
  // No line in the table, or a team that is neither 1 nor 2, means no limit.
  if (!rule || (rule->team != MyTeam && rule->team != EnemyTeam)) return true;
  // Target 0 opens one whole side. With team 2, only ships for which IsTeam is false pass.
  if (rule->target == 0) return ship.IsTeam() == (rule->team == MyTeam);
  if (rule->target != 1) return true;
  // Target 1 opens just the ship of the role he came to watch, whichever side the line names.
  // Where no such role is known, each ship passes.
  return !watched || !watched->battle_info || ship.GetRoleID() == watched->battle_info->role_id.Get();
}

// The own team is searched before the enemy, and the first ship afloat that he may watch is
// returned at once. If there is none, the last wreck found serves, so that the camera still has a
// ship; with no wreck either, the result is empty.
Weak<ShipController> NextToWatch(Weak<ShipController> lost) {
  Weak<ShipController> wreck;
  for (const auto& ships : {Battle().GetTeamControllers(), Battle().GetEnemyControllers()})
    for (const auto& ship : ships) {
      if (ship == lost || ship->IsMainActor() || !MayWatch(*ship)) continue;
      if (!ship->IsDie()) return ship;
      wreck = ship;
    }
  return wreck;
}
