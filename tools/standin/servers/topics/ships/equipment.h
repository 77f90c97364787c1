// What a captain's equipment gives his ship at sea, beyond what her page adds up: devices, keepsakes, runes, refits,
// suits, raised weapons.
#pragma once
struct ShipGains;

namespace standin {
struct Boarding;
struct SeaSkill;
void AddSkill(ShipGains& gains, int skill, int level, int rank);   // all that a passive one changes
void AddRune(const SeaSkill& learnt, Boarding& boarding);          // what the one in its slot adds to the skill
}
