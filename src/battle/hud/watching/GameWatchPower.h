// Whom an onlooker may follow in this battle.
#pragma once

class ShipController;

bool IsOutWithoutRevive();                   // the player's ship is lost for good: he looks on
bool MayWatch(const ShipController& ship);   // by the rules for this kind of battle, and for how he came
