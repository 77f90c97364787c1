// Works skills' values out. A description names them between "&" signs:
//   &Ⓢ2&            the skill's second property
//   &Ⓢ1|Ⓑ3&, &Ⓑ3|Ⓑ1&  the third property of the buff that its first property applies; Ⓑ0: how long the buff lasts
//   &#10|Ⓛ2|#50|≧20&   a constant, grown with each level (Ⓛ), rank (Ⓡ) or star (Ⓧ), and its bounds
#include "data/global/ships/ASkillProperty.h"

#include "core/text/numbers.h"
#include "data/tables/growth.h"
#include "engine/lang/parse.h"
#include "tables/StdBuffer.h"
#include "tables/StdPropShow.h"
#include "tables/StdSkill.h"

// Turns skill texts with placeholders into finished text, and reads single skill properties for
// battle. Fill cuts a text at its "&" signs and hands each piece to Filled; ReadItems breaks it
// into signed numbers, ValueOf picks the way to compute them, and a piece without a value goes
// back unchanged. SetValue also records its results in mPropValue, so GetPropValue depends on a
// text having been filled first. ASkillArenaProperty works apart from this and reads the row
// directly.
constexpr int kAppliesBuff = 301;   // this property names its buff in another parameter
constexpr int kRefillTime = 50;     // hundredths of a second

template <class T>
static int Number(const T& row, const std::string& column) {
  return GetProperty(row, column).template Get<int>();
}
// With usesFormat, AttrFormat 1 goes before Conversion: 250 becomes 2.5. A Conversion of 0 means
// that there is none, so it must not be multiplied in. A property without a row keeps its value.
static float Converted(float value, int prop, bool usesFormat) {
  const auto show = GetMetaData<StdPropShow>(prop);
  if (!show) return value;
  if (usesFormat && show->AttrFormat == 1) return value * 0.01f;
  return show->Conversion != 0 ? value * show->Conversion : value;
}

// Column names start from this: group 2 is read from propid2, its kind from propid2_up_type.
static std::string Group(int number) { return Format("propid{0}", number); }

namespace {
enum RaiseKind { Raise_AsShown = 1, Raise_Hundredths, Raise_AsConverted };
}   // namespace

float ASkillProperty::SetValue(int group) {
  const int prop = Number(mSkill, Group(group)), kind = Number(mSkill, Group(group) + "_up_type");
  float value = Grown(*mSkill, Group(group), mSkillLevel, mSkillRank);
  if (kind == Raise_AsShown || kind == Raise_AsConverted) value = Converted(value, prop, kind == Raise_AsShown);
  if (kind == Raise_Hundredths) value /= 100;
  // Kept by property number, not by group, as GetPropValue asks for it; of two groups with one
  // property the one filled last stays.
  return mPropValue[prop] = GameUtil::Round(value, 2);
}

static float BuffValue(const Row<StdBuffer>& buff, int group, int level, int rank) {
  if (group == 0) return GameUtil::Round(Grown(*buff, "Duration", level, rank) / 1000, 2);
  const int kind = Number(buff, Group(group) + "_up_type");
  float value = Grown(*buff, Group(group), level, rank);
  if (kind == Raise_AsShown || kind == Raise_AsConverted) value = Converted(value, Number(buff, Group(group)), true);
  if (kind == Raise_Hundredths) value /= 100;
  return GameUtil::Round(value, 2);
}

ASkillProperty::ASkillProperty(Row<StdSkill> skill, int level, int rank, int star, bool isArena)
    : mSkill(skill), mSkillLevel(level), mSkillRank(rank), mSkillStar(star) {
  if (!skill) return;
  // Filled even for the arena, since this is what puts values into mPropValue; only the text is
  // dropped then.
  const std::string text = Fill(skill->skill_description);
  if (!isArena) MFinalDes = text;
}
std::string ASkillProperty::Fill(const std::string& text) {
  std::string filled;
  for (const std::string& part : Split(text, "&")) filled += Filled(part);
  return filled;
}

float ASkillProperty::GetPropValue(int id) const {
  const float* value = mPropValue.TryGet(id);
  return value ? *value : 0;
}

static bool Has(const std::string& text, std::string_view sign) { return text.find(sign) != text.npos; }

// What is no placeholder, or names a buff that the rules lack, stays as it is.
std::string ASkillProperty::Filled(const std::string& part) {
  const std::optional<float> value = ValueOf(ReadItems(part));
  if (!value) return part;
  // Durations and formulas go without a plus: 16 from a formula stays "16", while 5 from Ⓢ2
  // becomes "+5".
  const bool isPlain = Has(part, "Ⓑ0") || (Has(part, "|") && Has(part, "#"));
  return (*value > 0 && !isPlain ? "+" : "") + ToText(*value);
}

static std::size_t LengthOfLetter(std::string_view text) {   // in bytes of UTF-8
  // The later bytes of a UTF-8 letter have 10 as their top bits, so "#" counts 1 byte and "Ⓢ" 3,
  // and the number starts right after.
  std::size_t length = 1;
  while (length < text.size() && (text[length] & 0xC0) == 0x80) ++length;
  return length;
}

List<ASkillProperty::Item> ASkillProperty::ReadItems(const std::string& part) {
  List<Item> items;
  if (!Has(part, "|") && !Has(part, "Ⓢ") && !Has(part, "Ⓑ")) return items;
  for (const std::string& piece : Split(part, "|")) {
    const std::size_t sign = LengthOfLetter(piece);
    // An empty piece must be passed over: its sign would count as 1 byte, and substr throws beyond
    // the end.
    if (!piece.empty()) items.push_back({piece.substr(0, sign), ParseOrZero<float>(piece.substr(sign))});
  }
  return items;
}

std::optional<float> ASkillProperty::ValueOf(const List<Item>& items) {
  if (items.empty()) return std::nullopt;
  // A lone item is a property of the skill. This path writes mPropValue, which is why ValueOf
  // isn't const.
  if (items.size() == 1) return SetValue(int(items[0].mId));
  return items[0].mSign == "#" ? ValueOfFormula(items) : ValueOfPair(items[0], items[1]);
}

std::optional<float> ASkillProperty::ValueOfPair(const Item& first, const Item& second) const {
  const bool isSkillFirst = first.mSign == "Ⓢ";
  if (!isSkillFirst && first.mSign != "Ⓑ") return std::nullopt;
  // Ⓢ1|Ⓑ3 and Ⓑ3|Ⓑ1 both come to applies 1 and group 3.
  const int applies = int(isSkillFirst ? first.mId : second.mId), group = int(isSkillFirst ? second.mId : first.mId);
  const int place = Number(mSkill, Group(int(first.mId))) == kAppliesBuff ? 3 : 1;
  const auto buff = GetMetaData<StdBuffer>(int(GrowthParameter(*mSkill, Group(applies), place)));
  return buff ? std::optional(BuffValue(buff, group, mSkillLevel, mSkillRank)) : std::nullopt;
}

// Pairs of a constant and what is done with it; the first constant is where the value starts.
float ASkillProperty::ValueOfFormula(const List<Item>& items) const {
  // #10|Ⓛ2|#50|≧20 at level 3: 10 + 2 * 3 = 16, raised to the lower bound 20. At level 10 it is
  // 30; at level 30 the 70 is cut to the constant 50.
  float value = 0;
  for (std::size_t i = 0; i + 1 < items.size(); i += 2) {
    const float constant = items[i].mId, step = items[i + 1].mId;
    const std::string& sign = items[i + 1].mSign;
    if (value == 0) value = constant;
    if (sign == "Ⓛ") value += step * mSkillLevel;
    if (sign == "Ⓡ") value += step * mSkillRank;
    if (sign == "Ⓧ") value += step * mSkillStar;
    if (sign == "≧") value = value < step ? step : std::min(value, constant);
  }
  return GameUtil::Round(value, 2);
}

std::string ASkill::GetSkillDesc(int id, int level, int rank, int star) {
  return ASkillProperty(GetMetaData<StdSkill>(id), level, rank, star, false).MFinalDes;
}
std::string ASkill::GetSketch(const Row<StdSkill>& skill, int level, int rank) {
  return ASkillProperty(skill, level, rank, 0, true).Fill(skill->skillsketch_information);
}

ASkillArenaProperty::ASkillArenaProperty(Row<StdSkill> skill, int level, int rank, int id) : mID(id) {
  // Groups are searched from 1 until id turns up or a -1 ends the list, so a row needs one of the
  // two.
  int group = 1;
  while (Number(skill, Group(group)) != id && Number(skill, Group(group)) != -1) ++group;
  if (Number(skill, Group(group)) == -1) return;
  const int formula = Number(skill, Group(group) + "_formula");
  if (formula == 0) mValue = GrowthParameter(*skill, Group(group), 1);
  if (formula >= 1 && formula <= 3) mValue = Grown(*skill, Group(group), level, rank);
  if (id == kRefillTime) mValue /= 100;
}
