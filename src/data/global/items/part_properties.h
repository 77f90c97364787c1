// What extra parts give to a ship: the rules of their properties, and the colours that tell good ones from others.
#pragma once
#include "engine/lang.h"

struct StdExtraPartPropertyGroup;
struct StdWeaponSuitProp;
namespace PROTO_EXTRAPART {
struct ExtraPartUnit;
struct PropUnit;
}

namespace ShipUnitsUtil {
enum Quality { White = 1, Green, Blue, Purple, Orange, Red };   // 0: none

std::string GetQualityColor(int quality);                               // "[B96EFA]", to be ended by "[-]"
std::string GetSuitQualityColor(int quality);                           // of a suit's properties, 1 to 10
int GetUnitsTypeByValue(Row<StdExtraPartPropertyGroup> g, int value);   // the quality of that value
int GetSuitUnitsTypeByValue(Row<StdWeaponSuitProp> g, float value);     // 1 to 10
bool UpdateReplaceUnitsRedPoint(int type, int level);                   // a better free part would suit the chosen ship

// What a property can be at that rank of the part
Row<StdExtraPartPropertyGroup> RangeOf(int pool, int property, int rank);
Row<StdExtraPartPropertyGroup> RangeOf(const PROTO_EXTRAPART::PropUnit& property, int rank);
int QualityOf(const PROTO_EXTRAPART::PropUnit& property, int rank);
float LevelOf(const PROTO_EXTRAPART::PropUnit& property);   // the stored value, in whole units

bool GivesSkill(const StdExtraPartPropertyGroup& range);   // then its properid is a StdSkill
std::string AboutOf(const StdExtraPartPropertyGroup& range, float level);

// The number that players read: hundredths as they are, others by the factor of their property
enum Digits { Cut, Rounded };
float ShownValue(int property, int value, bool isHundredths, Digits digits);
}

// What a part gives besides, once enough of its properties have one colour.
struct PartBonus {
  int quality = 0, count = 0;   // Orange or Red, and how many
  int property = 0, value = 0;
  bool isHundredths = false, isActive = false;
  std::string about;   // a key
};
List<PartBonus> BonusesOf(const PROTO_EXTRAPART::ExtraPartUnit& part);
List<int> LockedRanksOf(const PROTO_EXTRAPART::ExtraPartUnit& part);   // those that open another property
