/*
 * Steps through the ships of the own team that people sail, in the order of the team's list and
 * round its ends.
 */
#include "battle/hud/watching/BattlePveWatchLogic.h"

#include "battle/control/controller_manager.h"
#include "battle/hud/watching/WatchedShip.h"
#include "battle/ships/PlayerShipController.h"

const TemplateOf<BattlePveWatchLogic> kTemplate{"PveWatch"};

void BattlePveWatchLogic::Follow(int step) {
  List<Weak<ShipController>> friends;
  for (const auto& ship : Battle().GetTeamControllers())
    if (ship && !ship->IsAIShip()) friends.push_back(ship);
  const auto watched = PlayerShipController::GetActivePlayerController();
  const auto at = std::find(friends.begin(), friends.end(), watched);
  const int count = int(friends.size());
  // Adding count keeps the index positive: from 0 of 3, -1 gives 2. Nothing happens if the
  // followed ship isn't listed.
  if (at != friends.end()) FollowShip(friends[std::size_t((int(at - friends.begin()) + step + count) % count)]);
}
