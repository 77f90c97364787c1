// Properties as players read them, "Armour +12%": StdPropShow says how each is shown. Without its row there is nothing
// to show.
#pragma once
#include <string>

#include "data/gains/property_values.h"
#include "data/tables/meta_data.h"
#include "engine/lang.h"

class Label;
class AWeapon;
struct StdExtraPart;
struct StdItem_Stuff;
struct StdKeepsakeProp;

namespace GameUtil {
enum PropMode { InHundredths = 2, AsShown };   // of a per cent; as StdPropShow converts it
// `propType` is a PropMode, `format` gets name, value and unit.
std::string GetPropShow(int propType, int propID, int propVal, const std::string& format = "");
float FullBarOf(int propID);   // the shown value at which its bar is full; 0: it has none
bool IsLessBetter(int propID);

// What a skill gives
std::string AttributeToString(List<RecordAttribute>& list);   // sorts it too
List<std::string> GetSkillBufferAttributeList(int skillID);

// Into two labels: the name, and the value with its sign
void GetRunnesSkillPropDesc(int propID, float value, Weak<Label> lbldesc, Weak<Label> lblVal);
void GetKeepsakeMainPropDesc(const StdKeepsakeProp& stdKeepsakeProp, int lv, Weak<Label> lbldesc, Weak<Label> lblVal);

// Descriptions
std::string GetItemDesc(Row<StdItem_Stuff> stuff);
std::string GetWeaponDesc(Ref<AWeapon> ww);
std::string GetUnitsDesc(Row<StdExtraPart> p);
std::string ShowHonorTypeDesc(int warship, int type);
}
