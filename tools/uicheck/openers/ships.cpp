// Ships that aren't the player's, as shops and draws show them.
#include "../opener.h"
#include "core/doors/ships.h"

static void ShowAny() {
  constexpr std::uint32_t kShip = 11018, kRank = 10;
  ShipResearchMax::ShipMax(kShip, kRank);
}
const Opener kOpeners[] = {{"ShipResearchBaseUILogic", ShowAny}};
