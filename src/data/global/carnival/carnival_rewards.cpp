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
#include "data/tables/variable_ids.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_CARNIVAL_PARTY.h"
#include "tables/StdInvitation.h"
#include "tables/StdInvitationAward.h"
#include "tables/StdInvitationGroup.h"
#include "tables/StdInvitationTask.h"
#include "tables/StdInvitationTurntable.h"
using namespace PROTO_CARNIVAL_PARTY;

// The checks run in order: a track that isn't open is Locked whatever the reward says, and a level
// above the group's is Ahead even if its status is EComplete. With the group at 12, level 15 is
// Ahead. Only then does the status decide, and a null reward counts as still running, so it ends
// as Open.
static LevelReward StateOf(const TInvitationGroup& group, const TInvitation& invitation, const Ref<Reward>& reward,
                           int level) {
  if (!invitation.IsOpen) return LevelReward::Locked;
  if (level > int(group.Level)) return LevelReward::Ahead;
  switch (reward ? reward->Status : ERuning) {
    case EComplete: return LevelReward::Due;
    case EGetaward: return LevelReward::Taken;
    case EBeoverdue: return LevelReward::Expired;
    default: return LevelReward::Open;
  }
}
LevelReward GlobalDatas::StateOfLevel(std::uint32_t groupId, std::uint32_t id, int level) {
  const auto group = Datas<Carnival>().GetCarnivalInviationInfo(groupId);
  const auto invitation = Datas<Carnival>().GetCarnivalInviationById(groupId, id);
  if (!invitation) return LevelReward::Locked;
  const auto row = GetMetaData<StdInvitation>(int(id));
  // Past the last level in the table there is no row of its own to match, so such a level can't be
  // looked up by an exact number.
  const bool comesBack = row && level > GetCarnivalInvitationMaxLevelByAwardGroup(row->awardGroup);
  if (!comesBack) return StateOf(*group, *invitation, FindBy(invitation->RewardList, &Reward::Level, level), level);
  // Each recorded reward from the asked level up is judged by its own level. With a top of 50 and
  // level 51 asked, a complete reward recorded at 60 makes this Due if the group stands at 62, but
  // not if it stands at 55.
  for (const auto& reward : invitation->RewardList)
    if (int(reward->Level) >= level && StateOf(*group, *invitation, reward, int(reward->Level)) == LevelReward::Due)
      return LevelReward::Due;
  // With no reward to pass, the answer here can only be Locked, Ahead or Open; Taken and Expired
  // are not reported past the top.
  return StateOf(*group, *invitation, nullptr, level);
}
// Looks through the tracks that counts lets in, and stops at the first reward that waits. Both
// ends of the range belong to it, unlike in TimesOf, which leaves out the lower one.
static bool AnyRewardWaits(std::uint32_t groupId, int minLevel, int maxLevel, auto counts) {
  const auto group = Datas<Carnival>().GetCarnivalInviationInfo(groupId);
  if (!group) return false;
  for (const auto& invitation : group->Invitations)
    for (const auto& reward : counts(*invitation) ? invitation->RewardList : List<Ref<Reward>>()) {
      const int level = int(reward->Level);
      // Due alone isn't enough: the award's row must also name a main item, or a level that gives
      // nothing would light the red point. AwardAt finds the repeating row for levels past the
      // top.
      if (minLevel <= level && level <= maxLevel && StateOf(*group, *invitation, reward, level) == LevelReward::Due)
        if (const auto award = AwardAt(int(invitation->InvitationId), level); award && award->item > 0) return true;
    }
  return false;
}
// True means that nothing waits, so a group without data gives true as well. A caller that must
// tell the two apart has to check the group itself, as IsInvationGroupRedpoint does.
bool GlobalDatas::IsRangeCarnivalRewardRecived(std::uint32_t group, int minLevel, int maxLevel) {
  return !AnyRewardWaits(group, minLevel, maxLevel, [](auto&) { return true; });
}
bool GlobalDatas::IsRangeCarnivalRewardRecived(std::uint32_t group, std::uint32_t id, int minLevel, int maxLevel) {
  return !AnyRewardWaits(group, minLevel, maxLevel, [=](auto& invitation) { return invitation.InvitationId == id; });
}
// Goes by status and IsOpen alone, without StateOf's look at the group's level or the look at the
// award's item. The order is that of the lists: a reward in an earlier track comes before a lower
// level in a later one.
int GlobalDatas::GetCarnivalCanRewardLevel(std::uint32_t groupId) {
  if (const auto group = Datas<Carnival>().GetCarnivalInviationInfo(groupId))
    for (const auto& invitation : group->Invitations)
      if (const auto reward = FindBy(invitation->RewardList, &Reward::Status, EComplete); invitation->IsOpen && reward)
        return reward->Level;
  return -1;
}

bool GlobalDatas::HasEveryGreatPrize(int group) {
  const int top = GetCarnivalInvitationMaxLevel(group);
  const auto tracks = GetCarnivalInvitationsByLimitPreview(std::uint32_t(group));
  // The test for an empty list is needed because all_of is true of nothing, and a player without
  // tracks would then have every prize.
  return !tracks.empty() && std::ranges::all_of(tracks, [=](const auto& track) {
    // Asked at the group's top level, this gives the track's last marked award. A track that has
    // none can't hold the answer back.
    const auto last = GetCarnialNerlyReward(std::uint32_t(group), std::uint32_t(track->ID), std::uint32_t(top));
    return !last || StateOfLevel(std::uint32_t(group), std::uint32_t(track->ID), last->level) == LevelReward::Taken;
  });
}

static bool AnyFinished(const List<Ref<TTask>>& tasks) {
  constexpr int kFinished = 1;   // not rewarded yet
  return bool(FindBy(tasks, &TTask::Status, kFinished));
}
bool GlobalDatas::IsHasCarnivalTaskCanGetReward(std::uint32_t group) {
  return AnyOf(Datas<Carnival>().GetCarnivalInviationTasksGroups(group),
               [](auto& tasks) { return AnyFinished(tasks->TaskLists); });
}
bool GlobalDatas::IsHasCarnivalTaskCanGetReward(std::uint32_t groupId, int cycle) {
  return AnyOf(Datas<Carnival>().GetCarnivalInviationTasksGroups(groupId), [=](auto& group) {
    // The cycle stands in the table and not in the player's data, so a task group without a row is
    // passed over.
    const auto row = GetMetaData<StdInvitationTask>(group->TaskGroupID);
    return row && row->FreshCycle == cycle && AnyFinished(group->TaskLists);
  });
}
bool GlobalDatas::IsInvationGroupRedpoint(std::uint32_t groupId) {
  const auto group = Datas<Carnival>().GetCarnivalInviationInfo(groupId);
  // The group must be tested first, since its level bounds the range. Rewards above that level
  // would only be Ahead, so nothing that waits is left out.
  return group && (!IsRangeCarnivalRewardRecived(groupId, 0, group->Level) || IsHasCarnivalTaskCanGetReward(groupId));
}

// Shown from the start time to the stop time, both included. An activity that the player's data
// doesn't list is not shown.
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
  // Goes from the invitation to its group and from there to the group's activity; a row that is
  // absent on the way means closed.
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
  // The table is searched only when the type hasn't settled it. Any activity that a group of
  // invitations names then counts, whatever its type.
  return (activity.type == PROTO_ACTIVITY::ID_TimingRank && activity.TypeEx == kCarnivalRank) ||
         FirstRow(&StdInvitationGroup::ActivityID, activity.id);
}

// Takes the first group in table order, so if two were on at once the later one would not be seen.
std::uint32_t OnlyCarnivalGroup() {
  const auto activities = Datas<Activities>().GetCarnivalInvationTActivity();
  const std::int64_t now = CurServerTime();
  for (const auto& group : EveryRow<StdInvitationGroup>()) {
    const auto* activity = activities.TryGet(std::uint32_t(group->ActivityID));
    // Both ends are left out here, unlike in IsActivityShown: with a start time of 1000, the group
    // is on from 1001.
    if (activity && (*activity)->ShowStartTime < now && now < (*activity)->ShowStopTime)
      return std::uint32_t(group->ID);
  }
  return 0;
}
bool IsCarnivalDue() {
  // PassStyle chooses the source: when it isn't 0, the activity's times decide; when it is 0, it
  // is enough that the player's data holds a group.
  if (GameUtil::GetStdGlobalVariablesInt(Variable::PassStyle) != 0) return OnlyCarnivalGroup() != 0;
  const auto invitations = Datas<Carnival>().GetCarnivalInviationInfo();
  return invitations && !invitations->InvitationGroups.empty();
}
bool HasCarnivalNews() {
  const std::uint32_t group = OnlyCarnivalGroup();
  // With PassStyle 0 the red points of the lobby's passes answer. Otherwise only finished tasks
  // count, and a level reward that waits is no news here.
  return GameUtil::GetStdGlobalVariablesInt(Variable::PassStyle) == 0
             ? IsIntegrationWarorderRedPoint(IntegrationWarorderRedPointId::ALL, kLobbyPasses)
             : group && IsHasCarnivalTaskCanGetReward(group);
}
