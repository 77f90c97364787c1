// What the battle's loading message says that everyone asks.
#pragma once
#include <cstdint>

int BattleMode();         // BATTLE_TYPE; 0: there is no battle
std::uint32_t MyCamp();   // of the local player
