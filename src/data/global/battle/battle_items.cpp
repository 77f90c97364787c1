// Compares what ships carry with what modes allow.
#include "data/global/battle/battle_items.h"

#include "core/device/path_manager.h"
#include "core/lookups/items.h"
#include "core/lookups/match_modes.h"
#include "data/global/battle/arena_items.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ARENA_ITEM.h"
#include "tables/StdArenaItem.h"
#include "tables/StdArenaItemControl.h"
#include "tables/StdArenaItemMode.h"
#include "tables/StdArenaItemTypeCorrelation.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdWarship.h"

Row<StdArenaItemMode> GetStdArenaItemMode(int match, int pveType) {
  Row<StdArenaItemMode> usual;
  for (const auto& mode : EveryRow<StdArenaItemMode>()) {
    if (mode->match_mode != match) continue;
    if (match == emMatchMode_GlobalPVE && mode->match_default != 1 && pveType && mode->pve_type == pveType) return mode;
    if (mode->match_default == 1 && (!usual || match == emMatchMode_GlobalPVE)) usual = mode;
  }
  return usual;
}
int ArenaItemGroup(Row<StdArenaItemMode> mode) {
  return mode && mode->match_mode <= emMatchMode_Athletics ? mode->match_mode : kOtherMatches;
}

namespace {
struct KindLimit {
  int kind, limit;
};
}   // namespace
template <class Table>
static List<KindLimit> LimitsOf(const Row<Table>& row) {
  List<KindLimit> limits;
  if (!row) return limits;
  const auto kinds = GetPropertyList<int>(row, "type"), counts = GetPropertyList<int>(row, "num");
  for (std::size_t i = 0; i < std::min(kinds.size(), counts.size()) && kinds[i] > 0; ++i)
    limits.push_back({kinds[i], counts[i]});
  return limits;
}
static std::string IconOf(int kind) {
  const auto row = GetMetaData<StdArenaItemTypeCorrelation>(kind);
  return row ? PathManager::GetItemIconPath(row->typeIcon) : "";
}

static List<KindLimit> CapsOf(const Row<StdArenaItemMode>& mode) {   // of two for one kind the first counts
  List<KindLimit> caps;
  for (const KindLimit& cap : LimitsOf(mode))
    if (std::ranges::find(caps, cap.kind, &KindLimit::kind) == caps.end()) caps.push_back(cap);
  return caps;
}

static List<CarriedItem> Allowed(const List<KindLimit>& limits) {
  List<CarriedItem> items;
  for (const auto& [kind, limit] : limits) items.push_back({IconOf(kind), limit});
  return items;
}
List<CarriedItem> AllowedItems(Row<StdArenaItemMode> mode) { return Allowed(CapsOf(mode)); }

static Row<StdArenaItemControl> RoomOf(int id) {
  const auto ship = GetMetaData<StdWarship>(id);
  return ship ? GetMetaData<StdArenaItemControl>(ship->Ship_consum) : Row<StdArenaItemControl>();
}
List<CarriedItem> ItemsForShip(int id) { return Allowed(LimitsOf(RoomOf(id))); }

List<CarriedItem> ItemsOfShip(int id, Row<StdArenaItemMode> mode) {
  List<CarriedItem> items;
  const auto allowed = CapsOf(mode);
  ArenaItems& own = Datas<ArenaItems>();
  const auto chosen = own.GetArenaItemMode(ArenaItemGroup(mode));
  for (auto [kind, limit] : LimitsOf(RoomOf(id))) {
    if (const auto most = std::ranges::find(allowed, kind, &KindLimit::kind); most != allowed.end())
      limit = std::min(limit, most->limit);
    const std::uint32_t item = own.GetArenaItemModeId(chosen, kind);
    const auto row = item ? GetMetaData<StdArenaItem>(item) : Row<StdArenaItem>();
    const auto stuff = row ? GetMetaData<StdItem_Stuff>(row->item_id) : Row<StdItem_Stuff>();
    if (stuff)
      items.push_back({GameUtil::GetItemTexture2DPath(stuff), limit, int(own.GetArenaItem(item)->Num)});
    else
      items.push_back({.icon = IconOf(kind), .limit = limit, .isChosen = false});
  }
  return items;
}
