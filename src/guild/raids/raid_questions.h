// What the player is asked before he pays for a raid.
#pragma once
#include <cstdint>

void AskToEndRest(std::uint32_t raid, std::int64_t left);   // in seconds
void AskToOpenRaid(std::uint32_t raid);                     // for the first price that can be paid
