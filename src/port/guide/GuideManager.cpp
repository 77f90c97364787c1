// When each thing is explained.
#include "port/guide/GuideManager.h"

#include "core/device/game_prefs.h"
#include "core/game_manager.h"
#include "core/lookups/global_variables.h"
#include "data/global/player/player.h"
#include "data/global/player/whole_datas.h"
#include "data/global/port/building_tasks.h"
#include "data/global/records.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_NAVALPORT_TASK.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "port/guide/NPGuidTask.h"
#include "tables/StdTaskManage.h"
using namespace PROTO_TASKMANAGE;

namespace {
struct Stage {
  NpGuide id;
  const char* name;
  int task, status;   // of the port's tasks: begins when it stands there; 0: at once
  int last;           // is needless once this one's reward was taken; 0: never
};
// Row n - 1 belongs to stage n of NpGuide, and the lookups below rely on that.
// NpGuide_NavalPortEnter is 0, has no row and must not be passed to them. The names are the keys
// under which a device remembers what was seen: a changed name would make it forget.
constexpr Stage kStages[] = {
    {NpGuide_NavalPortInto, "NpGuide_NavalPortInto", 100101, ETaskStatus_complete, 100101},
    {NpGuide_NavalPortFirstTask, "NpGuide_NavalPortFirstTask", 0, 0, 100101},
    {NpGuide_ShipyardUnlock, "NpGuide_ShipyardUnlock", 100102, ETaskStatus_complete, 100102},
    {NpGuide_MessageEnter, "NpGuide_MessageEnter", 100104, ETaskStatus_runing, 100104},
    {NpGuide_MaterialBuildingUnlock, "NpGuide_MaterialBuildingUnlock", 100105, ETaskStatus_complete, 100105},
    {NpGuide_AssemblyBuilding, "NpGuide_AssemblyBuilding", 100108, ETaskStatus_runing, 100108},
    {NpGuide_VisitGuide, "NpGuide_VisitGuide", 0, 0, 0},
    {NpGuide_ArsenalUnlock, "NpGuide_ArsenalUnlock", 100202, ETaskStatus_complete, 100202},
    {NpGuide_MoneyBuildingUnlock, "NpGuide_MoneyBuildingUnlock", 100302, ETaskStatus_complete, 100302},
    {NpGuide_MilitarySchoolUnlock, "NpGuide_MilitarySchoolUnlock", 100402, ETaskStatus_complete, 100402}};

struct PortGuide : Facet {   // it ends with the player's state
  ~PortGuide() override {
    // On quitting, the task is let go without being deleted, for its destructor would call Rest
    // and ask for the guide's screen while the game is going down.
    if (GameManager::IsQuitting()) (void)task.release();
  }
  std::unique_ptr<NPGuidTask> task;
};
}   // namespace
// A task that is over stays in PortGuide until the next one replaces it, but counts as none.
static NPGuidTask* Running() {
  const auto& task = Datas<PortGuide>().task;
  return task && !task->IsOver() ? task.get() : nullptr;
}

bool GuideManager::GetGuideEndAboatByIndex(NpGuide stage) {
  return HasSeen(ToText(PrefsType_NPGuide), kStages[stage - 1].name);
}
void GuideManager::SaveCurrentGuide(NpGuide stage) { NoteSeen(ToText(PrefsType_NPGuide), kStages[stage - 1].name); }

// A task that lacks its table row or its server data counts as not having the status.
static bool HasStatus(const Ref<BuildingTaskTTask>& task, int id, int status) {
  return task && task->StdTaskData() && task->TTaskData() && task->StdTaskData()->protoID == id &&
         int(task->TTaskData()->status) == status;
}
// Notes the stages that the player has outrun. It stops at the first one whose last task has not
// had its reward taken: with 100101 rewarded and 100102 not, the first two stages are noted and
// the walk ends at the third.
static void GuideNavalJuageTask() {
  for (const Stage& stage : kStages) {
    if (stage.last == 0 || GuideManager::GetGuideEndAboatByIndex(stage.id)) continue;
    const auto group = ValueAt(Datas<BuildingTaskData>().ZhuXianTaskList, stage.last);
    if (!group || !HasStatus(group->MianTasks, stage.last, ETaskStatus_getaward)) return;
    GuideManager::SaveCurrentGuide(stage.id);
    // Whatever stage is being explained ends here, and FinishTask notes that stage under its own
    // name.
    if (const auto task = Running()) task->FinishTask();
  }
}
// Only the first stage not yet seen can begin. If its task doesn't stand as required, the later
// ones wait, even those whose own tasks do. NpGuide_VisitGuide has no task, so it begins once the
// six before it are seen.
static void GuideNavalInit() {
  if (Datas<WholeDatas>().NPGuideFinish() || GameUtil::GetStdGlobalVariablesInt(Variable::PortGuideIsOff) == 1) return;
  const auto due =
      std::ranges::find_if(kStages, [](auto& stage) { return !GuideManager::GetGuideEndAboatByIndex(stage.id); });
  // The due stage may be running already, and starting it again would take the player back to its
  // first step.
  if (due == std::end(kStages) || (Running() && Running()->Stage() == due->id)) return;
  const auto& tasks = Datas<BuildingTaskData>().MainWinTaskList;
  const bool begins =
      due->task == 0 || AnyOf(tasks, [&](auto& task) { return HasStatus(task, due->task, due->status); });
  if (!begins) return;
  auto& task = Datas<PortGuide>().task;
  // The old task must be gone before the new one is made. Its destructor may hide the guide's
  // screen, which in a plain assignment would happen after the new task had started.
  task = nullptr;
  task = std::make_unique<NPGuidTask>(due->id);
}
// The order matters: what is outdated is noted first, so that the second call picks a stage that
// is still needed.
void GuideManager::ReFreshGuideNaval() {
  GuideNavalJuageTask();
  GuideNavalInit();
}
void GuideManager::OnEnterBuilding() {
  if (const auto task = Running()) task->OnEnterBuilding();
}
