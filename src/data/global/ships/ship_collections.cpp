// Looks up which ships make which, and which belong together.
#include "data/global/ships/ship_collections.h"

#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_AMENDPART.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/Std6StarWarshipRank.h"
#include "tables/StdAmendPartsProp.h"
#include "tables/StdNPWarshipPromote.h"
#include "tables/StdShipCollect.h"

template <class T>
static List<int> ShipsIn(const Row<T>& row, std::string_view columns) {   // 0: a free place
  List<int> ships;
  if (row) ships = GetPropertyList<std::int32_t>(row, columns);
  std::erase(ships, 0);
  return ships;
}

List<Row<StdShipCollect>> ShipCollections::GetOwnShipGroupCollect() const {
  List<Row<StdShipCollect>> owned;
  if (!ShipCollect) return owned;
  for (const std::uint32_t id : ShipCollect->ship_collect)
    if (const auto row = GetMetaData<StdShipCollect>(id)) owned.push_back(row);
  return owned;
}
Row<StdAmendPartsProp> ShipCollections::GetSixShipAmendPartProp(std::uint32_t id) const {
  const auto part = ValueAt(AmendPartDict, id);
  return part ? GetMetaData<StdAmendPartsProp>(part->AmendPartPropId) : Row<StdAmendPartsProp>();
}

List<Row<StdShipCollect>> GlobalDatas::GetAllShipGroupType() { return EveryRow<StdShipCollect>(); }
List<int> GlobalDatas::GetCollectShips(const Row<StdShipCollect>& collect) { return ShipsIn(collect, "shipid"); }

List<int> GlobalDatas::GetSixStarCanUpgradeShipList(std::uint32_t id) {
  return ShipsIn(GetMetaData<StdNPWarshipPromote>(id), "FormWarship");
}
Row<StdNPWarshipPromote> GlobalDatas::GetSixShipIdByFiveShipId(int ship) {
  return FirstRow<StdNPWarshipPromote>(
      [=](const StdNPWarshipPromote& row) { return ShipsIn(Row(&row), "FormWarship").Contains(ship); });
}
int GlobalDatas::GetPromoteFromShip(int ship) {
  const auto row = GetSixShipIdByFiveShipId(ship);
  return row ? row->Id : 0;
}
Row<Std6StarWarshipRank> GlobalDatas::GetStd6StarWarShipRankByID(int ship, int rank) {
  return FirstRow<Std6StarWarshipRank>([=](auto& row) { return row.WarshipStdId == ship && row.WarshipRank == rank; });
}
Row<StdAmendPartsProp> GlobalDatas::GetSixShipAmendPartProp(std::uint32_t ship, int level, int property) {
  return FirstRow<StdAmendPartsProp>(
      [=](auto& row) { return row.propGroup == int(ship) && row.level == level && row.propID == property; });
}
