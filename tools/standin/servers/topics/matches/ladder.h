#pragma once
#include "tools/standin/servers/world/room.h"

namespace standin {
void PayDivisions(Room& room);   // of the ladder, as far as he has climbed: each once
}
