// What one source gives a ship in battle: her class, a part, a weapon, a paint or a title. A player reads the sum for a
// ship in AWarship::GetWarShipProperty.
#pragma once
#include "data/tables/meta_data.h"
#include "engine/lang.h"

class AWarship;
struct StdFightProp;
struct StdFightparts;
struct StdPropShow;
struct StdRoleTitle;
struct StdWarship;
struct StdWeapon;

enum class PropType { WarshipProp, WeaponProp, MemberProp, WarshipPartsProp, ShipPaint, Skill, RoleTitle };

struct PropDetail {
  int mId = 0;                  // of StdPropShow
  int mParentId = 0;            // titles: the row of StdFightProp that gave it
  Row<StdPropShow> mPropShow;   // how it is shown
  List<float> mList;            // the base value, a ratio of it, and what is added and shown apart; at least the first

  Ref<PropDetail> Clone() const { return *this; }
};

// Rows that are missing give an empty set; so do crews and skills, which need none.
class AProperty {
 public:
  AProperty() = default;
  AProperty(Row<StdWarship> Ship, std::uint32_t PartRank);
  AProperty(Row<StdFightparts> Parts, int PartIndex, std::uint32_t PartRank);
  AProperty(Row<StdWeapon> Weapon, std::uint32_t WeaponRank, std::uint32_t WeaponLevel);
  explicit AProperty(std::uint32_t paint);   // id in StdFightProp
  explicit AProperty(Row<StdRoleTitle> Title);

  Row<StdFightProp> mFightProp;            // the last one read
  Dict<int, Ref<PropDetail>> MProperDic;   // by place: 0, 1, 2, …

  Ref<PropDetail> GetPropDetail(int Index) const;
  Ref<PropDetail> GetPropDetailWithPropId(int propId) const;   // the first
  Ref<AProperty> Clone() const;                                // with values of its own

 private:
  using Factors = Dict<int, float>;   // what the source makes of a row's values, by property
  struct Source {
    PropType type;
    int kind = 0;   // of the ship or weapon: not every property suits each
    const Factors* factors = nullptr;
    int parentId = 0;
  };
  void InitProp(int fightProp, const Source& source);
  Ref<PropDetail> ReadProp(int group, const Source& source) const;
  template <class T>
  static Factors FactorsOf(const Row<T>& row);
};

// Adds up what a ship has. Only properties that the sum holds already grow.
namespace APropertyManager {
void TotalWarShipPro(AWarship& Warship, AProperty& Property);             // her parts as they are
void TotalMaxWarShipPro(AWarship& Warship, AProperty& Property);          // at their highest ranks
void TotalWeaponPro(AWarship& Warship, AProperty& Property, bool Real);   // not Real: at rank and level 1
}
