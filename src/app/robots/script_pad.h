// A gamepad that a script holds: plugged in when it is first used.
#pragma once
#include <string>

// A, B, X, Y, L1, R1, L2, R2, L3, R3, Start, Back; Up, Down, Left, Right: the left stick, LookUp … the right one,
// CrossUp … the cross.
void HoldPad(const std::string& control, bool isDown);   // throws when there is no such one
