// What a battle was worth to one of its captains: the report that he reads, his pay, and what his tasks count.
#pragma once
#include "tools/standin/servers/battle/sea_battle.h"
#include "tools/standin/servers/room.h"

namespace standin {
void Settle(Room& lobby, const SeaBattle& battle, const SeaCaptain& captain,
            int winner);   // who left early gets nothing
}
