// Which things the market takes, and the searches that narrow them.
#include "data/global/market/sellable.h"

#include "data/global/crew/commander_equips.h"
#include "data/global/items/extra_parts.h"
#include "data/global/laboratory/tactical_books.h"
#include "data/global/port/port_works.h"
#include "data/global/records.h"
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/skill_runes.h"
#include "data/global/ships/special_devices.h"
#include "data/global/ships/weapons.h"
#include "data/tables/market.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_EXTRAPART.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_KEEPSAKE.h"
#include "messages/PROTO_LABORATORY.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_NAVALPORTBUILDING.h"
#include "messages/PROTO_POKEMON.h"
#include "messages/PROTO_SKILL_RUNES.h"
#include "messages/PROTO_SPECIAL_DEVICE.h"
#include "messages/PROTO_WEAPON.h"
#include "tables/StdAmendPartsPlan.h"
#include "tables/StdBourseItem.h"
#include "tables/StdExtraPart.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdKeepsake.h"
#include "tables/StdLaboratoryTacticalManual.h"
#include "tables/StdMemberCEquipItem.h"
#include "tables/StdPokemonSpe.h"
#include "tables/StdRunes.h"
#include "tables/StdSpecialDevice.h"
#include "tables/StdWarship.h"
#include "tables/StdWeapon.h"

// The market's rows for an item go by ten times its id and a digit.
static bool IsOffered(int row, int type) {
  // A row counts only if it exists, is of the type asked for and is shown. A row of another type
  // is no offer, even for the same item.
  const auto offer = FindMetaData<StdBourseItem>(row);
  return offer && offer->Type == type && offer->IsShow == 1;
}
// One shown row among the ten is enough. Item 120 is looked up as rows 1200 to 1209. Item 0 stands
// for a thing that the rules lack and is refused at once; otherwise rows 0 to 9 would be tried for
// it.
static bool IsTaken(int itemId, int type) {
  for (int digit = 0; itemId && digit < 10; ++digit)
    if (IsOffered(itemId * 10 + digit, type)) return true;
  return false;
}
// The item that a thing counts as; 0: the rules lack it.
template <class T>
static int ItemIn(const Row<T>& row, std::int32_t T::* column) {
  return row ? (*row).*column : 0;
}
// These overloads let Taken and OfItem treat all kinds alike. An overload for a message type has
// to stand above those templates: when they are instantiated, the compiler looks for later ones
// only in the message's own namespace.
static int ItemOf(const AWeapon& weapon) { return ItemIn(weapon.GetStdWeapon(), &StdWeapon::item_id); }
static int ItemOf(const PROTO_EXTRAPART::ExtraPartUnit& part) {
  return ItemIn(GetMetaData<StdExtraPart>(part.stdpartid), &StdExtraPart::item_id);
}
static int ItemOf(const PROTO_MEMBER::TMemberEquipInfo& equip) {
  return ItemIn(GetMetaData<StdMemberCEquipItem>(equip.EquipStdID), &StdMemberCEquipItem::PropID);
}
static int ItemOf(const PROTO_KEEPSAKE::TKeepsake& keepsake) {
  return ItemIn(GetMetaData<StdKeepsake>(keepsake.KeepsakeStdID), &StdKeepsake::ItemID);
}
static int ItemOf(const SpecialDevicesData& device) {
  return ItemIn(device.GetStdSpecialDevice(), &StdSpecialDevice::item_id);
}
static int ItemOf(const PROTO_SKILL_RUNES::TRunesInfo& rune) {
  return ItemIn(GetMetaData<StdRunes>(rune.RunesStdId), &StdRunes::ItemID);
}
static int ItemOf(const PROTO_POKEMON::TPokemonData& pet) {
  return ItemIn(GetMetaData<StdPokemonSpe>(pet.pokemon_stdid), &StdPokemonSpe::itemid);
}
// An item counts as itself, but the id is read from the table, so an item without a row gives 0
// and isn't taken.
static int ItemOf(const PROTO_ITEM::TCltItemInfo& item) {
  return ItemIn(GetMetaData<StdItem_Stuff>(item.StdItemId), &StdItem_Stuff::id);
}

// The type is the market's kind, which need not be the thing's own: unread books and plans are
// checked as stacks.
template <class T>
static List<Ref<T>> Taken(const List<Ref<T>>& things, std::uint32_t type) {
  return Where(things, [=](const Ref<T>& thing) { return IsTaken(ItemOf(*thing), type); });
}
// Things without a row count as item 0, so a search for 0 would bring up exactly those. Whoever
// wants all items has to skip this step.
template <class T>
static List<Ref<T>> OfItem(const List<Ref<T>>& things, std::uint32_t item) {
  return Where(things, [=](const Ref<T>& thing) { return ItemOf(*thing) == int(item); });
}
template <class T>
static List<Ref<T>> Spare(const List<Ref<T>>& things, int state, auto isSpare) {   // other states find nothing
  constexpr int kSpare = 1;
  return state == kSpare ? Where(things, isSpare) : List<Ref<T>>();
}

// The starting point for weapons: the ones below take a list and narrow it without asking again
// whether the market takes them.
SellableWeapons GlobalDatas::GetWeaponListBourseSearchShipType(int shipType) {
  return Taken(Datas<Weapons>().GetWeaponListByType(shipType), GoodsKind::Weapon);
}
SellableWeapons GlobalDatas::GetWeaponListBourseSearchChildType(const SellableWeapons& weapons, int type) {
  // A weapon that the rules lack has no row and drops out before its Type is read.
  return Where(weapons, [=](auto& weapon) { return weapon->GetStdWeapon() && weapon->GetStdWeapon()->Type == type; });
}
SellableWeapons GlobalDatas::GetWeaponListBourseSearchStdID(const SellableWeapons& weapons, std::uint32_t item) {
  return OfItem(weapons, item);
}
// The match is exact and is made on name.key, so part of a name finds nothing.
SellableWeapons GlobalDatas::GetWeaponListBourseSearchName(const SellableWeapons& weapons, const std::string& name) {
  return Where(weapons,
               [&](auto& weapon) { return weapon->GetStdWeapon() && weapon->GetStdWeapon()->name.key == name; });
}
SellableWeapons GlobalDatas::GetWeaponListBourseSearchState(const SellableWeapons& weapons, int state) {
  return Spare(weapons, state, [](auto& weapon) { return weapon->Weapon->EquipedWarshipStdID == 0; });
}
// The number must be equal, not just reached: a search for 2 leaves out a weapon with 3.
SellableWeapons GlobalDatas::GetWeaponListBourseSearchPropertyNum(const SellableWeapons& weapons, int count) {
  return Where(weapons, [=](auto& weapon) { return int(weapon->Weapon->ChangeProps.size()) == count; });
}
// The list comes by value, so the weapons are erased from a copy and the caller's list stays
// whole.
SellableWeapons GlobalDatas::GetWeaponListNavalPortWorkListWithType(SellableWeapons weapons) {
  constexpr int kWeaponWork = 12;
  for (const auto& work : Datas<PortWorks>().GetNavalPortWorkListWithType(kWeaponWork)) {
    // The search starts anew for each piece of work, as erasing shifts the weapons behind. Work on
    // a weapon that an earlier search left out finds nothing, and the check below is needed
    // because end() must not be erased.
    const auto busy = std::find_if(weapons.begin(), weapons.end(),
                                   [&](auto& weapon) { return weapon->WeaponID() == work->weaponid; });
    if (busy != weapons.end()) weapons.erase(busy);
  }
  return weapons;
}

SellableParts GlobalDatas::GetExtrapartListBourseSearchChildType(int type) {
  return Taken(Datas<ExtraParts>().GetViceEquipListByType(type), GoodsKind::ExtraPart);
}
SellableParts GlobalDatas::GetExtrapartListBourseSearchStdID(const SellableParts& parts, std::uint32_t item) {
  return OfItem(parts, item);
}
SellableParts GlobalDatas::GetExtrapartListBourseSearchState(const SellableParts& parts, int state) {
  return Spare(parts, state, [](auto& part) { return part->warshipid == 0; });
}

SellableEquips GlobalDatas::GetCommanderEquipListBourseSearchChildType(int type) {
  const auto& equips = Datas<CommanderEquips>();
  // Type 0 needs its own call to mean all gear; any other type asks for the pieces that fit it.
  // Both lists are then held against the market's rows.
  return Taken(type ? equips.GetCanEquipsWithType(type) : equips.GetAllCommaderEquips(), GoodsKind::OfficerGear);
}
SellableEquips GlobalDatas::GetCommanderEquipListBourseSearchStdID(const SellableEquips& equips, std::uint32_t item) {
  return OfItem(equips, item);
}
SellableEquips GlobalDatas::GetCommanderEquipListBourseSearchState(const SellableEquips& equips, int state) {
  return Spare(equips, state,
               [](auto& equip) { return Datas<CommanderEquips>().GetCommandersEquiped(*equip).empty(); });
}
SellableEquips GlobalDatas::GetCommanderEquipListBourseSearchStar(const SellableEquips& equips, int star) {
  return Where(equips, [=](auto& equip) { return int(equip->EquipStar) == star; });
}
// GoodsToSell uses this one, which asks whether a piece is worn; the search by state above asks
// who wears it and wants an empty answer.
SellableEquips GlobalDatas::GetCommanderEquipListNoEquip(const SellableEquips& equips) {
  return Where(equips, [](auto& equip) { return !Datas<CommanderEquips>().CommanderEquipIsEquiped(*equip); });
}

SellableKeepsakes GlobalDatas::GetKeepsakeListFromBourse(const SellableKeepsakes& keepsakes) {
  return Taken(keepsakes, GoodsKind::Keepsake);
}
// The type is two steps away: the keepsake's row names a ship, and the ship's row has the type. If
// either row is missing, the keepsake is left out. Type 0 is compared like any other and doesn't
// mean all.
SellableKeepsakes GlobalDatas::GetKeepsakeListBourseSearchChildType(const SellableKeepsakes& keepsakes, int shipType) {
  return Where(keepsakes, [=](auto& keepsake) {
    const auto row = GetMetaData<StdKeepsake>(keepsake->KeepsakeStdID);
    const auto ship = row ? GetMetaData<StdWarship>(row->ShipID) : Row<StdWarship>();
    return ship && ship->type == shipType;
  });
}
SellableKeepsakes GlobalDatas::GetKeepsakeListNotInShip(const SellableKeepsakes& keepsakes) {
  return Where(keepsakes, [](auto& keepsake) { return keepsake->WarshipStdID == 0; });
}
SellableKeepsakes GlobalDatas::GetKeepsakeListBourseSearchStdID(const SellableKeepsakes& keepsakes, std::uint32_t id) {
  return Where(keepsakes, [=](auto& keepsake) {   // by its own id, not its item's
    // The row is looked up as well, so an id that the rules lack finds nothing even if a keepsake
    // carries it.
    return keepsake->KeepsakeStdID == id && GetMetaData<StdKeepsake>(id);
  });
}
SellableKeepsakes GlobalDatas::GetKeepsakeListBourseSearchStar(const SellableKeepsakes& keepsakes, int star) {
  return Where(keepsakes, [=](auto& keepsake) { return int(keepsake->Star) == star; });
}

SellableDevices GlobalDatas::GetSpecialDevicesListFromBourse(const SellableDevices& devices) {
  return Taken(devices, GoodsKind::Device);
}
// The type comes from the device's row, and a device without one is left out. As with keepsakes, 0
// isn't a word for all.
SellableDevices GlobalDatas::GetSpecialDevicesListBourseSearchChildType(const SellableDevices& devices, int shipType) {
  return Where(devices, [=](auto& device) {
    return device->GetStdSpecialDevice() && device->GetStdSpecialDevice()->shiptype == shipType;
  });
}
SellableDevices GlobalDatas::GetSpecialDevicesListNotInShip(const SellableDevices& devices) {
  // No ship is written as 0, here and in the checks for weapons, parts, keepsakes and pets.
  return Where(devices, [](auto& device) { return device->DeviceInfo->warshipId == 0; });
}
SellableDevices GlobalDatas::GetSpecialDevicesListBourseSearchStdID(const SellableDevices& devices,
                                                                    std::uint32_t item) {
  return OfItem(devices, item);
}
SellableDevices GlobalDatas::GetSpecialDevicesListBourseSearchStar(const SellableDevices& devices, int star) {
  return Where(devices, [=](auto& device) { return int(device->DeviceInfo->deviceStart) == star; });
}

// This does in one pass what other kinds spread over several calls: type, lock and slot are
// checked first, the market last. It takes the dictionary rather than a list because the key is
// what the slots are compared with.
SellableRunes GlobalDatas::GetSkillRunesListFromBourse(
    const Dict<std::string, Ref<PROTO_SKILL_RUNES::TRunesInfo>>& runes, int shipType) {
  SellableRunes free;
  for (const auto& [id, rune] : runes) {
    const auto row = GetMetaData<StdRunes>(rune->RunesStdId);
    // The slots are walked through anew for each rune, so that question comes last, when the
    // cheaper ones have been passed.
    if (row && row->type == shipType && !rune->RunesIsLock && !IsRunesEquip(id)) free.push_back(rune);
  }
  return Taken(free, GoodsKind::Rune);
}
SellableRunes GlobalDatas::GetSkillRunesListBourseSearchStdID(const SellableRunes& runes, std::uint32_t item) {
  return OfItem(runes, item);
}
bool GlobalDatas::IsRunesEquip(const std::string& id) {
  // The slot's id is turned into text before the comparison, since the runes' keys are texts.
  for (const auto& [skill, slot] : Datas<SkillRunes>().RunesSlotInfos)
    if (ToText(slot->EquipRunesSID) == id) return true;
  return false;
}

// For manuals that have been read. An id that no manual answers to is skipped, and type 0 lets all
// types through.
SellableManuals GlobalDatas::GetTacticalManualListFromBourse(const List<std::string>& ids, int type) {
  SellableManuals manuals;
  for (const std::string& id : ids) {
    const auto manual = Datas<TacticalBooks>().GetTTacticalManual(id);
    const auto row =
        manual ? GetMetaData<StdLaboratoryTacticalManual>(manual->ManualStdID) : Row<StdLaboratoryTacticalManual>();
    // Only the row that ends in 1 counts, not all ten as in IsTaken: manual 305 is offered if row
    // 3051 is shown as a book. The manual's own id is used, as it has no ItemOf.
    if (row && (type == 0 || row->type == type) && IsOffered(manual->ManualStdID * 10 + 1, GoodsKind::Book))
      manuals.push_back(manual);
  }
  return manuals;
}
SellableManuals GlobalDatas::GetTacticalManualBourseSearchStdID(const SellableManuals& manuals, std::uint32_t id) {
  return Where(manuals, [=](auto& manual) { return manual->ManualStdID == id; });
}
// The overload for unread books, which are still items: any of their ten rows will do, but it must
// be one for stacks.
SellableItems GlobalDatas::GetTacticalManualListFromBourse(const SellableItems& items) {
  return Taken(items, GoodsKind::Stack);
}

// Compares the id that the item carries, without a look at the rules; OfItem would go through the
// table first.
static SellableItems OfKind(const SellableItems& items, std::uint32_t kind) {
  return Where(items, [=](auto& item) { return item->StdItemId == kind; });
}
SellableItems GlobalDatas::GetTacticalManualBourseSearchStdID(const SellableItems& items, std::uint32_t id) {
  return OfKind(items, id);
}
SellableItems GlobalDatas::GetAmendPartsPlanListFromBourse(const SellableItems& items) {
  return Taken(items, GoodsKind::Stack);
}
// From the item's row, item_to_xxx_param1 leads to the plan, and the plan has the group. The
// search counts its parts from a lower start, so kBeforePlans is added before the comparison. An
// item that leads to no plan is left out.
SellableItems GlobalDatas::GetAmendPartsPlanListBourseSearchChildType(const SellableItems& items, int childType) {
  return Where(items, [=](auto& item) {
    const auto row = GetMetaData<StdItem_Stuff>(item->StdItemId);
    const auto plan = row ? GetMetaData<StdAmendPartsPlan>(row->item_to_xxx_param1) : Row<StdAmendPartsPlan>();
    return plan && plan->PlanGroupID == childType + kBeforePlans;
  });
}
SellableItems GlobalDatas::GetAmendPartsPlanListBourseSearchStdID(const SellableItems& items, std::uint32_t id) {
  return OfKind(items, id);
}
// Materials go by the row that ends in 0 alone: item 205 needs row 2050. A shown row from 2051 to
// 2059 makes it sellable for IsTaken, but not here.
SellableItems GlobalDatas::GetStuffListBourseSearchChildType(const SellableItems& items) {
  return Where(items, [](auto& item) { return IsOffered(item->StdItemId * 10, GoodsKind::Stack); });
}
// The type is the material_class in the item's row, so items without a row drop out.
SellableItems GlobalDatas::GetStuffListBourseSearchChildTypeByStuffType(const SellableItems& items, int type) {
  return Where(items, [=](auto& item) {
    const auto row = GetMetaData<StdItem_Stuff>(item->StdItemId);
    return row && row->material_class == type;
  });
}
SellableItems GlobalDatas::GetStuffListBourseSearchChildTypeByStdId(const SellableItems& items, std::uint32_t id) {
  return OfItem(items, id);
}

// Says only that the market takes such a pet; whether it is on a ship is a separate question, and
// GoodsToSell asks both.
SellablePets GlobalDatas::GetPokemonListFromBourse(const SellablePets& pets) { return Taken(pets, GoodsKind::Pet); }
SellablePets GlobalDatas::GetPokemonListNotInShip(const SellablePets& pets) {
  return Where(pets, [](auto& pet) { return pet->warshipid == 0; });
}
// The id is the item that the pet counts as, found through its row, and not its pokemon_stdid.
SellablePets GlobalDatas::GetPokemonListBourseSearchStdID(const SellablePets& pets, std::uint32_t item) {
  return OfItem(pets, item);
}
// Only this very star level matches: 3 doesn't bring pets of 4. Level 0 would be matched literally
// too, so a search without a star has to skip this call.
SellablePets GlobalDatas::GetPokemonListBourseSearchStar(const SellablePets& pets, int star) {
  return Where(pets, [=](auto& pet) { return int(pet->pokemon_starlv) == star; });
}
