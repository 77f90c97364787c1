/*
 * Gathers callbacks in two lists as Works and SharedWorks are constructed; MoveAll runs the shared
 * ones once, then the others for each captain.
 */
#include "tools/standin/servers/world/works.h"

#include "engine/lang.h"

namespace standin {
static List<MoveWorks>& AllWorks() {
  // Made at first use, so that globals in other files can add to it while they are constructed.
  static List<MoveWorks> works;
  return works;
}
static List<MoveWorks>& AllSharedWorks() {
  static List<MoveWorks> works;
  return works;
}
Works::Works(MoveWorks move) { AllWorks().push_back(move); }
SharedWorks::SharedWorks(MoveWorks move) { AllSharedWorks().push_back(move); }

void MoveAll(const List<Room>& captains, Room& anyone, const Sooner& sooner) {
  for (const MoveWorks move : AllSharedWorks()) Guard("works of all", [&] { move(anyone, sooner); });
  for (Room captain : captains)
    for (const MoveWorks move : AllWorks()) Guard("a captain's works", [&] { move(captain, sooner); });
}
}
