// Puts runes into slots.
#include "data/global/ships/skill_runes.h"

#include "core/device/path_manager.h"
#include "data/global/items/cost.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_SKILL_RUNES.h"
#include "tables/StdRunes.h"
#include "tables/StdRunesFormula.h"
#include "tables/StdRunesSkill.h"
#include "tables/StdRunesSkillParam.h"
#include "tables/StdSkill.h"
using namespace PROTO_SKILL_RUNES;

// Keeps the player's runes and the slots of his skills as messages report them, and reads from the
// rules what fits and what it costs. A slot stores only the RunesSID of its rune, so finding the
// rune takes a second lookup in RunesInfos. Slots are keyed by the id in StdRunesSkill, even where
// a field is called SkillStdId; callers with an id of StdSkill go through GetRunesSkill first.
void SkillRunes::UpdateRunesSlotInfo(const Ref<TRunesSlotInfo>& slot) { RunesSlotInfos[slot->SkillStdId] = slot; }
void SkillRunes::AddRunes(const Ref<TRunesInfo>& rune) { RunesInfos[rune->RunesSID] = rune; }
// Adds to what is there or replaces it by key. Entries that the message doesn't name stay, so a
// full new listing needs ForgetAll first.
void SkillRunes::ReceiveSKILL_RUNES_INFO(const TSM_SKILL_RUNES_INFO& msg) {
  for (const auto& rune : msg.RunesInfo) AddRunes(rune);
  for (const auto& slot : msg.SlotInfo) UpdateRunesSlotInfo(slot);
}
void SkillRunes::SetRunesLock(const TSM_SKILL_RUNES_LOCK& msg) {
  if (const auto rune = ValueAt(RunesInfos, msg.RunesSID)) rune->RunesIsLock = msg.IsLock;
}

Ref<TRunesSlotInfo> SkillRunes::SlotFor(std::uint32_t id) {
  // Has to be a reference: filling it stores the new slot in the dictionary, where a copy would be
  // lost on return.
  Ref<TRunesSlotInfo>& slot = RunesSlotInfos[id];
  if (!slot) slot = TRunesSlotInfo{.SkillStdId = id, .EquipRunesSID = ""};
  return slot;
}
// A rune can be put into a slot that hasn't been reported yet, so SlotFor makes it. SetRunesDown
// makes none: taking a rune out of an unknown slot is only logged.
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
// The id is that of a StdRunesSkill row, not of a rune.
Ref<TRunesSlotInfo> SkillRunes::GetSlotInfoWithRunesID(int id) const { return ValueAt(RunesSlotInfos, id); }
Ref<TRunesSlotInfo> SkillRunes::GetSlotInfoWithSkillID(int skillId) const {
  const auto skill = GetRunesSkill(skillId);
  return skill ? GetSlotInfoWithRunesID(skill->id) : nullptr;
}
Ref<TRunesInfo> SkillRunes::EquipRunesWithRunesSkillID(int id) const {
  const auto slot = GetSlotInfoWithRunesID(id);
  return slot ? ValueAt(RunesInfos, slot->EquipRunesSID) : nullptr;
}
// Goes from the skill to its row, to the slot, to the rune. A gap at any of these steps gives
// none.
Ref<TRunesInfo> SkillRunes::EquipRunes(int skillId) const {
  const auto skill = GetRunesSkill(skillId);
  return skill ? EquipRunesWithRunesSkillID(skill->id) : nullptr;
}

List<int> GlobalDatas::GetRuneKinds(const StdRunesSkill& skill) {
  List<int> kinds;
  for (const int kind : GetPropertyList<std::int32_t>(skill, "WorkRunesType")) {
    // The first value below 1 ends the list: 2, 5, 0, 7 gives 2 and 5.
    if (kind < 1) break;
    kinds.push_back(kind);
  }
  return kinds;
}
List<Ref<TRunesInfo>> SkillRunes::RunesFor(int skillId) const {
  const auto skill = GetRunesSkill(skillId);
  const List<int> kinds = skill ? GetRuneKinds(*skill) : List<int>();
  const auto fitted = EquipRunes(skillId);
  List<Ref<TRunesInfo>> runes;
  for (const auto& [id, rune] : RunesInfos) {
    const auto row = GetMetaData<StdRunes>(int(rune->RunesStdId));
    // The fitted rune is put in front and the others at the end, so they keep the dictionary's
    // order among themselves. A skill that can't carry runes has no kinds and gets an empty list.
    if (row && kinds.Contains(row->RunesType)) runes.insert(rune == fitted ? runes.begin() : runes.end(), rune);
  }
  return runes;
}
std::string GlobalDatas::GetRunesIcon(const StdRunes& rune) {
  const auto skill = GetMetaData<StdSkill>(rune.Formulaid);
  return skill ? PathManager::GetSkillIconPath(skill->icon) : "";
}

int GlobalDatas::GetRuneSetting(RuneSetting setting) {
  // The enum's values are the ids of the rows: MostStars is 3, MostBroken 4, MinRank 5 and
  // MinLevel 6. A setting without a row reads as 0.
  const auto row = GetMetaData<StdRunesSkillParam>(int(setting));
  return row ? row->Param : 0;
}
// Pairs two lists by position and stops at the first id of 0 or less: ids 7, 0, 9 with counts 2,
// 5, 1 give only two of item 7. The counts must reach as far as the ids do, since their length
// isn't checked.
template <RecordType T>
static List<CostItem> ItemsBeforeGap(const T& row, const char* ids, const char* counts) {
  List<CostItem> items;
  const auto kinds = GetPropertyList<std::int32_t>(row, ids), numbers = GetPropertyList<std::int32_t>(row, counts);
  for (std::size_t i = 0; i < kinds.size() && kinds[i] > 0; ++i) items.push_back({kinds[i], numbers[i]});
  return items;
}
List<CostItem> GlobalDatas::GetRuneRemains(const StdRunes& rune) {
  return ItemsBeforeGap(rune, "DecomposeId", "DecomposeNum");
}
List<CostItem> GlobalDatas::CostOfSlotStar(const StdRunesSkill& skill, int star) {
  List<CostItem> bill;
  Row<StdRunesFormula> formula;
  // The rows of one formula differ by RunesSkillLevel, which is compared with the star to be
  // reached. If several match, the last one counts.
  for (const auto& row : RowsWhere(&StdRunesFormula::Formulaid, skill.UpFormula))
    if (row->RunesSkillLevel == star) formula = row;
  if (!formula) return bill;
  AddTo(bill, Cost(0, 0, ItemsBeforeGap(*formula, "ConsumeItem", "ConsumeItemNum")));
  // Each kind of money becomes a Cost of its own, with its id and amount, and is added to the bill
  // after the items.
  for (const CostItem& money : ItemsBeforeGap(*formula, "ConsumeMoney", "ConsumeMoneyNum"))
    AddTo(bill, Cost(money.itemId, money.mCount));
  return bill;
}
