#include "data/global/player/prompted_task.h"

#include "core/device/game_prefs.h"
#include "core/text/dates.h"
#include "core/text/numbers.h"
#include "core/text/server_time.h"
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
  return row && row->isprompt > 0 && task.status <= ETaskStatus_runing;
}

// A hint that he was given on the last day and hasn't followed steps back for a day.
static std::string KeyOf(const char* what) { return Format("Prompted{0}_{1}", what, Datas<Player>().RoleId()); }
static int Today() {
  constexpr int kMorning = 5 * 3600;
  return LocalTime(CurServerTime() - kMorning).DayNumber();
}
void RememberPrompted(const TTaskInfo& task) {
  if (GamePrefs::GetInt(KeyOf("Day")) != Today()) {
    GamePrefs::SetString(KeyOf("Before"), GamePrefs::GetString(KeyOf("Today")));
    GamePrefs::SetString(KeyOf("Today"), "");
    GamePrefs::SetInt(KeyOf("Day"), Today());
  }
  List<int> told = GameUtil::ConvertStr2List(GamePrefs::GetString(KeyOf("Today")));
  if (told.Contains(int(task.taskid))) return;
  told.push_back(int(task.taskid));
  GamePrefs::SetString(KeyOf("Today"), GameUtil::ConvertList2Str(told));
}
static List<int> ToldOnLastDay() {
  const bool hasToldToday = GamePrefs::GetInt(KeyOf("Day")) == Today();
  return GameUtil::ConvertStr2List(GamePrefs::GetString(KeyOf(hasToldToday ? "Before" : "Today")));
}

Ref<TTaskInfo> PromptedTask() {
  const auto& tasks = Datas<Tasks>();
  List<Ref<TTaskInfo>> open = Where(tasks.GetMTaskInfos(ETaskType_Guide),
                                    [](auto& task) { return IsPrompted(*task) && IsForRank(*RowOf(*task)); });
  for (const auto& task : tasks.GetMTaskInfos(ETaskType_Everyday))
    if (IsPrompted(*task)) open.push_back(task);
  const List<int> old = ToldOnLastDay();
  const auto order = [&](const Ref<TTaskInfo>& task) {
    const auto row = RowOf(*task);
    return std::pair(row->taskType == ETaskType_Guide && old.Contains(row->protoID), row->promptorder);
  };
  Sort(open, [&](auto& a, auto& b) { return order(a) < order(b); });
  return open.empty() ? nullptr : open[0];
}

bool IsOfCareer(const TTaskInfo& task) {
  constexpr int kCareer = 73;   // Jump
  const auto row = RowOf(task);
  return row && row->Jump == kCareer;
}
std::string CareerStageOf(const TTaskInfo& task) {
  const auto stage =
      task.progress ? GetMetaData<StdCampaignCheckPoint>(int(task.progress)) : Row<StdCampaignCheckPoint>();
  return stage ? ToText(stage->name) : "";
}
