// Keeps the player's weapons, and mounts them on his ships.
#include "handlers/ships/weapons.h"

#include "core/doors/toasts.h"
#include "core/game_manager.h"
#include "core/stages/depot_stage.h"
#include "core/timers.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/warships.h"
#include "data/global/ships/weapons.h"
#include "data/tables/meta_data.h"
#include "handlers/ask_first.h"
#include "handlers/items/items.h"
#include "handlers/player/lobby_entry.h"
#include "handlers/send_and_wait.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WEAPON.h"
#include "net/codec/handlers.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdWeapon.h"
#include "ui/framework/ui_base.h"
#include "ui/framework/ui_manager.h"
using namespace PROTO_WEAPON;

// Keeps Datas<Weapons>() in step with the server and passes each kind of change on to the screens.
// Handlers look a weapon up by its WeaponID, write the new values into its record, and then
// notify; the storage screen hears through OnReceiveStorageUpdate, others through the delegates.
// Improvements share TellRise, which fixes the order of those notifications. Mounting goes through
// the ship instead, as the ship holds the slots. Requests only send, and kWeapons at the end
// routes the answers back to the handlers.
static void TellStorage(const AWeapon& weapon, StorageUpdataDate::State state) {
  OnReceiveStorageUpdate({weapon.WeaponID(), weapon.StdWeaponID(), state, true});
}

static void ToastGain(const AWeapon& weapon) {
  const auto row = weapon.GetStdWeapon();
  // The toast shows the weapon as an item, so it needs the item's row as well as the weapon's.
  if (!row || !GetMetaData<StdItem_Stuff>(row->item_id)) return;
  ShowToast({.mDesc = Localise("ID_Info_GainWeapon", row->name),
             .mMsgType = Positive,
             .mItemToastData = ItemToastData{.itemId = row->item_id, .mNumber = 1, .InsId = weapon.WeaponID()}});
}

inline namespace NetDataReceiver_Depot {
static void OnReceiveHandleWeaponList(const TSM_WEAPON_LIST& msg) {
  if (DepotStage::DepotReady && NewData::IsComplete()) return;   // he has them all: they would stand there twice
  // Static, so it remembers earlier messages. The old weapons are cleared only when HasBegun says
  // so; otherwise this message adds to what the messages before it brought.
  static NewData newData;
  if (newData.HasBegun()) Datas<Weapons>().mWeaponList.clear();
  for (const Ref<TWeaponData>& weapon : msg.Weapons)   // one that is told twice: he might sell what looks spare
    Datas<Weapons>().AddWeapon(New<AWeapon>(weapon), true);
}

static void OnReceiveHandleWeaponAppend(const TSM_WEAPON_APPEND& msg) {
  const Ref<AWeapon> weapon = New<AWeapon>(msg.Weapon);
  const std::uint32_t id = weapon->WeaponID();   // throws without a record: nothing has changed yet
  Datas<Weapons>().AddWeapon(weapon, true);
  ToastGain(*weapon);
  OnReceiveStorageUpdate({id, weapon->StdWeaponID(), StorageUpdataDate::Added, true});
}

static void Remove(std::uint32_t id) {
  Datas<Weapons>().RemoveWeapon(id);
  // The weapon is gone, so its kind is given as 0 and listeners have only the id to go by.
  OnReceiveStorageUpdate({id, 0, StorageUpdataDate::Removed, true});
}
static void OnReceiveHandleWeaponDelete(const TSM_WEAPON_DELETE& msg) { Remove(msg.WeaponID); }
static void OnReceiveHandleWeaponDeleteBatch(const TSM_WEAPON_DELETEBATCH& msg) {
  // A single weapon is reported with its id. Of three, all are removed first and one update
  // without an id follows, so the storage is told once and not three times. An empty list reports
  // nothing.
  if (msg.WeaponID.size() == 1) return Remove(msg.WeaponID[0]);
  for (const std::uint32_t id : msg.WeaponID) Datas<Weapons>().RemoveWeapon(id);
  if (!msg.WeaponID.empty()) OnReceiveStorageUpdate({.UpdataStateValue = StorageUpdataDate::Removed, .IsWeapon = true});
}

// Screens draw the weapon anew: what it does, where it is listed, and how it has risen.
static void TellRise(AWeapon& weapon, WeaponRise kind, std::optional<WeaponRise> step) {
  // Comes first, because the listeners called below may read properties that depend on rank and
  // level. Callers must have written the new values already.
  weapon.SetPropertyChanged();
  OnDelegateReceiveWeaponUp(kind);
  if (step) OnDelegateReceiveWeaponRankUp(*step);
  OnDelegateReceiveWeaponListUpdate();
  TellStorage(weapon, StorageUpdataDate::Changed);
}
static void OnReceiveHandleWeaponRankUp(const TSM_WEAPON_RANKUP& msg) {
  const Ref<AWeapon> weapon = Datas<Weapons>().GetWeapon(msg.WeaponID);
  if (!weapon) return;
  weapon->Weapon->Rank = msg.Rank;
  // The empty step leaves out OnDelegateReceiveWeaponRankUp here, whereas the quick rise below
  // raises it.
  TellRise(*weapon, Weapon_Ranked, {});
}
static void OnReceiveHandleWeaponLevelUp(const TSM_WEAPON_LEVELUP& msg) {
  const Ref<AWeapon> weapon = Datas<Weapons>().GetWeapon(msg.WeaponID);
  if (!weapon) return;
  ShowToast(Localise("ID_Info_WeaponLevelup"), Positive);
  weapon->Weapon->Level = msg.Level;
  // Levels 0 and 1 count as the first level; from 2 on it is an ordinary level-up.
  TellRise(*weapon, Weapon_Levelled, msg.Level < 2 ? Weapon_FirstLevel : Weapon_Levelled);
}
static void OnReceiveHandleQuickRankUpWeapon(const TSM_WEAPON_QUICK_UP_RANK_LV& msg) {
  // Rank and level are both written before TellRise, so listeners hear of one rise and never see
  // half of it. The refresh afterwards happens even for an unknown weapon.
  if (const Ref<AWeapon> weapon = Datas<Weapons>().GetWeapon(msg.WeaponID)) {
    weapon->Weapon->Rank = msg.Rank_New;
    weapon->Weapon->Level = msg.Level_New;
    TellRise(*weapon, Weapon_Ranked, Weapon_Ranked);
  }
  GameManager::UIManager().Reflesh();
}

// The weapon becomes another kind. Its screen celebrates a moment later.
static void OnReceiveHandleWeaponStdId1TO2(const TSM_WEAPON_STDID_1_TO_2& msg) {
  constexpr float kPause = 0.3f;   // seconds
  const Ref<AWeapon> weapon = Datas<Weapons>().GetWeapon(msg.to_Weapon->WeaponID);
  if (weapon) {
    // The record is swapped inside the existing AWeapon, so whoever holds a Ref to it sees the new
    // kind too. The lookup works because the new record carries the WeaponID of the stored weapon.
    weapon->Weapon = msg.to_Weapon;
    weapon->SetPropertyChanged();
  }
  OnDelegateReceiveWeaponUp(Weapon_Levelled);
  // The lambda captures nothing, so it doesn't matter what becomes of the weapon during the pause.
  GameManager::TimeManager().RegisteTime(kPause, [] { OnDelegateReceiveWeaponRankUp(Weapon_Levelled); });
  OnDelegateReceiveWeaponListUpdate();
  if (weapon) TellStorage(*weapon, StorageUpdataDate::Changed);
}

// Special ammunition

static void Load(TWeaponData& weapon, std::uint32_t slot, std::uint32_t ball) {
  auto& balls = weapon.InstalledCannonBalls;
  // Ball 0 empties the slot. Starting with slot 2 empty, ball 7 adds an entry, ball 9 then
  // overwrites it in place, and ball 0 erases it. The erasing comes first, so the loop after it
  // can't find an entry to set to 0, and the last line adds none.
  std::erase_if(balls, [&](const auto& loaded) { return loaded->EquipSlot == slot && ball == 0; });
  for (const auto& loaded : balls)
    if (loaded->EquipSlot == slot) return void(loaded->CannonBallStdID = ball);
  if (ball) balls.push_back(PROTO_WEAPON::TInstalledCannonBall{.CannonBallStdID = ball, .EquipSlot = slot});
}
static void OnReceiveHandleWeaponChangeCannonBall(const TSM_WEAPON_CHANGE_CANNONBALL& msg) {
  if (const Ref<AWeapon> weapon = Datas<Weapons>().GetWeapon(msg.WeaponID)) {
    Load(*weapon->Weapon, msg.EquipSlot, msg.CannonBallStdID);
    TellStorage(*weapon, StorageUpdataDate::Changed);
  }
  // Forwarded even if the weapon is unknown; by now a known one already holds the new ammunition.
  OnReceiveHandleWeaponChangeCannonBallDelegate(msg);
}
static void OnReceiveHandleWeaponSlotOpen(const TSM_SLOTOPEN& msg) {
  if (const Ref<AWeapon> weapon = Datas<Weapons>().GetWeapon(msg.WeaponID)) {
    auto& slots = weapon->Weapon->UnlockEquipSlot;
    // A slot reported twice is entered once, though the toast appears each time.
    if (!slots.Contains(msg.WeaponSlotID)) slots.push_back(msg.WeaponSlotID);
    ShowToast(Localise("ID_WeaponOpenEquipSlotSuccess"));
    TellStorage(*weapon, StorageUpdataDate::Changed);
  }
  OnReceiveHandleWeaponSlotOpenDelegate(msg);
}

// On ships

static void OnReceiveHandleUnlockEquipSlot(const PROTO_WARSHIP::TSM_UNLOCK_EQUIP_SLOT& msg) {
  if (const Ref<AWarship> ship = Datas<Warships>().GetWarship(msg.StdWarshipID)) ship->AddNewSlot(msg.EquipSlot);
}
static void OnReceiveHandleEquipSlotChangeWeapon(const PROTO_WARSHIP::TSM_CHANGE_WEAPON& msg) {
  const Ref<AWarship> ship = Datas<Warships>().GetWarship(msg.StdWarshipID);
  if (!ship) return;
  // The ship does the mounting and returns the weapon, or null if there is none to return, which
  // the lines below allow for.
  const Ref<AWeapon> weapon = ship->EquipNewWeapon(msg.EquipSlot, msg.WeaponID);
  const auto row = weapon ? weapon->GetStdWeapon() : Row<StdWeapon>();
  if (row) ShowToast(Localise("ID_ChangeWeaponResult", row->name));
  // Raised only with a weapon and before the general result, which also goes out with null.
  if (weapon) OnDelegateReceiveEquipSlotAddWeaponResult(weapon);
  OnDelegateReceiveEquipSlotChangeWeaponResult(weapon);
}

static void OnReceiveHandleWeaponBreak(const TSM_WEAPON_BREAK& msg) { OnDelegateReceiveWeaponBreak(msg); }
static void OnReceiveHandleWeaponGloble(const TSM_WEAPON_GLOBLE& msg) {
  Datas<Weapons>().MGlobleBreakLevelVal = msg.BreakLevelVal;
  Datas<Weapons>().MGlobleBreakRankVal = msg.BreakRankVal;
}
static void OnReceiveHandleWeaponWorkState(const TSM_WEAPON_WORKSTATUS& msg) {
  // Raises no notification: a screen sees the new state when it next reads the weapon.
  if (const Ref<AWeapon> weapon = Datas<Weapons>().GetWeapon(msg.WeaponID)) weapon->Weapon->IsBreak = msg.WeaponState;
}
static void OnReceiveHandleWeaponUpStarSuccess(const TSM_WEAPON_UP_STAR_SUCCESS& msg) {
  OnDelegateReceiveWeaponUpStarSuccess(msg);
}
static void OnReceiveWeaponRecoin(const TSM_WEAPON_RECOIN& msg) {
  // A failure passes without a notification from here.
  if (msg.isSuccess) OnDelegateReceiveWeaponRecoinSuccess();
}
static void OnReceiveHandleWeaponError(const TSM_WEAPON_ERROR& msg) { ShowErrorMsg(msg.error); }
// Its table entry has no HideWaiting, as breaking up is sent without SendAndWait.
static void OnReceiveHandleWeaponBreakError(const TSM_WEAPON_BREAK_ERROR& msg) { ShowErrorMsg(msg.error); }

// Requests

void OnSendToServerRankUpWeapon(std::uint32_t weapon, const List<Ref<PROTO_WEAPON::TExpendItem>>& items) {
  SendAndWait(CM_WEAPON_RANKUP, {.WeaponID = weapon, .Items = items});
}
void OnSendToServerLevelUpWeapon(std::uint32_t weapon, const List<Ref<PROTO_WEAPON::TExpendItem>>& items) {
  SendAndWait(CM_WEAPON_LEVELUP, {.WeaponID = weapon, .Items = items});
}
void OnSendToServerQuickRankUpWeapon(std::uint32_t weapon, int rank, int level) {
  SendAndWait(CM_WEAPON_QUICK_UP_RANK_LV, {.WeaponID = weapon, .Target_Rank = rank, .Target_Level = level});
}
void OnSendToServerWeaponUpStar(std::uint32_t weapon) { Send(CM_WEAPON_UP_STAR, {.WeaponUId = weapon}); }
void OnSendToServerBreakWeapons(int type, const List<std::uint32_t>& weapons) {
  // Built once, so that the direct request and the bytes handed to AskFirst carry the same
  // content.
  const TCM_WEAPON_BREAK body{.BreakType = std::uint32_t(type), .WeaponIDVec = weapons};
  const bool areBroken = type != EBREAKTYPE_CLAC;   // else it is only asked what that would give
  // A mere calculation skips the question and is sent at once. For a real break, a true result
  // from AskFirst means that nothing is sent here.
  if (!areBroken || !AskFirst(CM_WEAPON_BREAK, Encode(body))) Send(CM_WEAPON_BREAK, body);
}
void OnSendToServerOpenWeaponSlot(std::uint32_t weapon, std::uint32_t slot, const List<std::uint32_t>& costWeapons,
                                  const Ref<PROTO_WEAPON::TExpendItem>& costItem) {
  Send(CM_WEAPON_SLOTOPEN,
       {.WeaponID = weapon, .WeaponSlotID = slot, .ConsumWeaponID = costWeapons, .ExpendItem = costItem});
}
void OnSendToServerWareCannonBall(std::uint32_t weapon, std::uint32_t slot, std::uint32_t ball) {
  Send(CM_WEAPON_CHANGE_CANNONBALL, {.WeaponID = weapon, .EquipSlot = slot, .CannonBallStdID = ball});
}
// Taking ammunition out has a message of its own, with no ball id in it.
void OnSendToServerUnwareCannonBall(std::uint32_t weapon, std::uint32_t slot) {
  Send(CM_WEAPON_CHANGE_DOWN, {.WeaponID = weapon, .EquipSlot = slot});
}
void OnSendToServerWeaponRecoin(std::uint32_t from, std::uint32_t to) {
  Send(CM_WEAPON_RECOIN, {.weaponid_from = from, .weaponid_to = to});
}
// The arguments run slot, weapon, ship, unlike the message's fields, and all three are plain
// numbers. Naming the fields keeps them apart here; callers have to mind the order.
void OnSendToServerEquipSlotChangeWeapon(std::uint32_t slot, std::uint32_t weapon, std::uint32_t ship) {
  SendAndWait(PROTO_WARSHIP::CM_CHANGE_WEAPON, {.StdWarshipID = ship, .EquipSlot = slot, .WeaponID = weapon});
}

// The replies to requests sent with SendAndWait carry HideWaiting, and so does the general weapon
// error, which covers a refusal. Two entries name PROTO_WARSHIP in full, because only PROTO_WEAPON
// is imported above.
const Handlers kWeapons{
    {SM_WEAPON_LIST, OnReceiveHandleWeaponList},
    {SM_WEAPON_APPEND, OnReceiveHandleWeaponAppend},
    {SM_WEAPON_DELETE, OnReceiveHandleWeaponDelete},
    {SM_WEAPON_DELETEBATCH, OnReceiveHandleWeaponDeleteBatch},
    {SM_WEAPON_RANKUP, OnReceiveHandleWeaponRankUp, HideWaiting},
    {SM_WEAPON_LEVELUP, OnReceiveHandleWeaponLevelUp, HideWaiting},
    {SM_WEAPON_QUICK_UP_RANK_LV, OnReceiveHandleQuickRankUpWeapon, HideWaiting},
    {SM_WEAPON_STDID_1_TO_2, OnReceiveHandleWeaponStdId1TO2},
    {SM_WEAPON_CHANGE_CANNONBALL, OnReceiveHandleWeaponChangeCannonBall},
    {SM_SLOTOPEN, OnReceiveHandleWeaponSlotOpen},
    {PROTO_WARSHIP::SM_UNLOCK_EQUIP_SLOT, OnReceiveHandleUnlockEquipSlot},
    {PROTO_WARSHIP::SM_CHANGE_WEAPON, OnReceiveHandleEquipSlotChangeWeapon, HideWaiting},
    {SM_WEAPON_BREAK, OnReceiveHandleWeaponBreak},
    {SM_WEAPON_GLOBLE, OnReceiveHandleWeaponGloble},
    {SM_WEAPON_WORKSTATUS, OnReceiveHandleWeaponWorkState},
    {SM_WEAPON_UP_STAR_SUCCESS, OnReceiveHandleWeaponUpStarSuccess},
    {SM_WEAPON_RECOIN, OnReceiveWeaponRecoin},
    {SM_WEAPON_ERROR, OnReceiveHandleWeaponError, HideWaiting},
    {SM_WEAPON_BREAK_ERROR, OnReceiveHandleWeaponBreakError},
};
}
