// What may keep a ship out of a mode's battles. Both tell the player.
#pragma once
#include "ships/select/ShipFilterTabs.h"

inline namespace GlobalDatas {
struct MatchModeData;
}

bool MayPlay(const MatchModeData& mode, int ship,
             bool isInTeam = false);                  // on the ladder, ranks limit the stars of ships
ShipFilterTabs::Stars StarsOnLadder(bool isInTeam);   // that his division allows; a team has a ladder of its own
bool HasFuelFor(const MatchModeData& mode);
