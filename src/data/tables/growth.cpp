/*
 * Gives a skill's cooldown in seconds; formulas outside 1 to 3 use cd_par1 alone, where Grown()
 * would give 0.
 */
#include "data/tables/growth.h"

#include "tables/StdSkill.h"

float SkillLevelUpOrJinJieUtil::CalcSkillCD(const StdSkill& skill, int level, int rank) {
  const bool grows = skill.cd_formula >= 1 && skill.cd_formula <= 3;
  return (grows ? Grown(skill, "cd", level, rank) : skill.cd_par1) / 1000;
}
