// One warship as the client knows it: the player's own, another player's, or one made up to be looked at. It wraps the
// server's record, which the store shares and the handlers change in place.
#pragma once
#include <array>

#include "engine/lang.h"

class AProperty;
class AWeapon;
struct StdWarship;
struct StdWarshipEquipSlot;
namespace PROTO_WARSHIP {
struct TWarshipData;
}

constexpr int kSixStars = 6;   // the best there are

class AWarship {
 public:
  using Record = PROTO_WARSHIP::TWarshipData;
  static constexpr int MAX_SLOT_NUMBER = 30;   // slots count from 1
  static constexpr int kParts = 4;             // EWarshipPartIndex

  // LoopFind: weapons in her unlocked slots are marked as mounted on her.
  AWarship(const Ref<Record>& warship, bool loopFind);

  // For display. Unless Real, all four parts have that rank.
  static Ref<AWarship> CreateDefaultWarship(std::uint32_t stdWarshipID, bool real, int partRank);
  static Ref<AWarship> CreateEsportWarship(std::uint32_t stdWarshipID, bool real,
                                           int partRank);   // at her highest rank

  const Ref<Record> Warship;
  List<std::uint32_t> FreeSkins;                      // that she may wear free of charge
  bool ForceRecreate = false, NeedReCreate = false;   // her model on display is out of date
  bool canShareToSNS = true;

  std::uint32_t StdWarshipID() const;
  std::uint32_t Rank() const;   // 0: listed, but not the player's
  std::uint32_t HonorType() const;
  bool IsUsable() const;   // owned, equipped, and known to the rules
  Row<StdWarship> GetStdWarship() const;
  std::uint32_t GetServerShipCapacity() const;   // how strong the server thinks she is; 0: it hasn't told
  int GetWarshipPartLv(int partIndex) const;
  Row<StdWarshipEquipSlot> GetStdWarshipEquipSlotByWeaponSlotID(std::uint32_t equipedSlot, bool printError) const;
  static Row<StdWarshipEquipSlot> GetStdWarshipEquipSlotByWeaponSlotID(std::uint32_t warshipID,
                                                                       std::uint32_t equipedSlot, bool printError);

  // Weapons that the player doesn't have count as none.
  Ref<AWeapon> GetWeaponBySlot(std::uint32_t slotID) const;
  List<Ref<AWeapon>> GetInstalledWeapons() const;   // one for each mounted weapon
  List<Ref<AWeapon>> GetUnlockWeapons() const;      // one for each unlocked slot
  int GetInstalledTorpedAirCount() const;           // how many of those launch torpedo planes
  void AddNewSlot(std::uint32_t slotID);
  void AddSlotAndWeapon(std::uint32_t slotID, std::uint32_t weaponID);
  Ref<AWeapon> EquipNewWeapon(std::uint32_t slotID, std::uint32_t weaponID);   // takes the other one down

  // Suits: weapons of one kind that give more together.
  List<Ref<AWeapon>> GetHaveWeaponSuitList() const;   // the first of each kind that makes one
  List<Ref<AWeapon>> GetHaveWeaponSuitNum(int suitid) const;
  int GetWeaponSuitNeedNum(int type) const;   // how many it takes; 0: there is none for her

  // With her parts. They are kept until something changes; show them, don't write into them.
  Ref<AProperty> GetWarShipProperty();
  Ref<AProperty> GetWarShipMaxProperty();
  Ref<AProperty> GetWarShipNextProperty();                 // at the next rank, as are her parts
  Ref<AProperty> GetWarShipPartsProperty(int partIndex);   // none: the rules lack the part
  Ref<AProperty> GetWarShipPartsMaxProperty(int partIndex);
  Ref<AProperty> GetWarShipPartsNextProperty(int partIndex);
  void SetWarShipPropertyChanged();             // her rank did
  void SetWarShipPartsChanged(int partIndex);   // that part's rank did

 private:
  using Parts = std::array<Ref<AProperty>, kParts>;
  Ref<AProperty> PropertyAtRank(std::uint32_t rank) const;   // without her parts

  Ref<AProperty> mWarShipProperty, mWarShipNextProperty, mWarShipMaxProperty;   // none: to be worked out
  Parts mPartsProperty, mPartsNextProperty, mPartsMaxProperty;
};
