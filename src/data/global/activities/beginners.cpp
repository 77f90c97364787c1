// Offers to new players.
#include "data/global/activities/beginners.h"

#include <algorithm>

#include "core/text/dates.h"
#include "core/text/server_time.h"
#include "data/global/activities/main_tasks.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_FIRST_RECHARGE.h"
#include "messages/PROTO_NOVICE_GUIDANCE.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "tables/StdFirstRechargeParam.h"
#include "tables/StdFirstRechargeTop.h"
#include "tables/StdTaskMainLine.h"
#include "tables/StdTaskManage.h"
using namespace PROTO_FIRST_RECHARGE;

// Keeps the state of the offers to new players and tells the lobby what is due, what is new and
// which tip to show. The first purchase's info is completed from the rules on arrival, and the
// reward checks below rely on those added days. Guidance is stored by ship type and round, while
// the task chain's answers come from MainTasks.
void FirstRecharge::ReceiveThreeDayRewardInfoFunc(const TSCM_FIRST_RECHARGE_INFO& info) {
  constexpr int kNoDay = 5000;
  ReceiveThreeDayRewardInfo = info;
  auto& days = ReceiveThreeDayRewardInfo->GetInfo;
  // Days that the message lacks are appended as not collected: if the rules have 1, 2 and 3 and it
  // brings only 1, then 2 and 3 follow.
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
bool NoviceGuidance::IsUnlocked(int shipType) const {
  const auto info = GetGuidanceWarshipInfo(std::uint32_t(shipType));
  return info && info->IsLock;   // despite its name
}
std::uint32_t NoviceGuidance::GetGuidanceWarshipInfUnlockCount() const {
  std::uint32_t count = 0;
  // A set IsLock means unlocked, so adding it up counts the unlocked types.
  for (const auto& [type, info] : mGuidanceWarshipInfoDic) count += info->IsLock;
  return count;
}
void NoviceGuidance::UpdateGuidanceRewardInfo(const Ref<GetRewardStatus>& info) {
  mGuidanceRewardInfoDic[info->StdGuidanceRoundStdId] = info;
}
Ref<NoviceGuidance::GetRewardStatus> NoviceGuidance::GetGuidanceRewardInfo(std::uint32_t round) const {
  return ValueAt(mGuidanceRewardInfoDic, round);
}

bool IsThreeDayRewardForHim() {
  constexpr int kBegan = 3;   // only later roles have it
  const auto since = GetMetaData<StdFirstRechargeParam>(kBegan);
  const auto role = Datas<Player>().PlayerInfo;
  // If the rule or the role is missing, the answer is yes.
  return !since || !role || std::int64_t(role->CreateTime) >= since->Param;
}
bool IsThreeDayRewardDue() {
  if (!IsThreeDayRewardForHim()) return false;
  const auto rewards = Datas<FirstRecharge>().ReceiveThreeDayRewardInfo;
  // BuyTime is not asked for, so the offer is also due before the purchase, until no day is left
  // uncollected.
  return rewards && std::ranges::any_of(rewards->GetInfo, [](auto& day) {
           return day->Status == PROTO_FIRST_RECHARGE::EmAwardStatus_NotGet;
         });
}
int DayOfPurchase() {
  const auto rewards = Datas<FirstRecharge>().ReceiveThreeDayRewardInfo;
  if (!rewards || rewards->BuyTime == 0) return 0;
  // Counts calendar days, not spans of 24 hours: bought at 23:50, it is day 2 at 00:10.
  return int(LocalTime(CurServerTime()).DayNumber() - LocalTime(rewards->BuyTime).DayNumber()) + 1;
}
bool HasThreeDayRewardNews() {
  const std::uint32_t day = std::uint32_t(DayOfPurchase());
  // A day other than 0 also proves that the info exists, which makes reading GetInfo possible. On
  // day 2, uncollected rewards of days 1 and 2 count, but not that of day 3.
  return day && AnyOf(Datas<FirstRecharge>().ReceiveThreeDayRewardInfo->GetInfo, [=](auto& reward) {
           return reward->GetDay <= day && reward->Status == PROTO_FIRST_RECHARGE::EmAwardStatus_NotGet;
         });
}
bool IsTaskChainDue() {
  // Relies on the order of the status values: whatever comes before ETaskStatus_getaward is
  // unfinished or uncollected.
  for (const auto& [id, task] : Datas<NoviceGuidance>().MainlineGuidance)
    if (task->status < PROTO_TASKMANAGE::ETaskStatus_getaward) return true;   // runs, or its reward waits
  return !MainTasks::WhereIs(MainTasks::Chain()).missing.empty();             // the page asks for the next chapter
}
bool HasTaskChainNews() { return bool(MainTasks::WhereIs(MainTasks::Chain()).reward); }
std::string TaskChainTip(const std::string& gift) {   // what waits comes before the next task
  if (!Datas<NoviceGuidance>().IsGuide) return "";
  // The gift is named even if the task chain itself is no longer due.
  if (!gift.empty()) return Localise("ID_TaskMainLine_PrizeWaits", gift);
  if (!IsTaskChainDue()) return "";
  const MainTasks::Place place = MainTasks::WhereIs(MainTasks::Chain());
  // A stop whose reward waits goes before the current one. The last line then names that task, or
  // else describes what the current one asks.
  const MainTasks::Stop node = place.reward ? place.reward : place.current;
  const auto task = node ? GetMetaData<StdTaskManage>(node->taskId) : Row<StdTaskManage>();
  if (!task || MainTasks::StateOf(*node) == MainTasks::State::Rewarded) return "";
  return place.reward ? Localise("ID_TaskMainLine_PrizeWaits", ToText(task->taskName)) : ToText(task->describe);
}
