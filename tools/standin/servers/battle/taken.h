// What a battle takes from its captains is counted until it is over. If it ends without one of them since his line was
// lost, or with the servers, he has it back.
#pragma once
#include "tools/standin/servers/battle/battle.h"

namespace standin {
enum class Whose { WhoMissedIt, AllUnlessDecided };   // also whoever has left it, if no side has won or lost
// In a number of his. `giveBack` returns what is counted; give it EachStart, too.
void CountAtSea(SeaBattle& battle, Room his, std::int64_t& taken, void (*giveBack)(Room& his), std::int64_t count = 1,
                Whose whose = Whose::WhoMissedIt);
// Amid the battle. false: he can't, and has been told
bool PayAtSea(SeaBattle& battle, Room& his, std::uint32_t currency, std::uint32_t price);
bool TakeAtSea(SeaBattle& battle, Room& his, std::uint32_t item, std::uint32_t count);
void NoteTaken(SeaBattle& battle, Room his, std::uint32_t item, std::uint32_t count);   // it has left his store already
}
