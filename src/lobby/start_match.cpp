// Queues the player for a battle.
#include "core/doors/match.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "handlers/matches/match_search.h"

// A nonzero shipId wins; with 0 the selected ship's id is sent, or 0 when none is selected.
void StartToMatchGame(int matchMode, std::uint32_t shipId) {
  const auto chosen = Datas<Warships>().SelectPlayerShip();
  SendToServerStartGameMatch(matchMode, shipId || !chosen ? shipId : chosen->StdWarshipID());
}
