// Keeps exclusive equipment.
#include "handlers/ships/keepsakes.h"

#include "core/doors/toasts.h"
#include "data/global/ships/keepsakes.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_KEEPSAKE.h"
#include "messages/PROTO_WARSHIP.h"
#include "net/codec/handlers.h"
#include "tables/StdKeepsake.h"
using namespace PROTO_KEEPSAKE;

// Handlers take keepsake messages from the server, write them into Datas<Keepsakes>() and only
// then raise the notifications, so a listener that reads the store finds the new state there.
// Inheritance and errors leave the store alone: the first only raises its notification, the second
// only shows a message. The Send functions change nothing on the client; they pack their arguments
// into a request, and the store changes when an answer arrives. The table at the end ties each
// message to its handler.
inline namespace NetDataReceiver_Depot {
// Tasks are held per ship, so a second message for the same WarshipStdID replaces the first. The
// store is written before the listeners are told.
static void OnReceiveExclusiveTaskInfo(const TSCM_TASK_INFO& msg) {
  Datas<Keepsakes>().Tasks[msg.WarshipStdID] = msg;
  OnReceiveServerExclusiveTaskInfo(msg);
}

// It comes in several messages; this one goes before them.
static void OnReceiveExclusiveListClear() { Datas<Keepsakes>().KeepsakeList.Clear(); }
// Adds to the store instead of replacing it, which is why several of these can build one list and
// why the clear has to go before them. Listeners are told after each part, so they may see a list
// that is still growing.
static void OnReceiveExclusiveList(const TSCM_KEEPSAKE_LIST& msg) {
  Datas<Keepsakes>().AddKeepsakeList(msg.KeepsakeList);
  OnReceiveServerExclusiveKeepsakeInfo();
}
static void OnReceiveExclusiveInfo(const TSCM_KEEPSAKE_INFO& msg) {
  // A message without a keepsake leaves the store as it was, but the listeners are told all the
  // same.
  if (msg.Keepsake) Datas<Keepsakes>().UpdateKeepsakeInfo(msg.Keepsake);
  OnReceiveServerExclusiveKeepsakeInfo();
}

// The toast needs only the keepsake itself, not its place in the store, so this also works for one
// that has just been removed. Without a row in StdKeepsake there is no name to show, and no toast
// appears.
static void Tell(const char* key, const TKeepsake& keepsake) {
  if (const auto row = GetMetaData<StdKeepsake>(int(keepsake.KeepsakeStdID))) ShowToast(Localise(key, row->Name));
}
static void OnReceiveExclusiveAppend(const TSCM_APPEND_KEEPSAKE& msg) {
  // A new keepsake goes in by the same call that replaces a changed one.
  Datas<Keepsakes>().UpdateKeepsakeInfo(msg.Keepsake);
  Tell("ID_keepsake_add", *msg.Keepsake);
  OnReceiveServerExclusiveKeepsakeInfo();
}
static void OnReceiveExclusiveRemove(const TSCM_REMOVE_KEEPSAKE& msg) {
  // The message carries only the ID, while the toast needs the KeepsakeStdID to find the name; so
  // the removed keepsake is taken from what RemoveKeepsake hands back. If it hands back nothing,
  // the toast is left out, but both notifications still go out.
  if (const auto gone = Datas<Keepsakes>().RemoveKeepsake(msg.KeepsakeID)) Tell("ID_keepsake_remove", *gone);
  OnReceiveServerKeepsakeRemove(msg.KeepsakeID);
  OnReceiveServerExclusiveKeepsakeInfo();
}

// One handler for the messages that bring a whole keepsake and have a notification of their own.
// The notification is a template argument, bound by reference, so each pair in the table makes a
// separate plain function. SCM_STAR_UP, for example, stores msg.Keepsake, raises
// OnReceiveServerExclusiveKeepsakeStarUpInfo with it and then the general notification. Locks go
// this way too.
template <class Message, KeepsakeGrown& grown>
static void OnReceiveGrown(const Message& msg) {
  Datas<Keepsakes>().UpdateKeepsakeInfo(msg.Keepsake);
  grown(msg.Keepsake);
  OnReceiveServerExclusiveKeepsakeInfo();
}
static void OnReciveKeepsakeInherit(const TSCM_INHERIT_SUCCESS& msg) {
  OnDelegateReciveKeepsakeInherit(msg.KeepsakeID);
}
static void OnReceiveKeepsakeRefine(const TSCM_KEEPSAKE_REFINE& msg) {
  // The update runs first, as the argument, and listeners get the KeepsakeRefinement that it
  // returns, not the message. The general notification isn't raised here.
  OnReceiveServerKeepsakeRefine(Datas<Keepsakes>().UpdateKeepsakeRefine(msg));
}
static void OnReceiveKeepsakeEquip(const PROTO_WARSHIP::TSM_CHANGE_KEEPSAKE& msg) {
  Datas<Keepsakes>().ChangeKeepsake(msg);
  OnReceiveServerKeepsakeEquip(msg);
  OnReceiveServerExclusiveKeepsakeInfo();
}
static void OnReceiveExclusiveError(const TSCM_KEEPSAKE_ERROR& msg) { ForceErrorMsg(msg.Error); }

void SendServerTaskInfo(std::uint32_t ship, std::uint32_t type) {
  Send(CSM_TASK_INFO, {.WarshipStdID = ship, .CheckType = type});
}
void SendServerFreshTask(std::uint32_t ship) { Send(CSM_FRESH_TASK, {.WarshipStdID = ship}); }
void SendServerKeepsakeReward(std::uint32_t ship) { Send(CSM_GET_TASK_REWARD, {.WarshipStdID = ship}); }
void SendServerKeepsakeInfo(std::uint32_t ship) { Send(CSM_KEEPSAKE_INFO, {.WarshipStdID = ship}); }
void SendServerKeepsakeList() { Send(CSM_KEEPSAKE_LIST); }

void SendServerKeepSakeStarUp(const std::string& keepsake) { Send(CSM_KEEPSAKE_STAR_UP, {.KeepsakeID = keepsake}); }
void SendServerKeepSakeRankUp(const std::string& keepsake) { Send(CSM_KEEPSAKE_RANK_UP, {.KeepsakeID = keepsake}); }
void SendServerKeepSakeLevelUp(const std::string& keepsake) { Send(CSM_KEEPSAKE_LEVEL_UP, {.KeepsakeID = keepsake}); }
void SendServerKeepSakeOneKeyOneKeyLevelUp(const std::string& keepsake, std::uint32_t level) {
  Send(CSM_KEEPSAKE_ONEKEY_LEVEL_UP, {.KeepsakeID = keepsake, .TarLevel = level});
}
// Both parameters are strings, so the compiler won't notice if they are swapped: the first gives,
// as SrcKeepsakeID, and the second receives, as TarKeepsakeID.
void SendServerKeepSakeInherit(const std::string& from, const std::string& to) {
  Send(CSM_KEEPSAKE_INHERIT, {.SrcKeepsakeID = from, .TarKeepsakeID = to});
}
void SendServerKeepsakeDeCompose(const List<std::string>& keepsakes) {
  Send(CSM_KEEPSAKE_DECOMPOSE, {.KeepsakeIDs = {keepsakes.begin(), keepsakes.end()}});
}
void SendServerKeepsakeActive(const std::string& keepsake, bool isActive) {
  Send(CSM_KEEPSAKE_ACTIVE, {.KeepsakeID = keepsake, .IsActive = isActive});
}
void SendServerKeepsakeLock(const std::string& keepsake, bool isLock) {
  Send(CSM_KEEPSAKE_LOCK, {.KeepsakeID = keepsake, .IsLock = isLock});
}
void SendServerKeepsakeRefine(const std::string& keepsake, const List<std::uint32_t>& properties) {
  Send(CSM_KEEPSAKE_REFINE, {.KeepsakeID = keepsake, .PropStdID = properties});
}
// The ship is named first in the braces though it is the second parameter, because designated
// initialisers must follow the order of the fields in the struct.
void SendServerKeepsakeEquip(const std::string& keepsake, std::uint32_t ship) {
  Send(PROTO_WARSHIP::CM_CHANGE_KEEPSAKE, {.StdWarshipID = ship, .KeepsakeSID = keepsake});
}
void SendServerKeepsakeDeEquip(std::uint32_t ship) {
  Send(PROTO_WARSHIP::CM_DISCHANGE_KEEPSAKE, {.StdWarshipID = ship});
}

// In the OnReceiveGrown entries the message type must be the one that belongs to the number on the
// left, and the notification the one for the same event.
const Handlers kKeepsakes{
    {SCM_TASK_INFO, OnReceiveExclusiveTaskInfo},
    {SCM_KEEPSAKE_LIST, OnReceiveExclusiveList},
    {SCM_KEEPSAKE_INFO, OnReceiveExclusiveInfo},
    {SCM_APPEND_KEEPSAKE, OnReceiveExclusiveAppend},
    {SCM_REMOVE_KEEPSAKE, OnReceiveExclusiveRemove},
    {SCM_STAR_UP, OnReceiveGrown<TSCM_STAR_UP, OnReceiveServerExclusiveKeepsakeStarUpInfo>},
    {SCM_RANK_UP, OnReceiveGrown<TSCM_RANK_UP, OnReceiveServerExclusiveKeepsakeRankUpInfo>},
    {SCM_LEVEL_UP, OnReceiveGrown<TSCM_LEVEL_UP, OnReceiveServerExclusiveKeepsakeLevelUpInfo>},
    {SCM_INHERIT_SUCCESS, OnReciveKeepsakeInherit},
    {SCM_LOCK, OnReceiveGrown<TSCM_LOCK, OnReceiveServerKeepsakeLock>},
    {SCM_KEEPSAKE_LIST_CLEAR, OnReceiveExclusiveListClear},
    {SCM_KEEPSAKE_REFINE, OnReceiveKeepsakeRefine},
    {SCM_KEEPSAKE_ERROR, OnReceiveExclusiveError},
    {PROTO_WARSHIP::SM_CHANGE_KEEPSAKE, OnReceiveKeepsakeEquip},
};
}
