// Reads a pet's record with the rules of its kind.
#include "data/gains/pets.h"

#include <map>

#include "data/tables/queries.h"
#include "messages/PROTO_POKEMON.h"
#include "tables/StdPokemonChangeProp.h"
#include "tables/StdPokemonCollect.h"
#include "tables/StdPokemonCollectStarAttribute.h"
#include "tables/StdPokemonItem.h"
#include "tables/StdPokemonRanPropLib.h"
#include "tables/StdPokemonSkillLevel.h"
#include "tables/StdPokemonSkinBase.h"
#include "tables/StdPokemonSkinSkill.h"
#include "tables/StdPokemonSpe.h"
#include "tables/StdPokemonStarlvl.h"
#include "tables/StdSkill.h"
using namespace PROTO_POKEMON;
// Works out what a pet gives by joining her record with the tables of her kind, skin and
// properties. Skills come from the star steps of the kind, with those swapped that the skin
// replaces; properties are filtered by type and graded by value, and a full set of best ones earns
// an extra. GainsOfPet brings these together, while PetGroupPropsInForce adds up what whole
// collections give, asking its caller for the stars of each kind. The record is only read, never
// changed.
constexpr int kBestGrade = 6;

// Skills

static int ReplacedBy(const Row<StdPokemonSkinBase>& skin, int skill) {
  if (!skin) return skill;
  // The result of one pair is what the next is compared with, so replacements chain in the order
  // of the rows: 5 to 7 followed by 7 to 9 turns 5 into 9. A pair without a replacement leaves the
  // skill as it is.
  for (const auto& pair : RowsWhere(&StdPokemonSkinSkill::ForbidSkillGroup, skin->ForbidSkillGroup))
    if (pair->ForbidSkillID1 == skill && skill > 0 && pair->ReplaceSkillID1 > 0) skill = pair->ReplaceSkillID1;
  return skill;
}
template <class Take>
static void ForEachStep(int kind, const Take& take) {
  const auto steps = FindMetaData<StdPokemonStarlvl>(kind);
  for (int n = 1; steps; ++n) {
    const int skill = NumberedColumn(steps, "skillID", n), star = NumberedColumn(steps, "unlockstar", n);
    const int exp = NumberedColumn(steps, "needexper", n);
    // A step may lack a skill and still ask for experience, so the steps end only where skill,
    // star and experience are all missing.
    if (skill < 1 && star < 1 && exp < 1) break;
    take(skill, star, PetStarStep{n, exp, NumberedColumn(steps, "needlevel", n)});
  }
}
static List<PetSkillUnLockData> SkillsOf(int kind, const Row<StdPokemonSkinBase>& skin) {
  List<PetSkillUnLockData> skills;
  ForEachStep(kind, [&](int skill, int star, const PetStarStep&) {
    // The swap comes before the lookup, so the row is that of the skill in use. Steps without a
    // skill row are dropped here, whereas PetStarSteps keeps them. The last field depends on the
    // skin alone and is the same for each skill of the pet.
    if (const auto row = FindMetaData<StdSkill>(ReplacedBy(skin, skill)))
      skills.push_back({row, star, skin && skin->IfReplace == 1});
  });
  return skills;
}
List<PetSkillUnLockData> GlobalDatas::PetSkillsOfKind(int kind) { return SkillsOf(kind, Row<StdPokemonSkinBase>()); }
static Row<StdPokemonSkinBase> SkinOf(const TPokemonData& pet) {   // none: it goes as it is
  return pet.pokemon_skinid ? FindMetaData<StdPokemonSkinBase>(int(pet.pokemon_skinid)) : Row<StdPokemonSkinBase>();
}
List<PetSkillUnLockData> GlobalDatas::PetSkillsOf(const TPokemonData& pet) {
  return SkillsOf(int(pet.pokemon_stdid), SkinOf(pet));
}
List<PetStarStep> GlobalDatas::PetStarSteps(int kind) {
  List<PetStarStep> steps;
  ForEachStep(kind, [&](int, int, const PetStarStep& step) { steps.push_back(step); });
  return steps;
}
int GlobalDatas::GetPetSkillLevel(const TPokemonData& pet, int skill) {   // one that a skin brings is as well trained
  // The record may hold the original skill while the caller asks for its replacement, so each
  // trained skill is compared both as it stands and after the swap.
  const auto own = std::ranges::find_if(pet.pokemon_skill, [&](auto& one) {
    return int(one->skillid) == skill || ReplacedBy(SkinOf(pet), int(one->skillid)) == skill;
  });
  const auto bonus = FirstRow<StdPokemonSkillLevel>([&](auto& row) {
    return row.IntimacyLimitLow <= int(pet.warship_intimacy) && int(pet.warship_intimacy) <= row.IntimacyLimitHigh;
  });
  // A skill not found in the record counts as level 1, and the intimacy bonus comes on top:
  // trained to 3 with a bonus of 2 gives 5, untrained gives 3.
  return (own != pet.pokemon_skill.end() ? int((*own)->skilllv) : 1) + (bonus ? bonus->SkillLevel : 0);
}

// Properties

PetProps GlobalDatas::GetProps(const TPokemonData& pet, const List<EnPropType>& types) {
  // The erasure works on a copy of the list, so the pet's own keeps all its entries.
  PetProps props = pet.pokemon_prop;
  std::erase_if(props, [&](auto& prop) { return !types.Contains(prop->proptype); });
  return props;
}
static bool IsOfGrade(const StdPokemonChangeProp& prop, int grade, float value) {
  const Row row(&prop);
  // Both ends belong to the range.
  return NumberedColumn(row, "ColourMin", grade) <= value && value <= NumberedColumn(row, "ColourMax", grade);
}
int GlobalDatas::GetStdPokemonChangePropColor(const StdPokemonChangeProp& prop, float value) {
  // Grades are tried from 3 upwards, so a value on a shared border gets the lower one: with 10 to
  // 20 for grade 4 and 20 to 30 for grade 5, 20 is grade 4. A value in none of the ranges gives 7.
  int grade = 3;
  while (grade <= kBestGrade && !IsOfGrade(prop, grade, value)) ++grade;
  return grade;
}
bool GlobalDatas::HaveExtraProp(const TPokemonData& pet) {
  const PetProps refined = GetProps(pet, {EnPropType_Refine});
  // The count must be tested too, since all_of is true for an empty list. One refined property
  // below the best grade, or without a row, loses the extra.
  return refined.size() >= 4 && std::all_of(refined.begin(), refined.end(), [](auto& prop) {
           const auto row = GetMetaData<StdPokemonChangeProp>(prop->propid);
           return row && IsOfGrade(*row, kBestGrade, prop->propvalue2);
         });
}
Ref<TPropInfo> GlobalDatas::GetExtraProp(const TPokemonData& pet) {
  const auto kind = GetMetaData<StdPokemonSpe>(pet.pokemon_stdid);
  const auto item = kind ? GetMetaData<StdPokemonItem>(kind->itemid) : Row<StdPokemonItem>();
  // Pet, kind, item and property are followed one after the other, and a break anywhere in the
  // chain gives null.
  const auto prop = item ? GetMetaData<StdPokemonChangeProp>(item->RedAttributeWareID) : Row<StdPokemonChangeProp>();
  if (!prop) return nullptr;
  // It is returned even if the pet hasn't earned it, with aptitudevalue telling which. Its value
  // is the row's maximum, not a rolled one.
  return TPropInfo{.propid = std::uint32_t(prop->ID),
                   .propvalue2 = float(prop->MaxValue),
                   .proptype = EnPropType_Extra,
                   .aptitudevalue = HaveExtraProp(pet)};
}
PetProps GlobalDatas::PetPropsShown(const TPokemonData& pet) {
  PetProps props = GetProps(pet, {EnPropType_None, EnPropType_Refine});
  // GetExtraProp doesn't refuse an unearned extra, so it is asked only after the check. The extra
  // comes last.
  if (const auto extra = HaveExtraProp(pet) ? GetExtraProp(pet) : nullptr) props.push_back(extra);
  return props;
}
PetPropReading GlobalDatas::ReadingOf(const StdPokemonRanPropLib& row) {
  return {row.propid, 0, row.PropType, row.israre > 0, row.min, row.max};
}
PetPropReading GlobalDatas::ReadingOf(const TPropInfo& prop) {
  // Ids of this type belong to StdPokemonRanPropLib, those of all other types to
  // StdPokemonChangeProp. The type has to be looked at first, as the id alone doesn't tell the
  // table.
  if (prop.proptype == EnPropType_None) {
    const auto row = FindMetaData<StdPokemonRanPropLib>(int(prop.propid));
    return row ? ReadingOf(*row) : PetPropReading();
  }
  const auto row = FindMetaData<StdPokemonChangeProp>(int(prop.propid));
  if (!row) return {};
  // Type decides whether the row gives a property or a passive skill; the other field is 0, and
  // GainsOfPet relies on that to tell them apart.
  return {row->Type ? 0 : row->PropID, row->Type ? row->AddPassiveID1 : 0, 0, row->RareProp > 0, float(row->MinValue),
          float(row->MaxValue)};
}

List<PetReward> GlobalDatas::PetRewardsOf(const TPokemonData& pet) {
  const auto kind = FindMetaData<StdPokemonSpe>(int(pet.pokemon_stdid));
  List<PetReward> rewards;
  // Base and growth are stored in hundredths, and level 1 gets the base alone. A base of 500 with
  // a growth of 50 gives 5 + 0.5 * 10 = 10 at level 11. The first reward below 1 ends the list.
  for (int n = 1, reward; kind && (reward = NumberedColumn(kind, "BaseProp", n)) > 0; ++n)
    rewards.push_back({reward, float(NumberedColumn(kind, "BaseEffect", n)) / 100 +
                                   float(NumberedColumn(kind, "BaseGrowUp", n)) / 100 * (float(pet.pokemon_lv) - 1)});
  return rewards;
}
List<PetGain> GlobalDatas::GainsOfPet(const TPokemonData& pet) {
  List<PetGain> gains;
  // Skills arrive here already swapped for the skin, and those whose star isn't reached yet are
  // left out.
  for (const auto& [skill, star, isHighlit] : PetSkillsOf(pet))
    if (int(pet.pokemon_starlv) >= star)
      gains.push_back({.skill = skill->id, .level = GetPetSkillLevel(pet, skill->id)});
  for (const auto& prop : PetPropsShown(pet)) {
    const PetPropReading reading = ReadingOf(*prop);
    // For a passive skill the rolled value is its level, cut to a whole number.
    if (reading.passiveSkill)
      gains.push_back({.skill = reading.passiveSkill, .level = int(prop->propvalue2)});
    else
      gains.push_back({.property = reading.property, .value = prop->propvalue2});
  }
  // The skin's own skill needs no star and comes on top of those that it replaces.
  if (const auto skin = FindMetaData<StdPokemonSkinBase>(int(pet.pokemon_skinid)))
    gains.push_back({.skill = skin->Skill});
  return gains;
}

// Collections

List<int> GlobalDatas::StarsOfPetGroup(const Row<StdPokemonCollect>& group, const StarsOfKind& starsOf) {
  List<int> stars;
  for (const int kind : GetPropertyList<int>(group, "RealId")) {
    // The first id below 1 ends the group.
    if (kind < 1) break;
    stars.push_back(starsOf(kind));
  }
  return stars;
}
bool GlobalDatas::HasPetGroupProp(const Row<StdPokemonCollect>& group, const StarsOfKind& starsOf, int needStar,
                                  int needNum) {
  const List<int> stars = StarsOfPetGroup(group, starsOf);
  // Pets above the needed star count as well: own stars of 3, 5 and 2 meet a need of two pets with
  // 3 stars.
  return std::ranges::count_if(stars, [=](int own) { return own >= needStar; }) >= needNum;
}
List<PetCollectProp> GlobalDatas::PropsOfPetGroup(const Row<StdPokemonCollect>& group, const StarsOfKind& starsOf) {
  List<PetCollectProp> found;
  // A row stands for one star threshold, and its numbered columns for rising or separate counts of
  // pets at that star. Those not met are listed too, with IsVaild false, so a caller that wants
  // effects must filter. The group must not be null.
  for (const auto& row : RowsWhere(&StdPokemonCollectStarAttribute::AttributeGroup, group->AttributeGroup))
    for (int i = 1, needed; (needed = NumberedColumn(row, "Num", i)) >= 1; ++i)
      found.push_back({.NeedStar = row->Star,
                       .NeedNum = needed,
                       .PropID = NumberedColumn(row, "PropID", i),
                       .PropMode = NumberedColumn(row, "PropMode", i),
                       .PropValue = NumberedColumn(row, "PropValue", i),
                       .IsVaild = HasPetGroupProp(group, starsOf, row->Star, needed)});
  return found;
}
List<PetCollectProp> GlobalDatas::PetGroupPropsInForce(const StarsOfKind& starsOf) {
  std::map<std::pair<int, int>, int> sums;   // by property, and how its value reads
  // Thresholds add up rather than replace one another: if one gives 10 for two pets and another 20
  // for four, four pets give 30 of that property. The mode is part of the key, as values that read
  // differently can't be summed.
  for (const auto& group : EveryRow<StdPokemonCollect>())
    for (const PetCollectProp& prop : PropsOfPetGroup(group, starsOf))
      if (prop.IsVaild) sums[{prop.PropID, prop.PropMode}] += prop.PropValue;
  // The map leaves them sorted by property, then by mode. The sums span several thresholds, so no
  // needed star or count is filled in.
  List<PetCollectProp> props;
  for (const auto& [what, value] : sums)
    props.push_back({.PropID = what.first, .PropMode = what.second, .PropValue = value, .IsVaild = true});
  return props;
}
