// Shows the skills that runes make.
#include "ships/runes/SkillShowCanChangeRunesUILogic.h"

#include "core/lookups/ship_names.h"
#include "data/global/ships/ASkillProperty.h"
#include "data/global/ships/skill_growth.h"
#include "data/global/ships/skill_runes.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "ships/runes/RunesSkillPropertyUILogic.h"
#include "ships/skills/SkillUILogic.h"
#include "tables/StdRunes.h"
#include "tables/StdRunesSkill.h"
#include "tables/StdSkill.h"

// Shows, for one skill, what the best rune of each fitting kind would turn it into. OnOpen()
// stores the skill, BestRunes() picks the runes from the tables, and ReloadDatas() gives each of
// them a cell that InitSkill() fills. Nothing here depends on the runes that the player owns.
void SkillShowCanChangeRunesUILogic::OnOpen(const Any& param) {
  if (const int* id = param.TryGet<int>()) mSkillId = *id;
}

namespace {
struct NumberedRune {
  int number;   // of its kind, for this skill: one without a best rune leaves a gap
  Row<StdRunes> rune;
};
}   // namespace
static List<NumberedRune> BestRunes(int skillId) {
  constexpr int kBest = 7;   // item_quality
  List<NumberedRune> runes;
  int number = 0;
  const auto skill = GetRunesSkill(skillId);
  // A skill without a row in StdRunesSkill yields no kinds, and so an empty grid.
  for (const int kind : skill ? GetRuneKinds(*skill) : List<int>()) {
    // Counted before the search, so a kind keeps its number even if others have no best rune: of
    // kinds 4, 6 and 9, with none for 6, the runes get 1 and 3.
    ++number;
    if (const auto rune =
            FirstRow<StdRunes>([kind](auto& row) { return row.RunesType == kind && row.item_quality == kBest; }))
      runes.push_back({number, rune});
  }
  return runes;
}
void SkillShowCanChangeRunesUILogic::ReloadDatas() {
  const auto runes = BestRunes(mSkillId);
  mSkills.Fill(runes.size(), [&](RunesSkillInfo& cell, int i) { cell.InitSkill(*runes[i].rune, runes[i].number); });
}

// Adds up the counts to the first one below 1, and stops at the limit: 2, 3, 1 make 6, of which 5
// are shown.
static std::size_t CountProperties(const StdRunes& rune) {
  constexpr int kMost = 5;   // that are shown
  int sum = 0;
  for (const int count : GetPropertyList<std::int32_t>(rune, "AttributeNum")) {
    if (count < 1) break;
    sum += count;
  }
  return std::size_t(std::min(sum, kMost));
}
void SkillShowCanChangeRunesUILogic::RunesSkillInfo::InitSkill(const StdRunes& rune, int number) {
  enum { Active = 2 };   // skill_type
  const auto made = GetMetaData<StdSkill>(rune.Formulaid);
  if (!made) return SetRootActive(false);
  mTitle->text = Localise("ID_RunesSkill_RunesSkillTitle3", number);
  mName->text = made->name;
  mIcon->path = GetRunesIcon(rune);
  mUbscript->spriteName = GameUtil::GetRunesUbscriptToString(rune.RunesUbscript);
  // The text is for the highest level and rank and for a slot with all its stars, so it shows the
  // most that the rune can do.
  mTips->text = ASkill::GetSkillDesc(made->id, made->max_level, made->max_rank, GetRuneSetting(RuneSetting::MostStars));
  mCD->text = SkillLevelUpOrJinJieUtil::CooldownText(*made, made->max_level, made->max_rank);
  mType->text =
      Format("[DE6D47]{0}[-]", Localise(made->skill_type == Active ? "ID_Skill_Accord" : "ID_Skill_Passivity"));
  mPropertys.Fill(CountProperties(rune), [&](PropertyCountItem& cell, int i) {
    // The columns count from 1, so cell 0 reads RunesnIterfaceDescribe1 and the last possible cell
    // RunesnIterfaceDescribe5.
    cell.mLabel->text = Localise(GetProperty(rune, Format("RunesnIterfaceDescribe{0}", i + 1)).Get<std::string>());
  });
}

void SkillShowCanChangeRunesUILogic::OnBtnBackSkillClick() {
  Close();
  Owner<SkillUILogic>().OpenSkill(mSkillId);
}
void SkillShowCanChangeRunesUILogic::OnBtnPropertyClick() {
  // The whole skill is passed on, so that screen covers runes of every quality in the fitting
  // kinds, not just the best ones shown here.
  if (const auto skill = GetRunesSkill(mSkillId)) Open<RunesSkillPropertyUILogic>().OpenUI(*skill);
}
