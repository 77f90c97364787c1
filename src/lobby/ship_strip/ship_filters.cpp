// Ships on loan have a tab as long as there are any.
#include "lobby/ship_strip/ship_filters.h"

#include "core/lookups/feature_switches.h"
#include "core/lookups/ship_names.h"
#include "data/global/ships/warships.h"
#include "data/tables/switch_ids.h"

// Decides which tabs are offered, and holds their table. The answer can change while the game
// runs, with the ships on loan or a feature switch, so it is worked out at each call.
bool ShipFilter::IsOffered() const {
  if (type == Ship_Type_Limit) return Datas<Warships>().GetLimitWarShipList() > 0;
  return !abroad || GameUtil::IsDomesticArea() || GameUtil::IsFunctionActive(abroad);
}

std::span<const ShipFilter> ShipFilters() {
  // Static, so the span and references to its rows stay valid. All ships must stay first:
  // ShipSelectUILogic falls back to row 0.
  static constexpr ShipFilter filters[] = {
      {"AllButton", "ID_ALL", Ship_Type_ALL},
      {"XunYangButton", "ID_Ship_XunYangJian", Ship_Type_XunYangJian},
      {"QuZhuButton", "ID_Ship_QuZhuJian", Ship_Type_QuZhuJian},
      {"ZhanLieButton", "ID_Ship_ZhanLieJian", Ship_Type_ZhanLieJian},
      {"HangMuButton", "ID_Ship_HangMu", Ship_Type_HangMu, FunctionSwitch::CarrierFilter},
      {"QianTingButton", "ID_Ship_QianTing", Ship_Type_QianTing, FunctionSwitch::SubmarineFilter},
      {"SpecialButton", "ID_Ship_Special", Ship_Type_Special},
      {"LimitButton", "ID_Ship_Limit", Ship_Type_Limit},
  };
  return filters;
}
