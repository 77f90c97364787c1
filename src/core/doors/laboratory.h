// Ways up to the battle laboratory.
#pragma once
#include "engine/lang.h"

namespace PROTO_LABORATORY {
struct TTacticalManual;
}

void ShowNewTacticalBook(const Ref<PROTO_LABORATORY::TTacticalManual>& book);   // which the player has just got
