// Looks up which ships make which, and which belong together.
#include "data/global/ships/ship_collections.h"

#include "core/text/enumeration.h"
#include "data/global/records.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/ship_lists.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_AMENDPART.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/Std6StarWarshipRank.h"
#include "tables/StdAmendPartsProp.h"
#include "tables/StdCollectionLevel.h"
#include "tables/StdCollectionange.h"
#include "tables/StdNPWarshipPromote.h"
#include "tables/StdPropShow.h"
#include "tables/StdShipCollect.h"

// Reads the tables on collections of ships, the album's levels and the making of six-star ships,
// and joins them with what the player has. Lists of ships in the tables all pass through one
// helper that drops unused places, so counts and searches see real ids only. The player's side is
// kept in ShipCollections, whose data is empty until the server has sent it; the methods then
// answer with nothing rather than fail.
template <class T>
static List<int> ShipsIn(const Row<T>& row, std::string_view columns) {   // below 1: a free place
  List<int> ships;
  if (row) ships = GetPropertyList<std::int32_t>(row, columns);
  std::erase_if(ships, [](int ship) { return ship < 1; });
  return ships;
}

List<Row<StdShipCollect>> ShipCollections::GetOwnShipGroupCollect() const {
  List<Row<StdShipCollect>> owned;
  if (!ShipCollect) return owned;
  // Ids that the tables don't know are left out, so the result can be shorter than the server's
  // list.
  for (const std::uint32_t id : ShipCollect->ship_collect)
    if (const auto row = GetMetaData<StdShipCollect>(id)) owned.push_back(row);
  return owned;
}
Row<StdAmendPartsProp> ShipCollections::GetSixShipAmendPartProp(std::uint32_t id) const {
  // The player's part is found by its id first; its AmendPartPropId then names the row with its
  // present property and level.
  const auto part = ValueAt(AmendPartDict, id);
  return part ? GetMetaData<StdAmendPartsProp>(part->AmendPartPropId) : Row<StdAmendPartsProp>();
}

List<Row<StdShipCollect>> GlobalDatas::GetAllShipGroupType() { return EveryRow<StdShipCollect>(); }
List<int> GlobalDatas::GetCollectShips(const Row<StdShipCollect>& collect) { return ShipsIn(collect, "shipid"); }

std::string GlobalDatas::CollectionBonusText(const StdShipCollect& collect) {
  // Names and values belong together by place: the first property goes with propshow1. The loop
  // reads three entries, so the columns must yield as many.
  const auto properties = GetPropertyList<std::int32_t>(collect, "propid");
  const std::string values[]{collect.propshow1, collect.propshow2, collect.propshow3};
  List<std::string> bonuses;
  for (std::size_t i = 0; i < std::size(values); ++i)
    if (const auto property = FindMetaData<StdPropShow>(properties[i]); property && !values[i].empty())
      bonuses.push_back(Format("{0} [ffc75a]{1}[-]", property->Name, values[i]));
  return Enumerate(bonuses);
}
CollectedShips GlobalDatas::CountCollected(const Row<StdShipCollect>& collect) {
  CollectedShips count;
  for (const int id : GetCollectShips(collect)) {
    ++count.all;
    // A ship counts once if either she or the six-star ship made from her has a rank; rank 0 means
    // that the player doesn't have her.
    const Ref<AWarship> ship = GetAwarShip(id), six = ship ? GetSixShip(ship) : nullptr;
    if ((ship && ship->Rank()) || (six && six->Rank())) ++count.have;
  }
  return count;
}

List<Row<StdCollectionLevel>> GlobalDatas::CollectionLevels() {
  // CollectionLevelAt stops at the first level out of reach, so ids must rise together with the
  // experience required.
  return SortedBy(&StdCollectionLevel::id, EveryRow<StdCollectionLevel>());
}
CollectionProgress GlobalDatas::CollectionLevelAt(std::uint32_t experience) {
  CollectionProgress progress;
  for (const auto& level : CollectionLevels()) {
    // Set before the test, so that it names the level that stops the loop. If levels need 100 and
    // 300, then 150 gives the first as now and the second as next; 300 gives the second as both.
    progress.next = level;
    if (experience < std::uint32_t(level->Requirement_Exp)) break;
    progress.now = level;
  }
  return progress;
}
Row<StdCollectionange> GlobalDatas::CollectionBadgeOf(int level) {
  // Level_Range lists single levels, "1|2|3", and whole parts are compared, so level 1 isn't found
  // in "10|11".
  return FirstRow<StdCollectionange>(
      [&](const StdCollectionange& row) { return Split(row.Level_Range, "|").Contains(ToText(level)); });
}
bool GlobalDatas::IsCollectionRewardDue() {
  const auto& album = Datas<ShipCollections>().CollectionInfo;
  const auto level = album ? CollectionLevelAt(album->CollectionExp).now : Row<StdCollectionLevel>();
  // One reward is due for each level: at level 3 with two collected the answer is yes. The size is
  // cast to int to be compared with a signed level.
  return level && int(album->CollectionRewardStdID.size()) < level->Level;
}

List<int> GlobalDatas::GetSixStarCanUpgradeShipList(std::uint32_t id) {
  return ShipsIn(GetMetaData<StdNPWarshipPromote>(id), "FormWarship");
}
Row<StdNPWarshipPromote> GlobalDatas::GetSixShipIdByFiveShipId(int ship) {
  // Searches the other way round, through the rows of all six-star ships for one that lists this
  // ship; the first match wins.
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
  // Here propGroup holds the ship's id, and ship, level and property must all match. The method of
  // the same name in ShipCollections starts from the player's part instead.
  return FirstRow<StdAmendPartsProp>(
      [=](auto& row) { return row.propGroup == int(ship) && row.level == level && row.propID == property; });
}
