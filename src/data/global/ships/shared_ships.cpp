// Makes records that no server knows.
#include "data/global/ships/shared_ships.h"

#include "data/global/ships/AWarship.h"
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/warships.h"
#include "data/global/ships/weapons.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_PLAYERSHARE.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WEAPON.h"
#include "tables/StdFightparts.h"
#include "tables/StdWarshipEquipSlot.h"

// Servers count weapons upwards, so these can't be taken for one of the player's.
static std::uint32_t IdOf(const SharedShip& ship) { return 0x7FFFFFFF - std::uint32_t(ship.weapons.size()); }

// Gives the weapon its id and enters it both in the ship's record and in the list of weapons. The
// record must already have its StdWarshipID, which is copied into the weapon.
static void Mount(SharedShip& shown, PROTO_WARSHIP::TWarshipData& record, PROTO_WEAPON::TWeaponData weapon) {
  // The id comes from the number of weapons so far, so it must be taken before this one is added:
  // the first gets 0x7FFFFFFF, the second 0x7FFFFFFE.
  weapon.WeaponID = IdOf(shown);
  weapon.EquipedWarshipStdID = record.StdWarshipID;
  record.InstalledWeapons.push_back(
      PROTO_WARSHIP::TInstalledWeapon{.WeaponID = weapon.WeaponID, .EquipSlot = weapon.EquipedSlot});
  // Last, because the weapon is moved away here and its id and slot are needed above.
  shown.weapons.push_back(New<AWeapon>(Ref<PROTO_WEAPON::TWeaponData>(std::move(weapon))));
}

// Rebuilds the records of a ship and her weapons from the shorter ones in the message. WarshipData
// must be set, as it is read at once.
SharedShip GlobalDatas::ShownShip(const PROTO_PLAYERSHARE::TSM_PLAYERSHARE_SHAREDATA& data) {
  const auto& from = *data.WarshipData;
  SharedShip shown{.data = data};
  PROTO_WARSHIP::TWarshipData record{.StdWarshipID = from.StdWarshipID,
                                     .Rank = from.Rank,
                                     .Equiped = from.Equiped,
                                     .UnlockEquipSlot = from.UnlockEquipSlot,
                                     .Elitewarship = from.Elite};
  for (const auto& part : from.Parts)
    record.Parts.push_back(PROTO_WARSHIP::TWarshipPartData{.Index = part->Index, .Rank = part->Rank});
  for (const auto& skin : from.SkinInfo) record.Skins.push_back(std::uint32_t(skin->StdShowID));
  for (const auto& weapon : from.InstalledWeapons) {
    PROTO_WEAPON::TWeaponData copy{.StdWeaponID = weapon->WeaponStdID,
                                   .Rank = weapon->Rank,
                                   .Level = weapon->Level,
                                   .EquipedSlot = weapon->EquipSlot,
                                   .UnlockEquipSlot = weapon->UnlockEquipSlot};
    for (const auto& ball : weapon->CannonBall)
      copy.InstalledCannonBalls.push_back(
          PROTO_WEAPON::TInstalledCannonBall{.CannonBallStdID = ball->CannonBallStdID, .EquipSlot = ball->EquipSlot});
    Mount(shown, record, std::move(copy));
  }
  // The record is moved into the ship, so parts, skins and weapons must all be entered before
  // this.
  shown.ship = New<AWarship>(Ref<PROTO_WARSHIP::TWarshipData>(std::move(record)), false);
  shown.ship->canShareToSNS = false;
  return shown;
}

SharedShip GlobalDatas::ShipAtRank(std::uint32_t id, std::uint32_t rank) {
  // An empty message instead of none: Lend puts it into ShareData, and AsSheIsNow takes a set
  // ShareData as the sign that a ship is lent.
  SharedShip shown{.data = PROTO_PLAYERSHARE::TSM_PLAYERSHARE_SHAREDATA{}};
  PROTO_WARSHIP::TWarshipData record{.StdWarshipID = id, .Rank = rank};
  for (int part = 0; part < AWarship::kParts; ++part) {
    // Rows are numbered by ship and part, with parts counted from 0: part 2 of ship 1203 is
    // 120302. A part without a row gets rank 0.
    const auto row = FindMetaData<StdFightparts>(int(id) * 100 + part);
    record.Parts.push_back(PROTO_WARSHIP::TWarshipPartData{.Index = part, .Rank = row ? row->rank_max : 0});
  }
  // Slots count from 1, unlike parts.
  for (std::uint32_t slot = 1; slot <= AWarship::MAX_SLOT_NUMBER; ++slot) {
    const auto row = AWarship::GetStdWarshipEquipSlotByWeaponSlotID(id, slot, false);
    // A slot that this ship doesn't have is neither unlocked nor given a weapon.
    if (!row || row->equip_slot.empty()) continue;
    record.UnlockEquipSlot.push_back(slot);
    Mount(shown, record,
          {.StdWeaponID = std::uint32_t(row->init_weapon_id), .Rank = 1, .Level = 1, .EquipedSlot = slot});
  }
  shown.ship = New<AWarship>(Ref<PROTO_WARSHIP::TWarshipData>(std::move(record)), false);
  shown.ship->ForceRecreate = true;
  return shown;
}

void GlobalDatas::Lend(const SharedShip& shown) {
  // The ids of lent weapons start from the same number for each ship, so those of the last one
  // must be gone before the new ones are entered.
  EndLending();
  Datas<Weapons>().ShareData = shown.data;
  for (const Ref<AWeapon>& weapon : shown.weapons) {
    // The id is noted as lent as well as added to the store; ClearlShareWeapon is given no list
    // when the lending ends.
    Datas<Weapons>().AddShareWeapon(weapon->WeaponID());
    Datas<Weapons>().AddWeapon(weapon, true);
  }
}
void GlobalDatas::EndLending() {
  Datas<Weapons>().ClearlShareWeapon();
  Datas<Weapons>().ShareData = nullptr;
}
Ref<AWarship> GlobalDatas::AsSheIsNow(const Ref<AWarship>& ship) {
  // While a ship is lent, the one passed in is returned unchanged, even if the player has one of
  // the same kind.
  if (!ship || Datas<Weapons>().ShareData) return ship;
  const Ref<AWarship> now = Datas<Warships>().GetWarship(int(ship->StdWarshipID()));
  // A ship that isn't in the fleet comes back as she was passed in, so the result is null only if
  // the argument was.
  return now ? now : ship;
}
