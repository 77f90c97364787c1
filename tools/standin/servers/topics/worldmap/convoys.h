// Convoys of the world map: what those who sail them and those who raid them share.
#pragma once
#include "tools/standin/servers/world/room.h"

namespace standin {
void TellEscortsToday(Room& captain);   // what he may still do
void RefuseConvoy(Room& captain, std::uint32_t why);   // an EErrorCode
std::uint32_t CargoFrom(int pool);      // StdSLGCargo, drawn
void RaidHisConvoy(Room& captain);      // convoy_raids.cpp: somebody may have tried, on its way
}
