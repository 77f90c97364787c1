// Reads the officers' tables.
#include "data/global/crew/officer_sheet.h"

#include "core/lookups/ship_names.h"
#include "core/text/enumeration.h"
#include "core/text/numbers.h"
#include "data/global/records.h"
#include "data/global/ships/property_texts.h"
#include "data/tables/queries.h"
#include "messages/PROTO_SUPPORT_OFFICER.h"
#include "tables/StdSupportOfficer.h"
#include "tables/StdSupportOfficerIntimacy.h"
#include "tables/StdSupportOfficerLvUP.h"
#include "tables/StdSupportOfficerSkinBase.h"
#include "tables/StdSupportOfficerStarUP.h"

// Turns the officers' tables and the player's own officers into what screens show: who is listed,
// whom he helps, and what he adds. LinesOf gathers growth, intimacy and skin into one list of
// lines, each part reading the tables and, where the player owns the officer, his record in
// SupportOfficers. An officer who isn't owned still gets lines, with level 0 or 0 points. Nothing
// is changed here.
inline namespace GlobalDatas {
static bool IsOwned(const Row<StdSupportOfficer>& officer) {
  return bool(Datas<SupportOfficers>().GetSupportOfficerData(officer->ID));
}

List<Row<StdSupportOfficer>> ShownOfficers() {
  return SortedBy(&StdSupportOfficer::Rank, RowsWhere(&StdSupportOfficer::IfShow, 1));
}
List<Row<StdSupportOfficer>> OfficersFor(int shipType) {
  // Type 0 keeps officers of every type.
  auto officers = Where(ShownOfficers(), [=](auto& officer) { return !shipType || HelpsType(officer, shipType); });
  Sort(officers, [](auto& a, auto& b) { return IsOwned(a) && !IsOwned(b); });
  return officers;
}
bool HelpsType(const Row<StdSupportOfficer>& officer, int shipType) {
  // Searches the text without splitting it, which holds as long as types have a single digit: a 1
  // would also be found in 10.
  return officer->EffectType.find(ToText(shipType)) != std::string::npos;
}
std::string HelpedTypes(const Row<StdSupportOfficer>& officer) {
  constexpr std::size_t kNearlyAll = 6;
  const List<int> types = GameUtil::StringToIntList('|', officer->EffectType);
  List<std::string> names;
  // With six types or more no names are gathered, so none is singled out.
  if (types.size() < kNearlyAll)
    for (const int type : types) names.push_back(GameUtil::GetShipTypeNameLong(type));
  return Enumerate(names);
}
std::string NameOfOfficer(const Row<StdSupportOfficer>& officer) {
  const auto own = Datas<SupportOfficers>().GetSupportOfficerData(officer->ID);
  const std::string given = own ? ToText(own->SuOfficerName) : "";
  // The name the player gave goes before the one from the table.
  return given.empty() ? Localise(officer->Name) : given;
}
Row<StdSupportOfficerStarUP> StarsOf(const Row<StdSupportOfficer>& officer) {
  return GetMetaData<StdSupportOfficerStarUP>(officer->RankId);
}

// What he adds

int HighestLevel(const Row<StdSupportOfficerLvUP>& property) {
  const List<int> levels = GetPropertyList<int>(property, "Level");
  // Takes the last entry, so the table has to list its levels upwards.
  return levels.empty() ? 0 : levels.back();
}
int ValueAtLevel(const Row<StdSupportOfficerLvUP>& property, int level) {
  // Level 0 has no column. Level 5 reads PropValue5.
  return level < 1 ? 0 : NumberedColumn(property, "PropValue", level);
}

static OfficerLine LineOf(OfficerLine::Kind kind, int mode, int property, int value) {
  // The same text is made twice with different patterns, to get the name and the amount with its
  // ending apart.
  return {.kind = kind,
          .name = GameUtil::GetPropShow(mode, property, value, "{0}"),
          .value = GameUtil::GetPropShow(mode, property, value, "{1}{2}")};
}
static void AddGrowth(List<OfficerLine>& lines, const Row<StdSupportOfficer>& officer, bool isPreview) {
  constexpr int kConverted = 3;   // as GetPropShow has it
  for (const auto& row : RowsWhere(&StdSupportOfficerLvUP::PropGroupId, officer->PropGroupId)) {
    const auto own = Datas<SupportOfficers>().GetSupportOfficerProp(officer, row->ID);
    // A preview shows the highest level. Otherwise it is the player's own level, and 0 for a
    // property he doesn't have, which still gets its line.
    const int level = isPreview ? HighestLevel(row) : own ? int(own->proplv) : 0;
    lines.push_back(LineOf(OfficerLine::Growth, kConverted, row->PropID, ValueAtLevel(row, level)));
    lines.back().level = level;
    lines.back().row = row;
  }
}
static void AddIntimacy(List<OfficerLine>& lines, const Row<StdSupportOfficer>& officer) {
  const OfficerIntimacy intimacy = IntimacyOf(officer);
  for (const auto& step : intimacy.steps)
    if (step->UnlockType == OfficerIntimacy::Property) {
      lines.push_back(LineOf(OfficerLine::Intimacy, step->Mode, step->PropID, step->PropValue));
      // With 120 points a step at 200 is marked with 200. One at 120 counts as reached and keeps
      // the default.
      if (intimacy.points < step->EXP) lines.back().unlocksAt = step->EXP;
    }
}
static void AddSkin(List<OfficerLine>& lines, const Row<StdSupportOfficer>& officer) {
  const auto own = Datas<SupportOfficers>().GetSupportOfficerData(officer->ID);
  const auto skin =
      own && own->SkinID ? FindMetaData<StdSupportOfficerSkinBase>(int(own->SkinID)) : Row<StdSupportOfficerSkinBase>();
  if (!skin) return;
  List<std::string> texts = GameUtil::GetSkillBufferAttributeList(skin->Skill);
  if (!skin->Describe.empty()) texts.push_back(Localise(skin->Describe));
  // Skin lines are whole sentences, so they fill text and leave name and value empty.
  for (const std::string& text : texts) lines.push_back({.kind = OfficerLine::Skin, .text = text});
}
List<OfficerLine> LinesOf(const Row<StdSupportOfficer>& officer, bool isPreview) {
  List<OfficerLine> lines;
  // The preview matters to growth alone: intimacy and skin show the player's own state either way.
  AddGrowth(lines, officer, isPreview);
  AddIntimacy(lines, officer);
  AddSkin(lines, officer);
  return lines;
}

// Intimacy

OfficerIntimacy IntimacyOf(const Row<StdSupportOfficer>& officer) {
  const auto own = Datas<SupportOfficers>().GetSupportOfficerData(officer->ID);
  return {.points = own ? int(own->Intimacy) : 0,
          .steps = RowsWhere(&StdSupportOfficerIntimacy::IntimacyGroupID, officer->IntimacyGroupID)};
}
Row<StdSupportOfficerIntimacy> OfficerIntimacy::Next() const {
  for (const auto& step : steps)
    if (step->EXP > points) return step;
  return Row<StdSupportOfficerIntimacy>();
}
int OfficerIntimacy::Highest() const { return steps.empty() ? 0 : steps.back()->EXP; }
}
