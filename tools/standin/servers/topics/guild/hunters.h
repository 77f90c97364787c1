// A fight with the beast that a fleet hunts: fleet_boss.cpp
#pragma once
#include "tools/standin/servers/topics/matches/reports.h"

namespace standin {
std::uint32_t WhyNoHunt(Room& captain);   // PROTO_ERROR; 0: he may sail against it
Mission HuntOf(Room& fleet);              // without ships; afterwards it is weaker
}
