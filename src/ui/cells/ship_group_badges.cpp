// Makes a badge for each group that is in use.
#include "ui/cells/ship_group_badges.h"

#include "core/scenes/scene_objects.h"
#include "data/tables/queries.h"
#include "engine/widgets/picture.h"
#include "tables/StdShow.h"
#include "ui/framework/objects.h"

void ShowShipGroups(GUIGrid<ShipGroupBadge>& badges, const List<std::uint32_t>& groups) {
  List<Row<StdShow>> rows;
  for (const auto& row : EveryRow<StdShow>())
    if (row->enableb != "0" && groups.Contains(std::uint32_t(row->id))) rows.push_back(row);
  badges.Fill(rows.size(), [&](ShipGroupBadge& badge, int i) {
    badge.mIcon->spriteName = rows[i]->icon;
    badge.mEffect.SetActive(true);
    GameUtil::CreateParticle2(badge.mEffect, rows[i]->effect);
  });
}

void ShipGroupItemManager::NewShipGroupGrid(Weak<SceneObject> grid, Weak<SceneObject> item) {
  for (const auto& row : EveryRow<StdShow>()) {
    if (row->enableb == "0") continue;
    SceneObject& badge = NewUIObjectInstance(item, grid);
    badge.name = ToText(row->id);
    badge.SetActive(true);
    if (const auto sprite = badge.Get<Sprite>()) sprite->spriteName = row->icon;
    if (const auto effect = GameUtil::CreateParticleGameObject(&badge, row->effect)) effect->name = "Effect";
  }
}
