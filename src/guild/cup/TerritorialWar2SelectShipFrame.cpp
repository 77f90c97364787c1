/*
 * Lets the player put a ship into one of his cup places. ChooseFor notes the place and opens the
 * frame, the limit methods judge ships and types for that place, and OnClickSureOk sends the new
 * list.
 */
#include "guild/cup/TerritorialWar2SelectShipFrame.h"

#include "core/lookups/ship_names.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "guild/cup/cup_rules.h"
#include "handlers/guild/guild_cup.h"
#include "tables/StdCwCupCompetition.h"

const TemplateOf<TerritorialWar2SelectShipFrame> kTemplate{"SelectShipFrame"};

void TerritorialWar2SelectShipFrame::ChooseFor(int place) {
  // Set before opening, because the limit checks read it.
  GetUI<TerritorialWar2SelectShipFrame>().mPlace = place;
  Open<TerritorialWar2SelectShipFrame>();
}
SelectShipBase::Stars TerritorialWar2SelectShipFrame::LimitShipStarOrType() {
  const auto rules = CupRules();
  return rules ? Stars{rules->ShipMin, rules->ShipMax} : Stars{};
}
bool TerritorialWar2SelectShipFrame::IsLimitType(int type) const {
  return type == Ship_Type_Limit || (type != Ship_Type_ALL && !MayTypeSail(type, mPlace));
}
bool TerritorialWar2SelectShipFrame::IsLimitShip(const AWarship& ship) const {
  // Lent ships are barred whatever their type.
  const bool isLent = Datas<Warships>().GetLimitShipById(int(ship.StdWarshipID())) > 0;
  return isLent || !MaySail(*ship.GetStdWarship(), mPlace);
}
void TerritorialWar2SelectShipFrame::OnClickSureOk() {
  List<std::uint32_t> ships = CupShips();
  const std::uint32_t chosen = mShipLists.empty() || !mDefaultShip ? 0 : mDefaultShip->StdWarshipID();
  // With no choice, or a ship that already has a place, nothing is sent and the frame just closes.
  if (chosen && !ships.Contains(chosen)) {
    // Places 11, 12, 13 with 20 chosen for place 1 become 11, 20, 13, and before is 12.
    const std::uint32_t before = std::exchange(ships[mPlace], chosen);
    if (before && before == CupShipSent()) SendToServerCwcubChangeShip(chosen);   // she goes in her stead
    SendServerCwcubShipList(ships);
  }
  Close();
}
