// Chance. Tests call SeedRandom for runs that repeat.
#pragma once
#include <cstdint>
#include <glm/glm.hpp>
#include <utility>

#include "engine/lang/list.h"

int RandomRange(int from, int to);         // without `to`; `from` when the range is empty
float RandomRange(float from, float to);   // with both ends
glm::vec2 RandomInCircle();                // of radius 1
void SeedRandom(std::uint32_t seed);

namespace GameUtil {
template <class T>
void Shuffle(List<T>& array) {   // every order is as likely as any other
  for (int i = 0; i < int(array.size()); ++i) std::swap(array[i], array[RandomRange(i, int(array.size()))]);
}
}
