// The skills that a captain takes into battle.
#pragma once
#include "data/tables/meta_data.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_SKILL.h"
#include "tables/StdSkill.h"
#include "tables/StdWarship.h"

inline std::uint32_t UsesOf(const StdSkill& skill) {   // the strongest ones can be used a few times only
  return skill.cd_par1 >= 60000 ? 3 : ~0u;
}

// Those that are wished for, those that he brings, or all of her type for a captain without any.
inline void GiveSkills(PROTO_ARENA_LOGIC::TSM_INIT_WARSHIP& message,
                       const List<Ref<PROTO_SKILL::TSkillData>>& learnt = {}, const List<int>& wished = {}) {
  constexpr int kFired = 2, kMost = 5, kLevel = 10;
  const auto give = [&](int id, std::uint32_t rank, std::uint32_t level) {
    const auto skill = GetMetaData<StdSkill>(id, false);
    const bool isFit = skill && skill->skill_type == kFired;
    if (!isFit && !(skill && wished.Contains(id))) return;
    if (int(message.Skills.size()) < kMost)
      message.Skills.push_back(PROTO_ARENA_LOGIC::TSkillInfo{.StdSkillID = std::uint32_t(id),
                                                             .StdSkillRank = rank,
                                                             .StdSkillLevel = level,
                                                             .std_cd = std::uint32_t(skill->cd_par1),
                                                             .count_left = UsesOf(*skill)});
  };
  for (const int id : wished) give(id, 1, kLevel);
  if (!wished.empty()) return;
  for (const auto& skill : learnt) give(int(skill->skill_std_id), skill->skill_rank, skill->skill_level);
  const auto ship = GetMetaData<StdWarship>(int(message.Warship->StdWarShipID));
  for (int number = 1; ship && learnt.empty() && number <= 12; ++number)
    give(20000 + 100 * ship->type + number, 1, kLevel);
}
