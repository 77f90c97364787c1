// Who has paid with real money keeps what he got, even if the servers are killed a moment later.
#pragma once
#include <functional>

namespace standin {
struct RealMoney {              // shared by all captains
  std::function<bool()> save;   // at once; false: the disk refuses. None: nothing is kept
};
}
