// What places on the world map bring.
#pragma once
#include "engine/lang.h"

namespace PROTO_SOCIAL_SLG_WAR {
struct TSLGWarTeam;
}

struct WarYield {
  std::uint32_t item = 0;
  std::int64_t count = 0;
};
List<WarYield> YieldsOf(int grid, std::int64_t periods = 1);               // to whoever holds it; up to the first gap
std::int64_t PeriodsHeld(const PROTO_SOCIAL_SLG_WAR::TSLGWarTeam& team);   // whole ones that aren't paid yet
std::string YieldText(int grid);                                           // "Gold 3000   Medals 1"; empty: nothing
