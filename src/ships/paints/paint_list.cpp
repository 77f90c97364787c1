// Filters and sorts paints.
#include "ships/paints/paint_list.h"

#include <tuple>

#include "data/global/ships/skins.h"
#include "messages/PROTO_SKIN.h"
#include "tables/StdPainting.h"

List<int> ShipsOf(const StdPainting& paint) {
  List<int> ships;
  for (const int ship : {paint.exclusive_shipid_1, paint.exclusive_shipid_2, paint.extra_shipid_1, paint.extra_shipid_2,
                         paint.extra_shipid_3, paint.extra_shipid_4, paint.extra_shipid_5})
    if (ship > 0 && !ships.Contains(ship)) ships.push_back(ship);
  return ships;
}

static bool Fits(const StdPainting& paint, const PaintFilter& filter) {
  const bool isOwned = bool(Datas<Skins>().GetSkinItemByID(paint.id));
  return paint.type == filter.kind && (isOwned || (!filter.isOwned && paint.painting_display != 0)) &&
         (filter.shipType == 0 || paint.Sorting == filter.shipType ||
          (filter.shipType == kForAnyShip && paint.Sorting == 0));
}

List<Row<StdPainting>> PaintsFor(const PaintFilter& filter) {
  List<Row<StdPainting>> paints;
  for (const std::uint32_t id : GetSkinInitList())
    if (const auto paint = GetMetaData<StdPainting>(id, false); paint && Fits(*paint, filter)) paints.push_back(paint);
  const auto place = [&](const StdPainting& paint) {
    if (filter.shipType == kForAnyShip) return std::tuple(-paint.painting_quality, 0, -paint.id);
    const List<int> ships = ShipsOf(paint);
    const bool isSpecial = !ships.empty() || paint.extra_shiptype != 0;
    return std::tuple(isSpecial ? 0 : 1, ships.Contains(filter.ship) ? 0 : 1, paint.id);
  };
  Sort(paints, [&](const Row<StdPainting>& a, const Row<StdPainting>& b) { return place(*a) < place(*b); });
  return paints;
}
