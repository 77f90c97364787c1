// Raises a ship by one rank: her parts first, then she herself. One press sends all of it.
#pragma once
#include <string>

class AWarship;
struct Cost;

void RaiseShip(const AWarship& ship);   // or tells what is missing, and where to get it
bool OfferSilver(const Cost& cost,
                 int skipId);   // ways to earn what is missing; false: it isn't silver, or none is open
void TellLack(const AWarship& ship, int part, const std::string& what);   // a part can't rise for want of that
