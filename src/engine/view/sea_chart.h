// A sea of diamond-shaped grids seen from above: how deep or dry each is, and whose. Grid (x, y) is 1 wide and half as
// high, with its lower corner at ((x - y) / 2, (x + y) / 4).
#pragma once
#include <cstdint>
#include <vector>

#include "engine/view/shape.h"

namespace view {

struct SeaChart {
  enum Mark : std::uint8_t { Chosen = 1, HasRoom = 2, Hidden = 4 };   // HasRoom: its colour pulses; Hidden: by mist
  struct Grid {                                                       // as the shader reads it
    std::uint8_t owner = 0, before = 0;                               // places in `colours` from 1 on; 0: nobody
    std::uint8_t taken = 255;   // how far the owner's colour has come over the grid; 255: all the way
    std::uint8_t marks = 0;     // and, times 16, the eighth of a turn from which that colour comes
    bool operator==(const Grid&) const = default;
  };
  std::vector<float> heights;   // row by row, y * side + x: from -1, the deep, to 1, a hill; coasts run on between them
  std::vector<Grid> grids;      // in the same order
  int side = 0;
  static constexpr std::size_t kMostColours = 63;
  std::vector<Colour> colours;   // of those who own grids
  int own = 0;                   // whose waters shine a little: a place in `colours` from 1 on
  float pulse = 1;               // how strong the colour of grids with room is
};

}
