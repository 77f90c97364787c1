// Reads the guide's rows: extra parts, members of the crew and commanders.
#include <cmath>

#include "core/text/numbers.h"
#include "data/gains/member_properties.h"
#include "data/global/guides/winning_rate.h"
#include "data/global/items/part_properties.h"
#include "data/global/ships/ASkillProperty.h"
#include "data/tables/queries.h"
#include "engine/lang/parse.h"
#include "tables/StdExtraPart.h"
#include "tables/StdExtraPartPropertyGroup.h"
#include "tables/StdMember.h"
#include "tables/StdMemberProp.h"
#include "tables/StdPropShow.h"
#include "tables/StdSkill.h"
#include "tables/StdWinningRate.h"

using Line = WinningRatePropertyData;

// Builds extra parts, crew members and commanders from a guide row and the tables of parts,
// members and skills. The row gives ids, levels and qualities; the constructors look up the rest
// and return early when a needed row is missing. Parts and members get lines for locked bonuses
// too, with what is needed to unlock them, so a line doesn't mean that the bonus is active. A
// commander's skills are split: passive ones become lines, and a single active one fills the
// skill's name and description.
static std::string Coloured(const std::string& text, int level) {
  static const char* const colours[] = {"FFFFFF", "00FF00", "0000FF", "FF00AA", "FFB126", "FF0000"};
  return level >= 1 && level <= 6 ? Format("[{0}]{1}[-]", colours[level - 1], text) : text;
}

static void FillFrom(Line& line, const Row<StdExtraPartPropertyGroup>& group, int colour) {
  const auto shown = GetMetaData<StdPropShow>(group->properid);
  // The colour level picks the column, so the same group gives a different amount at each level.
  // The group is read without a test, so callers must have found it first.
  const int amount = NumberedColumn(group, "ColourMax", colour);
  // percent goes before Conversion, and a missing or zero Conversion leaves the amount as it is.
  // An amount of 250 with percent 1 becomes 2.5. Level keeps the raw 250.
  const float factor = group->percent == 1 ? 0.01f : shown && shown->Conversion != 0 ? shown->Conversion : 1;
  line.PropertyGroup = group;
  line.Level = amount;
  line.Value = factor == 1 ? float(amount) : GameUtil::Round(amount * factor, 2);
  if (shown) {
    line.PropShowId = shown->Id;
    line.Name = ToText(shown->Name);
    line.Symbol = ToText(shown->Display);
  }
  // Must follow the block above, since it replaces the property's name with the skill's and clears
  // PropShowId. Symbol stays.
  if (ShipUnitsUtil::GivesSkill(*group)) {
    line.Name = ToText(group->name);
    line.PropShowId = 0;
  }
  // Comes last because it needs the final Value and Symbol. Colour 2 wraps the text in [00FF00]
  // and [-]; outside 1 to 6 it stays plain.
  line.Desc = Coloured(ToText(line.Value) + line.Symbol, colour);
}

WinningRateFitting::WinningRateFitting(WinningRateRow data, int index)
    : ID(NumberedColumn(data, "PartID", index)), Quality(NumberedColumn(data, "Part_Quality", index)) {
  const auto part = GetMetaData<StdExtraPart>(ID);
  if (!part) return;
  Name = ToText(part->name);
  Star = part->level;
  IconName = part->icon;
  // The columns are numbered twice, by the part's slot and by the property: slot 2 reads
  // Part2_Propertye, and its levels come from Part2_PropertyeLV. The spelling has to match the
  // table's.
  const std::string property = Format("Part{0}_Propertye", index);
  for (int i = 1, id; (id = NumberedColumn(data, property, i)) != -1; ++i) {
    Line line{.RootID = ID, .Quality = Quality, .RootName = Localise("ID_SubPartTitle")};
    // A quality equal to the lock is enough. At quality 3 a lock of 4 shows the locked text with
    // the 4 in it, and the property itself isn't read.
    if (const int lock = NumberedColumn(part, "lock", i); Quality < lock) {
      line.Name = Localise("ID_WinningRate_ShipFitting_PropertyRange");
      line.Desc = Localise("ID_WinningRate_ShipFitting_PropertyLock", lock);
    } else if (const auto group = GetMetaData<StdExtraPartPropertyGroup>(id)) {
      FillFrom(line, group, NumberedColumn(data, property + "LV", i));
    }
    PropertyDatas.push_back(line);
  }
}

// A buff that a member brings at some quality: a property, or levels of a skill.
static void FillProperty(Line& line, int id, int amount) {
  const auto shown = GetMetaData<StdPropShow>(id);
  if (shown) {
    line.Name = ToText(shown->Name);
    line.IconName = shown->AttrIcon;
    line.PropShowId = shown->Id;
  }
  // The size of the amount decides its scale: 250 gives 2.5 and 15000 gives 1.5. The step is
  // sharp, as 999 gives 9.99 and 1000 gives 0.1. std::abs puts negative amounts on the same scale.
  const bool isFine = std::abs(amount) >= 1000;   // in ten-thousandths of a per cent; smaller ones in hundredths
  line.Value = GameUtil::Round(amount / (isFine ? 10'000.f : 100.f), 2);
  line.Symbol = "%";
  // Only a positive value needs a plus sign added; a negative one brings its own minus.
  line.Desc = Format(amount > 0 ? "+{0}%" : "{0}%", line.Value);
}
static void FillSkill(Line& line, int id, const std::string& amount, int mark) {
  const auto skill = GetMetaData<StdSkill>(id);
  if (!skill) return;
  line.Name = ToText(skill->name);
  line.IconName = skill->icon;
  // Any other mark leaves Desc empty, with name and icon set.
  if (mark == MemberProperty::Stage) line.Desc = "+" + amount + Localise("ID_Char_Stage");
  if (mark == MemberProperty::Level) line.Desc = "+" + amount + Localise("ID_Char_Level");
}
static WinningRateLines BuffsOf(const StdMemberProp& member, const Line& common) {
  // Gives an empty text past the end, so the other lists may be shorter than the ids.
  const auto at = [](const List<std::string>& texts, std::size_t i) { return i < texts.size() ? texts[i] : ""; };
  // Four lists run in parallel, and the ids set the count. Ids 11|12 with qualities 3|5 and
  // amounts 250 give a second line that has UnlockQuality 5 but no name or text.
  const List<std::string> ids = Split(member.unlock_buffid, "|"), qualities = Split(member.unlock_buff, "|"),
                          amounts = Split(member.unlock_buffattr, "|"), marks = Split(member.unlock_buffmark.key, "|");
  WinningRateLines lines;
  // Tested on the raw text, so a member without buffs gets no lines, however Split treats an empty
  // text.
  if (member.unlock_buffid.empty()) return lines;
  for (std::size_t i = 0; i < ids.size(); ++i) {
    Line line = common;
    const int id = ParseOrZero(ids[i]);
    const std::string amount = at(amounts, i);
    line.UnlockQuality = ParseOrZero(at(qualities, i));
    if (!amount.empty())
      id > MemberProperty::BUFFER_SKILL_BORDER ? FillSkill(line, id, amount, ParseOrZero(at(marks, i)))
                                               : FillProperty(line, id, ParseOrZero(amount));
    lines.push_back(line);
  }
  return lines;
}

WinningRateMember::WinningRateMember(WinningRateRow data, int index)
    : ID(NumberedColumn(data, "MemberID", index)),
      Lv(NumberedColumn(data, "Member_LV", index)),
      Quality(NumberedColumn(data, "Member_Quality", index)) {
  const auto member = GetMetaData<StdMemberProp>(ID);
  if (!member) return;
  Star = member->memberstar;
  Type = member->membertype;
  Name = ToText(member->member_name);
  const auto portrait = GetMetaData<StdMember>(member->membericonid);
  // Without a portrait row the member keeps name, stars and type, but gets no lines and no
  // SkillDesc.
  if (!portrait) return;
  Icon = portrait->icon;

  Line line{.RootID = ID, .Quality = Quality, .RootName = Localise("ID_Member")};
  // Runs before Level is set, so the buffs to unlock keep Level 0 while the lines from the loop
  // below carry the member's level.
  PropertyDatas = BuffsOf(*member, line);
  line.Level = Lv;
  for (const MemberProperty& property : MemberHelp::GetMemberProperty(member, Lv)) {
    line.Value = property.Value;
    line.Symbol = property.Display;
    line.PropShowId = property.PropShowId;
    line.Name = property.Description;
    line.Desc = property.UIValue() + property.Display;
    ShipPropertyDatas.push_back(line);
    SkillDesc += (SkillDesc.empty() ? "" : "\n") + line.Name + " " + line.Desc;
  }
  // Appends copies, with their UnlockQuality, so this list mixes lines in force at this level with
  // ones that may still be locked. A line from the loop above has UnlockQuality 0.
  ShipPropertyDatas.insert(ShipPropertyDatas.end(), PropertyDatas.begin(), PropertyDatas.end());
}

WinningRateCommander::WinningRateCommander(WinningRateRow data)
    : ID(data->CommanderID), LV(data->Commander_LV), Quality(data->Commander_Quality) {
  const auto member = GetMetaData<StdMemberProp>(ID);
  if (!member) return;
  Name = ToText(member->member_name);
  // Pairs compare by quality first and by level only on a tie. Starting at -1 lets a skill that
  // needs 0 and 0 win.
  std::pair best{-1, -1};   // the quality and level that the shown skill needs
  for (int i = 1, id; (id = NumberedColumn(member, "SkillID", i)) != -1; ++i) {
    const auto skill = GetMetaData<StdSkill>(id);
    if (!skill) continue;
    // Passive skills are listed without a look at their unlock conditions and take no part in the
    // choice below.
    if (NumberedColumn(member, "InitiativeSkills", i) != 1) {
      PropertyDatas.push_back({.RootID = ID, .Level = LV, .Quality = Quality, .Name = ToText(skill->name)});
      continue;
    }
    const std::pair needed{NumberedColumn(member, "UnlockRank", i), NumberedColumn(member, "UnlockLv", i)};
    // At quality 4 and level 30, skills that need (2, 40), (3, 10) and (3, 20) leave the last: the
    // first asks too high a level, and (3, 20) beats (3, 10). Of two with equal needs, the earlier
    // stays.
    if (needed.first > Quality || needed.second > LV || needed <= best) continue;
    best = needed;
    SkillName = ToText(skill->name);
    SkillDesc = ASkill::GetSkillDesc(id, LV, Quality, 0);
  }
}
