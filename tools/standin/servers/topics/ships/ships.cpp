// The captain's ships and weapons: what he improves gets better, and what he pays with is gone.
#include <cmath>
#include <map>
#include <ranges>

#include "tools/standin/servers/topics/ships/ships.h"

#include "data/global/records.h"
#include "data/prices/steps.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WEAPON.h"
#include "messages/WARSHIP.h"
#include "tables/Std6StarWeaponRank.h"
#include "tables/StdCurrency.h"
#include "tables/StdDisassemblyRe.h"
#include "tables/StdExpend.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdWarship.h"
#include "tables/StdWarshipEquipSlot.h"
#include "tables/StdWeapon.h"
#include "tools/standin/servers/battle/orders.h"
#include "tools/standin/servers/topics/matches/first_battles.h"
#include "tools/standin/servers/topics/port/port.h"
#include "tools/standin/servers/topics/ships/raises.h"
#include "tools/standin/servers/topics/ships/remoulds.h"
#include "tools/standin/servers/topics/ships/weapon_power.h"
#include "tools/standin/servers/topics/ships/weapon_refits.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/new_id.h"
#include "tools/standin/servers/world/once.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/told_again.h"
using namespace PROTO_WARSHIP;
using namespace PROTO_WEAPON;

namespace standin {
// Keeps the captain's ships and weapons in the room's lists and answers the requests that raise,
// mount, break or exchange them. Where a step has a price, it is paid before the rank or level
// changes, and the change is sent afterwards. Ships arrive as goods, by their first rank or by a
// first raised part, which begins them at rank 0. A weapon aboard is noted twice, in its own ship
// and slot fields and in the ship's InstalledWeapons, and Mount keeps both in step. Scores taken
// before and after a change give the difference in the ship's power.
Ref<TWarshipData> WarshipOf(Room& room, std::uint32_t id) {
  for (const auto& ship : room.Kept(SM_WARSHIP_LIST).Warships)
    if (ship->StdWarshipID == id) return ship;
  return nullptr;
}
Ref<TWeaponData> WeaponOf(Room& room, std::uint32_t id) {
  for (const auto& weapon : room.Kept(SM_WEAPON_LIST).Weapons)
    if (weapon->WeaponID == id) return weapon;
  return nullptr;
}
void RefuseShip(Room& room, std::uint32_t error) { room.Send(SM_WARSHIP_ERROR, {.error = error}); }
void RefuseWeapon(Room& room, std::uint32_t error) { room.Send(SM_WEAPON_ERROR, {.error = error}); }

// The list is made at the first call, so Belongings objects in other files can sign up at start-up
// in whatever order those files are initialised.
static auto& AllBelongings() {
  static List<void (*)(Room&, std::uint32_t, std::uint32_t)> calls;
  return calls;
}
Belongings::Belongings(void (*follow)(Room&, std::uint32_t, std::uint32_t)) { AllBelongings().push_back(follow); }
// A target of 0 means that the things go ashore, as when Break takes a ship apart.
void MoveBelongings(Room& room, std::uint32_t from, std::uint32_t to) {
  for (const auto follow : AllBelongings()) follow(room, from, to);
}

template <class Items>
static bool Holds(Room& room, const Items& items) {   // also when he names one of them twice
  // Counts are summed by item before they are compared: of an item with 10 pieces, 6 and 6 ask for
  // 12 and fail, though each would pass alone. The sums have 64 bits so that large offers can't
  // wrap around.
  std::map<std::uint32_t, std::uint64_t> counts;
  for (const auto& item : items) counts[item->ItemID] += item->Count;
  return std::ranges::all_of(counts, [&](const auto& one) {
    const auto item = ItemOf(room, one.first);
    return item && item->Count >= one.second;
  });
}

template <class Offers>
static bool Covers(Room& room, const Offers& offered, int kind, std::uint32_t needed) {
  // Only offers of the wanted kind count, each up to what he owns. Offers of 5 and 4 cover a need
  // of 8.
  std::uint32_t covered = 0;
  for (const auto& one : offered)
    if (const auto item = ItemOf(room, one->ItemID); item && item->StdItemId == std::uint32_t(kind))
      covered += std::min(item->Count, one->Count);
  return covered >= needed;
}
template <class Offers>
static void Spend(Room& room, const Offers& offered, int kind, std::uint32_t needed) {   // what is more stays his
  for (const auto& one : offered)
    if (const auto item = ItemOf(room, one->ItemID); item && item->StdItemId == std::uint32_t(kind)) {
      // The offers are used up in their order: for a need of 8, offers of 5 and 4 lose 5 and 3.
      // Once nothing is needed, taken is 0 and Take isn't called.
      const std::uint32_t taken = std::min({needed, one->Count, item->Count});
      if (taken) Take(room, item, taken);
      needed -= taken;
    }
}
template <class Offers>
static bool PayStep(Room& room, const PriceTag& price, const Offers& offered,
                    void (*refuse)(Room&, std::uint32_t) = RefuseShip) {
  // Everything is checked, items here and money below, before the first thing is taken, so a
  // refusal leaves his goods as they were. A price that isn't known is refused too; the overload
  // for weapons lets that case through before it comes here.
  const bool hasItems = price.isKnown && Holds(room, offered) && std::ranges::all_of(price.items, [&](auto& item) {
                          return Covers(room, offered, item.id, std::uint32_t(item.count));
                        });
  if (!hasItems) {
    refuse(room, PROTO_ERROR::eError_ItemStuffLack);
    return false;
  }
  const auto currency = std::uint32_t(price.currency), money = std::uint32_t(price.money);
  // If either the currency or the sum is 0, no money is due and the step costs items only.
  if (currency && money && !CanPay(room, currency, money)) {
    refuse(room, PROTO_ERROR::eError_GoldLack);
    return false;
  }
  if (currency && money) Pay(room, currency, money);
  for (const auto& [kind, count] : price.items) Spend(room, offered, kind, std::uint32_t(count));
  return true;
}

static std::uint32_t AddWeapon(Room& room, TWeaponData weapon) {   // its number
  auto& weapons = room.Kept(SM_WEAPON_LIST).Weapons;
  // The number is always given here, so callers leave WeaponID out and use the returned one to
  // find or mount the weapon.
  weapon.WeaponID = NewId(room, "weapons", weapons, &TWeaponData::WeaponID);
  weapons.push_back(weapon);
  room.Send(SM_WEAPON_APPEND, {.Weapon = weapons.back()});
  return weapon.WeaponID;
}
static std::uint32_t AddWeapon(Room& room, std::uint32_t kind) {
  return AddWeapon(room, {.StdWeaponID = kind, .Rank = 1, .Level = 1});
}
std::uint32_t GiveWeapon(Room& room, std::uint32_t kind) {
  NoteThing(room, kWeaponType, kind);
  return AddWeapon(room, kind);
}
static bool UnpackWeapon(Room& room, const StdItem_Stuff& item, std::uint32_t count) {
  // Each piece becomes a weapon of its own, with its own number and message: an item with a count
  // of 3 adds three entries to the list.
  for (std::uint32_t i = 0; i < count; ++i) AddWeapon(room, std::uint32_t(item.item_to_xxx_param1));
  return true;
}
// Weapons need no more than an unpacker, as he may have many of a kind. Ships below also bring a
// check for one he has and something to give instead.
const Goods kWeaponGoods{kWeaponType, UnpackWeapon};

// What a rank opens on a ship, with the first weapons for it. A new ship comes with them.
static void OpenSlots(Room& room, TWarshipData& ship, bool isNew) {
  constexpr int kSlots = 30;
  for (int slot = 1; slot <= kSlots; ++slot) {
    // Rows go by ship and slot: slot 5 of ship 1203 is row 120305.
    const auto row = FindMetaData<StdWarshipEquipSlot>(int(ship.StdWarshipID) * 100 + slot);
    // Only slots of exactly the present rank open. So this must run once after each single rise: a
    // skipped rank would leave its slots shut, and a second run at the same rank would add the
    // weapons again.
    if (!row || row->unlock_rank != int(ship.Rank)) continue;
    const std::uint32_t id = AddWeapon(room, {.StdWeaponID = std::uint32_t(row->init_weapon_id),
                                              .Rank = 1,
                                              .Level = 1,
                                              .EquipedWarshipStdID = ship.StdWarshipID,
                                              .EquipedSlot = std::uint32_t(slot)});
    ship.UnlockEquipSlot.push_back(std::uint32_t(slot));
    ship.InstalledWeapons.push_back(TInstalledWeapon{.WeaponID = id, .EquipSlot = std::uint32_t(slot)});
    // A new ship is sent whole afterwards, with her slots in it. One that the player has already
    // needs these messages to learn of the slot and its weapon.
    if (isNew) continue;
    room.Send(SM_UNLOCK_EQUIP_SLOT, {.StdWarshipID = ship.StdWarshipID, .EquipSlot = std::uint32_t(slot)});
    room.Send(SM_CHANGE_WEAPON, {.StdWarshipID = ship.StdWarshipID, .EquipSlot = std::uint32_t(slot), .WeaponID = id});
  }
}

static void CountNewShip(Room& room, std::uint32_t id) {
  if (const auto role = room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo; role && role->warcollect)
    room.Send(SM_WARSHIP_UPDATECOLLECT, {.count = ++role->warcollect->count, .total = role->warcollect->total});
  const auto& ships = room.Kept(SM_WARSHIP_LIST).Warships;
  // Ships at rank 0 are only begun and don't count. Callers must have the ship in the list, at her
  // new rank, before they come here.
  Did(room, Goal::SHIPS, std::uint32_t(std::ranges::count_if(ships, [](auto& ship) { return ship->Rank > 0; })));
  CountInAlbum(room, id);
}
// At rank 0 she is only begun: her parts rise first.
static Ref<TWarshipData> AddShip(Room& room, std::uint32_t id, std::uint32_t rank = 1) {
  // Parts, slots and first battles are filled in before the ship joins the list, so that one
  // message carries them all. Her first weapons are told even before her, by AddWeapon.
  auto& ships = room.Kept(SM_WARSHIP_LIST).Warships;
  TWarshipData ship{.StdWarshipID = id, .Rank = rank, .Equiped = 1, .NewSkinSuit = TNewSkinSuit{}};
  for (int part = 0; part < 4; ++part) ship.Parts.push_back(TWarshipPartData{.Index = part, .Rank = int(rank)});
  if (rank) OpenSlots(room, ship, true);
  BeginFirstBattles(ship);
  ships.push_back(ship);
  room.Send(SM_WARSHIP_APPEND, {.Warship = ships.back()});
  // A ship begun at rank 0 is counted later, when Launch or RankUp brings her to rank 1.
  if (rank) CountNewShip(room, id);
  return ships.back();
}
static void Launch(Room& room, TWarshipData& begun) {   // as whole as a new one
  // Parts that he raised earlier keep their rank; those still at 0 go to 1, which happens while
  // the message is put together.
  for (const auto& part : begun.Parts)
    if (part->Rank == 0)
      room.Send(SM_PART_RANKUP, {.StdWarshipID = begun.StdWarshipID,
                                 .Index = PROTO_WARSHIP::EWarshipPartIndex(part->Index),
                                 .Rank = std::uint32_t(part->Rank = 1)});
  RaisePower(room, begun.StdWarshipID, EFIGHT_CAPACITY_Warship, kRankPower);
  // The rank rises here, inside the message, and must do so before the calls below: counting,
  // slots and freed parts all go by the ship's rank.
  room.Send(SM_WARSHIP_RANKUP, {.StdWarshipID = begun.StdWarshipID, .Rank = ++begun.Rank});
  CountNewShip(room, begun.StdWarshipID);
  OpenSlots(room, begun, false);
  FreeParts(room);
}
// A ship that was only begun counts as one he doesn't have, so she can still be unpacked and
// launched.
static bool HasShip(Room& room, std::uint32_t id) {
  const auto ship = WarshipOf(room, id);
  return ship && ship->Rank > 0;
}
void GiveShip(Room& room, std::uint32_t id) {
  // What he gets is the ship's item, and Give does the rest. For a number without a row nothing
  // happens.
  if (const auto row = FindMetaData<StdWarship>(int(id))) Give(room, std::uint32_t(row->item_id), 1);
}
Sailor OwnEscort(Room& room, std::uint32_t ship, std::uint32_t action) {
  // A ship that he doesn't have sails at rank 1.
  const auto own = WarshipOf(room, ship);
  return {.name = "ID_Battle_Mate", .ship = int(ship), .rank = own ? int(own->Rank) : 1, .order = OrderOf(action)};
}
static bool UnpackShip(Room& room, const StdItem_Stuff& item, std::uint32_t) {
  const auto id = std::uint32_t(item.item_to_xxx_param1);
  // With a ship of his own he gets no second one and nothing changes. A begun ship is launched
  // instead of added, so the list holds her once and the parts he raised aren't lost.
  if (HasShip(room, id)) return false;
  if (const auto begun = WarshipOf(room, id))
    Launch(room, *begun);
  else
    AddShip(room, id);
  return true;
}
static bool HasShip(Room& room, const StdItem_Stuff& item) {
  return HasShip(room, std::uint32_t(item.item_to_xxx_param1));
}
static Substitute InsteadOfShip(const StdItem_Stuff& item) {   // more for each star
  const auto ship = FindMetaData<StdWarship>(item.item_to_xxx_param1);
  // The second number is the ship's level, but at least 1: level 4 gives 4, and level 0 gives 1.
  return ship ? Substitute{std::uint32_t(ship->ZoomId_lottery), std::uint32_t(std::max(ship->level, 1))} : Substitute{};
}
const Goods kShipGoods{kShipType, UnpackShip, HasShip, InsteadOfShip};

constexpr int kPartPower = 150;   // of each rank
static void RankUp(Room& room, const TCM_RANKUP_WARSHIP& ask) {
  const auto row = FindMetaData<StdWarship>(int(ask.StdWarshipID));
  auto ship = WarshipOf(room, ask.StdWarshipID);
  // A ship he doesn't have counts as rank 0, so her first step is priced from there and AddShip
  // brings her in at rank 1.
  const std::uint32_t rank = ship ? ship->Rank : 0;
  // With a rank_max of 6, rank 5 can still rise and rank 6 can't.
  if (!row || int(rank) >= row->rank_max) return RefuseShip(room, PROTO_ERROR::eError_Warship_RankMax);
  if (!PayStep(room, PriceOfRank(*row, int(rank)), ask.Items)) return;
  if (!ship) {
    Did(room, Goal::RESEARCH);
    return void(AddShip(room, ask.StdWarshipID));
  }
  RaisePower(room, ask.StdWarshipID, EFIGHT_CAPACITY_Warship, kRankPower);
  room.Send(SM_WARSHIP_RANKUP, {.StdWarshipID = ask.StdWarshipID, .Rank = ++ship->Rank});
  Did(room, kShipRank, ship->Rank);
  // Only a ship begun through her parts gets to rank 1 on this path. AddShip left her out of the
  // count at rank 0, so it is made up here.
  if (ship->Rank == 1) {
    Did(room, Goal::RESEARCH);
    CountNewShip(room, ask.StdWarshipID);
  }
  // Both calls read the ship's rank and so have to follow the rise above.
  OpenSlots(room, *ship, false);
  FreeParts(room);
}
static void PartRankUp(Room& room, const TCM_RANKUP_PART& ask) {
  const auto row = FindMetaData<StdWarship>(int(ask.StdWarshipID));
  if (!row) return RefuseShip(room, PROTO_ERROR::eError_ItemStuffLack);
  auto ship = WarshipOf(room, ask.StdWarshipID);
  // Raising a part of a ship he doesn't have begins her, with all four parts at rank 0.
  if (!ship) ship = AddShip(room, ask.StdWarshipID, 0);
  for (const auto& part : ship->Parts) {
    if (part->Index != ask.Index) continue;
    if (!PayStep(room, PriceOfPart(*row, int(part->Index), int(part->Rank)), ask.Items)) return;
    Did(room, Goal::SHIP_PART);
    // While she is at rank 0 her parts bring no power.
    if (ship->Rank) RaisePower(room, ask.StdWarshipID, EFIGHT_CAPACITY_Warship, kPartPower);
    // The part's rank rises as the message is built; the price above was for the step from the old
    // rank.
    room.Send(SM_PART_RANKUP,
              {.StdWarshipID = ask.StdWarshipID, .Index = ask.Index, .Rank = std::uint32_t(++part->Rank)});
  }
}
static void Equip(Room& room, const TCM_SET_EQUIP_WARSHIP& ask) {
  // A number that isn't among his ships is passed over without an answer.
  if (const auto ship = WarshipOf(room, ask.StdWarshipID)) ship->Equiped = ask.Equiped;
}
static void MoveWeapons(Room& room, std::uint32_t from, std::uint32_t to) {
  for (const auto& weapon : room.Kept(SM_WEAPON_LIST).Weapons) {
    if (weapon->EquipedWarshipStdID != from) continue;
    weapon->EquipedWarshipStdID = to;
    // A weapon that goes ashore loses its slot. One that moves to another ship keeps it: slot 3
    // stays slot 3.
    if (!to) weapon->EquipedSlot = 0;
  }
}
const Belongings kGuns{MoveWeapons};

static bool IsInShipyard(Room& room, std::uint32_t ship) {   // which raises her to six stars
  return AnyOf(PortWorks(room), [=](auto& work) {
    return work->worktype == PROTO_NAVALPORTBUILDING::WorkType_11 && work->producenum == ship;
  });
}
// What she carried stays, and what she was made of comes back.
static void Break(Room& room, const TCM_DISASSEMBLY& ask) {
  const auto ship = WarshipOf(room, ask.StdWarshipID);
  const auto row = FindMetaData<StdWarship>(int(ask.StdWarshipID));
  if (!ship || !row || row->can_break != 1) return RefuseShip(room, PROTO_ERROR::eError_ItemStuffLack);
  // A ship that the yard is working on can't be taken apart, as the work names her by her number.
  if (IsInShipyard(room, ask.StdWarshipID)) return RefuseShip(room, PROTO_ERROR::eError_Warship_InvalidOperation);
  // Rows go by recipe and rank: recipe 12 at rank 3 is row 1203.
  const auto pieces = FindMetaData<StdDisassemblyRe>(row->break_ship_recipe * 100 + int(ship->Rank));
  if (!pieces) return RefuseShip(room, PROTO_ERROR::eError_Warship_InvalidOperation);   // nothing would come of her
  UndoLeaps(room, *ship);
  std::erase(room.Kept(SM_WARSHIP_LIST).Warships, ship);
  room.Send(SM_WARSHIP_DELETE, {.WarshipID = ask.StdWarshipID, .Opt = 1});
  // She is off the list by now. With 0 as the target each follower that signed up lets go of her;
  // for weapons that is MoveWeapons, which leaves them in his list.
  MoveBelongings(room, ask.StdWarshipID, 0);
  ReviewAlbums(room);
  const auto kinds = GetPropertyList<std::int32_t>(pieces, "itemid"),
             counts = GetPropertyList<std::int32_t>(pieces, "num");
  // Fractions are cut off: at a ratio of 0.5, 5 pieces give back 2, and a single one gives
  // nothing.
  for (std::size_t i = 0; i < kinds.size(); ++i)
    if (const int count = int(row->beback_ratio * float(counts[i])); kinds[i] > 0 && count > 0)
      Give(room, std::uint32_t(kinds[i]), std::uint32_t(count));
}
static void Adept(Room& room) { room.Tell(SM_QUERY_ADEPT); }

constexpr std::uint32_t kHighest = 10;   // rank, and level within it
// Only kind, rank and level enter the score, so callers that change one of them take it before and
// after.
std::uint32_t ScoreOf(const TWeaponData& weapon) {
  return WeaponPower(FindMetaData<StdWeapon>(int(weapon.StdWeaponID)), weapon.Rank, weapon.Level);
}

void Mount(Room& room, std::uint32_t shipId, std::uint32_t slot, std::uint32_t weaponId) {
  const auto ship = WarshipOf(room, shipId);
  if (!ship) return;
  // The call with weapon 0 empties the old place first, so that ship's power and scores are
  // corrected as well. It goes one step deep, as 0 names no weapon to move. A weapon that is in
  // the wanted slot already is taken out and put back.
  if (const auto weapon = WeaponOf(room, weaponId); weapon && weapon->EquipedWarshipStdID)
    Mount(room, weapon->EquipedWarshipStdID, weapon->EquipedSlot, 0);   // it leaves where it was
  // Signed, because the weapon taken out counts against the new one: 500 out and 300 in make -200.
  std::int64_t gain = 0;
  for (const auto& weapon : room.Kept(SM_WEAPON_LIST).Weapons)
    if (weapon->EquipedWarshipStdID == shipId && weapon->EquipedSlot == slot) {
      gain -= ScoreOf(*weapon);
      weapon->EquipedWarshipStdID = weapon->EquipedSlot = 0;
    }
  // The ship's own list has to lose the slot too, or it would still name the weapon taken out
  // above.
  std::erase_if(ship->InstalledWeapons, [&](const auto& installed) { return installed->EquipSlot == slot; });
  // With 0, as Dismount passes it, no weapon is found and the slot stays empty.
  if (const auto weapon = WeaponOf(room, weaponId)) {
    gain += ScoreOf(*weapon);
    weapon->EquipedWarshipStdID = shipId;
    weapon->EquipedSlot = slot;
    ship->InstalledWeapons.push_back(TInstalledWeapon{.WeaponID = weaponId, .EquipSlot = slot});
  }
  if (gain) RaisePower(room, shipId, PROTO_WARSHIP::EFIGHT_CAPACITY_Weapon, gain);
  TellWeaponScores(room, shipId);
  room.Send(SM_CHANGE_WEAPON, {.StdWarshipID = shipId, .EquipSlot = slot, .WeaponID = weaponId});
}
static void Mount(Room& room, const TCM_CHANGE_WEAPON& ask) {
  Mount(room, ask.StdWarshipID, ask.EquipSlot, ask.WeaponID);
}
static void Dismount(Room& room, const TCM_DISCHANGE_WEAPON& ask) { Mount(room, ask.StdWarshipID, ask.EquipSlot, 0); }

// The next step. A single one costs more while the weapon is aboard a ship.
static PriceTag PriceOf(const TWeaponData& weapon, bool isAboard) {
  const auto row = FindMetaData<StdWeapon>(int(weapon.StdWeaponID));
  return row ? PriceOfWeapon(*row, int(weapon.Rank), int(weapon.Level), isAboard) : PriceTag();
}
static void Raise(TWeaponData& weapon) {
  // From level 10 the next step is level 1 of the next rank: 3/10 becomes 4/1. There is no upper
  // limit here, so callers stop at the top themselves.
  if (weapon.Level < kHighest) return void(++weapon.Level);
  ++weapon.Rank;
  weapon.Level = 1;
}
// To be called after the change, with the score from before it. The difference may be negative, as
// when BeginAnew sets a weapon back. For a weapon ashore nothing happens.
static void Strengthen(Room& room, const TWeaponData& weapon, std::int64_t before) {   // whoever carries it
  const auto ship = weapon.EquipedWarshipStdID;
  if (!ship) return;
  RaisePower(room, ship, PROTO_WARSHIP::EFIGHT_CAPACITY_Weapon, ScoreOf(weapon) - before);
  TellWeaponScores(room, ship);
}
static bool IsHighest(const TWeaponData& weapon) { return weapon.Rank == kHighest && weapon.Level == kHighest; }

static bool PayStep(Room& room, const TWeaponData& weapon, const List<Ref<PROTO_WEAPON::TExpendItem>>& offered) {
  const PriceTag price = PriceOf(weapon, weapon.EquipedWarshipStdID != 0);
  return !price.isKnown || PayStep(room, price, offered, RefuseWeapon);   // what the rules don't price is free
}
static void WeaponRankUp(Room& room, const TCM_WEAPON_RANKUP& ask) {
  const auto weapon = WeaponOf(room, ask.WeaponID);
  // A rank is gained only from level 10, and not beyond rank 10, so Raise below takes its step to
  // the next rank.
  if (!weapon || weapon->Rank == kHighest || weapon->Level < kHighest)
    return RefuseWeapon(room, PROTO_ERROR::eError_Weapon_RankMax);
  if (!PayStep(room, *weapon, ask.Items)) return;
  const std::uint32_t before = ScoreOf(*weapon);
  Raise(*weapon);
  Strengthen(room, *weapon, before);
  room.Send(SM_WEAPON_RANKUP, {.WeaponID = ask.WeaponID, .Rank = weapon->Rank});
  // The level fell back to 1 with the new rank, so it has to be told as well.
  room.Send(SM_WEAPON_LEVELUP, {.WeaponID = ask.WeaponID, .Level = weapon->Level});
}
static void WeaponLevelUp(Room& room, const TCM_WEAPON_LEVELUP& ask) {
  const auto weapon = WeaponOf(room, ask.WeaponID);
  // Level 10 is refused because the step after it belongs to WeaponRankUp.
  if (!weapon || weapon->Level == kHighest) return RefuseWeapon(room, PROTO_ERROR::eError_Weapon_LevelMax);
  if (!PayStep(room, *weapon, ask.Items)) return;
  const std::uint32_t before = ScoreOf(*weapon);
  Raise(*weapon);
  Strengthen(room, *weapon, before);
  room.Send(SM_WEAPON_LEVELUP, {.WeaponID = ask.WeaponID, .Level = weapon->Level});
  Did(room, Goal::WEAPON_LEVEL);
}

static Bill BillTo(TWeaponData weapon, std::uint32_t rank, std::uint32_t level) {
  // The weapon came as a copy, so walking it up leaves the real one alone. From 2/9 to 3/2 there
  // are three steps to add: to 2/10, 3/1 and 3/2. Each is priced as if ashore, and IsHighest ends
  // the walk even if the target lies beyond the top.
  Bill bill;
  for (; !IsHighest(weapon) && (weapon.Rank < rank || (weapon.Rank == rank && weapon.Level < level)); Raise(weapon))
    Add(bill, PriceOf(weapon, false));
  return bill;
}

void RaiseWeapon(Room& room, TWeaponData& weapon, std::uint32_t rank, std::uint32_t level) {
  rank = std::min(rank, kHighest);
  level = std::clamp(level, 1u, kHighest);
  // Pairs compare the rank first and then the level, so 4/1 is above 3/10. A weapon at or past the
  // target is left alone and no message is sent.
  if (std::pair(rank, level) <= std::pair(weapon.Rank, weapon.Level)) return;
  const std::uint32_t before = ScoreOf(weapon);
  TSM_WEAPON_QUICK_UP_RANK_LV answer{.WeaponID = weapon.WeaponID, .Rank_Old = weapon.Rank, .Level_Old = weapon.Level};
  answer.Rank_New = weapon.Rank = rank;
  answer.Level_New = weapon.Level = level;
  Strengthen(room, weapon, before);
  room.Send(SM_WEAPON_QUICK_UP_RANK_LV, answer);
}
std::map<std::uint32_t, std::uint32_t> BeginAnew(Room& room, TWeaponData& weapon, std::uint32_t kind) {
  // The score and rank are saved first, as both are overwritten below and still needed.
  const std::uint32_t before = ScoreOf(weapon), rank = weapon.Rank;
  weapon.StdWeaponID = kind;
  weapon.Rank = weapon.Level = 1;
  Strengthen(room, weapon, before);
  // The bill is for the new kind and ends at level 1 of the old rank: a weapon that was at 4/7 is
  // priced from 1/1 to 4/1.
  Bill bill = BillTo(weapon, rank, 1);
  // Money is turned into the item that stands for its currency and added to the items. A currency
  // without such an item drops out.
  for (const auto& [currency, price] : bill.money)
    if (const auto row = FindMetaData<StdCurrency>(int(currency)); row && row->ItemStdID)
      bill.items[std::uint32_t(row->ItemStdID)] += price;
  return bill.items;
}
static void WeaponQuick(Room& room, const TCM_WEAPON_QUICK_UP_RANK_LV& ask) {
  const auto weapon = WeaponOf(room, ask.WeaponID);
  if (!weapon || ask.Target_Rank > int(kHighest) || ask.Target_Level > int(kHighest) ||
      std::pair(ask.Target_Rank, ask.Target_Level) <= std::pair(int(weapon->Rank), int(weapon->Level)))
    return RefuseWeapon(room, PROTO_ERROR::eError_Weapon_RankMax);
  // The bill has to be drawn up before RaiseWeapon, since it counts from the present rank and
  // level. Level 0 of a higher rank costs and gives the same as level 1, because the walk enters a
  // rank at level 1 and RaiseWeapon lifts 0 to 1.
  if (!PayBill(room, BillTo(*weapon, std::uint32_t(ask.Target_Rank), std::uint32_t(ask.Target_Level)), RefuseWeapon))
    return;
  RaiseWeapon(room, *weapon, std::uint32_t(ask.Target_Rank), std::uint32_t(ask.Target_Level));
}

// A part of what was put into them, and one piece at least.
static std::map<std::uint32_t, std::uint32_t> MaterialsOf(const List<Ref<TWeaponData>>& weapons) {
  std::map<std::uint32_t, std::uint32_t> materials;
  for (const auto& weapon : weapons) {
    const auto row = FindMetaData<StdWeapon>(int(weapon->StdWeaponID));
    TWeaponData fresh{.StdWeaponID = weapon->StdWeaponID, .Rank = 1, .Level = 1};
    // The cost is worked out again from a fresh weapon at 1/1 up to where this one stands. Only
    // items come back, not money, and fractions are cut off for each kind: 7 at 0.5 give 3.
    for (const auto& [kind, count] : BillTo(fresh, weapon->Rank, weapon->Level).items)
      materials[kind] += std::uint32_t(float(count) * (row ? row->breakreturn_material : 0));
    // One piece of the first step's first item comes on top, so even a weapon at 1/1 gives
    // something if that step costs items.
    if (const PriceTag step = PriceOf(fresh, false); !step.items.empty()) ++materials[std::uint32_t(step.items[0].id)];
  }
  return materials;
}
static std::uint32_t PaintOf(const TWeaponData& weapon) {
  const auto row = FindMetaData<StdWeapon>(int(weapon.StdWeaponID));
  if (!row) return 0;
  // The rank picks the column: rank 3 reads break_ratio3 and break_baseValue3. The level counts
  // only through the ratio.
  const auto ratio = GetProperty(row, Format("break_ratio{0}", weapon.Rank)).Get<float>();
  return std::uint32_t(GameUtil::CalcRealCount(int(weapon.Level), ratio)) +
         std::uint32_t(GetProperty(row, Format("break_baseValue{0}", weapon.Rank)).Get<std::int32_t>());
}
static void WeaponBreak(Room& room, const TCM_WEAPON_BREAK& ask) {
  List<Ref<TWeaponData>> weapons;
  // All of them are checked before the first is removed, so one that is aboard, unknown or marked
  // IsBreak stops the whole request.
  for (const std::uint32_t id : Once(ask.WeaponIDVec)) {
    const auto weapon = WeaponOf(room, id);
    if (!weapon || weapon->EquipedWarshipStdID)
      return room.Send(SM_WEAPON_BREAK_ERROR, {.error = PROTO_ERROR::eError_Weapon_EquipedNotBreak});
    if (weapon->IsBreak) return room.Send(SM_WEAPON_BREAK_ERROR, {.error = PROTO_ERROR::eError_Weapon_ConsumMake6Star});
    weapons.push_back(weapon);
  }
  const auto materials = MaterialsOf(weapons);
  // This type only asks what would come back: the answer lists the materials and no weapon is
  // touched.
  if (ask.BreakType == EBREAKTYPE_CLAC) {
    TSM_WEAPON_BREAK answer{.BreakType = ask.BreakType};
    for (const auto& [kind, count] : materials)
      answer.ItemVec.push_back(TWeaponBreakItem{.ItemID = kind, .num = count});
    return room.Send(SM_WEAPON_BREAK, answer);
  }
  std::uint32_t paint = 0;
  for (const auto& weapon : weapons) {
    paint += PaintOf(*weapon);
    Unload(room, *weapon);
    std::erase(room.Kept(SM_WEAPON_LIST).Weapons, weapon);
  }
  if (ask.WeaponIDVec.size() == 1)
    room.Send(SM_WEAPON_DELETE, {.WeaponID = ask.WeaponIDVec[0]});
  else
    room.Send(SM_WEAPON_DELETEBATCH, {.WeaponID = ask.WeaponIDVec});
  // The local list still holds the weapons after they have left the kept one, so they can be read
  // here.
  for (const auto& weapon : weapons) GiveForRefits(room, weapon);
  // He gets either paint or materials, never both.
  if (ask.BreakType == EBREAKTYPE_SkinMoney) return Earn(room, WARSHIP::ECurrencyType_Skin, paint);
  for (const auto& [kind, count] : materials) Give(room, kind, count);
}
static void Remove(Room& room, const Ref<TWeaponData>& weapon) {
  const std::uint32_t id = weapon->WeaponID;
  Unload(room, *weapon);
  std::erase(room.Kept(SM_WEAPON_LIST).Weapons, weapon);
  room.Send(SM_WEAPON_DELETE, {.WeaponID = id});
}

// A new slot takes weapons, or keys in place of some of them.
static void WeaponSlot(Room& room, const TCM_WEAPON_SLOTOPEN& ask) {
  const auto weapon = WeaponOf(room, ask.WeaponID);
  const auto row = weapon ? FindMetaData<Std6StarWeaponRank>(int(weapon->StdWeaponID)) : Row<Std6StarWeaponRank>();
  const auto needed = row ? GetPropertyList<std::int32_t>(row, "weaponNum") : List<std::int32_t>();
  const std::uint32_t keys = ask.ExpendItem ? ask.ExpendItem->Count : 0;
  // The slot's number picks its count from the row, and weapons and keys together must match it
  // exactly. Where 3 are needed, 2 weapons and 1 key will do, but 4 of them are refused. A slot
  // that is open already is refused too.
  if (!row || ask.WeaponSlotID >= needed.size() || weapon->UnlockEquipSlot.Contains(ask.WeaponSlotID) ||
      int(ask.ConsumWeaponID.size() + keys) != needed[ask.WeaponSlotID])
    return RefuseWeapon(room, PROTO_ERROR::eError_ItemStuffLack);
  List<Ref<TWeaponData>> spent;
  for (const std::uint32_t id : Once(ask.ConsumWeaponID))
    if (const auto one = WeaponOf(room, id); one && !one->EquipedWarshipStdID && one != weapon) spent.push_back(one);
  // Weapons that are missing, aboard, or the one to be improved weren't gathered, so a shorter
  // list shows that not all he named can be spent.
  if (spent.size() < ask.ConsumWeaponID.size()) return RefuseWeapon(room, PROTO_ERROR::eError_Weapon_EquipedNotBreak);
  if (AnyOf(spent, [](auto& one) { return one->IsBreak; }))
    return RefuseWeapon(room, PROTO_ERROR::eError_Weapon_ConsumMake6Star);
  // Keys are paid before any weapon goes, so a failed payment costs him none of them.
  if (keys && !PayBill(room, {.items = {{ask.ExpendItem->ItemID, keys}}}, RefuseWeapon)) return;
  for (const auto& one : spent) Remove(room, one);
  weapon->UnlockEquipSlot.push_back(ask.WeaponSlotID);
  room.Send(SM_SLOTOPEN, {.WeaponID = ask.WeaponID, .WeaponSlotID = ask.WeaponSlotID});
}

// A weapon that can't rise any more becomes one of the next star, and stays where it is.
static void GainStar(Room& room, const TCM_WEAPON_UP_STAR& ask) {
  const auto weapon = WeaponOf(room, ask.WeaponUId);
  const auto row = weapon ? FindMetaData<StdWeapon>(int(weapon->StdWeaponID)) : Row<StdWeapon>();
  // Rank and level are compared as one number: against a limit of 5/10, which makes 60, a weapon
  // at 5/9 makes 59 and has to wait.
  if (!row || row->upStar <= 0 || int(weapon->Rank * 10 + weapon->Level) < row->rankLimit * 10 + row->levelLimit)
    return RefuseWeapon(room, PROTO_ERROR::eError_Weapon_RankMax);
  if (weapon->IsBreak) return RefuseWeapon(room, PROTO_ERROR::eError_Weapon_ConsumMake6Star);
  Bill bill;
  AddRow(bill, FindMetaData<StdExpend>(row->expendID));
  if (!PayBill(room, bill, RefuseWeapon)) return;
  // The copy remembers ship and slot, which are needed after the old weapon has been unloaded and
  // removed.
  const TWeaponData old = *weapon;
  const std::uint32_t id = AddWeapon(room, {.StdWeaponID = std::uint32_t(row->upWeaponID),
                                            .Rank = std::uint32_t(row->upRank),
                                            .Level = std::uint32_t(row->upLevel)});
  Remove(room, weapon);
  // The new weapon takes the very slot that the old one left. If the old one was ashore, the new
  // one stays ashore too.
  if (old.EquipedWarshipStdID) Mount(room, old.EquipedWarshipStdID, old.EquipedSlot, id);
  room.Send(SM_WEAPON_UP_STAR_SUCCESS, {.from_WeaponID = ask.WeaponUId, .to_WeaponID = id});
}

// Mount has two forms; the one meant here takes the message and passes its fields on to the other.
const Answers kShips{{CM_RANKUP_WARSHIP, RankUp},
                     {CM_RANKUP_PART, PartRankUp},
                     {CM_SET_EQUIP_WARSHIP, Equip},
                     {CM_DISASSEMBLY, Break},
                     {CM_QUERY_ADEPT, Adept},
                     {CM_CHANGE_WEAPON, Mount},
                     {CM_DISCHANGE_WEAPON, Dismount},
                     {CM_WEAPON_RANKUP, WeaponRankUp},
                     {CM_WEAPON_LEVELUP, WeaponLevelUp},
                     {CM_WEAPON_QUICK_UP_RANK_LV, WeaponQuick},
                     {CM_WEAPON_BREAK, WeaponBreak},
                     {CM_WEAPON_SLOTOPEN, WeaponSlot},
                     {CM_WEAPON_UP_STAR, GainStar}};
}
