// A season's pass at level 12: half of it was claimed, the paid tracks are locked; the peaks' pass is open on all.
#include "../opener.h"
#include "core/text/server_time.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/carnival/carnival_rules.h"
#include "data/global/carnival/open_combat_param.h"
#include "data/tables/queries.h"
#include "events/passes/InvationCostDialogUILogic.h"
#include "events/passes/shows.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_CARNIVAL_PARTY.h"
#include "tables/StdInvitation.h"
#include "tables/StdInvitationGroup.h"
#include "tables/StdInvitationTask.h"
#include "tables/StdTaskManage.h"
#include "ui/framework/screen.h"
using namespace PROTO_CARNIVAL_PARTY;

// Collects the passes and the tasks of four groups in two messages and hands each over once, after
// the loop. The activities are registered on the way, group by group. Times are counted from the
// moment of the call, so a later call moves the seasons along.
static void Begin() {
  TSM_INVITATION passes{.IsInit = true};
  TSM_TASK tasks{.IsInit = true};
  const auto now = std::uint32_t(CurServerTime());
  for (const int group : {1001, 1002, 5001, 6001}) {
    Ref<TInvitationGroup> pass = TInvitationGroup{.Level = 12, .Exp = 6, .GroupID = std::uint32_t(group)};
    for (const auto& track : GetCarnivalInvitations(group)) {
      // A track without a recharge is open in each group; those with one are open in group 5001
      // alone.
      Ref<TInvitation> own =
          TInvitation{.InvitationId = std::uint32_t(track->ID), .IsOpen = !track->recharge || group == 5001};
      // The test of IsOpen is part of the loop's condition, so a locked track gets no rewards
      // listed. On an open one, levels 1 to 7 are EGetaward and 8 to 12 are EComplete, which ends
      // at the Level of 12 set above.
      for (std::uint32_t level = 1; own->IsOpen && level <= 12; ++level)
        own->RewardList.push_back(Reward{.Level = level, .Status = level < 8 ? EGetaward : EComplete});
      pass->Invitations.push_back(own);
    }
    passes.InvitationGroups.push_back(pass);
    const int activity = GetStdInvitationGroup(group)->ActivityID;
    // An entry that is already there is kept and just its times change; a new one, with nothing
    // but the id, is made where there is none.
    Ref<PROTO_ACTIVITY::TActivity> entry = Datas<Activities>().GetActivityEntryByActivityId(activity);
    if (!entry) entry = PROTO_ACTIVITY::TActivity{.id = std::uint32_t(activity)};
    // Sixty days with the present in the middle, so the season is running whenever the check is
    // made.
    entry->StartTime = now - 30 * 86'400;
    entry->StopTime = now + 30 * 86'400;   // the lobby's own may end tonight
    Datas<Activities>().AddActivityEntry(activity, entry);
    for (const auto& list : RowsWhere(&StdInvitationTask::InvitationGroupID, group)) {
      Ref<TTaskGroup> own = TTaskGroup{.GroupID = std::uint32_t(group), .TaskGroupID = std::uint32_t(list->ID)};
      // Starts again at 0 for each list, so each has its own two finished tasks.
      std::uint32_t place = 0;
      for (const auto& task : RowsWhere(&StdTaskManage::Taskgroup, list->ID)) {
        // The first two tasks reach their full ConditionP1, with Status 2 and then 1 from 2 -
        // place. The rest stand at Progress 1 with Status 0. A list of four thus reads 2, 1, 0, 0.
        own->TaskLists.push_back(TTask{.Id = ToText(task->protoID),
                                       .StdId = std::uint32_t(task->protoID),
                                       .Progress = place < 2 ? std::uint32_t(task->ConditionP1) : 1,
                                       .Status = place < 2 ? 2 - place : 0});
        ++place;
      }
      tasks.TaskGroups.push_back(own);
    }
  }
  // Both messages go in whole, after the four groups are complete.
  Datas<Carnival>().SetCarnivalInfo(passes);
  Datas<Carnival>().SetCarnivalTaskInfo(tasks);
}
static const Opener kOpeners[] = {
    {"PeaksCombatUILogic",
     [] {
       // The screen gets no more than a group id, so the passes, tasks and times behind it must be
       // stored first. The same holds for the entries below that begin with Begin.
       Begin();
       OpenByName("PeaksCombatUILogic", OpenCombatParam{.groupId = 5001});
     }},
    {"IntegrationWarorderUILogic",
     [] {
       Begin();
       OpenByName("IntegrationWarorderUILogic", OpenCombatParam{.groupId = 1001});
     }},
    {"CarnivalActivityUILogic",
     [] {
       Begin();
       OpenByName("CarnivalActivityUILogic", 1001);
     }},
    {"CarnivalActivityRankUILogic",
     [] {
       Begin();
       OpenByName("CarnivalActivityRankUILogic", 1001);
     }},
    {"PeaksCombatBuyUILogic",
     [] {
       Begin();
       OpenByName("PeaksCombatBuyUILogic", 6001);
     }},
    {"IntegrationWarorderBuyUILogic",
     [] {
       Begin();
       OpenByName("IntegrationWarorderBuyUILogic", 1001);
     }},
    {"BuyCarnivalInvationUILogic",
     [] {
       Begin();
       OpenByName("BuyCarnivalInvationUILogic", 1001);
     }},
    {"CarnivalInvationPreviewLogic",
     [] {
       Begin();
       OpenByName("CarnivalInvationPreviewLogic", 1001);
     }},
    {"InvationCostDialogUILogic",
     [] {
       Begin();
       // Takes one track's row from the table, where the screens above take a whole group.
       InvationCostDialogUILogic::Ask(GetMetaData<StdInvitation>(60012));
     }},
    {"PeaksCombatRewardLevelUpShowLogic",
     [] {
       Begin();
       // The 8 matches the first level whose rewards Begin leaves at EComplete.
       ShowNewPassLevels(1001, 8);
     }},
    {"PeaksCombatRankUILogic", [] { OpenByName("PeaksCombatRankUILogic", 3001); }},
    {"ThemeWarorderBuyUILogic", [] { OpenByName("ThemeWarorderBuyUILogic", 30012); }},
    {"PeaksCombatUnLockUILogic", [] { OpenByName("PeaksCombatUnLockUILogic", 50012); }},
    {"PeaksCombatRewardShowLogic",
     [] { OpenByName("PeaksCombatRewardShowLogic", GetStdInvitationAwardsAndBigSingLevel(10011, 0, 3, 7, true)); }},
};
