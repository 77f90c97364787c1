// The skills that a ship of six stars learns with her ranks.
#pragma once
#include "engine/lang.h"

class AWarship;
struct Std6StarWarshipRank;
struct StdSkill;

inline namespace GlobalDatas {
struct SixStarSkill {
  Row<StdSkill> skill;
  int level = 0;   // 0: she hasn't learned it yet
};
List<Row<Std6StarWarshipRank>> SixStarRanksOf(int shipId);   // the lowest first
List<SixStarSkill> SixStarSkillsAt(int shipId, int rank);    // in their order, each once
List<SixStarSkill> SixStarSkillsOf(
    const AWarship& ship);   // her exclusive equipment may have put one in place of another
}
