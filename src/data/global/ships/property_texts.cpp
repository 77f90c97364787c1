// Puts names, values and units together.
#include "data/global/ships/property_texts.h"

#include "core/lookups/items.h"
#include "core/lookups/ship_grades.h"
#include "core/lookups/ship_names.h"
#include "core/text/enumeration.h"
#include "core/text/numbers.h"
#include "data/gains/AProperty.h"
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/weapons.h"
#include "data/tables/queries.h"
#include "engine/lang/parse.h"
#include "engine/widgets/label.h"
#include "tables/StdBuffer.h"
#include "tables/StdComparison.h"
#include "tables/StdExtraPart.h"
#include "tables/StdHonorType.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdKeepsakeProp.h"
#include "tables/StdPropShow.h"
#include "tables/StdSkill.h"
#include "tables/StdWeapon.h"

// Builds the texts in which players read properties, skills, weapons, parts and items. A
// property's number is looked up in StdPropShow for its name and unit, its raw value is converted,
// and a pattern joins them; some methods return the text, others write it into two labels.
// Descriptions of items branch by type and hand weapons and extra parts on to the methods for
// these. A missing row gives an empty text or list, or leaves the labels as they were.
static Row<StdPropShow> Show(int property) { return FindMetaData<StdPropShow>(property); }

float GameUtil::FullBarOf(int property) {
  const auto row = FirstRow(&StdComparison::attribute, property);
  // The table holds the full value as text in hundredths: "2500" gives 25. Callers that divide by
  // the result must test for 0 first.
  return row ? ParseOrZero<float>(row->schedule) / 100 : 0;
}
bool GameUtil::IsLessBetter(int property) {
  const auto row = FirstRow(&StdComparison::attribute, property);
  // A property without a row counts as one where more is better.
  return row && row->logo == 1;
}

static std::string Line(int type, int property, float value, std::string_view pattern) {
  const auto show = Show(property);
  if (!show) return "";
  switch (type) {
    // A raw 1234 becomes 12.34 with a per cent sign, whatever unit StdPropShow names.
    case GameUtil::InHundredths: return Format(pattern, show->Name, GameUtil::Round(value * 0.01f, 2), "%");
    case GameUtil::AsShown:
      return Format(pattern, show->Name, GameUtil::PropShownValue(property, value), show->Display);
    // Other types still show the name, with 0 and no unit.
    default: return Format(pattern, show->Name, 0, "");
  }
}
std::string GameUtil::GetPropShow(int type, int property, int value, const std::string& format) {
  // The default pattern puts no sign before the value and no space before the unit.
  return Line(type, property, float(value), format.empty() ? "{0} {1}{2}" : format);
}

std::string GameUtil::AttributeToString(List<RecordAttribute>& list) {
  Sort(list, [](const RecordAttribute& a, const RecordAttribute& b) { return a.PropId < b.PropId; });
  std::string text;
  // Each entry ends in two spaces, which part it from the next; the last one has them too. The
  // plus sign belongs to the pattern, not to the value.
  for (const RecordAttribute& entry : list)
    text += Format("{0}[44E873]+{1}{2}[-]  ", entry.PropName, entry.Result, entry.DanWei);
  return text;
}

// Some groups name an effect instead of a property.
List<std::string> GameUtil::GetSkillBufferAttributeList(int skillId) {
  List<std::string> lines;
  const auto skill = FindMetaData<StdSkill>(skillId);
  if (!skill) return lines;
  for (const auto& [property, type, value] : PropertiesOf(*skill)) {
    // In a group whose type is below 1 the first number is the id of an effect. For the others no
    // effect is looked up, as a property's number could also be the id of an effect.
    const auto effect = type < 1 ? FindMetaData<StdBuffer>(property) : Row<StdBuffer>();
    if (effect) lines.push_back(effect->buffer_desc);
    // Show is asked first because Line returns an empty text for an unknown property, which would
    // end up as a blank line in the list.
    if (type >= 1 && Show(property)) lines.push_back(Line(type, property, value, "{0}[44E873] {1}{2}[-]  "));
  }
  const std::string text = skill->skill_description;
  const bool hasPlacesForValues = text.find('&') != text.npos;   // which only a skill of a known level fills
  if (!text.empty() && !hasPlacesForValues) lines.push_back(text);
  return lines;
}

// Expects a value that is already converted. Either label may be missing; the other is still
// filled. Zero gets no plus sign.
static void ShowInLabels(const StdPropShow& show, float value, Weak<Label> name, Weak<Label> number) {
  if (name) name->text = show.Name;
  if (number) number->text = Format(value > 0 ? "+{0}{1}" : "{0}{1}", value, show.Display);
}
void GameUtil::GetRunnesSkillPropDesc(int property, float value, Weak<Label> name, Weak<Label> number) {
  constexpr int kWithoutValue = 2;
  const auto show = Show(property);
  if (!show) return;
  ShowInLabels(*show, PropShownValue(property, value), name, number);
  // This has to follow ShowInLabels, which fills the number for each format; the name stays.
  if (number && show->AttrFormat == kWithoutValue) number->text = "";
}
void GameUtil::GetKeepsakeMainPropDesc(const StdKeepsakeProp& keepsake, int level, Weak<Label> name,
                                       Weak<Label> number) {
  // Levels count from 1: with BaseValue 100 and LevelValue 20, level 3 gives 100 + 20 * 2 = 140.
  const float value = keepsake.BaseValue + keepsake.LevelValue * float(level - 1);
  if (const auto show = Show(keepsake.PropID))
    ShowInLabels(*show, PropShownValue(keepsake.PropID, value), name, number);
}

static std::string StarsOfShips(int least, int most) {
  const auto stars = [](int count) {
    return count == 6 ? Localise("ID_SixShipUpgrade_Title") : Localise("ID_LevelStar", count);
  };
  // One single count is worded as "only"; otherwise both ends are named, and an upper end of six
  // gets its own wording.
  if (least == most) return Localise("ID_Only") + Localise("ID_WeaponDescTips1") + stars(least);
  return Localise("ID_WeaponDescTips1") + Localise("ID_LevelStar", least) + "-" + stars(most);
}
std::string GameUtil::GetUnitsDesc(Row<StdExtraPart> part) {
  if (!part) return "";
  // A missing end, or a range that runs backwards, gives the error text instead of a senseless
  // range.
  if (!part->WarshipMinStar || !part->WarshipMaxStar || part->WarshipMaxStar < part->WarshipMinStar)
    return Localise("ID_eError_ExtraPart_ParameteError");
  // The line about stars is itself localised first and then handed to the part's own text as its
  // argument.
  return Localise(part->des.key, Localise("ID_ShipsOfStars", StarsOfShips(part->WarshipMinStar, part->WarshipMaxStar)));
}

// "Range: 12.5 km, Damage: 300"
static std::string PropertyList(const Ref<AProperty>& properties) {
  if (!properties) return "";
  List<std::string> shown;
  for (int i = 0; i < int(properties->MProperDic.Count()); ++i) {
    const auto detail = properties->GetPropDetail(i);
    if (!detail || !detail->mPropShow) continue;
    const List<float>& values = detail->mList;
    // The second number is an optional ratio on top of the first: 300 with 0.1 is shown as 300 *
    // 1.1 = 330, before conversion.
    const float ratio = values.size() > 1 ? values[1] : 0;
    shown.push_back(Localise("ID_PropertyOfWeapon", detail->mPropShow->Name,
                             GameUtil::PropShownValue(detail->mId, values[0] * (1 + ratio)),
                             detail->mPropShow->Display));
  }
  return Enumerate(shown);
}
std::string GameUtil::GetWeaponDesc(Ref<AWeapon> weapon) {
  const auto row = weapon ? weapon->GetStdWeapon() : Row<StdWeapon>();
  if (!row) return "";
  // The weapon's text refers to its arguments by place: weapon type, stars, ship type, properties.
  // Changing their order here would mix them up in each language.
  return Localise(row->desc.key, PlayerShipHelper::GetWeaponTypeName(row->Type),
                  StarsOfShips(row->WarshipMinStar, row->WarshipMaxStar),
                  PlayerShipHelper::GetShipTypeName(row->WarshipType1), PropertyList(weapon->GetWeaponMaxProperty()));
}

static std::string DescOfWeapon(std::uint32_t id) {
  const auto own = Datas<Weapons>().GetWeapon(int(id));
  // The player's own weapon comes first, so that its own properties are described; otherwise one
  // is made just for the text.
  return GameUtil::GetWeaponDesc(own ? own : AWeapon::CreateWeapon(id, 0, 0, 1, 1));
}
std::string GameUtil::GetItemDesc(Row<StdItem_Stuff> item) {
  if (!item) return "";
  // The type decides what item_to_xxx_param1 means: the id of a weapon or that of an extra part.
  switch (item->item_type) {
    case EItemType_Weapon: return DescOfWeapon(item->item_to_xxx_param1);
    case EItemType_ExtraPart: return GetUnitsDesc(FindMetaData<StdExtraPart>(item->item_to_xxx_param1));
    default: return ToText(item->item_desc);
  }
}

std::string GameUtil::ShowHonorTypeDesc(int ship, int type) {
  const auto row = FindMetaData<StdHonorType>(ship);
  if (!row) return "";
  // Types run against the columns: 1 takes LanguageID3 and 3 takes LanguageID1. Any other type
  // gives an empty text.
  return type == 1 ? row->LanguageID3 : type == 2 ? row->LanguageID2 : type == 3 ? row->LanguageID1 : LocalText();
}
