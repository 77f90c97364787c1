// What a captain's equipment gives his ship at sea, beyond what her page adds up: devices, keepsakes, runes, refits,
// suits, raised weapons.
#pragma once
struct ShipGains;

namespace standin {
struct Boarding;
struct SeaSkill;
void AddSkill(ShipGains& gains, int skill, int level, int rank);   // all that a passive one changes
// A rune in its slot, or the ship's keepsake, gives something better in place of a learnt skill. True: it did.
bool AddInPlaceOf(const SeaSkill& learnt, Boarding& boarding);
}
