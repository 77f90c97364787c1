// She looks as she does at her berth: what is done stands there, the rest is a shape of light.
#include "lobby/launch/great_ship.h"

#include "battle/ships/unfinished_ship.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/casting.h"
#include "engine/widgets/events.h"
#include "lobby/DepotMainUILogic.h"
#include "lobby/launch/SuperCastingController.h"
#include "lobby/showcase/DepotCameraFollow.h"
#include "lobby/showcase/DepotShipController.h"
#include "messages/PROTO_SOCIAL_CASTSHIP.h"
#include "tables/StdCastship.h"
#include "tables/StdWarship.h"
#include "ui/common/lobby_entries.h"

static std::uint32_t WarshipOf(const CastShipRecord& ship) {   // 0: none
  const auto row = ship ? FindMetaData<StdCastship>(int(ship->CastshipStdID)) : Row<StdCastship>();
  return row ? std::uint32_t(row->castshowwarshipid) : 0;
}
static bool IsOneCast() { return bool(Datas<CastShips>().GetMainRoomCurCastingShip()); }

void LookAtQuay() {
  const auto quay = DepotShipController::GetDepotShipController();
  if (!quay || !std::exchange(quay->GoEnterWater, false)) return;
  quay->SetSuperCastingTarget(false);
  quay->GetCameraFollow().RetCameraPosition();
}
static void OnClickNewZhuZaoButton() {
  constexpr int kWhole = 10;   // rank of her parts
  const auto quay = DepotShipController::GetDepotShipController();
  const auto ship = Datas<CastShips>().GetMainRoomCurCastingShip();
  if (!quay || !ship) return;
  if (quay->GoEnterWater) return LookAtQuay();
  const auto shown =
      SuperCastingController::NewSuperCastingController(AWarship::CreateDefaultWarship(WarshipOf(ship), false, kWhole));
  if (shown) {
    SetSuperShipStatus(shown->Ship(), CastShipUnLockModelNames(ship, 0), kUnfinishedLight);
    SceneObject& hull = *shown->Ship().GetTransform();   // afloat, her side towards the quay; a launch begins anew
    hull.position.y = 0;
    hull.SetAngles({0, 60, 0});
  }
  quay->GoEnterWater = true;
  quay->SetSuperCastingTarget(true);
  GetUI<DepotMainUILogic>().LiBaoButtonPlayTX();   // else the buttons cover her
}
void CloseSuperShip() {
  const CastShipRecord closed = std::exchange(Datas<CastShips>().CloseSuperShip, nullptr);
  const auto shown = closed ? SuperCastingController::GetSuperCastingController() : nullptr;
  if (!shown || std::uint32_t(shown->Ship().ShipData()->id) != WarshipOf(closed)) return;
  LookAtQuay();
  SuperCastingController::DestoryDepotShipController();
}

const LobbyEntry kEntry{"CastingShipEnterButton", "ID_CastShipEnter", OnClickNewZhuZaoButton, 0, {.isDue = IsOneCast}};

namespace {
struct ClickWatcher : Tracked {   // whatever else the player does is about the ship at the quay
  ClickWatcher() { EventListener::onGuidClickCallback += {this, &ClickWatcher::OnClicked}; }
  void OnClicked(EventListener& clicked) {
    if (clicked.Object().name != kEntry.node) LookAtQuay();
  }
} sWatcher;
}   // namespace
