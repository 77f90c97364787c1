// One weapon as the client knows it: the player's own, or one made up to be looked at. It wraps the server's record,
// which the store shares and the handlers change in place.
#pragma once
#include "engine/lang.h"

class AProperty;
struct StdWeapon;
namespace PROTO_WEAPON {
struct TWeaponData;
}

// What a weapon gives beside its properties, once it is good enough.
struct WeaponBuff {
  int MBuffUnlockId = 0;
  int MBuffId = 0;         // of StdPropShow
  std::string MBuffAtt;    // "12.5%"
  std::string MBuffDesc;   // the property's name
  std::string MBuffIcon;
};

struct AWeaponBuff {
  explicit AWeaponBuff(Row<StdWeapon> weapon);
  List<WeaponBuff> MWeaponBuffs;   // in the order of the rules
};

class AWeapon {
 public:
  using Record = PROTO_WEAPON::TWeaponData;
  static constexpr std::uint32_t kMaxRank = 10, kMaxLevel = 10;   // above the last level comes the next rank's first

  explicit AWeapon(const Ref<Record>& WD) : Weapon(WD) {}
  static Ref<AWeapon> CreateWeapon(std::uint32_t stdWeaponID, std::uint32_t slot, std::uint32_t shipId,
                                   std::uint32_t level, std::uint32_t rank);   // for display

  Ref<Record> Weapon;
  std::uint32_t StdWeaponID() const;
  std::uint32_t WeaponID() const;   // of this very one; 0: for display
  std::uint32_t Rank() const;
  std::uint32_t Level() const;
  bool IsMaxLevel() const;
  Row<StdWeapon> GetStdWeapon() const;
  int GetStdWeaponType() const;   // 0: the rules lack it

  Ref<AProperty> GetWeaponProperty();
  Ref<AProperty> GetWeaponNextProperty();   // one level up, or as it is at the highest
  Ref<AProperty> GetWeaponMaxProperty();
  void SetPropertyChanged();   // rank, level or kind did

  AWeaponBuff GetWeaponBuff() const;

 private:
  Ref<AProperty> mWeaponProperty, mWeaponNextProperty, mWeaponMaxProperty;   // none: to be worked out
};
