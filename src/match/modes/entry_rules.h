// What may keep a ship out of a mode's battles. Both tell the player.
#pragma once

inline namespace GlobalDatas {
struct MatchModeData;
}

bool MayPlay(const MatchModeData& mode, int ship);   // on the ladder, ranks limit the stars of ships
bool HasFuelFor(const MatchModeData& mode);
