// Skill runes on the market.
#include "core/lookups/items.h"
#include "data/global/market/goods_views.h"
#include "data/global/ships/ASkillProperty.h"
#include "data/global/ships/property_texts.h"
#include "data/global/ships/skill_growth.h"
#include "data/global/ships/skill_runes.h"
#include "data/tables/market.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_SKILL_RUNES.h"
#include "tables/StdPropShow.h"
#include "tables/StdRunes.h"
#include "tables/StdRunesAttributeLibrary.h"
#include "tables/StdSkill.h"
using PROTO_SKILL_RUNES::TRunesProp;

// The record holds only a library id and a value: the library row leads to the property, and that
// to its name and format. If either row is missing, the line is left out. The line begins with the
// star that the property came from.
static void TellProperty(GoodsView& view, const TRunesProp& property) {
  constexpr int kWithoutValue = 2;
  const auto row = FindMetaData<StdRunesAttributeLibrary>(int(property.RunesLibId));
  const auto shown = row ? FindMetaData<StdPropShow>(row->propid1) : Row<StdPropShow>();
  if (!shown) return;
  const float value = GameUtil::PropShownValue(row->propid1, float(property.RunesPropValue));
  // Properties of format 2 show their name alone. Others take a plus when above zero, and a
  // negative value brings its own sign.
  view.Tell(Format("{0}  {1}    {2}", Localise("ID_LevelStar", property.RunesPropFromStar), ToText(shown->Name),
                   shown->AttrFormat == kWithoutValue
                       ? ""
                       : Format("{0}{1}{2}", value > 0 ? "+" : "", value, GameUtil::PropUnit(row->propid1))));
}
static void TellSkill(GoodsView& view, const StdSkill& skill) {
  enum { Passive = 1, Called = 2, AlsoPassive = 3 };   // skill_type
  // Types 1 and 3 are titled as passive and every other type as called, but only type 2 adds its
  // cooldown to the title.
  const bool isPassive = skill.skill_type == Passive || skill.skill_type == AlsoPassive;
  std::string title = "·" + Localise(isPassive ? "ID_Skill_Passivity" : "ID_Skill_Accord");
  if (skill.skill_type == Called)
    title += Format(" {0}{1}{2}", Localise("ID_Skill_CD_Title"),
                    SkillLevelUpOrJinJieUtil::CalcSkillCD(skill, skill.max_level, skill.max_rank),
                    Localise("ID_Skill_CD_Unit"));
  view.TellTitle(title + " " + Localise("ID_Bourse_RunesSkill001"));
  // The text, like the cooldown above, is for the skill's highest level and rank, and here also
  // for the most stars a rune can have. It shows what the skill can reach, not what this rune
  // gives now.
  view.Tell(ASkill::GetSkillDesc(skill.id, skill.max_level, skill.max_rank, GetRuneSetting(RuneSetting::MostStars)));
}
// The player's own runes are found by Sid. The name, icon and frame of the rune's kind replace
// those set from the item before this is called.
static bool ShowRune(GoodsView& view, const BourseOpenWinData& goods) {
  const auto* own = goods.Goods ? nullptr : Datas<SkillRunes>().RunesInfos.TryGet(goods.Sid);
  const auto rune = goods.Goods ? ListedRecord<PROTO_SKILL_RUNES::TRunesInfo>(goods) : own ? *own : nullptr;
  const auto kind = rune ? FindMetaData<StdRunes>(int(rune->RunesStdId)) : Row<StdRunes>();
  if (!kind) return false;
  view.name = kind->RunesName;
  view.icon = GetRunesIcon(*kind);
  view.frame = GameUtil::GoodsFrame(kind->item_quality);
  auto properties = rune->RunesProp;
  // Pairs compare by star first and by library id only among equals, so star 1 with id 20 stands
  // before star 2 with id 5.
  Sort(properties, [](auto& one, auto& other) {
    return std::pair(one->RunesPropFromStar, one->RunesLibId) < std::pair(other->RunesPropFromStar, other->RunesLibId);
  });
  view.TellTitle("·" + Localise("ID_RunesSkill_11"));
  for (const auto& property : properties) TellProperty(view, *property);
  // A rune whose skill has no row still shows its properties.
  if (const auto skill = FindMetaData<StdSkill>(kind->Formulaid)) TellSkill(view, *skill);
  return true;
}
const GoodsViewOf kRunes{GoodsKind::Rune, ShowRune};
