// Writes properties as players read them.
#include "ui/cells/PropertyItem.h"

#include "core/text/colours.h"
#include "core/text/numbers.h"
#include "data/gains/AProperty.h"
#include "data/global/ships/ShipPaintingHelp.h"
#include "data/global/ships/property_texts.h"
#include "data/global/ships/ship_gains.h"
#include "engine/lang/figures.h"
#include "tables/StdPropShow.h"
#include "ui/framework/objects.h"

// Fills one row with a property's name and its value with unit, and adds what the chosen Init asks
// for: an amount, a gold mark or the growth towards another property. Growth and blue animation
// hang together: PlayAnimation(1) looks at the text that Init with a next property has written, so
// it has to come after it. The blue and orange marks are shared by the animation and the scrolling
// methods.
constexpr Colour4 kGreen = ColourOf(0, 255, 0), kRed = ColourOf(255, 0, 0);

// A list too short for the place counts as 0, so a property without a third value simply shows no
// addition.
static float At(const PropDetail& property, std::size_t place) {
  return place < property.mList.size() ? property.mList[place] : 0;
}
static std::string NameOf(const PropDetail& property) {
  return property.mPropShow ? ToText(property.mPropShow->Name) : "";
}
static std::string ValueText(const PropDetail& property) {
  return AsMeasure(ToText(ShownValueOf(property))) + GameUtil::PropUnit(property.mId);
}
static std::string Marked(const std::string& text, bool isMarked) {
  return isMarked ? Format("[ffc834]{0}[-]", text) : text;
}

void PropertyItem::Init() {
  mValueAnimation.SetActive(false);
  mLanSeOb.SetActive(true);
  mChengSeOb.SetActive(true);
}

float PropertyItem::ShowValue(const PropDetail& property) {
  mName->text = NameOf(property);
  mValue.Set(&Label::text, ValueText(property));
  return ShownValueOf(property);
}

void PropertyItem::Init(const PropDetail& property) {
  ShowValue(property);
  // Rounding comes before the test, so an addition of 0.004 becomes 0 and shows neither text nor
  // backing.
  const float added = GameUtil::Round(At(property, 2), 2);
  mAddValue.Set(&Label::text, added > 0 ? ToText(added) : "");
  mAddValueBg.SetActive(mAddValue && added > 0);
}

void PropertyItem::InitComparison(const PropDetail& property, const Ref<PropDetail>& other, bool isCompared) {
  const bool compares = other && isCompared;
  const std::string name = NameOf(property), value = ValueText(property);
  // The finished texts are compared, not the numbers, so a gold mark appears only where the player
  // can see a difference. Testing compares first keeps a null other from being read.
  mName->text = Marked(name, compares && name != NameOf(*other));
  mValue.Set(&Label::text, Marked(value, compares && value != ValueText(*other)));
  mAddValueBg.SetActive(false);
}

void PropertyItem::Init(const PropDetail& property, const Ref<PropDetail>& next, int sign, bool showsLoss,
                        bool showsGrowth) {
  const float now = ShowValue(property);
  mAddValue.SetActive(showsGrowth);
  mAddValue.Set(&Label::text, "");
  // From 100 to 112 gives +12 with sign 1 and -12 with sign -1.
  if (showsGrowth && next && mAddValue)
    ShowGrowth(GameUtil::Round(ShownValueOf(*next) - now, 2) * float(sign), property.mId, showsLoss);
}
void PropertyItem::ShowGrowth(float difference, int property, bool showsLoss) {
  // Where less is better, a difference of -2 counts as better and is green. A difference of 0
  // would count as better there too, hence the separate test for 0 below.
  const bool isBetter = (difference > 0) != GameUtil::IsLessBetter(property);
  if (difference != 0 && (isBetter || showsLoss)) {
    // A negative number brings its own minus, so only the plus is written here.
    mAddValue->text = Format(difference > 0 ? "+{0}{1}" : "{0}{1}", difference, GameUtil::PropUnit(property));
    mAddValue->color = isBetter ? kGreen : kRed;
  }
  if (showsLoss && difference != 0) mValueBg.SetActive(true);
  // With showsLoss an unchanged value has no backing; without it the backing shows whatever the
  // difference.
  mAddValueBg.SetActive(!showsLoss || difference != 0);
}

void PropertyItem::InitBonus(const PropDetail& property) {
  mName->text = NameOf(property);
  if (!mValue) return;
  const auto [value, unit] = ShipPaintingHelp::BonusOf(property);
  mValue->text = (value > 0 ? "+" : "") + ToText(value) + unit;
  mValue->color = kGreen;
}

void PropertyItem::PlayAnimation(int type) {
  constexpr int kBlue = 1;
  if (type != kBlue) {
    mChengSeOb.SetActive(true);
    Replay(mOrangeEffect);
  } else if (mAddValue && !mAddValue->text.empty()) {
    mLanSeOb.SetActive(true);
    Replay(mBlueEffect);
  }
}
void PropertyItem::StopAnimation() {
  for (const Node* node : {&mValueAnimation, &mLanSeOb, &mChengSeOb, &mBlueEffect, &mOrangeEffect})
    node->SetActive(false);
}
// A template with both marks is judged by the blue one; the orange one counts only where the blue
// is missing.
bool PropertyItem::GetEffectActive() const { return (mLanSeOb ? mLanSeOb : mChengSeOb).IsActive(); }
void PropertyItem::UpdateEffectActive(bool active) {
  mLanSeOb.SetActive(active);
  mChengSeOb.SetActive(active);
}
glm::vec3 PropertyItem::GetEffectPos() const {
  const Node& mark = mLanSeOb ? mLanSeOb : mChengSeOb;
  return mark ? mark->WorldPosition() : glm::vec3(0);
}
