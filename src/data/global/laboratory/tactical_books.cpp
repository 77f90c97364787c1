// Books, layouts and slots.
#include "data/global/laboratory/tactical_books.h"

#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_LABORATORY.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdLaboratoryProp.h"
#include "tables/StdLaboratorySkill.h"
#include "tables/StdLaboratoryTacticalManual.h"
#include "tables/StdTap.h"
using namespace PROTO_LABORATORY;

// Holds the player's books by their own id, the saved layouts, and the slots now in use for each
// type of ship. Layouts and slots name books only by id, so removing a book leaves those ids
// standing, and readers must reckon with ids that no longer lead to a book. Layouts are found by
// project id and ship type together, slots by ship type and then slot id. The score of a book is
// drawn from its rolls and several tables. An update swaps in the new book record, and a book with
// an empty id is ignored.
void TacticalBooks::UpdateTactical(const Ref<TTacticalManual>& book) {
  if (!book->ManualSID.Get().empty()) mTacticalManuals[book->ManualSID] = book;
}
Ref<TTacticalManual> TacticalBooks::GetTTacticalManual(const std::string& id) const {
  return ValueAt(mTacticalManuals, id);
}
List<std::string> TacticalBooks::GetTacticalSIDList() const {
  List<std::string> ids;
  for (const auto& [id, book] : mTacticalManuals) ids.push_back(id);
  return ids;
}
List<std::string> TacticalBooks::GetNoEquipTacticalSID(std::uint32_t shipType) const {
  return Where(GetTacticalSIDList(), [&](const std::string& id) {
    return std::none_of(mSlotTypeInfo.begin(), mSlotTypeInfo.end(), [&](const Ref<TSlotTypeInfo>& slots) {
      // Only slots of other ship types rule a book out. For type 2, a book in a slot of type 1 is
      // dropped, while one in a slot of type 2 stays.
      return slots->Type != shipType && FindBy(slots->SlotInfo, &TSlotInfo::TacticalManualSID, id);
    });
  });
}
List<std::string> TacticalBooks::GetFilterTacticalSkillId(const List<std::string>& ids, int skillId) const {
  const auto gives = [=](const Ref<TManualPropSkillInfo>& skill) {
    const auto row = GetMetaData<StdLaboratorySkill>(skill->ID);
    // A rolled skill names a table row, and that row names the skill, so the filter compares the
    // row's SkillID and not the roll's ID.
    return row && row->SkillID == skillId;
  };
  // For 0 the list comes back untouched, even with ids that have no book; otherwise such ids drop
  // out.
  return skillId == 0 ? ids : Where(ids, [&](const std::string& id) {
    const auto book = GetTTacticalManual(id);
    return book && std::any_of(book->Skill.begin(), book->Skill.end(), gives);
  });
}

static float ValueOfTap(int id) {
  // Id 0 stands for no row and is worth 0 without a lookup.
  const auto row = id ? GetMetaData<StdTap>(id) : Row<StdTap>();
  return row ? row->value : 0;
}
float GlobalDatas::GetTacticalBookQualityPropScore(int quality) {
  static const Dict<int, int> kTaps{{4, 160101}, {5, 160201}, {6, 160201}, {7, 160301}};
  return ValueOfTap(ValueAt(kTaps, quality));
}
float GlobalDatas::GetTacticalBookMainAndSecondaryPropScore(bool isMain) {
  return ValueOfTap(isMain ? 160102 : 160202);
}

template <class T>
static float SumOfRolls(const List<Ref<TManualPropSkillInfo>>& rolls) {   // each as a share of the best there is
  float sum = 0;
  for (const auto& roll : rolls)
    if (const auto row = GetMetaData<T>(roll->ID); row && row->ColourMax6 != 0)
      sum += float(roll->Value) / row->ColourMax6;
  return sum;
}
float TacticalBooks::GetTacticalBookScore(const std::string& id) const {
  const auto book = GetTTacticalManual(id);
  // Book, manual row and item row hang on one another, and a gap at any step ends in a score of 0.
  const auto row =
      book ? GetMetaData<StdLaboratoryTacticalManual>(book->ManualStdID) : Row<StdLaboratoryTacticalManual>();
  const auto item = row ? GetMetaData<StdItem_Stuff>(row->id) : Row<StdItem_Stuff>();
  if (!item) return 0;
  // Quality scales the whole sum. Skill rolls of 0.5 and 1.0 bring 1.5 times the main weight, and
  // property rolls adding up to 0.8 bring 0.8 times the secondary weight.
  return GetTacticalBookQualityPropScore(item->item_quality) *
         (GetTacticalBookMainAndSecondaryPropScore(true) * SumOfRolls<StdLaboratorySkill>(book->Skill) +
          GetTacticalBookMainAndSecondaryPropScore(false) * SumOfRolls<StdLaboratoryProp>(book->Prop));
}

int TacticalBooks::GetProjectFindIndex(std::uint32_t id, std::uint32_t shipType) const {
  // Id 0 matches whichever layout of the ship type comes first, and the methods that call this
  // inherit that rule: RemoveProject with 0 removes that first layout. The index holds only until
  // the list changes.
  for (std::size_t i = 0; i < mProjectInfo.size(); ++i)
    if (mProjectInfo[i]->Type == shipType && (id == 0 || mProjectInfo[i]->ProjectID == id)) return int(i);
  return -1;
}
void TacticalBooks::UpdateProject(const Ref<TLabProjectInfo>& project) {
  const int index = GetProjectFindIndex(project->ProjectID, project->Type);
  if (index < 0)
    mProjectInfo.push_back(project);
  else
    mProjectInfo[index] = project;
}
void TacticalBooks::RemoveProject(std::uint32_t id, std::uint32_t shipType) {
  if (const int index = GetProjectFindIndex(id, shipType); index >= 0) mProjectInfo.erase(mProjectInfo.begin() + index);
}
Ref<TLabProjectInfo> TacticalBooks::GetTacticalBookProject(std::uint32_t id, std::uint32_t shipType) const {
  const int index = GetProjectFindIndex(id, shipType);
  return index < 0 ? nullptr : mProjectInfo[index];
}
void TacticalBooks::RemoveProjectSlot(std::uint32_t id, std::uint32_t shipType, const std::string& book) {
  // Changes the stored layout itself, so whoever holds the same record sees the book gone.
  if (const auto project = GetTacticalBookProject(id, shipType))
    RemoveBy(project->SlotInfo, &TSlotInfo::TacticalManualSID, book);
}
List<Ref<TSlotInfo>> TacticalBooks::GetProjectAllSlotSID(std::uint32_t id, std::uint32_t shipType) const {
  const auto project = GetTacticalBookProject(id, shipType);
  return project ? project->SlotInfo : List<Ref<TSlotInfo>>();
}
List<Ref<TLabProjectInfo>> TacticalBooks::GetShipTypeProjectList(std::uint32_t shipType) const {
  return Where(mProjectInfo, [=](auto& project) { return project->Type == shipType; });
}

void TacticalBooks::UpdateEquipShipTypeTacticalBookSlotList(const Ref<TSlotTypeInfo>& slots) {
  // Type is the key here, since the lookups by ship type expect a single record for each.
  PutBy(mSlotTypeInfo, slots, &TSlotTypeInfo::Type);
}
void TacticalBooks::ClearEquipShipTypeTacticalBookSlot(std::uint32_t shipType) {
  // Empties the slots but keeps the ship type's record.
  if (const auto slots = FindBy(mSlotTypeInfo, &TSlotTypeInfo::Type, shipType)) slots->SlotInfo.clear();
}
void TacticalBooks::UpdateEquipShipTypeTacticalBookSlot(std::uint32_t shipType, std::uint32_t slotId,
                                                        const std::string& book) {
  Ref<TSlotTypeInfo> slots = FindBy(mSlotTypeInfo, &TSlotTypeInfo::Type, shipType);
  // The first book for a ship type creates its record; the inner assignment lets the next line
  // fill that same record.
  if (!slots) mSlotTypeInfo.push_back(slots = TSlotTypeInfo{.Type = shipType});
  // Keyed by slot id, so a new book takes the place of the one that lay in the slot.
  PutBy(slots->SlotInfo, Ref<TSlotInfo>({.SlotID = slotId, .TacticalManualSID = book}), &TSlotInfo::SlotID);
}
List<Ref<TSlotInfo>> TacticalBooks::GetEquipShipTypeTacticalBookSlotList(std::uint32_t shipType) const {
  const auto slots = FindBy(mSlotTypeInfo, &TSlotTypeInfo::Type, shipType);
  return slots ? slots->SlotInfo : List<Ref<TSlotInfo>>();
}
int TacticalBooks::GetEquipShipTypeTacticalBookNum(std::uint32_t shipType) const {
  return int(Where(GetEquipShipTypeTacticalBookSlotList(shipType), [&](auto& slot) {
               // Counts slots whose book the player still has; a slot naming a removed book is
               // left out.
               return mTacticalManuals.Contains(slot->TacticalManualSID);
             }).size());
}
std::uint32_t TacticalBooks::IsEquipTacticalBook(const std::string& book, std::uint32_t shipType) const {
  for (const auto& slots : mSlotTypeInfo)
    if ((shipType == 0 || slots->Type == shipType) && FindBy(slots->SlotInfo, &TSlotInfo::TacticalManualSID, book))
      return slots->Type;
  return 0;
}

bool GlobalDatas::IsTowSlotArrayEquals(const List<Ref<TSlotInfo>>& a, const List<Ref<TSlotInfo>>& b) {
  // Looks in one direction only. With equal sizes this is enough as long as a slot id stands once
  // in each list.
  return a.size() == b.size() && std::all_of(a.begin(), a.end(), [&](const Ref<TSlotInfo>& slot) {
           return std::any_of(b.begin(), b.end(), [&](const Ref<TSlotInfo>& other) {
             return slot->SlotID == other->SlotID &&
                    ToText(slot->TacticalManualSID) == ToText(other->TacticalManualSID);
           });
         });
}
