// Opens and closes groups of tasks, as levels and other tasks allow.
#include "data/global/port/port_tasks.h"

#include <functional>

#include "data/global/player/player.h"
#include "data/global/port/port_buildings.h"
#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_NAVALPORTBUILDING.h"
#include "messages/PROTO_NAVALPORT_TASK.h"
#include "messages/PROTO_ROLE.h"
#include "tables/StdTaskManage.h"
using namespace PROTO_NAVALPORT_TASK;
using Groups = BuildingTaskData::Groups;

// Decides which groups of tasks are open, puts them in order and picks what the port's main screen
// shows. SortAndScreenAllTaskList drives this: it moves groups between the open and closed lists,
// sets the current main group, and then rebuilds the shown list and the red points from the
// result. It has to run again after a change in levels, limits or statuses, since nothing here
// watches them. The remaining functions find a task's group and choose its button and guide. Tasks
// need both their data and their row set beforehand, as the code reads both directly.
enum { Running, Complete, Rewarded, Overdue };   // status
static int StatusOf(const BuildingTaskTTask& task) { return int(task.TTaskData()->status); }
static bool IsOver(const BuildingTaskTTask& task) { return StatusOf(task) == Rewarded || StatusOf(task) == Overdue; }

// The needed task is looked up as the head of a group, and only a reward already taken counts. The
// closed lists are searched too, because a branch moves there once its reward is taken. A number
// below 1 means that nothing is needed.
bool GlobalDatas::GetNeedTaskFinish(const BuildingTaskDataJH& group) {
  const int needed = group.MianTasks->StdTaskData()->needTesk;
  const BuildingTaskData& tasks = Datas<BuildingTaskData>();
  if (needed < 1) return true;
  for (const Groups* groups : {&tasks.ZhiXianTaskList, &tasks.UnOpenZhiXianTaskList, &tasks.MeiRiTaskList,
                               &tasks.UnOpenMeiRiTaskList, &tasks.ZhuXianTaskList})
    if (const auto before = ValueAt(*groups, needed); before && StatusOf(*before->MianTasks) == Rewarded) return true;
  return false;
}

// Locked buildings don't count: with unlocked ones at 3 and 5 and a locked one at 7 the result is
// 5. It is 0 when none is unlocked.
int GlobalDatas::GetBuildingZDLevel(int group) {
  int highest = 0;
  for (const int building : ValueAt(DicBuildZuHe(), group))
    if (Datas<PortBuildings>().IsBuildingUnlock(building))
      highest = std::max(highest, int(Datas<PortBuildings>().GetNavalBuildingLevel(building)));
  return highest;
}

// Daily tasks are for one level of a building, branches for it and all above.
static bool IsForPlayer(const BuildingTaskDataJH& group) {
  // Before the player's info is there, the level counts as 0.
  const auto role = Datas<Player>().PlayerInfo;
  return GetNeedTaskFinish(group) && (role ? int(role->Level) : 0) >= group.MianTasks->StdTaskData()->needLv;
}
// A daily group stays open after its reward is taken, and its weight sinks it to the end; only an
// overdue one closes. The limit must match exactly: a row for level 3 is closed when today's limit
// is 4.
static bool IsDailyOpen(const BuildingTaskDataJH& group) {
  const auto row = group.MianTasks->StdTaskData();
  return IsForPlayer(group) && StatusOf(*group.MianTasks) != Overdue &&
         Datas<BuildingTaskData>().GetBuildingLimitedLevelByID(row->buildingtype) == row->buildingLv;
}
// Unlike a daily group, a branch closes as soon as its reward is taken. A row for level 3 stays
// open at level 4 and above.
static bool IsBranchOpen(const BuildingTaskDataJH& group) {
  const auto row = group.MianTasks->StdTaskData();
  return IsForPlayer(group) && !IsOver(*group.MianTasks) && GetBuildingZDLevel(row->buildingtype) >= row->buildingLv;
}

static void Move(Groups& from, Groups& to, auto isMoving) {
  for (const auto& [id, group] : from)
    if (isMoving(*group)) to[id] = group;
  // Removal waits for a second pass, so that `from` doesn't change while it is being walked. Going
  // through the whole of `to` also clears groups that stood in both, so each ends up in one list
  // only.
  for (const auto& [id, group] : to) from.Remove(id);
}
// Refilling in ascending weight puts the groups in order, which rests on Dict being walked in the
// order of insertion. The entries are copied out before the clearing.
static void SortByWeight(Groups& groups) {
  List<std::pair<int, Ref<BuildingTaskDataJH>>> sorted;
  for (const auto& entry : groups) sorted.push_back(entry);
  Sort(sorted, [](auto& a, auto& b) { return a.second->MianTasks->GetWeight() < b.second->MianTasks->GetWeight(); });
  groups.Clear();
  for (const auto& [id, group] : sorted) groups.Add(id, group);
}
// Both passes ask the same test, so a group that the first one opens isn't closed again by the
// second. Sorting comes last, to include the newcomers.
static void Screen(Groups& open, Groups& closed, bool (*isOpen)(const BuildingTaskDataJH&)) {
  Move(closed, open, isOpen);
  Move(open, closed, std::not_fn(isOpen));
  SortByWeight(open);
}

// The port's main screen shows one task of each group: the first child that is still to do, else the head.
static Ref<BuildingTaskTTask> Shown(const BuildingTaskDataJH& group) {
  // A child at 2 of 3 is shown; at 3 of 3 it is passed over, even if its reward still waits.
  for (const Ref<BuildingTaskTTask>& child : group.ChildTasks)
    if (!IsOver(*child) && int(child->TTaskData()->progress1) < child->StdTaskData()->ConditionP1) return child;
  // Null when the head is over too, so the group shows nothing.
  return IsOver(*group.MianTasks) ? nullptr : group.MianTasks;
}
static void ListShown(BuildingTaskData& tasks) {
  List<Ref<BuildingTaskTTask>> shown;
  for (const Groups* groups : {&tasks.MeiRiTaskList, &tasks.ZhiXianTaskList})
    for (const auto& [id, group] : *groups) shown.push_back(Shown(*group));
  if (tasks.NowZhuXianTask) shown.push_back(Shown(*tasks.NowZhuXianTask));
  // Must come before the sort, whose comparison reads through each entry.
  std::erase(shown, nullptr);
  Sort(shown, [](auto& a, auto& b) { return a->GetWeight() < b->GetWeight(); });
  tasks.MainWinTaskList = shown;
}

void GlobalDatas::SortAndScreenAllTaskList(BuildingTaskData::BuildingTaskType type) {
  BuildingTaskData& tasks = Datas<BuildingTaskData>();
  const auto isAsked = [=](auto line) { return type == BuildingTaskData::e_AllTask || type == line; };
  if (isAsked(BuildingTaskData::e_MeiRiTask)) Screen(tasks.MeiRiTaskList, tasks.UnOpenMeiRiTaskList, IsDailyOpen);
  if (isAsked(BuildingTaskData::e_ZhiXianTask))
    Screen(tasks.ZhiXianTaskList, tasks.UnOpenZhiXianTaskList, IsBranchOpen);
  if (isAsked(BuildingTaskData::e_ZhuXianTask)) tasks.AutoSetNowZhuXianTask();
  // These two run whichever type was asked for, and after the screening, because they read the
  // open lists and NowZhuXianTask.
  ListShown(tasks);
  tasks.UpdateRedPointState();
}

// `taskrow` is the id of the group's head, the key of the lists. Closed groups are searched as
// well, so a task finds its group even while that isn't open.
Ref<BuildingTaskDataJH> GlobalDatas::GetMomTaskDataByID(const BuildingTaskTTask& task) {
  enum { Branch = 2, Daily };   // Tasktype
  const auto row = task.StdTaskData();
  const BuildingTaskData& tasks = Datas<BuildingTaskData>();
  List<const Groups*> places;
  if (row->Tasktype == Branch) places = {&tasks.ZhiXianTaskList, &tasks.UnOpenZhiXianTaskList};
  if (row->Tasktype == Daily) places = {&tasks.MeiRiTaskList, &tasks.UnOpenMeiRiTaskList};
  // Added for every type, so main tasks are found here, and the others fall back on it last.
  places.push_back(&tasks.ZhuXianTaskList);
  for (const Groups* groups : places)
    if (const auto group = ValueAt(*groups, row->taskrow)) return group;
  return nullptr;
}

// Complete and rewarded tasks share a button; for the rest the row decides, by whether it names a
// guide.
BuildingTaskButtonEnum GlobalDatas::GetTaskButtonState(const BuildingTaskTTask& task) {
  if (StatusOf(task) == Complete || StatusOf(task) == Rewarded) return e_LQ_Button;
  return task.StdTaskData()->buildingguideButton >= 1 ? e_QW_Button : e_WWC_Button;
}
BuildingTaskButtonEnum GlobalDatas::GetTaskButtonState(const List<Ref<BuildingTaskTTask>>& tasks) {
  // Also the answer for an empty list.
  BuildingTaskButtonEnum state = e_LQ_Button;   // the later one of the enumeration wins
  for (const Ref<BuildingTaskTTask>& task : tasks) state = std::max(state, GetTaskButtonState(*task));
  return state;
}
// Only a running task leads anywhere; a negative number in the row becomes 0, which means no
// guide.
int GlobalDatas::GetGuidID(const BuildingTaskTTask& task) {
  return StatusOf(task) == Running ? std::max(task.StdTaskData()->buildingguideButton, 0) : 0;
}
// The head is asked only if there are no children. Otherwise the first child with a guide wins: 0,
// 12 and 7 give 12.
int GlobalDatas::GetGuidID(const BuildingTaskDataJH& group) {
  if (group.ChildTasks.empty()) return GetGuidID(*group.MianTasks);
  for (const Ref<BuildingTaskTTask>& child : group.ChildTasks)
    if (const int guide = GetGuidID(*child)) return guide;
  return 0;
}
