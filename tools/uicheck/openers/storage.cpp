// The storage's dialogs, with what the captain has.
#include "data/global/items/storage.h"
#include "../opener.h"
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/weapon_steps.h"
#include "data/global/ships/weapons.h"
#include "ships/storage/StorageBreakUILogic.h"
#include "ships/storage/StorageItemSelectDialog.h"
#include "ships/storage/StorageWeaponBreakDialog.h"
#include "ships/storage/StorageWeaponDialog.h"
#include "ships/storage/StorageWeaponRankUpDialog.h"
#include "ships/storage/StorgaeComposeUILogic.h"
#include "tables/StdItem_Stuff.h"

// Ties the names of the storage's dialogs to functions that open them. Those that are about a
// weapon get the id of the first one in the player's list of type 0, or 0 when that list is empty.
// They are looked up by name when a screen is to be checked.
static std::uint32_t AnyWeapon() {
  const auto spare = Datas<Weapons>().GetWeaponListByType(0);
  return spare.empty() ? 0 : spare[0]->WeaponID();
}
static void ShowBill() {
  // The cost is worked out for a weapon made here, while the dialog gets the id from AnyWeapon.
  // The 10 is given twice, to the calculation and to the dialog, and has to stay the same in both.
  const auto weapon = AWeapon::CreateWeapon(21001, 0, 0, 1, 1);
  Open<StorageWeaponOneKeyRankUpExpendDialog>().ShowRankUpExpendDialog(AnyWeapon(), CostToRank(*weapon, 10), 10);
}
const Opener kOpeners[] = {
    {"StorageBreakUILogic", [] { Open<StorageBreakUILogic>(); }},
    {"StorgaeComposeUILogic", [] { Open<StorgaeComposeUILogic>(); }},
    {"StorageWeaponDialog", [] { Open<StorageWeaponDialog>().ShowWeaponDialog(AnyWeapon()); }},
    {"StorageWeaponRankUpDialog", [] { Open<StorageWeaponRankUpDialog>().ShowWeaponRankDialog(AnyWeapon()); }},
    {"StorageWeaponBreakDialog", [] { Open<StorageWeaponBreakDialog>().ShowWeaponBreakDialog(AnyWeapon()); }},
    {"StorageWeaponOneKeyRankUpExpendDialog", ShowBill},
    {"SelectItemUILogic", [] { SelectItemUILogic::Show(*GetMetaData<StdItem_Stuff>(1203202), 2); }},
};
