// Which keys are held down now, as SDL's key codes. The window keeps it; what a text field hears goes another way.
#pragma once
#include <set>

inline std::set<int> gHeldKeys;
