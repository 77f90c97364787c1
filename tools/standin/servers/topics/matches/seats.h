// Who sails in a battle, and where his client finds it: his seat there has a code.
#pragma once
#include <functional>

#include "tools/standin/servers/battle/seat.h"
#include "tools/standin/servers/topics/matches/kinds.h"
#include "tools/standin/servers/topics/matches/reports.h"

namespace standin {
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
SeaCaptain CaptainFor(Room& room, int ship, int match);   // MATCH_MODE, whose battle items count
List<SeaCaptain> CrewOf(Room& room, const List<TeamMate>& mates, int match);

// Others of their kind sail with them, and against them.
std::shared_ptr<SeaBattle> BeginWith(Room& room, const List<SeaCaptain>& captains, const BattleKind& kind);
std::shared_ptr<SeaBattle> BeginBetween(Room& room, const Fleets& fleets, const BattleKind& kind);   // of the computer
// Each sails on his `side`, 0 or 1, and nobody else joins them unless the computer fills the fleets. `onEnd` hears
// which side has won, when the captains have been paid; kNobody: all have left before; kBoth: each has his stake back.
constexpr int kNobody = -1, kBoth = -2;
SeaBattle& SailTogether(Room& room, const List<TeamMate>& captains, const BattleKind& kind,
                        std::function<void(int winner)> onEnd, bool isFilled = false, const Prize& prize = {});
// `place`: which of the battle's captains he is.
void SeatIn(const std::shared_ptr<SeaBattle>& battle, std::size_t place, Room room, const Prize& prize = {},
            bool hasUsualPay = true);
const Seat* SeatAtSea(Room& room);                              // null: he is in no battle, or home from it
int BattlesFor(Room& room, std::uint32_t kind);                 // that go on and will count for him: he may be home
bool IsBoarding(Room& room);                                    // one is on its way to him: two touches are one
const SeaCaptain* FindIn(const Seat& seat, const Room& room);   // null: it is another captain's

}
