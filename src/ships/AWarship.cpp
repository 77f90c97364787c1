// Reads a warship's record and its row of the rules.
#include "ships/AWarship.h"

#include "data/tables/meta_data.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdWarship.h"
#include "tables/StdWarshipEquipSlot.h"
using namespace PROTO_WARSHIP;

// Wraps a warship's record and answers questions about her from it and from the tables of rules.
// The two Create methods make up a record for a ship that is only looked at; the esport one builds
// on the default one and then raises the rank. The short getters read the record at each call and
// keep no copy, so a change that another holder makes in it shows at once.
AWarship::AWarship(const Ref<TWarshipData>& record, bool marksWeapons) : Warship(record) {
  if (record->NewSkinSuit) FreeSkins = record->NewSkinSuit->StdSkinIdList;
  if (marksWeapons && !record->InstalledWeapons.empty()) NOT_BUILT_YET("weapons mounted on a new ship");
}

Ref<AWarship> AWarship::CreateDefaultWarship(std::uint32_t id, bool isReal, int partRank) {
  TWarshipData record{.StdWarshipID = id, .Equiped = EWarshipEquipFlag_Equip};
  // Counts through the part numbers, so those from body to radar must follow one another without a
  // gap.
  for (int part = EWarshipIndex_Body; part <= EWarshipIndex_Radar; ++part)
    record.Parts.push_back(TWarshipPartData{.Index = part, .Rank = isReal ? 0 : partRank});
  return New<AWarship>(std::move(record), true);
}

Ref<AWarship> AWarship::CreateEsportWarship(std::uint32_t id, bool isReal, int partRank) {
  const Ref<AWarship> ship = CreateDefaultWarship(id, isReal, partRank);
  // Without a row in the rules she keeps the rank of the default record.
  if (const auto row = ship->GetStdWarship()) ship->Warship->Rank = row->rank_max;
  return ship;
}

std::uint32_t AWarship::StdWarshipID() const { return Warship->StdWarshipID; }
std::uint32_t AWarship::Rank() const { return Warship->Rank; }
bool AWarship::IsUsable() const { return Rank() && Warship->Equiped && GetStdWarship(); }
Row<StdWarship> AWarship::GetStdWarship() const { return GetMetaData<StdWarship>(StdWarshipID()); }

// A part that the record lacks also gives 0, so 0 does not tell whether it is there.
int AWarship::GetWarshipPartLv(int index) const {
  for (const auto& part : Warship->Parts)
    if (part->Index == index) return part->Rank;
  return 0;
}

Row<StdWarshipEquipSlot> AWarship::GetStdWarshipEquipSlotByWeaponSlotID(std::uint32_t slot, bool printError) const {
  // The slot takes the last two digits: ship 1234 with slot 5 gives 123405. A slot of 100 or more
  // would run into the next ship's rows.
  return GetMetaData<StdWarshipEquipSlot>(StdWarshipID() * 100 + slot, printError);
}

void AWarship::AddNewSlot(std::uint32_t slot) { Warship->UnlockEquipSlot.push_back(slot); }
void AWarship::AddSlotAndWeapon(std::uint32_t slot, std::uint32_t weapon) {
  AddNewSlot(slot);
  // Slots and weapons are separate lists; only EquipSlot ties the weapon to its slot.
  Warship->InstalledWeapons.push_back(TInstalledWeapon{.WeaponID = weapon, .EquipSlot = slot});
}

Ref<AWeapon> AWarship::EquipNewWeapon(std::uint32_t, std::uint32_t) {
  NOT_BUILT_YET("the player's weapons");
  return nullptr;
}
Ref<AProperty> AWarship::GetWarShipProperty(bool) {
  NOT_BUILT_YET("a ship's properties");
  return nullptr;
}
Ref<AProperty> AWarship::GetWarShipMaxProperty() {
  NOT_BUILT_YET("a ship's properties at her highest rank");
  return nullptr;
}
Ref<AProperty> AWarship::GetWarShipNextProperty() {
  NOT_BUILT_YET("a ship's properties at the next rank");
  return nullptr;
}
