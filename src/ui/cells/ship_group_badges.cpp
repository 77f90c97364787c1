// Makes a badge for each group that is in use.
#include "ui/cells/ship_group_badges.h"

#include "core/scenes/scene_objects.h"
#include "data/tables/meta_data.h"
#include "engine/widgets/picture.h"
#include "tables/StdShow.h"
#include "ui/framework/objects.h"

void ShipGroupItemManager::NewShipGroupGrid(Weak<SceneObject> grid, Weak<SceneObject> item) {
  for (const auto& [id, row] : GetMetaDataMap<StdShow>()) {
    if (row->enableb == "0") continue;
    SceneObject& badge = NewUIObjectInstance(item, grid);
    badge.name = ToText(id);
    badge.SetActive(true);
    if (const auto sprite = badge.Get<Sprite>()) sprite->spriteName = row->icon;
    if (const auto effect = GameUtil::CreateParticleGameObject(&badge, row->effect)) effect->name = "Effect";
  }
}
