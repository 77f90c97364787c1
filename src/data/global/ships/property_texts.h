// Properties as players read them, "Armour +12%": StdPropShow says how each is shown. Without its row there is nothing
// to show.
#pragma once
#include <string>

#include "data/tables/meta_data.h"
#include "engine/lang.h"

class Label;
class AWeapon;
struct StdExtraPart;
struct StdItem_Stuff;
struct StdKeepsakeProp;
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

namespace GameUtil {
// 2: the value is in hundredths of a per cent; 3: as the property is shown. `format` gets name, value and unit.
std::string GetPropShow(int propType, int propID, int propVal, const std::string& format = "");
float PropShownValue(int propID, float value);   // converted, at two decimals
std::string PropUnit(int propID);
float FullBarOf(int propID);   // the shown value at which its bar is full; 0: it has none
bool IsLessBetter(int propID);

// What a skill gives
List<RecordAttribute> GetAttributeList(int skillID);
void AddAttributeList(List<RecordAttribute>& list1, const List<RecordAttribute>& list2);   // adds up what both have
std::string AttributeToString(List<RecordAttribute>& list);                                // sorts it too
List<std::string> GetSkillBufferAttributeList(int skillID);

// Into two labels: the name, and the value with its sign
void GetRunnesSkillPropDesc(int propID, int value, Weak<Label> lbldesc, Weak<Label> lblVal);
void GetKeepsakeMainPropDesc(const StdKeepsakeProp& stdKeepsakeProp, int lv, Weak<Label> lbldesc, Weak<Label> lblVal);

// Ships
float GetIncreasePropValue(int prop, int mode, float value);
int GetIncreasePropMode(int warship, int prop);
List<PropertyData> GetProperty(const StdZoomProperty& stdZoomProperty);
// Of all levels up to `lv`, and if asked, what the next one adds.
List<PropertyData> GetZoomProperty(Row<StdZoom> stdZoom, int lv, bool isExProperty = false,
                                   bool isIncludeNextLv = false);

// Descriptions
std::string GetItemDesc(Row<StdItem_Stuff> stuff);
std::string GetWeaponDesc(Ref<AWeapon> ww);
std::string GetUnitsDesc(Row<StdExtraPart> p);
std::string ShowHonorTypeDesc(int warship, int type);
}
