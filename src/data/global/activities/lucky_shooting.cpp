// Keeps a record for each wheel.
#include "data/global/activities/lucky_shooting.h"

#include "data/global/activities/activity_entries.h"
#include "data/global/carnival/carnival_rewards.h"
#include "data/global/minigames/lucky_shoot_data.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "data/tables/queries.h"
#include "messages/PROTO_LUCKYSHOOTING.h"
#include "tables/StdCapsule.h"
#include "tables/StdLuckyShootingActivity.h"
#include "tables/StdLuckyShootingPackage.h"
#include "tables/StdLuckyShootingReward.h"
using namespace PROTO_LUCKYSHOOTING;

// Keeps one LuckyShootData for each wheel by activity id, and works out from it and the tables
// whether the player has something to collect. Task lists and infos go through WheelOf, so
// whichever arrives first creates the wheel; reward and hit records only change a wheel that
// exists. Tasks themselves lie in one dictionary shared by all wheels, and a wheel holds just
// their ids. The questions about news at the end join those tasks with the chests from the tables.
static LuckyShootData& WheelOf(Dict<std::uint32_t, Ref<LuckyShootData>>& wheels, std::uint32_t id) {
  Ref<LuckyShootData>& wheel = wheels[id];
  if (!wheel) {
    wheel = LuckyShootData{};
    // Set at once, as HasWheelReward looks up the wheel's chests by this id.
    wheel->mActivityId = id;
  }
  return *wheel;
}

void LuckyShooting::UpdataLuckyShootingTaskList(const TSM_LUCKYSHOOTING_TASKLIST& info) {
  List<std::string> ids;
  for (const Ref<Task>& task : info.list) ids.push_back(task->taskid);
  // The wheel's ids are replaced as a whole, while the shared dictionary below is only added to or
  // overwritten. A task dropped from the list thus no longer counts for the wheel, though its data
  // can still be found.
  WheelOf(mLuckyShootDataDic, info.activityid).mTastIdList = ids;
  for (const Ref<Task>& task : info.list) mLuckyShootTaskDic[task->taskid] = task;
}
void LuckyShooting::UpdataLuckyShootingInfo(const Ref<TSM_LUCKYSHOOTING_INFO>& info) {
  WheelOf(mLuckyShootDataDic, info->ActivityID).mShootingInfo = info;
}
void LuckyShooting::ClearInvalidLuckyShootingData(const TSM_LUCKYSHOOTING_ACTIVITYLIST& info) {
  // Ids are gathered first, because removing from the dictionary while walking it would upset the
  // loop. With wheels 11 and 12 held and only 12 in the message, 11 goes.
  List<std::uint32_t> over;
  for (const auto& [id, wheel] : mLuckyShootDataDic)
    if (!info.activitys.Contains(id)) over.push_back(id);
  for (const std::uint32_t id : over) mLuckyShootDataDic.Remove(id);
}
void LuckyShooting::UpdataLuckyShootingRewardRecord(const TSM_LUCKYSHOOTING_REWARDRECORDS& info) {
  // Replaces all reward records, whereas a hit item is appended to those before it. Both change
  // the info message that is held, so the next full info overwrites them.
  if (const auto wheel = GetLuckyShootData(info.activityid)) wheel->mShootingInfo->RewardRecords = info.rewardrecords;
}
void LuckyShooting::UpdataLuckyShootingHitItemRecord(const TSM_LUCKYSHOOTING_HITITEM& info) {
  if (const auto wheel = GetLuckyShootData(info.activityid)) wheel->mShootingInfo->HitRecords.push_back(info.hititem);
}

Ref<LuckyShootData> LuckyShooting::GetLuckyShootData(std::uint32_t id) const { return ValueAt(mLuckyShootDataDic, id); }
Ref<Task> LuckyShooting::GetLuckTaskData(const std::string& id) const { return ValueAt(mLuckyShootTaskDic, id); }
bool LuckyShooting::IsHasRateInLuckyShootData(std::uint32_t id) const {
  const auto wheel = GetLuckyShootData(id);
  return wheel && std::any_of(wheel->mShootingInfo->ItemIndexs.begin(), wheel->mShootingInfo->ItemIndexs.end(),
                              [](std::uint32_t item) {
                                // An item without a row in the table counts as not rare.
                                const auto row = GetMetaData<StdLuckyShootingPackage>(item);
                                return row && row->rare > 0;
                              });
}

List<Row<StdLuckyShootingReward>> GlobalDatas::ChestsOfWheel(std::uint32_t activity) {
  const auto wheel = FindMetaData<StdLuckyShootingActivity>(int(activity));
  const auto rewards = RowsWhere(&StdLuckyShootingReward::activityid, int(activity));
  List<Row<StdLuckyShootingReward>> chests;
  // Takes one reward for each place from 1 to giveNum. As the rows are sorted, comparing with the
  // last chest is enough to drop a second one for the same place. With giveNum 3, the sorts 0, 1,
  // 2, 2, 3 give three chests; the sorts 1 and 3 give two, and the result is emptied.
  for (const auto& reward : SortedBy(&StdLuckyShootingReward::sort, rewards))
    if (wheel && reward->sort >= 1 && reward->sort <= wheel->giveNum &&
        (chests.empty() || chests.back()->sort != reward->sort))
      chests.push_back(reward);
  if (wheel && int(chests.size()) < wheel->giveNum) chests.clear();   // half a track would end too early
  return chests;
}

constexpr int kCanTake = 1;   // status of a task
static bool HasCapsuleMachine() {
  return bool(FirstRow<StdCapsule>([](const StdCapsule& machine) { return IsGachaMachineOpen(machine.ActivityID); }));
}
bool IsPlayerDrawDue() {
  using namespace FunctionPreviewHelper;
  // A kind of draw counts if it is running and its feature is visible to the player; either alone
  // isn't enough.
  return (HasCapsuleMachine() && FunctionPreviewHelper::GetIsFunctionVisible(GachaMachine)) ||
         (GetJiangChiOpen() && FunctionPreviewHelper::GetIsFunctionVisible(JiangChi)) ||
         (GetYaoJiangOpen() && FunctionPreviewHelper::GetIsFunctionVisible(YaoJiang));
}
static bool HasWheelReward(const LuckyShootData& wheel) {
  const auto& wheels = Datas<LuckyShooting>();
  const auto& info = *wheel.mShootingInfo;
  return AnyOf(wheel.mTastIdList,
               [&](auto& id) {
                 // The ids and the tasks are kept apart, so a task may be missing and is then
                 // passed over.
                 const auto task = wheels.GetLuckTaskData(id);
                 return task && task->status == kCanTake;
               }) ||
         AnyOf(ChestsOfWheel(wheel.mActivityId), [&](auto& reward) {
           // RewardRecords holds the ids of reward rows. A chest with num 10 waits after 12 shots
           // until its id is among them.
           return reward->num <= int(info.LuckyShootingTimes) &&
                  !info.RewardRecords.Contains(std::uint32_t(reward->id));
         });
}
bool GlobalDatas::HasWheelNews(std::uint32_t activity) {
  const auto wheel = Datas<LuckyShooting>().GetLuckyShootData(activity);
  // A ticket counts as news for a single wheel; HasWheelsNews leaves tickets out and looks at
  // rewards alone.
  return wheel && (wheel->mShootingInfo->LuckyShootingTicket > 0 || HasWheelReward(*wheel));
}
bool GlobalDatas::HasWheelsNews() {
  return FunctionPreviewHelper::GetIsShowUnlockEffect(FunctionPreviewHelper::YaoJiang) ||
         AnyOf(Datas<LuckyShooting>().GetAllLuckyShootData(),
               [](auto& wheel) { return HasWheelReward(*wheel.second); });
}
