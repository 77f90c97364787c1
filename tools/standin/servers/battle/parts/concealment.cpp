// Whom a ship hides from: clients draw whoever is within their own ship's sight, and don't know how well she hides.
#include "battle/control/fight_flags.h"
#include "data/tables/property_ids.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "tools/standin/servers/battle/parts/flights.h"
using namespace PROTO_ARENA_LOGIC;

namespace standin {
namespace {
class Concealment : public Part {
 public:
  using Part::Part;
  static constexpr Turn kTurn = kReports;
  void TellState(const SeaCaptain& captain) override;
  void EachSecond() override;

 private:
  bool Finds(const SeaCaptain& captain, const Ship& ship);
  std::set<std::pair<std::uint32_t, std::uint32_t>> mHidden;   // captains, and ships that they were told are gone
};
const Joins<Concealment> kConcealment;
}

void Concealment::TellState(const SeaCaptain& captain) {   // he has heard that all are there
  std::erase_if(mHidden, [&](const auto& one) { return one.first == captain.index; });
}

// He looks out from his ship, and from her aircraft.
bool Concealment::Finds(const SeaCaptain& captain, const Ship& ship) {
  constexpr float kAircraft = 250;   // units, at least
  const Ship& eyes = *mSea.Find(captain.index);
  const auto unitsOf = [&](const SeaProperty& property) {
    const auto prop = eyes.figures.props.find(property);
    return prop == eyes.figures.props.end() ? 0 : float(prop->second) / property.divisor;
  };
  const auto isNear = [&](glm::vec2 from, float sight) {
    return glm::distance(from, ship.place) < sight * (1 - ship.Gain(AtSea::Concealment));
  };
  if (isNear(eyes.place, ship.isDived ? eyes.figures.sonar : eyes.figures.sight)) return true;
  return std::ranges::any_of(mBattle.The<Flights>().All(), [&](const auto& flight) {
    return flight.first.first == captain.index && flight.second.isUp &&
           isNear(flight.second.place, kAircraft + unitsOf(AtSea::MoreAircraftSight));
  });
}
void Concealment::EachSecond() {
  for (Ship& ship : mSea.ships) {
    mBattle.SetFlag(ship, kShownOnMap,
                    ship.Gain(AtSea::Concealment) > 0 && ship.Gain(AtSea::Concealment) < 1);   // as all others are
    for (const SeaCaptain& captain : mBattle.Captains()) {
      const int camp = mBattle.CampOf(captain);
      if (!captain.hasLoaded || !camp || camp == ship.camp) continue;
      const std::pair key(captain.index, ship.index);
      const bool isHidden = ship.IsAfloat() && ship.Gain(AtSea::Concealment) > 0 && !Finds(captain, ship);
      if (isHidden == mHidden.contains(key)) continue;
      if (isHidden) {
        mHidden.insert(key);
        mBattle.TellOne(captain, SM_SHIP_DISAPPEAR, {.Index = ship.index});
      } else {
        mHidden.erase(key);
        mBattle.TellOne(captain, SM_SHIP_APPEAR, {.Index = ship.index, .Position = Coordinate3D{}});
      }
    }
  }
}
}
