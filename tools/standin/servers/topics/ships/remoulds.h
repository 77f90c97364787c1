// Parts of ships of six stars that carry another property.
#pragma once
#include "tools/standin/servers/world/room.h"

namespace standin {
void FreeParts(Room& room);   // tells of those that may be remoulded since a ship has risen
}
