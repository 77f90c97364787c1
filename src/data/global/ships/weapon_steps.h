// What can be made of a weapon, what that takes, and what is left of one that is broken up.
#pragma once
#include "data/global/items/cost.h"

class AWeapon;

// One level, or the next rank; unknown: there is none.
Cost CostOfWeaponStep(const AWeapon& weapon, bool isAboard = false);
std::uint32_t GetStartRank(const AWeapon& weapon);   // the least to which it may rise at once; 11: it can't
// All the way to level 10 of that rank. Money is counted as the item that stands for it.
List<CostItem> CostToRank(const AWeapon& weapon, std::uint32_t rank);

bool CanGainStar(const AWeapon& weapon);        // it has come as far as its stars allow
bool GetIsWeaponRefit(const AWeapon& weapon);   // of six stars, once the player knows refits

int PaintOfBroken(const AWeapon& weapon);
