// The raid stays the one that it was opened for.
#include "guild/raids/GuildDuplicateSelectShipUILogic.h"

#include "core/lookups/ship_names.h"
#include "data/global/player/player.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "data/tables/hunts.h"
#include "handlers/guild/guild_pve.h"
#include "tables/StdPVE.h"
#include "tables/StdPVEShipLimit.h"
#include "tables/StdWarship.h"

// Fits the general ship choice to one raid. OnOpen stores the raid's number, and the overrides
// look the raid up by it to give the star limits, the ships to list and the ships to refuse.
// Confirming sends the chosen ship for the player's own seat.
const TemplateOf<GuildDuplicateSelectShipUILogic> kTemplate{"GuildDuplicateSelectShipFrame"};

void GuildDuplicateSelectShipUILogic::OnOpen(const Any& param) {
  if (const int* raid = param.TryGet<int>()) mRaid = std::uint32_t(*raid);
  // The number is stored before this call, so that an override run during the opening already
  // finds the right raid.
  SelectShipBase::OnOpen(param);
}
SelectShipBase::Stars GuildDuplicateSelectShipUILogic::LimitShipStarOrType() {
  const auto raid = FindMetaData<StdPVE>(int(mRaid));
  const auto limit = raid ? FindMetaData<StdPVEShipLimit>(raid->WarshipLimitPropId) : Row<StdPVEShipLimit>();
  if (!limit) return {};
  return Stars::ButtonsOnly(GetPropertyList<std::int32_t>(limit, "MinShipLevel_"),
                            GetPropertyList<std::int32_t>(limit, "MaxShipLevel_"));
}
// Ships that the raid asks for stand under every tab.
List<Ref<AWarship>> GuildDuplicateSelectShipUILogic::ShipsOf(const ShipFilterTabs& chosen) const {
  const auto raid = FindMetaData<StdPVE>(int(mRaid));
  List<Ref<AWarship>> ships = chosen.Ships();
  // The Contains test keeps a ship that the tabs already list from standing there twice.
  for (const Ref<AWarship>& ship : Datas<Warships>().GetWarShipListByType(Ship_Type_ALL))
    if (raid && AlwaysTakesShip(*raid, *ship->GetStdWarship()) && !ships.Contains(ship)) ships.push_back(ship);
  return ships;
}
// True means refused. If the raid has no table row, every ship is refused.
bool GuildDuplicateSelectShipUILogic::IsLimitShip(const AWarship& ship) const {
  const auto raid = FindMetaData<StdPVE>(int(mRaid));
  return !raid || !TakesShip(*raid, *ship.GetStdWarship());
}
void GuildDuplicateSelectShipUILogic::OnClickSureOk() {
  // Without a ship to send, the dialog just closes.
  if (!mShipLists.empty() && mDefaultShip)
    SendToServerPveChangeWarShip(mRaid, Datas<Player>().RoleId(), mDefaultShip->StdWarshipID());
  Close();
}
