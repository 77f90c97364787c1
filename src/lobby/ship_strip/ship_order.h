// How the player's ships stand in lists.
#pragma once
#include "engine/lang/list.h"
#include "engine/lang/ref.h"

class AWarship;

void SortForBeginners(List<Ref<AWarship>>& ships);            // the smallest first
void SortByStrength(List<Ref<AWarship>>& ships, int first);   // that one, then the best
