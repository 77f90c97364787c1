/*
 * Gives the spaces of the board their names and finds what stands on them. A name comes from the
 * numbering of the ring and the country table alone: with 10 spaces to a country, space 25 is
 * number 5 of country 3. What stands there depends on the squares held in RichMan, from which
 * BoxOf goes on to the rules.
 */
#include "data/global/worldmap/voyage_places.h"

#include "data/global/records.h"
#include "data/global/worldmap/rich_man.h"
#include "engine/lang/format.h"
#include "engine/lang/parse.h"
#include "tables/StdRichManBox.h"
#include "tables/StdSLGCountry.h"
using namespace PROTO_SOCIAL_RICH_MAN;

namespace Voyage {
std::string GetCountryIDCountryName(int country) {
  const auto row = FindMetaData<StdSLGCountry>(country);
  return row ? ToText(row->des) : "";
}
std::string GetRuleLatticeName(int lattice) {
  return Format("{0}-{1}", GetCountryIDCountryName(GetCountryID(lattice)), GetCountryLatticeId(lattice));
}
std::string GetRuleLatticeName(const std::string& lattice) {
  // A text that reads as 0 or less also comes back unchanged.
  const int number = ParseOrZero(lattice);
  return number > 0 ? GetRuleLatticeName(number) : lattice;
}
std::string GetRuleLatticeTypeName(int lattice) {
  const auto box = BoxOf(lattice);
  return box ? ToText(box->BoxDescribe) : "";
}
Ref<TGirdInfo> GridOf(int lattice) { return ValueAt(Datas<RichMan>().RichManGirdInfo, std::uint32_t(lattice)); }
Row<StdRichManBox> BoxOf(int lattice) {
  const auto grid = GridOf(lattice);
  // Looked up by the exact GirdType, not by the merged kind of GetGridType, so houses of different
  // sizes can have different rows.
  return grid ? FindMetaData<StdRichManBox>(int(grid->GirdType)) : Row<StdRichManBox>();
}
}
