// Escorts do what their captain has told them.
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/WARSHIP.h"
#include "tests/fixtures/battle_at_sea.h"
#include "tools/standin/servers/battle/orders.h"
using namespace PROTO_ARENA_LOGIC;
using namespace standin;

namespace {
// Lets the computer's escort fight under one order and measures how she behaves, so that orders
// can be compared with each other. Watch runs a whole battle for a ship and an order and returns
// distances, salvos and whether she dived; the test then checks these against each other or
// against plain bounds.
constexpr int kCruiser = 11012, kDestroyer = 12010, kBattleship = 13013, kSubmarine = 15022, kBeast = 13018;

struct Seen {                                          // of an escort, while she fights a beast that lies still
  float toFlagship = 0, toBeast = 0, nearest = 1e9f;   // on average, but for the last one
  int salvos = 0;
  bool hasDived = false;
};
Seen Watch(int ship, std::uint32_t action) {
  Battle battle({{.name = "Ann", .ship = kBattleship}},
                {.friends = {{.name = "Bob", .ship = ship, .order = OrderOf(action)}},
                 .enemies = {{.name = "beast", .ship = kBeast, .strength = 1000}}});
  Seen seen;
  // Ships are numbered from 1: Ann's flagship is 1, the escort 2, the beast 3. In the list below
  // they stand at 0, 1 and 2.
  Ship& beast = *battle.sea.AfloatShip(3);
  constexpr int kFrom = 90, kUntil = 240;   // seconds
  for (int second = 12; second < kUntil; ++second) {
    // Flagship and escort are mended each second so that they last until the end, and the beast is
    // put back to its start.
    for (const std::uint32_t own : {1u, 2u})
      if (Ship* afloat = battle.sea.AfloatShip(own)) battle.sea.Mend(*afloat, 1);
    beast.place = beast.start;
    battle.sea.Pass(second);
    const auto& ships = battle.sea.State().ships;
    seen.hasDived |= ships[1].isDived;
    const float off = glm::distance(ships[1].place, ships[2].place);
    seen.nearest = std::min(seen.nearest, off);
    // The way to the fight doesn't count for the averages. Each of the 150 seconds from 90 to 239
    // then adds a 150th of its distance.
    if (second < kFrom) continue;
    seen.toBeast += off / (kUntil - kFrom);
    seen.toFlagship += glm::distance(ships[1].place, ships[0].place) / (kUntil - kFrom);
  }
  for (const auto& attack : battle.Told(SM_ATTACK)) seen.salvos += attack.UnitIndex == 2;
  return seen;
}
}

TEST(Orders, AreSeenToDiffer) {
  const Seen same = Watch(kCruiser, 11), escort = Watch(kCruiser, 12), skirmish = Watch(kCruiser, 13),
             run = Watch(kDestroyer, 24), longRange = Watch(kBattleship, 34), ambush = Watch(kSubmarine, 54);
  EXPECT_LT(escort.toFlagship, 50);
  EXPECT_GT(skirmish.toFlagship, escort.toFlagship);
  EXPECT_GT(skirmish.salvos, same.salvos) << "her flagship hasn't fired";
  EXPECT_GT(longRange.toBeast, same.toBeast);
  EXPECT_GT(longRange.salvos, 10);
  EXPECT_LT(run.nearest, 60);
  EXPECT_TRUE(ambush.hasDived);
  EXPECT_FALSE(same.hasDived);
}
