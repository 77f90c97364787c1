// Each kind has its own steps; what the rules lack is left out.
#include "data/global/market/own_goods.h"

#include "data/global/crew/commander_equips.h"
#include "data/global/items/storage.h"
#include "data/global/laboratory/tactical_books.h"
#include "data/global/market/bourse_rules.h"
#include "data/global/market/sellable.h"
#include "data/global/pets/pets.h"
#include "data/global/records.h"
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/keepsakes.h"
#include "data/global/ships/skill_runes.h"
#include "data/global/ships/special_devices.h"
#include "data/tables/market.h"
#include "data/tables/queries.h"
#include "messages/PROTO_EXTRAPART.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_KEEPSAKE.h"
#include "messages/PROTO_LABORATORY.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_POKEMON.h"
#include "messages/PROTO_SKILL_RUNES.h"
#include "messages/PROTO_SPECIAL_DEVICE.h"
#include "messages/PROTO_WEAPON.h"
#include "tables/StdBourseShow.h"
#include "tables/StdExtraPart.h"
#include "tables/StdKeepsake.h"
#include "tables/StdMemberCEquipItem.h"
#include "tables/StdPokemonSpe.h"
#include "tables/StdRunes.h"
#include "tables/StdSpecialDevice.h"
#include "tables/StdWeapon.h"
using Goods = List<BourseOpenWinData>;

// Goods without an item in the rules (0 or less) are dropped here, so callers needn't check the
// item they pass. Things known by a text fill Sid and leave Uid at 0; weapons and stacks do the
// reverse.
static void Add(Goods& goods, std::uint32_t kind, int item, const std::string& sid, std::uint32_t uid = 0) {
  if (item > 0) goods.push_back({.Sid = sid, .Uid = uid, .ItemId = std::uint32_t(item), .ItemType = kind});
}
// Drops the keys of a dictionary, since the market's searches take lists.
template <class T>
static List<Ref<T>> Values(const auto& all) {
  List<Ref<T>> values;
  for (const auto& [id, value] : all) values.push_back(value);
  return values;
}

static Goods Weapons(const GoodsSearch& search) {
  // The ship type and the market's own rules come first, then weapons that the port is working on
  // are taken out. The searches below only narrow this list, and each is skipped when its field is
  // 0.
  auto weapons = GetWeaponListNavalPortWorkListWithType(GetWeaponListBourseSearchShipType(search.shipType));
  if (search.part > 0) weapons = GetWeaponListBourseSearchChildType(weapons, search.part);
  if (search.item) weapons = GetWeaponListBourseSearchStdID(weapons, search.item);
  if (search.properties) weapons = GetWeaponListBourseSearchPropertyNum(weapons, search.properties);
  Goods goods;
  for (const auto& weapon : weapons)
    if (const auto row = weapon->GetStdWeapon()) Add(goods, search.kind, row->item_id, "", weapon->WeaponID());
  return goods;
}
static Goods Parts(const GoodsSearch& search) {
  // A negative part means all, as 0 does, so it is raised to 0 before it is used as a type.
  auto parts = GetExtrapartListBourseSearchChildType(std::max(search.part, 0));
  if (search.item) parts = GetExtrapartListBourseSearchStdID(parts, search.item);
  Goods goods;
  for (const auto& part : parts)
    if (const auto row = FindMetaData<StdExtraPart>(int(part->stdpartid)))
      Add(goods, search.kind, row->item_id, part->partid);
  return goods;
}
static Goods OfficerGear(const GoodsSearch& search) {
  auto gear = GetCommanderEquipListBourseSearchChildType(std::max(search.part, 0));
  if (search.item) gear = GetCommanderEquipListBourseSearchStdID(gear, search.item);
  if (search.star) gear = GetCommanderEquipListBourseSearchStar(gear, search.star);
  Goods goods;
  // Whether a piece is worn is asked last, of the pieces that passed the other searches, because
  // that question goes to CommanderEquips for each piece.
  for (const auto& piece : GetCommanderEquipListNoEquip(gear))
    if (const auto row = FindMetaData<StdMemberCEquipItem>(int(piece->EquipStdID)))
      Add(goods, search.kind, row->PropID, piece->EquipSID);
  return goods;
}
static Goods KeepsakesOf(const GoodsSearch& search) {
  auto keepsakes = Values<PROTO_KEEPSAKE::TKeepsake>(Datas<Keepsakes>().KeepsakeList);
  // The part is the type of the ship that the keepsake belongs to. It is compared for equality, so
  // a 0 here wouldn't mean all; GoodsToSell splits such a search into parts beforehand.
  keepsakes = GetKeepsakeListNotInShip(
      GetKeepsakeListFromBourse(GetKeepsakeListBourseSearchChildType(keepsakes, std::max(search.part, 0))));
  if (search.star) keepsakes = GetKeepsakeListBourseSearchStar(keepsakes, search.star);
  Goods goods;
  // The item is compared here because GetKeepsakeListBourseSearchStdID goes by the keepsake's own
  // id, while the search holds an item's id.
  for (const auto& keepsake : keepsakes)
    if (const auto row = FindMetaData<StdKeepsake>(int(keepsake->KeepsakeStdID));
        row && (!search.item || row->ItemID == int(search.item)))
      Add(goods, search.kind, row->ItemID, keepsake->KeepsakeID);
  return goods;
}
static Goods PetsOf(const GoodsSearch& search) {
  // The search's part plays no role for pets; what matters is that the market takes them and that
  // they are on no ship.
  auto pets = GetPokemonListNotInShip(
      GetPokemonListFromBourse(Values<PROTO_POKEMON::TPokemonData>(Datas<Pets>().PokemonDataDic)));
  if (search.item) pets = GetPokemonListBourseSearchStdID(pets, search.item);
  if (search.star) pets = GetPokemonListBourseSearchStar(pets, search.star);
  Goods goods;
  // A pet's one number is given twice, as text and as number, so it can be found by either.
  // Devices do the same.
  for (const auto& pet : pets)
    if (const auto row = FindMetaData<StdPokemonSpe>(int(pet->pokemon_stdid)))
      Add(goods, search.kind, row->itemid, ToText(pet->pokemon_uid), pet->pokemon_uid);
  return goods;
}
static Goods Devices(const GoodsSearch& search) {
  // As with keepsakes, the part is a ship type and must already be a real one when the search gets
  // here.
  auto devices = GetSpecialDevicesListNotInShip(GetSpecialDevicesListBourseSearchChildType(
      GetSpecialDevicesListFromBourse(Datas<SpecialDevices>().SpecialDevicesList), std::max(search.part, 0)));
  if (search.item) devices = GetSpecialDevicesListBourseSearchStdID(devices, search.item);
  if (search.star) devices = GetSpecialDevicesListBourseSearchStar(devices, search.star);
  Goods goods;
  for (const auto& device : devices)
    if (const auto row = device->GetStdSpecialDevice())
      Add(goods, search.kind, row->item_id, ToText(device->DeviceInfo->deviceUid), device->DeviceInfo->deviceUid);
  return goods;
}
static Goods Runes(const GoodsSearch& search) {
  // This one call also leaves out runes that are locked or sit in a slot, so no further check for
  // those follows.
  auto runes = GetSkillRunesListFromBourse(Datas<SkillRunes>().RunesInfos, std::max(search.part, 0));
  if (search.item) runes = GetSkillRunesListBourseSearchStdID(runes, search.item);
  Goods goods;
  for (const auto& rune : runes)
    if (const auto row = FindMetaData<StdRunes>(int(rune->RunesStdId)))
      Add(goods, search.kind, row->ItemID, rune->RunesSID);
  return goods;
}

// The kind is Stack whatever the search asked for: unread books go through here too, and are sold
// as stacks rather than as books. Uid is the stack's ItemID, not the id of what it consists of.
static Goods Stacks(const SellableItems& items) {
  Goods goods;
  for (const auto& item : items) Add(goods, GoodsKind::Stack, int(item->StdItemId), "", item->ItemID);
  return goods;
}
static Goods Plans(const SellableItems& items) {   // the server has their number as a text, too
  Goods goods = Stacks(items);
  for (auto& plan : goods) plan.Sid = ToText(plan.Uid);
  return goods;
}
static Goods Books(const GoodsSearch& search) {
  // A book is one of two things. Unread, it is an item in storage and is matched by StdItemId;
  // read, it is a manual with its own text id and is matched by ManualStdID. Any other part gives
  // an empty list.
  if (search.part == BookPart::Unread) {
    auto items = GetTacticalManualListFromBourse(Datas<Storage>().GetStorageItemListByType(GoodsKind::Book));
    return Stacks(search.item ? GetTacticalManualBourseSearchStdID(items, search.item) : items);
  }
  Goods goods;
  if (search.part != BookPart::Read) return goods;
  // The 0 for the type lets manuals of every type through.
  auto books = GetTacticalManualListFromBourse(Datas<TacticalBooks>().GetNoEquipTacticalSID(0), 0);
  if (search.item) books = GetTacticalManualBourseSearchStdID(books, search.item);
  // The manual's own id stands in for the item, with no row to look up: the list above holds only
  // manuals whose row exists.
  for (const auto& book : books) Add(goods, search.kind, int(book->ManualStdID), book->ManualSID);
  return goods;
}
static Goods Items(const GoodsSearch& search) {
  constexpr int kPlans = 32;   // item_type
  // Plans and materials are told apart by the group alone; a group that is neither gives nothing.
  if (search.group == StackGroup::Plans) {
    auto plans = GetAmendPartsPlanListFromBourse(Datas<Storage>().GetStorageItemListByType(kPlans));
    if (search.part > 0) plans = GetAmendPartsPlanListBourseSearchChildType(plans, search.part);
    return Plans(search.item ? GetAmendPartsPlanListBourseSearchStdID(plans, search.item) : plans);
  }
  if (search.group != StackGroup::Materials) return {};
  const List<int> taken = GetBourseItemIdsByType2(StackGroup::Materials);
  // A material must have no DueTime, be listed under the Materials group, and then pass the
  // market's own check on its row. Things that expire are thus left out even if the market lists
  // their item.
  auto items = GetStuffListBourseSearchChildType(Where(Datas<Storage>().mStorageItemsList, [&](auto& item) {
    return !item->DueTime && taken.Contains(int(item->StdItemId));
  }));
  if (search.item) items = GetStuffListBourseSearchChildTypeByStdId(items, search.item);
  return Stacks(search.part > 0 ? GetStuffListBourseSearchChildTypeByStuffType(items, search.part) : items);
}

static void Add(Goods& goods, const Goods& more) { goods.insert(goods.end(), more.begin(), more.end()); }
static Goods Everything() {
  // Each shown row becomes a search of its own, with just kind and group set, so no part, item or
  // star narrows it. Rows without a Type are passed over.
  Goods goods;
  for (const auto& kind : RowsWhere(&StdBourseShow::IsShow, 1))
    if (kind->Type) Add(goods, GoodsToSell({.kind = std::uint32_t(kind->Type), .group = std::uint32_t(kind->Type2)}));
  return goods;
}
// Books, and what belongs to a type of ship, are kept apart by their part.
static Goods OfAllParts(GoodsSearch search) {
  Goods goods;
  // The search is a copy, so its part can be overwritten in turn. Parts must be above 0 here: with
  // 0 or less, GoodsToSell would send the search straight back to this function.
  for (const int part : MarketPartsOf(GetStdBourseShowByType(search.kind))) {
    search.part = part;
    Add(goods, GoodsToSell(search));
  }
  return goods;
}

Goods GlobalDatas::GoodsToSell(const GoodsSearch& search) {
  // These kinds match their part by equality, so 0 would find type 0 instead of everything. A
  // search for devices with part 0 therefore runs once for each part of the market's row, and the
  // results are joined. The other kinds deal with 0 themselves.
  const bool needsPart = search.kind == GoodsKind::Device || search.kind == GoodsKind::Keepsake ||
                         search.kind == GoodsKind::Rune || search.kind == GoodsKind::Book;
  if (needsPart && search.part <= 0) return OfAllParts(search);
  switch (search.kind) {
    case GoodsKind::All: return Everything();
    case GoodsKind::Weapon: return Weapons(search);
    case GoodsKind::ExtraPart: return Parts(search);
    case GoodsKind::Pet: return PetsOf(search);
    case GoodsKind::Device: return Devices(search);
    case GoodsKind::Keepsake: return KeepsakesOf(search);
    case GoodsKind::Rune: return Runes(search);
    case GoodsKind::OfficerGear: return OfficerGear(search);
    case GoodsKind::Book: return Books(search);
    case GoodsKind::Stack: return Items(search);
    default: return {};
  }
}
