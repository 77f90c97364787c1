// What others change aboard a captain's ships; his client is told.
#pragma once
#include "tools/standin/servers/room.h"

namespace standin {
void GiveShip(Room& room, std::uint32_t shipId);   // unless he has her
void Mount(Room& room, std::uint32_t shipId, std::uint32_t slot,
           std::uint32_t weaponId);                                                      // 0: takes down what is there
void Load(Room& room, std::uint32_t weaponId, std::uint32_t slot, std::uint32_t ball);   // 0: the slot is emptied
}
