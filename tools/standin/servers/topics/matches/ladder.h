#pragma once
#include "tools/standin/servers/world/room.h"

namespace standin {
constexpr std::uint32_t kLadderMatch = 3;   // EMATCH_TYPE
constexpr int kForLosing = -12;             // points
void PayDivisions(Room& room);              // as far as he has climbed: each once
// Settled as he sails: he may join a team before the battle ends, or leave his.
std::uint32_t LadderToClimb(Room& room);                   // ELadderType
void ClimbOn(Room& room, std::uint32_t ladder);            // what follows is about that one
bool SavesPoints(Room& room);                              // a charm of his, which is used up by it
std::pair<int, int> OwnLadder(Room& room);                 // that his battles count for: ELadderType, and his score
bool HasFoughtOnLadder(Room& room);                        // often enough for a prize by place
void SlipDownLadder(Room& room, bool isOfTeams);           // as a season begins
void Climb(Room& room, std::int64_t score, bool hasWon);   // after a battle
void LoseByLeaving(Room& room);                            // it, before it was over
}
