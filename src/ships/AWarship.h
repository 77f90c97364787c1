// One warship as the client knows it: the player's own, another player's, or one made up to be looked at. It wraps the
// server's record, which the store shares and the handlers change in place.
#pragma once
#include "engine/lang.h"

class AProperty;
class AWeapon;
struct StdWarship;
struct StdWarshipEquipSlot;
namespace PROTO_WARSHIP {
struct TWarshipData;
}

class AWarship {
 public:
  using Record = PROTO_WARSHIP::TWarshipData;
  static constexpr int MAX_SLOT_NUMBER = 30;   // slots count from 1

  // LoopFind: weapons in her unlocked slots are marked as mounted on her.
  AWarship(const Ref<Record>& Warship, bool LoopFind);

  // For display. Unless Real, all four parts have that rank.
  static Ref<AWarship> CreateDefaultWarship(std::uint32_t StdWarshipID, bool Real, int partRank);
  static Ref<AWarship> CreateEsportWarship(std::uint32_t StdWarshipID, bool Real,
                                           int partRank);   // at her highest rank

  const Ref<Record> Warship;
  List<std::uint32_t> FreeSkins;                      // that she may wear free of charge
  bool ForceRecreate = false, NeedReCreate = false;   // her model on display is out of date
  bool canShareToSNS = true;

  std::uint32_t StdWarshipID() const;
  std::uint32_t Rank() const;   // 0: listed, but not the player's
  bool IsUsable() const;        // owned, equipped, and known to the rules
  Row<StdWarship> GetStdWarship() const;
  int GetWarshipPartLv(int PartIndex) const;
  Row<StdWarshipEquipSlot> GetStdWarshipEquipSlotByWeaponSlotID(std::uint32_t EquipedSlot, bool PrintError) const;

  void AddNewSlot(std::uint32_t SlotID);
  void AddSlotAndWeapon(std::uint32_t SlotID, std::uint32_t WeaponID);
  Ref<AWeapon> EquipNewWeapon(std::uint32_t SlotID, std::uint32_t WeaponID);

  Ref<AProperty> GetWarShipProperty(bool Real);   // with her parts
  Ref<AProperty> GetWarShipMaxProperty();
  Ref<AProperty> GetWarShipNextProperty();
  bool WarShipPropertyChanged = true;   // they are worked out anew at the next question
};
