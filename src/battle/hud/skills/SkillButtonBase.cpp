// Picks the class of a skill's button by the skill's type.
#include "battle/hud/skills/SkillButtonBase.h"

#include "battle/skills/SkillManager.h"
#include "tables/StdSkill.h"

// Built on first use, because SkillButtonKind objects in other source files register during static
// initialisation, whose order across files isn't fixed.
static Dict<int, MakeSkillButton>& Kinds() {
  static Dict<int, MakeSkillButton> kinds;
  return kinds;
}
SkillButtonKind::SkillButtonKind(int skillType, MakeSkillButton make) { Kinds()[skillType] = make; }

std::unique_ptr<SkillButtonBase> SkillButtonFactory::CreateButton(Weak<SkillBase> skill, BattleSkillButton& button) {
  // A type nobody registered gets the plain base, which adds nothing.
  const MakeSkillButton* make = Kinds().TryGet(skill->SkillInfo()->type);
  return (make ? *make : NewSkillButton<SkillButtonBase>)(skill, button);
}
