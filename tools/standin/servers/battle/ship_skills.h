// The skills that a captain who has learned them all takes into battle.
#pragma once
#include "battle/skills/skill_types.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "tables/StdSkill.h"
#include "tables/StdWarship.h"

// Clients only start the clock of these, or wait for charges: the rest is a server's, and this one doesn't do it.
inline bool IsUntold(int type) {
  return type == ST_GhostHunter || type == ST_QuZhuTorpedoSpiltSkill || type == ST_QuZhuVarWaterBombSkill ||
         type == ST_QianTingLightBombSkill || type == ST_QianTingRefracteSkill;
}

// Clients have no button for these yet: most are of aircraft in flight.
inline bool HasNoButton(int type) {
  static constexpr int kinds[] = {ST_HangMuChangeQueueSkill, ST_HangMuAirDropSkill, ST_CatelinaWaterBombSkill,
                                  ST_WaterAirforceSkill,     ST_SpareHangarSkill,   ST_OpenSkyTorpedoSkill,
                                  ST_FighterSkillControl,    ST_HangMuThrowSkill,   ST_HangMuFireArrowSkill};
  return std::find(std::begin(kinds), std::end(kinds), type) != std::end(kinds);
}

inline std::uint32_t UsesOf(const StdSkill& skill) {   // the strongest ones can be used a few times only
  return skill.cd_par1 >= 60000 ? 3 : ~0u;
}

inline void GiveSkills(PROTO_ARENA_LOGIC::TSM_INIT_WARSHIP& message) {
  constexpr int kFired = 2, kMost = 5, kLevel = 10;
  const auto ship = GetMetaData<StdWarship>(int(message.Warship->StdWarShipID));
  for (int number = 1; ship && number <= 12 && int(message.Skills.size()) < kMost; ++number) {
    const auto skill = GetMetaData<StdSkill>(20000 + 100 * ship->type + number, false);
    if (!skill || skill->skill_type != kFired || IsUntold(skill->type) || HasNoButton(skill->type)) continue;
    message.Skills.push_back(PROTO_ARENA_LOGIC::TSkillInfo{.StdSkillID = std::uint32_t(skill->id),
                                                           .StdSkillRank = 1,
                                                           .StdSkillLevel = kLevel,
                                                           .std_cd = std::uint32_t(skill->cd_par1),
                                                           .count_left = UsesOf(*skill)});
  }
}
