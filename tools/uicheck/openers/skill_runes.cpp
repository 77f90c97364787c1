// Runes, for a skill whose slot is open.
#include "data/global/ships/skill_runes.h"
#include "../opener.h"
#include "ships/runes/RunesSkillPropertyUILogic.h"
#include "ships/runes/RunesSkillUILogic.h"
#include "tables/StdRunesSkill.h"

// Opens both rune screens for one fixed skill; the second looks up its runes and dereferences the
// result, so they must exist.
constexpr int kSkill = 20202;
const Opener kOpeners[] = {
    {"RunesSkillUILogic", [] { Open<RunesSkillUILogic>(kSkill); }},
    {"RunesSkillPropertyUILogic", [] { Open<RunesSkillPropertyUILogic>().OpenUI(*GetRunesSkill(kSkill)); }},
};
