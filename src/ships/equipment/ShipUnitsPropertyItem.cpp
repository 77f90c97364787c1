// Writes rolled properties as players read them.
#include "ships/equipment/ShipUnitsPropertyItem.h"

#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "core/text/colours.h"
#include "data/global/items/part_properties.h"
#include "data/global/ships/property_texts.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_EXTRAPART.h"
#include "tables/StdExtraPartPropertyGroup.h"
#include "tables/StdPropShow.h"
#include "tables/StdSkill.h"
using namespace PROTO_EXTRAPART;
using namespace ShipUnitsUtil;

// Draws a property cell in one of three forms: a rolled property, a place still closed, or a bonus
// of the whole part. For a rolled one, RangeOf finds the table row for its rank, and that row
// gives the quality, the colour, the bounds, the bar and the explanation. Cells are used again, so
// each form overwrites what another may have left and ends in ShowLock. PartProperties fills its
// grid with open places, then closed ones, and puts the bonuses in two cells of their own.
constexpr Colour4 kGrey{0.5f, 0.5f, 0.5f, 1}, kRed{1, 0, 0, 1}, kBlack{0, 0, 0, 1}, kFaint{1, 1, 1, 0.3f};
constexpr Colour4 kMark = ColourOf(90, 212, 240);   // of a plain one

void ShipUnitsPropertyItem::Init() { StopAnimation(); }

// A skill's name wins over the property's own. The skill table is searched just when Type is set,
// so a plain property whose number also occurs there keeps its name. With neither row the name is
// empty.
static std::string NameOf(int property, const Row<StdExtraPartPropertyGroup>& range) {
  const auto skill = range && range->Type ? FindMetaData<StdSkill>(range->properid) : Row<StdSkill>();
  const auto shown = FindMetaData<StdPropShow>(property);
  return skill ? ToText(skill->name) : shown ? ToText(shown->Name) : "";
}
static std::string Coloured(int quality, const std::string& text) {
  const std::string colour = GetQualityColor(quality);
  // With no colour there is no opening tag, so the closing one is left out too.
  return colour.empty() ? text : colour + text + "[-]";
}

// Works without a range as well: name and value still appear, but the bar, the bounds and the
// explanation stay off. That is why they are emptied first and filled at the end.
void ShipUnitsPropertyItem::ShowProperty(const PropUnit& property, int partRank, Lock lock) {
  const int id = int(property.propid);
  const auto range = RangeOf(property, partRank);
  // A property can be both; isOnce is then tested first and decides the icon and background.
  const bool isSkill = range && GivesSkill(*range), isOnce = range && range->NoRepeat == 1;
  mQuality = GetUnitsTypeByValue(range, property.propval);
  mName->text = NameOf(id, range);
  mName->color = Colour4();
  mValue->text =
      Coloured(mQuality, ToText(ShownValue(id, property.propval, property.valtype != 0, Cut)) + GameUtil::PropUnit(id));
  mIcon->spriteName = isOnce ? "icon_属性副底3" : isSkill ? "icon_属性副底2" : "icon_属性";
  mIcon->color = isOnce || isSkill ? Colour4() : kMark;
  mSkillBg.SetActive(isSkill || isOnce);
  mSkillBg->spriteName = isOnce ? "属性底渐变3" : "属性底渐变2";
  mRange->text = "";
  mRange->color = Colour4();
  mAbout = "";
  mHowFar.SetActive(bool(range));
  mNext.SetActive(false);
  if (range) ShowRange(*range, property.propval);
  if (range) mAbout = AboutOf(*range, LevelOf(property));
  ShowLock(lock);
}
void ShipUnitsPropertyItem::ShowRange(const StdExtraPartPropertyGroup& range, int value) {
  // Each end is coloured by its own quality, so a range may start in one colour and end in
  // another.
  const auto end = [&](int value) {
    const int quality = GetUnitsTypeByValue(RangeOf(range.properpool_id, range.properid, range.qulaty), value);
    return Coloured(quality, ToText(ShownValue(range.properid, value, range.percent != 0, Cut))) +
           GameUtil::PropUnit(range.properid);
  };
  mRange->text = Format("({0} ~ {1})", end(range.property_min), end(range.property_max));
  const float width = float(range.property_max - range.property_min);
  // With a range of 100 to 300, a value of 150 gives 50 / 200 = 0.25. If both ends are equal the
  // bar is full, which also avoids a division by zero.
  mHowFar->SetQuietly(width != 0 ? float(value - range.property_min) / width : 1);
}

void ShipUnitsPropertyItem::ShowNextRank(const PropUnit& property, int rank) {
  const auto range = RangeOf(property, rank);
  mNext.SetActive(bool(range));
  // No range for this rank: the line stays hidden.
  if (!range) return;
  const float best = ShownValue(range->properid, range->property_max, range->percent != 0, Cut);
  mNext->text = Localise("ID_UnitsNextRange", ToText(best) + GameUtil::PropUnit(range->properid));
}

void ShipUnitsPropertyItem::ShowLocked(int rank) {
  // Clears the quality of a property shown here before, which GetPropQuality would otherwise still
  // return.
  mQuality = 0;
  mAbout = "";
  mName->text = Localise("ID_Unity_RandomProperty");
  mName->color = kGrey;
  mValue->text = "";
  mRange->text = Localise("ID_UnitsLockRank", rank);
  mRange->color = kRed;
  mIcon->spriteName = "icon_属性";
  mIcon->color = kBlack;
  mSkillBg.SetActive(false);
  mHowFar.SetActive(false);
  mNext.SetActive(false);
  ShowLock(Lock::None);
}

void ShipUnitsPropertyItem::ShowBonus(const PartBonus& bonus) {
  const auto shown = FindMetaData<StdPropShow>(bonus.property);
  const std::string colour = bonus.isActive ? GetQualityColor(bonus.quality) : "[999999]";
  // A bonus whose property has no display row hides the whole cell; its old texts may stay, as
  // they can't be seen.
  SetRootActive(bool(shown));
  if (!shown) return;
  mValue->text =
      Format("{0}{1}{2}[-]", colour, ShownValue(bonus.property, bonus.value, bonus.isHundredths, Cut), shown->Display);
  mIcon->spriteName = !bonus.isActive ? "TS03" : bonus.quality == Orange ? "TS01" : "TS02";
  mIcon->color = bonus.isActive ? Colour4() : kBlack;
  mName->text = Format("{0}{1} {2}{3}: {4}[-]", colour, bonus.count,
                       Localise(bonus.quality == Orange ? "ID_Orange" : "ID_Red"), Localise("ID_ShuXing"), shown->Name);
  mRange->text = "";
  mAbout = bonus.about.empty() ? "" : Localise(bonus.about);
  mSkillBg.SetActive(false);
  mHowFar.SetActive(false);
  ShowLock(Lock::None);
}

void ShipUnitsPropertyItem::ShowLock(Lock lock) {
  mLock = lock;
  mFixed.SetActive(lock == Lock::Fixed);
  // Open and Locked alone have the button, so a cell that shows None or Fixed can't ask its screen
  // to toggle.
  mLockButton.SetActive(lock == Lock::Open || lock == Lock::Locked);
  mLockSign->spriteName = lock == Lock::Locked ? "button_已锁" : "button_未锁";
  mLockSign->color = lock == Lock::Locked ? Colour4() : kFaint;
}

void ShipUnitsPropertyItem::OnClickFixed() { ShowToast(Localise("ID_ShipPartUnableGaiZao"), Refusal); }
void ShipUnitsPropertyItem::OnClickBaseButton() {
  if (!mAbout.empty()) ShoConfirmDialog(mAbout, {}, 1);
}

// Reads the lock set by the last drawing, so draw first. The glow goes off before it may go on, so
// a repeated call switches it anew.
void ShipUnitsPropertyItem::PlayAnimation() {
  StopAnimation();
  mGlow.SetActive(mLock != Lock::Locked);
}
void ShipUnitsPropertyItem::StopAnimation() { mGlow.SetActive(false); }

// A whole part

void PartProperties::Show(const Ref<ExtraPartUnit>& part, const Locks& locks) {
  const List<int> closed = part ? LockedRanksOf(*part) : List<int>();
  const std::size_t open = part ? part->props.size() : 0;
  // Open places come first. With 3 properties and 2 closed ranks there are 5 cells, and cells 3
  // and 4 read closed[0] and closed[1]. Without a part both counts are 0 and the grid is emptied.
  mProperties.Fill(open + closed.size(), [&](ShipUnitsPropertyItem& cell, int i) {
    cell.SetPlace(i + 1);
    if (std::size_t(i) < open)
      cell.ShowProperty(*part->props[i], int(part->rank), locks ? locks(i) : ShipUnitsPropertyItem::Lock::None);
    else
      cell.ShowLocked(closed[i - int(open)]);
  });
  // Both are hidden first, as a part may have neither bonus; ShowBonus turns its cell on again.
  mYellow->SetActive(false);
  mRed->SetActive(false);
  for (const PartBonus& bonus : part ? BonusesOf(*part) : List<PartBonus>())
    if (bonus.quality == Orange || bonus.quality == Red) (bonus.quality == Orange ? mYellow : mRed)->ShowBonus(bonus);
}
// Needs Show to have run for the same part, since property i is taken to be in cell i. Closed
// places get no line.
void PartProperties::ShowNextRank(const ExtraPartUnit& part) {
  const int next = int(part.rank) + 1;
  for (int i = 0; i < int(part.props.size()); ++i) mProperties[i].ShowNextRank(*part.props[i], next);
}
void PartProperties::PlayAnimation() {
  for (int i = 0; i < mProperties.Size(); ++i) mProperties[i].PlayAnimation();
}
void PartProperties::StopAnimation() {
  for (int i = 0; i < mProperties.Size(); ++i) mProperties[i].StopAnimation();
}
