// What captains do, for tasks of all families: `Did(room, Goal::SINK, 3)`. Battles, purchases, upgrades and gifts say
// it once. Goals and their words stand in assets/rules/player/recipes/goals.py.
#pragma once
#include "standin/goals.h"
#include "tools/standin/servers/world/room.h"

namespace standin {
// Of events only: draws, a ship's rank, and yuan paid at once
constexpr Goal kDraws = Goal(2101), kShipRank = Goal(2105), kOnePayment = Goal(45);

// The count of a level, a rank, a stage, ships, friends or one payment is what he has reached, all others add up.
void Did(Room& room, Goal goal, std::uint32_t count = 1);
std::uint32_t DoneSoFar(Room& room, Goal goal);      // since his role was made
std::uint32_t InProfile(Room& room, Goal goal);      // the same but for battles: with those he left, without the lesson
std::uint32_t ReachedSoFar(Room& room, Goal goal);   // and still has; 0: it adds up, or passes
std::uint32_t CountOn(Goal goal, std::uint32_t before, std::uint32_t count, std::uint32_t needed);   // at most `needed`

void CountAchievements(Room& room);   // topics/player/tasks.cpp: when his profile alone has changed

// Tasks that are kept elsewhere, but whose prizes are asked for at the task manager: `const Claimed kMine{source,
// Reward};` false: nothing is due.
struct Claimed {
  Claimed(std::uint32_t source, bool (*reward)(Room&, std::uint32_t task));
};

// One more family of tasks: `const Deeds kTogether{CountTogether};`
struct Deeds {
  explicit Deeds(void (*count)(Room&, Goal, std::uint32_t));
};
}
