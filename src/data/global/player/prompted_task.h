// The one open task that the player is told of: a hint for his rank, else an everyday one. The lobby's strip and the
// secretary ask.
#pragma once
#include <string>

#include "data/global/activities/main_tasks.h"
#include "engine/lang/ref.h"

namespace PROTO_TASK {
struct TTaskInfo;
}

Ref<PROTO_TASK::TTaskInfo> PromptedTask();   // none: nothing is open
// The lobby's strip has the ship that the main voyage leads to among the hints. None: it isn't her turn.
MainTasks::Stop PromptedShip();
void RememberPrompted(int hint);                                // it stands there; tomorrow others come first
bool IsOfCareer(const PROTO_TASK::TTaskInfo& task);             // it is done in the career
std::string CareerStageOf(const PROTO_TASK::TTaskInfo& task);   // the name of the stage that it asks for; or empty
