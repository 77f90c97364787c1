// Red points of war orders, and the rewards that all players earn together.
#include "data/global/carnival/war_orders.h"

#include "core/lookups/feature_switches.h"
#include "core/text/server_time.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/activities/cycle_activities.h"
#include "data/global/carnival/carnival.h"
#include "data/global/carnival/carnival_rewards.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "data/tables/switch_ids.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_ACTIVITY_CYCLE.h"
#include "messages/PROTO_CARNIVAL_PARTY.h"
#include "tables/StdInvitationGlobalReward.h"
#include "tables/StdInvitationGroup.h"
using namespace PROTO_CARNIVAL_PARTY;

// Works out which passes show a red point, which shared rewards are waiting, and which pass runs
// now. Groups and their progress come from Carnival. The shared rewards are found by joining the
// two messages kept in ThemeWarOrder with the rows of StdInvitationGlobalReward. A pass counts as
// running by comparing the server's time with the activity that its row names. Nothing is stored
// here, so each answer follows the current state of those stores.
bool GlobalDatas::IsIntegrationWarorderRedPoint(int id, int groupId) {
  using Point = IntegrationWarorderRedPointId;
  const auto& carnival = Datas<Carnival>();
  // Has to come before the lookup below, because groupId is then a kind of pass and not the id of
  // a group. One group with a red point is enough; no groups give false.
  if (id == Point::ALL) {
    const auto groups = carnival.GetCarnivalInviationGroupsByType(groupId);
    return std::any_of(groups.begin(), groups.end(),
                       [](auto& group) { return IsInvationGroupRedpoint(group->GroupID); });
  }
  const auto group = carnival.GetCarnivalInviationInfo(groupId);
  if (!group) return false;
  switch (id) {
    case Point::TAG: return IsInvationGroupRedpoint(groupId);
    // The range ends at the group's present level, so rewards of levels still ahead don't light
    // the point.
    case Point::COMBAT: return !IsRangeCarnivalRewardRecived(groupId, 0, group->Level);
    case Point::TASK_ALL: return IsHasCarnivalTaskCanGetReward(groupId);
    // Relies on the three values standing side by side in the enum: day, week and season become 0,
    // 1 and 2. Putting another value between them would ask for the wrong kind of task.
    case Point::TASK_DAY:
    case Point::TASK_WEEK:
    case Point::TASK_SEASON: return IsHasCarnivalTaskCanGetReward(groupId, id - Point::TASK_DAY);
    default: return false;
  }
}
bool GlobalDatas::IsThemeWarorderRedPoint(int id, int groupId) { return IsIntegrationWarorderRedPoint(id, groupId); }
bool GlobalDatas::IsThemeWarorderGroupRedpoint(std::uint32_t groupId) { return IsInvationGroupRedpoint(groupId); }

// True once an open invitation of the player's group is one of the three that the row names. A
// group that Carnival doesn't hold counts as not bought.
static bool HasBought(int groupId, const StdInvitationGroup& row) {
  const auto group = Datas<Carnival>().GetCarnivalInviationInfo(groupId);
  return group && std::any_of(group->Invitations.begin(), group->Invitations.end(), [&](auto& invitation) {
           const int id = invitation->InvitationId;
           return invitation->IsOpen && (id == row.InvitationId1 || id == row.InvitationId2 || id == row.InvitationId3);
         });
}
// The flags of the results mean the opposite of those in ThemeGlobalRewards: there they tell what
// was taken, here what can be taken now.
List<Ref<TGlobalReward>> GlobalDatas::GetThemeWarorderCanReward(int groupId) {
  const auto& theme = Datas<ThemeWarOrder>();
  const auto group = GetMetaData<StdInvitationGroup>(groupId);
  List<Ref<TGlobalReward>> waiting;
  // Without the number of buyers no threshold can be judged, so nothing is offered. Missing
  // ThemeGlobalRewards, however, are read below as nothing taken yet.
  if (!group || !theme.ThemeGlobalRewardInfo) return waiting;
  const bool isBuyer = HasBought(groupId, *group);
  for (const auto& row : RowsWhere(&StdInvitationGlobalReward::GlobalRewardGroupID, group->GlobalRewardGroupID)) {
    if (int(theme.ThemeGlobalRewardInfo->Num) < row->buyPlayerNum) continue;
    const auto taken = theme.ThemeGlobalRewards
                           ? FindBy(theme.ThemeGlobalRewards->GlobalRewards, &TGlobalReward::GlobalRewardID, row->ID)
                           : nullptr;
    // The free half only needs to be untaken; the paid half also needs a purchase. A buyer who
    // took only the free half gets the row with Recharge alone, while for a non-buyer that row is
    // dropped.
    const bool free = !taken || !taken->Free, paid = isBuyer && (!taken || !taken->Recharge);
    if (free || paid)
      waiting.push_back(TGlobalReward{.GlobalRewardID = std::uint32_t(row->ID), .Recharge = paid, .Free = free});
  }
  return waiting;
}
// Highest means the largest buyPlayerNum among the rewards taken, not the largest id.
std::uint32_t GlobalDatas::GetGlobalInvitationAwardsId(std::uint32_t groupId) {
  const auto& theme = Datas<ThemeWarOrder>();
  const auto group = GetMetaData<StdInvitationGroup>(groupId);
  if (!theme.ThemeGlobalRewards || !theme.ThemeGlobalRewardInfo || !group) return 0;
  const bool isBuyer = HasBought(groupId, *group);
  std::uint32_t highest = 0;
  int players = 0;
  for (const auto& taken : theme.ThemeGlobalRewards->GlobalRewards) {
    const auto row = GetMetaData<StdInvitationGlobalReward>(taken->GlobalRewardID);
    // For a buyer only rewards with the paid half taken count, for others only those without it.
    // Of rewards taken at 100 and 300 players the second wins; between equal numbers the first one
    // found stays.
    if (row && taken->Recharge == isBuyer && row->buyPlayerNum > players) {
      players = row->buyPlayerNum;
      highest = taken->GlobalRewardID;
    }
  }
  return highest;
}

// Falls back on the first group when none is running, so a result doesn't prove that its activity
// is on. The loop doesn't stop at a match: if several run, the last one wins.
Ref<TInvitationGroup> GlobalDatas::GetStageThemeWarGroupData() {
  const auto groups = Datas<Carnival>().GetCarnivalInviationGroupsByType(kThemePasses);
  Ref<TInvitationGroup> running = groups.empty() ? nullptr : groups[0];
  for (const auto& group : groups) {
    const auto row = GetMetaData<StdInvitationGroup>(group->GroupID);
    const auto activity = row ? Datas<Activities>().GetActivityEntryByActivityId(row->ActivityID) : nullptr;
    // The start belongs to the period and the stop doesn't: an activity from 100 to 200 runs at
    // 100 but no longer at 200.
    if (activity && activity->StartTime <= CurServerTime() && CurServerTime() < activity->StopTime) running = group;
  }
  return running;
}
std::string GlobalDatas::GetStateRuntTime() { return ""; }

// Checks the entry and its BaseData together, so callers need only test for null. The pointer
// leads into the store's own entry and is meant for use at once, not for keeping.
static const PROTO_ACTIVITY_CYCLE::TAC* PeaksEvent() {
  constexpr std::uint32_t kPeaks = 101051;   // of CycleActivities
  const auto* event = Datas<CycleActivities>().CycleActivityDic.TryGet(kPeaks);
  return event && *event && (*event)->BaseData ? &**event : nullptr;
}
// The event's Param carries the group's id as text. An id comes back even without the event, so
// this can't tell whether the event is on.
int GlobalDatas::SeasonPass() {
  constexpr int kWithoutEvent = 5001;   // of StdInvitationGroup
  const auto* event = PeaksEvent();
  return event ? ParseOrZero(ToText(event->BaseData->Param)) : kWithoutEvent;
}
// The entry must be marked open and the time must lie within its period; neither alone will do.
// The time is read once, so both ends are compared with the same moment.
static Row<StdInvitationGroup> PassThatIsOn(int id) {
  const auto pass = FindMetaData<StdInvitationGroup>(id);
  const auto entry = pass ? Datas<Activities>().GetActivityEntryByActivityId(pass->ActivityID) : nullptr;
  const std::int64_t now = CurServerTime();
  const bool isOn = entry && entry->Status == PROTO_ACTIVITY::EActivityStatus_Open && entry->StartTime <= now &&
                    now < entry->StopTime;
  return isOn ? pass : Row<StdInvitationGroup>();
}
Row<StdInvitationGroup> GlobalDatas::PeaksPass() {
  // PeaksEvent is asked separately because SeasonPass would otherwise supply its fallback group,
  // which might be on by its own activity.
  return GameUtil::IsFunctionActive(FunctionSwitch::PeakCombat) && PeaksEvent() ? PassThatIsOn(SeasonPass())
                                                                                : Row<StdInvitationGroup>();
}
// The row's own IsOpen must be 1 as well, on top of a running activity.
Row<StdInvitationGroup> GlobalDatas::LadderPass() {
  const auto pass = PassThatIsOn(kLadderPass);
  return pass && pass->IsOpen == 1 ? pass : Row<StdInvitationGroup>();
}
