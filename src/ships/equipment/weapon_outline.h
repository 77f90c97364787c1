// The camera comes close to a weapon of the ship on show.
#pragma once
#include "engine/lang.h"

struct StdWarshipEquipSlot;

void ShowWeaponObjOutline(Row<StdWarshipEquipSlot> slot);   // none: it goes back
