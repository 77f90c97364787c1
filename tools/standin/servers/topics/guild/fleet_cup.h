// The fleets' cup, for who looks on.
#pragma once
#include <memory>

#include "tools/standin/servers/world/room.h"

namespace standin {
class SeaBattle;
std::shared_ptr<SeaBattle> FightOfCup(Room& room, const std::string& fight);   // none: it isn't under way
std::int64_t BeginOfCup(Room& room);                                           // of the present one
}
