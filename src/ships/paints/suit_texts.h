// What a paint gives together with others, as players read it: pieces that are worn and bonuses that count are green.
#pragma once
#include <string>

struct StdPainting;

// For the chosen ship; empty: it belongs to no suit. prefersActive: only the suit that she has activated, if it is part
// of that.
std::string SuitTextOf(const StdPainting& paint, bool prefersActive);
bool HavePutOnThisPaint(int id);   // the chosen ship wears it
