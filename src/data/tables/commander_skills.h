// What commanders can do at a stage and a level, and what the rules say of them. Grand marshals, from stage 11 on, have
// better skills in the place of some.
#pragma once
#include "data/tables/meta_data.h"
#include "engine/lang.h"

struct StdMemberMarshalStage;

// Replaced…: the better one
enum class SkillTag { Null, ReplacedPassive, ReplacingPassive, ReplacedInitiative, ReplacingInitiative };

struct CommanderSkillInfo {
  bool mPositive = false;   // the player triggers it
  int mSkillId = 0;
  int mUnlockStage = 0, mUnlockLevel = 0, mShowStage = 0, mShowLevel = 0;
  bool mNegativeExchange = false;
  SkillTag mSkillTag = SkillTag::Null;
};

namespace CommanderHelper {
int GetUpStageLogicIndex(std::uint32_t stdId, int stage);   // 0: promoted with orders, 1: as a grand marshal
Row<StdMemberMarshalStage> GetStdMemberMarshalStage(std::uint32_t stdId);

Ref<CommanderSkillInfo> GetCommanderPoitiveSkill(std::uint32_t stdId, int stage, int level);   // none: none is unlocked
List<Ref<CommanderSkillInfo>> GetCommanderPoitiveSkills(std::uint32_t stdId, int stage,
                                                        int level);   // the first may be none
List<CommanderSkillInfo> GetCommanderNegativeSkills(std::uint32_t stdId, int stage, int level);
List<CommanderSkillInfo> GetOtherSkills(std::uint32_t stdId, int stage, int level);   // those, without what he triggers

// What he learns next, besides the skill that he triggers: from that level or that stage on. None: he knows all.
Ref<CommanderSkillInfo> GetNextNegSKillByLevel(std::uint32_t stdId, int stage, int level);
Ref<CommanderSkillInfo> GetNextNegSkillByStage(std::uint32_t stdId, int stage, int level);
}
