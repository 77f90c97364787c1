// Says what a skill does, and what it still takes.
#include "crew/commanders/CommanderSkillCell.h"

#include "data/global/crew/commander_skills.h"
#include "data/global/ships/ASkillProperty.h"
#include "engine/lang/localise.h"
#include "tables/StdMemberRank.h"
#include "tables/StdSkill.h"

// Turns a skill's data into a title, a name, a description and a line about what is still lacking.
// ReloadData draws the cell with the help of TitleOf and UnlockText, which measures the given
// stage and level against the skill's own. Both lacking is tested first, as the later tests each
// name a single lack.
std::string UnlockText(const CommanderSkillInfo& info, int stage, int level) {
  const auto row = FindMetaData<StdMemberRank>(info.mUnlockStage + 1);
  const std::string rank = row ? ToText(row->rank_name) : "";
  if (stage < info.mUnlockStage && level < info.mUnlockLevel)
    return Localise("ID_Commander_Skill_Unlock1", rank, info.mUnlockLevel);
  if (stage < info.mUnlockStage) return Localise("ID_Commander_Skill_Unlock2", rank);
  if (level < info.mUnlockLevel) return Localise("ID_Commander_Skill_Unlock3", info.mUnlockLevel);
  return Localise("ID_Commander_Skill_Unlock4");
}
// The tag goes before the sign: a replacing skill gets its own title even if it is positive.
static const char* TitleOf(const CommanderSkillInfo& info, const StdSkill& skill) {
  constexpr int kFired = 2;   // skill_type
  if (info.mSkillTag == SkillTag::ReplacedInitiative) return "ID_CommanderReplacedInitiative";
  if (info.mSkillTag == SkillTag::ReplacedPassive) return "ID_CommanderReplacedPassive";
  if (info.mPositive) return "ID_Commander_PositiveSkill";
  return info.mNegativeExchange || skill.skill_type == kFired ? "ID_Commander_NegativeSkillExchange"
                                                              : "ID_Commander_NegativeSkill";
}

void CommanderSkillCell::ReloadData(const CommanderSkillInfo& info, int stage, int level) {
  const auto skill = GetMetaData<StdSkill>(info.mSkillId);
  SetRootActive(bool(skill));
  // Without a row the cell stays hidden, and the lines below would have nothing to read.
  if (!skill) return;
  const bool isBetter = info.mSkillTag == SkillTag::ReplacedInitiative || info.mSkillTag == SkillTag::ReplacedPassive;
  // A replacing skill stands out only while its stage is ahead: with mUnlockStage 5 it does at
  // stage 4, and no longer at stage 5.
  const char* colour = isBetter && stage < info.mUnlockStage ? "F88F00" : "C4E2FE";
  mTitle->text = Localise(TitleOf(info, *skill));
  mName->text = Format("[{0}]{1}[-]", colour, skill->name);
  mUnlock->text = UnlockText(info, stage, level);
  mDesc->text = Format("[{0}]{1}[-]", colour, ASkill::GetSkillDesc(skill->id, info.mShowLevel, info.mShowStage, 0));
}
