// Compares what the player has; what he hasn't got is taken as it is built.
#include "port/six_stars/ShipUpgradePropertyCompareDialog.h"

#include "data/gains/AProperty.h"
#include "data/global/port/six_star_step.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/ship_lists.h"
#include "data/global/ships/warships.h"

// Lists what a ship of six stars has beside the ship she is made of: OnOpen takes both ids, finds
// or builds the two ships, pairs their properties by id and fills one row for each pair.
const TemplateOf<ShipUpgradePropertyCompareDialog> kTemplate{"ShipUpgradePropertyCompareFrame"};

void ShipUpgradePropertyCompareDialog::OnOpen(const Any& param) {
  const auto* ships = param.TryGet<ShipPair>();
  if (!ships) return;
  const Ref<AWarship> own = Datas<Warships>().GetWarship(ships->six), five = GetAwarShip(ships->five);
  const Ref<AWarship> six = own ? own : AWarship::CreateDefaultWarship(std::uint32_t(ships->six), false, 1);
  List<std::pair<Ref<PropDetail>, Ref<PropDetail>>> pairs;   // those that both have
  // Ends at the first index without a detail. The five-star ship sets the order, and a property
  // that only the other has gets no row.
  if (six && five)
    for (int i = 0; const auto before = five->GetWarShipProperty()->GetPropDetail(i); ++i)
      if (const auto after = six->GetWarShipProperty()->GetPropDetailWithPropId(before->mId))
        pairs.push_back({after, before});
  mRows.Fill(pairs.size(),
             [&](PropertyItem& row, int i) { row.Init(*pairs[i].first, pairs[i].second, -1, true, true); });
}
