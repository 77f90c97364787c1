// Captains who look for a battle, alone or as a team, until there are enough of them.
#pragma once
#include "tools/standin/servers/topics/matches/seats.h"

namespace standin {
void QueueTeam(Room& room, const std::string& team, const List<TeamMate>& mates, std::uint32_t mode,   // MATCH_MODE
               std::function<void()> onSail);   // they sail on one side
bool IsQueued(Room& room);
bool IsBusy(Room& room);   // at sea, or at cards: his client goes to no battle now
bool IsFree(Room& room);   // in the lobby, neither busy nor waiting for a battle: he can be called
// A client plays him, and he couldn't come along: he is busy, or has lost his line.
bool IsAway(Room& anyone, const std::string& role);
bool PlaysCards(Room& captain);   // a hand goes on that he has paid for: card_games.cpp
bool LeaveQueue(Room& room);      // with his whole team, and each is told; false: he wasn't there
void ChangeQueuedShip(Room& room, int ship, int rank);   // he sails with that one, whether he has it or not
void PaintQueuedShip(Room& room, std::uint32_t paint);   // likewise

inline int gLeastCaptains = 1;   // that a battle waits for
}
