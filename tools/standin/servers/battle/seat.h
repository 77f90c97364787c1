// Where a client of the battle's server has his place.
#pragma once
#include "tools/standin/servers/battle/battle.h"
#include "tools/standin/servers/world/room.h"

namespace standin {
struct Seat {
  std::shared_ptr<SeaBattle> battle;
  std::uint32_t ship = 0;
  bool isAnew = false;   // for a client that was started again
  std::string role;      // whose it is
};
struct Seats {
  std::map<std::string, Seat> byCode;   // that only his client knows
};
inline const Seat* SeatOf(const Room& room) { return std::any_cast<Seat>(room.own); }   // null: he hasn't sat down
}
