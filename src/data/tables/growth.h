// Values of skills and buffs that grow with a level, a rank, or both. Numbered columns hold them: propid1_par1 is where
// the first one starts, propid1_par2 what each further level adds, propid1_par3 each further rank.
#pragma once
#include "data/tables/meta_data.h"

struct StdSkill;

template <RecordType T>
float GrowthParameter(const T& row, std::string_view prefix, int number) {
  const Any value = GetProperty(row, Format("{0}_par{1}", prefix, number));
  return value.TryGet<float>() ? value.Get<float>() : 0;   // no such column
}
template <RecordType T>
float Grown(const T& row, std::string_view prefix, int level, int rank) {
  const float base = GrowthParameter(row, prefix, 1);
  const float byLevel = GrowthParameter(row, prefix, 2) * float(level - 1),
              byRank = GrowthParameter(row, prefix, 3) * float(rank - 1);
  switch (GetProperty(row, Format("{0}_formula", prefix)).template Get<int>()) {
    case 1: return base + byLevel + byRank;
    case 2: return base + byLevel;
    case 3: return base + byRank;
    default: return 0;
  }
}

namespace SkillLevelUpOrJinJieUtil {
float CalcSkillCD(const StdSkill& skill, int level, int rank);   // seconds
}
