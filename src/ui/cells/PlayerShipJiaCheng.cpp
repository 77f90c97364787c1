// Sorts a ship's bonuses, and puts them into words.
#include "ui/cells/PlayerShipJiaCheng.h"

#include "core/lookups/feature_switches.h"
#include "data/global/ships/AWarship.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdWarship.h"
using PROTO_WARSHIP::TProfitUnit;

// Gathers a ship's bonuses and shows each as a mark with an icon, a factor and, in the longer
// text, the turns left. BonusesOf picks the source and passes it through LeftOf, which drops
// used-up bonuses and sorts by type; ShowBonuses then fills the grid through Init.
void PlayerShipJiaCheng::Init(const std::string& icon, std::uint32_t rate, std::uint32_t left, int text) {
  constexpr std::uint32_t kForEver = 1000;
  mIcon->spriteName = icon;
  // The rate is in hundredths: 150 becomes 1.5. From 1000 on, left is written as endless.
  const float times = float(rate) / 100;
  mValue->text = text == Short ? Format("×{0}", times)
                               : Format("{0}{1}X{2}{3}", times, Localise("ID_Double"),
                                        left < kForEver ? ToText(left) : "∞", Localise("ID_ShipSelect_Bout"));
  SetRootActive(true);
}

static std::string IconOf(std::uint32_t type) {
  // Rounds up to groups: 1 to 5 give 1, 6 gives 2, 25 gives 5. Both 0 and 26 fall to the default.
  switch ((type + 4) / 5) {   // five types each, from 1 on
    case 1: return GameUtil::IsDomesticArea() ? "奖励02" : "奖励06";
    case 2: return "奖励01";
    case 3: return "奖励03";
    case 4: return "奖励07";
    case 5: return "奖励05";
    default: return "";
  }
}

static List<Ref<TProfitUnit>> BonusesIn(const StdWarship& row) {
  List<Ref<TProfitUnit>> found;
  const auto types = GetPropertyList<std::int32_t>(row, "profit_type"),
             rates = GetPropertyList<std::int32_t>(row, "profit_Rate"),
             counts = GetPropertyList<std::int32_t>(row, "daprofit_Count");
  // The three lists belong together by index. The first type or rate below 1 ends the list, even
  // if valid entries follow.
  for (std::size_t i = 0; i < types.size() && types[i] >= 1 && rates[i] >= 1; ++i)
    found.push_back(TProfitUnit{std::uint32_t(types[i]), std::uint32_t(rates[i]), std::uint32_t(counts[i])});
  return found;
}

static List<Ref<TProfitUnit>> LeftOf(List<Ref<TProfitUnit>> found) {
  std::erase_if(found, [](const auto& bonus) { return bonus->num == 0; });
  Sort(found, [](const auto& a, const auto& b) { return a->type < b->type; });
  return found;
}
List<Ref<TProfitUnit>> BonusesOf(const AWarship& ship) {
  const auto row = ship.GetStdWarship();
  // A ship with a rank has counts of her own. At rank 0 the table's are shown, unless she has no
  // row.
  return ship.Rank() != 0 || !row ? LeftOf(ship.Warship->ProfitUnitList) : BonusesOf(*row);
}
List<Ref<TProfitUnit>> BonusesOf(const StdWarship& row) { return LeftOf(BonusesIn(row)); }
void ShowBonuses(GUIGrid<PlayerShipJiaCheng>& marks, const List<Ref<TProfitUnit>>& bonuses,
                 PlayerShipJiaCheng::Text text) {
  marks.Fill(bonuses.size(), [&](PlayerShipJiaCheng& mark, int i) {
    mark.Init(IconOf(bonuses[i]->type), bonuses[i]->rate, bonuses[i]->num, text);
  });
}
