// Chance. Tests call SeedRandom for runs that repeat.
#pragma once
#include <cstdint>

int RandomRange(int from, int to);         // without `to`; `from` when the range is empty
float RandomRange(float from, float to);   // with both ends
void SeedRandom(std::uint32_t seed);
