// She looks as she does at her berth: what is done stands there, the rest is a shape of light.
#include "lobby/launch/great_ship.h"

#include "battle/ships/unfinished_ship.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/casting.h"
#include "lobby/launch/SuperCastingController.h"
#include "lobby/showcase/DepotShipController.h"
#include "messages/PROTO_SOCIAL_CASTSHIP.h"
#include "tables/StdCastship.h"
#include "tables/StdWarship.h"
#include "ui/common/lobby_entries.h"

static std::uint32_t WarshipOf(const CastShipRecord& ship) {   // 0: none
  const auto row = ship ? GetMetaData<StdCastship>(int(ship->CastshipStdID), false) : Row<StdCastship>();
  return row ? std::uint32_t(row->castshowwarshipid) : 0;
}
static bool IsOneCast() { return bool(Datas<CastShips>().GetMainRoomCurCastingShip()); }

static void OnClickNewZhuZaoButton() {
  constexpr int kWhole = 10;   // rank of her parts
  const auto quay = DepotShipController::GetDepotShipController();
  const auto ship = Datas<CastShips>().GetMainRoomCurCastingShip();
  if (!quay || !ship) return;
  quay->GoEnterWater = !quay->GoEnterWater;
  const auto shown = quay->GoEnterWater ? SuperCastingController::NewSuperCastingController(
                                              AWarship::CreateDefaultWarship(WarshipOf(ship), false, kWhole))
                                        : nullptr;
  if (shown) SetSuperShipStatus(shown->Ship(), CastShipUnLockModelNames(ship, 0), kUnfinishedLight);
  quay->SetSuperCastingTarget(quay->GoEnterWater);
}
void CloseSuperShip() {
  const CastShipRecord closed = std::exchange(Datas<CastShips>().CloseSuperShip, nullptr);
  const auto shown = closed ? SuperCastingController::GetSuperCastingController() : nullptr;
  if (!shown || std::uint32_t(shown->Ship().ShipData()->id) != WarshipOf(closed)) return;
  if (const auto quay = DepotShipController::GetDepotShipController())
    quay->GoEnterWater = false, quay->SetSuperCastingTarget(false);
  SuperCastingController::DestoryDepotShipController();
}

const LobbyEntry kEntry{"CastingShipEnterButton", "ID_CastShipEnter", OnClickNewZhuZaoButton, 0, {.isDue = IsOneCast}};
