// Who has paid with real money keeps what he got, even if the servers are killed a moment later.
#pragma once
#include <cstdint>
#include <functional>

namespace standin {
struct RealMoney {              // shared by all captains
  std::function<bool()> save;   // at once; false: the disk refuses. None: nothing is kept
  // In super diamonds, of what is being delivered. They come in place of a ship that he has, and only once.
  std::uint32_t worth = 0;
};
}
