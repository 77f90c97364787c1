// Puts runes into slots.
#include "data/global/ships/skill_runes.h"

#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_SKILL_RUNES.h"
#include "tables/StdRunesSkill.h"
using namespace PROTO_SKILL_RUNES;

void SkillRunes::UpdateRunesSlotInfo(const Ref<TRunesSlotInfo>& slot) { RunesSlotInfos[slot->SkillStdId] = slot; }
void SkillRunes::AddRunes(const Ref<TRunesInfo>& rune) { RunesInfos[rune->RunesSID] = rune; }
void SkillRunes::ReceiveSKILL_RUNES_INFO(const TSM_SKILL_RUNES_INFO& msg) {
  for (const auto& rune : msg.RunesInfo) AddRunes(rune);
  for (const auto& slot : msg.SlotInfo) UpdateRunesSlotInfo(slot);
}
void SkillRunes::SetRunesLock(const TSM_SKILL_RUNES_LOCK& msg) {
  if (const auto rune = ValueAt(RunesInfos, msg.RunesSID)) rune->RunesIsLock = msg.IsLock;
}

Ref<TRunesSlotInfo> SkillRunes::SlotFor(std::uint32_t id) {
  Ref<TRunesSlotInfo>& slot = RunesSlotInfos[id];
  if (!slot) slot = TRunesSlotInfo{.SkillStdId = id, .EquipRunesSID = ""};
  return slot;
}
void SkillRunes::SetRunesApply(const TSM_SKILL_RUNES_INLAY& msg) {
  SlotFor(msg.SkillStdId)->EquipRunesSID = msg.RunesSID;
}
void SkillRunes::SetRunesSlotInfo(const TSM_SKILL_RUNES_SOLT_STAR_UP& msg) {
  SlotFor(msg.SkillStdId)->SlotStar = msg.SkillSlotStar;
}
void SkillRunes::SetRunesDown(const TSM_SKILL_RUNES_DOWN& msg) {
  if (const auto slot = ValueAt(RunesSlotInfos, msg.SkillStdId))
    slot->EquipRunesSID = "";
  else
    LogError(Data, "SetRunesDown {0}", msg.SkillStdId);
}

Row<StdRunesSkill> GlobalDatas::GetRunesSkill(int skillId) { return FirstRow(&StdRunesSkill::Skillid, skillId); }
Ref<TRunesSlotInfo> SkillRunes::GetSlotInfoWithRunesID(int id) const { return ValueAt(RunesSlotInfos, id); }
Ref<TRunesSlotInfo> SkillRunes::GetSlotInfoWithSkillID(int skillId) const {
  const auto skill = GetRunesSkill(skillId);
  return skill ? GetSlotInfoWithRunesID(skill->id) : nullptr;
}
Ref<TRunesInfo> SkillRunes::EquipRunesWithRunesSkillID(int id) const {
  const auto slot = GetSlotInfoWithRunesID(id);
  return slot ? ValueAt(RunesInfos, slot->EquipRunesSID) : nullptr;
}
Ref<TRunesInfo> SkillRunes::EquipRunes(int skillId) const {
  const auto skill = GetRunesSkill(skillId);
  return skill ? EquipRunesWithRunesSkillID(skill->id) : nullptr;
}
