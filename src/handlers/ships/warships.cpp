// What the lobby server says about the player's warships, and what the client asks of it.
#include "handlers/ships/warships.h"

#include "core/doors/lobby.h"
#include "core/doors/toasts.h"
#include "core/game_manager.h"
#include "core/lookups/ship_names.h"
#include "core/stages/where.h"
#include "data/global/records.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/warships.h"
#include "data/tables/meta_data.h"
#include "handlers/send_and_wait.h"
#include "handlers/ships/fight_capacity.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WEAPON.h"
#include "net/codec/handlers.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdWarship.h"
#include "ui/common/rewards.h"
#include "ui/framework/ui_base.h"
#include "ui/framework/ui_manager.h"
using namespace PROTO_WARSHIP;

// Applies the server's messages about ships to Datas<Warships>() and tells the screens. The table
// kWarships at the end ties each message to its handler. A ship that arrives goes through Store
// and then AnnounceGain, which picks the toast and the screen; one that leaves is first dropped as
// the player's choice and then removed. Handlers change the stored data before they raise the
// matching notification, so listeners read the new state. The requests near the end only send and
// leave the stored ships alone.
static void ToastGain(const StdWarship& ship) {
  if (!GetMetaData<StdItem_Stuff>(ship.item_id)) return;
  ShowToast(ToastData{.mDesc = Localise("ID_Info_GainWarship", ship.name),
                      .mMsgType = Positive,
                      .mItemToastData = ItemToastData{.itemId = ship.item_id, .mNumber = 1}});
}

// Now, or later when a screen holds it back.
static void ShowGain(Row<StdWarship> ship) {
  // Either condition holds the screen back. The ship is then kept by plain assignment, unlike
  // WarShipToItems below, which collects a list.
  if (Datas<Warships>().GetWarShipControl || !IsInLobby())
    Datas<Warships>().CackAppendWarship = ship;
  else
    ShowGetWarShip(ship);
}

static void AnnounceGain(const AWarship& ship, bool showsScreen) {
  const auto row = ship.GetStdWarship();
  // Rank 0 marks a ship the player doesn't have yet. She is stored silently, and
  // OnReceiveHandleWarShipRankup announces her once her rank leaves 0. Without a table row there
  // is no name or item to show.
  if (!row || ship.Rank() == 0) return;
  SendWarShipWeaponFight(List<std::uint32_t>{ship.StdWarshipID()});
  ToastGain(*row);
  if (showsScreen) ShowGain(row);
}

// Returns the very object it has added, so callers can announce it and pass it to listeners
// without a lookup.
static Ref<AWarship> Store(const Ref<PROTO_WARSHIP::TWarshipData>& record, bool marksWeapons) {
  const Ref<AWarship> ship = New<AWarship>(record, marksWeapons);
  Datas<Warships>().AddWarship(ship);
  return ship;
}

// Has to run before the ship is removed, so that listeners to the removal don't find her still
// selected. Another ship's selection is left as it is.
static void ForgetChoice(std::uint32_t id) {
  if (Datas<Warships>().SelectPlayerShipID() == int(id)) Datas<Warships>().SetSelectPlayerShip(nullptr);
}

inline namespace NetDataReceiver_Depot {
// The list handler below only adds, so emptying the store is left to this message.
static void OnReceiveHandleWarShipListClear(const TSM_WARSHIP_LIST_INIT&) { Datas<Warships>().ClearWarship(); }

static void OnReceiveHandleWarShipList(const TSM_WARSHIP_LIST& msg) {
  List<Ref<AWarship>> ships;
  // All ships are built before the first is added: an exception while building one leaves the
  // store as it was.
  for (const auto& record : msg.Warships) ships.push_back(New<AWarship>(record, false));
  for (const Ref<AWarship>& ship : ships) {
    Datas<Warships>().AddWarship(ship);
    Datas<Warships>().AddLimitShip(ship->StdWarshipID(), ship->Warship->DueTime);
  }
}

static void OnReceiveHandleWarShipAppend(const TSM_WARSHIP_APPEND& msg) {
  const std::uint32_t id = msg.Warship->StdWarshipID;
  // A ship that is already there is left alone: no second toast, no new due time and no
  // notification.
  if (Datas<Warships>().GetWarship(id)) return;
  const Ref<AWarship> ship = Store(msg.Warship, false);
  // An open activity screen suppresses only the ship's own screen; the toast still comes.
  AnnounceGain(*ship, !IsPeriodActivity);
  Datas<Warships>().AddLimitShip(id, msg.Warship->DueTime);
  OnDelegateReceiveWarShipUpdate(ship);
}

// Her weapons stay.
static void TakeWeaponsDown(const AWarship& ship) {
  // A ship id of 0 on a weapon means that no ship carries it. Entries can be null and are skipped.
  for (const Ref<AWeapon>& weapon : ship.GetUnlockWeapons())
    if (weapon) weapon->Weapon->EquipedWarshipStdID = 0;
}

static void RemoveShip(std::uint32_t id) {
  Datas<Warships>().RemoveWarship(id);
  Datas<Warships>().DeleteLimitShipById(id);
  // Raised last and with the bare id, since the ship can no longer be looked up by then.
  OnDelegateReceiveWarShipDelete(id);
}

// Replaces one ship by another. The old one goes in any case; if the new one is already owned, the
// handler stops there, and neither the gain nor the two closing notifications follow. Otherwise
// she is announced with her screen, whatever IsPeriodActivity says.
static void OnReceiveHandleWarShipSTDID(const TSM_WARSHIP_STDID_1_TO_2& msg) {
  const Ref<PROTO_WARSHIP::TWarshipData> record = msg.to_Warship;
  const std::uint32_t dueTime = record->DueTime;   // throws without a record: nothing has changed yet
  ForgetChoice(msg.from_WarshipStdID);
  RemoveShip(msg.from_WarshipStdID);
  if (Datas<Warships>().GetWarship(msg.to_WarshipStdID)) return;
  const Ref<AWarship> ship = Store(record, true);
  AnnounceGain(*ship, true);
  Datas<Warships>().AddLimitShip(msg.to_WarshipStdID, dueTime);
  OnDelegateReceiveWarShipUpdate(ship);
  OnDelegateReceiveGetSixShip();
}

// The due time is held twice, in the list of limited ships and in the ship's own record, so both
// are written. The ship stays in the store although the delete notification is raised.
static void OnReceiveHandleWarShipUpdateTime(const TSM_WARSHIP_UPDATEDUETIME& msg) {
  const Ref<AWarship> ship = Datas<Warships>().GetWarship(msg.WarshipID);
  if (!ship) return;
  Datas<Warships>().DeleteLimitShipById(msg.WarshipID);   // without a new time she stays for good
  Datas<Warships>().AddLimitShip(msg.WarshipID, msg.DueTime);
  ship->Warship->DueTime = msg.DueTime;
  OnDelegateReceiveWarShipDelete(msg.WarshipID);   // lists leave out ships whose time is over
  if (const auto row = ship->GetStdWarship()) ToastGain(*row);
}

static void OnReceiveHandleWarShipDelete(const TSM_WARSHIP_DELETE& msg) {
  ForgetChoice(msg.WarshipID);
  // Opt 1 is a ship broken up, which has its own notification after the general one. Every other
  // value is a plain removal.
  if (msg.Opt != 1) return RemoveShip(msg.WarshipID);
  // The ship is found through the store, so her weapons must be released before she is removed
  // from it.
  if (const Ref<AWarship> ship = Datas<Warships>().GetWarship(msg.WarshipID)) TakeWeaponsDown(*ship);
  Datas<Warships>().RemoveWarship(msg.WarshipID);
  OnDelegateReceiveWarShipDelete(msg.WarshipID);
  OnDelegateReceiveWarShipBreak();
}

static void OnReceiveHandleWarShipLockopt(const TSM_WARSHIP_LOCKOPT& msg) {
  if (const Ref<AWarship> ship = Datas<Warships>().GetWarship(msg.WarshipID))
    ship->Warship->LockStatus = msg.LockStatus;
  // Raised even if the ship is unknown, and without her id, so listeners have to read the lock
  // states again.
  OnDelegateReceiveWarShipLockopt();
}

static void OnReceiveHandleWarshipUpdateProfitCount(const TSM_WARSHIP_UPDATEPROFITCOUNT& msg) {
  const Ref<AWarship> ship = Datas<Warships>().GetWarship(msg.WarshipID);
  if (!ship) return;
  auto& units = ship->Warship->ProfitUnitList;
  // Only a unit of the same type is replaced. With types A and B in the list, a message for B
  // swaps the second entry, and one for C changes nothing.
  const auto same = std::find_if(units.begin(), units.end(), [&](auto& unit) { return unit->type == msg.unit->type; });
  if (same != units.end()) *same = msg.unit;
  GameManager::UIManager().Reflesh();
}

static void OnReceiveHandleWarShipPartRankup(const TSM_PART_RANKUP& msg) {
  const Ref<AWarship> ship = Datas<Warships>().GetWarship(msg.StdWarshipID);
  // Valid indexes run from 0 to kParts - 1; others are dropped before they reach the list of
  // parts.
  if (!ship || msg.Index < 0 || msg.Index >= AWarship::kParts) return;
  // A part without an entry gets one with this index first, so its first rank needs no separate
  // case.
  FindOrAdd(ship->Warship->Parts, &TWarshipPartData::Index, TWarshipPartData{.Index = msg.Index}).Rank = msg.Rank;
  ship->SetWarShipPartsChanged(msg.Index);
  OnDelegateReceiveWarShipUpdate(ship);
  OnDelegateReceivePartUpdate(ship);
}

static void OnReceiveHandleWarShipRankup(const TSM_WARSHIP_RANKUP& msg) {
  const Ref<AWarship> ship = Datas<Warships>().GetWarship(msg.StdWarshipID);
  if (!ship) return;
  // The exchange stores the new rank and yields the old one. From 0 to 1 is a gain, with toast and
  // perhaps a screen; from 2 to 3 is a level-up whose toast says III. The rank must be stored
  // before AnnounceGain runs, which turns away a ship of rank 0.
  const bool isNew = std::exchange(ship->Warship->Rank, msg.Rank) == 0 && msg.Rank != 0;
  ship->SetWarShipPropertyChanged();
  const auto row = ship->GetStdWarship();
  if (isNew)
    AnnounceGain(*ship, true);
  else if (row)
    ShowToast(Localise("ID_Ship_Tip_ShipLevelUp", row->name, GameUtil::GetRomanNum(msg.Rank)), Positive);
  OnDelegateReceiveWarShipRankUp();
  OnDelegateReceiveWarShipUpdate(ship);
}

static void OnReceiveHandleWarShipError(const TSM_WARSHIP_ERROR& msg) {
  ShowErrorMsg(msg.error);
  OnDelegateReceiveWarShipError();
}

static void OnReceiveHandleWarShipToItems(const TSM_WARSHIP_TO_ITEMS& msg) {
  // While the control flag is set, messages pile up in the list. Otherwise the lambda takes a
  // copy, because it may run after this handler has returned and msg is gone.
  if (Datas<Warships>().WarShipToItemControl)
    Datas<Warships>().WarShipToItems.push_back(msg);
  else
    WhenAshore([msg] { ShowChangeGood(msg); });
}

static void OnReceiveHandleAlreadyHave(const TSM_WARSHIP_ALREADY_HAVE& msg) {
  if (const auto ship = GetMetaData<StdWarship>(msg.StdWarshipID)) ShowToast(Localise("ID_RepeatGetShip", ship->name));
}

static void OnReceiveWarShipUpdateHonor(const TSM_WARSHIP_UPDATEHONOR& msg) {
  if (const Ref<AWarship> ship = Datas<Warships>().GetWarship(msg.WarshipID)) ship->Warship->HonorType = msg.HonorType;
}

void OnSendToServerBuyWarship(const AWarship& ship, const List<Ref<PROTO_WARSHIP::TExpendItem>>& items) {
  SendAndWait(CM_RANKUP_WARSHIP, {.StdWarshipID = ship.StdWarshipID(), .Items = items});
}
void OnSendToServerResearchPart(std::uint32_t id, int part, const List<Ref<PROTO_WARSHIP::TExpendItem>>& items) {
  SendAndWait(CM_RANKUP_PART, {.StdWarshipID = id, .Index = EWarshipPartIndex(part), .Items = items});
}
// Sends the flag as it stands in the record, so the caller has to set Equiped beforehand.
void OnSendToServerEquipWarship(const AWarship& ship) {
  Send(CM_SET_EQUIP_WARSHIP,
       {.StdWarshipID = ship.StdWarshipID(), .Equiped = EWarshipEquipFlag(ship.Warship->Equiped)});
}
void OnSendToServerBreakWarShip(std::uint32_t id) { Send(CM_DISASSEMBLY, {.StdWarshipID = id}); }

// HideWaiting belongs on messages that can end the wait begun by SendAndWait, refusals included. A
// new reply to such a request needs it too, or the wait would not end with that reply.
const Handlers kWarships{
    {SM_WARSHIP_LIST_INIT, OnReceiveHandleWarShipListClear},
    {SM_WARSHIP_LIST, OnReceiveHandleWarShipList},
    {SM_WARSHIP_APPEND, OnReceiveHandleWarShipAppend, HideWaiting},
    {SM_WARSHIP_STDID_1_TO_2, OnReceiveHandleWarShipSTDID},
    {SM_WARSHIP_UPDATEDUETIME, OnReceiveHandleWarShipUpdateTime},
    {SM_WARSHIP_DELETE, OnReceiveHandleWarShipDelete},
    {SM_WARSHIP_LOCKOPT, OnReceiveHandleWarShipLockopt},
    {SM_WARSHIP_UPDATEPROFITCOUNT, OnReceiveHandleWarshipUpdateProfitCount},
    {SM_PART_RANKUP, OnReceiveHandleWarShipPartRankup, HideWaiting},
    {SM_WARSHIP_RANKUP, OnReceiveHandleWarShipRankup, HideWaiting},
    {SM_WARSHIP_ERROR, OnReceiveHandleWarShipError, HideWaiting},
    {SM_WARSHIP_TO_ITEMS, OnReceiveHandleWarShipToItems},
    {SM_WARSHIP_ALREADY_HAVE, OnReceiveHandleAlreadyHave},
    {SM_WARSHIP_UPDATEHONOR, OnReceiveWarShipUpdateHonor},
};
}
