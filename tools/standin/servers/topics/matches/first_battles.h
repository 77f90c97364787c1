// What a day's first battles pay beside: with a ship that earns more, and to who wears a high title.
#pragma once
#include "tools/standin/servers/world/room.h"

namespace PROTO_MATCH {
struct TReportPlayer;
}
namespace PROTO_WARSHIP {
struct TWarshipData;
}

namespace standin {
void BeginFirstBattles(PROTO_WARSHIP::TWarshipData& ship);
void PayFirstBattle(Room& lobby, PROTO_MATCH::TReportPlayer& entry);
void PayForTitle(Room& lobby, PROTO_MATCH::TReportPlayer& entry, bool isLadder);   // topics/player/looks.cpp
}
