// Reads the pools from which books get their skills and properties.
#include "data/global/laboratory/texts.h"

#include "core/text/enumeration.h"
#include "data/global/laboratory/training_maps.h"
#include "data/global/ships/ASkillProperty.h"
#include "data/global/ships/property_texts.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_LABORATORY.h"
#include "tables/StdLaboratoryProp.h"
#include "tables/StdLaboratorySkill.h"
#include "tables/StdLaboratoryTacticalManual.h"
#include "tables/StdSkill.h"
using namespace PROTO_LABORATORY;

// Turns rolled skills and properties, and the pools they come from, into lines of text. The
// functions for one roll find a table row by the roll's ID and word it with the roll's Value; the
// functions for lists join such lines. The Possible functions take no rolls, but walk the rows of
// a pool by id. Property texts all pass through here, where the format decides which pieces show:
// {0} is the name, {1} and {2} the value with its unit.
static std::string Shown(int property, int mode, int value, const std::string& format) {
  return GameUtil::GetPropShow(mode == GameUtil::InHundredths ? GameUtil::InHundredths : GameUtil::AsShown, property,
                               value, format);
}

std::string LaboratoryTexts::BookName(const TTacticalManual& book) {
  // The test for an empty list must come before the first skill is read. A book without skills and
  // one whose row is missing both get an empty name.
  const auto row = book.Skill.empty() ? Row<StdLaboratorySkill>() : GetMetaData<StdLaboratorySkill>(book.Skill[0]->ID);
  return row ? Localise(row->SkillName) : "";
}
// A book may be called otherwise than what it teaches.
static std::string SkillLine(const StdLaboratorySkill& skill, int level) {
  // The name comes from the skill that is taught, and the laboratory row's own name serves only
  // when that skill has no row.
  const auto taught = FindMetaData<StdSkill>(skill.SkillID);
  return Labelled(taught ? ToText(taught->name) : Localise(skill.SkillName),
                  ASkill::GetSkillDesc(skill.SkillID, level, 0, 0));
}
std::string LaboratoryTexts::GetMainSkill(const TManualPropSkillInfo& skill) {
  const auto row = GetMetaData<StdLaboratorySkill>(skill.ID);
  return row ? SkillLine(*row, skill.Value) : "";
}

static std::string NameOf(const StdLaboratoryProp& property) {
  // The value 0 is only a filler, since neither format has a place for it.
  return Shown(property.PropId, property.Mode, 0, property.IfRare == 1 ? "[FEEE9A]{0}[-]" : "{0}");
}
static std::string ValueOf(const StdLaboratoryProp& property, int value) {
  // Only a value above zero gets a plus here; zero stays bare.
  return Shown(property.PropId, property.Mode, value, value > 0 ? "+{1}{2}" : "{1}{2}");
}
std::string LaboratoryTexts::GetMainProp(const TManualPropSkillInfo& property) {
  const auto row = GetMetaData<StdLaboratoryProp>(property.ID);
  return row ? Format("{0}  [7CFC00]{1}[-]", NameOf(*row), ValueOf(*row, property.Value)) : "";
}

// Takes the wording as a plain function pointer, so skills and properties share one loop. Every
// roll must be set, as each is dereferenced.
static std::string Lines(const LaboratoryTexts::Rolls& rolls, std::string (*line)(const TManualPropSkillInfo&)) {
  std::string text;
  for (const auto& roll : rolls) text += (text.empty() ? "" : "\n") + line(*roll);
  return text;
}
std::string LaboratoryTexts::GetPropertMain(const Rolls& skills) { return Lines(skills, GetMainSkill); }
std::string LaboratoryTexts::GetPropertAssistant(const Rolls& properties) { return Lines(properties, GetMainProp); }

template <RecordType T>
static std::string NumberedLines(int pool, std::string (*line)(const T&)) {   // an empty one is left out
  constexpr int kPool = 1000;                                                 // rows that a pool may have
  std::string text;
  // Ids count up from 1 within the pool: pool 12 reads 12001, 12002 and so on, and the first id
  // without a row ends the walk. A row left out still uses up its number, so the lines may read 1,
  // 3, 4.
  for (int i = 1; const auto row = FindMetaData<T>(pool * kPool + i); ++i)
    if (const std::string shown = line(*row); !shown.empty()) text += (text.empty() ? "" : "\n") + Numbered(i, shown);
  return text;
}
std::string LaboratoryTexts::PossibleSkills(const StdLaboratoryTacticalManual& kind) {
  // The lambda must capture nothing, or it could not turn into the function pointer that the
  // template takes.
  return NumberedLines<StdLaboratorySkill>(kind.SkillGroup, [](const StdLaboratorySkill& skill) {
    constexpr int kHidden = 1;
    return skill.IsShow == kHidden ? "" : SkillLine(skill, skill.ColourMax6);
  });
}
std::string LaboratoryTexts::PossibleProperties(const StdLaboratoryTacticalManual& kind) {
  return NumberedLines<StdLaboratoryProp>(kind.PropGroup, [](const StdLaboratoryProp& property) {
    // Both ends go through the same wording as a rolled value, so a range from 2 to 5 carries a
    // plus on each.
    return Format("{0}  [7CFC00]{1} ~ {2}[-]", NameOf(property), ValueOf(property, property.MinValue),
                  ValueOf(property, property.MaxValue));
  });
}

std::string LaboratoryTexts::TalentLine(const TalentPro& property) {
  // Zero counts as a gain here and shows a plus, unlike in ValueOf.
  return Shown(property.id, property.mode, property.value, property.value >= 0 ? "{0} +{1}{2}" : "{0} {1}{2}");
}
