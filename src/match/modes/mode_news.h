// What a mode's card tells of this hour: when it is open, how long its hot hours last, how many battles count.
#pragma once
#include <string>

#include "data/global/items/cost.h"

inline namespace GlobalDatas {
struct MatchModeData;
}

std::string OpenHours(const MatchModeData& mode);   // empty while it is open
std::string HotHours();                             // of battles together against the computer
std::string DiamondBattleNews();
Cost DiamondBattlePrice();   // without a ticket
std::string LadderNews();
