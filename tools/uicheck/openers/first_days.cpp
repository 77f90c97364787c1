// What a newcomer meets: the adjutant, and the voyage with one prize taken and the next one waiting.
#include "../opener.h"
#include "data/global/activities/beginners.h"
#include "data/global/activities/main_tasks.h"
#include "data/global/player/tasks.h"
#include "data/tables/queries.h"
#include "guide/GuideConversationUILogic.h"
#include "guide/lesson/GuideUILogic.h"
#include "messages/PROTO_NOVICE_GUIDANCE.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "tables/StdSteps.h"
#include "tables/StdTaskMainLine.h"
#include "tasks/courses/GuideSelectShipUILogic.h"
#include "tasks/courses/GuideTaskUILogic.h"
#include "tasks/voyage/NewFunctionUILogic.h"
#include "tasks/voyage/SkippedTasksUILogic.h"
#include "tasks/voyage/TaskChainUILogic.h"
using namespace PROTO_TASKMANAGE;

// Gives the opening stops of the main chain a made-up progress, by position: stops one and two get
// ETaskStatus_getaward, the third ETaskStatus_complete, the fourth to sixth ETaskStatus_runing.
// The ids come from the chain itself, so a change in the table needs no change here.
static void Sail() {
  constexpr std::uint32_t states[] = {ETaskStatus_getaward, ETaskStatus_getaward, ETaskStatus_complete,
                                      ETaskStatus_runing,   ETaskStatus_runing,   ETaskStatus_runing};
  std::size_t place = 0;
  for (const auto& stop : MainTasks::Chain()) {
    // Ends the walk after six stops, before states[place] could be read past its end. A shorter
    // chain simply leaves the last statuses unused.
    if (place == std::size(states)) break;
    // Stored under the task id, so a second run overwrites the same records. The flag place == 3
    // marks the fourth stop, the first of the running ones, as skipped.
    Datas<NoviceGuidance>().MainlineGuidance[std::uint32_t(stop->taskId)] =
        TaskInfo{.taskstdid = std::uint32_t(stop->taskId), .status = states[place], .isskip = place == 3};
    ++place;
  }
}
static void Talk() {
  constexpr int kTalk = 1;   // Type
  // Takes the first step in the table whose Type is 1, so no step id is fixed here.
  Open<GuideConversationUILogic>(FirstRow<StdSteps>([](auto& step) { return step.Type == kTalk; }));
}
static void Learn() {   // two types of ships, and half of the first round
  for (const std::uint32_t type : {1, 2})
    Datas<NoviceGuidance>().UpdateGuidanceWarshipInfo(
        PROTO_NOVICE_GUIDANCE::WarshipInfo{.WarshipTypeID = type, .IsLock = true});
  // Both lessons are stored as complete, keyed by the same id that they carry inside.
  for (const std::uint32_t lesson : {191011, 191012})
    Datas<Tasks>().NewGuideShipTaskDic[lesson] = TaskInfo{.taskstdid = lesson, .status = ETaskStatus_complete};
}
static const Opener kOpeners[] = {{"GuideTaskUILogic",
                                   [] {
                                     // The records go in first, so that the screen finds them when
                                     // it is built.
                                     Learn();
                                     Open<GuideTaskUILogic>(1);
                                   }},
                                  {"GuideSelectShipUILogic",
                                   [] {
                                     Learn();
                                     Open<GuideSelectShipUILogic>();
                                   }},
                                  {"TaskChainUILogic",
                                   [] {
                                     Sail();
                                     Open<TaskChainUILogic>();
                                   }},
                                  {"SkippedTasksUILogic",
                                   [] {
                                     Sail();
                                     Open<SkippedTasksUILogic>();
                                   }},
                                  {"NewFunctionUILogic",
                                   [] {
                                     // This screen has its own Show, which is given the first main
                                     // line row of the Function type.
                                     NewFunctionUILogic::Show(FirstRow<StdTaskMainLine>(
                                         [](auto& stop) { return stop.missionsType == MainTasks::Function; }));
                                   }},
                                  {"GuideConversationUILogic", Talk},
                                  {"GuideUILogic", [] {
                                     Open<GuideUILogic>();
                                     // The line can be spoken once the screen exists, hence Open
                                     // before GetUI.
                                     GetUI<GuideUILogic>().Say(1000002);
                                   }}};
