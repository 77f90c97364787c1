// Lists equipment.
#include "crew/equipment/EquipList.h"

#include "core/device/path_manager.h"
#include "core/lookups/items.h"
#include "core/lookups/ship_names.h"
#include "crew/equipment/PrefabCommanderEquip.h"
#include "data/global/crew/commander_equips.h"
#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "engine/widgets/controls.h"
#include "messages/PROTO_MEMBER.h"
#include "tables/StdMemberCEquipItem.h"
#include "ui/framework/ui_base.h"
#include "ui/lists/reading.h"

// Shows entries in a grid, keeps which are selected or marked, and filters them. An entry goes by
// its piece's SID, or by the number of its kind if it has no piece. Show keeps a copy of the
// entries, and the grid calls back to fill its cells from it. Touches go from a cell to its list,
// which tells the screen; the state stays in the list as ids, so it outlasts a refill of the
// cells.
std::string EquipEntry::Id() const { return piece ? ToText(piece->EquipSID) : ToText(kind->MbsEquipID); }
// Keeps the store's order. Entries without a kind are logged and left out, so keep and the cells
// may use entry.kind unchecked.
List<EquipEntry> OwnEquips(std::function<bool(const EquipEntry&)> keep) {
  List<EquipEntry> entries;
  for (const auto& piece : Datas<CommanderEquips>().GetSortedEquips()) {
    const EquipEntry entry{GetMetaData<StdMemberCEquipItem>(int(piece->EquipStdID)), piece};
    if (!entry.kind)
      LogError(Ui, "StdMemberCEquipItem not find :{0}", piece->EquipStdID);
    else if (keep(entry))
      entries.push_back(entry);
  }
  return entries;
}

// A cell

void CellBagEquip::ReloadData(const EquipEntry& entry) {
  const auto& equips = Datas<CommanderEquips>();
  mId = entry.Id();
  mIcon->path = PathManager::GetCommanderEquipIconPath(entry.kind->EquipIcon);
  mGround->spriteName = GameUtil::GetCommanderEquipColor(entry.kind->EquipColor, true);
  mName->text = Localise(entry.kind->EquipName);
  mType->text = Localise("ID_CEType_" + ToText(entry.kind->EquipType));
  const bool isWorn = entry.piece && equips.CommanderEquipIsEquiped(*entry.piece);
  mWorn.SetActive(isWorn);
  // A worn piece has no such button and so can't be marked by touch.
  mMarkButton.SetActive(!isWorn);
  mStar.SetActive(bool(entry.piece));
  if (entry.piece) ShowEquipStars(*mStar, *entry.kind, int(entry.piece->EquipStar));
  // Darkens just those kinds in the book that the player never had; a piece of his own is never
  // covered.
  mCover.SetActive(!entry.piece && !equips.CommanderEquipIsGot(std::uint32_t(entry.kind->MbsEquipID)));
  const auto& experience = Owner<EquipList>().experience;
  // Goes through Set because a prefab may lack this label. The screen must give the list its
  // function before the cells are filled.
  mExp.Set(&Label::text, experience ? experience(entry) : "");
}
// Apart from ReloadData, so that a new selection or mark needn't load icons and texts again.
void CellBagEquip::ShowState(const std::string& selected, const List<std::string>& marked) {
  mSelected.SetActive(mId == selected);
  mMarked.SetActive(marked.Contains(mId));
}
void CellBagEquip::OnClickCell() {
  // Select comes first, as those who listen to onSelect ask the list what is selected.
  Owner<EquipList>().Select(mId);
  Owner<EquipList>().onSelect();
}
// Only reports the touch. The mark appears once the screen answers with SetMarked, so it can
// refuse.
void CellBagEquip::OnClickMark() { Owner<EquipList>().onMark(mId); }

// The list

void EquipList::Show(const List<EquipEntry>& entries, bool areChosen) {
  // Must come first: Find searches these entries, and the cells are filled from them.
  mEntries = entries;
  // Say 7 is selected and the new entries are 3 and 5. Usually 3 becomes selected; with areChosen
  // 7 stays as long as the player has it, though no cell shows it.
  if (!Find(mSelectedId) && !(areChosen && SelectedPiece())) mSelectedId = entries.empty() ? "" : entries[0].Id();
  mCells.Fill(entries.size());
  mEmpty.SetActive(entries.empty());
  ShowStates();
}
void EquipList::ShowCell(CellBagEquip& cell, int i) {
  cell.ReloadData(mEntries[std::size_t(i)]);
  cell.ShowState(mSelectedId, mMarked);
}
void EquipList::ShowStates() {
  for (int i = 0; i < mCells.Size(); ++i) mCells[i].ShowState(mSelectedId, mMarked);
}
void EquipList::SetMarked(const List<std::string>& ids) {
  mMarked = ids;
  ShowStates();
}
void EquipList::Select(const std::string& id) {
  mSelectedId = id;
  ShowStates();
}
// The pointer leads into mEntries, so it must not be kept beyond the next Show.
const EquipEntry* EquipList::Find(const std::string& id) const {
  for (const EquipEntry& entry : mEntries)
    if (entry.Id() == id) return &entry;
  return nullptr;
}
const EquipEntry* EquipList::Selected() const { return Find(mSelectedId); }
// Asks the store and not the entries, so it also finds a piece that is no longer listed.
Ref<PROTO_MEMBER::TMemberEquipInfo> EquipList::SelectedPiece() const {
  return Datas<CommanderEquips>().GetCommanderEquipInfo(mSelectedId);
}

// Filters

static void Offer(const Child<PopupList>& list, const List<std::string>& names) {
  // A screen may have just some of the four lists.
  if (!list) return;
  list->items = names;
  list->SetQuietly(names[0]);
}
static List<std::string> Named(const char* key, int count) {
  List<std::string> names;
  // Counts from 0: with 5 for the types the keys run from ID_CEType_0 to ID_CEType_4.
  for (int i = 0; i < count; ++i) names.push_back(Localise(key + ToText(i)));
  return names;
}
void EquipFilters::Init() {
  // Types and grades include the entry for all, stars don't: their list has 1 + 5 = 6 entries. An
  // entry's position is compared with the value in the data, so the order must not change.
  constexpr int kTypes = 5, kGrades = 4, kStars = 5;
  List<std::string> stars{Localise("ID_CommanderEquip_AllStar")};
  for (int star = 1; star <= kStars; ++star) stars.push_back(Localise("ID_LevelStar", star));
  Offer(mType, Named("ID_CEType_", kTypes));
  Offer(mGrade, Named("ID_CEColor_", kGrades));
  Offer(mStar, stars);
  Offer(mHave, {Localise("ID_CommanderEquip_AllHave"), Localise("ID_CommanderEquip_Have"),
                Localise("ID_CommanderEquip_NotHave")});
}
void EquipFilters::Reset() {
  // Raises no onChange, so the caller has to reload by itself.
  for (const auto* list : {&mType, &mGrade, &mStar, &mHave})
    if (*list) (*list)->SetQuietly((*list)->items[0]);
}
void EquipFilters::OnEquipTypeChange() {
  ReadFromStart(*Owner<UIBase>().GetGameObject());
  onChange();
}
void EquipFilters::ShowFor(bool isBook) {
  mStar.SetActive(!isBook);
  mHave.SetActive(isBook);
}

static int ChoiceOf(const Child<PopupList>& list) {   // 0: all
  if (!list) return 0;
  const auto found = std::find(list->items.begin(), list->items.end(), list->Value());
  // The position is found by the text shown. An unknown text counts as all, and of two equal texts
  // the first is found.
  return found == list->items.end() ? 0 : int(found - list->items.begin());
}
bool EquipFilters::Fits(const EquipEntry& entry) const {
  // In the order in which Init offers the entries of mHave.
  enum { kAll, kHad, kNeverHad };
  const auto fits = [](const Child<PopupList>& list, int value) {
    // The third entry of the star list has position 2 and lets only pieces with 2 stars through.
    return ChoiceOf(list) == 0 || ChoiceOf(list) == value;
  };
  if (!fits(mType, entry.kind->EquipType) || !fits(mGrade, entry.kind->EquipColor)) return false;
  // Pieces ignore mHave and kinds ignore mStar, so a list that ShowFor has hidden can't hold
  // anything back.
  if (entry.piece) return fits(mStar, int(entry.piece->EquipStar));
  const bool isGot = Datas<CommanderEquips>().CommanderEquipIsGot(std::uint32_t(entry.kind->MbsEquipID));
  return fits(mHave, isGot ? kHad : kNeverHad);
}
