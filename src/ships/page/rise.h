// Raises a ship by one rank: her parts first, then she herself. One press sends all of it.
#pragma once
#include <string>

class AWarship;

void RaiseShip(const AWarship& ship);   // or tells what is missing, and where to get it
void TellLack(const AWarship& ship, int part, const std::string& what);   // a part can't rise for want of that
