// Lists the properties that runes roll, rare ones first.
#include "ships/runes/RunesSkillPropertyUILogic.h"

#include "core/text/colours.h"
#include "data/global/ships/property_texts.h"
#include "data/global/ships/skill_runes.h"
#include "data/tables/queries.h"
#include "tables/StdRunes.h"
#include "tables/StdRunesAttributeLibrary.h"
#include "tables/StdRunesSkill.h"

// Gathers the attribute libraries of one rune, or of every rune whose kind fits a skill, and lists
// their rows with the rare ones at the top. Both OpenUI() overloads collect library ids and hand
// them to ShowLibraries(), which fills mRows. ReloadDatas() then sizes the grid by mRows, and
// Reflesh() draws one row per cell, so mRows must be set before the grid is filled.
const TemplateOf<RunesSkillPropertyUILogic> kTemplate{"RunesSkill/RunesSkillPropertyFrame"};

static void AddLibraries(List<int>& libraries, const StdRunes& rune) {
  for (const int library : GetPropertyList<std::int32_t>(rune, "AttributeLibrary")) {
    // The first entry below 1 ends the rune's list: 3, 5, 0, 7 adds 3 and 5, and 7 is not reached.
    if (library < 1) return;
    // Runes may share a library, and it is kept once however many of them name it.
    if (!libraries.Contains(library)) libraries.push_back(library);
  }
}
void RunesSkillPropertyUILogic::OpenUI(const StdRunes& rune) {
  List<int> libraries;
  AddLibraries(libraries, rune);
  ShowLibraries(libraries);
}
void RunesSkillPropertyUILogic::OpenUI(const StdRunesSkill& skill) {
  const auto kinds = GetRuneKinds(skill);
  List<int> libraries;
  for (const auto& rune : EveryRow<StdRunes>())
    if (kinds.Contains(rune->RunesType)) AddLibraries(libraries, *rune);
  ShowLibraries(libraries);
}

void RunesSkillPropertyUILogic::ShowLibraries(const List<int>& libraries) {
  mRows = RowsWhere<StdRunesAttributeLibrary>([&](auto& row) { return libraries.Contains(row.Libraryid); });
  Sort(mRows, [](auto& a, auto& b) { return a->IfRare > b->IfRare; });
  // A screen that is already up is shown again, so that it takes the new rows.
  if (IsVisible()) ShowUI(nullptr);
}
void RunesSkillPropertyUILogic::ReloadDatas() { mListGrdProperty.Fill(mRows.size()); }

void RunesSkillPropertyUILogic::Reflesh(PrefabPropertyItem& cell, int index) {
  const auto& row = mRows[index];
  cell.mName->text = cell.mLeast->text = cell.mMost->text = "";
  GameUtil::GetRunnesSkillPropDesc(row->propid1, row->MinValue, &*cell.mName, &*cell.mLeast);
  // The second call passes no name label, as the first has already written the name; it adds only
  // the upper value.
  GameUtil::GetRunnesSkillPropDesc(row->propid1, row->MaxValue, nullptr, &*cell.mMost);
  cell.mName->color = row->IfRare == 1 ? ColourOf(252, 218, 135) : Colour4{};
  // The dash stands between two values, so it goes when there is no lower one.
  cell.mDash.SetActive(!cell.mLeast->text.empty());
}
