// How fair the stand-in's battles are: a hundred of them take seconds. `bench_sea BATTLES SEA ...` prints for each sea
// how many the first side wins, when the first ship sinks, how long they last, how many ships sink, and how many of
// these had more than 60 % of their strength two seconds before. `SEA:2` fights by other rules (BATTLE_TYPE).
// Instead of a sea: `first`, a newcomer's battles before his first victory, while his ship lies still (his side is the
// first one); `royale`; or what five captains fight: a boss, by the number of her ship, or a raid by its own.
#include <cstdio>
#include <deque>

#include "engine/lang/parse.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/WARSHIP.h"
#include "tables/StdMapIcon.h"
#include "tools/standin/servers/battle/battle.h"
using namespace standin;

namespace {
struct Course {
  int battles = 0, won = 0, sunk = 0, blinks = 0;
  double first = 0, lasted = 0;   // seconds
};
}

static std::unique_ptr<SeaBattle> Arranged(const Fleets& fleets, std::uint32_t mode, int rank, std::uint32_t seed) {
  const SeaCaptain captain{.name = "Ann", .ship = 13013, .rank = rank};
  auto battle = std::make_unique<SeaBattle>("Crownsea", List<SeaCaptain>{captain}, fleets, seed);
  battle->wishes.mode = mode;
  return battle;
}
static std::unique_ptr<SeaBattle> FirstBattle(std::uint32_t seed) {
  constexpr int kTrainingShip = 11001, kFirstSea = 101, kSeas = 12;   // StdMapIcon
  const SeaCaptain captain{.name = "Ann", .ship = kTrainingShip, .isBeginner = true};
  const std::string sea = GetMetaData<StdMapIcon>(kFirstSea + int(seed) % kSeas)->Mapicon;
  auto battle = std::make_unique<SeaBattle>(sea, List<SeaCaptain>{captain}, int(seed) % 2, seed);
  const std::uint32_t ann = battle->IndexOf(0);
  battle->OnLogin(ann, "Ann", [] { return true; }, [](Command, const std::string&) {});
  battle->OnLoaded(ann);
  return battle;
}
static std::unique_ptr<SeaBattle> NewBattle(const std::string& kind, std::uint32_t seed) {
  constexpr int kMates = 4, kRivals = 18, kStars = 5, kFirstShip = 10000;
  if (kind == "first") return FirstBattle(seed);
  std::mt19937 random(seed);
  Fleets fleets{.areRivals = kind == "royale"};
  if (const int number = std::atoi(kind.c_str())) {
    for (const Pair& pair : Muster(random, List<int>(kMates), kStars)) fleets.friends.push_back(pair.sailors[0]);
    if (number < kFirstShip) {
      auto raid = Arranged(fleets, WARSHIP::emBattleType_PVE, 1, seed);
      raid->wishes.map = std::uint32_t(number);
      return raid;
    }
    fleets.enemies = {{.name = "boss", .ship = number, .rank = 10}};
    return Arranged(fleets, WARSHIP::emBattleType_FleetBoss, 10, seed);
  }
  if (!fleets.areRivals) {
    const List<std::string> words = Split(kind, ":");
    auto battle = std::make_unique<SeaBattle>(words[0], List<SeaCaptain>{}, 0, seed);
    if (words.size() > 1) battle->wishes.mode = ParseStrict<std::uint32_t>(words[1]);
    return battle;
  }
  for (const Pair& pair : Muster(random, List<int>(kRivals / 2), kStars))
    for (const Sailor& sailor : pair.sailors) fleets.enemies.push_back(sailor);
  return Arranged(fleets, WARSHIP::emBattleType_DiamondBattle, 1, seed);
}

static void Fight(SeaBattle& battle, Course& course) {
  int sunk = 0;
  double first = 0;
  const int side = battle.Captains().empty() ? 1 : battle.CampOf(battle.Captains()[0]);
  battle.onEnd.push_back([&, side](int winner) { course.won += winner == side; });
  battle.OnLoaded(battle.OnLookOn("onlooker", [] { return true; }, nullptr));
  std::deque<std::map<std::uint32_t, float>> strengths;   // shares, of ships afloat, in the last two seconds
  for (double time = 0; !battle.IsOver(); battle.Pass(time += 0.1)) {
    std::map<std::uint32_t, float> now;
    for (const Ship& ship : battle.State().ships) {
      if (ship.IsAfloat()) now[ship.index] = ship.hitPoints / ship.figures.hitPoints;
      if (ship.IsAfloat() || strengths.empty() || !strengths.back().contains(ship.index)) continue;
      if (!sunk++) first = battle.Lasted();
      const auto before = strengths.front().find(ship.index);
      course.blinks += before != strengths.front().end() && before->second > 0.6f;
    }
    strengths.push_back(now);
    if (strengths.size() > 20) strengths.pop_front();
  }
  ++course.battles;
  course.sunk += sunk;
  course.first += first;
  course.lasted += battle.Lasted();
}

int main(int count, char** words) {
  if (count < 3) {
    std::puts("usage: bench_sea BATTLES SEA[:MODE]|SHIP|RAID|first|royale ...");
    return 2;
  }
  OpenRules();
  std::puts("sea             won    first   lasted     sunk   in a blink");
  for (const std::string& kind : List<std::string>(words + 2, words + count)) {
    Course course;
    for (int seed = 1; seed <= std::atoi(words[1]); ++seed) Fight(*NewBattle(kind, std::uint32_t(seed)), course);
    const double all = std::max(course.battles, 1);
    std::printf("%-12s %4.0f %% %6.0f s %6.0f s %8.1f %8d\n", kind.c_str(), 100 * course.won / all, course.first / all,
                course.lasted / all, course.sunk / all, course.blinks);
  }
}
