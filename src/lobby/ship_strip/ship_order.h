// How the player's ships stand in lists.
#pragma once
#include "engine/lang/list.h"
#include "engine/lang/ref.h"

class AWarship;

void SortForBeginners(List<Ref<AWarship>>& ships);            // WarshipCompare: the smallest first
void SortByStrength(List<Ref<AWarship>>& ships, int first);   // WarshipCompare1: that one, then the best
