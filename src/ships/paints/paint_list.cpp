// Filters and sorts paints.
#include "ships/paints/paint_list.h"

#include <tuple>

#include "core/lookups/global_variables.h"
#include "core/lookups/theme_paintings.h"
#include "core/switches.h"
#include "data/global/ships/skins.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_SKIN.h"
#include "ships/paints/inlays.h"
#include "ships/paints/paint_kinds.h"
#include "tables/StdPainting.h"

// Builds the list of paints for a filter: PaintsFor walks the known skin ids, keeps the rows that
// pass Fits, sorts them, and for a change of looks lets KeepForLooks narrow them. The ships of a
// paint are gathered from its columns by AddShips, which skips empty ids and repeats, and they
// decide the sorting. CanRestyle reads from a global variable which kinds may change looks at all.
static void AddShips(List<int>& ships, std::initializer_list<int> more) {
  for (const int ship : more)
    if (ship > 0 && !ships.Contains(ship)) ships.push_back(ship);
}
List<int> NamedShipsOf(const StdPainting& paint) {
  List<int> ships;
  AddShips(ships, {paint.extra_shipid_1, paint.extra_shipid_2, paint.extra_shipid_3, paint.extra_shipid_4,
                   paint.extra_shipid_5});
  return ships;
}
List<int> ShipsOf(const StdPainting& paint) {
  List<int> ships;
  AddShips(ships, {paint.exclusive_shipid_1, paint.exclusive_shipid_2});
  for (const int ship : NamedShipsOf(paint)) AddShips(ships, {ship});
  return ships;
}

static bool Fits(const StdPainting& paint, const PaintFilter& filter) {
  const bool isOwned = bool(Datas<Skins>().GetSkinItemByID(paint.id));
  // Outside ToWear nothing is merely offered, so only owned paints pass; KeepForLooks relies on
  // that when it reads their skins unchecked.
  const bool isOffered = filter.purpose == PaintFilter::ToWear && !filter.isOwned && paint.painting_display != 0;
  if (gSwitches.IsReView && paint.audit_id == 0) return false;
  const bool isForAll = filter.shipType == 0 || !KindOf(filter.kind).hasShipTypes;   // he may have filtered ships by it
  // Sorting 0 marks a paint for no particular type, and a filter of kForAnyShip picks those; a
  // filter of 3 takes only Sorting 3.
  return paint.type == filter.kind && (isOwned || isOffered) && (!filter.takesInlays || TakesInlays(paint)) &&
         (isForAll || paint.Sorting == filter.shipType || (filter.shipType == kForAnyShip && paint.Sorting == 0));
}

static void KeepForLooks(List<Row<StdPainting>>& paints, const PaintFilter& filter) {
  const auto skinOf = [](const Row<StdPainting>& paint) { return Datas<Skins>().GetSkinItemByID(paint->id); };
  const auto isChanged = [&](const Row<StdPainting>& paint) {
    const auto skin = skinOf(paint);
    return skin && skin->show_std_id != skin->skin_std_id;
  };
  std::erase_if(paints, [&](const Row<StdPainting>& paint) { return skinOf(paint)->over_time != 0; });
  if (filter.purpose != PaintFilter::ToLookLike) return;
  // The kept paint goes out with all those already changed, then comes back at the front only if
  // it has changed itself: choosing it then restores its own looks.
  std::erase_if(paints, [&](const Row<StdPainting>& paint) { return paint->id == filter.kept || isChanged(paint); });
  if (const auto kept = FindMetaData<StdPainting>(filter.kept); kept && isChanged(kept))
    paints.insert(paints.begin(), kept);
}
bool CanRestyle(int kind) {
  // The setting lists some kinds in another order than PaintType: kind 4 reads part 5, and kind 5
  // reads part 4.
  static constexpr int places[Paint_Max] = {0, 1, 2, 3, 5, 4, 6, 8, 7, 9, 10};
  const List<std::string> allowed = Split(GameUtil::GetStdGlobalVariablesString(Variable::RestylableKinds), "|");
  // Only "0" forbids, and a part that is absent allows: with "1|0", kind 1 is refused and kind 2
  // passes.
  return places[kind] >= int(allowed.size()) || allowed[places[kind]] != "0";
}

List<Row<StdPainting>> PaintsFor(const PaintFilter& filter) {
  List<Row<StdPainting>> paints;
  for (const std::uint32_t id : GetSkinInitList())
    if (const auto paint = FindMetaData<StdPainting>(id); paint && Fits(*paint, filter)) paints.push_back(paint);
  // Smaller tuples come first. For ship 5, a paint made for her gets (0, 0, id), one for another
  // ship (0, 1, id), and one for any ship (1, 1, id).
  const auto place = [&](const StdPainting& paint) {
    // Negated, so that the highest quality and then the highest id lead.
    if (filter.shipType == kForAnyShip) return std::tuple(-paint.painting_quality, 0, -paint.id);
    const List<int> ships = ShipsOf(paint);
    const bool isSpecial = !ships.empty() || paint.extra_shiptype != 0;
    return std::tuple(isSpecial ? 0 : 1, ships.Contains(filter.ship) ? 0 : 1, paint.id);
  };
  Sort(paints, [&](const Row<StdPainting>& a, const Row<StdPainting>& b) { return place(*a) < place(*b); });
  // Must follow the sorting, or the kept paint would lose its place at the front.
  if (filter.purpose != PaintFilter::ToWear) KeepForLooks(paints, filter);
  return paints;
}
