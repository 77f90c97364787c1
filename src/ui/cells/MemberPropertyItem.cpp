// Colours lines by what is unlocked.
#include "ui/cells/MemberPropertyItem.h"

#include "core/lookups/ship_grades.h"
#include "data/gains/member_properties.h"
#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_MEMBER.h"
#include "tables/StdMemberProp.h"
using namespace PlayerShipHelper;

// Writes what a crew member gives as lines with colour tags. The manager's functions turn his
// record into a Standing, fetch the lines and fill the grid with them. Each row then goes by its
// type to ReloadProperty, which judges by level and stage, or to ReloadBuff, which judges by stage
// and, for extra lines, by breakthroughs. Both decide anew whether the level label and the breach
// sprite show, so a row can change from one kind to the other.
constexpr const char* kLocked = "[646464]";

static std::string StageText(const char* key, int stage, const std::string& colour) {
  return colour + Localise(key, GetRankRomanNumber(stage)) + "[-]";
}

void MemberPropertyItem::ReloadDatas(const MemberProperty& property, const Standing& who, E_Style style) {
  property.type == MemberProperty::Property ? ReloadProperty(property, who, style) : ReloadBuff(property, who, style);
}

void MemberPropertyItem::ReloadBuff(const MemberProperty& buff, const Standing& who, E_Style style) {
  const bool isUnlocked = who.stage >= buff.UnlockStage;
  // A rank of 0 never counts as breached, even where UnlockBreach is 0. With UnlockBreach 2, an
  // extra line is breached from rank 2 on.
  const bool isBreached = buff.IsExtera && who.rank > 0 && who.rank >= buff.UnlockBreach;
  mLevelLabel.Set(&Label::text, isBreached && buff.UnlockBreach > 0
                                    ? StageText("ID_Member_NBreach", buff.UnlockBreach,
                                                GetRankColor(buff.UnlockStage, 1, buff.UnlockBreach))
                                    : StageText("ID_Member_NStage", buff.UnlockStage,
                                                isUnlocked ? GetRankColor(buff.UnlockStage, 1, 0) : kLocked));
  // The sprite replaces the level label only where the template has one; elsewhere the label names
  // the breakthrough. The label also hides when the line needs neither a stage nor a breakthrough,
  // that is, when both are 0.
  const bool isMarked = isBreached && mBreachSprite;
  mLevelLabel.SetActive(!isMarked && buff.UnlockStage + buff.UnlockBreach > 0);
  mBreachSprite.SetActive(isMarked);

  // The order of the cases matters: a locked line is grey whatever its mark or style, and the
  // style only makes a difference for Percent.
  const char* format = !isUnlocked                                ? "[646464]{0} {1}{2}[-]"
                       : buff.MarkType != MemberProperty::Percent ? "[ffff00]{0}[-] [3CC841]{1}[-][c8c8c8]{2}[-]"
                       : style == Style2                          ? "{0} [3CC841]{1}{2}[-]"
                                                                  : "[c8c8c8]{0}[-] [3CC841]{1}[-][c8c8c8]{2}[-]";
  mPropertyLabel->text = Format(format, buff.Description, buff.UIValue(), buff.Display);
}

static std::string WithoutColons(std::string text) {
  // The second colon is the full-width one, which takes several bytes in UTF-8, so its whole size
  // is erased. Each search starts over until no colon is left.
  for (const std::string_view colon : {":", "："})
    for (std::size_t at; (at = text.find(colon)) != text.npos;) text.erase(at, colon.size());
  return text;
}
void MemberPropertyItem::ReloadProperty(const MemberProperty& property, const Standing& who, E_Style style) {
  const bool isUnlocked = who.level >= property.UnlockRank && who.stage >= property.UnlockStage;
  const char* value = !isUnlocked ? kLocked : style == Style2 ? "[3CC841]" : "[D2B987]";
  std::string text = Format("{0}{1}[-] {2}{3}{4}[-]", isUnlocked ? "[D2B987]" : kLocked, property.Description, value,
                            property.UIValue(), property.Display);
  mLevelLabel.SetActive(!isUnlocked);
  mBreachSprite.SetActive(false);
  if (!isUnlocked) {
    const std::string stage = WithoutColons(StageText("ID_Member_NStage", property.UnlockStage, kLocked));
    const std::string lock = Format("{0}  {1}{2} {3}[-]", stage, kLocked, Localise("ID_Level"), property.UnlockRank);
    // A template without a level label gets the requirement in front of the property itself, which
    // is why mPropertyLabel is set only after this.
    if (mLevelLabel)
      mLevelLabel->text = lock;
    else
      text = lock + "  " + text;
  }
  mPropertyLabel->text = text;
}

static MemberPropertyItem::Standing StandingOf(const PROTO_MEMBER::TMemberProp& member, std::uint32_t breakthroughs) {
  return {int(member.stage), int(member.level), int(breakthroughs)};
}
static void Fill(MemberPropertyManager::Rows& rows, const List<MemberProperty>& lines,
                 const MemberPropertyItem::Standing& who, MemberPropertyItem::E_Style style) {
  rows.Fill(lines.size(), [&](MemberPropertyItem& row, int i) { row.ReloadDatas(lines[i], who, style); });
}
void MemberPropertyManager::GetPropertyText(const PROTO_MEMBER::TMemberProp& info, Rows& rows,
                                            MemberPropertyItem::E_Style style, bool showsAll) {
  const auto who = StandingOf(info, info.pormote_rank);
  const auto all = MemberHelp::GetMemberProperty(GetMetaData<StdMemberProp>(int(info.std_id)), info.level);
  Fill(rows,
       Where(all,
             [&](const MemberProperty& line) {
               // A line also stops counting above its MaxRankLimit: with UnlockRank 10 and
               // MaxRankLimit 20, level 21 drops it although it is unlocked. The limits
               // themselves, 10 and 20, still count.
               return showsAll ||
                      (who.level >= line.UnlockRank && who.stage >= line.UnlockStage && who.level <= line.MaxRankLimit);
             }),
       who, style);
}
void MemberPropertyManager::GetBuffText(const PROTO_MEMBER::TMemberProp& info, Rows& rows,
                                        MemberPropertyItem::E_Style style, std::uint32_t breakthroughs) {
  // The breakthroughs come from the caller, not from the record as in GetPropertyText, and the
  // same number both selects the lines and judges them. So a screen can show the buffs for a rank
  // other than the member's present one.
  Fill(rows, MemberHelp::GetMemberBuff(GetMetaData<StdMemberProp>(int(info.std_id)), breakthroughs),
       StandingOf(info, breakthroughs), style);
}
