// The player's weapons, mounted or not. While another player's ship is shown, hers are among them.
#pragma once
#include "data/global/items/simple_item.h"
#include "data/global/store.h"

class AProperty;
class AWeapon;

struct StdWeaponChange;
namespace PROTO_PLAYERSHARE {
struct TSM_PLAYERSHARE_SHAREDATA;
}

inline namespace GlobalDatas {
struct Weapons : Facet {
  List<Ref<AWeapon>> mWeaponList;   // in order of arrival

  void AddWeapon(const Ref<AWeapon>& wp, bool loopFind);   // loopFind: it may be there already
  void RemoveWeapon(int weaponID);
  Ref<AWeapon> GetHaveWeapon(const Ref<AWeapon>& awn);   // takes the place of the one with its id; none: there is none
  List<Ref<AWeapon>>& GetWeaponList() { return mWeaponList; }
  int GetWeaponCount() const { return int(mWeaponList.size()); }
  Ref<AWeapon> GetWeaponByIndex(int index) const;
  Ref<AWeapon> GetWeapon(int weaponID) const;

  // Mounted on no ship, and found by the storage's search.
  int GetWeaponCountTyType(int type) const;                 // EWarShipType; without the search
  List<Ref<AWeapon>> GetWeaponListByType(int type) const;   // EWarShipType
  // To be refitted: of six stars and more, mounted or not.
  List<Ref<AWeapon>> GetWeaponListByType(int shipType, std::uint32_t weaponType, bool isHaveChangeProps,
                                         const List<std::uint32_t>& ignoreWeaponIDs) const;

  int MGlobleBreakLevelVal = -1, MGlobleBreakRankVal = -1;   // of all weapons; -1: not told yet

  // The ship that another player showed: her weapons are lent until her screen closes.
  Ref<PROTO_PLAYERSHARE::TSM_PLAYERSHARE_SHAREDATA> ShareData;
  void AddShareWeapon(std::uint32_t id);
  void ClearlShareWeapon();

 private:
  List<std::uint32_t> mShareWeaponList;
};

// Worked out from the rules alone; none when they don't know it.
// As she is built, with her first weapons.
Ref<AProperty> GetWarShipProperty(std::uint32_t shipId, std::uint32_t warShipRank);
Ref<AProperty> GetWeaponProperty(std::uint32_t weaponId, std::uint32_t weaponRank, std::uint32_t weaponLevel);

// Refits, and what is left of a weapon that is broken up.
Row<StdWeaponChange> GetStdWeaponChange(int shipType, int weaponType);
List<SimpleItemData> GetStdWeaponChangeDecomDropItemList(int dropGroupId);
}
