// What the sciences of a fleet bring: to its ships, its members, and itself.
#include "data/gains/gains.h"
#include "data/gains/property_values.h"
#include "data/tables/queries.h"
#include "tables/StdFleetLevel.h"
#include "tables/StdFleetScience.h"
#include "tools/standin/servers/topics/guild/fleets.h"
#include "tools/standin/servers/topics/matches/aboard.h"
#include "tools/standin/servers/topics/player/boosts.h"
using namespace PROTO_CLIENT_FLEET;

namespace standin {
// Works out what a fleet's sciences are worth from their levels and table rows. Ship sciences go
// into the captain's gains on boarding, while learning, luck, reserves and places are answered as
// raises when a Boost is asked for. The raised reserves and places are also written into the
// fleet's info, and a changed number of places is told to the fleet.
enum ScienceKind { kOfLearning, kOfReserves, kOfPlaces = 11, kOfLuck, kForShips, kOfWartime };   // result_type
constexpr int kReserves = 5;                                                                     // without any science

static int ValueOf(const TScienceData& science, ScienceKind kind) {   // 0: it is of another kind, or not begun
  const auto row = FindMetaData<StdFleetScience>(int(science.ScienceID));
  // The level is also the column's number: level 3 reads result_value 3, and level 0 has no
  // column.
  return row && row->result_type == kind && science.ScienceLevel
             ? NumberedColumn(row, "result_value", int(science.ScienceLevel))
             : 0;
}

static void AddSciences(Boarding& boarding) {
  if (!IsInFleet(boarding.room)) return;
  Room fleet = FleetOf(boarding.room);
  for (const auto& science : InfoOf(fleet).ScienceData)
    if (const int skill = ValueOf(*science, kForShips)) {
      // The value of a ship science is no amount but a skill, which gives a property only together
      // with the level.
      const PropertyData given = GameUtil::GetScienceProperty(skill, int(science->ScienceLevel));
      boarding.captain.gains.AddStored(ShipGain::Unlisted, given.ID, given.Value);
    }
}
const Aboard kSciencesAboard{AddSciences};

static int BestOf(Room& fleet, ScienceKind kind) {
  int best = 0;
  // The highest counts, not the sum: 10 and 15 give 15.
  for (const auto& science : InfoOf(fleet).ScienceData) best = std::max(best, ValueOf(*science, kind));
  return best;
}
static int UsualPlaces(Room& fleet) {
  const auto level = FindMetaData<StdFleetLevel>(int(InfoOf(fleet).level));
  return level ? level->Member_Count : 50;
}
// Their pages say how many there may be in all
static int RaisedTo(int all, int usual) { return all ? all - usual : 0; }
static int RaisedBySciences(Room& room, Boost kind) {
  if (!IsInFleet(room)) return 0;
  Room fleet = FleetOf(room);
  switch (kind) {
    case Boost::Learning: return BestOf(fleet, kOfLearning);
    case Boost::Luck: return BestOf(fleet, kOfLuck);
    // The table holds totals: 8 reserves are a raise of 8 - 5 = 3. Without a science RaisedTo
    // gives 0, not -5.
    case Boost::FleetReserves: return RaisedTo(BestOf(fleet, kOfReserves), kReserves);
    // The wartime value is already a raise, so nothing is subtracted from it.
    case Boost::FleetPlaces:
      return RaisedTo(BestOf(fleet, kOfPlaces), UsualPlaces(fleet)) +
             (IsWarForSeas(fleet) ? BestOf(fleet, kOfWartime) : 0);
    default: return 0;
  }
}
const Boosts kScienceBoosts{RaisedBySciences};

bool CountPlaces(Room& fleet) {
  TSM_FLEET_INFO& info = InfoOf(fleet);
  info.max_member_ready = Raised(fleet, Boost::FleetReserves, kReserves);
  const std::uint32_t before =
      std::exchange(info.max_member, Raised(fleet, Boost::FleetPlaces, std::uint32_t(UsualPlaces(fleet))));
  return info.max_member != before;
}
void ReviewPlaces(Room& fleet) {
  const TSM_FLEET_INFO& info = InfoOf(fleet);
  if (CountPlaces(fleet))
    TellFleet(fleet, SM_UPDATE_LEVEL_INFO,
              {.level = info.level, .exp = info.exp, .max_exp = info.max_exp, .max_member = info.max_member});
}
// Each member's room comes here, but once the first has stored a new number the others find no
// change, so it is told once.
static void CountForMember(Room& room) {   // wars begin and end
  if (!IsInFleet(room)) return;
  Room fleet = FleetOf(room);
  ReviewPlaces(fleet);
}
const Event kPlaces{EachSecond, CountForMember};
}
