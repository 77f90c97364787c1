// A recast gives the rank and level of one weapon to another. Which weapons it takes, and what it costs.
#pragma once
#include "data/global/items/cost.h"

class AWeapon;

bool CanHandOn(const AWeapon& from);   // its levels
bool CanTakeOver(const AWeapon& to, const AWeapon& from);
List<CostItem> CostOfRecast(const AWeapon& to);   // money as the item that stands for it
bool MayLeaveShip(const AWeapon& weapon);         // or lies free; those of small ships must be taken down first
