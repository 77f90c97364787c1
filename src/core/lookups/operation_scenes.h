// Seas of battles against the computer that aren't all here: they are fetched when somebody wants to go there.
#pragma once
#include <cstdint>

bool LacksSceneOf(std::uint32_t operation);   // of StdGlobalPVE
bool HasSceneFor(std::uint32_t operation);    // false: the player has been asked whether to fetch it
