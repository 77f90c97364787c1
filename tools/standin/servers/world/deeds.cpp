// Passes deeds on to all families of tasks.
#include "tools/standin/servers/world/deeds.h"

#include "data/global/records.h"
#include "engine/lang.h"
#include "messages/PROTO_MYCAREER.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/WARSHIP.h"
#include "tools/standin/servers/world/clock.h"

namespace standin {
using Count = void (*)(Room&, Goal, std::uint32_t);
// Keeps each captain's totals and passes what he does on to the families of tasks. Each Deeds
// object adds its function to this list, which is a local static so that it exists even when such
// an object in another source is made first. Did raises the total before it calls them, so a
// family that asks for DoneSoFar sees the new one. The totals are filled from what the room keeps
// when first needed; logins are found here, by events.
static List<Count>& Families() {
  static List<Count> families;
  return families;
}
Deeds::Deeds(Count count) { Families().push_back(count); }
static bool IsReached(Goal goal) {
  return goal == Goal::LEVEL || goal == Goal::RANK || goal == Goal::SHIPS || goal == Goal::ACTIVITY ||
         goal == Goal::FRIENDS || goal == Goal::CAREER_STAGE || goal == Goal::FIRST_WEEK || goal == kShipRank ||
         goal == kOnePayment;
}
std::uint32_t CountOn(Goal goal, std::uint32_t before, std::uint32_t count, std::uint32_t needed) {
  // A level of 7 followed by 6 stays 7, while 3 ships sunk and 2 more make 5, or 4 if no more are
  // needed.
  return std::min(needed, IsReached(goal) ? std::max(before, count) : before + count);
}

constexpr std::pair<Goal, WARSHIP::EWarshipFightTotal> kInProfile[] = {
    {Goal::BATTLES, WARSHIP::E_WARSHIP_TOTAL_FightCount},
    {Goal::WINS, WARSHIP::E_WARSHIP_TOTAL_Win},
    {Goal::MVP, WARSHIP::E_WARSHIP_TOTAL_MVP},
    {Goal::SINK, WARSHIP::E_WARSHIP_TOTAL_AtkKill},
    {Goal::DAMAGE, WARSHIP::E_WARSHIP_TOTAL_AtkOut}};
static std::int64_t ProfileSays(Room& room, WARSHIP::EWarshipFightTotal id) {
  const auto& totals = room.Kept(PROTO_WARSHIP::SM_TOTAL, WARSHIP::E_TOTAL_TYPE_Global).Totals;
  const auto total = FindBy(totals, &PROTO_WARSHIP::TCltTotalData::total_id, std::uint32_t(id));
  return total ? std::int64_t(total->total_value) : 0;
}

const NumberName kDone{"did {0}"}, kRemembers{"remembers his deeds"};
// Writes to the numbers directly. Stages count only if passed, and the highest one is taken; ships
// count only with a rank above 0.
static void Remember(Room& room) {   // a scenario's captain has battles, a rank and ships already
  for (const auto& [goal, total] : kInProfile) room.Number(kDone, goal) = ProfileSays(room, total);
  std::int64_t& stage = room.Number(kDone, Goal::CAREER_STAGE);
  for (const auto& known : room.Kept(PROTO_MYCAREER::SCM_MYCAREER_CUSTOMS).customs_info)
    if (known->isfirstpass) stage = std::max(stage, std::int64_t(known->customs_id));
  const auto& ships = room.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships;
  room.Number(kDone, Goal::SHIPS) = std::ranges::count_if(ships, [](auto& ship) { return ship->Rank > 0; });
  std::int64_t& rank = room.Number(kDone, kShipRank);
  for (const auto& ship : ships) rank = std::max(rank, std::int64_t(ship->Rank));
  if (const auto role = room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo) {
    room.Number(kDone, Goal::LEVEL) = role->Level;
    room.Number(kDone, Goal::RANK) = role->MilitaryRank;
  }
}
static std::int64_t& Done(Room& room, Goal goal) {
  // The mark is set as it is read, so the profile is copied once. From then on only Did changes
  // these totals.
  if (!std::exchange(room.Number(kRemembers), 1)) Remember(room);
  return room.Number(kDone, goal);
}
std::uint32_t DoneSoFar(Room& room, Goal goal) { return std::uint32_t(Done(room, goal)); }
std::uint32_t InProfile(Room& room, Goal goal) {
  for (const auto& [known, total] : kInProfile)
    if (known == goal) return std::uint32_t(std::min<std::int64_t>(ProfileSays(room, total), UINT32_MAX));
  return DoneSoFar(room, goal);
}
std::uint32_t ReachedSoFar(Room& room, Goal goal) {
  // Activity and a single payment are compared by their highest value too, but don't last, so a
  // new task starts at 0 with them.
  const bool lasts = IsReached(goal) && goal != Goal::ACTIVITY && goal != kOnePayment;
  return lasts ? DoneSoFar(room, goal) : 0;
}
void Did(Room& room, Goal goal, std::uint32_t count) {
  Done(room, goal) = CountOn(goal, DoneSoFar(room, goal), count, UINT32_MAX);
  for (const Count family : Families()) family(room, goal, count);
}

const NumberName kLastLogin{"last login"};
static void OnLogin(Room& room) {   // the first one of a day counts
  // The time is replaced on each login, whether it counts or not. After one at 04:50, one at 05:10
  // counts again, but a third at 23:00 doesn't.
  const std::int64_t last = std::exchange(room.Number(kLastLogin), room.time());
  if (last < MorningOf(room.time())) Did(room, Goal::LOGIN);
}
// Whoever is there as a day begins has come on that day, too: a second later, when all that is daily has been renewed.
const NumberName kMorningSeen{"morning seen"};
static void StayUp(Room& room) {
  const std::int64_t morning = MorningOf(room.time());
  if (room.Number(kLastLogin) >= morning || !room.isThere || !room.isThere()) return;
  // The first second of a day only stores its morning, as the exchange still returns an older one.
  // The next finds it there and logs him in, which sets the last login and ends this until
  // tomorrow.
  if (std::exchange(room.Number(kMorningSeen), morning) == morning) OnLogin(room);
}
const Events kLogins{{EachLogin, OnLogin}, {EachSecond, StayUp}};
}
