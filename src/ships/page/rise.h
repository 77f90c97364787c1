// Raises a ship by one rank: her parts first, then she herself. One press sends all of it.
#pragma once
#include <string>

class AWarship;

// Tells what is missing, and where to get it; false: nothing was sent for the ship herself.
bool RaiseShip(const AWarship& ship);
void TellLack(const AWarship& ship, int part, const std::string& what);   // a part can't rise for want of that
