// Finds a weapon on the model by its place.
#include "ships/equipment/weapon_outline.h"

#include "core/scenes/scene_objects.h"
#include "engine/lang/parse.h"
#include "lobby/showcase/DepotShipController.h"
#include "tables/StdWarshipEquipSlot.h"

// Finds the slot's mount on the ship on show and outlines the first child whose name contains the
// slot's id, or the mount itself if no child fits.
void ShowWeaponObjOutline(Row<StdWarshipEquipSlot> slot) {
  const Weak<DepotShipController> shown = DepotShipController::GetDepotShipController();
  if (!shown) return;
  Weak<SceneObject> weapon;
  // Of an equip_slot like "a|b" only "a" is looked for.
  const Weak<SceneObject> mount =
      slot ? GameUtil::FindSubGameObject(shown->GetTransform(), Split(slot->equip_slot, "|")[0]) : nullptr;
  if (mount)
    for (const auto& child : mount->Children())
      if (!weapon && child->name.find(ToText(slot->id)) != std::string::npos) weapon = &*child;
  shown->OutlineShipWeapon(weapon ? weapon : mount);
}
