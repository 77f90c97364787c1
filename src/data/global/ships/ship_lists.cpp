// Finds ships that the player has, and makes up those that are missing.
#include "data/global/ships/ship_lists.h"

#include <algorithm>

#include "data/global/ships/AWarship.h"
#include "data/global/ships/fight_capacity.h"
#include "data/global/ships/ship_collections.h"
#include "data/global/ships/warships.h"
#include "data/tables/queries.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdNPWarshipPromote.h"
#include "tables/StdNewTree.h"
#include "tables/StdWarship.h"

// Settles which form of a ship the player gets to see, and in what order ships are shown.
// AllShipIdArray walks the tree and passes each id through GetLevelUpStarShip, which swaps it for
// a higher form that the player owns. GetAwarShip then turns an id into a ship, from the fleet if
// she is there. The two orders share the key from OrderOf and differ only in where the power comes
// from.
List<int> GlobalDatas::AllShipIdArray(int type) {
  List<int> ships;
  for (const auto& row : EveryRow<StdNewTree>()) {
    const int steps[]{
        row->WarshipType_XunYang, row->WarshipType_QuZhu,    row->WarshipType_ZhanLie,   // by type, from 1
        row->WarshipType_HangMu,  row->WarshipType_QianTing, row->WarshipType_Special};
    for (int i = 0; i < int(std::size(steps)); ++i) {
      // Index i stands for type i + 1, so type 3 takes steps[2] alone and type 0 takes all six
      // columns. A column of 0 or less gives 0, which isn't listed.
      const int shown = steps[i] > 0 && (type == 0 || type == i + 1) ? GetLevelUpStarShip(steps[i]) : 0;
      if (shown && !ships.Contains(shown)) ships.push_back(shown);
    }
  }
  return ships;
}

// Being in the fleet isn't enough: an entry of rank 0 doesn't count as owned.
static bool IsOwned(int id) {
  const Ref<AWarship> ship = Datas<Warships>().GetWarship(id);
  return ship && ship->Rank() != 0;
}
int GlobalDatas::GetLevelUpStarShip(int id) {
  // An owned ship gets an empty row on purpose: the list of stars is then empty too, and her id
  // comes back unchanged.
  const auto row = IsOwned(id) ? Row<StdWarship>() : GetMetaData<StdWarship>(id);
  const List<std::string> stars = row && row->upgradeStar == 1 ? Split(row->allShipID, "|") : List<std::string>();
  if (stars.size() != 5) return id;   // what she is at one to five stars
  // Entry i is the form with i + 1 stars, so the search covers forms above the row's level: level
  // 2 tries entries 2, 3 and 4, for three to five stars. The first owned one wins.
  for (int i = std::max(row->level, 0); i < 5; ++i)
    if (const int risen = ParseOrZero(stars[i]); IsOwned(risen)) return risen;
  return id;
}
Ref<AWarship> GlobalDatas::GetAwarShip(int id) {
  const Ref<AWarship> own = Datas<Warships>().GetWarship(id);
  return own ? own : Datas<Warships>().GetAllWarshipDataById(id);
}
Ref<AWarship> GlobalDatas::GetSixShip(const Ref<AWarship>& ship) {
  const auto row = GetSixShipIdByFiveShipId(ship->StdWarshipID());
  return row ? GetAwarShip(row->WarshipStdID) : nullptr;
}

static int GetShipBattleNum(const AWarship& ship) {
  const auto& info = Datas<ShipCollections>().CollectionInfo;
  if (!info) return 0;
  return int(std::count_if(info->WarshipReportLog.begin(), info->WarshipReportLog.end(),
                           [&](auto& log) { return log->WarshipStdId == ship.StdWarshipID(); }));
}
static auto OrderOf(const AWarship& ship, std::uint32_t power) {   // the smallest comes first
  const auto row = ship.GetStdWarship();
  // High numbers are negated to come first, and false sorts before true, so ranked ships precede
  // those of rank 0. The power is widened before the minus, because an unsigned 5 would otherwise
  // turn into 4294967291.
  return std::tuple(-GetShipBattleNum(ship), ship.Rank() == 0, -row->Ship_Quality, -std::int64_t(power), row->type);
}
template <class PowerOf>
static List<Ref<AWarship>> Sorted(List<Ref<AWarship>> ships, const PowerOf& powerOf) {
  // Ships that are equal in the whole key keep the order they came in. The key is worked out again
  // for each comparison, so powerOf must give steady answers while the sort runs.
  std::ranges::stable_sort(ships, {}, [&](const Ref<AWarship>& ship) { return OrderOf(*ship, powerOf(*ship)); });
  return ships;
}
List<Ref<AWarship>> GlobalDatas::InHandbookOrder(List<Ref<AWarship>> ships) {
  return Sorted(std::move(ships), [](const AWarship& ship) { return ship.GetServerShipCapacity(); });
}
List<Ref<AWarship>> GlobalDatas::InWorkshopOrder(List<Ref<AWarship>> ships) {
  return Sorted(std::move(ships), [](const AWarship& ship) {
    return Datas<FightCapacity>().GetShipTotalFightCapacity(ship.StdWarshipID());
  });
}
