// What captains take to sea: each feature of the lobby adds its own, `const Aboard kOfficerAboard{AddOfficer};`
#pragma once
#include "tools/standin/servers/battle/battle.h"
#include "tools/standin/servers/world/room.h"

struct StdWarship;

namespace standin {
constexpr int kWarMatch = 100;   // of fleets about a sea: clients have no number for it
struct Boarding {
  Room& room;
  const StdWarship& ship;
  int match;   // MATCH_MODE, or the above
  SeaCaptain& captain;
};
// Chosen for this battle alone, in place of the ship's usual ones: by the leaders of the week, in the festival's tower.
struct Companions {
  std::uint32_t commander = 0, pet = 0;   // StdMemberProp, pokemon_uid; 0: none
};
std::optional<Companions> ChosenFor(Room& captain, int match);   // leaders_of_the_week.cpp

struct Aboard {
  explicit Aboard(void (*add)(Boarding&),
                  int part = 0);   // EFIGHT_CAPACITY_TYPE: what the adviser counts it as; 0: not
};
void GoAboard(Room& room, int match, SeaCaptain& captain);      // all of that
std::map<int, SeaCaptain> AboardByPart(Room& room, int ship);   // with what the adviser counts, each part alone
}
