// What the military ranks bring.
#pragma once
#include "engine/lang/list.h"

struct MilitaryRankItem {
  int itemId, itemCount;   // count 0: a ship that may be had now
};

namespace MilitaryRankHelper {
bool GetIsMaxMilitaryRank(int militaryRank);
int GetMaxMilitaryRank();
List<MilitaryRankItem> GetRewardItems(int militaryRank);
List<MilitaryRankItem> GetUnlockShipItems(int militaryRank);
}
