// Who sails in a battle, and where they begin.
#include "data/global/records.h"
#include "data/tables/property_ids.h"
#include "data/tables/queries.h"
#include "tables/StdWeapon.h"
#include "tools/standin/servers/battle/part.h"
#include "tools/standin/servers/world/chance.h"

namespace standin {
// Fills the sea with ships and gives each her berth, guns and strength. One constructor fills up
// the captains' sides from Muster, the other takes a mission's fleets ready made. Both measure the
// captains' arms before the first ship is added, since AddShip arms the computer's ships by that
// average. A ship's index is her place in mSea.ships counted from 1, and captains are matched to
// ships by it, so the order of adding matters. MakeParts comes last, when the fleets are complete.
SeaBattle::SeaBattle(const std::string& scene, const List<SeaCaptain>& captains, int firstSide, std::uint32_t seed,
                     bool isFilled)
    : mSea(scene, seed), mScene(scene), mCaptains(captains) {
  OpenRules();
  MeasureArms();
  int rank = 1, stars = captains.empty() ? 5 : 1;   // the computer's ships are as good as the captains'
  for (const SeaCaptain& captain : mCaptains) {
    rank = std::max(rank, captain.rank);
    stars = std::max(stars, StarsOf(captain.ship));
  }
  int places[2] = {}, sizes[2] = {kFleet, kFleet};
  // Captains without a side take turns: with firstSide 1 the first goes to side 1, the second to
  // side 0.
  const auto sideOf = [&](std::size_t i) { return (mCaptains[i].side.value_or(int(i)) + firstSide) % 2; };
  if (!isFilled) {
    sizes[0] = sizes[1] = 0;
    for (std::size_t i = 0; i < mCaptains.size(); ++i) ++sizes[sideOf(i)];
  }
  List<int> models(std::max(sizes[0], sizes[1]));
  for (std::size_t i = 0; i < mCaptains.size(); ++i) {
    const int side = sideOf(i), place = places[side]++;
    // Foretells the index AddShip will give, as side 0 is added before side 1. With two ships on
    // side 0, the second captain of side 1 gets 1 + 1 + 2 = 4.
    mCaptains[i].index = std::uint32_t(1 + place + side * sizes[0]);
    models[place] = mCaptains[i].ship;
  }
  const List<Pair> pairs = Muster(mSea.random, models, stars);
  std::size_t sailors[2] = {};   // of the computer, with a ship that was wished for
  for (const int side : {0, 1})
    for (Pair pair : List<Pair>(pairs.begin(), pairs.begin() + sizes[side])) {
      const SeaCaptain* captain = CaptainOf(std::uint32_t(mSea.ships.size() + 1));
      // Wishes go by the sides before firstSide turned them, and the same turn leads back. Only
      // the computer's sailors use them up; those left over keep the ship from Muster.
      const List<int>& wanted = wishes.fleets[(side + firstSide) % 2];
      if (const std::size_t place = sailors[side]; !captain && place < wanted.size())
        pair.sailors[side].ship = wanted[sailors[side]++];
      if (captain) {
        AddCaptain(side + 1, *captain);
        mSea.ships.back().ladder = captain->ladder;
      } else
        AddShip(side + 1, pair.sailors[side], rank);
    }
  for (const int camp : {1, 2})
    if (AnyOf(mCaptains, [=, this](const SeaCaptain& one) { return one.isBeginner && CampOf(one) == camp; }))
      HumbleEnemiesOf(camp);
  MakeParts();
}

SeaBattle::SeaBattle(const std::string& scene, const List<SeaCaptain>& captains, const Fleets& fleets,
                     std::uint32_t seed)
    : mSea(scene, seed), mScene(scene), mIsMission(true), mIsOfRivals(fleets.areRivals), mCaptains(captains) {
  OpenRules();
  MeasureArms();
  for (const int side : {0, 1}) {
    for (SeaCaptain& captain : mCaptains) {
      if (captain.side.value_or(0) != side) continue;
      AddCaptain(side + 1, captain);
      captain.index = std::uint32_t(mSea.ships.size());
    }
    int camp = side + 1;
    for (const Sailor& sailor : side ? fleets.enemies : fleets.friends) {
      // Among rivals the camp rises with each sailor: three enemies get camps 2, 3 and 4. A sailor
      // of rank 0 takes the first captain's, so there must be one.
      Ship& ship = AddShip(mIsOfRivals ? camp++ : camp, sailor, sailor.rank ? sailor.rank : captains[0].rank);
      if (sailor.owner) Fit(ship, *sailor.owner);
    }
  }
  // Draws ships towards the origin: at 0.5, one that lay 100 units from it is wanted at 50.
  for (Ship& ship : mSea.ships)
    if (fleets.apart < 1) BeginAt(ship, ship.place * fleets.apart, ship.heading);
  if (mIsOfRivals) Surround({0, 0});
  if (!mIsOfRivals && !std::ranges::count(mCaptains, 1, &SeaCaptain::side)) EvenOut(fleets.isHunt);
  MakeParts();
}
// All begin as far from each other as can be.
void SeaBattle::Surround(glm::vec2 centre) {
  constexpr float kAway = 0.6f;
  for (std::size_t i = 0; i < mSea.ships.size(); ++i) {
    Ship& ship = mSea.ships[i];
    const float bearing = 360 * float(i) / float(mSea.ships.size());
    BeginAt(ship, centre + Ahead2(bearing) * (kAway * mSea.waters.Size()), bearing + 180);
  }
}
void SeaBattle::BeginAt(Ship& ship, glm::vec2 place, float heading) {
  ship.start = ship.place = mSea.waters.NearestFree(place, 20);
  ship.startHeading = ship.heading = mSea.waters.OpenHeading(ship.place, heading);
}

// They shoot wide, dawdle, their ships are worn, and every second one is after ships: slow ones hold beacons longer.
void SeaBattle::HumbleEnemiesOf(int camp) {
  int humbled = 0;
  for (Ship& ship : mSea.ships) {
    const SeaCaptain* captain = CaptainOf(ship.index);
    if (ship.camp == camp || (captain && captain->home)) continue;   // who plays has done nothing to deserve it
    if (++humbled % 2) ship.order = kSkirmishes;
    // Shares are added to 1: guns spread seven times as wide, speed is halved and 40 per cent of
    // the hull is left.
    ship.figures = ship.whole =
        Changed(ship.whole, {{AtSea::GunSpread, 6}, {AtSea::Speed, -0.5f}, {AtSea::Hull, -0.6f}});
    ship.hitPoints = ship.figures.hitPoints;
  }
}

// Enemies who are more have less strength each, and aim wider. One against many has the strength of as many, and goes
// at them; but she doesn't mend, burns and leaks less often, and hits less hard, so that they fight her for some
// minutes. Somebody who plays does as much harm to her as many ships of the computer.
void SeaBattle::EvenOut(bool isHunt) {
  constexpr float kPlayed = 5;   // times his own strength that she has more
  const std::map<int, float> alone{
      {AtSea::Mending, -1}, {AtSea::FireResistance, 0.7f}, {AtSea::FloodResistance, 0.7f}, {AtSea::AllDamage, -0.4f}};
  const auto friends = float(std::ranges::count(mSea.ships, 1, &Ship::camp)),
             enemies = float(mSea.ships.size()) - friends;
  // A lone enemy goes on even against one friend. Without enemies this return prevents a division
  // by 0.
  if (enemies <= friends && enemies != 1) return;
  float share = friends / enemies;
  // Against an enemy of 20000 hit points a captain with 40000 adds 5 * 40000 / 20000 = 10. The
  // last ship is an enemy, as side 1 is added last, and is read before her hull changes.
  for (const SeaCaptain& captain : mCaptains)
    if (isHunt && captain.home) share += kPlayed * mSea.Find(captain.index)->hitPoints / mSea.ships.back().hitPoints;
  for (Ship& ship : mSea.ships) {
    if (ship.camp == 1) continue;
    // Three friends against six enemies give 0.5: half the hull and twice the spread. Five against
    // one give 5: five times the hull and the same spread.
    ship.whole = Changed(ship.whole, {{AtSea::Hull, share - 1}, {AtSea::GunSpread, std::max(1 / share - 1, 0.f)}});
    ship.figures = ship.whole;
    ship.hitPoints = ship.whole.hitPoints;
    if (share > 1) {
      ship.gifts[0] = alone;
      ship.isHunter = true;
      Recount(ship);
    }
  }
}

// The computer's captains have guns like theirs.
constexpr int kSteps = 10;   // levels of a rank
// Keeps a reference, so the captain must outlive the returned function. A slot he hasn't filled
// gets the yard's weapon at rank 1, level 1.
static Arms ArmsOf(const SeaCaptain& captain) {
  return [&captain](int slot, const StdWeapon& yards) {
    const auto mounted = captain.weapons.find(slot);
    return mounted == captain.weapons.end() ? Mounted{yards.weapon_id} : mounted->second;
  };
}
// Counts steps above rank 1, level 1: rank 3, level 5 makes 24. Kind 0 gathers all weapons. Sums
// turn into averages in place, so a second run would mix the two.
void SeaBattle::MeasureArms() {
  std::map<int, int> counts;
  for (const SeaCaptain& captain : mCaptains)
    for (const Weapon& weapon : FiguresOf(captain.ship, captain.rank, ArmsOf(captain)).weapons)
      for (const int kind : {0, weapon.kind}) {
        mArms[kind] += (weapon.rank - 1) * kSteps + weapon.level - 1;
        ++counts[kind];
      }
  for (auto& [kind, steps] : mArms) steps /= counts[kind];
}
// Turns the average back: 24 and 31 make 27, which is rank 3, level 8. A kind that no captain has
// takes the average of all weapons; without captains everything is rank 1, level 1.
Arms SeaBattle::UsualArms() const {
  return [this](int, const StdWeapon& yards) {
    const auto steps = mArms.contains(yards.Type) ? mArms.at(yards.Type) : mArms.empty() ? 0 : mArms.at(0);
    return Mounted{yards.weapon_id, 1 + steps / kSteps, 1 + steps % kSteps};
  };
}

void SeaBattle::AddCaptain(int camp, const SeaCaptain& captain) {
  Fit(AddShip(camp, {captain.name, captain.ship, LevelFor(StarsOf(captain.ship))}, captain.rank), captain);
}
void SeaBattle::Fit(Ship& ship, const SeaCaptain& captain) {
  ship.fleet = captain.fleet;
  ship.title = captain.title;
  // Starts from the tables each time, so a refit doesn't count gains twice. Improve writes into
  // whole and therefore goes before the copy to figures.
  ship.whole = FiguresOf(captain.ship, captain.rank, ArmsOf(captain));
  ship.whole.skins = captain.skins;
  ship.gifts[0] = Improve(ship.whole, captain.gains);
  ship.figures = ship.whole;
  ship.hitPoints = ship.whole.hitPoints;
  Recount(ship);
}
void SeaBattle::Refit(std::uint32_t index) {
  Ship* ship = AfloatShip(index);
  const SeaCaptain* captain = CaptainOf(index);
  if (!ship || !captain) return;
  // Taken before Fit, which fills the hit points up. 30000 of 40000 become 37500 of 50000, and at
  // least 1 is left.
  const float share = ship->hitPoints / ship->figures.hitPoints;
  Fit(*ship, *captain);
  ship->hitPoints = std::max(std::round(share * ship->figures.hitPoints), 1.f);
}

Ship& SeaBattle::AddShip(int camp, const Sailor& sailor, int rank) {
  constexpr int kRows = 3;   // in her side's line; then they begin in front again
  const int before = int(std::ranges::count(mSea.ships, camp, &Ship::camp)), place = before % kFleet,
            row = before / kFleet % kRows;
  const float side = camp == 1 ? -1 : 1, size = mSea.waters.Size();
  // Camp 1 and the others mirror each other: the first ship is wanted at -95 across for camp 1 and
  // at 95 for another. Odd places lie further out, and so does each further row.
  const glm::vec2 wanted{(float(place) - 2.5f) * 38 * -side,
                         side * size * ((place % 2 ? 0.62f : 0.55f) + 0.12f * float(row))};
  const glm::vec2 free = mSea.waters.NearestFree(wanted, 20);
  return AddShip(camp, sailor, rank, {free, mSea.waters.OpenHeading(free, camp == 1 ? 0 : 180)});
}
Ship& SeaBattle::AddShip(int camp, const Sailor& sailor, int rank, const Berth& berth) {
  constexpr int kLowest = 600, kStep = 45;   // on the ladder, for each level
  if (mSea.ships.size() == Sea::kMostShips) throw GameError("this sea is full");
  Ship ship{.index = std::uint32_t(mSea.ships.size() + 1),
            .camp = camp,
            .name = sailor.name,
            .fleet = sailor.fleet,
            .level = sailor.level,
            .ladder = kLowest + kStep * sailor.level,
            .temper = sailor.temper,
            .order = sailor.order,
            .figures = FiguresOf(sailor.ship, rank, UsualArms()),
            .start = berth.place,
            .place = berth.place,
            .startHeading = berth.heading,
            .heading = berth.heading,
            .isSummoned = sailor.isSummoned};
  // A strength of 1.5 adds half the hull. This comes before hit points and whole are set, so both
  // include it.
  if (sailor.strength != 1) ship.figures = Changed(ship.figures, {{AtSea::Hull, sailor.strength - 1}});
  ship.hitPoints = ship.figures.hitPoints;
  ship.whole = ship.figures;
  mSea.ships.push_back(ship);
  for (const SeaCaptain& captain : mCaptains)
    if (captain.hasLoaded && mPhase >= Ready) SendShip(captain, mSea.ships.back());
  return mSea.ships.back();
}

// These are copies: changing them doesn't change the battle.
List<Ship> SeaBattle::Fighters() const {
  return Where(mSea.ships, [](const Ship& ship) { return !ship.IsTower() && !ship.isSummoned; });
}
}
