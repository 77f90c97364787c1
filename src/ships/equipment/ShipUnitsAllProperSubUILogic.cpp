// Lists pools of properties, and keeps the player's wishes.
#include "ships/equipment/ShipUnitsAllProperSubUILogic.h"

#include <ranges>

#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "data/global/items/part_properties.h"
#include "data/global/records.h"
#include "data/global/ships/property_texts.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "handlers/items/extra_parts.h"
#include "messages/PROTO_EXTRAPART.h"
#include "tables/StdExtraPart.h"
#include "tables/StdExtraPartPropertyGroup.h"
#include "tables/StdPropShow.h"
#include "tables/StdSkill.h"
using namespace PROTO_EXTRAPART;
using namespace ShipUnitsUtil;

// Builds a list of the properties that a part can have, from the pools it draws on, and shows for
// each the range at the present rank beside the one at the highest. Opened for a reform, it also
// counts wishes per property in mWishes, starting from those saved with the part. Add and Remove
// change that map, and the cell that was clicked then redraws its own count while ShowSum redraws
// the total. Saving turns the counts back into single wishes and sends them.
const TemplateOf<ShipUnitsAllProperSubUILogic> kTemplate{"ShipUnitsPartAllProperFrame"};

void ShipUnitsAllProperSubUILogic::OnOpen(const Any& param) {
  if (const auto* all = param.TryGet<ShipUnitsAllPropParam>()) mParam = *all;
  // An id alone replaces the whole parameter, so the screen falls back to a plain look without a
  // part and without choices.
  if (const int* id = param.TryGet<int>()) mParam = {.mUnit = nullptr, .mId = *id};
  TakeSavedWishes();
}
void ShipUnitsAllProperSubUILogic::TakeSavedWishes() {
  mWishes.clear();
  if (!mParam.mUnit) return;
  for (const auto& wish : mParam.mUnit->selectprops) {
    // The part lists a property once per wish, so equal ones are counted together: 7, 7, 9 becomes
    // two of 7 and one of 9.
    mWishes[int(wish->propid)].pool = int(wish->propgroup);
    ++mWishes[int(wish->propid)].count;
  }
}

Row<StdExtraPart> ShipUnitsAllProperSubUILogic::PartRow() const {
  return FindMetaData<StdExtraPart>(mParam.mUnit ? int(mParam.mUnit->stdpartid) : mParam.mId);
}

// A real part gives the pools of the properties it has, a bare table row those of its columns.
// Sorting must come before unique, which drops only neighbours that are equal: 3, 0, 5, 3 loses
// the 0, becomes 3, 3, 5 and ends as 3, 5.
static List<int> PoolsOf(const ShipUnitsAllPropParam& param, const Row<StdExtraPart>& row) {
  List<int> pools = GetPropertyList<int>(row, "propertypool_id");
  if (param.mUnit) {
    pools.clear();
    for (const auto& property : param.mUnit->props) pools.push_back(int(property->propgroup));
  }
  std::erase_if(pools, [](int pool) { return pool <= 0; });
  std::ranges::sort(pools);
  pools.erase(std::ranges::unique(pools).begin(), pools.end());
  return pools;
}

// What the part can have only once comes first.
List<ShipUnitsAllProperSubUILogic::Entry> ShipUnitsAllProperSubUILogic::Entries() const {
  const auto row = PartRow();
  List<Entry> entries;
  if (!row) return entries;
  // Without a part of the player's there is no rank to go by, so the ranges of rank 1 are shown.
  const int rank = mParam.mUnit ? int(mParam.mUnit->rank) : 1;
  const List<int> pools = PoolsOf(mParam, row);
  for (const auto& range : RowsWhere(&StdExtraPartPropertyGroup::qulaty, rank))
    if (pools.Contains(range->properpool_id)) {
      const auto best = RangeOf(range->properpool_id, range->properid, row->qualitymax);
      // If there is no range at the highest rank, the present one stands in, so best can be read
      // without a check.
      entries.push_back({range, best ? best : range,
                         mParam.mUnit ? FindBy(mParam.mUnit->props, &PropUnit::propid, range->properid) : nullptr});
    }
  // The first half of the key is false for what can be had once, and false sorts before true. So a
  // single one with id 9 stands before a repeatable one with id 2, and the ids decide within both
  // groups.
  std::ranges::stable_sort(entries, {},
                           [](const Entry& entry) { return std::pair(entry.range->NoRepeat != 1, entry.range->id); });
  return entries;
}

void ShipUnitsAllProperSubUILogic::ReloadDatas() {
  if (const auto row = PartRow()) mTitle->text = row->name;
  // The entries must be in place before the grid is filled, because ShowEntry reads them by row.
  mEntries = Entries();
  mItems.Fill(mEntries.size());
  ShowSum();
}

// One property

static std::string RangeText(const StdExtraPartPropertyGroup& range) {
  const auto end = [&](int value) {
    return ToText(ShownValue(range.properid, value, range.percent != 0, Rounded)) + GameUtil::PropUnit(range.properid);
  };
  return end(range.property_min) + " ~ " + end(range.property_max);
}
void ShipUnitsAllProperSubUILogic::ShipUnitsProperSubItem::Show(const Entry& entry) {
  const auto& range = *entry.range;
  const auto shown = FindMetaData<StdPropShow>(range.properid);
  // With a Type set, properid is looked up as a skill's id, and the skill's name then goes before
  // that of a property.
  const auto skill = range.Type ? FindMetaData<StdSkill>(range.properid) : Row<StdSkill>();
  const bool isOnce = range.NoRepeat == 1;
  mEntry = entry;
  mIcon->spriteName = isOnce ? "icon_属性副底3" : range.Type ? "icon_属性副底2" : "icon_属性";
  mSkillBg.SetActive(isOnce || range.Type);
  mSkillBg->spriteName = isOnce ? "属性底渐变3" : "属性底渐变2";
  mOnce->text = isOnce ? Format("[FFFF00]{0}[-]", Localise("ID_UnitsCanNotRepeat")) : "";
  mCanGet->text = Format("{0} [00FF00]{1}[-]",
                         skill   ? ToText(skill->name)
                         : shown ? ToText(shown->Name)
                                 : "",
                         entry.owned ? Localise("ID_Shop_Have") : "");
  mCurrent->text = RangeText(range);
  mMax->text = RangeText(*entry.best);
  ShowChoice();
}
void ShipUnitsAllProperSubUILogic::ShipUnitsProperSubItem::ShowChoice() {
  const auto& screen = Owner<ShipUnitsAllProperSubUILogic>();
  const bool isOnce = mEntry.range->NoRepeat == 1;
  const int chosen = screen.CountChosen(mEntry.range->properid);
  // A property that cannot repeat is capped at one: with three to choose it shows 0/1, while
  // others show 0/3. With none to choose the cap is 0.
  const int most = isOnce ? std::min(screen.mParam.mAllGaiZaoNum, 1) : screen.mParam.mAllGaiZaoNum;
  mChoice.SetActive(screen.mParam.mOpenFrom == ShipUnitsAllProperSubEnum::UnitsGaiZao);
  // The dashes mark what Add would refuse anyway, because the part already has it and cannot have
  // it twice.
  mCount->text = isOnce && mEntry.owned ? "----" : Format(chosen ? "[00FF00]{0}/{1}[-]" : "{0}/{1}", chosen, most);
}
void ShipUnitsAllProperSubUILogic::ShipUnitsProperSubItem::OnClickShowTip() {
  const auto& range = *mEntry.range;
  // For a property the part lacks, the text describes the top of its range. Percentages are
  // divided by 100 first, so a maximum of 250 gives 2.5.
  const float level = mEntry.owned ? LevelOf(*mEntry.owned) : float(range.property_max) / (range.percent ? 100.f : 1.f);
  ShoConfirmDialog(AboutOf(range, level), {}, 1);
}

// Wishes for a reform

int ShipUnitsAllProperSubUILogic::CountChosen() const {
  int count = 0;
  for (const auto& [property, wish] : mWishes) count += wish.count;
  return count;
}
int ShipUnitsAllProperSubUILogic::CountChosen(int property) const {
  const auto wish = mWishes.find(property);
  return wish == mWishes.end() ? 0 : wish->second.count;
}
void ShipUnitsAllProperSubUILogic::Add(const Entry& entry) {
  const int property = entry.range->properid;
  // Both refusals come before the map is touched, since mWishes[property] would create an entry
  // for a wish that was turned down.
  if (entry.range->NoRepeat == 1 && (entry.owned || CountChosen(property)))
    return ShowToast(Localise("ID_UnitGaiZaoNoRepeatAttribute"), Refusal);
  if (CountChosen() >= mParam.mAllGaiZaoNum) return ShowToast(Localise("ID_UnitGaiZaoAttributeMaxNum"), Refusal);
  mWishes[property].pool = entry.range->properpool_id;
  ++mWishes[property].count;
  ShowSum();
}
void ShipUnitsAllProperSubUILogic::Remove(const Entry& entry) {
  const auto wish = mWishes.find(entry.range->properid);
  // An entry is erased when its count falls to 0, so the map holds no empty wishes. Removing a
  // property that was not chosen changes nothing.
  if (wish != mWishes.end() && --wish->second.count < 1) mWishes.erase(wish);
  ShowSum();
}
void ShipUnitsAllProperSubUILogic::ShowSum() {
  const bool isChoice = mParam.mOpenFrom == ShipUnitsAllProperSubEnum::UnitsGaiZao;
  mCurrent.SetActive(isChoice);
  mSave.SetActive(isChoice);
  mCurrent->text = Localise("ID_UnitGaiZaoCurSelectNum", CountChosen(), mParam.mAllGaiZaoNum);
}

void ShipUnitsAllProperSubUILogic::OnClickGaizaoSaveButton() {
  // A reform takes a full set of wishes: with three to choose, two are refused and the screen
  // stays open.
  if (CountChosen() < mParam.mAllGaiZaoNum) return ShowToast(Localise("ID_UnitGaiZaoAttribute"), Refusal);
  List<Ref<SelectProp>> wishes;
  // The reverse of TakeSavedWishes: a count of two is written out as two equal wishes.
  for (const auto& [property, wish] : mWishes)
    for (int i = 0; i < wish.count; ++i)
      wishes.push_back(SelectProp{.propgroup = std::uint32_t(wish.pool), .propid = std::uint32_t(property)});
  SendToServerExtraPartSelectProp(mParam.mUnit->partid, wishes);
  Close();
}
