// What is seen of an island, what ships run into, and what hides them is the same ground. Lengths are metres.
#pragma once
#include "engine/land/noise.h"
#include "engine/lang/list.h"

namespace land {
struct Island {
  float seed = 0;
  glm::vec2 size{0};
  float height = 80;
  float HeightAt(glm::vec2 place) const;   // over x and z of its model; below 0: the sea bed
};

// Together as large as its land above the sea, as it lies in a scene: there the model's x runs the other way.
struct ShoreBox {
  glm::vec2 middle{0}, half{0};   // x and z, from the middle of the island
};
List<ShoreBox> ShoreOf(const Island& island);
}
