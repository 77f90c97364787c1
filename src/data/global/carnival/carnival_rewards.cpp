// Finds what waits to be taken.
#include "data/global/carnival/carnival_rewards.h"

#include "core/lookups/global_variables.h"
#include "core/text/server_time.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/carnival/carnival.h"
#include "data/global/carnival/carnival_rules.h"
#include "data/global/carnival/war_orders.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_CARNIVAL_PARTY.h"
#include "tables/StdInvitation.h"
#include "tables/StdInvitationAward.h"
#include "tables/StdInvitationGroup.h"
#include "tables/StdInvitationTask.h"
#include "tables/StdInvitationTurntable.h"
using namespace PROTO_CARNIVAL_PARTY;

int GlobalDatas::GetCarnivalInivationStatus(std::uint32_t group, std::uint32_t invitationId, std::uint32_t level) {
  const auto invitation = Datas<Carnival>().GetCarnivalInviationById(group, invitationId);
  const auto reward = invitation ? FindBy(invitation->RewardList, &Reward::Level, level) : nullptr;
  return reward ? reward->Status : ERuning;
}
bool GlobalDatas::CarnivalInvationHasReward(std::uint32_t invitation, int minLevel, int maxLevel) {
  const auto row = GetMetaData<StdInvitation>(invitation);
  const auto awards = row ? GetStdInvitationAwards(row->awardGroup) : List<Row<StdInvitationAward>>();
  return std::any_of(awards.begin(), awards.end(), [=](auto& award) {
    return minLevel <= award->level && award->level <= maxLevel && award->item > 0;
  });
}

static bool AnyRewardWaits(std::uint32_t groupId, int minLevel, int maxLevel, auto counts) {
  const auto group = Datas<Carnival>().GetCarnivalInviationInfo(groupId);
  if (!group) return false;
  const int top = std::min(maxLevel, int(group->Level));
  for (const auto& invitation : group->Invitations)
    for (const auto& reward : invitation->IsOpen&& counts(*invitation) ? invitation->RewardList : List<Ref<Reward>>()) {
      const int level = int(reward->Level);
      if (reward->Status == EComplete && minLevel <= level && level <= top &&
          CarnivalInvationHasReward(invitation->InvitationId, level, level))
        return true;
    }
  return false;
}
bool GlobalDatas::IsRangeCarnivalRewardRecived(std::uint32_t group, int minLevel, int maxLevel) {
  return !AnyRewardWaits(group, minLevel, maxLevel, [](auto&) { return true; });
}
bool GlobalDatas::IsRangeCarnivalRewardRecived(std::uint32_t group, std::uint32_t id, int minLevel, int maxLevel) {
  return !AnyRewardWaits(group, minLevel, maxLevel, [=](auto& invitation) { return invitation.InvitationId == id; });
}
int GlobalDatas::GetCarnivalCanRewardLevel(std::uint32_t groupId) {
  if (const auto group = Datas<Carnival>().GetCarnivalInviationInfo(groupId))
    for (const auto& invitation : group->Invitations)
      if (const auto reward = FindBy(invitation->RewardList, &Reward::Status, EComplete); invitation->IsOpen && reward)
        return reward->Level;
  return -1;
}

static bool AnyFinished(const List<Ref<TTask>>& tasks) {
  constexpr int kFinished = 1;   // not rewarded yet
  return bool(FindBy(tasks, &TTask::Status, kFinished));
}
bool GlobalDatas::IsHasCarnivalTaskCanGetReward(std::uint32_t group) {
  return AnyFinished(Datas<Carnival>().GetCarnivalInviationTasks(group));
}
bool GlobalDatas::IsHasCarnivalTaskCanGetReward(std::uint32_t groupId, int cycle) {
  for (const auto& group : Datas<Carnival>().GetCarnivalInviationTasksGroups(groupId)) {
    const auto row = GetMetaData<StdInvitationTask>(group->TaskGroupID);
    if (row && row->FreshCycle == cycle) return AnyFinished(group->TaskLists);
  }
  return false;
}
bool GlobalDatas::IsInvationGroupRedpoint(std::uint32_t groupId) {
  const auto group = Datas<Carnival>().GetCarnivalInviationInfo(groupId);
  return group && (!IsRangeCarnivalRewardRecived(groupId, 0, group->Level) || IsHasCarnivalTaskCanGetReward(groupId));
}

static bool IsActivityShown(int id) {
  const auto activity = Datas<Activities>().GetActivityEntryByActivityId(id);
  return activity && activity->ShowStartTime <= CurServerTime() && CurServerTime() <= activity->ShowStopTime;
}
static bool IsGroupShown(const Row<StdInvitationGroup>& group) { return group && IsActivityShown(group->ActivityID); }
static bool IsAnyGroupShown() {
  return bool(FirstRow<StdInvitationGroup>([](auto& group) { return IsActivityShown(group.ActivityID); }));
}
bool GlobalDatas::IsCarnivalInvationOpen(int id) {
  if (id == 0) return IsAnyGroupShown();
  const auto row = GetMetaData<StdInvitation>(id);
  return row && IsGroupShown(GetStdInvitationGroup(row->invitationGroupID));
}
bool GlobalDatas::IsCarnivalInvationLotteryOpen(std::uint32_t id) {
  if (id == 0) return IsAnyGroupShown();
  const auto row = GetMetaData<StdInvitationTurntable>(id);
  return row && IsGroupShown(GetStdInvitationGroup(row->invitationGroup));
}
bool GlobalDatas::IsGachaMachineOpen(int activityId) { return IsActivityShown(activityId); }
bool GlobalDatas::IsCarnivalInvationActivity(const PROTO_ACTIVITY::TActivity& activity) {
  constexpr std::uint32_t kCarnivalRank = 42;
  if (activity.type == PROTO_ACTIVITY::ID_Temp1) return true;
  return (activity.type == PROTO_ACTIVITY::ID_TimingRank && activity.TypeEx == kCarnivalRank) ||
         FirstRow(&StdInvitationGroup::ActivityID, activity.id);
}

std::uint32_t OnlyCarnivalGroup() {
  const auto activities = Datas<Activities>().GetCarnivalInvationTActivity();
  const std::int64_t now = CurServerTime();
  for (auto [id, group] : GetMetaDataMap<StdInvitationGroup>()) {
    const auto* activity = activities.TryGet(std::uint32_t(group->ActivityID));
    if (activity && (*activity)->ShowStartTime < now && now < (*activity)->ShowStopTime) return std::uint32_t(id);
  }
  return 0;
}
bool IsCarnivalDue() {
  if (GameUtil::GetStdGlobalVariablesInt(172) != 0) return OnlyCarnivalGroup() != 0;
  const auto invitations = Datas<Carnival>().GetCarnivalInviationInfo();
  return invitations && !invitations->InvitationGroups.empty();
}
bool HasCarnivalNews() {
  const std::uint32_t group = OnlyCarnivalGroup();
  return GameUtil::GetStdGlobalVariablesInt(172) == 0 ? IsIntegrationWarorderRedPoint(0, 0)
                                                      : group && IsHasCarnivalTaskCanGetReward(group);
}
