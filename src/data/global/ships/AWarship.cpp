// Reads a warship's record and her row of the rules.
#include "data/global/ships/AWarship.h"

#include <ranges>

#include "data/gains/AProperty.h"
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/advancement.h"
#include "data/global/ships/fight_capacity.h"
#include "data/global/ships/weapons.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WEAPON.h"
#include "tables/StdFightparts.h"
#include "tables/StdWarship.h"
#include "tables/StdWarshipEquipSlot.h"
#include "tables/StdWeapon.h"
#include "tables/StdWeaponSuit.h"
using namespace PROTO_WARSHIP;

// Answers questions about a ship by joining the server's record with the rules' rows for her id.
// The record names mounted weapons by slot and id only; they are looked up in the Weapons store at
// each call, so the lists may hold null entries. Property sums are built on first request, from
// her class at a rank plus her parts, and then kept. Whoever changes a rank in the record must
// therefore call SetWarShipPropertyChanged or SetWarShipPartsChanged, or the old sums stay.
AWarship::AWarship(const Ref<TWarshipData>& record, bool marksWeapons) : Warship(record) {
  if (record->NewSkinSuit) FreeSkins = record->NewSkinSuit->StdSkinIdList;
  if (!marksWeapons) return;
  // An unlocked slot may be empty, which GetUnlockWeapons reports as a null entry.
  for (const Ref<AWeapon>& weapon : GetUnlockWeapons())
    if (weapon) weapon->Weapon->EquipedWarshipStdID = StdWarshipID();
}

Ref<AWarship> AWarship::CreateDefaultWarship(std::uint32_t id, bool isReal, int partRank) {
  TWarshipData record{.StdWarshipID = id, .Equiped = EWarshipEquipFlag_Equip};
  for (int part = EWarshipIndex_Body; part < kParts; ++part)
    record.Parts.push_back(TWarshipPartData{.Index = part, .Rank = isReal ? 0 : partRank});
  return New<AWarship>(std::move(record), true);
}

Ref<AWarship> AWarship::CreateEsportWarship(std::uint32_t id, bool isReal, int partRank) {
  const Ref<AWarship> ship = CreateDefaultWarship(id, isReal, partRank);
  // The rank may be set after the ship is built, without SetWarShipPropertyChanged, because no sum
  // has been worked out yet. A ship without a row keeps her rank.
  if (const auto row = ship->GetStdWarship()) ship->Warship->Rank = row->rank_max;
  return ship;
}

std::uint32_t AWarship::StdWarshipID() const { return Warship->StdWarshipID; }
std::uint32_t AWarship::Rank() const { return Warship->Rank; }
std::uint32_t AWarship::HonorType() const { return Warship->HonorType; }
bool AWarship::IsUsable() const { return Rank() && Warship->Equiped && GetStdWarship(); }
Row<StdWarship> AWarship::GetStdWarship() const { return GetMetaData<StdWarship>(StdWarshipID()); }

std::uint32_t AWarship::GetServerShipCapacity() const {
  const auto* score = Datas<FightCapacity>().ShipCapatityDic.TryGet(StdWarshipID());
  return score ? *score : 0;
}

int AWarship::GetWarshipPartLv(int index) const {
  for (const auto& part : Warship->Parts)
    if (part->Index == index) return part->Rank;
  // A part that the record doesn't list counts as rank 0, which GetWarShipNextProperty takes as
  // one to raise.
  return 0;
}

Row<StdWarshipEquipSlot> AWarship::GetStdWarshipEquipSlotByWeaponSlotID(std::uint32_t ship, std::uint32_t slot,
                                                                        bool printError) {
  // Ids join ship and slot: ship 1203 and slot 7 give 120307. Two digits are enough, as slots end
  // at MAX_SLOT_NUMBER.
  return GetMetaData<StdWarshipEquipSlot>(ship * 100 + slot, printError);
}
Row<StdWarshipEquipSlot> AWarship::GetStdWarshipEquipSlotByWeaponSlotID(std::uint32_t slot, bool printError) const {
  return GetStdWarshipEquipSlotByWeaponSlotID(StdWarshipID(), slot, printError);
}

// Weapons

static Ref<TInstalledWeapon> InstalledAt(const TWarshipData& ship, std::uint32_t slot) {
  for (const auto& installed : ship.InstalledWeapons)
    if (installed->EquipSlot == slot) return installed;
  return nullptr;
}

Ref<AWeapon> AWarship::GetWeaponBySlot(std::uint32_t slot) const {
  const auto installed = InstalledAt(*Warship, slot);
  return installed ? Datas<Weapons>().GetWeapon(installed->WeaponID) : nullptr;
}

List<Ref<AWeapon>> AWarship::GetInstalledWeapons() const {
  List<Ref<AWeapon>> weapons;
  for (const auto& installed : Warship->InstalledWeapons)
    weapons.push_back(Datas<Weapons>().GetWeapon(installed->WeaponID));
  return weapons;
}

List<Ref<AWeapon>> AWarship::GetUnlockWeapons() const {
  List<Ref<AWeapon>> weapons;
  // Empty slots keep their null entry, so the entries stay in step with UnlockEquipSlot.
  for (const std::uint32_t slot : Warship->UnlockEquipSlot) weapons.push_back(GetWeaponBySlot(slot));
  return weapons;
}

int AWarship::GetInstalledTorpedAirCount() const {
  constexpr int kTorpedoPlanes = 6;   // Type of StdWeapon
  return std::ranges::count_if(GetInstalledWeapons(), [](const Ref<AWeapon>& weapon) {
    return weapon && weapon->GetStdWeaponType() == kTorpedoPlanes;
  });
}

void AWarship::AddNewSlot(std::uint32_t slot) {
  if (!Warship->UnlockEquipSlot.Contains(slot)) Warship->UnlockEquipSlot.push_back(slot);
}
// The slot must not hold a weapon yet: the entry is appended, and InstalledAt would go on finding
// the older one. Unlike EquipNewWeapon, this leaves the weapon's own record alone.
void AWarship::AddSlotAndWeapon(std::uint32_t slot, std::uint32_t weapon) {
  AddNewSlot(slot);
  Warship->InstalledWeapons.push_back(TInstalledWeapon{.WeaponID = weapon, .EquipSlot = slot});
}

Ref<AWeapon> AWarship::EquipNewWeapon(std::uint32_t slot, std::uint32_t id) {
  // The old weapon has to be found before its id is overwritten below. Clearing its marks first
  // also lets the same weapon be mounted again: it is unmarked here and marked anew at the end.
  if (const Ref<AWeapon> old = GetWeaponBySlot(slot)) old->Weapon->EquipedSlot = old->Weapon->EquipedWarshipStdID = 0;
  if (const auto installed = InstalledAt(*Warship, slot))
    installed->WeaponID = id;
  else
    Warship->InstalledWeapons.push_back(TInstalledWeapon{.WeaponID = id, .EquipSlot = slot});
  // The kept property sums stay valid, since they cover her class and parts but no weapons.
  ForceRecreate = true;
  const Ref<AWeapon> weapon = GetWeaponBySlot(slot);
  // The ship's record already names the new weapon here, even if the store doesn't have it and
  // there is nothing to mark.
  if (!weapon) return nullptr;
  weapon->Weapon->EquipedWarshipStdID = StdWarshipID();
  weapon->Weapon->EquipedSlot = slot;
  return weapon;
}

// The list must have no null entries. The one in GetHaveWeaponSuitList has none, as only checked
// weapons enter it.
static bool IsAmong(const List<Ref<AWeapon>>& weapons, std::uint32_t kind) {
  return std::ranges::any_of(weapons, [kind](const Ref<AWeapon>& weapon) { return weapon->StdWeaponID() == kind; });
}

List<Ref<AWeapon>> AWarship::GetHaveWeaponSuitList() const {
  List<Ref<AWeapon>> found;
  for (const Ref<AWeapon>& weapon : GetInstalledWeapons())
    if (weapon && !IsAmong(found, weapon->StdWeaponID()) && GetMetaData<StdWeaponSuit>(weapon->StdWeaponID()))
      found.push_back(weapon);
  return found;
}

List<Ref<AWeapon>> AWarship::GetHaveWeaponSuitNum(int suit) const {
  List<Ref<AWeapon>> found;
  for (const Ref<AWeapon>& weapon : GetInstalledWeapons())
    if (weapon && int(weapon->StdWeaponID()) == suit) found.push_back(weapon);
  return found;
}

int AWarship::GetWeaponSuitNeedNum(int type) const {
  const auto row = GetStdWarship();
  if (!row) return 0;
  // The two lists run side by side: with types 1, 3 and counts 2, 4, type 3 needs 4. WeaponNum
  // must be at least as long as WeaponType.
  const List<int> types = GetPropertyList<int>(row, "WeaponType"), counts = GetPropertyList<int>(row, "WeaponNum");
  const auto found = std::ranges::find(types, type);
  return found == types.end() ? 0 : counts[found - types.begin()];
}

// Properties

static std::uint32_t NextRank(std::uint32_t rank, int highest) { return int(rank) < highest ? rank + 1 : rank; }

Ref<AProperty> AWarship::PropertyAtRank(std::uint32_t rank) const { return AProperty(GetStdWarship(), rank); }

static void AddTo(AProperty& sum, const Ref<AProperty>& part) {
  if (part) sum.Add(*part);
}
Ref<AProperty> AWarship::GetWarShipProperty() {
  if (mWarShipProperty) return mWarShipProperty;
  // A ship listed at rank 0 is shown with the values of rank 1.
  mWarShipProperty = PropertyAtRank(std::max(Rank(), 1u));
  for (int part = 0; part < kParts; ++part) AddTo(*mWarShipProperty, GetWarShipPartsProperty(part));
  return mWarShipProperty;
}

Ref<AProperty> AWarship::GetWarShipMaxProperty() {
  if (mWarShipMaxProperty) return mWarShipMaxProperty;
  const auto row = GetStdWarship();
  // Built from the rules' highest ranks alone, so a change of her own ranks never makes it out of
  // date.
  mWarShipMaxProperty = PropertyAtRank(row ? row->rank_max : 0);
  for (int part = 0; part < kParts; ++part) AddTo(*mWarShipMaxProperty, GetWarShipPartsMaxProperty(part));
  return mWarShipMaxProperty;
}

Ref<AProperty> AWarship::GetWarShipNextProperty() {
  if (mWarShipNextProperty) return mWarShipNextProperty;
  const auto row = GetStdWarship();
  const std::uint32_t rank = NextRank(Rank(), row ? row->rank_max : 0);
  // At the highest rank the current sum itself is handed out, and nothing is kept as the next one.
  if (rank == Rank()) return GetWarShipProperty();
  const List<int> rising = ShipAdvancement::PartsToRaise(*this);
  mWarShipNextProperty = PropertyAtRank(rank);
  for (int part = 0; part < kParts; ++part) {
    // Parts outside both cases are added at their present rank, so the sum shows just what this
    // one advancement changes.
    const bool rises = rising.Contains(part) || GetWarshipPartLv(part) == 0;   // a new ship comes with all of them
    AddTo(*mWarShipNextProperty, rises ? GetWarShipPartsNextProperty(part) : GetWarShipPartsProperty(part));
  }
  return mWarShipNextProperty;
}

// kept refers to the ship's own member and is filled in place. rankOf gets the part's highest rank
// and is asked only when nothing is kept. Without a row kept stays empty, and the next call looks
// again.
template <class RankOf>
static Ref<AProperty> PartProperty(const AWarship& ship, int part, Ref<AProperty>& kept, RankOf rankOf) {
  if (kept) return kept;
  if (const auto row = GetMetaData<StdFightparts>(ship.StdWarshipID() * 100 + part))
    kept = AProperty(row, part, rankOf(row->rank_max));
  return kept;
}

// Parts count from 0 to 3; at() throws for others.
Ref<AProperty> AWarship::GetWarShipPartsProperty(int part) {
  return PartProperty(*this, part, mPartsProperty.at(part), [&](int) { return GetWarshipPartLv(part); });
}
Ref<AProperty> AWarship::GetWarShipPartsMaxProperty(int part) {
  return PartProperty(*this, part, mPartsMaxProperty.at(part), [](int highest) { return highest; });
}
Ref<AProperty> AWarship::GetWarShipPartsNextProperty(int part) {
  return PartProperty(*this, part, mPartsNextProperty.at(part),
                      [&](int highest) { return NextRank(GetWarshipPartLv(part), highest); });
}

// The parts' own sets stay, as they depend on the parts' ranks and not on hers.
void AWarship::SetWarShipPropertyChanged() { mWarShipProperty = mWarShipNextProperty = nullptr; }
void AWarship::SetWarShipPartsChanged(int part) {
  // Her sums contain this part, so they have to go with it.
  mPartsProperty.at(part) = mPartsNextProperty.at(part) = nullptr;
  SetWarShipPropertyChanged();
}
