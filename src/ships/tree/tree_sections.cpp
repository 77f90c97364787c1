// Sorts the tree's ships by where they come from.
#include "ships/tree/tree_sections.h"

#include "core/lookups/global_variables.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/ship_lists.h"
#include "data/global/ships/ship_tasks.h"
#include "data/global/ships/warship_task_data.h"
#include "data/global/ships/warships.h"
#include "data/tables/have_type_ids.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdWarship.h"

// Groups the ships of a type into sections by how they are acquired, and answers small questions
// about ships in such lists. SectionsOf turns each table row's have_type into a section through
// SourceOf, puts the ship through the star and ownership filters, and drops the sections left
// empty. A have_type that SourceOf doesn't know gives nullopt, which keeps that ship out. A rank
// of 0 stands for a ship the player doesn't have.
static std::optional<ShipSource> SourceOf(const StdWarship& row) {
  switch (row.have_type) {
    case HaveType::Researched:
    case HaveType::AlsoResearched: return ShipSource::Common;
    case HaveType::Bought: return ShipSource::Gold;
    case HaveType::Special: return ShipSource::Special;
    case HaveType::FromEvents: return ShipSource::Activity;
    case HaveType::Cast: return ShipSource::CastShip;
    default: return std::nullopt;
  }
}

static bool Passes(const AWarship& ship, ShaiXuan ownership) {
  switch (ownership) {
    case ShaiXuan::All: return true;
    case ShaiXuan::HaveGet: return ship.Rank() != 0;
    case ShaiXuan::HaveNoGet: return ship.Rank() == 0;
    case ShaiXuan::CanTryDrive: return Datas<Warships>().CanTryDriveWarship(int(ship.StdWarshipID()));
  }
  return false;
}

List<TreeSection> SectionsOf(int shipType, const TreeFilter& filter) {
  List<TreeSection> sections;
  // The sections come out in this order, with CastShip before Activity unlike in the enum. Each
  // value SourceOf can return must stand here, because the search below uses its result without a
  // check.
  for (const auto source :
       {ShipSource::Common, ShipSource::Gold, ShipSource::Special, ShipSource::CastShip, ShipSource::Activity})
    sections.push_back({source, {}});
  for (const int id : AllShipIdArray(shipType)) {
    const Ref<AWarship> ship = GetAwarShip(id);
    const auto row = ship ? ship->GetStdWarship() : Row<StdWarship>();
    const auto source = row ? SourceOf(*row) : std::nullopt;
    // With isPromote the six-star ship takes the place of this one, so the ownership filter looks
    // at her rank, while the section still follows the row of the original ship.
    const Ref<AWarship> shown = filter.isPromote && source ? GetSixShip(ship) : ship;
    if (!source || !shown || !Passes(*shown, filter.ownership)) continue;
    if (!filter.isPromote && filter.stars != 0 && filter.stars != row->level) continue;
    auto& ships = std::find_if(sections.begin(), sections.end(), [&](auto& it) { return it.source == *source; })->ships;
    // Several ships may lead to the same six-star ship, who is then listed once in the section.
    if (!ships.Contains(shown)) ships.push_back(shown);
  }
  std::erase_if(sections, [](const TreeSection& section) { return section.ships.empty(); });
  return sections;
}

// Counts distinct six-star ships: if five ships lead to four of them and one of those is owned,
// the text gets "1/4".
std::string GetHaveSixShipStr(const List<Ref<AWarship>>& ships) {
  constexpr int kSixStars = 6;
  List<std::uint32_t> ids;
  for (const auto& ship : ships) {
    // A ship that already has six stars counts as herself; one without a six-star form adds
    // nothing to either number.
    const Ref<AWarship> six = ship->GetStdWarship()->level >= kSixStars ? ship : GetSixShip(ship);
    if (six && !ids.Contains(six->StdWarshipID())) ids.push_back(six->StdWarshipID());
  }
  const auto owned = Datas<Warships>().GetHaveOwnShipDic();
  const auto count = std::count_if(ids.begin(), ids.end(), [&](std::uint32_t id) { return owned.Contains(id); });
  return Localise("ID_SixShip_PromoteNum", Format("{0}/{1}", count, ids.size()));
}

List<Ref<AWarship>> ShipsOfGroup(const List<int>& ids) {
  List<Ref<AWarship>> ships;
  for (const int id : ids)
    if (const Ref<AWarship> ship = GetAwarShip(id)) {
      // The six-star ship stands in only once she is owned; until then the ship of the group is
      // shown. Ids that yield no ship are skipped.
      const Ref<AWarship> six = GetSixShip(ship);
      ships.push_back(six && six->Rank() != 0 ? six : ship);
    }
  return ships;
}

bool HasFinishedTask(const AWarship& ship) {
  constexpr std::uint32_t kFinished = 1;
  const auto row = ship.GetStdWarship();
  // These rule a ship out before the search through the tasks: not owned, Elitewarship set to 1,
  // or fewer stars than the global variable asks for.
  if (!row || ship.Rank() == 0 || ship.Warship->Elitewarship == 1 ||
      row->level < GameUtil::GetStdGlobalVariablesInt(Variable::ShipTaskStars))
    return false;
  for (const auto& [id, task] : Datas<ShipTasks>().WarShipTaskDatas)
    if (task->WarShipID == ship.StdWarshipID() && task->TaskMessage->status == kFinished) return true;
  return false;
}
