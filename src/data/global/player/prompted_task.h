// The one open task that the player is told of, a hint for his rank or an everyday one: whichever the rules put first.
// The lobby's strip and the secretary ask.
#pragma once
#include <string>

#include "engine/lang/ref.h"

namespace PROTO_TASK {
struct TTaskInfo;
}

Ref<PROTO_TASK::TTaskInfo> PromptedTask();                      // none: nothing is open
bool IsOfCareer(const PROTO_TASK::TTaskInfo& task);             // it is done in the career
std::string CareerStageOf(const PROTO_TASK::TTaskInfo& task);   // the stage won last; empty: none yet
