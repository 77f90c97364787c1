// Everything here comes from the rules.
#include "laboratory/books/TacticalBookIillustratedUILogic.h"

#include "data/global/ships/ASkillProperty.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "laboratory/books/skill_list.h"
#include "tables/StdLaboratorySkill.h"

// Builds a catalogue with a row of tabs for the qualities, one for the skills of the chosen
// quality, and two texts for the ends of a skill's range. LoadResource gathers the qualities,
// ReloadDatas draws their tabs, and while no skills are loaded it calls SetTag, which loads them
// and passes on to OnSkill.
const TemplateOf<TacticalBookIillustratedUILogic> kTemplate{"BattleLab/TacticalBookIillustratedFrame"};

void TacticalBookIillustratedUILogic::LoadResource() {
  // A second run would move the quality tab back to its start while mSkills still held those of
  // another.
  if (IsInitUI()) return;
  Screen::LoadResource();
  constexpr int kFirstShown = 4;
  for (const auto& row : RowsWhere(&StdLaboratorySkill::IsShow, 0))
    if (!mQualities.Contains(row->Quality)) mQualities.push_back(row->Quality);
  // Tabs follow the order in which the table first names each quality. Rows of quality 3, 4, 3
  // give the tabs 3 and 4, and the screen starts at index 1; without a 4 it starts at 0.
  const auto first = std::ranges::find(mQualities, kFirstShown);
  mQualityTags.SetCurTagIndex(first == mQualities.end() ? 0 : int(first - mQualities.begin()));
}
void TacticalBookIillustratedUILogic::ReloadDatas() {
  mQualityTags.Fill(mQualities.size(), [&](LabelledTag& tag, int i) {
    tag.mLabel->text = Localise(Format("ID_TacticalBookIillustrated_{0}", mQualities[i]));
  });
  if (mSkills.empty() && !mQualities.empty()) SetTag(mQualityTags.CurTagIndex());
}

void TacticalBookIillustratedUILogic::SetTag(int index) {
  mSkills = SkillsOfBooks(mQualities[index]);
  // The old position may lie beyond the end of the new list.
  mSkillTags.SetCurTagIndex(0);
  mSkillTags.Fill(mSkills.size(), [&](LabelledTag& tag, int i) { tag.mLabel->text = Localise(mSkills[i]->SkillName); });
  OnSkill(0);
}
void TacticalBookIillustratedUILogic::OnSkill(int index) {
  const StdLaboratorySkill& skill = *mSkills[index];
  mFirst->text = ASkill::GetSkillDesc(skill.SkillID, skill.ColourMin3, 0, 0);
  mHighest->text = ASkill::GetSkillDesc(skill.SkillID, skill.ColourMax6, 0, 0);
}
