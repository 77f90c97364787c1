// What goes on by itself until a moment: a building, a convoy, a phase of a war. The machine's clock may be ahead for
// hours, as after a second system that keeps local time. When it is set right, what was begun meanwhile ends sooner:
//   const Works kConvoys{[](Room& room, const Sooner& sooner) { sooner(room.Kept(SM_X).EndTime); }};
// What he owns for a while keeps its end: he must not lose it.
#pragma once
#include "tools/standin/servers/world/room.h"

namespace standin {
struct Sooner {
  std::int64_t now = 0, seconds = 0;
  void operator()(auto& moment) const {
    if (std::int64_t(moment) > now) moment -= std::decay_t<decltype(moment)>(seconds);
  }
};
using MoveWorks = void (*)(Room&, const Sooner&);
struct Works {
  explicit Works(MoveWorks move);   // of each captain
};
struct SharedWorks {
  explicit SharedWorks(MoveWorks move);   // of all together, in nobody's room
};
void MoveAll(const List<Room>& captains, Room& anyone, const Sooner& sooner);
}
