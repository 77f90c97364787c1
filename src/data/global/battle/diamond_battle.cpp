// Finds diamond battles, and when they open.
#include "data/global/battle/diamond_battle.h"

#include <limits>

#include "core/text/dates.h"
#include "core/text/server_time.h"
#include "data/global/activities/cycle_activities.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ACTIVITY_CYCLE.h"
#include "messages/PROTO_DIAMOND_BATTLE.h"
#include "messages/PROTO_ROLE.h"
#include "tables/StdDiamondBattle.h"
#include "tables/StdRoomMatchMode.h"
using namespace PROTO_ACTIVITY_CYCLE;
using namespace PROTO_DIAMOND_BATTLE;

void DiamondBattle::UpdateDiamondBattleInfo(const TSM_DIAMOND_BATTLE_INFO& info) {
  PutBy(DiamondBattleInfos, info.DB_info, &TDiamondBattle::DB_Stdid);
}
void DiamondBattle::UpdateDiamondBattleSelectShip(const TSM_DIAMOND_BATTLE_SELECT_SHIP& info) {
  if (const auto battle = GetDiamonBattleInfo(info.DB_Stdid)) {
    battle->WarshipStdid = info.WarshipStdid;
    battle->WarshipRank = info.WarshipRank;
  }
}
Ref<TDiamondBattle> DiamondBattle::GetDiamonBattleInfo(std::uint32_t id) const {
  return FindBy(DiamondBattleInfos, &TDiamondBattle::DB_Stdid, id);
}

static List<std::uint32_t> TimesOf(const StdDiamondBattle& battle, int status) {
  List<std::uint32_t> times;
  for (const auto& node : Datas<CycleActivities>().GetRycleActivityTimeNodeByStatus(battle.CycleActivityID, status))
    times.push_back(node->NextExeTime);
  return times;
}
int GlobalDatas::GetDiamondBattleStatus(std::uint32_t id) {
  const auto battle = GetMetaData<StdDiamondBattle>(id);
  const int status = battle ? Datas<CycleActivities>().GetRycleActivityCurStatus(battle->CycleActivityID) : 0;
  return std::max(status, int(EACStatus_Close));
}
std::uint32_t GlobalDatas::GetDiamondBattleTime(std::uint32_t id, int status) {
  constexpr std::uint32_t kNever = std::numeric_limits<std::int32_t>::max();
  const auto battle = GetMetaData<StdDiamondBattle>(id);
  std::uint32_t next = kNever;
  for (const std::uint32_t time : battle ? TimesOf(*battle, status) : List<std::uint32_t>())
    next = std::min(next, time);
  return next == kNever ? 0 : next;
}
std::uint32_t GlobalDatas::GetDiamondBattleCurOpenedId() {
  const auto open =
      FirstRow<StdDiamondBattle>([](auto& battle) { return GetDiamondBattleStatus(battle.Id) == EACStatus_Open; });
  return open ? open->Id : 0;
}
std::uint32_t GlobalDatas::GetDiamondBattleRecentOpenedId() {
  std::uint32_t next = std::numeric_limits<std::uint32_t>::max(), id = 0;
  for (const auto& battle : EveryRow<StdDiamondBattle>())
    for (const std::uint32_t time : TimesOf(*battle, EACStatus_Open))
      if (CurServerTime() < time && time <= next) {
        next = time;
        id = battle->Id;
      }
  return id;
}

bool IsDiamondBattleDue() {
  const auto role = Datas<Player>().PlayerInfo;
  const auto mode = GetMetaData<StdRoomMatchMode>(2);
  const bool isHighEnough = role && (!mode || int(role->Level) >= mode->min_level);
  return isHighEnough && FunctionPreviewHelper::GetIsFunctionUnlock(FunctionPreviewHelper::DiamondBattle) &&
         GetDiamondBattleCurOpenedId();
}
std::string DiamondBattleName() {
  const auto battle = GetMetaData<StdDiamondBattle>(int(GetDiamondBattleCurOpenedId()));
  return battle ? ToText(battle->Title) : "";
}
