// Skills out of crates, in battles of all against all. A crate holds one; the same twice make one of the next level.
#include "messages/PROTO_ARENA_LOGIC.h"
#include "tables/StdDiamondBattleSkill.h"
#include "tools/standin/servers/battle/sea_battle.h"
using namespace PROTO_ARENA_LOGIC;

namespace standin {
void SeaBattle::OnCrate(std::uint32_t index, const TCM_GET_SKILL_PUBG& ask) {
  List<std::uint32_t>& held = mFound[index];
  std::uint32_t skill = ask.skillid;
  Tell(SM_SKILLBAG_UPDATE, {.unitindex = ask.Index});
  while (held.Contains(skill)) {
    const auto rule = GetMetaData<StdDiamondBattleSkill>(int(skill), false);
    if (!rule || !rule->IfCompose) return;
    OnThrownAway(index, skill);
    skill = std::uint32_t(rule->ComposeSkillId);
  }
  held.push_back(skill);
  Tell(SM_CREATE_SKILL,
       {.UnitIndex = index, .skill_info = TSkillInfo{.StdSkillID = skill, .StdSkillRank = 1, .StdSkillLevel = 1}});
}

void SeaBattle::OnThrownAway(std::uint32_t index, std::uint32_t skill) {
  std::erase(mFound[index], skill);
  Tell(SM_DELETE_SKILL, {.UnitIndex = index, .skill_id = skill});
}
}
