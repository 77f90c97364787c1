// What skills, leaps and enhancements give, by property. StdPropShow says how each is shown.
#pragma once
#include <string>

#include "data/tables/meta_data.h"
#include "engine/lang.h"

struct StdSkill;
struct StdZoom;
struct StdZoomProperty;

struct RecordAttribute {
  int PropId = 0;
  float Result = 0;               // as shown
  std::string DanWei, PropName;   // its unit and its name
  void SubResult(float result) { Result += result; }
};
struct PropertyData {
  int ID = 0, Mode = 0;
  float Value = 0, AddValue = 0;   // AddValue: what the next level gives
};
struct SkillProperty {   // one group of columns
  int property = 0, type = 0;
  float value = 0;
};
List<SkillProperty> PropertiesOf(const StdSkill& skill);

namespace GameUtil {
float PropShownValue(int propID, float value);   // converted, at two decimals
std::string PropUnit(int propID);

// What a skill gives
List<RecordAttribute> GetAttributeList(int skillID);
void AddAttributeList(List<RecordAttribute>& list1, const List<RecordAttribute>& list2);   // adds up what both have

// What a science of their fleet gives all ships; ID 0: nothing
PropertyData GetScienceProperty(int skill, int level);

// Ships
float GetIncreasePropValue(int prop, int mode, float value);
int GetIncreasePropMode(int warship, int prop);
List<PropertyData> GetProperty(const StdZoomProperty& stdZoomProperty);
// Of all levels up to `lv`, and if asked, what the next one adds.
List<PropertyData> GetZoomProperty(Row<StdZoom> stdZoom, int lv, bool isExProperty = false,
                                   bool isIncludeNextLv = false);
}
