// What the events at the long voyage's lighthouses bring.
#pragma once
#include "tools/standin/servers/world/room.h"

struct StdPeriodEvent;
namespace PROTO_PERIODACTIVITY {
struct TPeriodInfo;
}

namespace standin {
void BringAbout(Room& room, PROTO_PERIODACTIVITY::TPeriodInfo& voyage, const StdPeriodEvent& event,
                std::uint32_t choice);   // a ship or a team of skills, if he was asked
}
