// How fair the stand-in's battles are: fifty of them take seconds. bench_sea [BATTLES [SEA ...]] prints, for each sea,
// how many the first side wins, when the first ship sinks, how long they last, and how many ships fall in a blink.
#include <cstdio>
#include <deque>
#include <thread>

#include "messages/PROTO_ARENA_LOGIC.h"
#include "tools/standin/servers/battle/battle.h"
using namespace standin;

namespace {
struct Course {
  int battles = 0, won = 0, sunk = 0, blinks = 0;
  double first = 0, lasted = 0;   // seconds
};
}

// A ship that had more than 60 % of her strength two seconds ago.
static bool FellInABlink(const std::deque<std::map<std::uint32_t, float>>& strengths, std::uint32_t ship) {
  return !strengths.empty() && strengths.front().contains(ship) && strengths.front().at(ship) > 0.6f;
}

static void Fight(const std::string& scene, std::uint32_t seed, Course& course) {
  SeaBattle battle(scene, {}, 0, seed);
  int winner = 0, sunk = 0;
  battle.onEnd.push_back([&](int camp) { winner = camp; });
  const std::uint32_t onlooker = battle.OnLookOn("onlooker", [] { return true; }, nullptr);
  battle.OnLoaded(onlooker);
  std::deque<std::map<std::uint32_t, float>> strengths;   // of ships afloat, in the last two seconds
  std::set<std::uint32_t> down;
  double first = 0;
  for (double time = 0; !battle.IsOver(); battle.Pass(time += 0.1)) {
    std::map<std::uint32_t, float>& now = strengths.emplace_back();
    for (const Ship& ship : battle.State().ships) {
      if (ship.IsAfloat()) {
        now[ship.index] = ship.hitPoints / ship.figures.hitPoints, down.erase(ship.index);
      } else if (down.insert(ship.index).second) {
        if (!sunk++) first = battle.Lasted();
        course.blinks += FellInABlink(strengths, ship.index);
      }
    }
    if (strengths.size() > 20) strengths.pop_front();
  }
  ++course.battles, course.won += winner == 1, course.sunk += sunk;
  course.first += first, course.lasted += battle.Lasted();
}

int main(int argc, char** argv) {
  OpenRules();
  const int battles = argc > 1 ? std::atoi(argv[1]) : 50;
  List<std::string> seas(argv + std::min(argc, 2), argv + argc);
  if (seas.empty())
    seas = {"Dawnmist",   "TwinLantern", "BrokenIce", "CoralRing",  "Ironhook",    "Whalesong",
            "Saltmarket", "Embercone",   "Longreach", "Auroragate", "Goldensands", "Crownsea"};
  std::printf("%-12s %8s %8s %8s %8s %8s\n", "sea", "won", "first", "lasted", "sunk", "blinks");
  for (const std::string& sea : seas) {
    Course course;
    for (int seed = 1; seed <= battles; ++seed) Fight(sea, std::uint32_t(seed), course);
    const double count = std::max(course.battles, 1);
    std::printf("%-12s %6.0f %% %6.0f s %6.0f s %8.1f %8d\n", sea.c_str(), 100 * course.won / count,
                course.first / count, course.lasted / count, course.sunk / count, course.blinks);
    std::fflush(stdout);
  }
}
