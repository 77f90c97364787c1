// By which its clients tell a battle from others that are under way.
#pragma once
#include "tools/standin/servers/battle/battle.h"

namespace standin {
inline std::string NameOf(const SeaBattle& battle) { return "standin" + battle.talk; }
}
