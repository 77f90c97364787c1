#include "data/global/player/prompted_task.h"

#include "core/device/game_prefs.h"
#include "core/text/dates.h"
#include "core/text/numbers.h"
#include "core/text/server_time.h"
#include "data/global/activities/beginners.h"
#include "data/global/player/player.h"
#include "data/global/player/tasks.h"
#include "data/global/records.h"
#include "data/global/shops/shelves.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_TASK.h"
#include "tables/StdCampaignCheckPoint.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdTask.h"
#include "tables/StdTaskMainLine.h"
#include "tables/StdTaskManage.h"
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

// When each hint was last given. One that he didn't follow steps back for a day, and the others take turns.
static std::string DaysKey() { return "PromptedOn_" + Datas<Player>().RoleId(); }
static Dict<int, int> DaysOfHints() {
  const List<int> pairs = GameUtil::ConvertStr2List(GamePrefs::GetString(DaysKey()));
  Dict<int, int> days;
  for (std::size_t i = 0; i + 1 < pairs.size(); i += 2) days[pairs[i]] = pairs[i + 1];
  return days;
}
static int Today() {
  constexpr int kMorning = 5 * 3600;
  return LocalTime(CurServerTime() - kMorning).DayNumber();
}
void RememberPrompted(int hint) {
  Dict<int, int> days = DaysOfHints();
  if (ValueAt(days, hint) == Today()) return;
  days[hint] = Today();
  List<int> pairs;
  for (const auto& [id, day] : days) pairs.push_back(id), pairs.push_back(day);
  GamePrefs::SetString(DaysKey(), GameUtil::ConvertList2Str(pairs));
}

// What comes first, by this: today's hint, then those that have waited, everyday tasks, and the last day's hint.
static auto OrderOf(int id, bool isHint, int order) {
  const Dict<int, int> days = DaysOfHints();
  const int today = Today(), day = isHint ? ValueAt(days, id) : 0;
  int last = 0;   // day before today that had one
  for (const auto& [hint, other] : days)
    if (other < today) last = std::max(last, other);
  return std::tuple(day != today, day && day == last, !isHint, day, order);
}
static auto OrderOf(const Ref<TTaskInfo>& task) {
  const auto row = RowOf(*task);
  return OrderOf(row->protoID, row->taskType == ETaskType_Guide, row->promptorder);
}

Ref<TTaskInfo> PromptedTask() {
  const auto& tasks = Datas<Tasks>();
  List<Ref<TTaskInfo>> open = Where(tasks.GetMTaskInfos(ETaskType_Guide),
                                    [](auto& task) { return IsPrompted(*task) && IsForRank(*RowOf(*task)); });
  for (const auto& task : tasks.GetMTaskInfos(ETaskType_Everyday))
    if (IsPrompted(*task)) open.push_back(task);
  Sort(open, [](auto& a, auto& b) { return OrderOf(a) < OrderOf(b); });
  return open.empty() ? nullptr : open[0];
}

static bool HasHer(const StdTaskMainLine& stop) {   // bought or drawn meanwhile
  const auto task = GetMetaData<StdTaskManage>(stop.taskId);
  const auto ship = task ? GetMetaData<StdItem_Stuff>(task->unLvReward1) : Row<StdItem_Stuff>();
  return ship && HeldLike(*ship) > 0;
}
MainTasks::Stop PromptedShip() {
  const MainTasks::Stop stop = MainTasks::WhereIs(MainTasks::Chain()).current;
  const bool isAhead = stop && stop->missionsType == MainTasks::Ship &&
                       MainTasks::StateOf(*stop) == MainTasks::State::Running && Datas<NoviceGuidance>().IsGuide;
  if (!isAhead || HasHer(*stop)) return {};
  const auto task = PromptedTask();
  return !task || OrderOf(stop->taskId, true, 0) < OrderOf(task) ? stop : MainTasks::Stop();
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
