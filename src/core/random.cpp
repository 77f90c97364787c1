// One generator for all that the game leaves to chance.
#include "core/random.h"

#include <cmath>
#include <random>

// The generator is built on the first call, so code that runs during start-up can draw from it
// too.
static std::mt19937& Generator() {
  static std::mt19937 generator{std::random_device{}()};
  return generator;
}

int RandomRange(int from, int to) {
  // The distribution includes both its ends, hence `to - 1`: 0 and 3 give 0, 1 or 2.
  return to > from ? std::uniform_int_distribution(from, to - 1)(Generator()) : from;
}
float RandomRange(float from, float to) { return from + (to - from) * float(Generator()()) / float(Generator().max()); }
glm::vec2 RandomInCircle() {
  // The root spreads the points evenly over the area: a quarter of them falls within radius 0.5.
  const float angle = RandomRange(0.f, glm::radians(360.f)), off = std::sqrt(RandomRange(0.f, 1.f));
  return {off * std::cos(angle), off * std::sin(angle)};
}
void SeedRandom(std::uint32_t seed) { Generator().seed(seed); }
