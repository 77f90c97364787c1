// The captain's ship with her enhancement, its map, and the programme of a ship.
#include "../lobby.h"
#include "../opener.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "data/tables/queries.h"
#include "handlers/ships/ship_increase.h"
#include "handlers/ships/ship_programme.h"
#include "ships/enhancement/WarshipIncreaseMapUILogic.h"
#include "ships/enhancement/WarshipIncreaseUILogic.h"
#include "tables/StdTaskWarshipMeritReward.h"

// Opens three enhancement screens, two of them on this fixed ship. The map needs word from the
// server first, while the programme looks for a ship the player has.
constexpr int kShip = 12009;
static void ShowMap() {
  // The comma expression sends the request and then yields true, and a static initialiser runs
  // once, so later openings don't send it again.
  [[maybe_unused]] static const bool isBegun = (SendWarshipDevelop(kShip), true);
  // The condition is never true, so the full time passes and the answer can arrive.
  PassUntil(0.3f, [] { return false; });
  Open<WarshipIncreaseMapUILogic>(kShip);
}
static void ShowProgramme() {
  // Takes the first reward row whose ship the player owns, or kShip if there is none.
  const auto row = FirstRow<StdTaskWarshipMeritReward>(
      [](auto& ship) { return bool(Datas<Warships>().GetWarship(ship.WarshipID)); });
  OpenShipProgramme(std::uint32_t(row ? row->WarshipID : kShip));
}
const Opener kOpeners[] = {
    {"WarshipIncreaseUILogic", [] { Open<WarshipIncreaseUILogic>(kShip); }},
    {"WarshipIncreaseMapUILogic", ShowMap},
    {"WarShipMainUILogic", ShowProgramme},
};
