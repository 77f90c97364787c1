// Passes deeds on to all families of tasks.
#include "tools/standin/servers/world/deeds.h"

#include "engine/lang.h"
#include "tools/standin/servers/world/clock.h"

namespace standin {
using Count = void (*)(Room&, Goal, std::uint32_t);
static List<Count>& Families() {
  static List<Count> families;
  return families;
}
Deeds::Deeds(Count count) { Families().push_back(count); }
static bool IsReached(Goal goal) {
  return goal == Goal::LEVEL || goal == Goal::RANK || goal == Goal::SHIPS || goal == Goal::ACTIVITY ||
         goal == Goal::FRIENDS;
}
std::uint32_t CountOn(Goal goal, std::uint32_t before, std::uint32_t count, std::uint32_t needed) {
  return std::min(needed, IsReached(goal) ? std::max(before, count) : before + count);
}

const NumberName kDone{"did {0}"};
std::uint32_t DoneSoFar(Room& room, Goal goal) { return std::uint32_t(room.Number(kDone, goal)); }
void Did(Room& room, Goal goal, std::uint32_t count) {
  room.Number(kDone, goal) = CountOn(goal, DoneSoFar(room, goal), count, UINT32_MAX);
  for (const Count family : Families()) family(room, goal, count);
}

const NumberName kLastLogin{"last login"};
static void OnLogin(Room& room) {   // the first one of a day counts
  const std::int64_t last = std::exchange(room.Number(kLastLogin), room.time());
  if (last < MorningOf(room.time())) Did(room, Goal::LOGIN);
}
const Events kLogins{{EachLogin, OnLogin}};
}
