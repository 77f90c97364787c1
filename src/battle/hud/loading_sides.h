// Who sails on which side of a battle that is loaded, as its boards list them.
#pragma once
#include <string>

#include "engine/lang.h"

namespace PROTO_ARENA_LOADING {
struct ArenaPlayer;
struct TSM_LOADING_INFO;
}

struct LoadingSides {
  using Players = List<Ref<PROTO_ARENA_LOADING::ArenaPlayer>>;
  Players team, others;     // carriers first, then submarines, battleships, cruisers and the rest
  std::uint32_t camp = 0;   // of the first side
};
LoadingSides SidesOf(const PROTO_ARENA_LOADING::TSM_LOADING_INFO& battle);
std::string ViewersName();                                // the player's, or whom he looks on at
int AverageScore(const LoadingSides::Players& players);   // on the ladder
