// Offers to new players.
#include "data/global/activities/beginners.h"

#include <algorithm>

#include "core/text/dates.h"
#include "data/global/player/player.h"
#include "data/global/player/server_time.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_FIRST_RECHARGE.h"
#include "messages/PROTO_NOVICE_GUIDANCE.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "tables/StdFirstRechargeParam.h"
#include "tables/StdFirstRechargeTop.h"
#include "tables/StdTaskMainLine.h"
#include "tables/StdTaskManage.h"
using namespace PROTO_FIRST_RECHARGE;

void FirstRecharge::ReceiveThreeDayRewardInfoFunc(const TSCM_FIRST_RECHARGE_INFO& info) {
  constexpr int kNoDay = 5000;
  ReceiveThreeDayRewardInfo = info;
  auto& days = ReceiveThreeDayRewardInfo->GetInfo;
  for (const auto& row : EveryRow<StdFirstRechargeTop>())
    if (row->Day != kNoDay && !FindBy(days, &GetAwardInfo::GetDay, row->Day))
      days.push_back(GetAwardInfo{.GetDay = std::uint32_t(row->Day), .Status = EmAwardStatus_NotGet});
}

void NoviceGuidance::UpdateGuidanceWarshipInfo(const Ref<WarshipInfo>& info) {
  mGuidanceWarshipInfoDic[info->WarshipTypeID] = info;
}
Ref<NoviceGuidance::WarshipInfo> NoviceGuidance::GetGuidanceWarshipInfo(std::uint32_t shipType) const {
  return ValueAt(mGuidanceWarshipInfoDic, shipType);
}
std::uint32_t NoviceGuidance::GetGuidanceWarshipInfUnlockCount() const {
  std::uint32_t count = 0;
  for (const auto& [type, info] : mGuidanceWarshipInfoDic) count += info->IsLock;   // despite its name: unlocked
  return count;
}
void NoviceGuidance::UpdateGuidanceRewardInfo(const Ref<GetRewardStatus>& info) {
  mGuidanceRewardInfoDic[info->StdGuidanceRoundStdId] = info;
}
Ref<NoviceGuidance::GetRewardStatus> NoviceGuidance::GetGuidanceRewardInfo(std::uint32_t round) const {
  return ValueAt(mGuidanceRewardInfoDic, round);
}

bool IsThreeDayRewardDue() {
  const auto since = GetMetaData<StdFirstRechargeParam>(3);   // only for roles made since then
  const auto role = Datas<Player>().PlayerInfo;
  if (since && role && int(role->CreateTime) < since->Param) return false;
  const auto rewards = Datas<FirstRecharge>().ReceiveThreeDayRewardInfo;
  return rewards && std::ranges::any_of(rewards->GetInfo, [](auto& day) {
           return day->Status == PROTO_FIRST_RECHARGE::EmAwardStatus_NotGet;
         });
}
bool HasThreeDayRewardNews() {   // days since the purchase, which is the first
  const auto rewards = Datas<FirstRecharge>().ReceiveThreeDayRewardInfo;
  if (!rewards || rewards->BuyTime == 0) return false;
  const std::uint32_t day = LocalTime(CurServerTime()).DayNumber() - LocalTime(rewards->BuyTime).DayNumber() + 1;
  return AnyOf(rewards->GetInfo, [=](auto& reward) {
    return reward->GetDay <= day && reward->Status == PROTO_FIRST_RECHARGE::EmAwardStatus_NotGet;
  });
}
bool IsTaskChainDue() {
  for (const auto& [id, task] : Datas<NoviceGuidance>().MainlineGuidance)
    if (task->status < 2) return true;   // runs, or its reward waits
  return false;
}
// Where the player is in the main tasks.
struct MainTask {
  int current = 0;          // 0: none is known
  bool hasReward = false;   // of a task before it
};
static MainTask FindMainTask() {
  constexpr int kChapter = 4;   // missionsType
  const auto& known = Datas<NoviceGuidance>().MainlineGuidance;
  MainTask found;
  for (const auto& step : SortedBy(&StdTaskMainLine::order, EveryRow<StdTaskMainLine>())) {
    const auto* task = known.TryGet(std::uint32_t(step->taskId));
    if (!task) continue;
    found.current = step->taskId;
    const bool isNow =
        ((*task)->status == 0 && !(*task)->isskip) || (step->missionsType == kChapter && (*task)->status == 1);
    if (isNow) return found;
    found.hasReward |= (*task)->status == 1;
  }
  return found;
}
bool HasTaskChainNews() { return FindMainTask().hasReward; }
std::string TaskChainTip() {
  const auto task = GetMetaData<StdTaskManage>(FindMainTask().current);
  return task && Datas<NoviceGuidance>().IsGuide ? ToText(task->describe) : "";
}
