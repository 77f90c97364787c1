// Refits and suits, with the captain's own weapons and ship.
#include "../opener.h"
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/warships.h"
#include "data/global/ships/weapons.h"
#include "ships/refit/SelectRefitWeaponUILogic.h"
#include "ships/refit/WeaponRefitUILogic.h"
#include "ships/refit/WeaponSuitUILogic.h"
#include "tables/StdWeaponChange.h"

// Opens the refit and suit screens for one fixed weapon, ship and suit, looked up in the player's
// stores.
constexpr int kGun = 8151, kSuit = 23005;
// Looked up at each call, so the weapon is the one in the store when the opener runs. RefitRulesOf
// gets it dereferenced and needs it to exist.
static Ref<AWeapon> Gun() { return Datas<Weapons>().GetWeapon(kGun); }
const Opener kOpeners[] = {
    {"WeaponRefitUILogic", [] { Open<WeaponRefitUILogic>(Gun()); }},
    {"SelectRefitWeaponUILogic", [] { Open<SelectRefitWeaponUILogic>(RefitChoice{.rules = RefitRulesOf(*Gun())}); }},
    {"WeaponSuitUILogic", [] { Open<WeaponSuitUILogic>(Datas<Warships>().GetWarship(13013)); }},
    {"WeaponSuitProShowUILogic", [] { OpenByName("WeaponSuitProShowUILogic", kSuit); }},
};
