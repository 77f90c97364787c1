// Ways up to what can be made of a weapon.
#pragma once
#include <cstdint>

void ShowWeaponUpStar(std::uint32_t weaponId);   // WeaponID: one more star for it
