// Joins what a member grows by with the battle values of a level.
#include "data/gains/member_properties.h"

#include <cmath>

#include "data/tables/queries.h"
#include "engine/lang/parse.h"
#include "engine/lang/rounding.h"
#include "messages/PROTO_MEMBER.h"
#include "tables/StdBreakthroughData.h"
#include "tables/StdBreakthroughPlan.h"
#include "tables/StdFightProp.h"
#include "tables/StdMemberCEquipLib.h"
#include "tables/StdMemberProp.h"
#include "tables/StdNPEffect.h"
#include "tables/StdNPEffectGroup.h"
#include "tables/StdPropShow.h"
#include "tables/StdSkill.h"

// Joins a member's rows with the fight row of one level and with the breakthrough's row, and
// yields lists of MemberProperty ready to show. GetWarshipProperty drives the main path: for each
// of the crew it collects growth from GetMemberProperty and stage buffs from GetMemberBuff, drops
// what the level or stage hasn't unlocked, and sums the rest. Growth and buffs find their names,
// units and scales in StdPropShow or StdSkill. Nothing is kept between calls, so a changed level
// or rank shows at the next one.
std::string MemberProperty::UIValue() const {
  const double rounded = std::nearbyint(double(Value) * 1000) / 1000;
  return (rounded > 0 ? "+" : "") + ToText(rounded);
}

static float FloatColumn(const Row<StdMemberProp>& member, int number) {
  // A column that doesn't hold a float, an int for instance, reads as 0 here.
  const Any value = GetProperty(member, "param" + std::to_string(number));
  const float* found = value.TryGet<float>();
  return found ? *found : 0;
}

static Dict<int, MemberProperty> GetMemberFightProperty(const Row<StdMemberProp>& member) {
  Dict<int, MemberProperty> properties;
  // The first prop_id below 1 ends the list, so columns after a gap aren't read. If an id stands
  // twice, the later column wins.
  for (int i = 1, id; (id = NumberedColumn(member, "prop_id", i)) >= 1; ++i)
    properties[id] = {.Value = FloatColumn(member, i),
                      .UnlockRank = NumberedColumn(member, "prop_unlockRank", i),
                      .UnlockStage = NumberedColumn(member, "prop_unlockStage", i),
                      .MaxRankLimit = NumberedColumn(member, "prop_maxRank", i)};
  return properties;
}

// One of three factors counts: the first above 1. The second is a percentage.
static void Grow(MemberProperty& property, const Row<StdFightProp>& fight, int slot) {
  const std::string prefix = slot == 1 ? "param" : Format("param{0}", slot);
  // The value is taken out and 0 left behind, so a property without a factor above 1 comes out as
  // 0 rather than with its ungrown base. A base of 2 with factors 1, 150 and 0 gives 2 * 150 / 100
  // = 3 and the unit "%".
  const float base = std::exchange(property.Value, 0);
  for (const int i : {1, 2, 3}) {
    const int factor = NumberedColumn(fight, prefix, i);
    if (factor <= 1) continue;
    property.Value = base * factor / (i == 2 ? 100 : 1);
    if (i == 2) property.Display = "%";
    return;
  }
}

// Some properties are whole numbers. Others keep three decimals, and none when the first two are 0.
static float Shortened(float value, int id) {
  value = WithoutNoise(value, 3);
  // These ids lose their fraction towards zero: 7.9 becomes 7 and -7.9 becomes -7.
  for (const int whole : {1, 45, 49, 53, 57, 61, 72})
    if (id == whole) return std::trunc(value);
  std::string text = ToText(value);
  const std::size_t point = text.find('.');
  if (point == text.npos) return value;
  // Only a text with a third decimal is tested: "5.004" becomes 5, while "5.012" keeps its digits.
  // The cut is made on the text, so it doesn't round.
  const bool isNearlyWhole = text.size() > point + 3 && text.substr(point, 3) == ".00";
  return ParseOrZero<float>(text.substr(0, isNearlyWhole ? point : point + 4));
}

static void Describe(MemberProperty& property, const StdPropShow& shown) {
  property.PropShowId = shown.Id;
  property.Description = ToText(shown.Name);
  // Conversion has to come before shortening, which cuts decimals of the figure as shown.
  // Shortened first, 0.1234 would be 0.123, and a conversion of 100 would give 12.3.
  if (shown.AttrFormat != 1 && shown.Conversion != 0) property.Value *= shown.Conversion;
  property.Value = Shortened(property.Value, shown.Id);
  // A "%" that Grow has set stays; the table's unit only fills an empty one.
  if (property.Display.empty()) property.Display = ToText(shown.Display);
}

List<MemberProperty> MemberHelp::GetMemberProperty(Row<StdMemberProp> member, std::uint32_t level) {
  List<MemberProperty> found;
  if (!member) return found;
  // The row's id is made of the growth id and the level: 12 at level 30 gives 120030. The product
  // is taken in 64 bits so that it can't overflow before the level is added. Levels must stay
  // below 10000, or they run into the next growth id.
  const auto fight = GetMetaData<StdFightProp>(int(std::int64_t(member->levelup_std_fight_prop_id) * 10000 + level));
  if (!fight) return found;
  Dict<int, MemberProperty> grown = GetMemberFightProperty(member);
  // The fight row decides which properties appear and in what order. A skipped one still uses up
  // its slot, because the slot's number also picks the factors in Grow.
  for (int slot = 1, id; (id = NumberedColumn(fight, "propid", slot)) != -1; ++slot) {
    const auto shown = grown.Contains(id) ? GetMetaData<StdPropShow>(id) : Row<StdPropShow>();
    if (!shown) continue;
    MemberProperty property = grown[id];
    Grow(property, fight, slot);
    Describe(property, *shown);
    found.push_back(property);
    // Once listed, an id is taken out, so a later slot with the same id adds no second entry.
    grown.Remove(id);
  }
  return found;
}

// Stages, ids, values and marks stand in four texts of the same length.
namespace {
struct BuffLists {
  List<std::string> stages, ids, values, marks;
};
}
static List<std::string> Pieces(std::string_view text) {
  // Empty pieces go, so a closing "|" adds no entry: "3|5|" gives two.
  List<std::string> pieces = Split(text, "|");
  std::erase(pieces, "");
  return pieces;
}
static Row<StdBreakthroughData> DataOf(int member, std::uint32_t breakthrough) {
  // Breakthrough 0 has no plan. Otherwise its number picks the column that holds the data row's
  // id. An empty row from here means that nothing is added to the member's own buffs.
  const auto plan = breakthrough ? FindMetaData<StdBreakthroughPlan>(member) : Row<StdBreakthroughPlan>();
  const int id = plan ? NumberedColumn(plan, "BreakthroughAttrubite", int(breakthrough)) : 0;
  return id >= 1 ? FindMetaData<StdBreakthroughData>(id) : Row<StdBreakthroughData>();
}

static bool DescribeBuff(MemberProperty& buff) {   // false: the rules don't know it
  if (buff.MarkType == MemberProperty::Percent) {
    const auto shown = FindMetaData<StdPropShow>(buff.PropShowId);
    if (!shown) return false;
    const bool isPercent = shown->AttrFormat == 1;
    buff.Description = ToText(shown->Name);
    buff.Display = isPercent ? "%" : "";
    // Percent buffs are stored in ten-thousandths: 500 becomes 5 with "%", or 0.05 without a unit
    // where AttrFormat isn't 1.
    buff.Value = buff.Value / 10000 * (isPercent ? 100 : 1);
    return true;
  }
  // With any other mark, PropShowId is a skill's id, and the value stays as it was parsed.
  const auto skill = FindMetaData<StdSkill>(buff.PropShowId);
  if (!skill) return false;
  buff.Description = ToText(skill->name);
  buff.Display = buff.MarkType == MemberProperty::Level   ? Localise("ID_Char_Level")
                 : buff.MarkType == MemberProperty::Stage ? Localise("ID_Char_Stage")
                                                          : "";
  return true;
}

List<MemberProperty> MemberHelp::GetMemberBuff(Row<StdMemberProp> member, std::uint32_t breakthrough) {
  List<MemberProperty> found;
  if (!member) return found;
  const BuffLists base{Pieces(member->unlock_buff), Pieces(member->unlock_buffid), Pieces(member->unlock_buffattr),
                       Pieces(member->unlock_buffmark.key)};
  const auto data = DataOf(member->memberid, breakthrough);
  const BuffLists extra = data ? BuffLists{Split(data->unlock_buff, "|"), Split(data->unlock_buffid, "|"),
                                           Split(data->unlock_buffattr, "|"), Split(data->unlock_buffmark, "|")}
                               : BuffLists();
  // The two sources are matched by position, not by id. Within the member's own list the
  // breakthrough only raises values; positions past its end are new buffs that it describes alone.
  for (std::size_t i = 0; i < std::max(base.stages.size(), extra.stages.size()); ++i) {
    const bool isExtra = i >= base.stages.size();
    const BuffLists& from = isExtra ? extra : base;
    MemberProperty buff{.type = MemberProperty::Buff, .IsExtera = isExtra};
    int stage = 0, mark = 0;
    // The lists may differ in length, so the index is checked against the other three before any
    // is read. An entry with a piece missing or unreadable is skipped, and the rest still count.
    if (i >= std::min({from.ids.size(), from.values.size(), from.marks.size()}) || !TryParse(from.stages[i], stage) ||
        !TryParse(from.ids[i], buff.PropShowId) || !TryParse(from.marks[i], mark))
      continue;
    (isExtra ? buff.UnlockBreach : buff.UnlockStage) = stage;
    buff.MarkType = MemberProperty::E_Mark_Type(mark);
    if (!isExtra && !TryParse(from.values[i], buff.Value)) continue;
    // A new buff starts from 0 and gets its value here, so it isn't counted twice. Own values 200
    // and 300 with extra values 50, 0 and 400 give 250, 300 and 400.
    if (i < extra.values.size()) buff.Value += ParseOrZero<float>(extra.values[i]);
    if (DescribeBuff(buff)) found.push_back(buff);
  }
  return found;
}

static void AddTo(List<MemberProperty>& sums, const MemberProperty& more) {
  // The unit is part of the key, so a flat bonus and a percentage of the same property stay apart.
  // The first entry keeps its name and unlock figures, and later ones add only their value.
  for (MemberProperty& sum : sums)
    if (sum.PropShowId == more.PropShowId && sum.Display == more.Display) return void(sum.Value += more.Value);
  sums.push_back(more);
}
List<MemberProperty> MemberHelp::GetWarshipProperty(const List<Ref<PROTO_MEMBER::TMemberProp>>& crew) {
  List<MemberProperty> sums;
  for (const auto& member : crew) {
    // Without a row both lists below are empty, and this member adds nothing.
    const auto row = FindMetaData<StdMemberProp>(member->std_id);
    List<MemberProperty> own = GetMemberProperty(row, member->level);
    for (const MemberProperty& buff : GetMemberBuff(row, member->pormote_rank)) own.push_back(buff);
    // Buffs carry no level to reach, and those new from a breakthrough no stage either: their
    // breakthrough was already chosen in DataOf. The last condition keeps skills out, whose values
    // can't be summed as properties.
    for (const MemberProperty& property : own)
      if (property.UnlockRank <= int(member->level) && property.UnlockStage <= int(member->stage) &&
          property.PropShowId <= MemberProperty::BUFFER_SKILL_BORDER)
        AddTo(sums, property);
  }
  return sums;
}

int MemberHelp::GetMemberMaxlevel(const PROTO_MEMBER::TMemberProp& member, std::uint32_t rank) {
  const auto row = GetMetaData<StdMemberProp>(member.std_id);
  if (!row) return 0;
  // Rank 0 asks for the member's own. Ranks other than 1 and 2 take max_level.
  switch (rank ? rank : member.pormote_rank) {
    case 1: return row->limit_maxlevel1;
    case 2: return row->limit_maxlevel2;
    default: return row->max_level;
  }
}
int MemberHelp::GetAcademyHelp(const PROTO_MEMBER::TMemberProp& commander) {
  const auto row = FindMetaData<StdMemberProp>(int(commander.std_id));
  // Stage and level must both be reached; one alone gives 0.
  if (!row || int(commander.stage) < row->NPUnlockRank || int(commander.level) < row->NPUnlockLv) return 0;
  const auto group = FindMetaData<StdNPEffectGroup>(row->effectGroupID);
  // Only the group's first effect counts here.
  const auto effect = group ? FindMetaData<StdNPEffect>(group->Effects1) : Row<StdNPEffect>();
  return effect ? effect->Value2 : 0;
}

float GetMemberEquipPropValue(const PROTO_MEMBER::TEquipProp& property, std::uint32_t star) {
  const auto row = GetMetaData<StdMemberCEquipLib>(property.PropStdId);
  const List<float> values = row ? GetPropertyList<float>(row, "valueMin") : List<float>();
  // Stars count from 1, so star 3 reads values[2]. Star 0, a star past the list's end, or a piece
  // without a row gives 0.
  return star >= 1 && star <= values.size() ? values[star - 1] : 0;
}
