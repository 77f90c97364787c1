// Reads the skills' columns.
#include "data/tables/commander_skills.h"

#include "data/tables/queries.h"
#include "tables/StdMemberMarshalStage.h"
#include "tables/StdMemberProp.h"
#include "tables/StdMemberRank.h"
#include "tables/StdSkill.h"

constexpr int kMarshal = 11;   // the stage

int CommanderHelper::GetUpStageLogicIndex(std::uint32_t stdId, int stage) {
  const auto row = GetMetaData<StdMemberProp>(int(stdId));
  // A commander who can't reach the stage has no way of being promoted to it as a grand marshal.
  if (row && row->max_stage < stage) return 0;
  // The row is one above the stage: stage 10 reads row 11. Without such a row the answer is 0 as
  // well.
  const auto rank = FindMetaData<StdMemberRank>(stage + 1);
  return rank ? rank->rank_formula : 0;
}
Row<StdMemberMarshalStage> CommanderHelper::GetStdMemberMarshalStage(std::uint32_t stdId) {
  const auto row = FindMetaData<StdMemberMarshalStage>(int(stdId));
  if (!row) LogError(Data, "StdMemberMarshalStage  -> 没有Id: {0}", stdId);
  return row;
}

namespace {
struct SkillSlot {
  int skill, stage, level;   // the last two unlock it
  bool isInitiative;
  int better;   // of a grand marshal; 0: it stays
  // Shows the skill at the stage and level that unlock it. Callers raise these two where the
  // commander is already further.
  CommanderSkillInfo Own(bool positive) const { return {positive, skill, stage, level, stage, level, isInitiative}; }
};
}
// Gathers the numbered columns in their order, on which others rely: the first slot is the
// triggered skill. It ends at the first number without a known skill, so a gap hides all that
// follow. Without a marshal row no slot has a better skill, and a negative AddSkill counts as
// none.
static List<SkillSlot> SlotsOf(const Row<StdMemberProp>& row, const Row<StdMemberMarshalStage>& marshal) {
  List<SkillSlot> slots;
  for (int n = 1, skill; (skill = NumberedColumn(row, "SkillID", n)) > 0 && FindMetaData<StdSkill>(skill); ++n)
    slots.push_back({skill, NumberedColumn(row, "UnlockRank", n), NumberedColumn(row, "UnlockLv", n),
                     NumberedColumn(row, "InitiativeSkills", n) != 0,
                     marshal ? std::max(0, NumberedColumn(marshal, "AddSkill", n)) : 0});
  return slots;
}
static List<SkillSlot> ActiveSlots(const Row<StdMemberProp>& row, const Row<StdMemberMarshalStage>& marshal, int stage,
                                   int level) {
  List<SkillSlot> slots = SlotsOf(row, marshal);
  // Both conditions must be met: a slot for stage 3 and level 20 is still locked at stage 3 and
  // level 19, and at stage 2 and level 40.
  std::erase_if(slots, [=](auto& slot) { return !slot.isInitiative || stage < slot.stage || level < slot.level; });
  return slots;
}
static CommanderSkillInfo Better(const SkillSlot& slot, int stage, int level) {
  // It is shown at stage 11 at least: a commander at stage 4 sees 11, one at stage 12 sees 12. The
  // unlocking level is his own, whatever it is.
  return {true, slot.better, kMarshal, level, std::max(stage, kMarshal), level, true, SkillTag::ReplacedInitiative};
}

Ref<CommanderSkillInfo> CommanderHelper::GetCommanderPoitiveSkill(std::uint32_t stdId, int stage, int level) {
  const auto row = GetMetaData<StdMemberProp>(int(stdId));
  if (!row) return nullptr;
  const bool isMarshal = GetUpStageLogicIndex(stdId, stage) == 1;
  // Only a grand marshal gets the row, so for others each slot's better skill is 0 and none is
  // added below.
  const auto marshal = isMarshal ? GetStdMemberMarshalStage(stdId) : Row<StdMemberMarshalStage>();
  List<CommanderSkillInfo> skills;
  for (const SkillSlot& slot : ActiveSlots(row, marshal, stage, level)) {
    skills.push_back({true, slot.skill, slot.stage, slot.level, stage, level, true,
                      marshal ? SkillTag::ReplacingInitiative : SkillTag::Null});
    if (slot.better) skills.push_back(Better(slot, stage, level));
  }
  if (skills.empty()) return nullptr;
  // The latest to be unlocked comes first, with the stage counting before the level: (5, 10) goes
  // ahead of (3, 20). A better skill bears stage 11 and so passes those of lower stages.
  Sort(skills, [](auto& a, auto& b) {
    return std::pair(a.mUnlockStage, a.mUnlockLevel) > std::pair(b.mUnlockStage, b.mUnlockLevel);
  });
  return skills[0];
}
List<Ref<CommanderSkillInfo>> CommanderHelper::GetCommanderPoitiveSkills(std::uint32_t stdId, int stage, int level) {
  List<Ref<CommanderSkillInfo>> skills{GetCommanderPoitiveSkill(stdId, stage, level)};
  const auto row = GetMetaData<StdMemberProp>(int(stdId));
  // A grand marshal's better skill already took part in the choice above. For others the loop
  // below adds what they would get, so here the marshal row is read whatever the stage.
  if (GetUpStageLogicIndex(stdId, stage) == 1 || !row) return skills;
  for (const SkillSlot& slot : ActiveSlots(row, GetStdMemberMarshalStage(stdId), stage, level))
    if (slot.better) skills.push_back(Better(slot, stage, level));
  return skills;
}

// Lists locked skills too, as nothing is left out for a stage or level that is too low. The
// marshal row is read at each stage, so that better skills can be shown ahead of time.
List<CommanderSkillInfo> CommanderHelper::GetCommanderNegativeSkills(std::uint32_t stdId, int stage, int level) {
  List<CommanderSkillInfo> skills;
  const auto row = GetMetaData<StdMemberProp>(int(stdId));
  if (!row) return skills;
  const List<SkillSlot> slots = SlotsOf(row, GetStdMemberMarshalStage(stdId));
  for (std::size_t i = 1; i < slots.size(); ++i) {   // the first is the one that he triggers
    const SkillSlot& slot = slots[i];
    CommanderSkillInfo own = slot.Own(false);
    own.mShowStage = std::max(stage, slot.stage);
    own.mShowLevel = std::max(level, slot.level);
    if (slot.better) own.mSkillTag = SkillTag::ReplacingPassive;
    // Below stage 11 a slot with a better skill gives two entries, its own and the better one;
    // from 11 on only the better one is left. A slot without one always gives its own.
    if (!slot.better || stage < kMarshal) skills.push_back(own);
    if (slot.better)
      skills.push_back(
          {false, slot.better, kMarshal, 0, std::max(stage, kMarshal), level, false, SkillTag::ReplacedPassive});
  }
  return skills;
}

List<CommanderSkillInfo> CommanderHelper::GetOtherSkills(std::uint32_t stdId, int stage, int level) {
  const auto active = GetCommanderPoitiveSkill(stdId, stage, level);
  List<CommanderSkillInfo> skills = GetCommanderNegativeSkills(stdId, stage, level);
  // The triggered skill may come from a later slot than the first, and would then be in both
  // lists. With none unlocked, nothing is taken out.
  std::erase_if(skills, [&](auto& skill) { return active && skill.mSkillId == active->mSkillId; });
  return skills;
}

static Ref<CommanderSkillInfo> NextSkill(std::uint32_t stdId, int stage, int level, auto isAhead) {
  const auto row = GetMetaData<StdMemberProp>(int(stdId));
  // Without a marshal row the slots hold only their own skills, so a better one is never what
  // comes next.
  const List<SkillSlot> slots = row ? SlotsOf(row, Row<StdMemberMarshalStage>()) : List<SkillSlot>();
  // Skips the first slot, unless there is none to skip. The first match in the order of the
  // columns is taken, without sorting by level or stage.
  const auto next = std::find_if(slots.begin() + (slots.empty() ? 0 : 1), slots.end(), isAhead);
  if (next == slots.end()) return nullptr;
  CommanderSkillInfo info = next->Own(false);
  info.mShowStage = std::max(stage, next->stage);
  info.mShowLevel = std::max(level, next->level);
  return info;
}
Ref<CommanderSkillInfo> CommanderHelper::GetNextNegSKillByLevel(std::uint32_t stdId, int stage, int level) {
  // A skill unlocked at just this level still counts as next: at level 20 one for level 20 is
  // found.
  return NextSkill(stdId, stage, level, [=](auto& slot) { return slot.level >= level; });
}
Ref<CommanderSkillInfo> CommanderHelper::GetNextNegSkillByStage(std::uint32_t stdId, int stage, int level) {
  return NextSkill(stdId, stage, level, [=](auto& slot) { return slot.stage >= stage; });
}
