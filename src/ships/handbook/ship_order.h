// Ships as their captain knows them best: those that have fought most come first.
#pragma once
#include "engine/lang.h"

class AWarship;

void SortByUse(List<Ref<AWarship>>& ships);
