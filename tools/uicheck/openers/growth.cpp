// What makes ships better, with the captain's own ship.
#include "../opener.h"
#include "core/doors/weapons.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/warships.h"
#include "data/global/ships/weapon_slots.h"
#include "data/global/ships/weapons.h"
#include "messages/PROTO_WARSHIP.h"
#include "ships/leap/ShipZoomResetUILogic.h"
#include "ships/leap/ShipZoomUILogic.h"
#include "ships/workshop/CultivateUILogic.h"

static Ref<AWarship> Shield() { return Datas<Warships>().GetWarship(13013); }
// Pairs a weapon's record with the number 0. The result of GetWeapon is dereferenced at once, so
// the id has to be among the captain's weapons.
static WeaponSlot SlotOf(int weapon) { return {Datas<Weapons>().GetWeapon(weapon)->Weapon, 0}; }
const Opener kOpeners[] = {
    {"CultivateUILogic", [] { CultivateUILogic::Open(Shield(), PageFun::Strengthen, PageFunSecond::Jump); }},
    {"ShipZoomUILogic", [] { Open<ShipZoomUILogic>(Shield()); }},
    {"ShipZoomResetUILogic",
     [] {
       // The level is written through one call of Shield() and the screen gets its ship from
       // another, so this relies on both giving the same ship. The level stays at 3 afterwards.
       Shield()->Warship->ZoomLv = 3;
       Open<ShipZoomResetUILogic>(Shield());
     }},
    {"WeaponUpStarUILogic", [] { ShowWeaponUpStar(6151); }},
    {"CannonBallWareUILogic", [] { OpenByName("CannonBallWareUILogic", SlotOf(7851)); }},
    {"WeaponUnlockSlotUILogic", [] { OpenByName("WeaponUnlockSlotUILogic", SlotOf(101)); }},
};
