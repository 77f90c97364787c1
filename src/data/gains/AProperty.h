// What one source gives a ship in battle: her class, a part, a weapon, a paint or a title. A player reads the sum for a
// ship in AWarship::GetWarShipProperty.
#pragma once
#include "data/tables/meta_data.h"
#include "engine/lang.h"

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
  AProperty(Row<StdWarship> ship, std::uint32_t partRank);
  AProperty(Row<StdFightparts> parts, int partIndex, std::uint32_t partRank);
  AProperty(Row<StdWeapon> weapon, std::uint32_t weaponRank, std::uint32_t weaponLevel);
  explicit AProperty(std::uint32_t paint);   // id in StdFightProp
  explicit AProperty(Row<StdRoleTitle> title);

  Row<StdFightProp> mFightProp;            // the last one read
  Dict<int, Ref<PropDetail>> MProperDic;   // by place: 0, 1, 2, …

  Ref<PropDetail> GetPropDetail(int index) const;
  Ref<PropDetail> GetPropDetailWithPropId(int propId) const;   // the first
  Ref<AProperty> Clone() const;                                // with values of its own
  void Add(const AProperty& more);                             // only properties that it holds already grow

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
