// What commanders wear, on the market.
#include "core/lookups/items.h"
#include "core/text/enumeration.h"
#include "data/global/crew/commander_equips.h"
#include "data/global/market/goods_views.h"
#include "data/global/ships/property_texts.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_MEMBER.h"
#include "tables/StdMemberCEquipItem.h"
#include "tables/StdMemberCEquipLib.h"
#include "tables/StdPropShow.h"
#include "tables/StdSkill.h"

// Shows a piece of commander gear: its type, who may wear it, the experience to its next star, its
// skill, and the properties that its stars can draw. ShowGear reads the record from the listing or
// by Sid and passes the table row and the star on to the two helpers. The skill is the one in the
// column numbered by the star, and a dash stands for gear of colour 2 or below, for star 0, or for
// a skill without a row.
static std::string SkillOf(const Row<StdMemberCEquipItem>& kind, int star) {
  constexpr int kPlain = 2;   // the highest colour without a skill
  const auto skill = kind->EquipColor > kPlain && star > 0 ? FindMetaData<StdSkill>(NumberedColumn(kind, "Skill", star))
                                                           : Row<StdSkill>();
  return skill ? ToText(skill->skill_description) : "-";
}
// Those that each star but the highest can draw, as where the gear is shown to its owner
static void TellProperties(GoodsView& view, const Row<StdMemberCEquipItem>& kind, int star) {
  constexpr int kRate = 2;   // propid_up_type
  const auto ofSteps = GetPropertyList<std::int32_t>(kind, "PropLib");
  List<std::int32_t> libraries;   // several steps may draw from one
  // The last star is left out: StrNumMax 5 reads steps 0 to 3, and 1 or less reads none. Adding 1
  // to i rather than taking 1 from the limit keeps the unsigned comparison from wrapping.
  for (std::size_t i = 0; i + 1 < std::size_t(std::max(kind->StrNumMax, 1)) && i < ofSteps.size(); ++i)
    if (ofSteps[i] > 0 && !libraries.Contains(ofSteps[i])) libraries.push_back(ofSteps[i]);
  for (const std::int32_t library : libraries)
    for (const auto& row : RowsWhere(&StdMemberCEquipLib::EquipLib, library)) {
      const auto shown = FindMetaData<StdPropShow>(row->PropId);
      if (!shown) continue;
      const auto values = GetPropertyList<float>(row, "valueMin");
      // Star 0 takes the first value, and a star beyond the list takes the last: star 7 with five
      // values reads the fifth. The test for an empty list must come first, as clamp needs an
      // upper bound of at least 1.
      const float value = values.empty() ? 0 : values[std::size_t(std::clamp<int>(star, 1, int(values.size()))) - 1];
      // Rates are held in hundredths of a percent, so 1250 reads as 12.5%. Other values go through
      // PropShownValue and take their own unit.
      view.Tell(row->propid_up_type == kRate
                    ? Format("{0}   {1}%", ToText(shown->Name), value / 100)
                    : Format("{0}   {1}{2}", ToText(shown->Name), GameUtil::PropShownValue(row->PropId, value),
                             GameUtil::PropUnit(row->PropId)));
    }
}
static bool ShowGear(GoodsView& view, const BourseOpenWinData& goods) {
  const auto piece = goods.Goods ? ListedRecord<PROTO_MEMBER::TMemberEquipInfo>(goods)
                                 : Datas<CommanderEquips>().GetCommanderEquipInfo(goods.Sid);
  const auto kind = piece ? FindMetaData<StdMemberCEquipItem>(int(piece->EquipStdID)) : Row<StdMemberCEquipItem>();
  if (!kind) return false;
  view.star = int(piece->EquipStar);
  view.mostStars = kind->StrNumMax;
  // Wearers are looked up only for the player's own gear; on a listing the field stays empty.
  if (!goods.Goods) view.wearer = Enumerate(Datas<CommanderEquips>().GetCommandersEquiped(*piece));
  view.Tell(Localise("ID_Bourse_Button_Description022", Localise(Format("ID_CEType_{0}", kind->EquipType))));
  view.Tell(Localise("ID_Bourse_Button_Description023", Enumerate(CommanderEquipLimit(kind))));
  // The cost is read from the column of the next star, and 0 there makes the line say that it is
  // full.
  view.TellExp(Localise("ID_Bourse_jys_Describe002"), piece->EquipExp, NumberedColumn(kind, "StrUpExp", view.star + 1));
  view.TellTitle(Localise("ID_Bourse_jys_Describe007"));
  view.Tell(SkillOf(kind, view.star));
  view.TellTitle(Localise("ID_Bourse_jys_Describe008"));
  TellProperties(view, kind, view.star);
  return true;
}
const GoodsViewOf kGear{EItemType_MemberEquip, ShowGear};
