// What tactical books and training maps give, in words.
#pragma once
#include "data/tables/meta_data.h"
#include "engine/lang.h"

struct StdLaboratoryTacticalManual;
namespace PROTO_LABORATORY {
struct TManualPropSkillInfo;
struct TTacticalManual;
}
inline namespace GlobalDatas {
struct TalentPro;
}

namespace LaboratoryTexts {
using Rolls = List<Ref<PROTO_LABORATORY::TManualPropSkillInfo>>;

std::string BookName(const PROTO_LABORATORY::TTacticalManual& book);   // its first skill's
// A line each: "Rapid Fire:Guns fire 3% faster", "Speed  +2 kn"
std::string GetMainSkill(const PROTO_LABORATORY::TManualPropSkillInfo& skill);
std::string GetMainProp(const PROTO_LABORATORY::TManualPropSkillInfo& property);
std::string GetPropertMain(const Rolls& skills);
std::string GetPropertAssistant(const Rolls& properties);
// All that a kind of book may have, numbered: skills at their best, properties from least to most
std::string PossibleSkills(const StdLaboratoryTacticalManual& kind);
std::string PossibleProperties(const StdLaboratoryTacticalManual& kind);

std::string TalentLine(const TalentPro& property);   // "Armour +2%"
}
