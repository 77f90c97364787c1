// What the festival keeps of battles that others begin, and what its rankings ask.
#pragma once
#include "tools/standin/servers/topics/matches/aboard.h"
#include "tools/standin/servers/topics/matches/prize_items.h"
#include "tools/standin/servers/world/room.h"

namespace standin {
// The night watch, with his team: without an entry nobody sails
bool HasWatchLeft(Room& room);
void BeginWatch(Room& room, SeaBattle& battle);
PrizeItems HeldOut(Room& room, std::uint32_t seconds, std::int64_t began);   // what his report pays
std::uint32_t FestivalScore(Room& room);
struct TowerRecord {
  std::uint32_t floor = 0, seconds = 0;
};
TowerRecord HighestClimb(Room& room);
std::optional<Companions> ClimbsWith(Room& room);   // while he sails for the tower
}
