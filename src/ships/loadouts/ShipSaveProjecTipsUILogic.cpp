// Shows what is loaded into a weapon.
#include "ships/loadouts/ShipSaveProjecTipsUILogic.h"

#include "core/lookups/items.h"
#include "data/global/ships/AWeapon.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WEAPON.h"
#include "ships/loadouts/saved_guns.h"
#include "tables/StdCannonBall.h"
#include "tables/StdItem_Stuff.h"

// Lists the ammunition slots that a saved weapon has unlocked, with the ball that the loadout puts
// in each; ReloadDatas works from the weapon that Show keeps.
const TemplateOf<ShipSaveProjecTipsUILogic> kTemplate{"ShipSaveProject/ShipSaveProjecTipsFrame"};

void ShipSaveProjecTipsUILogic::Show(const Ref<PROTO_WARSHIP::TProjectWeapon>& gun, Weak<SceneObject> owner) {
  mGun = gun;
  ShowAfter(0.1f, owner, Tip_Auto);
}
void ShipSaveProjecTipsUILogic::ReloadDatas() {
  const Ref<AWeapon> weapon = mGun ? WeaponOf(*mGun) : nullptr;
  // Without a gun or its weapon there are no slots, so the code below, which reads *mGun, doesn't
  // run.
  const List<std::uint32_t> slots = weapon ? weapon->Weapon->UnlockEquipSlot : List<std::uint32_t>();
  mBalls.Fill(slots.size(), [&](PrefabCannonBall& cell, int i) {
    const auto ball = FindMetaData<StdCannonBall>(int(BallIn(*mGun, slots[i])));
    const auto item = ball ? GetMetaData<StdItem_Stuff>(ball->ItemID) : Row<StdItem_Stuff>();
    cell.mIcon->path = item ? GameUtil::GetItemTexture2DPath(*item) : "";
    // A ball without a row or an item leaves its cell marked as empty.
    cell.mEmpty.SetActive(!item);
    ShowProperties(cell.mProperties, ball);
  });
}
