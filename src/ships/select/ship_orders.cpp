// Each type of ship has orders of its own.
#include "ships/select/ship_orders.h"

#include "core/device/path_manager.h"
#include "data/global/player/player.h"
#include "data/global/ships/AWarship.h"
#include "data/tables/meta_data.h"
#include "tables/StdFleetBossAction.h"
#include "tables/StdWarship.h"

// Turns the table row of a ship's type into a list of orders and keeps the order chosen for each
// ship. A new GuildBossShipAIData reads the stored order or falls back to the first of her type.
// SetActionId is the way by which a change reaches both the object and the device.
List<GuildBossShipActionData> OrdersFor(int shipType) {
  const auto row = FindMetaData<StdFleetBossAction>(shipType);
  List<GuildBossShipActionData> orders;
  if (!row) return orders;
  const auto ids = GetPropertyList<std::int32_t>(row, "ActionId_");
  const auto names = GetPropertyList<std::string>(row, "Name_"), about = GetPropertyList<std::string>(row, "Des_"),
             icons = GetPropertyList<std::string>(row, "Texture_");
  // The first id that isn't positive ends the list, and a repeated id is taken once: 3, 3, 5, 0, 8
  // gives 3 and 5.
  for (std::size_t i = 0; i < ids.size() && ids[i] > 0; ++i)
    if (!std::ranges::count(orders, ids[i], &GuildBossShipActionData::ActionId))
      orders.push_back({ids[i], Localise(names[i]), Localise(about[i]), PathManager::GetSkillIconPath(icons[i])});
  return orders;
}

static std::string KeyOf(std::uint32_t ship) { return Format("PrefsType_GuildBossShipAI{0}", ship); }
static List<GuildBossShipActionData> OrdersFor(const AWarship& ship) {
  const auto row = ship.GetStdWarship();
  return row ? OrdersFor(row->type) : List<GuildBossShipActionData>();
}

GuildBossShipAIData::GuildBossShipAIData(const Ref<AWarship>& ship)
    : ShipData(ship), ShipId(ship->StdWarshipID()), mActionId(OwnChoice(KeyOf(ShipId))) {
  const auto orders = OrdersFor(*ship);
  if (!mActionId && !orders.empty()) SetActionId(orders[0].ActionId);
}
GuildBossShipAIData::GuildBossShipAIData(const Ref<AWarship>& ship, int action) : GuildBossShipAIData(ship) {
  // 0 keeps the order that the other constructor found.
  if (action) SetActionId(action);
}
void GuildBossShipAIData::SetActionId(int id) {
  mActionId = id;
  KeepOwnChoice(KeyOf(ShipId), id);
}
std::string GuildBossShipAIData::OrderName() const {   // one that the rules no longer have shows the last of them
  const auto orders = OrdersFor(*ShipData);
  for (const auto& order : orders)
    if (order.ActionId == mActionId) return order.Name;
  return orders.empty() ? "" : orders.back().Name;
}
