// What opened last must lie on top, where the player sees and reaches it.
#pragma once
#include <string>

std::string TroubleOnTop();   // what is wrong with that; empty: nothing, or it is still on its way
