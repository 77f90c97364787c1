// Reads groups of columns, and converts what they hold.
#include "data/gains/property_values.h"

#include "engine/lang/rounding.h"
#include "tables/StdBuffer.h"
#include "tables/StdPropShow.h"
#include "tables/StdShipIncrease.h"
#include "tables/StdSkill.h"
#include "tables/StdWarship.h"
#include "tables/StdZoom.h"
#include "tables/StdZoomProperty.h"

// Reads the rule tables for skills, sciences, ship enhancements and leaps, and turns their columns
// into lists of properties with values. PropShownValue and GetIncreasePropValue scale and round a
// value by its StdPropShow row, and GetAttributeList hands out values already converted this way.
// PropertiesOf, GetScienceProperty and GetZoomProperty return the plain numbers of the tables, so
// their callers still have to convert them. Nothing is kept between calls, and a missing row gives
// an empty list or a neutral default.
static Row<StdPropShow> Show(int property) { return FindMetaData<StdPropShow>(property); }
// A Conversion of 0 counts as 1, because multiplying by it would wipe out the value.
static float Conversion(const StdPropShow& show) { return show.Conversion == 0 ? 1 : show.Conversion; }

float GameUtil::PropShownValue(int property, float value) {
  const auto show = Show(property);
  return Rounded(value * (show ? Conversion(*show) : 1), 2);
}
std::string GameUtil::PropUnit(int property) { return Show(property) ? ToText(Show(property)->Display) : ""; }

List<SkillProperty> PropertiesOf(const StdSkill& skill) {
  List<SkillProperty> properties;
  for (int i = 1;; ++i) {
    // Columns are looked up by name, so the record itself decides how many groups there are. The
    // first id below 1 ends the list too: with ids 5, 0, 7 only 5 is returned.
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
  const auto skill = FindMetaData<StdSkill>(skillId);
  if (!skill) return list;
  // Properties without a StdPropShow row are dropped, since unit and name come from there.
  for (const auto& [property, type, value] : PropertiesOf(*skill))
    if (const auto show = Show(property))
      list.push_back({property, PropShownValue(property, value), show->Display, show->Name});
  return list;
}

PropertyData GameUtil::GetScienceProperty(int id, int level) {
  const auto skill = FindMetaData<StdSkill>(id);
  // The skill only points to its effect: its propid1_par3 is the id of the StdBuffer row.
  const auto buffer = skill ? FindMetaData<StdBuffer>(int(skill->propid1_par3)) : Row<StdBuffer>();
  if (!buffer) return {};
  // Level 1 gives par1 alone and each further level adds par3: with 10 and 2, level 4 gives 16.
  return {.ID = int(buffer->propid1),
          .Value = float(buffer->propid1_par1) + float(buffer->propid1_par3) * float(level - 1)};
}

void GameUtil::AddAttributeList(List<RecordAttribute>& list, const List<RecordAttribute>& added) {
  for (const RecordAttribute& entry : added) {
    // SubResult adds, despite its name. An entry just appended is found again, so repeats within
    // `added` are summed as well.
    const auto same = std::find_if(list.begin(), list.end(), [&](auto& other) { return other.PropId == entry.PropId; });
    if (same == list.end())
      list.push_back(entry);
    else
      same->SubResult(entry.Result);
  }
}

// Modes are those of StdShipIncrease: 2 for percentages, 1 and 3 for what StdPropShow converts.
static float IncreaseFactor(int property, int mode) {
  // Mode 2 is settled before the lookup, so it needs no StdPropShow row.
  if (mode == 2) return 0.01f;
  const auto show = Show(property);
  if (!show || (mode != 1 && mode != 3)) return 1;
  // AttrFormat 1 takes precedence over Conversion: 250 in mode 1 becomes 2.5.
  return show->AttrFormat == 1 ? 0.01f : Conversion(*show);
}
float GameUtil::GetIncreasePropValue(int property, int mode, float value) {
  return Rounded(value * IncreaseFactor(property, mode), 3);
}
int GameUtil::GetIncreasePropMode(int shipId, int property) {
  const auto ship = FindMetaData<StdWarship>(shipId);
  const auto row = ship ? FindMetaData<StdShipIncrease>(ship->ShipIncreaseID) : Row<StdShipIncrease>();
  if (!row) return 1;
  const auto properties = GetPropertyList<int>(row, "PropID"), modes = GetPropertyList<int>(row, "Mode");
  // Both lists are read side by side, and only the first four places count. Whatever is not found
  // falls back to mode 1.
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
  // Row i belongs to level i. At level 3 of 5 with the next level asked for, rows 1 to 4 are read;
  // at level 5 the cap stops at 5, so every AddValue stays 0.
  const int last = std::min<int>(rows.size(), withNext ? std::min(zoom ? zoom->LevelMax : 0, level + 1) : level);
  for (int i = 1; i <= last; ++i) {
    const auto row = FindMetaData<StdZoomProperty>(rows[i - 1]);
    if (row)
      for (const PropertyData& property : GetProperty(*row)) {
        PropertyData& sum = sums[property.ID];
        // ID 0 marks a sum that was just created. The first row with the property sets the mode
        // for all later ones.
        if (sum.ID == 0) sum = {.ID = property.ID, .Mode = property.Mode};
        (i <= level ? sum.Value : sum.AddValue) += property.Value;
      }
  }
  List<PropertyData> properties;
  for (const auto& [id, sum] : sums) properties.push_back(sum);
  return properties;
}
