// Who has paid with real money keeps what he got, even if the servers are killed a moment later.
#pragma once

namespace standin {
struct RealMoney {   // shared by all captains
  bool isTaken = false;   // and not yet saved
};
}
