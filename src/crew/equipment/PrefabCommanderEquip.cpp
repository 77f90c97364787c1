// Describes equipment.
#include "crew/equipment/PrefabCommanderEquip.h"

#include "core/device/path_manager.h"
#include "core/lookups/ship_names.h"
#include "core/text/numbers.h"
#include "data/global/crew/commander_equips.h"
#include "data/global/records.h"
#include "data/global/ships/ASkillProperty.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/widgets/scroll_view.h"
#include "messages/PROTO_MEMBER.h"
#include "tables/StdMemberCEquipItem.h"
#include "tables/StdMemberCEquipLib.h"
#include "tables/StdPropShow.h"
#include "tables/StdSkill.h"
#include "ui/lists/reading.h"
using PROTO_MEMBER::TMemberEquipInfo;

// Turns a piece of equipment, or a kind of it, into texts, stars and list rows. Both Reflesh
// overloads of the cell look up the table row, switch between the filled and the empty view, and
// hand one star count to ShowHead and ShowProperties, so that stars, skill and property values
// agree. They lay out the info table last, when its sections have been filled or hidden. The free
// functions take what they need as parameters, which lets PrefabStarUpItem use several of them for
// its two columns.
constexpr int kHasSkill = 3;   // EquipColor

// The star picks the entry of valueMin, counted from 1: star 3 reads values[2]. A star below 1 or
// beyond the list gives the value 0. With propid_up_type 2, a value of 1250 becomes 1250 / 10000 *
// 100 = 12.5 and gets a percent sign.
std::string EquipPropText(const StdMemberCEquipLib& property, int star) {
  constexpr int kRate = 2;   // propid_up_type: in ten-thousandths
  const auto shown = FindMetaData<StdPropShow>(property.PropId);
  const List<float> values = GetPropertyList<float>(property, "valueMin");
  const float value = star >= 1 && star <= int(values.size()) ? values[std::size_t(star - 1)] : 0;
  if (property.propid_up_type == kRate) return Format("{0}%", GameUtil::Round(value / 10000 * 100, 2));
  // A Conversion of 0 stands for no scaling; used as a factor it would wipe out the value.
  const float factor = shown && shown->Conversion != 0 ? shown->Conversion : 1;
  return Format("{0}{1}", GameUtil::Round(value * factor, 2), shown ? ToText(shown->Display) : "");
}
void PrefabEquipProp::Reflesh(const StdMemberCEquipLib& property, int star) {
  const auto shown = FindMetaData<StdPropShow>(property.PropId);
  mProp->text = shown ? ToText(shown->Name) : "";
  mValue->text = EquipPropText(property, star);
}

static bool HasName(const StdMemberCEquipLib& property) { return bool(FindMetaData<StdPropShow>(property.PropId)); }
// Keeps the order of EquipProp. Left out are ids without a table row, properties that have no
// StdPropShow row to name them, and those gained later: with star 2, an entry whose PropStar is 3
// is dropped.
List<Row<StdMemberCEquipLib>> PropertiesOf(const TMemberEquipInfo& piece, int star) {
  List<Row<StdMemberCEquipLib>> properties;
  for (const auto& gained : piece.EquipProp) {
    const auto row = FindMetaData<StdMemberCEquipLib>(int(gained->PropStdId));
    if (row && HasName(*row) && int(gained->PropStar) <= star) properties.push_back(row);
  }
  return properties;
}
// What it may come to have, but for the last star.
static List<Row<StdMemberCEquipLib>> PropertiesOf(const Row<StdMemberCEquipItem>& kind) {
  List<Row<StdMemberCEquipLib>> properties;
  for (int star = 1; star < kind->StrNumMax; ++star) {
    const int library = NumberedColumn(kind, "PropLib", star);
    if (library < 1) continue;
    // Two stars may point to the same library, so a row that is already in the list isn't added
    // again.
    for (const auto& row : RowsWhere(&StdMemberCEquipLib::EquipLib, library))
      if (HasName(*row) && !properties.Contains(row)) properties.push_back(row);
  }
  return properties;
}
void ShowEquipStars(Sprite& stars, const StdMemberCEquipItem& kind, int star) {
  stars.spriteName = GameUtil::StarsName(star);
  // The width follows the most stars of the kind, not those reached: height 20 and StrNumMax 5
  // give 100 at star 2 as well.
  stars.width = stars.height * float(kind.StrNumMax);   // as many places as fit
}
std::string EquipSkillText(const StdMemberCEquipItem& kind, int star) {
  // Colours below kHasSkill skip the lookup. For the others the star chooses the numbered Skill
  // column, and an id without a row ends as "-" too.
  const auto skill = kind.EquipColor < kHasSkill
                         ? Row<StdSkill>()
                         : FindMetaData<StdSkill>(NumberedColumn(Row<StdMemberCEquipItem>(&kind), "Skill", star));
  return skill ? ASkill::GetSkillDesc(skill->id, 1, 1, 0) : "-";
}

void PrefabCommanderEquip::Reflesh(const Ref<TMemberEquipInfo>& piece) {
  // No piece and a piece of an unknown kind end alike: an empty row, which shows goNotHave and
  // leaves the rest untouched.
  const auto kind = piece ? GetMetaData<StdMemberCEquipItem>(int(piece->EquipStdID)) : Row<StdMemberCEquipItem>();
  mHave.SetActive(bool(kind));
  mNotHave.SetActive(!kind);
  if (!kind) return;
  Begin(piece->EquipSID);
  const int star = int(piece->EquipStar);
  ShowHead(*kind, star);
  ShowProperties(PropertiesOf(*piece, star), star);
  ShowWearers(Datas<CommanderEquips>().GetCommandersEquiped(*piece));
  // The cell may have shown a kind before; the empty list hides the ways that were listed for it.
  ShowWays({});
  mInfo->Reposition();
}
void PrefabCommanderEquip::Reflesh(const Row<StdMemberCEquipItem>& kind) {
  mHave.SetActive(bool(kind));
  mNotHave.SetActive(!kind);
  if (!kind) return;
  Begin(ToText(kind->MbsEquipID));
  // StrNumMax serves as the star here, so every star is lit and skill and values are those of the
  // last one.
  ShowHead(*kind, kind->StrNumMax);
  ShowProperties(PropertiesOf(kind), kind->StrNumMax);
  mWornTitle.SetActive(false);
  mWearers.SetActive(false);
  // Blank entries are dropped first, so they make no empty lines, and a kind with nothing but
  // blanks hides the whole section.
  ShowWays(Where(GetPropertyList<std::string>(kind, "ObtainDes"), [](auto& way) { return !way.empty(); }));
  mInfo->Reposition();
}

void PrefabCommanderEquip::Begin(const std::string& piece) {
  // The exchange stores the new id and returns the old one. Scrolling goes back to the start for a
  // different id only; refreshing the same piece keeps the reader's place.
  if (std::exchange(mPiece, piece) != piece) ReadFromStart(*mRoot);
}

void PrefabCommanderEquip::ShowHead(const StdMemberCEquipItem& kind, int star) {
  mIcon->path = PathManager::GetCommanderEquipIconPath(kind.EquipIcon);
  mName->text = Localise(kind.EquipName);
  mType->text = Localise("ID_CEType_" + ToText(kind.EquipType));
  mDesc->text = Localise(kind.EquipDes);
  mSkill->text = EquipSkillText(kind, star);
  // There is a cell for each star that can be had, lit or not: with StrNumMax 5 and star 3, cells
  // 0 to 2 are lit and 3 and 4 stay dark.
  mStars.Fill(std::size_t(kind.StrNumMax), [=](EquipStar& cell, int i) { cell.mStar.SetActive(i < star); });
  const List<std::string> limits = CommanderEquipLimit(Row<StdMemberCEquipItem>(&kind));
  mLimits.Fill(limits.size(), [&](EquipLine& line, int i) { line.mText->text = limits[i]; });
}
void PrefabCommanderEquip::ShowProperties(const List<Row<StdMemberCEquipLib>>& properties, int star) {
  mProperties.Fill(properties.size(), [&](PrefabEquipProp& row, int i) { row.Reflesh(*properties[i], star); });
}
void PrefabCommanderEquip::ShowWearers(const List<std::string>& names) {
  // An empty list becomes a single line saying so, which keeps the title from standing over
  // nothing.
  const List<std::string> lines = names.empty() ? List<std::string>{Localise("ID_Rank_NotAvailable")} : names;
  mWornTitle.SetActive(true);
  mWearers.SetActive(true);
  mWearers.Fill(lines.size(), [&](EquipLine& line, int i) { line.mText->text = lines[i]; });
}
void PrefabCommanderEquip::ShowWays(const List<std::string>& ways) {
  mWayTitle.SetActive(!ways.empty());
  mWays.SetActive(!ways.empty());
  mWays.Fill(ways.size(), [&](EquipLine& line, int i) { line.mText->text = Localise(ways[i]); });
}
