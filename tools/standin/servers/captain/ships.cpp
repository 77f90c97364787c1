// The captain's ships and weapons: what he improves gets better, and what he pays with is gone.
#include <cmath>
#include <ranges>

#include "messages/PROTO_CANNONBALL.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WEAPON.h"
#include "messages/WARSHIP.h"
#include "tables/StdExpend.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdWarship.h"
#include "tables/StdWarshipEquipSlot.h"
#include "tools/standin/servers/captain/deeds.h"
#include "tools/standin/servers/captain/purse.h"
using namespace PROTO_CANNONBALL;
using namespace PROTO_WARSHIP;
using namespace PROTO_WEAPON;

namespace standin {
// Answers the captain's requests about ships, weapons and special ammunition by changing the lists
// held in the room's messages and, for nearly all of them, telling the client what changed. Ships
// and weapons are looked up by id, and null means he has none such. Steps of ships and parts look
// up a cost row, pass through PayStep and only then raise the rank; a ship's new rank opens slots
// with first weapons. A mounted weapon is recorded twice, on the weapon and in the ship's
// InstalledWeapons, so code that mounts must keep both in step.
static Ref<TWarshipData> ShipOf(Room& room, std::uint32_t id) {
  for (const auto& ship : room.Said(SM_WARSHIP_LIST).Warships)
    if (ship->StdWarshipID == id) return ship;
  return nullptr;
}
static Ref<TWeaponData> WeaponOf(Room& room, std::uint32_t id) {
  for (const auto& weapon : room.Said(SM_WEAPON_LIST).Weapons)
    if (weapon->WeaponID == id) return weapon;
  return nullptr;
}

template <class Items>
static bool Spend(Room& room, const Items& items) {
  // Stops at the first item that Take refuses and returns false, on which the callers raise
  // nothing.
  for (const auto& item : items)
    if (!Take(room, ItemOf(room, item->ItemID), item->Count)) return false;
  return true;
}

// A step of a ship or a part takes what the rules say, scaled by the size of ships of her type.
static std::uint32_t Scaled(int count, float ratio) {
  // Rounds up and gives at least 1, even for a count of 0. The small subtraction keeps float noise
  // from costing one more: 3 at ratio 1.5 is 4.5 and gives 5, while a product of 6.00001 gives 6,
  // not 7.
  return std::uint32_t(std::max(1.f, std::ceil(float(count) * ratio - 0.0001f)));
}
static void RefuseStep(Room& room, std::uint32_t error) { room.Send(SM_WARSHIP_ERROR, {.error = error}); }

using Offered = List<Ref<PROTO_WARSHIP::TExpendItem>>;
// Adds up the offered items of one kind, each counted no higher than what he holds. With 5 needed,
// an offer of 3 from a stack of 2 and of 4 from a stack of 10 covers 2 + 4 = 6, which is enough.
// ItemID names his own item, StdItemId its kind.
static bool Covers(Room& room, const Offered& offered, int kind, std::uint32_t needed) {
  std::uint32_t covered = 0;
  for (const auto& one : offered)
    if (const auto item = ItemOf(room, one->ItemID); item && item->StdItemId == std::uint32_t(kind))
      covered += std::min(item->Count, one->Count);
  return covered >= needed;
}
static bool PayStep(Room& room, const Row<StdExpend>& cost, float ratio, const Offered& offered) {
  // A step without a cost row is refused rather than given for nothing.
  if (!cost) return RefuseStep(room, PROTO_ERROR::eError_ItemStuffLack), false;
  // The two lists run in parallel: counts[i] belongs to kinds[i].
  const auto kinds = GetPropertyList<std::int32_t>(cost, "item"),
             counts = GetPropertyList<std::int32_t>(cost, "itemnum");
  // Every kind is checked before anything is taken, so a refusal here costs him nothing. Entries
  // with a zero kind or count ask for nothing.
  for (std::size_t i = 0; i < kinds.size(); ++i)
    if (kinds[i] > 0 && counts[i] > 0 && !Covers(room, offered, kinds[i], Scaled(counts[i], ratio)))
      return RefuseStep(room, PROTO_ERROR::eError_ItemStuffLack), false;
  // Money goes first, and the items stay untouched if Pay fails. A moneytype of 0 means that the
  // step costs no money.
  return (!cost->moneytype || Pay(room, std::uint32_t(cost->moneytype), Scaled(cost->moneynum, ratio))) &&
         Spend(room, offered);
}

// What a rank opens on a ship, with the first weapons for it. A new ship comes with them.
static void OpenSlots(Room& room, TWarshipData& ship, bool isNew) {
  constexpr int kSlots = 30;
  auto& weapons = room.Said(SM_WEAPON_LIST).Weapons;
  for (int slot = 1; slot <= kSlots; ++slot) {
    // The row's key is the ship's id followed by two digits for the slot: ship 13013 with slot 5
    // gives 1301305.
    const auto row = GetMetaData<StdWarshipEquipSlot>(int(ship.StdWarshipID) * 100 + slot, false);
    // Only slots of exactly the present rank open, so this must run once at each rank, after the
    // rank is set. A second run at the same rank would add the slots and weapons again.
    if (!row || row->unlock_rank != int(ship.Rank)) continue;
    std::uint32_t id = 1;
    // The new id is one above the highest in use: after 3 and 7 comes 8. With no weapons it is 1,
    // so 0 stays free to mean "no weapon" in Mount.
    for (const auto& weapon : weapons) id = std::max(id, weapon->WeaponID + 1);
    weapons.push_back(TWeaponData{.WeaponID = id,
                                  .StdWeaponID = std::uint32_t(row->init_weapon_id),
                                  .Rank = 1,
                                  .Level = 1,
                                  .EquipedWarshipStdID = ship.StdWarshipID,
                                  .EquipedSlot = std::uint32_t(slot)});
    ship.UnlockEquipSlot.push_back(std::uint32_t(slot));
    ship.InstalledWeapons.push_back(TInstalledWeapon{.WeaponID = id, .EquipSlot = std::uint32_t(slot)});
    // The client hears of the weapon before the messages below refer to it by id.
    room.Send(SM_WEAPON_APPEND, {.Weapon = weapons.back()});
    // A new ship's slots and weapons travel inside her own SM_WARSHIP_APPEND, so separate messages
    // are needed only for a ship the client already has.
    if (isNew) continue;
    room.Send(SM_UNLOCK_EQUIP_SLOT, {.StdWarshipID = ship.StdWarshipID, .EquipSlot = std::uint32_t(slot)});
    room.Send(SM_CHANGE_WEAPON, {.StdWarshipID = ship.StdWarshipID, .EquipSlot = std::uint32_t(slot), .WeaponID = id});
  }
}

// At rank 0 she is only begun: her parts rise first.
static Ref<TWarshipData> AddShip(Room& room, std::uint32_t id, std::uint32_t rank = 1) {
  auto& ships = room.Said(SM_WARSHIP_LIST).Warships;
  TWarshipData ship{.StdWarshipID = id, .Rank = rank, .Equiped = 1};
  // The four parts start at the ship's own rank, so those of a ship just begun stand at 0.
  for (int part = 0; part < 4; ++part) ship.Parts.push_back(TWarshipPartData{.Index = part, .Rank = int(rank)});
  // Must come before the ship is stored and sent, because it fills in her slots and installed
  // weapons.
  if (rank) OpenSlots(room, ship, true);
  ships.push_back(ship);
  room.Send(SM_WARSHIP_APPEND, {.Warship = ships.back()});
  // Reports how many ships there are now, not one more. A ship only begun isn't reported.
  if (rank) Did(room, Goal::SHIPS, std::uint32_t(ships.size()));
  return ships.back();
}
static bool UnpackShip(Room& room, const StdItem_Stuff& item, std::uint32_t) {
  const auto id = std::uint32_t(item.item_to_xxx_param1);
  // Fails without adding anything if he already has the ship, so there is never a second one with
  // the same id from an item.
  return !ShipOf(room, id) && AddShip(room, id);
}
constexpr int kShipItems = 2;   // item_type
const Goods kShipGoods{kShipItems, UnpackShip};

static void RankUp(Room& room, const TCM_RANKUP_WARSHIP& ask) {
  const auto row = GetMetaData<StdWarship>(int(ask.StdWarshipID), false);
  auto ship = ShipOf(room, ask.StdWarshipID);
  // A ship he doesn't have counts as rank 0, so getting her is paid for like any other step.
  const std::uint32_t rank = ship ? ship->Rank : 0;
  if (!row || int(rank) >= row->rank_max) return RefuseStep(room, PROTO_ERROR::eError_Warship_RankMax);
  // The key names the step by the rank it starts from: logic id 3 at rank 2 gives 30000 + 9900 + 2
  // = 39902.
  const auto cost = GetMetaData<StdExpend>(row->warship_expend_logic_id * 10000 + 9900 + int(rank), false);
  if (!PayStep(room, cost, row->expend_ratio, ask.Items)) return;
  // AddShip opens the slots and tells the client itself, so the rank-up below is only for ships
  // already in the list, including those begun at rank 0.
  if (!ship) return void(AddShip(room, ask.StdWarshipID));
  // The rank rises before OpenSlots, which looks for slots of the new rank.
  room.Send(SM_WARSHIP_RANKUP, {.StdWarshipID = ask.StdWarshipID, .Rank = ++ship->Rank});
  OpenSlots(room, *ship, false);
}
static void PartRankUp(Room& room, const TCM_RANKUP_PART& ask) {
  const auto row = GetMetaData<StdWarship>(int(ask.StdWarshipID), false);
  if (!row) return RefuseStep(room, PROTO_ERROR::eError_ItemStuffLack);
  auto ship = ShipOf(room, ask.StdWarshipID);
  // Parts can be raised before he has the ship, so she is entered at rank 0 to hold them.
  if (!ship) ship = AddShip(room, ask.StdWarshipID, 0);
  for (const auto& part : ship->Parts) {
    if (part->Index != ask.Index) continue;
    // Logic id 3, part 2 at rank 4 gives 30000 + 200 + 4 = 30204. Parts 0 to 3 stay well below the
    // 9900 that marks steps of the whole ship.
    const int step = row->base_part_expend_logic_id * 10000 + part->Index * 100 + part->Rank;
    if (!PayStep(room, GetMetaData<StdExpend>(step, false), row->expend_ratio, ask.Items)) return;
    Did(room, Goal::SHIP_PART);
    room.Send(SM_PART_RANKUP,
              {.StdWarshipID = ask.StdWarshipID, .Index = ask.Index, .Rank = std::uint32_t(++part->Rank)});
  }
}
static void Equip(Room& room, const TCM_SET_EQUIP_WARSHIP& ask) {
  if (const auto ship = ShipOf(room, ask.StdWarshipID)) ship->Equiped = ask.Equiped;
}
static void Break(Room& room, const TCM_DISASSEMBLY& ask) {
  std::erase(room.Said(SM_WARSHIP_LIST).Warships, ShipOf(room, ask.StdWarshipID));
  room.Send(SM_WARSHIP_DELETE, {.WarshipID = ask.StdWarshipID, .Opt = 1});
}
// The answer is fixed and doesn't depend on his ships or fights.
static void Adept(Room& room) {
  room.Send(
      SM_QUERY_ADEPT,
      {.AdeptWarshipID = 13013, .AdeptWarshipFightCount = 96, .AdeptWarshipWinCount = 58, .AdeptWarshipStage = 4});
}

// Weapon 0 takes down what is there.
static void Mount(Room& room, std::uint32_t shipId, std::uint32_t slot, std::uint32_t weaponId) {
  const auto ship = ShipOf(room, shipId);
  if (!ship) return;
  // Whatever sits in the slot is released first, on the weapon's side here and on the ship's side
  // below, so the slot never holds two.
  for (const auto& weapon : room.Said(SM_WEAPON_LIST).Weapons)
    if (weapon->EquipedWarshipStdID == shipId && weapon->EquipedSlot == slot)
      weapon->EquipedWarshipStdID = weapon->EquipedSlot = 0;
  std::erase_if(ship->InstalledWeapons, [&](const auto& installed) { return installed->EquipSlot == slot; });
  // Ids given out by OpenSlots start at 1, so 0 finds no weapon and the slot simply stays empty.
  if (const auto weapon = WeaponOf(room, weaponId)) {
    weapon->EquipedWarshipStdID = shipId, weapon->EquipedSlot = slot;
    ship->InstalledWeapons.push_back(TInstalledWeapon{.WeaponID = weaponId, .EquipSlot = slot});
  }
  room.Send(SM_CHANGE_WEAPON, {.StdWarshipID = shipId, .EquipSlot = slot, .WeaponID = weaponId});
}
static void Mount(Room& room, const TCM_CHANGE_WEAPON& ask) {
  Mount(room, ask.StdWarshipID, ask.EquipSlot, ask.WeaponID);
}
static void Dismount(Room& room, const TCM_DISCHANGE_WEAPON& ask) { Mount(room, ask.StdWarshipID, ask.EquipSlot, 0); }

constexpr std::uint32_t kHighest = 10;   // rank, and level within it
static void WeaponRankUp(Room& room, const TCM_WEAPON_RANKUP& ask) {
  const auto weapon = WeaponOf(room, ask.WeaponID);
  // The checks run before Spend, so a weapon already at the highest rank costs no items.
  if (!weapon || weapon->Rank == kHighest || !Spend(room, ask.Items)) return;
  room.Send(SM_WEAPON_RANKUP, {.WeaponID = ask.WeaponID, .Rank = ++weapon->Rank});
  // The level starts again from 1 within the new rank, and the client has to be told separately.
  room.Send(SM_WEAPON_LEVELUP, {.WeaponID = ask.WeaponID, .Level = weapon->Level = 1});
}
static void WeaponLevelUp(Room& room, const TCM_WEAPON_LEVELUP& ask) {
  const auto weapon = WeaponOf(room, ask.WeaponID);
  // As with ranks, the limit is tested before the items are taken.
  if (!weapon || weapon->Level == kHighest || !Spend(room, ask.Items)) return;
  room.Send(SM_WEAPON_LEVELUP, {.WeaponID = ask.WeaponID, .Level = ++weapon->Level});
  Did(room, Goal::WEAPON_LEVEL);
}
static void WeaponQuick(Room& room, const TCM_WEAPON_QUICK_UP_RANK_LV& ask) {
  const auto weapon = WeaponOf(room, ask.WeaponID);
  // A flat 1000 gold, however many ranks and levels are skipped.
  if (!weapon || !Pay(room, WARSHIP::ECurrencyType_Gold, 1000)) return;
  // The old rank and level are copied here, before the next line overwrites them.
  TSM_WEAPON_QUICK_UP_RANK_LV answer{.WeaponID = ask.WeaponID, .Rank_Old = weapon->Rank, .Level_Old = weapon->Level};
  answer.Rank_New = weapon->Rank = ask.Target_Rank, answer.Level_New = weapon->Level = ask.Target_Level;
  room.Send(SM_WEAPON_QUICK_UP_RANK_LV, answer);
}
static void WeaponBreak(Room& room, const TCM_WEAPON_BREAK& ask) {
  if (ask.BreakType == EBREAKTYPE_CLAC) return room.Send(SM_WEAPON_BREAK, {.BreakType = ask.BreakType});   // only asks
  for (const std::uint32_t id : ask.WeaponIDVec) std::erase(room.Said(SM_WEAPON_LIST).Weapons, WeaponOf(room, id));
  room.Send(SM_WEAPON_DELETEBATCH, {.WeaponID = ask.WeaponIDVec});
  // Pays 10 for each id in the request: three weapons bring 30.
  Earn(room, WARSHIP::ECurrencyType_Skin, 10 * ask.WeaponIDVec.size());
}
static void WeaponSlot(Room& room, const TCM_WEAPON_SLOTOPEN& ask) {
  const auto weapon = WeaponOf(room, ask.WeaponID);
  if (!weapon) return;
  weapon->UnlockEquipSlot.push_back(ask.WeaponSlotID);
  room.Send(SM_SLOTOPEN, {.WeaponID = ask.WeaponID, .WeaponSlotID = ask.WeaponSlotID});
}

// Special ammunition
static void Load(Room& room, std::uint32_t weaponId, std::uint32_t slot, std::uint32_t ball) {
  const auto weapon = WeaponOf(room, weaponId);
  if (!weapon) return;
  // A slot holds one kind of ammunition, so the earlier entry goes before a new one is added.
  std::erase_if(weapon->InstalledCannonBalls, [&](const auto& loaded) { return loaded->EquipSlot == slot; });
  if (ball) weapon->InstalledCannonBalls.push_back(TInstalledCannonBall{.CannonBallStdID = ball, .EquipSlot = slot});
  room.Send(SM_WEAPON_CHANGE_CANNONBALL, {.WeaponID = weaponId, .EquipSlot = slot, .CannonBallStdID = ball});
}
static void Load(Room& room, const TCM_WEAPON_CHANGE_CANNONBALL& ask) {
  Load(room, ask.WeaponID, ask.EquipSlot, ask.CannonBallStdID);
}
static void Unload(Room& room, const TCM_WEAPON_CHANGE_DOWN& ask) { Load(room, ask.WeaponID, ask.EquipSlot, 0); }

static void Change(Room& room, std::uint32_t ball, int change) {
  auto& balls = room.Said(SM_CANNONBALL_LIST).CannonBalls;
  auto held = std::ranges::find_if(balls, [ball](const auto& one) { return one->CannonBallStdID == ball; });
  // A kind he doesn't have yet gets an entry first, so the change below has something to count on.
  if (held == balls.end()) held = balls.insert(held, TCannonBallData{.CannonBallStdID = ball});
  (*held)->CannonBallNum += change;
  room.Send(SM_CANNONBALL_CHANGENUM, {.CannonBalls = *held});
}
// Exchanges one for one: 5 of the first kind become 5 of the second, and the client gets one
// message for each kind.
static void Exchange(Room& room, const TCM_CANNONBALL_CHANGEPROP& ask) {
  Change(room, ask.CannonBallStdID, -int(ask.CannonBallNum));
  Change(room, ask.CannonBallConvertID, int(ask.CannonBallNum));
}

// Mount and Load are overloaded; the handlers meant here are those that take a request, and they
// pass its fields to the overloads that others call through ships.h.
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
                     {CM_WEAPON_CHANGE_CANNONBALL, Load},
                     {CM_WEAPON_CHANGE_DOWN, Unload},
                     {CM_CANNONBALL_CHANGEPROP, Exchange}};
}
