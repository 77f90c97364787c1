// How strong a weapon is, in the points that servers count for its ship: by the harm that it does in a while.
#pragma once
#include "data/tables/meta_data.h"

struct StdWeapon;

std::uint32_t WeaponPower(Row<StdWeapon> weapon, std::uint32_t rank, std::uint32_t level);   // 0: there is no such one
