// Reads numbered columns of parts.
#include "data/global/items/part_properties.h"

#include "core/text/numbers.h"
#include "data/global/items/extra_parts.h"
#include "data/global/records.h"
#include "data/global/ships/ASkillProperty.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "data/tables/queries.h"
#include "messages/PROTO_EXTRAPART.h"
#include "tables/StdExtraPart.h"
#include "tables/StdExtraPartPropertyGroup.h"
#include "tables/StdPropShow.h"
#include "tables/StdWarship.h"
#include "tables/StdWeaponSuitProp.h"
using namespace PROTO_EXTRAPART;

namespace ShipUnitsUtil {
// Reads the rules of extra parts from numbered columns, and turns stored values into qualities,
// colours and numbers to show. QualityOf finds the range of a property through RangeOf, and
// GetUnitsTypeByValue then finds the band that holds the value; the number of that band is the
// quality. The loops over columns stop at an end mark, so the columns must be filled from 1
// upwards. Missing rows give 0 or an empty list.
std::string GetQualityColor(int quality) {
  // The empty entry at 0 lets the values of Quality, 1 to 6, serve as indexes.
  static const char* const colours[] = {"", "[CDCDCD]", "[28B432]", "[3278E6]", "[B96EFA]", "[FA963C]", "[D73232]"};
  return quality >= White && quality <= Red ? colours[quality] : "";
}
std::string GetSuitQualityColor(int quality) {
  // Ten qualities share the colours of Quality: 7, 8 and 9 are all Orange, and only 10 is Red.
  // Numbers outside 0 to 10 become White.
  static constexpr int alike[] = {White, Green, Green, Blue, Blue, Purple, Purple, Orange, Orange, Orange, Red};
  return GetQualityColor(quality >= 0 && quality <= 10 ? alike[quality] : White);
}

// -1 ends the bands. Those of losses run downwards.
int GetUnitsTypeByValue(Row<StdExtraPartPropertyGroup> row, int value) {
  for (int band = 1; row; ++band) {
    const int least = NumberedColumn(row, "ColourMin", band), most = NumberedColumn(row, "ColourMax", band);
    if (least == -1 || most == -1) break;
    // Bands of losses have their larger bound in ColourMin: with -5 and -10, a value of -7 fits
    // because -10 <= -7 <= -5. As -1 is the end mark, it can't be a bound of any band.
    const bool isLoss = least < 0 && most < 0;
    if (isLoss ? most <= value && value <= least : least <= value && value <= most) return band;
  }
  // A value that falls between two bands, or past the last, has no quality.
  return 0;
}
int GetSuitUnitsTypeByValue(Row<StdWeaponSuitProp> row, float value) {
  constexpr int kBands = 10;
  for (int band = 1; row && band <= kBands; ++band) {
    const float least = GetProperty(row, Format("StageMin{0}", band)).Get<float>(),
                most = GetProperty(row, Format("StageMax{0}", band)).Get<float>();
    if (least == -1 || most == -1) break;
    // The bounds may stand in either order. Where two bands share a bound, the lower band wins.
    if (std::min(least, most) <= value && value <= std::max(least, most)) return band;
  }
  return 0;
}

bool UpdateReplaceUnitsRedPoint(int type, int level) {
  const Ref<AWarship> chosen = Datas<Warships>().SelectPlayerShip();
  // Without a chosen ship the stars are 0, so a part that asks for at least 1 can't raise the red
  // point.
  const int stars = chosen && chosen->GetStdWarship() ? chosen->GetStdWarship()->level : 0;
  return AnyOf(Datas<ExtraParts>().GetExtrapartsSubListByType(type), [=](const auto& part) {
    const auto row = FindMetaData<StdExtraPart>(int(part->stdpartid));
    // A part of the same level doesn't count as better.
    return row && row->level > level && row->WarshipMinStar <= stars && stars <= row->WarshipMaxStar;
  });
}

Row<StdExtraPartPropertyGroup> RangeOf(int pool, int property, int rank) {
  // Pool, property and rank are packed into one decimal id: 12, 34 and 5 give 120003405. Ranks
  // must stay below 100 and properties below 100000, or they run into the next field. The sum is
  // unsigned, as a pool of 215 already passes the range of int.
  const auto id = std::uint32_t(pool) * 10000000u + std::uint32_t(property) * 100u + std::uint32_t(rank);
  return FindMetaData<StdExtraPartPropertyGroup>(int(id));
}
Row<StdExtraPartPropertyGroup> RangeOf(const PropUnit& property, int rank) {
  return RangeOf(int(property.propgroup), int(property.propid), rank);
}
int QualityOf(const PropUnit& property, int rank) {
  return GetUnitsTypeByValue(RangeOf(property, rank), property.propval);
}
float LevelOf(const PropUnit& property) {
  // With valtype set the value is stored in hundredths: 1250 gives 12.5.
  return property.valtype ? float(property.propval) / 100 : float(property.propval);
}
bool GivesSkill(const StdExtraPartPropertyGroup& range) { return range.Type == 1; }
std::string AboutOf(const StdExtraPartPropertyGroup& range, float level) {
  // The level of a skill is cut to a whole number, so 3.9 asks for the text of level 3.
  return GivesSkill(range) ? ASkill::GetSkillDesc(range.properid, int(level), 1, 0) : ToText(range.des);
}

float ShownValue(int property, int value, bool isHundredths, Digits digits) {
  const auto shown = FindMetaData<StdPropShow>(property);
  // Hundredths take precedence over the factor of the property. A missing row or a Conversion of 0
  // leaves the value as it is, rather than showing 0.
  const float factor = isHundredths ? 0.01f : shown && shown->Conversion != 0 ? shown->Conversion : 1;
  // Whole values return here, so digits matters only for values that are scaled.
  if (factor == 1) return float(value);
  return digits == Cut ? GameUtil::RoundEx(float(value) * factor, 2) : GameUtil::Round(float(value) * factor, 2);
}
}

List<PartBonus> BonusesOf(const ExtraPartUnit& part) {
  const auto row = FindMetaData<StdExtraPart>(int(part.stdpartid));
  List<PartBonus> bonuses;
  // A negative quality ends the columns, while 0 is a gap that is passed over; i still counts it,
  // so the other columns stay in step. A bonus is active when the part's attprops hold an entry of
  // its colour. The first column takes extrades1 as its text, later ones extrades2.
  for (int i = 1, quality; row && (quality = NumberedColumn(row, "allColourtype", i)) >= 0; ++i)
    if (quality > 0)
      bonuses.push_back({.quality = quality,
                         .count = NumberedColumn(row, "propNumber", i),
                         .property = NumberedColumn(row, "propid", i),
                         .value = NumberedColumn(row, "propvalue", i),
                         .isHundredths = NumberedColumn(row, "proptype", i) != 0,
                         .isActive = bool(FindBy(part.attprops, &AttachPropUnit::coltype, quality)),
                         .about = i == 1 ? row->extrades1 : row->extrades2});
  return bonuses;
}

List<int> LockedRanksOf(const ExtraPartUnit& part) {
  const auto row = FindMetaData<StdExtraPart>(int(part.stdpartid));
  List<int> ranks;
  // A negative rank ends the columns. Those without a property pool open nothing and are left out,
  // as are ranks already reached: with locks at 3, 6 and 9, a part of rank 6 lists only 9.
  for (int i = 1, rank; row && (rank = NumberedColumn(row, "lock", i)) >= 0; ++i)
    if (NumberedColumn(row, "propertypool_id", i) > 0 && int(part.rank) < rank) ranks.push_back(rank);
  return ranks;
}
