// Guns and extra parts, with what the captain has.
#include "../opener.h"
#include "data/global/items/extra_parts.h"
#include "messages/PROTO_EXTRAPART.h"
#include "ships/equipment/NavalPortWeaponUpSelectUILogic.h"
#include "ships/equipment/ShipUnitsUILogic.h"
#include "ships/storage/StorageViceEquipDialog.h"

// Opens the equipment screens on fixed ids or on a part the captain owns. AnyPart picks the first
// part listed under ship id 0 and returns its id as text, or an empty string if the list is empty.
constexpr int kFleetTurbine = 41204;
static std::string AnyPart() {
  const auto spare = Datas<ExtraParts>().GetExtraPartsSubListByShipId(0);
  return spare.empty() ? "" : ToText(spare[0]->partid);
}
// The two storage dialogs are opened first and then told their part through ShowPart; the other
// screens receive theirs as an argument on opening.
const Opener kOpeners[] = {
    {"NavalPortWeaponUpSelectUILogic",
     [] { Open<NavalPortWeaponUpSelectUILogic>(WeaponChoice{WeaponChoice::HandsOn}); }},
    {"ShipUnitsUILogic", [] { Open<ShipUnitsUILogic>(PartPlace{13013, 2}); }},
    {"ShipUnitsAllProperSubUILogic", [] { OpenByName("ShipUnitsAllProperSubUILogic", kFleetTurbine); }},
    {"ShipUnitsChangeSubUILogic", [] { OpenByName("ShipUnitsChangeSubUILogic", PartPlace{13013, 2}); }},
    {"ShipUnitsSuperJingLianUILogic", [] { OpenByName("ShipUnitsSuperJingLianUILogic", AnyPart()); }},
    {"StorageViceEquipDialog", [] { Open<StorageViceEquipDialog>().ShowPart(AnyPart()); }},
    {"StorageViceEquipBreakDialog", [] { Open<StorageViceEquipBreakDialog>().ShowPart(AnyPart()); }},
};
