// Lists what makes a ship strong.
#include "ui/cells/ShipResearchPropertyUI.h"

#include "core/text/colours.h"
#include "core/text/numbers.h"
#include "data/gains/AProperty.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/property_texts.h"
#include "data/global/ships/ship_symbols.h"
#include "data/tables/queries.h"
#include "engine/lang/figures.h"
#include "engine/lang/localise.h"
#include "tables/StdPropShow.h"
#include "tables/StdShipCollect.h"
#include "tables/StdWarship.h"
#include "ui/framework/touch.h"

// Turns a ship's properties into a list of gains and draws one row for each. The update methods
// first store the ship, mGains and mOthers, then fill the grid, whose rows come back through
// ShowRow and read those fields by index. Entries in mOthers make a row show a difference, so an
// update without a comparison has to clear them. A touch toggles the list, and opening it fills it
// again from the stored ship.
void ShipResearchPropertyUI::Init() { AddClickCallback(mRoot, {this, &ShipResearchPropertyUI::OnTouch}, false); }

// Without a ship this does nothing at all, so what is shown stays. The overload with properties
// hides the whole cell instead.
void ShipResearchPropertyUI::UpdateShipInfo(const Ref<AWarship>& ship) {
  if (ship) UpdateShipInfo(ship, ship->GetWarShipProperty());
}
// Missing properties give an empty list, so the face is still drawn but without rows. Totals are
// added up after the gains are gathered, because a row shows no source in that mode.
void ShipResearchPropertyUI::UpdateShipInfo(const Ref<AWarship>& ship, const Ref<AProperty>& properties) {
  mWarship = ship;
  SetRootActive(bool(ship));
  if (!ship) return;
  mFace->Show(*ship);
  mFace->Darken(ship->Rank() == 0);
  mGains = properties ? GetShipGains(*ship, *properties) : List<ShipGain>();
  if (mMode == Totals) mGains = AddUpShipGains(mGains);
  // Figures left from an earlier comparison would make ShowRow add differences to this list.
  mOthers.Clear();
  mPropertys.Fill(mGains.size());
}

// Takes the ship's maximum properties in display order and rounds them to two places, so that two
// ships are compared by the figures a player sees. No source is given, so each gain keeps the
// default one of ShipGain.
static List<ShipGain> OwnAtBest(const Ref<AWarship>& ship) {
  List<ShipGain> own;
  for (const auto& property : InOrderOfDisplay(*ship->GetWarShipMaxProperty()))
    own.push_back({.property = property->mId,
                   .value = GameUtil::Round(ShownValueOf(*property), 2),
                   .unit = GameUtil::PropUnit(property->mId)});
  return own;
}
void ShipResearchPropertyUI::UpdateShipContrast(const Ref<AWarship>& ship, const Ref<AWarship>& other) {
  mWarship = ship;
  SetRootActive(bool(ship));
  if (!ship) return;
  mGains = OwnAtBest(ship);
  mOthers.Clear();
  if (other) {
    for (const ShipGain& gain : OwnAtBest(other)) mOthers[gain.property] = gain.value;
    // Only properties that both ships have stay. If she has A, B and C and the other has B, C and
    // D, the rows are B and C, in her order. This must come before Fill, which takes its count
    // from mGains.
    std::erase_if(mGains, [&](const ShipGain& gain) { return !mOthers.Contains(gain.property); });
  }
  mPropertys.Fill(mGains.size());
}
// Show comes first because it resets the row, and ShowDifference then writes over its text and
// bar. A ship without a table row counts as type 0.
void ShipResearchPropertyUI::ShowRow(WarshipProperty& row, int index) {
  const auto ship = mWarship->GetStdWarship();
  row.Show(mGains[index], ship ? ship->type : 0, mMode);
  if (const float* other = mOthers.TryGet(mGains[index].property)) row.ShowDifference(mGains[index], *other);
}

// Opening reads the ship's own properties anew, so changes made while the list was closed appear.
// Closing only hides the nodes and keeps the stored gains.
void ShipResearchPropertyUI::ActiveProperty(bool isShown) {
  mGround.SetActive(isShown);
  mPropertyBase.SetActive(isShown);
  if (isShown) UpdateShipInfo(mWarship);
}

// Lines

constexpr Colour4 kUsual = ColourOf(149, 208, 254), kTypical = ColourOf(109, 255, 219);

// The source is used directly as an index into the keys, so their order must match the values of
// ShipGain's sources, and a new source needs a key here. An empty key means that nothing is
// written behind the value.
static std::string SourceOf(const ShipGain& gain) {   // in green behind the value
  static constexpr const char* keys[] = {"",
                                         "ID_SixShip_RemouldPart",
                                         "ID_SubPartTitle",
                                         "ID_Paint",
                                         "ID_Member",
                                         "ID_CommanderSkin",
                                         "ID_RoleTitle",
                                         "ID_Sundrel_HeadSkin_gongnengmingcheng",
                                         "ID_Sundrel_ShipZoom",
                                         "ID_MedalHonorWall_PropertyTagShowName",
                                         "ID_Comparison_WarshipIncrease",
                                         ""};
  return *keys[gain.source] ? Format(" [00ff00]{0}[-]", Localise(keys[gain.source])) : "";
}
// Gains from other sources get a plus sign when they are above zero, while the ship's own figures
// are plain. A negative value already brings its minus sign.
static std::string ValueOf(const ShipGain& gain) {
  const float value = GameUtil::Round(gain.value, 2);
  return Format(gain.source != ShipGain::Own && value > 0 ? "+{0}{1}" : "{0}{1}", AsMeasure(ToText(value)), gain.unit);
}

void ShipResearchPropertyUI::WarshipProperty::Show(const ShipGain& gain, int shipType, Mode mode) {
  const auto show = FindMetaData<StdPropShow>(gain.property);
  mProperty->text = show ? ToText(show->Name) : "";
  mProperty->color = kUsual;
  mValue->color = Colour4();
  mIcon.SetActive(!gain.collection);
  mCollectIcon.SetActive(bool(gain.collection));
  if (gain.collection) mCollectIcon.Set(&Sprite::spriteName, gain.collection->icon);
  // The slider, the special mark and the change bar are turned off first, since ShowOwn and
  // ShowDifference turn them on only for rows that need them. Otherwise a row used again could
  // keep marks of its last gain.
  mPropertySlider.SetActive(false);
  mSpecial.SetActive(false);
  mForegroundChange.SetActive(false);
  const bool isOfSkin = gain.source == ShipGain::CommanderSkin || gain.source == ShipGain::HeadSkin;
  // The first case that fits wins: ready words, then the bare value for totals. A skin whose value
  // is 0 shows only its source, as a figure of 0 would say nothing. The rest show value and
  // source.
  mValue->text = !gain.words.empty()             ? gain.words
                 : mode == Totals                ? ValueOf(gain)
                 : gain.value == 0.f && isOfSkin ? SourceOf(gain)
                                                 : ValueOf(gain) + SourceOf(gain);
  if (gain.source == ShipGain::Own) ShowOwn(gain, shipType);
}

// Runs at the end of Show and overrides the colours and the icon set there. A property typical of
// the ship type gets the special mark in place of the icon.
void ShipResearchPropertyUI::WarshipProperty::ShowOwn(const ShipGain& gain, int shipType) {
  const bool isTypical = IsShipSymbolProperty(GetStdShipSymbolPropertyID(shipType), gain.property);
  if (isTypical) mProperty->color = mValue->color = kTypical;
  mSpecial.SetActive(isTypical);
  mIcon.SetActive(!isTypical);
  const float full = GameUtil::FullBarOf(gain.property);
  mPropertySlider.SetActive(full > 0);
  // The bar is a share of the property's full value: 150 of 200 sets 0.75. A full value of 0 means
  // that the property has no bar, and the check also prevents a division by zero.
  if (mPropertySlider && full > 0) mPropertySlider->Set(gain.value / full);
  mForeground.Set(&Sprite::spriteName, isTypical ? "属性条4" : "属性条1");
}

// Expects that Show has just drawn the row for the same gain. If the rounded figures are equal,
// that drawing stays as it is.
void ShipResearchPropertyUI::WarshipProperty::ShowDifference(const ShipGain& gain, float other) {
  const float difference = GameUtil::Round(gain.value - other, 2);
  if (difference == 0) return;
  // For a property where less is better the sign is turned round: a difference of -5 then counts
  // as better and is green, though it is still written with its minus.
  const bool isBetter = (difference > 0) != GameUtil::IsLessBetter(gain.property);
  mValue->text = Format("{0} [{1}]{2}{3}[-]{4}", AsMeasure(ToText(gain.value)), isBetter ? "00FF00" : "FF0000",
                        difference > 0 ? "+" : "", AsMeasure(ToText(difference)), gain.unit);
  const float full = GameUtil::FullBarOf(gain.property), shared = std::min(gain.value, other);
  if (!mForegroundChange || full <= 0) return;
  // The slider shows what both ships share, and the change bar continues from there. With 120
  // against 100 and a full bar of 200, the slider stands at 0.5 and the change bar fills 0.1,
  // starting at half its width.
  mPropertySlider->Set(shared / full);
  mForegroundChange.SetActive(true);
  mForegroundChange->spriteName = isBetter ? "属性条6" : "属性条7";
  const float start = std::clamp(shared / full, 0.f, 1.f);
  // The fill is cut to the space left, so a figure beyond the full value can't run past the end of
  // the bar.
  mForegroundChange->fillAmount = std::min(std::abs(difference) / full, 1 - start);
  mForegroundChange.Object().position.x = start * float(mForegroundChange->width);
}

// Sets only the two texts, so icons, colours and bars keep their state. A property without a
// display row gets an empty name.
void ShipResearchPropertyUI::WarshipProperty::UpdatePropertyOther(const PropDetail& property) {
  mProperty->text = property.mPropShow ? ToText(property.mPropShow->Name) : "";
  mValue->text = AsMeasure(ToText(ShownValueOf(property))) + GameUtil::PropUnit(property.mId);
}
