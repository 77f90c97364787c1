// Makes a badge for each group that is in use.
#include "ui/cells/ship_group_badges.h"

#include "core/scenes/scene_objects.h"
#include "data/tables/queries.h"
#include "tables/StdShow.h"

// Fills the grid with a badge and an effect for each enabled row of StdShow whose id is in
// `groups`. The badges follow the ids, not the order of `groups`, and a group that is given twice
// still matches its row once.
void ShowShipGroups(GUIGrid<ShipGroupBadge>& badges, const List<std::uint32_t>& groups) {
  List<Row<StdShow>> rows;
  for (const auto& row : SortedBy(&StdShow::id, EveryRow<StdShow>()))
    if (row->enableb != "0" && groups.Contains(std::uint32_t(row->id))) rows.push_back(row);
  badges.Fill(rows.size(), [&](ShipGroupBadge& badge, int i) {
    badge.mIcon->spriteName = rows[i]->icon;
    badge.mEffect.SetActive(true);
    GameUtil::CreateParticle2(badge.mEffect, rows[i]->effect);
  });
}
