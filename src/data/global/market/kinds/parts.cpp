// Extra parts on the market: each property in the colour of its quality, with what it could be.
#include "core/lookups/items.h"
#include "core/lookups/ship_grades.h"
#include "data/global/items/extra_parts.h"
#include "data/global/items/part_properties.h"
#include "data/global/market/goods_views.h"
#include "data/global/ships/property_texts.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_EXTRAPART.h"
#include "tables/StdExtraPart.h"
#include "tables/StdExtraPartPropertyGroup.h"
#include "tables/StdPropShow.h"
#include "tables/StdSkill.h"
#include "tables/StdWarship.h"
using namespace ShipUnitsUtil;

// The colour code opens a span that [-] closes, so text after the value keeps its own colour.
static std::string Coloured(int quality, float value, int property) {
  return Format("{0}{1}{2}[-]", GetQualityColor(quality), value, GameUtil::PropUnit(property));
}
// One line holds the name, the value now and the range it could fall in, laid out as name, 12%,
// (5% ~ 20%). The rank takes part in both the range and the quality, so it must be that of the
// same part. A property without a range or a name to show is left out.
static void TellProperty(GoodsView& view, const PROTO_EXTRAPART::PropUnit& property, int rank) {
  const int id = int(property.propid);
  const auto shown = FindMetaData<StdPropShow>(id);
  const auto range = RangeOf(property, rank);
  if (!shown || !range) return;
  // With a nonzero Type, properid is the id of a skill, whose name then replaces that of the
  // property. If the skill has no row, the property's name is used after all.
  const auto skill = range->Type ? FindMetaData<StdSkill>(range->properid) : Row<StdSkill>();
  // Each end is coloured by the quality its own value would have, so the two ends and the current
  // value may differ in colour.
  const auto end = [&](int value) {
    return Coloured(GetUnitsTypeByValue(range, value), ShownValue(id, value, range->percent != 0, Cut), id);
  };
  view.Tell(
      Format("{0}    {1}    ({2} ~ {3})", skill ? ToText(skill->name) : ToText(shown->Name),
             Coloured(QualityOf(property, rank), ShownValue(id, property.propval, property.valtype != 0, Cut), id),
             end(int(range->property_min)), end(int(range->property_max))));
}
static void TellBonus(GoodsView& view, const PartBonus& bonus) {
  constexpr const char* kUnlockedLater = "[999999]";
  const auto shown = FindMetaData<StdPropShow>(bonus.property);
  if (!shown) return;
  // A bonus not yet active is still listed, with its count and quality in words, but in grey.
  const std::string colour = bonus.isActive ? GetQualityColor(bonus.quality) : kUnlockedLater;
  view.Tell(Format("{0}{1} {2}{3}: {4} {5}{6}[-]", colour, bonus.count,
                   Localise(bonus.quality == Red ? "ID_Red" : "ID_Orange"), Localise("ID_ShuXing"), ToText(shown->Name),
                   ShownValue(bonus.property, bonus.value, bonus.isHundredths, Cut),
                   GameUtil::PropUnit(bonus.property)));
}
static bool ShowPart(GoodsView& view, const BourseOpenWinData& goods) {
  const auto part =
      goods.Goods ? ListedRecord<PROTO_EXTRAPART::ExtraPartUnit>(goods) : Datas<ExtraParts>().GetExtraPart(goods.Sid);
  const auto row = part ? FindMetaData<StdExtraPart>(int(part->stdpartid)) : Row<StdExtraPart>();
  if (!row) return false;
  // The star is the level of the part's table row, while the rank comes from the record. The rank
  // sprite needs both.
  view.star = row->level;
  view.rank = int(part->rank);
  view.rankSign = GameUtil::GetWeaponRankSprite(int(part->rank), row->level);
  if (const auto ship = FindMetaData<StdWarship>(int(part->warshipid))) view.wearer = ship->name;
  view.Tell(Localise("ID_Bourse_Button_Description026", PlayerShipHelper::GetExtraPartTypeName(row->type)));
  view.TellTitle(Localise("ID_Bourse_jys_Describe009"));
  for (const auto& property : part->props) TellProperty(view, *property, int(part->rank));
  // Bonuses are worked out from the whole part and follow its own properties under the same title.
  for (const PartBonus& bonus : BonusesOf(*part)) TellBonus(view, bonus);
  return true;
}
const GoodsViewOf kParts{EItemType_ExtraPart, ShowPart};
