// Reads property sets off the rules, and adds them up.
#include "data/gains/AProperty.h"

#include <cmath>
#include <ranges>

#include "engine/lang/parse.h"
#include "tables/StdFightProp.h"
#include "tables/StdFightparts.h"
#include "tables/StdPropShow.h"
#include "tables/StdRoleTitle.h"
#include "tables/StdWarship.h"
#include "tables/StdWeapon.h"

// Properties that are counted in whole steps.
static constexpr int kWholeProps[] = {1, 45, 47, 49, 53, 55, 57, 61, 65, 72, 158};

static bool IsWhole(int prop) { return std::ranges::find(kWholeProps, prop) != std::end(kWholeProps); }
// Cuts toward zero, so 12.9 gives 12 and -3.7 gives -3. What doesn't fit, NaN included since no
// comparison holds for it, gives -2147483648.
static float Whole(float value) {
  const bool fits = value > -2147483648.f && value < 2147483648.f;
  return fits ? std::trunc(value) : -2147483648.f;
}

// Pairs the two columns by position, up to the first negative id or the end of the shorter list.
// The first factor of a property wins: ids 4, 7, 4 with 2, 3, 5 give 2 for 4 and 3 for 7.
template <class T>
AProperty::Factors AProperty::FactorsOf(const Row<T>& row) {
  const List<int> props = GetPropertyList<int>(row, "fight_prop_id");
  const List<float> values = GetPropertyList<float>(row, "param");
  Factors factors;
  for (std::size_t i = 0; i < std::min(props.size(), values.size()) && props[i] >= 0; ++i)
    if (!factors.Contains(props[i])) factors.Add(props[i], values[i]);
  return factors;
}

AProperty::AProperty(Row<StdWarship> ship, std::uint32_t rank) {
  if (!ship) return;
  const Factors factors = FactorsOf(ship);
  constexpr int kWholeShip = 9900;   // behind her parts
  // The row id is put together from digits: group 12 at rank 3 gives 129903. `factors` is passed
  // by address, which holds because InitProp is done with it before it returns.
  InitProp(ship->levelup_std_fight_prop_id * 10000 + kWholeShip + rank, {PropType::WarshipProp, ship->type, &factors});
}
AProperty::AProperty(Row<StdFightparts> part, int index, std::uint32_t rank) {
  if (!part) return;
  const Factors factors = FactorsOf(part);
  // Group 12, part 2, rank 3 give 120203. The rank must stay below 100 and the index below 99, or
  // the id runs into that of another part or of the ship.
  InitProp(part->std_fight_prop_id * 10000 + index * 100 + rank, {PropType::WarshipPartsProp, part->type, &factors});
}
AProperty::AProperty(Row<StdWeapon> weapon, std::uint32_t rank, std::uint32_t level) {
  if (!weapon) return;
  const Factors factors = FactorsOf(weapon);
  InitProp(weapon->levelup_std_fight_prop_id * 10000 + rank * 100 + level,
           {PropType::WeaponProp, weapon->Type, &factors});
}
AProperty::AProperty(std::uint32_t paint) { InitProp(paint, {PropType::ShipPaint}); }
AProperty::AProperty(Row<StdRoleTitle> title) {
  if (!title) return;
  // All rows go into one set, and places carry on from row to row. `parentId` keeps which row gave
  // a property, so that the title's limits can be matched to it later.
  for (const int row : GetPropertyList<int>(title, "combat_attributes")) {
    if (row == -1) break;
    InitProp(row, {.type = PropType::RoleTitle, .parentId = row});
  }
}

static int NumberIn(const Row<StdFightProp>& row, const std::string& column) {
  return GetProperty(row, column).Get<int>();
}

void AProperty::InitProp(int fightProp, const Source& source) {
  mFightProp = GetMetaData<StdFightProp>(fightProp);
  if (!mFightProp) return;
  // Reads groups until a propid of -1. One that gives nothing leaves no gap, as the count before
  // adding is the next free place.
  for (int group = 1; NumberIn(mFightProp, Format("propid{0}", group)) != -1; ++group)
    if (const Ref<PropDetail> prop = ReadProp(group, source)) MProperDic.Add(int(MProperDic.Count()), prop);
}

static bool Suits(const StdPropShow& show, PropType type, int kind) {
  if (type != PropType::WarshipProp && type != PropType::WeaponProp) return true;
  const std::string& kinds = type == PropType::WarshipProp ? show.SuitShipType : show.SuitWeaponType;
  // Whole pieces are compared, so kind 1 is not found in "11|12".
  return Split(kinds, "|").Contains(std::to_string(kind));
}

// "param1" to "param3" for the first group, "param21" to "param23" for the second.
static List<float> ValuesOf(const Row<StdFightProp>& row, int group) {
  const std::string prefix = group == 1 ? "param" : Format("param{0}", group);
  List<float> values;
  for (int i = 1; i <= 3; ++i) {
    const int value = NumberIn(row, prefix + std::to_string(i));
    if (value == -1) break;
    values.push_back(float(value));
  }
  return values;
}

// None when it doesn't suit the source, or gives nothing.
Ref<PropDetail> AProperty::ReadProp(int group, const Source& source) const {
  const int id = NumberIn(mFightProp, Format("propid{0}", group));
  const auto show = GetMetaData<StdPropShow>(id);
  if (!show || !Suits(*show, source.type, source.kind)) return nullptr;
  // Null when the source has factors but none for this property: its values then become 0, and it
  // is dropped.
  const float* factor = source.factors ? source.factors->TryGet(id) : nullptr;
  PropDetail prop{.mId = id, .mParentId = source.parentId, .mPropShow = show};
  for (float value : ValuesOf(mFightProp, group)) {
    if (source.factors) value *= factor ? *factor : 0;
    if (IsWhole(id)) value = Whole(value);
    // A scaled list starts at its first value above zero. Zeros behind that are kept to hold their
    // place: 100, 0, 5 by a factor of 2 give 200, 0, 10.
    if (value > 0 || !prop.mList.empty() || !source.factors) prop.mList.push_back(value);
  }
  return prop.mList.empty() ? Ref<PropDetail>() : prop;
}

Ref<PropDetail> AProperty::GetPropDetail(int index) const {
  const Ref<PropDetail>* prop = MProperDic.TryGet(index);
  return prop ? *prop : nullptr;
}
Ref<PropDetail> AProperty::GetPropDetailWithPropId(int id) const {
  for (auto& [place, prop] : MProperDic)
    if (prop->mId == id) return prop;
  return nullptr;
}
Ref<AProperty> AProperty::Clone() const {
  AProperty copy = *this;
  // The copied dictionary still refers to the same details; without this, Add on the copy would
  // change the original too.
  for (auto& [place, prop] : copy.MProperDic) prop = prop->Clone();
  return copy;
}

void AProperty::Add(const AProperty& more) {
  // Matches by property, not by place, and only as far as both lists reach: 100, 20 and 30, 5, 7
  // give 130, 25.
  for (const auto& [place, prop] : MProperDic)
    for (const auto& [other, gain] : more.MProperDic)
      for (std::size_t i = 0; prop->mId == gain->mId && i < std::min(prop->mList.size(), gain->mList.size()); ++i)
        prop->mList[i] += gain->mList[i];
}
