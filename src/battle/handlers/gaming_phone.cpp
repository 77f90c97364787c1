// Phones for players work at full power in a battle, and hear whether there is a fight.
#include "core/doors/gaming_phone.h"

#include "battle/control/controller_manager.h"
#include "battle/ships/PlayerShipController.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "platform/heard.h"
using namespace PROTO_ARENA_LOGIC;

// Asks for power when the battle has been set up, and chooses the phone's scene afresh from the
// ships in sight each time one comes, goes, sinks or returns.
static auto InSight(const List<Weak<ShipController>>& ships) {
  return std::ranges::count_if(ships, [](const auto& ship) { return ship && ship->IsVisible(); });
}
static void TellFight() {
  constexpr int kFew = 10;   // ships
  const auto own = PlayerShipController::GetMainPlayerController();
  if (!own) return;
  // One visible enemy makes it a fight, and so do eleven visible ships on the own side; with ten
  // it is still calm. A sunk own ship overrides both.
  const bool isCalm = !InSight(Battle().GetEnemyControllers()) && InSight(Battle().GetTeamControllers()) <= kFew;
  GamingPhone::TellScene(own->IsDie() ? GamingPhone::Sunk : isCalm ? GamingPhone::Calm : GamingPhone::Fight);
}
static void Begin() {
  GamingPhone::UsePower(3);
  TellFight();
}
const Heard kTold{{SM_INIT_END, Begin},        {SM_SHIP_APPEAR, TellFight}, {SM_SHIP_DISAPPEAR, TellFight},
                  {SM_UNINIT_UNIT, TellFight}, {SM_DIE, TellFight},         {SM_RELIVE, TellFight}};
