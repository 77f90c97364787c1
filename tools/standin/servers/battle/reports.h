// What a battle was worth to one of its captains: the report that he reads, his pay, and what his tasks count.
#pragma once
#include "tools/standin/servers/battle/sea_battle.h"
#include "tools/standin/servers/room.h"

namespace standin {
void OfferCrate(Room& lobby);   // captain/after_battle.cpp: supplies that he has found, while there are some today
void TellOnlooker(Room& lobby, const SeaBattle& battle, int winner);
void Settle(Room& lobby, const SeaBattle& battle, const SeaCaptain& captain,
            int winner);   // who left early gets nothing
}
