// Puts names, values and units together.
#include "data/global/ships/property_texts.h"

#include "core/lookups/items.h"
#include "core/lookups/ship_names.h"
#include "core/text/enumeration.h"
#include "core/text/numbers.h"
#include "data/global/ships/AProperty.h"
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
#include "tables/StdShipIncrease.h"
#include "tables/StdSkill.h"
#include "tables/StdWarship.h"
#include "tables/StdWeapon.h"
#include "tables/StdZoom.h"
#include "tables/StdZoomProperty.h"

static Row<StdPropShow> Show(int property) { return GetMetaData<StdPropShow>(property, false); }
static float Conversion(const StdPropShow& show) { return show.Conversion == 0 ? 1 : show.Conversion; }

float GameUtil::PropShownValue(int property, float value) {
  const auto show = Show(property);
  return Round(value * (show ? Conversion(*show) : 1), 2);
}
std::string GameUtil::PropUnit(int property) { return Show(property) ? ToText(Show(property)->Display) : ""; }

float GameUtil::FullBarOf(int property) {
  const auto row = FirstRow(&StdComparison::attribute, property);
  return row ? ParseOrZero<float>(row->schedule) / 100 : 0;
}
bool GameUtil::IsLessBetter(int property) {
  const auto row = FirstRow(&StdComparison::attribute, property);
  return row && row->logo == 1;
}

static std::string Line(int type, int property, float value, std::string_view pattern) {
  const auto show = Show(property);
  if (!show) return "";
  switch (type) {
    case 2: return Format(pattern, show->Name, GameUtil::Round(value * 0.01f, 2), "%");
    case 3: return Format(pattern, show->Name, GameUtil::PropShownValue(property, value), show->Display);
    default: return Format(pattern, show->Name, 0, "");
  }
}
std::string GameUtil::GetPropShow(int type, int property, int value, const std::string& format) {
  return Line(type, property, float(value), format.empty() ? "{0} {1}{2}" : format);
}

namespace {
struct SkillProperty {   // one group of columns
  int property = 0, type = 0;
  float value = 0;
};
}
static List<SkillProperty> PropertiesOf(const StdSkill& skill) {
  List<SkillProperty> properties;
  for (int i = 1;; ++i) {
    const std::string column = Format("propid{0}", i);
    if (!HasProperty(StdSkill::kRecord, column)) return properties;
    const int property = GetProperty(skill, column).Get<std::int32_t>();
    if (property < 1) return properties;
    properties.push_back({property, GetProperty(skill, column + "_up_type").Get<std::int32_t>(),
                          GetProperty(skill, column + "_par1").Get<float>()});
  }
}

List<RecordAttribute> GameUtil::GetAttributeList(int skillId) {
  List<RecordAttribute> list;
  const auto skill = GetMetaData<StdSkill>(skillId, false);
  if (!skill) return list;
  for (const auto& [property, type, value] : PropertiesOf(*skill))
    if (const auto show = Show(property))
      list.push_back({property, PropShownValue(property, value), show->Display, show->Name});
  return list;
}

void GameUtil::AddAttributeList(List<RecordAttribute>& list, const List<RecordAttribute>& added) {
  for (const RecordAttribute& entry : added) {
    const auto same = std::find_if(list.begin(), list.end(), [&](auto& other) { return other.PropId == entry.PropId; });
    if (same == list.end())
      list.push_back(entry);
    else
      same->SubResult(entry.Result);
  }
}

std::string GameUtil::AttributeToString(List<RecordAttribute>& list) {
  Sort(list, [](const RecordAttribute& a, const RecordAttribute& b) { return a.PropId < b.PropId; });
  std::string text;
  for (const RecordAttribute& entry : list)
    text += Format("{0}[44E873]+{1}{2}[-]  ", entry.PropName, entry.Result, entry.DanWei);
  return text;
}

// Some groups name an effect instead of a property.
List<std::string> GameUtil::GetSkillBufferAttributeList(int skillId) {
  List<std::string> lines;
  const auto skill = GetMetaData<StdSkill>(skillId, false);
  if (!skill) return lines;
  for (const auto& [property, type, value] : PropertiesOf(*skill)) {
    const auto effect = type < 1 ? GetMetaData<StdBuffer>(property, false) : Row<StdBuffer>();
    if (effect) lines.push_back(effect->buffer_desc);
    if (type >= 1 && Show(property)) lines.push_back(Line(type, property, value, "{0}[44E873] {1}{2}[-]  "));
  }
  const std::string text = skill->skill_description;
  const bool hasPlacesForValues = text.find('&') != text.npos;   // which only a skill of a known level fills
  if (!text.empty() && !hasPlacesForValues) lines.push_back(text);
  return lines;
}

static void ShowInLabels(const StdPropShow& show, float value, Weak<Label> name, Weak<Label> number) {
  if (name) name->text = show.Name;
  if (number) number->text = Format(value > 0 ? "+{0}{1}" : "{0}{1}", value, show.Display);
}
void GameUtil::GetRunnesSkillPropDesc(int property, int value, Weak<Label> name, Weak<Label> number) {
  constexpr int kWithoutValue = 2;
  const auto show = Show(property);
  if (!show) return;
  ShowInLabels(*show, PropShownValue(property, float(value)), name, number);
  if (number && show->AttrFormat == kWithoutValue) number->text = "";
}
void GameUtil::GetKeepsakeMainPropDesc(const StdKeepsakeProp& keepsake, int level, Weak<Label> name,
                                       Weak<Label> number) {
  const float value = keepsake.BaseValue + keepsake.LevelValue * float(level - 1);
  if (const auto show = Show(keepsake.PropID))
    ShowInLabels(*show, PropShownValue(keepsake.PropID, value), name, number);
}

static float IncreaseFactor(int property, int mode) {
  if (mode == 2) return 0.01f;
  const auto show = Show(property);
  if (!show || (mode != 1 && mode != 3)) return 1;
  return show->AttrFormat == 1 ? 0.01f : Conversion(*show);
}
float GameUtil::GetIncreasePropValue(int property, int mode, float value) {
  return Round(value * IncreaseFactor(property, mode), 3, false);
}
int GameUtil::GetIncreasePropMode(int shipId, int property) {
  const auto ship = GetMetaData<StdWarship>(shipId, false);
  const auto row = ship ? GetMetaData<StdShipIncrease>(ship->ShipIncreaseID, false) : Row<StdShipIncrease>();
  if (!row) return 1;
  const auto properties = GetPropertyList<int>(row, "PropID"), modes = GetPropertyList<int>(row, "Mode");
  for (std::size_t i = 0; i < properties.size() && i < 4; ++i)
    if (properties[i] == property) return modes[i];
  return 1;
}

List<PropertyData> GameUtil::GetProperty(const StdZoomProperty& row) {
  List<PropertyData> properties;
  const auto ids = GetPropertyList<int>(row, "PropID"), modes = GetPropertyList<int>(row, "Mode");
  const auto values = GetPropertyList<float>(row, "Value");
  for (std::size_t i = 0; i < ids.size() && ids[i] >= 1; ++i)
    properties.push_back({.ID = ids[i], .Mode = modes[i], .Value = values[i]});
  return properties;
}

List<PropertyData> GameUtil::GetZoomProperty(Row<StdZoom> zoom, int level, bool isExtra, bool withNext) {
  Dict<int, PropertyData> sums;
  const List<int> rows = zoom ? GetPropertyList<int>(zoom, isExtra ? "ExProperty" : "Property") : List<int>();
  const int last = std::min<int>(rows.size(), withNext ? std::min(zoom ? zoom->LevelMax : 0, level + 1) : level);
  for (int i = 1; i <= last; ++i) {
    const auto row = GetMetaData<StdZoomProperty>(rows[i - 1], false);
    if (row)
      for (const PropertyData& property : GetProperty(*row)) {
        PropertyData& sum = sums[property.ID];
        if (sum.ID == 0) sum = {.ID = property.ID, .Mode = property.Mode};
        (i <= level ? sum.Value : sum.AddValue) += property.Value;
      }
  }
  List<PropertyData> properties;
  for (const auto& [id, sum] : sums) properties.push_back(sum);
  return properties;
}

static std::string StarsOfShips(int least, int most) {
  const auto stars = [](int count) {
    return count == 6 ? Localise("ID_SixShipUpgrade_Title") : Localise("ID_LevelStar", count);
  };
  if (least == most) return Localise("ID_Only") + Localise("ID_WeaponDescTips1") + stars(least);
  return Localise("ID_WeaponDescTips1") + Localise("ID_LevelStar", least) + "-" + stars(most);
}
std::string GameUtil::GetUnitsDesc(Row<StdExtraPart> part) {
  if (!part) return "";
  if (!part->WarshipMinStar || !part->WarshipMaxStar || part->WarshipMaxStar < part->WarshipMinStar)
    return Localise("ID_eError_ExtraPart_ParameteError");
  return Localise(part->des.key, StarsOfShips(part->WarshipMinStar, part->WarshipMaxStar) + Localise("ID_ShipName"));
}

// "Range: 12.5 km, Damage: 300"
static std::string PropertyList(const Ref<AProperty>& properties) {
  if (!properties) return "";
  List<std::string> shown;
  for (int i = 0; i < int(properties->MProperDic.Count()); ++i) {
    const auto detail = properties->GetPropDetail(i);
    if (!detail || !detail->mPropShow) continue;
    const List<float>& values = detail->mList;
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
  return Localise(row->desc.key, PlayerShipHelper::GetWeaponTypeName(row->Type),
                  StarsOfShips(row->WarshipMinStar, row->WarshipMaxStar), GameUtil::GetShipTypeName(row->WarshipType1),
                  PropertyList(weapon->GetWeaponMaxProperty()));
}

static std::string DescOfWeapon(std::uint32_t id) {
  const auto own = Datas<Weapons>().GetWeapon(int(id));
  return GameUtil::GetWeaponDesc(own ? own : AWeapon::CreateWeapon(id, 0, 0, 1, 1));
}
std::string GameUtil::GetItemDesc(Row<StdItem_Stuff> item) {
  if (!item) return "";
  switch (item->item_type) {
    case EItemType_Weapon: return DescOfWeapon(item->item_to_xxx_param1);
    case EItemType_ExtraPart: return GetUnitsDesc(GetMetaData<StdExtraPart>(item->item_to_xxx_param1, false));
    default: return ToText(item->item_desc);
  }
}

std::string GameUtil::ShowHonorTypeDesc(int ship, int type) {
  const auto row = GetMetaData<StdHonorType>(ship, false);
  if (!row) return "";
  return type == 1 ? row->LanguageID3 : type == 2 ? row->LanguageID2 : type == 3 ? row->LanguageID1 : LocalText();
}
