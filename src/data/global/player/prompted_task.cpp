/*
 * Picks the one task to show, and reads from a given task whether and how far it belongs to the
 * career. PromptedTask gathers guide and everyday tasks that pass IsPrompted, holds only the guide
 * ones against the player's rank, and returns the one with the lowest promptorder. The career
 * functions work on the task they are handed, whether it was picked or not.
 */
#include "data/global/player/prompted_task.h"

#include "data/global/player/player.h"
#include "data/global/player/tasks.h"
#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_TASK.h"
#include "tables/StdCampaignCheckPoint.h"
#include "tables/StdTask.h"
using namespace PROTO_TASK;

static Row<StdTask> RowOf(const TTaskInfo& task) { return GetMetaData<StdTask>(int(task.taskid)); }
static bool IsForRank(const StdTask& row) {
  const int rank = Datas<Player>().MilitaryRank();
  return row.need_MilitaryRankMin <= rank && rank <= row.need_MilitaryRankMax;
}
static bool IsPrompted(const TTaskInfo& task) {
  const auto row = RowOf(task);
  // Relies on the order of the statuses: whatever comes after running is left out.
  return row && row->isprompt > 0 && task.status <= ETaskStatus_runing;
}

Ref<TTaskInfo> PromptedTask() {
  const auto& tasks = Datas<Tasks>();
  // IsPrompted has to come first: it makes sure of the row that IsForRank, and later the sorting,
  // use unchecked.
  List<Ref<TTaskInfo>> open = Where(tasks.GetMTaskInfos(ETaskType_Guide),
                                    [](auto& task) { return IsPrompted(*task) && IsForRank(*RowOf(*task)); });
  for (const auto& task : tasks.GetMTaskInfos(ETaskType_Everyday))
    if (IsPrompted(*task)) open.push_back(task);
  Sort(open, [](auto& a, auto& b) { return RowOf(*a)->promptorder < RowOf(*b)->promptorder; });
  return open.empty() ? nullptr : open[0];
}

bool IsOfCareer(const TTaskInfo& task) {
  constexpr int kCareer = 73;   // Jump
  const auto row = RowOf(task);
  return row && row->Jump == kCareer;
}
std::string CareerStageOf(const TTaskInfo& task) {
  // A progress of 0 means that no stage is won yet, so the table isn't asked for it.
  const auto stage =
      task.progress ? GetMetaData<StdCampaignCheckPoint>(int(task.progress)) : Row<StdCampaignCheckPoint>();
  return stage ? ToText(stage->name) : "";
}
