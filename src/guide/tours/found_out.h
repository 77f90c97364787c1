// What the player has found out by himself, which no tour needs to show him any more.
#pragma once
#include "data/tables/meta_data.h"

struct StdSteps;

// A tour without its stretches, each from one wait in the lobby to the next, that hold nothing new: he has been at the
// screens to which they lead, and has pressed what they ask for.
List<Row<StdSteps>> WithoutFoundOut(const List<Row<StdSteps>>& steps);
