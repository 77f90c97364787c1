// What a paint gives together with others, as players read it: pieces that are worn and bonuses that count are green.
#pragma once
#include "ships/paints/PaintFacts.h"

// For the chosen ship; empty: it belongs to no suit. OnHer: only the suit that she has activated, if it is part of
// that.
std::string SuitTextOf(const StdPainting& paint, PaintFacts::Told told);
bool HavePutOnThisPaint(int id);   // the chosen ship wears it
