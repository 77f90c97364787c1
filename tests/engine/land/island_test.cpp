#include "engine/land/island.h"

#include <gtest/gtest.h>

#include <cmath>

// Round each island: on the beach one stands in a box, and a little way out on the sea in none.
TEST(Island, BoxesEndWhereItsBeachDoes) {
  for (const land::Island& island :
       {land::Island{1, {900, 2400}, 150}, {3, {420, 300}, 60}, {50, {1300, 1300}, 420}, {43, {3200, 900}, 180}}) {
    const auto boxes = land::ShoreOf(island);
    const auto isHeld = [&](glm::vec2 place) {
      return std::ranges::any_of(boxes, [&](const land::ShoreBox& box) {
        const glm::vec2 off = glm::abs(place - box.middle) - box.half;
        return off.x < 0 && off.y < 0;
      });
    };
    int wrong = 0;
    for (int degrees = 0; degrees < 360; degrees += 5) {
      const glm::vec2 way(std::sin(glm::radians(float(degrees))), std::cos(glm::radians(float(degrees))));
      float out = 50;
      while (island.HeightAt(way * out) > 0) out += 5;
      const auto inScene = [&](float metres) { return way * metres * glm::vec2(-1, 1); };
      wrong += !isHeld(inScene(out - 40)) + isHeld(inScene(out + 40));
    }
    EXPECT_LE(wrong, 5) << island.seed << ": of 144 places";
    EXPECT_LT(boxes.size(), 70u);
  }
}
