// Suits: a ship that mounts enough of one weapon can activate that weapon's suit. A suit has its weapon's id. Also what
// each weapon adds to fight capacity.
#pragma once
#include "data/global/store.h"

class AWarship;
class AWeapon;
struct StdWeaponSuit;
struct StdWeaponSuitProp;
namespace PROTO_WARSHIP {
enum EFIGHT_CAPACITY_DETAIL : std::int32_t;
struct TWeaponCapacity;
}
namespace PROTO_WEAPON {
struct TWeaponSuit;
}

inline namespace GlobalDatas {
struct WeaponSuits : Facet {
  using Suits = List<Row<StdWeaponSuit>>;

  Dict<std::uint32_t, Ref<PROTO_WEAPON::TWeaponSuit>> ActiveWeaponSuitDic;       // by suit
  Dict<std::uint32_t, Ref<PROTO_WARSHIP::TWeaponCapacity>> WeaponCapatityDic;    // by WeaponUID
  bool isIgnoreFresh = false, isIgnoreReplace = false, isIgnoreDelete = false;   // until the next login: don't ask

  Ref<PROTO_WEAPON::TWeaponSuit> GetTWeaponSuit(std::uint32_t suit) const;
  std::uint32_t GetTWeaponFightCapacity(std::uint32_t weaponUid) const;
  std::uint32_t GetTWeaponModuleFightCapacity(std::uint32_t weaponUid,
                                              PROTO_WARSHIP::EFIGHT_CAPACITY_DETAIL type) const;

  // Those that a ship's weapons belong to: first what she can activate, then what is active, then the rest.
  Suits GetWeaponSuitList(const List<Ref<AWeapon>>& weapons, const Ref<AWarship>& ship) const;
  Suits GetWeaponSuitList(int shipType) const;   // active ones first
};
bool HasSuitWeapons(const AWarship& ship, int suit);   // enough of them are mounted
int GetWeaponSuitShipWarNum(int shipType);
List<Row<StdWeaponSuitProp>> GetWeaponSuitProList(int propLibrary, int isFixed);
}
