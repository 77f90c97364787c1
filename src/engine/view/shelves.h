// Finds room for many small boxes in one large square: boxes of like height stand on a shelf.
#pragma once
#include <optional>
#include <vector>

#include "engine/view/shape.h"

namespace view {

class Shelves {
 public:
  explicit Shelves(int edge) : mEdge(edge) {}
  std::optional<ivec2> Place(ivec2 size);   // upper left corner, one pixel apart from all others; none: full
  int Edge() const { return mEdge; }

 private:
  struct Shelf {
    int top, height, used;
  };
  int mEdge, mNextTop = 1;
  std::vector<Shelf> mShelves;
};

}
