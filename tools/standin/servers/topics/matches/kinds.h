// Which kind of battle captains choose in the lobby. What a scenario wishes for comes first.
#pragma once
#include "tools/standin/servers/world/room.h"

struct StdGlobalPVE;
struct StdGlobalRoom;

namespace standin {
struct BattleKind {
  std::uint32_t mode = 4, kind = 0;   // BATTLE_TYPE, EMATCH_TYPE
  std::uint32_t map = 0;              // StdMapIcon; 0: any sea
};
bool IsInWaves(std::uint32_t mode);                        // captains together, against what comes
BattleKind UsualKind();                                    // for flags, or what a scenario wishes for
BattleKind NextKind(Room& captain, std::uint32_t match);   // MATCH_MODE; they come by turns
BattleKind KindOf(const StdGlobalRoom& room);
BattleKind KindOf(const StdGlobalPVE& battle);
}
