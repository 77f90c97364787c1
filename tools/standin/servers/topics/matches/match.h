// The queue for battles, and what tests and scenarios may settle beforehand.
#pragma once
#include <functional>

#include "messages/PROTO_FRIEND.h"
#include "tools/standin/servers/topics/matches/kinds.h"

namespace standin {
// A team looks for a battle together, and sails on one side.
constexpr int kLooksOn = 2;
struct TeamMate {
  std::string role, name;
  int ship = 0, rank = 1;
  bool isPlayed = true;      // else the computer sails for him
  int side = 0;              // in a room; kLooksOn: he has no ship there
  bool mayWin = true;        // loot that is rolled for
  bool isLent = false;       // the ship: she sails at that rank, whatever he has of his own
  std::string fleet;         // what his side calls itself
  std::uint32_t stake = 0;   // in gold, that he has paid: it goes to the winners
};
void QueueTeam(Room& room, const std::string& team, const List<TeamMate>& mates, std::uint32_t mode,   // MATCH_MODE
               std::function<void()> onSail);
// Each sails on his `side`, 0 or 1, and nobody else joins them unless the computer fills the fleets. `onEnd` hears
// which side has won, when the captains have been paid.
void SailTogether(Room& room, const List<TeamMate>& captains, const BattleKind& kind,
                  std::function<void(int winner)> onEnd, bool isFilled = false);
bool LeaveQueue(Room& room);   // with his whole team, and each is told; false: he wasn't there

PROTO_FRIEND::E_FIGHT_STATUS FightStatusOf(Room& room);

void ChangeQueuedShip(Room& room, int ship, int rank);   // he sails with that one, whether he has it or not

inline int gLeastCaptains = 1;    // that a battle waits for
inline std::string gSea;          // where all battles are; empty: each is on another sea
inline std::uint32_t gSeed = 0;   // of the servers' first battle, for runs that repeat; 0: each is drawn afresh
}
