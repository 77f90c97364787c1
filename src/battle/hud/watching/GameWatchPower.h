// Whom an onlooker may follow in this battle.
#pragma once
#include "engine/lang.h"

class ShipController;

bool SeesFleets();                               // he looks on, and this kind of battle lets him choose
bool MayWatch(const ShipController& ship);       // by the rules for this kind of battle, and for how he came
bool MayReadAbout(const ShipController& ship);   // what she can do
Weak<ShipController> NextToWatch(Weak<ShipController> lost);   // none: nobody is left
