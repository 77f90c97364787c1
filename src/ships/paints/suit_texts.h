// What a paint gives together with others, as players read it: pieces that are worn and bonuses that count are green.
#pragma once
#include <string>

struct StdPainting;

std::string SuitTextOf(const StdPainting& paint);   // for the chosen ship; empty: it belongs to no suit
bool HavePutOnThisPaint(int Id);                    // the chosen ship wears it
