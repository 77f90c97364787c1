// Publishers abroad count how far their players come. In other editions nobody does.
#pragma once
#include <string>

namespace Publisher {
void TrackStep(const std::string& name);              // "set name", "lv3"
void TrackGuide(int guide, int step, int kind = 0);   // a step of the guide is done, or begins
void TrackReport();                                   // the player has closed the report of a battle
}
