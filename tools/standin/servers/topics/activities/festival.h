// What the festival keeps of battles that others begin, and what its rankings ask.
#pragma once
#include "tools/standin/servers/topics/matches/prize_items.h"
#include "tools/standin/servers/world/room.h"

namespace standin {
PrizeItems HeldOut(Room& room, std::uint32_t seconds);   // in the night watch, with his team: what his report pays
std::uint32_t FestivalScore(Room& room);
struct TowerRecord {
  std::uint32_t floor = 0, seconds = 0;
};
TowerRecord HighestClimb(Room& room);
}
